import type { Sprite } from '../display/Sprite.ts';
import { Button } from './Button.ts';

const GAP = 12;

/** A mark that the player sets and takes away, with its text beside it. Event: "change", when the player did. */
export class CheckBox extends Button {
  constructor() {
    super();
    this.toggle = this.alternates = true;
    this.title.centerX = undefined;
  }

  protected override get pictureWidth(): number {
    return this.texture?.width ?? 0;
  }

  /** The text can be tapped as well. */
  protected override get measuredWidth(): number {
    return this.pictureWidth + (this.label ? GAP + this.title.width : 0);
  }

  protected override laidOut(): void {
    super.laidOut();
    this.title.x = this.pictureWidth + GAP;
  }

  protected override childResized(child: Sprite): void {
    if (child === this.title) this.sized();
  }
}
