/*
 * Turns the told state and the reward table into rows for the lists, without keeping anything
 * itself. rewardsOf picks the rows of a kind and round, progressIn measures each against its
 * target, and byState orders the outcome.
 */
import { HundredType } from './HundredCmd.ts';
import { HundredTpl } from './HundredTpl.ts';

/** In the order in which lists show them. */
export const Received = { DUE: 0, UNDER_WAY: 1, LOCKED: 2, CLAIMED: 3 } as const;

export interface HundredState {
  isalive: boolean;
  round: number;
  round2: number;
  daycount: number;
  olminute: number;
  heros: readonly { itemid: number; itemcount: unknown }[];
  gets: readonly { itemid: number }[];
}

export interface HundredReward {
  tpl: HundredTpl;
  received: number;
  alive: boolean;
  /** In days, minutes or copies. */
  val: number;
  target: number;
}

const hundredRows = (): readonly HundredTpl[] => HundredTpl.all;

/**
 * Takes the last row of the draws, whatever its round; 0 means there is no tier to buy.
 */
export const activationTier = (): number =>
  hundredRows().findLast(({ type }) => type === HundredType.DRAWS)?.rechargeId ?? 0;

function progressIn(state: HundredState, { type, condition1, condition2 }: HundredTpl): [val: number, target: number] {
  if (type === HundredType.HEROES) {
    return [Number(state.heros.find(({ itemid }) => itemid === condition1)?.itemcount ?? 0), condition2];
  }
  // The table has seconds and the state has minutes, so a condition2 of 1800 becomes a target of
  // 30.
  return condition1 ? [state.daycount, condition1] : [state.olminute, condition2 / 60];
}

/** The rewards of a kind in its round, in the order of the table. */
export function rewardsOf(state: HundredState, type: number): HundredReward[] {
  const ofHeroes = type === HundredType.HEROES;
  // The gathering of heroes doesn't depend on the purchase, so its rewards can fall due without
  // it.
  const alive = ofHeroes || state.isalive;
  const rows = hundredRows().filter(
    (row) => row.type === type && row.round === (ofHeroes ? state.round2 : state.round),
  );
  return rows.map((tpl) => {
    const [val, target] = progressIn(state, tpl);
    let received: number = ofHeroes ? Received.UNDER_WAY : Received.LOCKED;
    if (alive && val >= target) received = Received.DUE;
    // Comes last, because a claimed reward still meets its target and would otherwise show as due.
    if (alive && state.gets.some(({ itemid }) => itemid === tpl.id)) received = Received.CLAIMED;
    return { tpl, received, alive, val, target };
  });
}

export const byState = (a: HundredReward, b: HundredReward): number =>
  a.received - b.received || a.tpl.sort - b.tpl.sort;
