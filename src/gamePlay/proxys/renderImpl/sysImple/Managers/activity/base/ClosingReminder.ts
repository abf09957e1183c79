import { clock } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { DAY } from '#game/kyr/render/sysTools/durations';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { SysRef } from '../../../SysRef.ts';
import { heldOf } from '../../item/holdings.ts';
import { MapActType } from '../../map/MapActType.ts';
import { MapSwitchTool } from '../../map/MapSwitchTool.ts';
import { MessageBox } from '../../Others/MessageBox.ts';
import { ShopTypeTpl } from '../../shop/tpl/ShopTypeTpl.ts';
import type { ActivityImpl } from './ActivityImpl.ts';

/**
 * Tells the player once while the client runs that an event's shop is about to close, and leads there: in the city, when he is
 * free, and has something to spend.
 */
export class ClosingReminder {
  private wasShown = false;

  constructor(
    private readonly shop: ActivityImpl,
    /** The parameter with the days before its end from which he is told. */
    private readonly daysParameter: number,
    private readonly wordsFor: (days: number) => string,
    private readonly go: () => unknown = () => shop.openMe(),
  ) {}

  /** The shop has the event's number. */
  private get money(): number {
    const { costItemID, wealthType } = ShopTypeTpl.get(this.shop.actType)!;
    return heldOf(costItemID || wealthType);
  }

  /** Who comes back to the city from a battle is led to its page first, and isn't free yet. */
  check(): void {
    clock.later(this, this.remind);
  }

  private remind(): void {
    const { shop } = this;
    if (this.wasShown || LaunchConfig.isAudit || !shop.open || !MapSwitchTool.isInAct(MapActType.MAIN_TOWN)) return;
    const days = shop.getGpV(this.daysParameter);
    const left = shop.info.closeTime - serverTime();
    // on its last midnight the new day may be told before the event's end
    if (left <= 0 || left > days * DAY || !this.money) return;
    const isThere = shop.isOpen;
    if (!isThere && !SysRef.funcopenManager.mayOffer(this, this.check)) return;
    this.wasShown = true;
    if (!isThere) MessageBox.showMsg(this.wordsFor(days), this.go, null, '提示', '前往', true);
  }
}
