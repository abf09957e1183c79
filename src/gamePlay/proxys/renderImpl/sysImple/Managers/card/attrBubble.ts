import type { Image, Label, View } from '#engine';
import type { AttrCell } from '../attr/AttrCell.ts';

/** How far the bubble stands above its row, and how much higher it is than its text. */
const BUBBLE = { above: 10, margins: 20 };

/** Says above an attribute's row what it means. */
export function showAttrBubble(view: View & { imgDesc: Image; labDesc: Label }, cell: AttrCell): void {
  const { x, y } = cell.toNode({ x: cell.width / 2, y: -BUBBLE.above }, view);
  view.labDesc.text = cell.dataSource?.tipDesc ?? '';
  view.imgDesc.pos(x, y).height = view.labDesc.textHeight + BUBBLE.margins;
  view.imgDesc.visible = true;
}
