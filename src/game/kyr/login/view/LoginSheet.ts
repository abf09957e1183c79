import { Box, type Label, type Touch } from '#engine';

/** What opens over the login screen. It closes by its button and by a tap beside it, if it has the button. */
export class LoginSheet extends Box {
  constructor() {
    super();
    this.on('tap', this, this.tapped);
  }

  get title(): string {
    return this.getChild<Label>('title')!.text;
  }
  set title(title: string) {
    this.getChild<Label>('title')!.text = title;
  }

  open(): void {
    this.visible = true;
  }

  close(): void {
    this.visible = false;
  }

  private tapped({ target }: Touch): void {
    const button = this.getChild('btnShut');
    if (button?.visible && (target === button || target.name === 'veil')) this.close();
  }
}
