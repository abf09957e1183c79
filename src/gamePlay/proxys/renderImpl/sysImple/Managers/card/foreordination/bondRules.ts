// A bond is active while somebody has all of its heroes, and makes all of his heroes stronger. The world asks this too.
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { onceFor } from '#game/resource/pattern/onceFor';
import { AttrDisType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Owner, Way } from '../strength/Way.ts';
import { ForeordinationTpl } from './ForeordinationTpl.ts';

export interface BondLevel {
  level: number;
  /** What each member needs. */
  star: number;
  spirit: number;
  /** What it gives at once, and for each level of the player. */
  flat: readonly AttrEntry[];
  each: readonly AttrEntry[];
  desc: string;
}

export const levelsOf = onceFor((bond: ForeordinationTpl): readonly BondLevel[] => [
  { level: 1, star: bond.lev1need, spirit: 0, flat: bond.lev1value, each: bond.lev1each, desc: bond.lev1str },
  {
    level: 2,
    star: bond.lev2need,
    spirit: bond.ps2need,
    flat: bond.lev2value,
    each: bond.lev2each,
    desc: bond.lev2str,
  },
]);

/** A hero, as far as bonds look at him. */
export interface BondHero {
  sign: number;
  star: number;
  spirit: number;
}

/** By bond, the highest level for which each of its members is among these heroes with enough stars and spirit. */
export function bondLevelsOf(heroes: readonly BondHero[]): Record<number, number> {
  const best = new Map<number, Omit<BondHero, 'sign'>>();
  for (const { sign, star, spirit } of heroes) {
    const { star: most = 0, spirit: strongest = 0 } = best.get(sign) ?? {};
    best.set(sign, { star: Math.max(star, most), spirit: Math.max(spirit, strongest) });
  }
  const levels: Record<number, number> = {};
  for (const bond of ForeordinationTpl.all) {
    const members = bond.heros.map((sign) => best.get(sign));
    const reached = levelsOf(bond).findLast(({ star, spirit }) =>
      members.every((held) => held && held.star >= star && held.spirit >= spirit),
    );
    if (reached) levels[bond.id] = reached.level;
  }
  return levels;
}

/** The attributes that a bond raises at any of its levels. */
export const typesOf = (bond: ForeordinationTpl): number[] =>
  levelsOf(bond).flatMap(({ flat, each }) => [...flat, ...each].flatMap(({ type }) => type || []));

/** Nothing at all for somebody with a bond that these tables don't know. */
export function bondAttrs({ destinys = [], playerlv = 0 }: Owner): AttrEntry[] {
  if (destinys.some(({ key }) => !ForeordinationTpl.peek(key))) return [];
  return destinys.flatMap(({ key, val }) => {
    const { flat = [], each = [] } = levelsOf(ForeordinationTpl.peek(key)!)[val - 1] ?? {};
    return [...flat, ...each.map(({ type, value }) => ({ type, value: value * playerlv }))].filter(({ type }) => type);
  });
}

export const bondBonus: Way = { name: '宿命', kind: AttrDisType.ALL_CARD, attrs: (_, owner) => bondAttrs(owner) };
