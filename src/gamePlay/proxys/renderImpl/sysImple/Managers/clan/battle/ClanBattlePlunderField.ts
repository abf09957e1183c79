import { SysRef } from '../../../SysRef.ts';
import { CombatFieldBase } from '../../combat/CombatFieldBase.ts';
import { MapActType } from '../../map/MapActType.ts';
import { CBTransportManager } from './transport/CBTransportManager.ts';
import { CBTransportPlunderPanel } from './transport/CBTransportPlunderPanel.ts';

/** Where a convoy is raided. The report says all that there is to the result. */
export class ClanBattlePlunderField extends CombatFieldBase {
  /** What the raid brings the guild, if it is won. */
  loot = 0;

  override initManager(): void {
    this.register(MapActType.CLAN_WAR_PLUNDER, { results: false });
    this.endOpenPanel = { openMe: () => this.openRaids() };
  }

  /** Where a raid was asked for, or its replay. */
  openRaids(): void {
    SysRef.clanBattleManager.openMe();
    CBTransportManager.getMe().openRaids();
  }

  override get outcome(): string[] {
    return this.lastChlgInfo?.win ? [`公会夺得物资${this.loot}`] : [];
  }

  protected override handleChlgFinish(): void {
    // who is left to be raided, and how often, before he is back there
    CBTransportPlunderPanel.getMe().askServer();
    this.showOutcome(this.chlgInfo!.win, {}, this.insTpl!.id);
  }
}
