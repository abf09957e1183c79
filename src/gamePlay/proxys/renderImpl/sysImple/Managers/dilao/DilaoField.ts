/*
 * Plays the report of a fight between lord and vassal, then shows how it ended. `playRec` keeps
 * the result until `handleChlgFinish` takes it, whether that comes after the playback or at once.
 * A missing report, an unknown `insid` or a report without rounds leads straight to the outcome.
 */
import type { pbLordAndSlaveFightRet } from '#game/kyr/netconnection/command';
import { SysRef } from '../../SysRef.ts';
import { getInsTpl } from '../combat/CombatChlgManager.ts';
import { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import { roundsOf } from '../combat/report.ts';
import { MapActType } from '../map/MapActType.ts';
import { DilaoQuery } from './DilaoCmd.ts';
import { DilaoRetPanel } from './DilaoRetPanel.ts';

/** Plays a capture or a revolt. The server has settled it already, so no result is asked for. */
export class DilaoField extends CombatFieldBase {
  private result?: pbLordAndSlaveFightRet;

  override initManager(): void {
    this.register(MapActType.DILAO);
    this.endOpenPanel = SysRef.dilaoManager;
  }

  playRec(result: pbLordAndSlaveFightRet): void {
    const report = result.fightresult;
    const insTpl = report && getInsTpl(report.insid);
    this.result = result;
    if (report && insTpl && roundsOf(report).length) this.playReport(report, insTpl, true);
    else {
      this.lastChlgInfo = undefined;
      this.checkCloseFieldRelative();
      this.handleChlgFinish();
    }
  }

  protected override handleChlgFinish(): void {
    const { result } = this;
    // Taken out before it is shown, so a second call finds nothing and doesn't show the same
    // outcome twice.
    this.result = undefined;
    if (!result) return;
    if (result.fightresult?.win) DilaoRetPanel.getMe().showPanel(result, result.rtype === DilaoQuery.EQ_REVOLD);
    else this.showOutcome(false, {}, result.fightresult?.insid);
  }
}
