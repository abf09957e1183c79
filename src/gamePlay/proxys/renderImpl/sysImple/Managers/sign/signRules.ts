import type { pbSignInInfo } from '#game/kyr/netconnection/command';
import { SignState } from './SignCmd.ts';
import { SignTpl } from './SignTpl.ts';

/** A day, with the `SignState` of each of its rewards. */
export interface SignDay {
  tpl: SignTpl;
  free: number;
  paid: number;
  isToday: boolean;
}

export const rowsOfRound = (round: number): readonly SignTpl[] => SignTpl.where({ round });

/** Days of which the server has said nothing are worked out. */
export function daysOf({ day, recharge, infos }: pbSignInInfo, rows: readonly SignTpl[]): SignDay[] {
  const stateOf = (due: boolean) => (due ? SignState.DUE : SignState.SHUT);
  return rows.map((tpl, i) => ({
    tpl,
    free: infos[i]?.state0 ?? stateOf(day >= tpl.day),
    paid: infos[i]?.state1 ?? stateOf(day >= tpl.day && recharge >= tpl.rmb),
    isToday: day === tpl.day,
  }));
}

export const isDue = ({ free, paid }: SignDay): boolean => free === SignState.DUE || paid === SignState.DUE;

/** There is something to come from it, now or later. */
export const isLeft = (day: SignDay): boolean => day.free !== SignState.CLAIMED || isDue(day);

/** The day that the list opens on. */
export function firstOfInterest(days: readonly SignDay[]): number {
  const found = [days.findIndex(isDue), days.findIndex(({ free }) => free !== SignState.CLAIMED)];
  return found.find((index) => index >= 0) ?? days.length - 1;
}
