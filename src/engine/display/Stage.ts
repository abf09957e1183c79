import type { TextureSource } from 'pixi.js';
import { pointer } from '../input/Pointer.ts';
import { Sprite } from './Sprite.ts';

/** The size that every screen is laid out for. */
export const DESIGN = Object.freeze({ width: 750, height: 1334 });

/**
 * The root of all that is seen. It always fills the window: 750 wide and 1334 high, and wider or higher where the window
 * is. Events, besides those of the pointer: "resize", "blur", "focus" and "keydown" of the window, "hide" and "show" of the
 * page, and "wake" after a sleep of the device through which the clocks stood still.
 */
export class Stage extends Sprite {
  /** @internal What it is drawn on; nothing in plain Node. */
  canvas?: HTMLCanvasElement;
  /** @internal Brings a picture to the graphics card before it is first drawn; nothing in plain Node. */
  upload?: (source: TextureSource) => void;
  /** How many units of the page one here is. */
  unit = 1;

  constructor() {
    super();
    this.size(DESIGN.width, DESIGN.height);
    this.enter(true);
  }

  /** Takes the shape of a window. */
  fit(windowWidth: number, windowHeight: number): void {
    this.unit = Math.min(windowWidth / DESIGN.width, windowHeight / DESIGN.height);
    this.size(Math.round(windowWidth / this.unit), Math.round(windowHeight / this.unit));
  }

  /** @internal Draws what is kept as pictures again: for another size, or after the graphics card forgot them. */
  redrawAll(node: Sprite = this): void {
    for (const child of node.children) this.redrawAll(child);
    node.redraw();
  }
}

export const stage = new Stage();
pointer.root = stage;
