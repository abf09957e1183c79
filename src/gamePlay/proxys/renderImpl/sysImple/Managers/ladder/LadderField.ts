/*
 * Registers the field for ladder battles and leaves showing the outcome of a series to
 * `SysRef.ladderManager`.
 */
import { SysRef } from '../../SysRef.ts';
import { TeamsField } from '../combat/TeamsField.ts';
import { MapActType } from '../map/MapActType.ts';

export class LadderField extends TeamsField {
  override initManager(): void {
    this.register(MapActType.LADDER, { results: false });
    this.endOpenPanel = SysRef.ladderManager;
  }

  protected override showResult(): void {
    SysRef.ladderManager.showResult();
  }
}
