import { Box, type RichText } from '#engine';

/** A line of rich text in a list. */
export class HTMLBox extends Box {
  override set dataSource(line: { desc: string; right?: boolean } | null) {
    this.visible = Boolean(line);
    if (!line) return;
    const desc = this.getChild<RichText>('desc')!;
    desc.align = line.right ? 'right' : 'left';
    desc.html = line.desc;
  }
}
