/*
 * Ties the chieftain's map type to its manager and adds the damage of a single fight to the reward
 * info, taken from the last sync and undefined before one.
 */
import type { pbQueryFightResultRet } from '#game/kyr/netconnection/command';
import { SysRef } from '../../../SysRef.ts';
import type { RewardInfo } from '../../combat/ChlgRwdPanel.ts';
import { MapActType } from '../../map/MapActType.ts';
import { HallField } from '../HallField.ts';

export class ClanLeaderField extends HallField {
  override initManager(): void {
    this.serve(MapActType.CLAN_LEADER, SysRef.clanLeaderMan);
  }

  protected override rewardOf(result: pbQueryFightResultRet): RewardInfo {
    return { ...super.rewardOf(result), parm1: SysRef.clanLeaderMan.getClanLeaderInfo()?.playerSingleTimeDamage };
  }
}
