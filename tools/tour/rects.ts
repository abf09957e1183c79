import type { Point, Rect, Sprite } from '#engine';
import { around, common } from '../../src/engine/display/Rect.ts';

export { common };

/** Where a rectangle of a node lies on the stage; without one, the node itself. */
export const boundsOf = (node: Sprite, rect?: Readonly<Rect>): Rect =>
  around(node, rect ?? node.clip ?? { x: 0, y: 0, width: node.width, height: node.height });

export const isEmpty = ({ width, height }: Rect, slack = 0): boolean => width <= slack || height <= slack;

/** Whether two have more than so much in common. Of all texts each is held against each: most are far apart. */
export const meet = (a: Rect, b: Rect, slack = 0): boolean =>
  Math.min(a.x + a.width, b.x + b.width) - Math.max(a.x, b.x) > slack &&
  Math.min(a.y + a.height, b.y + b.height) - Math.max(a.y, b.y) > slack;

export function holds(outer: Rect, inner: Rect, slack = 0): boolean {
  const { width, height } = common(outer, inner);
  return width >= inner.width - slack && height >= inner.height - slack;
}

/** A point of a rectangle by shares of its sides. */
export const pointOf = ({ x, y, width, height }: Rect, across = 0.5, down = 0.5): Point => ({
  x: x + width * across,
  y: y + height * down,
});
