import { SysRef } from '../../SysRef.ts';
import { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import { MapActType } from '../map/MapActType.ts';

/** Where the floors of the elemental realm are fought. */
export class EleInsField extends CombatFieldBase {
  override initManager(): void {
    this.register(MapActType.ELEINS);
    this.endOpenPanel = SysRef.eleInsManager;
  }
}
