import { Button, type Label } from '#engine';

/** A button with a title of its own, "labTitle", which is dark under the pointer and while it is selected. */
export class BmpFontBtn extends Button {
  private _darkColor = '#221a18';
  private _normalColor = '#bebebe';

  constructor() {
    super();
    this.on('state', this, this.tint);
    this.on('added', this, this.tint);
  }

  get darkColor(): string {
    return this._darkColor;
  }
  set darkColor(color: string) {
    this._darkColor = color;
    this.tint();
  }

  get normalColor(): string {
    return this._normalColor;
  }
  set normalColor(color: string) {
    this._normalColor = color;
    this.tint();
  }

  override get label(): string {
    return this.getChild<Label>('labTitle')?.text ?? '';
  }
  override set label(label: string) {
    const title = this.getChild<Label>('labTitle');
    if (title) title.text = label;
  }

  private tint(): void {
    const title = this.getChild<Label>('labTitle');
    if (title) title.color = this.state ? this._darkColor : this._normalColor;
  }
}
