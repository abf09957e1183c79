/*
 * Ties battles on maps of the pillar's type to this field, and names the pillar's manager as its
 * end panel.
 */
import { SysRef } from '../../SysRef.ts';
import { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import { MapActType } from '../map/MapActType.ts';

/** The battles of the divine pillar. */
export class GodCastField extends CombatFieldBase {
  override initManager(): void {
    this.register(MapActType.GODCAST);
    this.endOpenPanel = SysRef.godCastManager;
  }
}
