/*
 * Joins the battles of the board to the shared event field, and clears the board's own windows out
 * of the way.
 */
import { SysRef } from '../../../SysRef.ts';
import { MapActType } from '../../map/MapActType.ts';
import { EventField } from '../base/EventField.ts';
import { AdventureActEvent } from './AdventureActEvent.ts';
import { AdventureBattleManager } from './AdventureBattleManager.ts';

/** Where the battles of the board are fought. */
export class AdventureFieldManager extends EventField {
  override initManager(): void {
    this.register(MapActType.ADVENTURE_ACT);
  }

  protected override get event() {
    // Looked up at each access, since the board's window creates its event in `initManager`.
    return SysRef.adventureMain.adventure;
  }

  protected override makeWay(): void {
    // A battle can start from either window, on the square or from the stored list, so both are
    // closed before the base class does its part.
    AdventureBattleManager.getMe().closeMe();
    AdventureActEvent.getMe().closeMe();
    super.makeWay();
  }
}
