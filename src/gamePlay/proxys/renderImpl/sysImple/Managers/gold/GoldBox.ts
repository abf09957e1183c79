/*
 * Draws an offer worked out by offersOf and hands the same offer back to GoldManager when its
 * button is tapped.
 */
import { HOUR, MINUTE } from '#game/kyr/render/sysTools/durations';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { GoldBoxUI } from '#ui/cells/GoldBoxUI';
import { SysRef } from '../../SysRef.ts';
import { RechargeCoinIcon } from '../recharge/RechargeCoinIcon.ts';
import type { GoldOffer } from './goldRules.ts';

/** An offer of the gold exchange. */
export class GoldBox extends GoldBoxUI<GoldOffer> {
  override onAwake(): void {
    this.btnGet.on('tap', this, () => SysRef.goldManager.exchange(this.dataSource!));
  }

  protected override showData({ tpl, gold, left, price }: GoldOffer): void {
    this.imgHeap.resID = `dianjin${tpl.id}.png`;
    // Minutes become whole hours, rounded down: 150 shows 2.
    this.labTime.text = String(Math.floor((tpl.times * MINUTE) / HOUR));
    this.labCount.text = StrTools.getCurrencyStr(gold);
    this.labLeftCnt.text = String(left);
    this.labLeftCnt.state = left > 0;
    // offersOf never lets left fall below zero, so comparing with zero is enough.
    this.btnGet.disabled = left === 0;
    // An offer without a price is free; only such a one gets the tip.
    this.imgTip.visible = left > 0 && !price;
    RechargeCoinIcon.of(this.btnGet).show(price ? { coinType: price.type, coinNum: price.value } : '免费');
  }
}
