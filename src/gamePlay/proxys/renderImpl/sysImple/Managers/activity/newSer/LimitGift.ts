/*
 * Each row of the event's table becomes one offer if its VIP level is reached and its pack has a
 * recharge row; other rows yield an empty list, which flatMap drops. What was bought is counted by
 * `rechargeId` and fills both `left` and the note.
 */
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { kaifuhuodongzi7UI } from '#ui/kaifuhuodongzi7UI';
import type { PackOffer } from '../ActGiftBox.ts';
import { ActTool } from '../ActTool.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { PacksActivity } from '../base/PacksActivity.ts';

/** Packs that are offered from a VIP level on, a row for each. */
export class LimitGift extends PacksActivity<kaifuhuodongzi7UI> {
  constructor(id: number, frame: ActFrameManager) {
    super(id, frame, kaifuhuodongzi7UI);
  }

  protected override get offers(): PackOffer[] {
    const offers = this._tpls.flatMap(({ key1: vip, rmbGift: [gift], limitCnt, desc: name }) => {
      const tpl = gift && vip <= MyLogicData.VipLev ? ActTool.getRechargeTpl(gift) : null;
      if (!tpl) return [];
      const bought = this.boughtOf(tpl.rechargeId);
      return { tpl, name, left: Math.max(0, limitCnt - bought), note: `（限购：${bought}/${limitCnt}）` };
    });
    // `!left` counts as 1 for a sold-out pack, so those go last; within each group `tpl.sort`
    // decides.
    return offers.sort((a, b) => Number(!a.left) - Number(!b.left) || a.tpl.sort - b.tpl.sort);
  }

  override checkTip(): boolean {
    return false;
  }
}
