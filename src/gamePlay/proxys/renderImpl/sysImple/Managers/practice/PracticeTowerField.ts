import { SysRef } from '../../SysRef.ts';
import type { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import { SeriesField } from '../combat/SeriesField.ts';
import { MapActType } from '../map/MapActType.ts';

/** Where the floors of the trial tower are fought. Their results come in the tower's own message. */
export class PracticeTowerField extends SeriesField {
  override initManager(): void {
    this.register(MapActType.PRACTICE_TOWER, { results: false });
    this.endOpenPanel = this.tower = SysRef.practiceTower;
  }

  override playReport(...report: Parameters<CombatFieldBase['playReport']>): void {
    SysRef.practiceTower.makeWayForBattle();
    super.playReport(...report);
  }
}
