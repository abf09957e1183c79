// What heroes give back. The world pays by the same rules.

import { splitAsPair } from '#game/resource/pattern/attrLists';
import { getGradeTpl, getTpl } from '../heroTables.ts';
import type { Hero } from '../strength/Hero.ts';
import { CardLevTpl } from '../tpl/CardLevTpl.ts';
import type { Price } from './levelRules.ts';

/** The global parameter that says how many rebirths and transfers a day has, together. */
export const REBIRTHS_A_DAY = 337;
/** The star of the heroes that are dismantled at one go. */
export const CARD_STAR = 5;

/** Each thing once, where it first stood. */
export function summed(prices: readonly Price[]): Price[] {
  const sums = new Map<number, number>();
  for (const { type, value } of prices) if (value) sums.set(type, (sums.get(type) ?? 0) + value);
  return [...sums].map(([type, value]) => ({ type, value }));
}

/** All that its grade and its level have cost. */
export function spentOn({ lev, insqua }: Pick<Hero, 'lev' | 'insqua'>): Price[] {
  const grade = getGradeTpl(insqua);
  const level = CardLevTpl.peek(lev);
  return summed([grade?.totalCostWealth, grade?.totalCostItem, level?.totalCost].flatMap((cost) => cost ?? []));
}

/** What is left of heroes that are dismantled. */
export const piecesOf = (heroes: readonly Pick<Hero, 'cardid' | 'lev' | 'insqua'>[]): Price[] =>
  summed(heroes.flatMap((hero) => [...splitAsPair(getTpl(hero.cardid, true)!.resolveItem), ...spentOn(hero)]));
