import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { WeekWelfareBoxUI } from '#ui/cells/WeekWelfareBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { WeekWelfareCmd } from './WeekWelfareCmd.ts';
import type { WeekWelfareTpl } from './WeekWelfareTpl.ts';

const NAMES = ['周六', '周日', '周一'];

interface WeekendDayState {
  /** Its `WeekendDay`. */
  type: number;
  /** It is today; it was claimed; it is past. */
  can: boolean;
  has: boolean;
  prev: boolean;
  tpl?: WeekWelfareTpl;
}

/** A day of the weekend. A tap on today's claims its present; one on another day says that it can't be had today. */
export class WeekWelfareBox extends WeekWelfareBoxUI<WeekendDayState> {
  override onAwake(): void {
    this.on('tap', this, () => {
      const { can, type: rewardType } = this.dataSource!;
      if (can) SysRef.activityManager.request(WeekWelfareCmd.REQ_GET_REWARDS, { rewardType });
      else SendMsgTools.message('当天的礼物当天领');
    });
  }

  protected override showData({ type, can, has, prev, tpl }: WeekendDayState): void {
    const stamp = has ? 'img_ylq.png' : can ? 'img_klq1.png' : prev ? 'img_ygq.png' : '';
    this.labDay.text = NAMES[type - 1]!;
    this.imgState.skin = stamp && getFullResUrl('uiACBase', stamp);
    this.imgPrev.visible = this.imgIcon.gray = has || prev;
    this.dot.visible = can && !has;
    this.rwd.array = tpl?.rwd ?? [];
  }
}
