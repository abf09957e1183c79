import { SysRef } from '../../SysRef.ts';
import { ActivityCmd } from './ActivityCmd.ts';
import { ActOperate } from './activityRules.ts';

/** Claims what was reached of the rows whose `subType` is `operateParm`, or does what else an event offers. */
export function sendActOperate(activeID: number, operate: number = ActOperate.AUTO, operateParm = 1): void {
  SysRef.activityManager.request(ActivityCmd.OPERATE, { activeID, operate, operateParm });
}

/** Claims a row, and with it all that is reached of its kind. */
export const claimRow = ({ actID, subType }: { actID: number; subType: number }): void =>
  sendActOperate(actID, ActOperate.AUTO, subType);
