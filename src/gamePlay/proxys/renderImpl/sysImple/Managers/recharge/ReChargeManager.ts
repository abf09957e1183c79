import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { stCretValueChange, stDiscount, stVipInfo } from '#game/kyr/netconnection/command';
import { BitTools } from '#game/kyr/render/sysTools/BitTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { PfApi } from '#pf/PfApi';
import { chongzhiUI } from '#ui/chongzhiUI';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { CoinType } from '../shop/CoinType.ts';
import { vipProgress } from '../vip/vipRules.ts';
import { EconomySrv } from './EconomySrv.ts';
import { ReChargeUtils } from './ReChargeUtils.ts';
import { RechargeCmd, RechargeTab } from './RechargeCmd.ts';
import { readSubsidies, type Subsidy } from './subsidy.ts';
import { topUpsOf } from './tiers.ts';
import type { ReChargeTpl } from './tpl/ReChargeTpl.ts';
// the edition for testers pays through it
import './TestRechargeManager.ts';

declare module '../../notices.ts' {
  interface Calls {
    /** What was paid, in hundredths of a yuan. */
    [RechargeCmd.TOTAL_CHANGED]: number;
    [RechargeCmd.TODAY_CHANGED]: number;
  }
}

const CITY_BUTTON = 2;
const FULL_PRICE = 100;

const plain = (text: string) => StrTools.getHtmlStr(text, '#bebebe', 24);
const strong = (text: string) => StrTools.getHtmlStr(text, '#f4f4f4', 24);

/** The top-ups: colour diamonds for money, and how far the next VIP level is. */
export class ReChargeManager extends ManagerBase<chongzhiUI> {
  private _log = 0;
  private _vipinfo?: stVipInfo;
  private _discountArr: stDiscount[] = [];
  private subsidies = new Map<number, Subsidy>();
  /** Who waits for the next payment. */
  private payers: (() => void)[] = [];

  constructor() {
    super(chongzhiUI, { free: true, forToday: true });
  }

  override initManager(): void {
    SysRef.rechargeFrame.addPage(RechargeTab.RECHARGE, this);
    this.listen('baseLoadingOk', () => SysRef.actEntranceManager.setBtnState(CITY_BUTTON, true, this));
    this.listen(Session.OFF_LINE, EconomySrv.awaitLine);
    this.listen(Session.ENTERED, ReChargeUtils.forget);
    this.listen([Session.ENTERED, RechargeCmd.TOTAL_CHANGED], this.tellPayers);
    this.onResult(RechargeCmd.BUY_PACK, 'any', this.tellPayers);
    this.listen(LogicCmd.UPDATE_VIP, this.takeVip);
    this.listen(UINotice.UPDATE_WEALTH, this.wealthChanged);
    this.listen(RechargeCmd.FIRST_LOG, ({ logs }) => {
      this._log = logs;
      this.redraw();
    });
    this.listen(RechargeCmd.DISCOUNTS, ({ dis }) => {
      this._discountArr = dis;
    });
  }

  /** The top-ups of the channel through which the player pays. */
  get rechargeTpl(): readonly ReChargeTpl[] {
    return topUpsOf(LoginInfo.rechargeOSType);
  }

  /** Ends when the server says that something was paid, or refuses to sell it; also with a new login, which tells what there is. */
  nextPayment(): Promise<void> {
    return new Promise((paid) => this.payers.push(paid));
  }

  private tellPayers(): void {
    for (const paid of this.payers.splice(0)) paid();
  }

  /** Whether the n-th of them, from 1, was bought before. */
  getRechargeState(n: number): boolean {
    return BitTools.getBit(this._log, n) === 1;
  }

  /** What is left of a tier's price, in percent. */
  getDiscount(rechargeId: number): number {
    return this._discountArr.findLast(({ rechargeid }) => rechargeid === rechargeId)?.discount ?? FULL_PRICE;
  }

  private takeVip(info: stVipInfo): void {
    // a new level has been told by the data model
    if (info.viplevel === this._vipinfo?.viplevel) this.sendCall(UINotice.VIP_LEV_CHANGE, { value: info.viplevel });
    this._vipinfo = info;
    this.redraw();
  }

  private wealthChanged({ type, finalValue, changed }: stCretValueChange): void {
    if (type === CoinType.COLOR_DIAMOND && Number(changed) > 0) ReChargeUtils.autoBuyColorDiamond();
    else if (type === CoinType.VIP_EXP) this.redraw();
    else if (type === CoinType.TODAY_YB) this.sendCall(RechargeCmd.TODAY_CHANGED, Number(finalValue));
    else if (type === CoinType.RECHARGED_YB) {
      this.sendCall(RechargeCmd.TOTAL_CHANGED, Number(finalValue));
      this.askServer();
    }
  }

  override askServer(): void {
    PfApi.getMe().getSubsidyInfo((text) => {
      this.subsidies = readSubsidies(LaunchConfig.isSet('hideKsSubsidy') ? '' : text, this.rechargeTpl);
      this.redraw();
    });
  }

  sells(itemId: number): boolean {
    return [CoinType.YB, CoinType.COLOR_DIAMOND].some((coin) => CoinType.getCoinItem(coin) === itemId);
  }

  /** What isn't topped up is in a pack. */
  override giverOf(itemId: number): ManagerBase | undefined {
    return SysRef.rechargeFrame.sellerOf(itemId);
  }

  override beforeOpen(): boolean {
    return PfApi.getMe().canPay(true);
  }

  override draw(): void {
    this.view.listItem.array = this.rechargeTpl.map((tpl, i) => ({
      tpl,
      hasGet: this.getRechargeState(i + 1),
      subsidy: this.subsidies.get(tpl.id),
    }));
    if (this._vipinfo) this.drawVip(this._vipinfo);
  }

  private drawVip({ viplevel, vipexp }: stVipInfo): void {
    const { labVIP, labVal, progVal, htmlDesc } = this.view;
    const exp = Math.max(vipexp, CoinType.getCoinNum(CoinType.VIP_EXP));
    const { next, share, lacking } = vipProgress(viplevel, exp);
    labVIP.text = StrTools.getVIPStr(viplevel, true);
    labVal.text = next ? `${exp} / ${next.recharge}` : `${exp}（已升至最高级）`;
    progVal.value = share;
    htmlDesc.html = next
      ? plain('再充值') + strong(String(lacking)) + plain('彩钻，即可成为') + strong(StrTools.getVIPStr(next.level))
      : '';
  }
}
