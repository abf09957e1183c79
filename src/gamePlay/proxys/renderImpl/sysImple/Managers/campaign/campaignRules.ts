// The rules of the campaign, which the world shares.
import type { pbAdventureInfo } from '#game/kyr/netconnection/command';
import type { VIPTpl } from '#game/resource/pattern/VIPTpl';
import { AutoHuntingTpl } from './AutoHuntingTpl.ts';
import { AutoMapTpl } from './AutoMapTpl.ts';
import { StageNoobRwdTpl } from './StageNoobRwdTpl.ts';
import { StageRwdTpl } from './StageRwdTpl.ts';

type Progress = Pick<pbAdventureInfo, 'curroundindex' | 'finishedroundindex' | 'stepprize' | 'newplayerprize'>;
type Parameter = (id: number) => number;

export const HuntParameter = {
  IDLE_SECONDS: 7,
  FREE_QUICK: 20,
  PAID_QUICK: 110,
  CHEST_STEPS: 174,
  EVENT_QUICK: 330,
  FIRST_PRICE: 792,
  PRICE_STEP: 793,
  HIGHEST_PRICE: 794,
} as const;

/** The items that stand for what the heroes earn by the minute. */
export const HuntItem = { EXP: 701001, GOLD: 701003 } as const;
/** What other features add to the hunt. */
export const HuntBonus = { GOLD: 1, HERO_EXP: 2 } as const;
/** The `type` of a stage whose battles have to be watched. */
export const UNSKIPPABLE = 2;
/** How many minutes of hunting a quick battle is worth. */
export const QUICK_MINUTES = 120;

// ---- stages ----

export const stageOf = (id: number) => AutoHuntingTpl.peek(id);
/** Whose boss is fought there. */
export const stageWith = (ins: number) => AutoHuntingTpl.all.find(({ insID }) => insID.includes(ins));
export const chapterOf = (id: number) => AutoMapTpl.peek(id);
export const chapters = () => AutoMapTpl.all;

export const isCompleted = (progress: Progress) => progress.curroundindex === progress.finishedroundindex;

/** Whether a chapter other than the first begins with this stage. */
export const beginsChapter = ({ id, mapID }: AutoHuntingTpl) => mapID > (stageOf(id - 1)?.mapID ?? mapID);

// ---- prizes ----

export interface StepPrize {
  tpl: StageRwdTpl;
  canGet: boolean;
  hasGet: boolean;
  insInfo: Progress;
}

/** Those that were claimed come last. */
export const stepPrizes = (insInfo: Progress): StepPrize[] =>
  StageRwdTpl.all
    .map((tpl) => ({
      tpl,
      insInfo,
      canGet: insInfo.finishedroundindex >= tpl.reqStage,
      hasGet: insInfo.stepprize.includes(tpl.id),
    }))
    .sort((a, b) => Number(a.hasGet) - Number(b.hasGet) || a.tpl.id - b.tpl.id);

export const isWaiting = ({ canGet, hasGet }: StepPrize) => canGet && !hasGet;

export const nextNoobPrize = ({ newplayerprize }: Progress): StageNoobRwdTpl | undefined =>
  StageNoobRwdTpl.all[newplayerprize.length];

export const noobPrizeWaits = (progress: Progress) =>
  progress.finishedroundindex >= (nextNoobPrize(progress)?.reqStage ?? Number.POSITIVE_INFINITY);

// ---- the idle hunt ----

export const longestIdleSeconds = (parameter: Parameter, vip?: Pick<VIPTpl, 'bonusHuntT'>) =>
  parameter(HuntParameter.IDLE_SECONDS) + (vip?.bonusHuntT ?? 0);

/** What a minute brings. All bonuses are in ten-thousandths; `bonus` is that of titles and the museum. */
export function yieldsOf(
  stage: Pick<AutoHuntingTpl, 'goldEff' | 'cardExpEff' | 'expEff' | 'orderEff'>,
  vip: Pick<VIPTpl, 'huntGoldRate' | 'huntCardExp' | 'huntExpRate'>,
  bonus: { gold: number; heroExp: number },
) {
  const raised = (amount: number, by: number) => Math.floor((amount * (10_000 + by)) / 10_000);
  return {
    gold: raised(stage.goldEff, vip.huntGoldRate + bonus.gold),
    heroExp: raised(stage.cardExpEff, vip.huntCardExp + bonus.heroExp),
    exp: raised(stage.expEff, vip.huntExpRate),
    energy: stage.orderEff,
  };
}

/** The seconds of "3600_1|14400_2", in their order. */
export const chestSteps = (text: string): number[] =>
  text
    .split('|')
    .map((step) => Number.parseInt(step, 10))
    .sort((a, b) => a - b);

/** The step that the chest is filling, or the last one. */
export function chestIndex(steps: readonly number[], ms: number): number {
  const index = steps.findIndex((seconds) => seconds > Math.floor(ms / 1000));
  return index < 0 ? steps.length - 1 : index;
}

/** How many coins fly for so many minutes. */
export const iconsFor = (minutes: number) => Math.ceil(Math.max(1, Math.min(20, minutes / 10)));

// ---- quick battles ----

/** `more` is what privileges add to the day's battles, and whether the event runs that adds paid ones. */
export function quickBattles(
  { quickdaytimes, quickdaytimesbuy }: Pick<pbAdventureInfo, 'quickdaytimes' | 'quickdaytimesbuy'>,
  parameter: Parameter,
  more: { free: number; paid: number; event: boolean },
) {
  const { FREE_QUICK, PAID_QUICK, EVENT_QUICK, FIRST_PRICE, PRICE_STEP, HIGHEST_PRICE } = HuntParameter;
  const freeInAll = parameter(FREE_QUICK) + more.free;
  const paidInAll = parameter(PAID_QUICK) + more.paid + (more.event ? parameter(EVENT_QUICK) : 0);
  return {
    freeInAll,
    paidInAll,
    free: Math.max(0, freeInAll - quickdaytimes),
    paid: Math.max(0, paidInAll - quickdaytimesbuy),
    price: Math.min(parameter(HIGHEST_PRICE), parameter(FIRST_PRICE) + quickdaytimesbuy * parameter(PRICE_STEP)),
  };
}
