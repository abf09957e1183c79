import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { LimitShopBoxUI } from '#ui/cells/LimitShopBoxUI';
import { SysRef } from '../../SysRef.ts';
import { RechargeCoinIcon } from '../recharge/RechargeCoinIcon.ts';
import { getCoinByRechargeId } from '../recharge/tiers.ts';
import { LimitShopType } from './LimitShopCmd.ts';
import { isUnclaimed, type Pack } from './limitShopRules.ts';

const Text = { CLAIMED: 20, SOLD_OUT: 1053 };

/** A pack of the limited shop. `noclick`: it was in the bundle that the player has had today. */
export class LimitShopBox extends LimitShopBoxUI<Pack & { noclick: boolean }> {
  override onAwake(): void {
    this.buy.on('tap', this, () => SysRef.limitShopManager.buy(this.dataSource!.tpl));
  }

  protected override showData(pack: Pack & { noclick: boolean }): void {
    const { tpl, buyTime, noclick } = pack;
    const left = Math.max(0, tpl.limitCnt - buyTime);
    this.labName.text = tpl.giftName;
    this.rwd.array = tpl.rwd;
    this.cnt.text = `剩余${left}次`;
    this.cnt.visible = tpl.type !== LimitShopType.DAY || tpl.limitCnt > 1;
    const gone = noclick ? Text.CLAIMED : left ? undefined : Text.SOLD_OUT;
    const price = getCoinByRechargeId(tpl.rechargeID) ?? tpl.giftName;
    RechargeCoinIcon.of(this.buy).show(gone ? StrTools.toStr(gone) : price);
    this.buy.disabled = !left || noclick;
    this.buy.gray = MyLogicData.VipLev < tpl.vipBuylev;
    this.hot.visible = isUnclaimed(pack) && !noclick;
  }
}
