import type { pbDuanCompetitionOperate } from '#game/kyr/netconnection/command';
import { SysRef } from '../../SysRef.ts';
import { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import { MapActType } from '../map/MapActType.ts';
import { DuanCompetitionRetPanel } from './DuanCompetitionRetPanel.ts';

/** The field of the division matches. A fight's result has come with its report, so none is asked for. */
export class DuanCompetitionField extends CombatFieldBase {
  /** From its answer until its result is shown. */
  private fight?: pbDuanCompetitionOperate;

  override initManager(): void {
    this.register(MapActType.DUAN_COMPETITION);
    this.endOpenPanel = SysRef.duanCompetitionHallMan;
  }

  playFight(fight: pbDuanCompetitionOperate): void {
    const report = fight.fightresult?.fightdata;
    if (!report) return;
    this.checkFinishChlg();
    this.fight = fight;
    SysRef.combatChlgManager.handleChlgCombat(report, false, 0, true);
  }

  protected override handleChlgFinish(): void {
    const { fight } = this;
    if (this.isReplay || !fight) return;
    this.fight = undefined;
    DuanCompetitionRetPanel.getMe().openPanel(fight);
  }
}
