import { contains } from '../display/Rect.ts';
import type { Sprite } from '../display/Sprite.ts';

/** The frontmost node within `node` that takes the pointer at a point, given as its parent measures. */
export function hitTest(node: Sprite, x: number, y: number, except?: Sprite): Sprite | undefined {
  if (!node.visible || node.mouseEnabled === false || node === except) return undefined;
  const point = node.fromParent({ x, y });
  if (node.clip && !contains(node.clip, point.x, point.y)) return undefined;
  const children = node.inDrawingOrder;
  for (let i = children.length - 1; i >= 0; i--) {
    const hit = hitTest(children[i]!, point.x, point.y, except);
    if (hit) return hit;
  }
  return node.takesPointer && contains(node.area, point.x, point.y) ? node : undefined;
}
