import { SysRef } from '../../SysRef.ts';
import { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import { MapActType } from '../map/MapActType.ts';

/** Where the floors of the element towers are fought. */
export class RaceTowerField extends CombatFieldBase {
  override initManager(): void {
    this.register(MapActType.ELEMENT);
    this.endOpenPanel = this.tower = SysRef.raceTower;
  }
}
