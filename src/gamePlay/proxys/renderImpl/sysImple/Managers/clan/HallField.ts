import { UIStage } from '#game/kyr/render/UIStage';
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
    this.endOpenPanel = { openMe: () => this.leadBack() };
  }

  /** Through the hall, unless a link has led past it. Who was expelled meanwhile finds the other guilds there. */
  private leadBack(): void {
    const isMember = Boolean(MyClanData.CalnId);
    const isPast = SysRef.funEntranceManager.scene || UIStage.getInstance().origins.isInterrupted(this.room);
    if (!isMember || !isPast) SysRef.clanManager.openMe();
    if (isMember) this.room.openMe();
  }

  protected override handleChlgStart(): void {
    this.room.closeMe();
    SysRef.clanManager.closeMe();
  }
}
