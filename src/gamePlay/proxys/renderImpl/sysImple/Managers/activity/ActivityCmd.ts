import { SysRef } from '../../SysRef.ts';
import { ActOperate } from './activityRules.ts';

export const ActivityCmd = {
  /** Events with their status: all at a login and at midnight, later those that change. */
  RECORDS: '28.200',
  OPERATE: '28.201',
  PACKS_BOUGHT: '28.202',
  PROGRESS: '28.203',
  RECORD: '28.205',

  OPERATE_PRIZE: ActOperate.PRIZE,
  OPERATE_BATTLE: ActOperate.BATTLE,
  OPERATE_AUTO: ActOperate.AUTO,

  /** Claims what was reached of the rows whose `subType` is `operateParm`, or does what else an event offers. */
  sendActOperate(activeID: number, operate: number = ActOperate.AUTO, operateParm = 1): void {
    SysRef.activityManager.request('28.201', { activeID, operate, operateParm });
  },

  /** Claims a row, and with it all that is reached of its kind. */
  claim({ actID, subType }: { actID: number; subType: number }): void {
    ActivityCmd.sendActOperate(actID, ActOperate.AUTO, subType);
  },
} as const;
