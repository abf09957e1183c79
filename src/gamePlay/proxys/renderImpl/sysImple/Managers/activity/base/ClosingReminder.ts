import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { DAY } from '#game/kyr/render/sysTools/durations';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { MapActType } from '../../map/MapActType.ts';
import { MapSwitchTool } from '../../map/MapSwitchTool.ts';
import { MessageBox } from '../../Others/MessageBox.ts';
import type { ActivityImpl } from './ActivityImpl.ts';

/** Tells the player that an event's shop is about to close, and leads there: in the city, and once while the client runs. */
export class ClosingReminder {
  private wasShown = false;

  constructor(
    private readonly shop: ActivityImpl,
    private readonly wordsFor: (days: number) => string,
    private readonly go: () => unknown = () => shop.openMe(),
  ) {}

  /** Shows it, if no more than so many days are left. */
  check(days: number): void {
    const { shop } = this;
    if (this.wasShown || LaunchConfig.isAudit || !shop.open || !MapSwitchTool.isInAct(MapActType.MAIN_TOWN)) return;
    const left = shop.info.closeTime - serverTime();
    // on its last midnight the new day may be told before the event's end
    if (left <= 0 || left > days * DAY) return;
    this.wasShown = true;
    MessageBox.showMsg(this.wordsFor(days), this.go, null, '提示', '前往', true);
  }
}
