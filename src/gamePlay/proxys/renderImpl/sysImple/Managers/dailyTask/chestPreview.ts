// What is in a chest, shown at the chest.
import { Button, type List, type Sprite, type Touch } from '#engine';
import type { TaskRwdBox } from './TaskRwdBox.ts';

/** `preview` stands in the window itself, and holds `list`. */
export function showPreview(chest: TaskRwdBox, preview: Sprite, list: List): void {
  const window = preview.parent!;
  list.array = chest.dataSource!.tpl.showItem;
  preview.width = list.width + 2 * list.x;
  const { x } = chest.toNode({ x: chest.width / 2, y: 0 }, window);
  preview.x = Math.min(x - preview.width / 2, window.width - preview.width - list.x);
  preview.visible = true;
}

/** A tap on anything but the preview or a button puts it away. */
export function hidePreviewBeside({ target }: Touch, preview: Sprite): void {
  let node: Sprite | null | undefined = target;
  while (node && node !== preview && !(node instanceof Button)) node = node.parent;
  if (!node) preview.visible = false;
}
