/*
 * Lays out the children that `LineBox` hands it from left to right, and does so again when the
 * alignment changes.
 */
import type { Sprite } from '../display/Sprite.ts';
import { LineBox } from './LineBox.ts';

/** Places its children side by side. */
export class HBox extends LineBox {
  private _align: 'top' | 'middle' | 'bottom' = 'middle';

  /** Where lower children stand beside higher ones. */
  get align(): 'top' | 'middle' | 'bottom' {
    return this._align;
  }
  set align(align: 'top' | 'middle' | 'bottom') {
    this._align = align;
    this.placeChildren();
  }

  protected override place(children: Sprite[]): void {
    const share = { top: 0, middle: 0.5, bottom: 1 }[this._align];
    const height = this.fixedHeight ?? Math.max(0, ...children.map((child) => child.shownHeight));
    let x = 0;
    for (const child of children) {
      child.x += x - child.leftEdge;
      // In a height of 100, a child 40 high gets its top edge at 0, 30 or 60.
      child.y += (height - child.shownHeight) * share - child.topEdge;
      x += child.shownWidth + this.gap;
    }
  }
}
