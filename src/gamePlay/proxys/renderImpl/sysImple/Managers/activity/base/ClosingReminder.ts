import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { DAY } from '#game/kyr/render/sysTools/durations';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { heldOf } from '../../item/holdings.ts';
import { MapActType } from '../../map/MapActType.ts';
import { MapSwitchTool } from '../../map/MapSwitchTool.ts';
import { MessageBox } from '../../Others/MessageBox.ts';
import { ShopTypeTpl } from '../../shop/tpl/ShopTypeTpl.ts';
import { Unasked } from '../../Unasked.ts';
import type { ActivityImpl } from './ActivityImpl.ts';

/**
 * Tells the player once while the client runs that an event's shop is about to close, and leads there: in the city, when he is
 * free, and has something to spend.
 */
export class ClosingReminder extends Unasked {
  private wasShown = false;

  constructor(
    private readonly shop: ActivityImpl,
    /** The parameter with the days before its end from which he is told. */
    private readonly daysParameter: number,
    wordsFor: (days: number) => string,
    go: () => unknown = () => shop.openMe(),
  ) {
    super(shop, {
      isDue: () => !this.wasShown && this.isClosing,
      open: () => MessageBox.showMsg(wordsFor(this.days), go, null, '提示', '前往', true),
      told: () => {
        this.wasShown = true;
      },
    });
  }

  /** The shop has the event's number. */
  private get money(): number {
    const { costItemID, wealthType } = ShopTypeTpl.get(this.shop.actType)!;
    return heldOf(costItemID || wealthType);
  }

  private get days(): number {
    return this.shop.getGpV(this.daysParameter);
  }

  private get isClosing(): boolean {
    const { shop, days } = this;
    if (LaunchConfig.isAudit || !shop.open || !MapSwitchTool.isInAct(MapActType.MAIN_TOWN)) return false;
    const left = shop.info.closeTime - serverTime();
    // on its last midnight the new day may be told before the event's end
    return left > 0 && left <= days * DAY && this.money > 0;
  }
}
