import { clock, type Sprite, stopTweens, tween } from '#engine';

const HOP = { ms: 200, height: 30, rest: 100 };

/** The piece that walks around the board. */
export class Pawn {
  constructor(
    private readonly image: Sprite,
    private readonly squares: readonly Sprite[],
  ) {}

  /** Squares count around the track in both directions. */
  private middleOf(square: number): { x: number; y: number } {
    const { x, y, width, height } = this.squares.at(square % this.squares.length)!;
    return { x: x + width / 2, y: y + height / 2 };
  }

  /** It also ends a walk, which then never arrives. */
  standOn(square: number): void {
    stopTweens(this.image);
    clock.cancelAll(this);
    Object.assign(this.image, this.middleOf(square));
  }

  /** Hops so many squares, of which `goal` is the last. */
  walk(goal: number, steps: number, arrived: () => void): void {
    this.standOn(goal - steps);
    if (!steps) {
      clock.once(HOP.rest, this, arrived);
      return;
    }
    const from = this.middleOf(goal - steps);
    const to = this.middleOf(goal - steps + 1);
    const land = () => tween(this.image, to, HOP.ms, { onDone: () => this.walk(goal, steps - 1, arrived) });
    tween(this.image, { x: (from.x + to.x) / 2, y: from.y - HOP.height }, HOP.ms, { onDone: land });
  }
}
