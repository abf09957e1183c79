import type { Sprite } from './Sprite.ts';

/** How far a node stays from its parent's edges, or its middle from the parent's middle. */
export interface Dock {
  left?: number;
  right?: number;
  top?: number;
  bottom?: number;
  centerX?: number;
  centerY?: number;
  /** It grows in its proportions until it covers the parent. */
  covers?: boolean;
}

/** With the size that a node had before two opposite edges stretched it: it has it again when one of them lets go. */
export interface Docking extends Dock {
  ownWidth?: number;
  ownHeight?: number;
}

export const isWide = (dock?: Dock) => dock?.left !== undefined && dock.right !== undefined;
export const isTall = (dock?: Dock) => dock?.top !== undefined && dock.bottom !== undefined;

/** Puts a node where its docking says. */
export function dock(node: Sprite, { left, right, top, bottom, centerX, centerY, covers }: Dock): void {
  const { parent } = node;
  if (!parent) return;
  if (covers && node.width && node.height) {
    // what hangs beside the middle has to reach further on one side
    const [wide, high] = [parent.width + 2 * Math.abs(centerX ?? 0), parent.height + 2 * Math.abs(centerY ?? 0)];
    node.scale = Math.max(1, wide / node.width, high / node.height);
  }
  const width = between(parent.width, node.scaleX, left, right);
  const height = between(parent.height, node.scaleY, top, bottom);
  // both at once: a node with one of them would measure the other
  if (width !== undefined && height !== undefined) node.size(width, height);
  else if (width !== undefined) node.width = width;
  else if (height !== undefined) node.height = height;
  const x = along(parent.width, node.shownWidth, left, right, centerX);
  const y = along(parent.height, node.shownHeight, top, bottom, centerY);
  if (x !== undefined) node.x += x - node.leftEdge;
  if (y !== undefined) node.y += y - node.topEdge;
}

function between(room: number, scale: number, start?: number, end?: number): number | undefined {
  return start === undefined || end === undefined ? undefined : (room - start - end) / Math.abs(scale);
}

function along(room: number, size: number, start?: number, end?: number, middle?: number): number | undefined {
  if (middle !== undefined) return (room - size) / 2 + middle;
  if (start !== undefined) return start;
  return end === undefined ? undefined : room - size - end;
}
