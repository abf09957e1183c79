export interface Point {
  x: number;
  y: number;
}

export interface Rect extends Point {
  width: number;
  height: number;
}

/** What takes a finger: a rectangle, or within it what lies between `corners`, each an x and a y. */
export interface Area extends Rect {
  corners?: readonly number[];
}

/** A hit area that nothing can hit: taps go to the children, or through to what lies behind. */
export const NOWHERE: Readonly<Rect> = Object.freeze({ x: 0, y: 0, width: 0, height: 0 });

export function contains(rect: Readonly<Rect>, x: number, y: number): boolean {
  return x >= rect.x && y >= rect.y && x < rect.x + rect.width && y < rect.y + rect.height;
}

export const takes = (area: Readonly<Area>, x: number, y: number): boolean =>
  contains(area, x, y) && (!area.corners || liesBetween(area.corners, x, y));

/** Whoever walks from there to the right crosses an odd number of sides. */
function liesBetween(corners: readonly number[], x: number, y: number): boolean {
  let lies = false;
  let [fromX, fromY] = corners.slice(-2) as [number, number];
  for (let i = 0; i < corners.length; i += 2) {
    const [toX, toY] = [corners[i]!, corners[i + 1]!];
    if (fromY > y !== toY > y && x < fromX + ((toX - fromX) * (y - fromY)) / (toY - fromY)) lies = !lies;
    [fromX, fromY] = [toX, toY];
  }
  return lies;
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
  const corner = node.toGlobal({ x, y });
  const right = node.toGlobal({ x: x + width, y });
  const below = node.toGlobal({ x, y: y + height });
  // turned or not, its sides stay parallel
  const [acrossX, acrossY] = [right.x - corner.x, right.y - corner.y];
  const [downX, downY] = [below.x - corner.x, below.y - corner.y];
  return {
    x: corner.x + Math.min(acrossX, 0) + Math.min(downX, 0),
    y: corner.y + Math.min(acrossY, 0) + Math.min(downY, 0),
    width: Math.abs(acrossX) + Math.abs(downX),
    height: Math.abs(acrossY) + Math.abs(downY),
  };
}
