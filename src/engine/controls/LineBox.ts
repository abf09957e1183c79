import type { Sprite } from '../display/Sprite.ts';
import { Box, isStretched } from './Box.ts';

/**
 * Places its visible children one after the other, at once whenever one of them comes, goes or changes its size.
 * `HBox` and `VBox` say in which direction.
 */
export abstract class LineBox extends Box {
  private _gap = 0;
  private arranging = false;

  get gap(): number {
    return this._gap;
  }
  set gap(gap: number) {
    this._gap = gap;
    this.placeChildren();
  }

  /** Who follows whom: the order of the children, unless a subclass knows better. A plate behind them isn't one of them. */
  protected inLine(): Sprite[] {
    return this.children.filter((child) => child.visible && !isStretched(child, 'left', 'right'));
  }

  /** Puts the children where they belong. */
  protected abstract place(children: Sprite[]): void;

  placeChildren(): void {
    if (this.arranging) return;
    this.arranging = true;
    this.place(this.inLine());
    this.arranging = false;
    this.sized();
  }

  protected override childResized(_child: Sprite): void {
    this.placeChildren();
  }

  protected override laidOut(): void {
    this.placeChildren();
  }
}
