import { tween } from '#engine';
import { RechargeBoxUI } from '#ui/cells/RechargeBoxUI';
import { EconomySrv } from './EconomySrv.ts';
import { moneyText } from './RechargeCoinIcon.ts';
import type { Subsidy } from './subsidy.ts';
import type { ReChargeTpl } from './tpl/ReChargeTpl.ts';

interface TopUp {
  tpl: ReChargeTpl;
  /** It was bought before. */
  hasGet: boolean;
  subsidy?: Subsidy;
}

const PRESS = { scale: 0.9, ms: 100 };

/** A top-up: so many colour diamonds for so much money. */
export class RechargeBox extends RechargeBoxUI<TopUp> {
  override onAwake(): void {
    this.btn.on('tap', this, this.buy);
  }

  protected override showData({ tpl, hasGet, subsidy }: TopUp): void {
    const bonus = hasGet ? tpl.yb : tpl.firstCharge;
    this.icon.resID = String(tpl.rechargeResID);
    this.num.text = String(tpl.colorYB);
    this.bonus.text = String(bonus);
    this.boxBonus.visible = bonus > 0;
    // without the bonus of the first time it is another offer, which a finger on its way wasn't meant for
    if (this.tip.visible === hasGet) this.btn.renew();
    this.tip.visible = !hasGet;
    this.price.text = moneyText(tpl);
    this.price.visible = !subsidy;
    this.ksBox.visible = Boolean(subsidy);
    this.nPrice.text = subsidy ? `${subsidy.subsidyAfterMoney}元` : '';
    this.sPrice.text = subsidy ? `（${subsidy.money}元）` : '';
  }

  private buy(): void {
    const { btn } = this;
    const onDone = () => tween(btn, { scaleX: 1, scaleY: 1 }, PRESS.ms);
    tween(btn, { scaleX: PRESS.scale, scaleY: PRESS.scale }, PRESS.ms, { replace: true, onDone });
    EconomySrv.gotoPrepay(this.dataSource!.tpl);
  }
}
