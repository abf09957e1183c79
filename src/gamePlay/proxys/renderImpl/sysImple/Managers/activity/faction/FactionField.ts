/*
 * Registers the field for the map type of faction matches and ties it to the match page that
 * FactionActMain holds.
 */
import { SysRef } from '../../../SysRef.ts';
import { MapActType } from '../../map/MapActType.ts';
import { EventField } from '../base/EventField.ts';

/** Where faction matches are fought. */
export class FactionField extends EventField {
  override initManager(): void {
    this.register(MapActType.FACTION);
  }

  protected override get event() {
    return SysRef.factionMain.faction;
  }
}
