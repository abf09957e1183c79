/*
 * Stacks the children it is handed from the top down with the gap between them, and aligns each
 * within the box's fixed width or, without one, the widest child.
 */
import type { Sprite } from '../display/Sprite.ts';
import { LineBox } from './LineBox.ts';

/** Places its children one below the other. */
export class VBox extends LineBox {
  private _align: 'left' | 'center' | 'right' = 'left';

  /** Where narrower children stand below wider ones. */
  get align(): 'left' | 'center' | 'right' {
    return this._align;
  }
  set align(align: 'left' | 'center' | 'right') {
    this._align = align;
    this.placeChildren();
  }

  protected override place(children: Sprite[]): void {
    const share = { left: 0, center: 0.5, right: 1 }[this._align];
    const width = this.fixedWidth ?? Math.max(0, ...children.map((child) => child.shownWidth));
    let y = 0;
    for (const child of children) {
      // Both lines shift by what is missing to the wanted edge, so `x` and `y` needn't be the
      // edges themselves. Centred in 50, a child 40 wide gets its left edge at 5.
      child.y += y - child.topEdge;
      child.x += (width - child.shownWidth) * share - child.leftEdge;
      y += child.shownHeight + this.gap;
    }
  }
}
