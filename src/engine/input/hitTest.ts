import { contains, type Point, takes } from '../display/Rect.ts';
import type { Sprite } from '../display/Sprite.ts';

/** The frontmost node within `node` that takes the pointer at a point, given as its parent measures. */
export function hitTest(node: Sprite, x: number, y: number): Sprite | undefined {
  if (!node.visible || node.mouseEnabled === false) return undefined;
  const point = node.fromParent({ x, y });
  if (node.clip && !contains(node.clip, point.x, point.y)) return undefined;
  const children = node.inDrawingOrder;
  for (let i = children.length - 1; i >= 0; i--) {
    const hit = hitTest(children[i]!, point.x, point.y);
    if (hit) return hit;
  }
  return node.takesPointer && isHit(node, point) ? node : undefined;
}

/** Whether it is on the stage and can be hit, unless something lies over it. */
export function isReachable(node: Sprite): boolean {
  let one: Sprite | null = node;
  while (one?.visible && one.mouseEnabled !== false) one = one.parent;
  return one === null && node.displayed;
}

/** Whether a finger at one of its own points means a node, whatever lies over it. */
export const isHit = (node: Sprite, { x, y }: Point): boolean =>
  takes(node.area, x, y) ||
  namesOf(node).some((name) => {
    const point = name.fromParent({ x, y });
    return contains(name.area, point.x, point.y);
  });

/** A button's name belongs to it also where it stands below the picture. */
export const namesOf = ({ children, hitArea }: Sprite): Sprite[] =>
  hitArea ? [] : children.filter(({ isText, visible, mouseEnabled }) => isText && visible && mouseEnabled !== false);

/** Whether a node is marked so, or lies in one that is. */
export const isMarked = (node: Sprite, mark: 'alternates' | 'leadsOn'): boolean =>
  node[mark] || (node.parent !== null && isMarked(node.parent, mark));
