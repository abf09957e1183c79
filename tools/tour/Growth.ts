import type { Clock } from '#engine';
import type { Seat } from './Seat.ts';
import type { Tourist } from './Tourist.ts';
import type { Way } from './Ways.ts';

/** What grows in so many rounds, one after the other, is suspect. */
const ROUNDS = 4;
/** So many more prove it, if most of them add something: the world goes on meanwhile, and a line of chat may hide what some do. */
const [PROOF, MOST] = [12, 8];
const A_WHILE = 200_000;
/** A round through a screen that is longer than this opens too much else. */
const LONGEST_ROUND = 4;

/** Leaves each screen and comes back until he knows whether something becomes more by that. */
export class Growth {
  private readonly weighed = new Set<string>();

  constructor(
    private readonly seat: Seat,
    private readonly tourist: Tourist,
  ) {}

  /** Weighs the screen that he is on, or one to which a tap leads. */
  async weighNext(): Promise<void> {
    const { seat, tourist } = this;
    if (!this.roundToWeigh(seat.place)) {
      // where he has tried everything at his first visit, nothing else would bring him back
      const way = seat.ways.leaving(seat.place).find(({ to }) => this.roundToWeigh(to));
      if (!way || !(await tourist.walk(way))) return;
    }
    const round = this.roundToWeigh(seat.place);
    if (!round) return;
    this.weighed.add(seat.place);
    // a battle that goes on brings statuses and figures, whatever is opened and closed above it; the game sets its pace anew
    const battleClock: Partial<Clock> = seat.game.engine.battleClock;
    battleClock.advance = () => {
      battleClock.delta = 0;
    };
    await this.weigh(round);
    delete battleClock.advance;
  }

  private async weigh(round: Way[]): Promise<void> {
    const { seat } = this;
    const { belongings } = seat;
    const suspects = await this.growingBy(round);
    if (!suspects.length) return;
    // what he buys by it, such as a card that is turned over, may stay in its window
    const buys = seat.belongings !== belongings;
    // what only waits to be let go, as pictures do, is gone after a while
    const before = await seat.weigh(A_WHILE, buys);
    for (let left = PROOF; left > 0; left--) if (!(await this.tourist.follow(round))) return;
    const after = await seat.weigh(A_WHILE, buys);
    const steps = round.map(({ step }) => step).join(', ');
    for (const what of suspects) {
      if (after[what]! - before[what]! >= MOST)
        seat.find('growth', what, `from ${before[what]} to ${after[what]} in ${PROOF} rounds of: ${steps}`);
    }
  }

  private roundToWeigh(place: string): Way[] | undefined {
    if (this.weighed.has(place) || !this.tourist.cares(place)) return undefined;
    const round = this.seat.ways.route(place, (screen) => screen === place);
    return round && round.length <= LONGEST_ROUND ? round : undefined;
  }

  /** What has become more with each of some rounds. */
  private async growingBy(round: Way[]): Promise<string[]> {
    let before = await this.seat.weigh(0);
    let growing = Object.keys(before);
    for (let left = ROUNDS; left > 0 && growing.length; left--) {
      if (!(await this.tourist.follow(round))) return [];
      const now = await this.seat.weigh(0);
      growing = growing.filter((what) => now[what]! > before[what]!);
      before = now;
    }
    return growing;
  }
}
