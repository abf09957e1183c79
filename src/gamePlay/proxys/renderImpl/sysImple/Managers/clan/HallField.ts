import { SysRef } from '../../SysRef.ts';
import { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import type { ManagerBase } from '../ManagerBase.ts';

/** Where a battle is fought that begins in a room of the guild's hall, and leads back there. */
export abstract class HallField extends CombatFieldBase {
  private room!: ManagerBase;

  protected serve(mapActType: number, room: ManagerBase): void {
    this.register(mapActType);
    this.room = room;
    this.endOpenPanel = SysRef.clanManager;
    this.endOpenFun = () => room.openMe();
  }

  protected override handleChlgStart(): void {
    this.room.closeMe();
    SysRef.clanManager.closeMe();
  }
}
