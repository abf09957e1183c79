import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ActGiftBoxUI } from '#ui/cells/ActGiftBoxUI';
import { EconomySrv } from '../recharge/EconomySrv.ts';
import { RechargeCoinIcon } from '../recharge/RechargeCoinIcon.ts';
import type { RmbTpl } from './tpl/RmbTpl.ts';

const Text = { SOLD_OUT: 1053, LEFT: 1054, FREE: 1291 };

/** A pack, and how often it can still be bought: `Infinity` for one without a limit. */
export interface PackOffer {
  tpl: RmbTpl;
  left: number;
  /** What stands in the place of its name, and in that of what is left. */
  name?: string;
  note?: string;
}

export const isFreeNow = ({ tpl, left }: PackOffer): boolean => left > 0 && tpl.resType > 0 && !tpl.resNum;

/** A gift pack with its price. */
export class ActGiftBox extends ActGiftBoxUI<PackOffer> {
  override onAwake(): void {
    this.buy.on('tap', this, () => EconomySrv.rechargeGoods(this.dataSource!.tpl.rechargeId));
  }

  protected override showData(offer: PackOffer): void {
    const { tpl, left, name = tpl.name, note } = offer;
    this.labName.text = name;
    this.item.array = tpl.rwd;
    this.count.html = note ?? (Number.isFinite(left) ? StrTools.formatHTMLById(Text.LEFT, [left]) : '');
    this.tip.visible = isFreeNow(offer);
    this.buy.disabled = left === 0;
    const price = RechargeCoinIcon.of(this.buy);
    if (!left) price.show(StrTools.toStr(Text.SOLD_OUT));
    else if (isFreeNow(offer)) price.show(StrTools.toStr(Text.FREE));
    else price.giftID = tpl.rechargeId;
  }
}
