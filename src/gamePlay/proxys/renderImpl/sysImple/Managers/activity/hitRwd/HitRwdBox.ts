/*
 * Shows one grade of an offer and buys it. The recharge tier of the grade drives everything: its
 * pack gives the rewards, the button shows its price or that it is sold out, and a tap pays for
 * it.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { HitRwdBoxUI } from '#ui/cells/HitRwdBoxUI';
import { EconomySrv } from '../../recharge/EconomySrv.ts';
import { RechargeCoinIcon } from '../../recharge/RechargeCoinIcon.ts';
import { packOf } from '../../recharge/tiers.ts';
import type { HitRwdTpl } from './HitRwdTpl.ts';

const SOLD_OUT_TEXT = 1053;

interface Grade {
  tpl: HitRwdTpl;
  /** From 0. */
  selgroup: number;
  hasGet: boolean;
}

/** What a grade of an offer holds, and the button that buys it. */
export class HitRwdBox extends HitRwdBoxUI<Grade> {
  private get tier(): number {
    // With rechargeID [101, 102], selgroup 1 gives 102; a grade without a tier gives 0.
    return this.dataSource!.tpl.rechargeID[this.dataSource!.selgroup] ?? 0;
  }

  override onAwake(): void {
    this.btnGet.on('tap', this, () => EconomySrv.rechargeGoods(this.tier));
  }

  protected override showData({ hasGet }: Grade): void {
    const price = RechargeCoinIcon.of(this.btnGet);
    this.rwds.array = packOf(this.tier)?.rwd ?? [];
    this.btnGet.disabled = hasGet;
    if (hasGet) price.show(StrTools.toStr(SOLD_OUT_TEXT));
    else price.giftID = this.tier;
  }
}
