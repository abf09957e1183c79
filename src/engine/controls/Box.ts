import type { Sprite } from '../display/Sprite.ts';
import { Control } from './Control.ts';

/** Holds other controls. Without a size of its own it is as large as they reach. */
export class Box extends Control {
  protected override childResized(_child: Sprite): void {
    this.sized();
  }
}
