import type { Sprite } from '../display/Sprite.ts';

/** What a pointer event tells. It goes up from the node that was hit until someone stops it. */
export class Touch {
  /** The node that was hit. */
  readonly target: Sprite;
  /** Where on the stage. */
  readonly x: number;
  readonly y: number;
  /** The node whose listeners are being called. */
  current: Sprite;
  /** How far a "wheel" was turned, downwards, in units of the stage. */
  wheel = 0;
  /** How long after the last frame a "press" has come, in ms: on a weak phone the clock has stood still for so long by then. */
  late = 0;
  private _stopped = false;

  constructor(target: Sprite, x: number, y: number) {
    this.target = target;
    this.current = target;
    this.x = x;
    this.y = y;
  }

  /** Keeps it from those above the current node. */
  stop(): void {
    this._stopped = true;
  }

  get stopped(): boolean {
    return this._stopped;
  }
}
