import type { Sprite } from '../display/Sprite.ts';
import { Control } from './Control.ts';

/**
 * Holds other controls. Without a size of its own it is just large enough for them: a plate that is docked to both of its
 * sides follows that size instead of making it, and a red dot outside of its corner doesn't count.
 */
export class Box<Data = unknown> extends Control<Data> {
  protected override childResized(_child: Sprite): void {
    this.sized();
  }

  protected override get measuredWidth(): number {
    let width = 0;
    for (const one of this.children) {
      if (!one.visible || isStretched(one, 'left', 'right')) continue;
      width = Math.max(width, one.shownWidth + distance(one.leftEdge, one.right, one.centerX));
    }
    return width;
  }

  protected override get measuredHeight(): number {
    let height = 0;
    for (const one of this.children) {
      if (!one.visible || isStretched(one, 'top', 'bottom')) continue;
      height = Math.max(height, one.shownHeight + distance(one.topEdge, one.bottom, one.centerY));
    }
    return height;
  }
}

/** How much room a child needs beside itself. */
function distance(start: number, end: number | undefined, middle: number | undefined): number {
  if (middle !== undefined) return 2 * Math.abs(middle);
  return end ?? start;
}

/** Whether its parent's size decides its own. */
export function isStretched(child: Sprite, start: 'left' | 'top', end: 'right' | 'bottom'): boolean {
  return child[start] !== undefined && child[end] !== undefined;
}
