import type { Button, View } from '#engine';
import type { stSingleFundInfo } from '#game/kyr/netconnection/command';
import { SysRef } from '../../SysRef.ts';
import type { ViewClass } from '../../UIApe.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { EconomySrv } from '../recharge/EconomySrv.ts';
import { showPrice } from '../recharge/RechargeCoinIcon.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { FundCmd } from './FundCmd.ts';
import { dotOfFund } from './FundMainManager.ts';
import type { FundTpl } from './FundTpl.ts';
import { functionOfFund, isDue, rowsOfFund, tierOnSale } from './fundRules.ts';

/** The page of one fund: it is bought, and lights its tab while something is due. */
export abstract class FundBaseManager<
  Kind extends View & { btnBuy: Button; btnIntro: Button },
> extends ManagerBase<Kind> {
  readonly type: number;
  private readonly help: number;

  constructor(uiClass: ViewClass<Kind>, type: number, help: number) {
    super(uiClass, { free: true, single: false });
    this.type = type;
    this.help = help;
  }

  /** Draws all but the price. There is at least one row. */
  protected abstract renderPanel(info: stSingleFundInfo, rows: readonly FundTpl[]): void;

  override initManager(): void {
    SysRef.fundMain.addPage(this.type, this);
    this.listen(FundCmd.MSG_FUND_INFO, () => {
      this.redraw();
      RDBinder.recheck(this);
    });
    RDBinder.watch(this, dotOfFund(this.type), () => this.rows.some((row) => isDue(this.info!, row)));
  }

  private get info(): stSingleFundInfo | undefined {
    return SysRef.fundMain.recordOf(this.type);
  }

  /** Of the round that runs. */
  private get rows(): readonly FundTpl[] {
    return this.info ? rowsOfFund(this.type, this.info.round) : [];
  }

  override initPanel(): void {
    const { btnBuy, btnIntro } = this.view;
    // the page that the frame opens with is also seen by somebody who has yet to reach its level
    const funcId = functionOfFund(this.type);
    SysRef.funcopenManager.dimWay(btnBuy, funcId);
    btnBuy.on('tap', this, () => {
      if (SysRef.funcopenManager.sysAvailable(funcId, true))
        EconomySrv.rechargeGoods(tierOnSale(this.info!, this.rows[0]!));
    });
    btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(this.help));
  }

  override draw(): void {
    const { info, rows, view } = this;
    const [first] = rows;
    view.getChild('boxOffer')!.visible = first !== undefined;
    view.getChild('boxEmpty')!.visible = first === undefined;
    if (!info || !first) return;
    showPrice(view.btnBuy, tierOnSale(info, first), info.buyTime !== 0);
    this.renderPanel(info, rows);
  }
}
