import { SysRef } from '../../SysRef.ts';
import { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import { MapActType } from '../map/MapActType.ts';

/** Its battles are all replays: the server fights them by itself. */
export class CsChapionField extends CombatFieldBase {
  override initManager(): void {
    this.register(MapActType.CS_CHAPION, { results: false });
    this.endOpenPanel = SysRef.csChapionManager;
  }
}
