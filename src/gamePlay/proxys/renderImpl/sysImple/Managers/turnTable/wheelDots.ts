import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { CoinType } from '../shop/CoinType.ts';
import { Wheel } from './TurnTableCmd.ts';
import { luckRewardsOf, type WheelInfo, wheelRows } from './wheelRules.ts';

/** The function that opens each wheel. */
export const WHEEL_FUNCS: readonly number[] = [FunID.NORMAL_TABLE, FunID.HIGH_TABLE, 81];

/**
 * The wheels that have a red dot: for a free refresh, which only beginners are told of, or a reward to claim. Mere tickets
 * count only while there is nothing of that kind.
 */
export function dottedWheels(wheels: readonly WheelInfo[], isBeginner: boolean): number[] {
  const open = wheels.filter(({ zhanpantype }) => SysRef.funcopenManager.sysAvailable(WHEEL_FUNCS[zhanpantype] ?? 0));
  const hasReward = (wheel: WheelInfo) => luckRewardsOf(wheel).some(({ canGet, hasGet }) => canGet && !hasGet);
  const hasTicket = ({ zhanpantype }: WheelInfo) =>
    wheelRows(zhanpantype).some(({ src1 }) => CoinType.getItemNum(src1.dwBaseId) > 0);
  const hasTab = ({ zhanpantype }: WheelInfo) => zhanpantype !== Wheel.RUNES;

  const due = open.filter((wheel) => (isBeginner && !wheel.addfreetime) || (hasTab(wheel) && hasReward(wheel)));
  return (due.length ? due : open.filter(hasTab).filter(hasTicket)).map(({ zhanpantype }) => zhanpantype);
}
