import type { pbFightResult } from '#game/kyr/netconnection/command';
import { UIStage } from '#game/kyr/render/UIStage';
import { SysRef } from '../../SysRef.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import { MapActType } from '../map/MapActType.ts';
import { CombatCmd } from './CombatCmd.ts';
import { CombatFieldBase } from './CombatFieldBase.ts';
import type { InsTpl } from './InsTpl.ts';

/** Battles that only show off a hero or a skin. They have no result, and lead back to where they were asked for. */
export class PreviewInsField extends CombatFieldBase {
  private waysBack: (() => void)[] = [];

  override initManager(): void {
    this.register(MapActType.PREVIEWINS, { results: false });
  }

  /** It isn't worth taking him away from where he has gone since. */
  override playReport(...how: Parameters<CombatFieldBase['playReport']>): void {
    if (this.isWhereAsked(CombatCmd.REQ_PREVIEWINS)) super.playReport(...how);
  }

  override setCombatInfo(
    report: pbFightResult,
    insTpl: InsTpl,
    _isReplay = true,
    video = 0,
    nonCallBack = false,
  ): void {
    this.waysBack = UIStage.getInstance().waysBack();
    // other battles leave it open; this one would be watched through it
    ItemGetPanel.getMe().stepAside();
    super.setCombatInfo(report, insTpl, true, video, nonCallBack);
  }

  protected override handleChlgFinish(): void {
    const { waysBack } = this;
    this.waysBack = [];
    SysRef.funEntranceManager.leaveBattle(true);
    for (const goBack of waysBack) goBack();
  }
}
