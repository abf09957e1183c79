import { SysRef } from '../../SysRef.ts';
import { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import type { ManagerBase } from '../ManagerBase.ts';
import { MyClanData } from './MyClanData.ts';

/** Where a battle is fought that begins in a room of the guild's hall, and leads back there. */
export abstract class HallField extends CombatFieldBase {
  private room!: ManagerBase;

  protected serve(mapActType: number, room: ManagerBase): void {
    this.register(mapActType);
    this.room = room;
    this.endOpenPanel = SysRef.clanManager;
    // who was expelled meanwhile finds the other guilds in place of the hall
    this.endOpenFun = () => void (MyClanData.CalnId && room.openMe());
  }

  protected override handleChlgStart(): void {
    this.room.closeMe();
    SysRef.clanManager.closeMe();
  }
}
