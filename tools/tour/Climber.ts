import { levelOf, setLevel } from '../../world/server/game/role.ts';
import { looksOpen } from './Deed.ts';
import type { Seat } from './Seat.ts';
import type { Tourist } from './Tourist.ts';

/** By then all functions have opened. */
const HIGHEST = 100;

/** He rises by a level whenever he comes home, and taps at once whatever has lit up in the city by that. */
export class Climber {
  private readonly seat: Seat;
  private readonly tourist: Tourist;
  private readonly tapped = new Set<string>();

  constructor(seat: Seat, tourist: Tourist) {
    this.seat = seat;
    this.tourist = tourist;
  }

  async rise(): Promise<void> {
    const { seat, tourist, tapped } = this;
    const player = seat.game.player!;
    const level = levelOf(player) + 1;
    if (level > HIGHEST) return;
    setLevel(player, level);
    await seat.witness(`(he reaches level ${level})`);
    // whatever celebrates that wants to be closed
    while (await tourist.goHome()) {
      const { sight } = seat;
      const next = sight.targets.find(({ name, node }) => !tapped.has(name) && looksOpen(sight, node));
      if (!next) return;
      tapped.add(next.name);
      await seat.take(`tap ${next.name}`);
    }
  }
}
