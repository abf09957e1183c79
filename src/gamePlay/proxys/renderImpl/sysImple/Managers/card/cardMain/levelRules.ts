// How far a hero can be levelled and advanced, and at what price. The world decides by the same rules.

import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { getGradeTpl, getStarMaxLev, getTpl } from '../heroTables.ts';
import { StarUp } from '../StarUp.ts';
import type { Hero } from '../strength/Hero.ts';
import { CardLevTpl } from '../tpl/CardLevTpl.ts';
import type { CardQuaTpl } from '../tpl/CardQuaTpl.ts';

/** So much of a currency or of an item. */
export type Price = Readonly<AttrEntry>;
/** How much the player has of a currency or of an item. */
type Purse = (id: number) => number;

export interface LevelPlan {
  /** How many levels. */
  time: number;
  cost: Price[];
}

/** What comes next for a hero. */
type LevelStep = 'level' | 'advance' | 'starTasks' | 'starUp' | 'none';

const LEVELS_A_TAP = 5;

export const affords = (purse: Purse, cost: readonly Price[]): boolean =>
  cost.every(({ type, value }) => purse(type) >= value);

const taskLevelsOf = ({ cardid, task }: Hero): number =>
  task && StarUp.getStarTaskLev({ Task: task }, StarUp.getTpl(cardid));

/** The highest level at its star, with what its star tasks add. */
export const starCapOf = (hero: Hero): number => (getStarMaxLev(hero.star) || 1) + taskLevelsOf(hero);

/** The highest level at one of its grades: star tasks lead beyond a star's levels, never beyond a grade's. */
export function gradeCapOf(hero: Hero, grade = hero.insqua): number {
  const starCap = starCapOf(hero);
  return CardLevTpl.where({ insqua: grade }).findLast(({ id }) => id <= starCap)?.id ?? 0;
}

export const nextLevelOf = ({ lev }: Hero) => CardLevTpl.peek(lev + 1);
export const nextGradeOf = ({ insqua }: Hero) => getGradeTpl(insqua + 1);

export const priceOfGrade = ({ cost, cost1 }: CardQuaTpl): Price[] => [...cost, ...cost1];

/** The level at which it will next be stopped, by its star or by its grade. */
export function shownCapOf(hero: Hero): number {
  const cap = starCapOf(hero);
  return hero.lev < cap ? Math.min(cap, nextGradeOf(hero)?.level ?? cap) : cap;
}

export function stepOf(hero: Hero): LevelStep {
  const next = nextLevelOf(hero);
  if (!next || hero.lev >= starCapOf(hero)) return StarUp.canUpStar(hero.cardid) ? 'starUp' : 'none';
  if (next.insqua > hero.insqua) return 'advance';
  return next.star - next.task > hero.star ? 'starTasks' : 'level';
}

/** As many levels as one tap brings: up to five, as far as the hero may go and the purse reaches. */
export function planLevels(hero: Hero, purse: Purse): LevelPlan | undefined {
  const limit = Math.min(hero.lev + LEVELS_A_TAP, gradeCapOf(hero));
  let plan: LevelPlan | undefined;
  for (let level = hero.lev + 1; level <= limit; level++) {
    const cost = AttrType.combineAttrs(plan?.cost ?? [], CardLevTpl.get(level)!.cost2);
    if (!affords(purse, cost)) break;
    plan = { time: level - hero.lev, cost };
  }
  return plan;
}

/** Whether a grade is all that stops the hero, and the purse reaches for it. */
export function canAdvance(hero: Hero, purse: Purse): boolean {
  const level = nextLevelOf(hero);
  const grade = nextGradeOf(hero);
  if (!level || !grade) return false;
  return level.insqua > hero.insqua && level.star - level.task <= hero.star && affords(purse, priceOfGrade(grade));
}

/** The skill that a hero gains with a grade, if any. */
export function skillOfGrade({ cardid }: Hero, grade: number) {
  const entries = (getTpl(cardid, true)?.skill ?? []).map((entry) => entry.split('_').map(Number));
  const [dwBaseId = 0, dwLevel = 0] = entries.find(([, , from]) => from === grade) ?? [];
  const baseInfo = SkillTpl.peek(dwBaseId)?.[dwLevel];
  return baseInfo && { dwBaseId, dwLevel, baseInfo };
}
