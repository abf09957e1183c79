import { contains, type Point } from '../display/Rect.ts';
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
  const isHit = node.takesPointer && (contains(node.area, point.x, point.y) || hitsName(node, point));
  return isHit ? node : undefined;
}

/** A button's name belongs to it also where it stands below the picture. */
const hitsName = ({ children, hitArea }: Sprite, { x, y }: Point): boolean =>
  !hitArea &&
  children.some((child) => {
    if (!child.isText || !child.visible || child.mouseEnabled === false) return false;
    const point = child.fromParent({ x, y });
    return contains(child.area, point.x, point.y);
  });
