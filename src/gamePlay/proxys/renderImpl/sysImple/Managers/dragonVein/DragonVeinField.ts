import { sound } from '#engine';
import type { pbFightResult } from '#game/kyr/netconnection/command';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { SysRef } from '../../SysRef.ts';
import { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import { roundsOf } from '../combat/report.ts';
import { MapActType } from '../map/MapActType.ts';
import { MusicVolume } from '../sound/musicVolume.ts';
import type { DragonVeinTpl } from './tpl/DragonVeinTpl.ts';

/** The battles for mines. An attack's prizes come with its report, so no result is asked for. */
export class DragonVeinField extends CombatFieldBase {
  /** The one for which he has sent his heroes. He may look at others until they are there. */
  mine?: DragonVeinTpl;
  private hasWon = false;

  override initManager(): void {
    this.register(MapActType.DRAGON_VEIN);
    this.endOpenPanel = SysRef.dragonVeinManager;
  }

  /** A mine that nobody defends falls without a battle. */
  showAttack(report: pbFightResult | null): void {
    if (report && roundsOf(report).length) {
      SysRef.combatChlgManager.handleChlgCombat(report, false, 0, true);
      return;
    }
    this.lastChlgInfo = undefined;
    this.showResult(report?.win ?? true, report?.insid);
  }

  protected override handleChlgFinish(): void {
    sound.music.volume = MusicVolume.USUAL;
    if (!this.isReplay) this.showResult(this.chlgInfo!.win, this.insTpl!.id);
  }

  override get outcome(): string[] {
    return this.hasWon && this.mine ? [`占领了${this.mine.name}`] : [];
  }

  private showResult(win: boolean, insID?: number): void {
    this.hasWon = win;
    // he comes back to a page that knows whose the mine is now
    SysRef.dragonVeinManager.reqMainUI();
    this.showOutcome(win, { rwds: ItemTool.querySrvItems(SysRef.dragonVeinManager.chlgRwds) }, insID);
  }
}
