import { SysRef } from '../../SysRef.ts';
import { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import { MapActType } from '../map/MapActType.ts';
import { HExpdStagePanel } from './HExpdStagePanel.ts';
import { HeroExpdCmd } from './HeroExpdCmd.ts';

/** Where the foes of the expedition are fought. */
export class HExpdField extends CombatFieldBase {
  override initManager(): void {
    this.register(MapActType.HERO_EXPEDITION);
    // after midnight there is no map to come back to
    this.endOpenPanel = { openMe: () => SysRef.heroExpdManager.enter() };
  }

  override setCombatInfo(...combat: Parameters<CombatFieldBase['setCombatInfo']>): void {
    HExpdStagePanel.getMe().closeMe();
    SysRef.cardFormatManager.closeMe();
    super.setCombatInfo(...combat);
  }

  /** After a battle that was skipped the map has stayed open, and doesn't ask by itself what has come of it. */
  override checkCloseFieldRelative(back2Sys = true): void {
    if (SysRef.heroExpdManager.isOpen) this.sendRpcNotice(HeroExpdCmd.REQ_UPDATE_INFO);
    super.checkCloseFieldRelative(back2Sys);
  }
}
