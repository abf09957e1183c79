import { clock, type Sprite } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { goOnFrom, tappedPath } from '../../HeldButtons.ts';
import { SysRef } from '../../SysRef.ts';
import { ActivityCmd } from '../activity/ActivityCmd.ts';
import { MessageBoxCostB } from '../Others/MessageBoxCostB.ts';
import { CoinType } from '../shop/CoinType.ts';
import { nameOf } from '../shop/money.ts';
import { EconomySrv } from './EconomySrv.ts';
import { MessageColorDiamond } from './MessageColorDiamond.ts';
import { RechargeCmd } from './RechargeCmd.ts';
import { getCoinByRechargeId } from './tiers.ts';
import type { ReChargeTpl } from './tpl/ReChargeTpl.ts';

const Text = { TOO_LITTLE: 33, TOP_UP: 1196, CONFIRM: 1197 };
/** For so many ms a pack waits for its top-up. After that the payment has been given up. */
const PATIENCE = 600_000;

/** What nobody spends without being asked. */
const isPrecious = (coin: number) => coin === CoinType.YB || coin === CoinType.COLOR_DIAMOND;

/** Buys the packs that are sold for a currency. Who is short of colour diamonds is offered a top-up, for which the pack waits. */
export class ReChargeUtils {
  /** The currencies of which the player doesn't want to be asked before they are spent. */
  private static readonly _buySelect = new Set<number>();
  /** How he has left the box that agrees to a purchase after the top-up. */
  private static _autoSelct = true;
  /** The pack that waits for its top-up, and what was tapped to buy it. */
  private static _goodstpl?: { tier: ReChargeTpl; tapped: readonly Sprite[] };
  /** The pack that waited is on its way. */
  private static _isAutoBuy = false;

  static CanUseColorDiamond(tier: ReChargeTpl): boolean {
    return getCoinByRechargeId(tier.id) !== null;
  }

  static buyColorDiamond(tier: ReChargeTpl): void {
    const { coinType, coinNum } = getCoinByRechargeId(tier.id)!;
    const shortfall = coinNum - CoinType.getCoinNum(coinType);
    if (shortfall > 0 && coinType === CoinType.COLOR_DIAMOND) ReChargeUtils.offerTopUp(tier, shortfall);
    else if (shortfall > 0) SendMsgTools.msgByID(Text.TOO_LITTLE, [nameOf(coinType)]);
    else ReChargeUtils.spend(coinType, coinNum, tier.name, () => ReChargeUtils.buyGift(tier));
  }

  /**
   * Asks before diamonds are taken for `goods`, which the question lies over, unless the player wants no such question. Who is
   * short of them is the seller's to tell.
   */
  static spend(coinType: number, coinNum: number, goods: string, buy: () => void): void {
    const mayAsk = coinNum > 0 && isPrecious(coinType) && CoinType.getCoinNum(coinType) >= coinNum;
    if (!mayAsk || ReChargeUtils._buySelect.has(coinType)) buy();
    else {
      MessageBoxCostB.getMe().open({
        desc: StrTools.formatHTMLById(Text.CONFIRM, [coinNum, nameOf(coinType), goods]),
        select: false,
        fun: buy,
        funClose: (dontAsk) => ReChargeUtils.setBuySelect(dontAsk, coinType),
      });
    }
  }

  static buyGift(tier: ReChargeTpl, num = 1): void {
    ReChargeUtils.forget();
    SysRef.rechargeManager.request(RechargeCmd.BUY_PACK, { index: tier.id, num }, ActivityCmd.PACKS_BOUGHT, () => {
      ReChargeUtils._isAutoBuy = false;
    });
  }

  /** Colour diamonds have come: the pack that waits is bought if they are enough. */
  static autoBuyColorDiamond(): void {
    const pack = ReChargeUtils._goodstpl;
    if (!pack || CoinType.getCoinNum(CoinType.COLOR_DIAMOND) < getCoinByRechargeId(pack.tier.id)!.coinNum) return;
    goOnFrom(pack.tapped, () => ReChargeUtils.buyGift(pack.tier));
    ReChargeUtils._isAutoBuy = true;
  }

  /** Whether a top-up has just gone into the pack that waited for it, and needs no popup of its own. */
  static getAotuBuyState(): boolean {
    return ReChargeUtils._isAutoBuy;
  }

  static setBuySelect(dontAsk: boolean, coinType: number): void {
    if (dontAsk) ReChargeUtils._buySelect.add(coinType);
    else ReChargeUtils._buySelect.delete(coinType);
  }

  static setAutoSelect(agreed: boolean): void {
    ReChargeUtils._autoSelct = agreed;
    if (!agreed) ReChargeUtils.forget();
  }

  /** No pack waits any longer. */
  static forget(): void {
    ReChargeUtils._goodstpl = undefined;
    clock.cancel(ReChargeUtils, ReChargeUtils.forget);
  }

  /** Offers the smallest top-up that is enough. If none is, the largest; no pack can wait for that one. */
  private static offerTopUp(tier: ReChargeTpl, shortfall: number): void {
    const topUps = SysRef.rechargeManager.rechargeTpl;
    const enough = topUps.find(({ colorYB }) => colorYB >= shortfall);
    const goods = enough ?? topUps.at(-1);
    if (!goods) return;
    MessageColorDiamond.getMe().open({
      desc: StrTools.formatHTMLById(Text.TOP_UP, [shortfall, goods.colorYB]),
      goods,
      select: enough && ReChargeUtils._autoSelct,
      funClose: ReChargeUtils.setAutoSelect,
      fun(agreed) {
        if (!EconomySrv.pay(goods)) return;
        ReChargeUtils._goodstpl = agreed ? { tier, tapped: tappedPath() } : undefined;
        clock.once(PATIENCE, ReChargeUtils, ReChargeUtils.forget);
      },
    });
  }
}
