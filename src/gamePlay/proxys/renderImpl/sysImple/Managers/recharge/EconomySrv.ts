import { clock } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { PfApi } from '#pf/PfApi';
import { HeldButtons } from '../../HeldButtons.ts';
import { isMeant } from '../../isMeant.ts';
import { PATIENCE, tellSilence } from '../../PendingRequests.ts';
import { ReChargeUtils } from './ReChargeUtils.ts';
import { tierOf } from './tiers.ts';
import type { ReChargeTpl } from './tpl/ReChargeTpl.ts';

/** A second payment within so many ms is taken for a slip of the finger. */
const PAUSE = 1500;

/**
 * The one way of every paid button. It only starts a purchase, and says whether it did: what was bought comes from the server,
 * by the messages of the feature that sells it.
 *
 *     EconomySrv.rechargeGoods(row.rechargeId);
 */
export class EconomySrv {
  private static _lastTime = Number.NEGATIVE_INFINITY;
  /** The buttons that have asked for money while an order is under way. */
  private static buttons?: HeldButtons;

  static rechargeGoods(rechargeId: number): boolean {
    return EconomySrv.gotoPrepay(tierOf(rechargeId));
  }

  /** Buys a tier for what it is sold for: a currency of the game, or money. */
  static gotoPrepay(tier: ReChargeTpl | null | undefined): boolean {
    if (!tier) return false;
    if (!ReChargeUtils.CanUseColorDiamond(tier)) return EconomySrv.pay(tier);
    ReChargeUtils.buyColorDiamond(tier);
    return true;
  }

  /** Hands a tier to the platform, where the host has allowed payments, and no earlier order is still under way. */
  static pay(tier: ReChargeTpl): boolean {
    if (!isMeant()) return false;
    EconomySrv.buttons?.add();
    if (EconomySrv.buttons || clock.now - EconomySrv._lastTime <= PAUSE) return false;
    EconomySrv._lastTime = clock.now;
    if (LaunchConfig.text('recharge') !== 'true') return false;
    // whoever pays anew has given up the top-up for which a pack still waits
    ReChargeUtils.forget();
    EconomySrv.order(() => PfApi.getMe().checkRecharge(tier));
    return true;
  }

  /** The line is lost, and the player told of that: his order is heard of when he is back. */
  static awaitLine(): void {
    if (EconomySrv.buttons) clock.cancelAll(EconomySrv.buttons);
  }

  /** Until this one has been answered, no other order begins. */
  static async order(ask: () => Promise<void>): Promise<void> {
    const buttons = new HeldButtons();
    EconomySrv.buttons = buttons.add();
    clock.once(PATIENCE, buttons, tellSilence);
    try {
      await ask();
    } finally {
      clock.cancelAll(buttons);
      EconomySrv.buttons = undefined;
      buttons.letUp();
    }
  }
}
