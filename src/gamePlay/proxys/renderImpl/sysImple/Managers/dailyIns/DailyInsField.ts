/*
 * Ties the battles of the daily dungeons to their windows: it closes them when a fight or a report
 * starts and chooses what is shown at the end. A repeated win gets the plain item window,
 * everything else the base's handling.
 */
import type { pbQueryFightResultRet } from '#game/kyr/netconnection/command';
import { SysRef } from '../../SysRef.ts';
import { ChlgCode } from '../combat/CombatCmd.ts';
import { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import type { InsTpl } from '../combat/InsTpl.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import { MapActType } from '../map/MapActType.ts';

/** Where the daily dungeons are fought. */
export class DailyInsField extends CombatFieldBase {
  override initManager(): void {
    this.register(MapActType.DAILY_INS);
    this.endOpenPanel = SysRef.dailyInsManager;
  }

  override playReport(...report: Parameters<CombatFieldBase['playReport']>): void {
    SysRef.dailyInsManager.closeMe();
    super.playReport(...report);
  }

  protected override handleChlgStart(): void {
    SysRef.dailyInsManager.closeMe();
    SysRef.trainingManager.closeMe();
  }

  /** Only a first clear is celebrated. */
  override handleChlgRet(result: pbQueryFightResultRet, insTpl: InsTpl): void {
    const dungeons = SysRef.dailyInsManager;
    // hasPassed goes by the progress from before this battle, so it is still false for a first
    // clear.
    const isRepeated = result.thecode === ChlgCode.EC_SUCC && result.win && dungeons.hasPassed(insTpl.id);
    if (isRepeated) ItemGetPanel.getMe().showPanel(result.items, { onClose: () => this.checkCloseFieldRelative() });
    else super.handleChlgRet(result, insTpl);
    // Has to come after the check above, or a first clear would already count as passed.
    dungeons.updatePreInfo();
  }
}
