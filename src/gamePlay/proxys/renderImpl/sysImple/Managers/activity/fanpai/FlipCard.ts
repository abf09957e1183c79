import { stopTweens, tween } from '#engine';
import { FlipCardUI } from '#ui/cells/FlipCardUI';
import type { Drawn } from '../../summon/drawing.ts';

/** In ms: every step of a movement begins with this pause. */
export const PAUSE = 100;

/** A card of the board. */
export class FlipCard extends FlipCardUI {
  /** Its face with an item, its face without one with `null`, which waits for the big prize, or its back. */
  show(item?: Drawn | null): void {
    this.face.visible = item !== undefined;
    this.lock.visible = item === undefined;
    this.icon.dataSource = item;
    this.labPrize.visible = item === null;
  }

  /** Ends whatever it does. */
  rest(): void {
    stopTweens(this);
    this.scaleX = 1;
  }

  /** Narrows, changes to what `show` takes, and widens again. */
  turn(item: Drawn | null | undefined, [narrow, widen]: readonly [number, number], done?: () => void): void {
    this.rest();
    tween<FlipCard>(this, { scaleX: 0 }, narrow, {
      delay: PAUSE,
      onDone: () => {
        this.show(item);
        tween<FlipCard>(this, { scaleX: 1 }, widen, { delay: PAUSE, onDone: done });
      },
    });
  }
}
