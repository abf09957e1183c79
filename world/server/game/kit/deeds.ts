import type { Player } from '../Player.ts';
import { Counter } from './kept.ts';
import { DAILY, WEEKLY } from './periods.ts';

/**
 * What players do that other features may care for, and what is told with it. Each feature declares its own, in its own
 * file:
 *
 *     declare module './kit/deeds.ts' {
 *       interface Deeds {
 *         wonInArena: { rank: number };
 *       }
 *     }
 */
export interface Deeds {
  /** Once for each day on which the player is there. */
  cameIn: Plain;
}

/** A deed of which there is nothing more to tell. */
export type Plain = Record<never, never>;
export type DeedName = keyof Deeds;

/** How many times it was done at once, and to what kind of thing: an item, a pool, a shop. */
interface Measure {
  count: number;
  of: number;
}

export type Deed<Name extends DeedName = DeedName> = { [N in Name]: { name: N } & Measure & Deeds[N] }[Name];

type Details<Name extends DeedName> = Partial<Measure> & Deeds[Name];

const tallies = {
  ever: new Counter('deeds'),
  today: new Counter('deeds.today', DAILY),
  thisWeek: new Counter('deeds.week', WEEKLY),
};

/** Counts a deed, and tells whoever listens: `did(player, 'summoned', { count: 10, of: pool })`. */
export function did<Name extends DeedName>(
  player: Player,
  name: Name,
  ...[details]: Plain extends Deeds[Name] ? [Details<Name>?] : [Details<Name>]
): void {
  const deed = { name, count: 1, of: 0, ...details } as Deed;
  for (const counter of Object.values(tallies)) {
    counter.add(player, deed.count, name);
    if (deed.of) counter.add(player, deed.count, `${name} ${deed.of}`);
  }
  player.game.features.hear(player, deed);
}

/** How often a player has done something, to anything or to one kind: `tally(player, 'paid', 'today', Coin.YB)`. */
export function tally(player: Player, name: DeedName, when: keyof typeof tallies = 'ever', of = 0): number {
  return tallies[when].of(player, of ? `${name} ${of}` : name);
}
