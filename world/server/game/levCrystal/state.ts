import { TOP_HEROES } from '#features/equip/resonance';
import { type HeldHero, heroesOf, heroStars } from '../card/index.ts';
import { kept, type Player } from '../kit/index.ts';

/** What a hero in a slot wears by its plan, in the place of its own. */
export type Outfit = Pick<HeldHero, 'equips' | 'amulets' | 'fates' | 'gemstones' | 'awakenstone'>;

export const outfitOf = ({ equips, amulets, fates, gemstones, awakenstone }: Outfit): Outfit =>
  structuredClone({ equips, amulets, fates, gemstones, awakenstone });

export const bare = (): Outfit => ({ equips: [], amulets: [], fates: [], gemstones: [], awakenstone: [] });

export interface Guest {
  id: number;
  /** What is kept aside until it leaves. */
  own: Outfit & Pick<HeldHero, 'lev' | 'insqua'>;
  planId: number;
  /** What it was told to wear. */
  wish: Outfit;
}

export interface Slot {
  guest?: Guest;
  /** The second at which its rest ends. */
  freeAt: number;
}

const FIRST_SLOTS = 2;

export const crystalOf = kept('levCrystal', () => ({
  /** The open ones. */
  slots: Array.from({ length: FIRST_SLOTS }, (): Slot => ({ freeAt: 0 })),
  maxLev: 0,
  /** After the breakthrough its level never falls. */
  breach: false,
  stones: 0,
  beyond: 0,
}));

/** The pages that were applied, as they were then. */
export const plansOf = kept('levCrystal.plans', () => ({
  pages: {} as Record<number, { name: string; wish: Outfit }>,
}));

export const guestsOf = (player: Player): Guest[] => crystalOf(player).slots.flatMap(({ guest }) => guest ?? []);

export const guestOf = (player: Player, id: number): Guest | undefined =>
  crystalOf(player).slots.find(({ guest }) => guest?.id === id)?.guest;

/** The six of the highest levels that are in no slot. */
export function topHeroesOf(player: Player): HeldHero[] {
  const starOf = ({ cardid }: HeldHero) => heroStars.row(cardid).star;
  return heroesOf(player)
    .filter(({ cardonlyid }) => !guestOf(player, cardonlyid))
    .sort((a, b) => b.lev - a.lev || starOf(b) - starOf(a))
    .slice(0, TOP_HEROES);
}

/** That of the least of the top heroes, or 0 while there are too few. */
export function crystalLevOf(player: Player, top = topHeroesOf(player)): number {
  const { breach, maxLev } = crystalOf(player);
  return Math.max(top[TOP_HEROES - 1]?.lev ?? 0, breach ? maxLev : 0);
}
