/*
 * Shows one pack of the store with its goods, what is left of its limit and its price, and hands a
 * tap on the button to the manager, which does the buying.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MaterialstoreBoxUI } from '#ui/cells/MaterialstoreBoxUI';
import { SysRef } from '../../SysRef.ts';
import { RechargeCoinIcon } from '../recharge/RechargeCoinIcon.ts';
import { isClaimable, isFree, type MaterialPack } from './materialstoreRules.ts';

const PERIODS = ['日', '周', '月'];

/** A pack of the material store. */
export class MaterialstoreBox extends MaterialstoreBoxUI<MaterialPack> {
  override onAwake(): void {
    // The pack is read at the tap, so this one handler serves whichever pack the row holds by
    // then.
    this.buy.on('tap', this, () => SysRef.materialstoreManager.buy(this.dataSource!.tpl));
  }

  protected override showData(pack: MaterialPack): void {
    const { tpl, left } = pack;
    const [coinType = 0, coinNum = 0] = tpl.moneytype;
    this.time.html = StrTools.formatHTML(tpl.giftname, '#f4f4f4');
    // Types count from 1: type 2 takes PERIODS[1], the week.
    this.time1.text = `每${PERIODS[tpl.type - 1]}限购：${left}次`;
    this.rwds.array = tpl.rwd;
    this.tip.visible = isClaimable(pack);
    this.buy.disabled = !left;
    const price = RechargeCoinIcon.of(this.buy);
    // The order matters: sold out hides any price, and a recharge tier goes before a coin price.
    if (!left) price.show('已售罄');
    else if (tpl.moneyid) price.giftID = tpl.moneyid;
    else price.show(isFree(tpl) ? '免费礼包' : { coinType, coinNum });
  }
}
