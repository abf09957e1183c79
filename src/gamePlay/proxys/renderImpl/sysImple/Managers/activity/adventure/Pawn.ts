import { clock, type Sprite, stopTweens, tween } from '#engine';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { FeatureTool } from '../../feature/FeatureTool.ts';

const HOP = { ms: 200, height: 30, rest: 100 };
const TALL = 118;
const Facing = { RIGHT: 0, LEFT: 1 } as const;

/** The player's own figure, small enough to walk around the board. */
export class Pawn {
  private readonly figure: PlayerUIRole;

  constructor(
    private readonly image: Sprite,
    private readonly squares: readonly Sprite[],
  ) {
    this.figure = image.addChild(FeatureTool.getMyUIModel(true, false, true));
    this.figure.pos(image.width / 2, image.height / 2);
    this.figure.scale = TALL / this.figure.bodyHeight;
  }

  /** Squares count around the track in both directions. */
  private middleOf(square: number): { x: number; y: number } {
    const { x, y, width, height } = this.squares.at(square % this.squares.length)!;
    return { x: x + width / 2, y: y + height / 2 };
  }

  /** It also ends a walk, which then never arrives. */
  standOn(square: number): void {
    this.place(square);
    this.figure.toStand();
  }

  private place(square: number): void {
    stopTweens(this.image);
    clock.cancelAll(this);
    Object.assign(this.image, this.middleOf(square));
  }

  /** Hops so many squares, of which `goal` is the last. */
  walk(goal: number, steps: number, arrived: () => void): void {
    this.place(goal - steps);
    if (!steps) {
      this.figure.toStand();
      clock.once(HOP.rest, this, arrived);
      return;
    }
    const from = this.middleOf(goal - steps);
    const to = this.middleOf(goal - steps + 1);
    if (to.x !== from.x) this.figure.changeDir(to.x < from.x ? Facing.LEFT : Facing.RIGHT);
    this.figure.toRun();
    const land = () => tween(this.image, to, HOP.ms, { onDone: () => this.walk(goal, steps - 1, arrived) });
    tween(this.image, { x: (from.x + to.x) / 2, y: from.y - HOP.height }, HOP.ms, { onDone: land });
  }
}
