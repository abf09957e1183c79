// The stages of a day, what a mine yields in them, and what buffs ask for. The world pays by the same rules.
import { dateOf, dayOf, startOf } from '#game/kyr/render/sysTools/calendar';
import { HOUR, MINUTE } from '#game/kyr/render/sysTools/durations';
import { MineParam } from './DragonVeinCmd.ts';
import type { DragonVeinBuffTpl } from './tpl/DragonVeinBuffTpl.ts';
import type { DragonVeinPioneerTpl } from './tpl/DragonVeinPioneerTpl.ts';
import type { DragonVeinTpl } from './tpl/DragonVeinTpl.ts';

/** Gives a global parameter. */
export type Params = (id: number) => number;

export const WHOLE = 10_000;

/** Each region counts its mines from 1-1, and names them alike. */
export const placeOf = ({ groupName, page, sort }: DragonVeinTpl): string => `${groupName}${page}-${sort}`;

export const Stage = { FIRST: 1, SECOND: 2, TRUCE: 3 } as const;
export type Stage = (typeof Stage)[keyof typeof Stage];

export const STAGE_NAMES: Readonly<Record<Stage, string>> = { 1: '战斗阶段1', 2: '战斗阶段2', 3: '休战阶段' };
const FACTORS = { 1: MineParam.FIRST_FACTOR, 2: MineParam.SECOND_FACTOR, 3: MineParam.TRUCE_FACTOR };
const ENDS = { 1: MineParam.SECOND_HOUR, 2: MineParam.TRUCE_HOUR, 3: MineParam.FIRST_HOUR };

/** The hours after the midnight before an occupation at which the next day's two stages begin. Later nothing is counted. */
const NextDay = { FIRST: 32, SECOND: 46 };

// ---- the day ----

export const hourOf = (sec: number): number => dateOf(sec).getUTCHours();

export function stageAt(sec: number, param: Params): Stage {
  const hour = hourOf(sec);
  if (hour < param(MineParam.FIRST_HOUR) || hour >= param(MineParam.TRUCE_HOUR)) return Stage.TRUCE;
  return hour < param(MineParam.SECOND_HOUR) ? Stage.FIRST : Stage.SECOND;
}

/** When the stage of a moment is over. */
export function stageEndAt(sec: number, param: Params): number {
  const hour = param(ENDS[stageAt(sec, param)]);
  return startOf(dayOf(sec) + Number(hour <= hourOf(sec)), hour * HOUR);
}

const factorOf = (stage: Stage, param: Params): number => param(FACTORS[stage]) / WHOLE;

/** For how many seconds a mine is dug that is taken at this moment. */
export const capAt = (sec: number, param: Params): number =>
  param(stageAt(sec, param) === Stage.SECOND ? MineParam.SECOND_CAP : MineParam.FIRST_CAP);

/** Until when a mine is dug that is taken at a moment: until its cap; if that falls into the truce, until the morning. */
export function doneAt(since: number, seasonEnd: number, param: Params): number {
  const full = since + capAt(since, param);
  return Math.min(stageAt(full, param) === Stage.TRUCE ? stageEndAt(full, param) : full, seasonEnd);
}

// ---- yields ----

/** A mine that is being dug. */
export interface Digging {
  since: number;
  /** What its row yields a minute, and the factor of its addition. */
  itemNum: number;
  boost: number;
}

export const rateAt = (sec: number, { itemNum, boost }: Omit<Digging, 'since'>, param: Params): number =>
  factorOf(stageAt(sec, param), param) * boost * itemNum;

/** What a mine has collected by `now`. Some stretches are rounded as minutes and others as amounts: players compare these figures. */
export function getTotalCollectNum({ since, itemNum, boost }: Digging, now: number, param: Params): number {
  const at = (hour: number) => startOf(dayOf(since), hour * HOUR);
  const [second, truce] = [at(param(MineParam.SECOND_HOUR)), at(param(MineParam.TRUCE_HOUR))];
  const morning = at(NextDay.FIRST);
  const weighed = (from: number, to: number, stage: Stage) => Math.floor((to - from) / MINUTE) * factorOf(stage, param);
  const byAmount = (from: number, to: number, stage: Stage) => Math.floor(weighed(from, to, stage) * itemNum * boost);
  const byMinutes = (from: number, to: number, stage: Stage) => Math.floor(weighed(from, to, stage)) * itemNum * boost;
  const isEarly = since < second;
  const fighting = (until: number) =>
    (isEarly ? byAmount(since, second, Stage.FIRST) : 0) + byAmount(Math.max(since, second), until, Stage.SECOND);

  function total(): number {
    if (now <= second) {
      const minutes = Math.min(now - since, capAt(since, param)) / MINUTE;
      return Math.floor(minutes * factorOf(Stage.FIRST, param)) * itemNum * boost;
    }
    if (now <= truce) return fighting(now);
    if (now <= morning)
      return (isEarly ? fighting(truce) : byMinutes(since, truce, Stage.SECOND)) + byMinutes(truce, now, Stage.TRUCE);
    if (now > at(NextDay.SECOND)) return 0;
    return fighting(truce) + byAmount(truce, morning, Stage.TRUCE) + byMinutes(morning, now, Stage.FIRST);
  }
  return Math.max(0, Math.floor(total()));
}

export const plunderOf = (collected: number, param: Params): number =>
  Math.floor((collected * param(MineParam.PLUNDER_RATIO)) / WHOLE);

/** For how long a pioneer has gathered as far as that counts, and how much. */
export function gatheredBy({ itemNum, maxValue }: Pick<DragonVeinPioneerTpl, 'itemNum' | 'maxValue'>, elapsed: number) {
  const seconds = Math.max(0, maxValue < 0 ? elapsed : Math.min(elapsed, maxValue));
  return { seconds, amount: itemNum * Math.floor(seconds / MINUTE) };
}

/** What the points beyond the last level of a paid war book become. */
export const overflowOf = (points: number, lastLevel: number, param: Params): number =>
  Math.min(
    param(MineParam.OVERFLOW_CAP),
    Math.floor((Math.max(0, points - lastLevel) * param(MineParam.OVERFLOW_RATE)) / WHOLE),
  );

// ---- buffs ----

const ANY_JOB = -1;

/** What a buff asks of heroes: a job, of which each is a level; or a rarity, of which it takes them all for its one level. */
interface Demand {
  byRarity: boolean;
  most: number;
  admits(job: number, rarity: number): boolean;
  levelWith(count: number): number;
}

export function demandOf({ actHeroJob, actHeroNum, maxHeroNum }: DragonVeinBuffTpl): Demand {
  if (actHeroJob !== ANY_JOB)
    return { byRarity: false, most: maxHeroNum, admits: (job) => job === actHeroJob, levelWith: (count) => count };
  const [least = 0, most = 0] = actHeroNum.split('_').map(Number);
  return { byRarity: true, most, admits: (_, rarity) => rarity >= least, levelWith: (count) => Number(count >= most) };
}
