import type { pbFightResult } from '#game/kyr/netconnection/command';
import { SysRef } from '../../SysRef.ts';
import { MapActType } from '../map/MapActType.ts';
import { CombatFieldBase } from './CombatFieldBase.ts';
import type { InsTpl } from './InsTpl.ts';

/** Battles that only show off a hero or a skin. They have no result, and lead back to where they were asked for. */
export class PreviewInsField extends CombatFieldBase {
  override initManager(): void {
    this.register(MapActType.PREVIEWINS, { results: false });
  }

  override setCombatInfo(
    report: pbFightResult,
    insTpl: InsTpl,
    _isReplay = true,
    video = 0,
    nonCallBack = false,
  ): void {
    super.setCombatInfo(report, insTpl, true, video, nonCallBack);
  }

  protected override handleChlgFinish(): void {
    const manager = SysRef.combatChlgManager;
    const { previewIns, previewCallBack } = manager;
    manager.previewIns = undefined;
    manager.previewCallBack = undefined;
    SysRef.funEntranceManager.changeUI2HomeMode(true);
    previewIns?.openMe();
    previewCallBack?.();
  }
}
