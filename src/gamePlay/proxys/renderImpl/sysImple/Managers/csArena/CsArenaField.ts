/*
 * Registers the arena's battle map and hands the end of a battle to csArenaManager, which holds
 * the result.
 */
import { SysRef } from '../../SysRef.ts';
import { TeamsField } from '../combat/TeamsField.ts';
import { MapActType } from '../map/MapActType.ts';

export class CsArenaField extends TeamsField {
  override initManager(): void {
    this.register(MapActType.CS_ARENA);
    this.endOpenPanel = SysRef.csArenaManager;
  }

  protected override showResult(): void {
    SysRef.csArenaManager.showResult();
  }
}
