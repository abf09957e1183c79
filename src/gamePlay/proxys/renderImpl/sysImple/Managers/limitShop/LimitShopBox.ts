/*
 * Draws one pack with its contents, the purchases left and a button that shows a price or why
 * there is none. A tap goes to `limitShopManager.buy`, which decides between claiming and paying.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { LimitShopBoxUI } from '#ui/cells/LimitShopBoxUI';
import { SysRef } from '../../SysRef.ts';
import { RechargeCoinIcon } from '../recharge/RechargeCoinIcon.ts';
import { LimitShopType } from './LimitShopCmd.ts';
import { isFree, isUnclaimed, type Pack } from './limitShopRules.ts';

const Text = { CLAIMED: 20, SOLD_OUT: 1053, FREE: 1291 };

/** A pack of the limited shop. `noclick`: it was in the bundle that the player has had today. */
export class LimitShopBox extends LimitShopBoxUI<Pack & { noclick: boolean }> {
  override onAwake(): void {
    // Read at the tap, since the cell may have been given another pack by then.
    this.buy.on('tap', this, () => SysRef.limitShopManager.buy(this.dataSource!.tpl));
  }

  protected override showData(pack: Pack & { noclick: boolean }): void {
    const { tpl, buyTime, noclick } = pack;
    const left = Math.max(0, tpl.limitCnt - buyTime);
    this.labName.text = tpl.giftName;
    this.rwd.array = tpl.rwd;
    this.cnt.text = `剩余${left}次`;
    // A daily pack that can be had only once needs no count.
    this.cnt.visible = tpl.type !== LimitShopType.DAY || tpl.limitCnt > 1;
    // Having had it in the bundle goes before being sold out.
    const gone = noclick ? Text.CLAIMED : left ? undefined : Text.SOLD_OUT;
    const price = RechargeCoinIcon.of(this.buy);
    if (gone) price.show(StrTools.toStr(gone));
    else if (isFree(tpl)) price.show(StrTools.toStr(Text.FREE));
    else price.giftID = tpl.rechargeID;
    this.buy.disabled = !left || noclick;
    // Gray but not disabled for this reason: the tap still reaches `buy`, which names the VIP
    // level needed.
    this.buy.gray = MyLogicData.VipLev < tpl.vipBuylev;
    this.hot.visible = isUnclaimed(pack) && !noclick;
  }
}
