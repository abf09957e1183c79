// What both sides know of events.
import type { stThreeVal } from '#game/kyr/netconnection/command';
import type { ActivityDetailTpl } from './tpl/ActivityDetailTpl.ts';

export const ActStatus = {
  NOTICE: 0,
  OPEN: 1,
  /** Nothing counts any more, but rewards can still be claimed. */
  FUND_CLOSE: 2,
  CLOSE: 3,
} as const;

export const ActOperate = {
  /** Claims one entry. */
  PRIZE: 0,
  BATTLE: 1,
  /** Claims all of one `subType`. */
  AUTO: 2,
} as const;

export const ActCode = {
  DONE: 1,
  NOT_OPEN: 2,
  NO_SUCH_REWARD: 3,
  TASKS_LEFT: 4,
  CLAIMED: 5,
  RECHARGE_LOW: 6,
  NOT_INVESTED: 7,
  TOO_FEW_DAYS: 8,
  NOT_REACHED: 9,
  LOCKED: 12,
} as const;

/** The `actionID` of goals that count money, in hundredths of a yuan. */
export const MONEY = 'YB';

export const isShown = (status: number): boolean => status === ActStatus.OPEN || status === ActStatus.FUND_CLOSE;

/** Under what name a counter of an event is found. */
export const actionKey = (name: string, sub: number): string => `${name}_${sub}`;

/** A row whose `key1` is to be reached, as it stands for the player. */
export interface Goal {
  tpl: ActivityDetailTpl;
  val: number;
  canGet: boolean;
  hasGet: boolean;
  /** The action that leads to where it is worked for; 0 for none. */
  way: number;
}

export function goalAt(tpl: ActivityDetailTpl, val: number, hasGet: boolean): Goal {
  return { tpl, val, hasGet, canGet: !hasGet && val >= tpl.key1, way: tpl.key2 };
}

export const goalOf = (tpl: ActivityDetailTpl, task?: stThreeVal): Goal =>
  goalAt(tpl, Number(task?.val2 ?? 0), Boolean(task?.val3));

/** Whether a task is set on a day of its event, from 0: its `key3` names its day, or is 0 for all of them. */
export const isSetOn = ({ key3 }: ActivityDetailTpl, nDay: number): boolean => key3 <= 0 || key3 === nDay + 1;

/** What can be claimed comes first, what was claimed last. */
export const byUrgency = (a: Goal, b: Goal): number =>
  Number(a.hasGet) - Number(b.hasGet) || Number(b.canGet) - Number(a.canGet) || a.tpl.sort - b.tpl.sort;
