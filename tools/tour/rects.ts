import type { Point, Rect, Sprite } from '#engine';

/** The upright rectangle on the stage around one of a node. */
export function boundsOf(node: Sprite, { x, y, width, height }: Readonly<Rect> = frameOf(node)): Rect {
  const corners = [
    node.toGlobal({ x, y }),
    node.toGlobal({ x: x + width, y }),
    node.toGlobal({ x, y: y + height }),
    node.toGlobal({ x: x + width, y: y + height }),
  ];
  const xs = corners.map((one) => one.x);
  const ys = corners.map((one) => one.y);
  const [left, top] = [Math.min(...xs), Math.min(...ys)];
  return { x: left, y: top, width: Math.max(...xs) - left, height: Math.max(...ys) - top };
}

const frameOf = (node: Sprite): Rect => node.clip ?? { x: 0, y: 0, width: node.width, height: node.height };

/** What two have in common; its sides are below 0 when they are apart. */
export function common(a: Rect, b: Rect): Rect {
  const x = Math.max(a.x, b.x);
  const y = Math.max(a.y, b.y);
  return {
    x,
    y,
    width: Math.min(a.x + a.width, b.x + b.width) - x,
    height: Math.min(a.y + a.height, b.y + b.height) - y,
  };
}

export const isEmpty = ({ width, height }: Rect, slack = 0): boolean => width <= slack || height <= slack;

export function holds(outer: Rect, inner: Rect, slack = 0): boolean {
  const { width, height } = common(outer, inner);
  return width >= inner.width - slack && height >= inner.height - slack;
}

/** A point of a rectangle by shares of its sides. */
export const pointOf = ({ x, y, width, height }: Rect, across = 0.5, down = 0.5): Point => ({
  x: x + width * across,
  y: y + height * down,
});
