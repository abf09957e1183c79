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
