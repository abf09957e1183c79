export interface Point {
  x: number;
  y: number;
}

export interface Rect extends Point {
  width: number;
  height: number;
}

/** A hit area that nothing can hit: taps go to the children, or through to what lies behind. */
export const NOWHERE: Readonly<Rect> = Object.freeze({ x: 0, y: 0, width: 0, height: 0 });

export function contains(rect: Readonly<Rect>, x: number, y: number): boolean {
  return x >= rect.x && y >= rect.y && x < rect.x + rect.width && y < rect.y + rect.height;
}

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

/** The upright rectangle on the stage around one of a node. */
export function around(node: { toGlobal(point: Point): Point }, { x, y, width, height }: Readonly<Rect>): Rect {
  const corners = [x, x + width].flatMap((x) => [y, y + height].map((y) => node.toGlobal({ x, y })));
  const [xs, ys] = [corners.map((one) => one.x), corners.map((one) => one.y)];
  const [left, top] = [Math.min(...xs), Math.min(...ys)];
  return { x: left, y: top, width: Math.max(...xs) - left, height: Math.max(...ys) - top };
}
