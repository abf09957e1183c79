// What a reward track offers as it stands. The world asks the same.
import type { pbWarHornfo } from '#game/kyr/netconnection/command';
import { MineParam } from '../dragonVein/DragonVeinCmd.ts';
import { overflowOf, type Params } from '../dragonVein/mineRules.ts';
import { RewardTpl } from './RewardTpl.ts';
import { RewardType } from './RewardType.ts';

export type TrackState = Pick<pbWarHornfo, 'type' | 'step' | 'nawardlog' | 'nawardfreelog' | 'npay' | 'group'>;

/** A level as it stands for the player. */
export interface TrackLevel {
  tpl: RewardTpl;
  preTpl?: RewardTpl;
  nextTpl?: RewardTpl;
  /** The track's points. */
  score: number;
  canGet: boolean;
  freeGot: boolean;
  rmbGot: boolean;
  pay: boolean;
}

/** The levels of all grades and groups of a track. */
export const rowsOfTrack = (type: number): readonly RewardTpl[] => RewardTpl.where({ type });

/** The levels that count now. The optional track has none until its group is chosen. */
export const currentRows = ({ type, step, group }: TrackState): RewardTpl[] =>
  rowsOfTrack(type).filter((row) => row.grade === step && row.group === group);

const isSet = (log: number, bit: number) => ((log >>> bit) & 1) === 1;

export function levelsOf(state: TrackState, score: number): TrackLevel[] {
  return currentRows(state).map((tpl, at, rows) => ({
    tpl,
    preTpl: rows[at - 1],
    nextTpl: rows[at + 1],
    score,
    canGet: score >= tpl.con,
    freeGot: isSet(state.nawardfreelog, tpl.order),
    rmbGot: isSet(state.nawardlog, tpl.order),
    pay: state.npay !== 0,
  }));
}

/** Whether further points bring nothing. Those of the mines are paid for beyond the last level: in a bought book, up to a cap. */
export function isComplete(levels: readonly TrackLevel[], param: Params): boolean {
  const last = levels.at(-1);
  if (!last || !levels.every(({ canGet }) => canGet)) return false;
  if (last.tpl.type !== RewardType.DRAGON_VEIN || !last.pay) return true;
  return overflowOf(last.score, last.tpl.con, param) >= param(MineParam.OVERFLOW_CAP);
}

export const isFreeDue = ({ canGet, freeGot }: TrackLevel): boolean => canGet && !freeGot;
export const isPaidDue = ({ canGet, pay, rmbGot }: TrackLevel): boolean => canGet && pay && !rmbGot;
export const isClaimable = (level: TrackLevel): boolean => isFreeDue(level) || isPaidDue(level);

/** How much is filled of the line above a step and of that below it. Each reaches half the way to the neighbour, if there is one. */
export function lineAround(value: number, at: number, pre?: number, next?: number): { up?: number; down?: number } {
  const share = (from: number, to: number) => Math.min(1, Math.max(0, (value - from) / (to - from || 1)));
  return {
    up: pre === undefined ? undefined : share((pre + at) / 2, at),
    down: next === undefined ? undefined : share(at, (at + next) / 2),
  };
}

export const lineOf = ({ tpl, preTpl, nextTpl, score }: TrackLevel) =>
  lineAround(score, tpl.con, preTpl?.con, nextTpl?.con);

/** The level to scroll to: the next goal is in sight, and above it the last of what can be claimed. */
export function scrollIndexOf(levels: readonly TrackLevel[]): number {
  const goal = levels.findIndex(({ canGet }) => !canGet);
  return Math.max(0, goal < 0 ? levels.length - 1 : goal - (levels.some(isClaimable) ? 2 : 1));
}

/** How many points one purchase brings. */
export const pointsSold = ({ buyResPrice, buyResRate }: RewardTpl): number => (buyResRate * buyResPrice) / 10_000;
