import { Image } from './Image.ts';
import type { List } from './List.ts';

/** How far its middle lies beyond the last row, so that it covers nothing of it that has to be read. */
const BEYOND = 2;

/** The arrow behind the last row of a list that goes on. */
export class OnwardArrow extends Image {
  constructor() {
    super();
    this.size(32, 24);
    this.anchorX = this.anchorY = 0.5;
    this.mouseEnabled = false;
  }

  /** `overhang` is how far the last row is seen beyond the list's edge; without it there is nothing to point to. */
  point({ horizontal, width, height, moreSkin }: List, overhang?: number): void {
    this.visible = overhang !== undefined;
    if (overhang === undefined) return;
    this.skin = moreSkin;
    this.rotation = horizontal ? -90 : 0;
    if (horizontal) this.pos(width + overhang + BEYOND, height / 2);
    else this.pos(width / 2, height + overhang + BEYOND);
  }
}
