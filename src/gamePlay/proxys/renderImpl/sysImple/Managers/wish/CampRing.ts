import { clock, type Point, type Sprite, tween } from '#engine';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';

const EFFECT = 1003;
/** Each orb's motion of that effect, and where on the orb it is played. */
const MOTIONS = [5, 1, 2, 3, 4];
const EFFECT_Y = 45;
/** For each step that the ring turns, in ms. */
const STEP = 50;

/** The orbs of the camps, which turn until the chosen one is at the front. Each is known by its place in the layout. */
export class CampRing {
  /** -1 until the first choice. */
  chosen = -1;
  private readonly places: readonly Point[];
  private effect?: SkEffect;

  constructor(private readonly orbs: readonly Sprite[]) {
    this.places = orbs.map(({ x, y }) => ({ x, y }));
  }

  /** Turns the shorter way. `settled` comes with the chosen orb's light. */
  turnTo(tag: number, settled: () => void): void {
    const { orbs, places } = this;
    const ahead = (of: number, front: number) => (of - front + orbs.length) % orbs.length;
    const place = ahead(tag, Math.max(0, this.chosen));
    const steps = Math.min(place, orbs.length - place);
    this.chosen = tag;
    for (const [i, orb] of orbs.entries()) {
      // a second tap at the place of an orb meant that one
      tween(orb, places[ahead(i, tag)]!, STEP * steps, { replace: true, onDone: () => orb.renew() });
    }
    clock.once(STEP * steps * steps, this, this.settle, settled);
  }

  /** The front orb takes a wish. */
  flare(): void {
    this.play(`${MOTIONS[this.chosen]}_1`, false);
  }

  idle(): void {
    this.play(String(MOTIONS[this.chosen]), true);
  }

  private settle(settled: () => void): void {
    this.idle();
    settled();
  }

  private play(motion: string, loop: boolean): void {
    this.effect?.destroy();
    this.effect = ResGetTools.playSkEffect(this.orbs[this.chosen]!, EFFECT, motion, loop)!;
    this.effect.y = EFFECT_Y;
  }
}
