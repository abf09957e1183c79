import type { pbFightResult } from '#game/kyr/netconnection/command';
import { SysRef } from '../../SysRef.ts';
import { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import type { InsTpl } from '../combat/InsTpl.ts';
import { MapActType } from '../map/MapActType.ts';
import { QueryType } from './ArenaCmd.ts';

/** After so many rounds the field reminds of how a long fight ends. */
const LONG_FIGHT = 10;

/** Its results come in a message of the arena's own. */
export class ArenaField extends CombatFieldBase {
  override initManager(): void {
    this.register(MapActType.ARENA, { results: false });
    this.endOpenPanel = SysRef.arenaManager;
  }

  /** Who skips his own fights still wants to see a replay, from wherever he has asked for it. */
  override playReport(report: pbFightResult, insTpl: InsTpl, isReplay = false, video = 0, nonCallBack = false): void {
    this.finishAtStart = !isReplay && SysRef.arenaManager.skip;
    super.playReport(report, insTpl, isReplay, video, nonCallBack);
  }

  override get skipRefusal(): string | undefined {
    return this.isReplay ? undefined : SysRef.arenaManager.skipRefusal;
  }

  override afterOpen(): void {
    super.afterOpen();
    this.view.imgTipArena.visible = this.curRound > LONG_FIGHT;
  }

  protected override handleChlgFinish(): void {
    if (this._uiInited) this.view.imgTipArena.visible = false;
    if (!this.isReplay) return;
    SysRef.arenaManager.openMe();
    SysRef.arenaManager.query(QueryType.REQ_LOG);
  }

  override checkCloseFieldRelative(back2Sys?: boolean, skipCurField?: boolean): void {
    if (SysRef.combatChlgManager.curField === this) super.checkCloseFieldRelative(back2Sys, skipCurField);
  }
}
