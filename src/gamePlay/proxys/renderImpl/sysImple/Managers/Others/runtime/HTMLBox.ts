import { HTMLBoxUI } from '#ui/cells/HTMLBoxUI';

/** A line of rich text in a list. */
export class HTMLBox extends HTMLBoxUI<{ desc: string; right?: boolean } | null> {
  protected override showData(line: { desc: string; right?: boolean } | null): void {
    this.visible = Boolean(line);
    if (!line) return;
    const { desc } = this;
    desc.align = line.right ? 'right' : 'left';
    desc.html = line.desc;
  }
}
