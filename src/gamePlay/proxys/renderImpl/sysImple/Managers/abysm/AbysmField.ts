import { SysRef } from '../../SysRef.ts';
import { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import { MapActType } from '../map/MapActType.ts';

/** Where the stages of the abyss corridor are fought. */
export class AbysmField extends CombatFieldBase {
  override initManager(): void {
    this.register(MapActType.ABYSM);
    this.endOpenPanel = SysRef.abysmManager;
  }

  protected override handleChlgStart(): void {
    SysRef.abysmManager.closeWindows();
  }
}
