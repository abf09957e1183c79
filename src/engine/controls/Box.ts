import type { Sprite } from '../display/Sprite.ts';
import { Control } from './Control.ts';

/**
 * Holds other controls. Without a size of its own it is as large as they reach; one that is docked to both sides, such as
 * a plate behind a text, follows that size instead of making it.
 */
export class Box extends Control {
  protected override childResized(_child: Sprite): void {
    this.sized();
  }

  protected override get measuredWidth(): number {
    let width = 0;
    for (const one of this.children) {
      if (one.visible && !isStretched(one, 'left', 'right')) width = Math.max(width, one.leftEdge + one.shownWidth);
    }
    return width;
  }

  protected override get measuredHeight(): number {
    let height = 0;
    for (const one of this.children) {
      if (one.visible && !isStretched(one, 'top', 'bottom')) height = Math.max(height, one.topEdge + one.shownHeight);
    }
    return height;
  }
}

/** Whether its parent's size decides its own. */
export function isStretched(child: Sprite, start: 'left' | 'top', end: 'right' | 'bottom'): boolean {
  return child[start] !== undefined && child[end] !== undefined;
}
