/*
 * Works out from the table and a hero's record how far a treasure has come, what it gives, and
 * whether it can be raised. Table rows are grouped once into an index, jewelOf reads a hero's
 * place in it, and the other rules take the result. The windows use these rules, and the two ways
 * at the end offer the same attributes to the reckoning of strength.
 */
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrDisType } from '#gamePlay/proxys/logicImpl/AttrType';
import { getTpl } from '../card/heroTables.ts';
import type { Hero } from '../card/strength/Hero.ts';
import type { Way } from '../card/strength/Way.ts';
import { SlotSystem, slotRows } from '../fate/heroSlots.ts';
import { JewelTpl } from './tpl/JewelTpl.ts';

const LEVELS_A_STAR = 10;

/** All rows of a treasure: by level, and those of each star. */
export interface JewelIndex {
  readonly lev: readonly JewelTpl[];
  readonly star: readonly (readonly JewelTpl[])[];
  readonly maxLev: number;
  readonly maxStar: number;
}

/**
 * Keyed by the table's own row object, so the grouping is done once for each such object.
 */
const indexes = new WeakMap<object, JewelIndex>();

export function getJewelTpl(id: number): JewelIndex | undefined {
  const rows = id ? JewelTpl.peek(id) : undefined;
  if (rows && !indexes.has(rows)) {
    const lev = Object.values(rows);
    // Whole-number keys come out in rising order, so the last row is the highest level; its star
    // is taken as the highest star.
    const { lev: maxLev, star: maxStar } = lev.at(-1)!;
    // One list for each star from 0 on: a maxStar of 5 makes six lists.
    const star = Array.from({ length: maxStar + 1 }, (_, n) => lev.filter((row) => row.star === n));
    indexes.set(rows, { lev, star, maxLev, maxStar });
  }
  return rows && indexes.get(rows);
}

/** The star from which a hero can raise its treasure. */
export const unlockStar = (): number => slotRows(SlotSystem.TREASURE)[0]?.star ?? 0;

/** A hero's treasure, as far as it has come. */
export interface Jewel {
  readonly index: JewelIndex;
  readonly level: number;
  readonly star: number;
  readonly row: JewelTpl;
  readonly starRow: JewelTpl;
  readonly nextLevel?: JewelTpl;
  readonly nextStar?: JewelTpl;
  readonly locked: boolean;
}

/** One that was never raised has no record, and is at its start. */
export function jewelOf(hero: Pick<Hero, 'sign' | 'star' | 'zhuanshu'>): Jewel | undefined {
  // Id 0 means no treasure. A level or star that the table doesn't know also ends in undefined.
  const index = getJewelTpl(getTpl(hero.sign)?.jewel ?? 0);
  const { level = 0, star = 0 } = hero.zhuanshu ?? {};
  // The level serves as a position, which holds only while the rows run from level 0 without gaps.
  const row = index?.lev[level];
  const starRow = index?.star[star]?.[0];
  if (!index || !row || !starRow) return undefined;
  // Past the end these are undefined, which is how callers recognise the top.
  const [nextLevel, nextStar] = [index.lev[level + 1], index.star[star + 1]?.[0]];
  return { index, level, star, row, starRow, nextLevel, nextStar, locked: hero.star < unlockStar() };
}

/**
 * The last row of a star holds its highest level; a star without rows gives 0.
 */
export const levelCapAt = ({ star }: JewelIndex, stars: number): number => star[stars]?.at(-1)?.lev ?? 0;

/**
 * Star 0 has a row too, but its star attributes are not counted.
 */
export const starAttrsOf = ({ star, starRow }: Jewel): readonly AttrEntry[] => (star ? starRow.upStarAttr : []);

/**
 * The two refunds are joined, not summed, so an item in both appears twice.
 */
export const refundOf = ({ row, starRow }: Jewel): AttrEntry[] => [...starRow.resetUpStar, ...row.resetItem];

/** What each star does for its skill, and whether the last level of that star has been reached. */
export const skillTextsOf = ({ index, level }: Jewel): { desc: string; show: boolean }[] =>
  index.star.flatMap((rows, star) => {
    // Level 25 gives 2: stars 0 and 1 are lit with the text of their last row, star 2 and above
    // stay dim with that of their first. Level 20 already lights star 1.
    const show = Math.floor(level / LEVELS_A_STAR) > star;
    const desc = rows.at(show ? -1 : 0)?.skillDesc;
    return desc ? { desc, show } : [];
  });

type Held = (itemId: number) => number;
/**
 * An empty price can always be paid.
 */
const affords = (price: readonly AttrEntry[], held: Held) => price.every(({ type, value }) => held(type) >= value);

/**
 * The star must be there before the level: a next level of star 2 stays out of reach at star 1,
 * however much is held.
 */
export const canLevelUp = ({ locked, star, nextLevel }: Jewel, held: Held): boolean =>
  !locked && nextLevel !== undefined && star >= nextLevel.star && affords(nextLevel.levCost, held);

export const canStarUp = ({ locked, nextStar }: Jewel, held: Held): boolean =>
  !locked && nextStar !== undefined && affords(nextStar.starCost, held);

export const jewelStars: Way = {
  name: '专属升星',
  kind: AttrDisType.CARD_INS,
  attrs(hero) {
    const jewel = jewelOf(hero);
    return jewel ? starAttrsOf(jewel) : [];
  },
};

/**
 * Levels bring skills as well as attributes. Without a treasure both lists are empty.
 */
export const jewelLevels: Way = {
  name: '专属升级',
  kind: AttrDisType.CARD_INS,
  attrs: (hero) => jewelOf(hero)?.row.attr ?? [],
  skills: (hero) => jewelOf(hero)?.row.skill ?? [],
};
