/*
 * Shows one day's tickets and lets the whole cell be tapped. The flags it receives decide both the
 * marks and whether a tap claims the day or only explains why it can't.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { QianChouRwdBoxUI } from '#ui/cells/QianChouRwdBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { SItemTips } from '../../tips/SItemTips.ts';

const Text = { CLAIMED: 20, DAY: 1221 };

export interface DrawDay {
  day: number;
  item: { dwBaseId: number; dwCount: number };
  canGet: boolean;
  hasGet: boolean;
}

export class QianChouRwdBox extends QianChouRwdBoxUI<DrawDay> {
  override onAwake(): void {
    this.on('tap', this, this.tapped);
  }

  protected override showData({ day, item, canGet, hasGet }: DrawDay): void {
    this.day.text = StrTools.toStr(Text.DAY, [day]);
    this.ctn.dataSource = item;
    this.state.visible = hasGet;
    this.tip.visible = canGet;
  }

  private tapped(): void {
    const { day, item, canGet, hasGet } = this.dataSource!;
    if (canGet) SysRef.qianChouManager.claim(day);
    else {
      // With neither flag set the day is still locked, so its message differs from that of a taken
      // day; the item's tips open in both cases.
      SendMsgTools.message(hasGet ? StrTools.toStr(Text.CLAIMED) : '未达到领取资格');
      SItemTips.showTips(item);
    }
  }
}
