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

/** All members are there from the start, as a layout sets many of them. */
export class Docking implements Dock {
  left?: number = undefined;
  right?: number = undefined;
  top?: number = undefined;
  bottom?: number = undefined;
  centerX?: number = undefined;
  centerY?: number = undefined;
  covers?: boolean = undefined;
  /** The size that the node had before two opposite edges stretched it: it has it again when one of them lets go. */
  ownWidth?: number = undefined;
  ownHeight?: number = undefined;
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
  const wide = left !== undefined && right !== undefined;
  const tall = top !== undefined && bottom !== undefined;
  // both at once: a node with one of them would measure the other
  if (wide && tall) {
    node.size(
      (parent.width - left - right) / Math.abs(node.scaleX),
      (parent.height - top - bottom) / Math.abs(node.scaleY),
    );
  } else if (wide) node.width = (parent.width - left - right) / Math.abs(node.scaleX);
  else if (tall) node.height = (parent.height - top - bottom) / Math.abs(node.scaleY);
  // a parent may have to measure all that it holds, so it is only asked for what matters
  if (centerX !== undefined || left !== undefined || right !== undefined) {
    node.x += along(parent.width, node.shownWidth, left, right, centerX) - node.leftEdge;
  }
  if (centerY !== undefined || top !== undefined || bottom !== undefined) {
    node.y += along(parent.height, node.shownHeight, top, bottom, centerY) - node.topEdge;
  }
}

function along(room: number, size: number, start?: number, end?: number, middle?: number): number {
  if (middle !== undefined) return (room - size) / 2 + middle;
  return start ?? room - size - end!;
}
