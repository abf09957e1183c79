import { SysRef } from '../../../SysRef.ts';
import { CombatFieldBase } from '../../combat/CombatFieldBase.ts';
import { MapActType } from '../../map/MapActType.ts';

/** Where the fights over a city are watched. */
export class ClanBattleField extends CombatFieldBase {
  override initManager(): void {
    this.register(MapActType.CLAN_WAR);
    this.endOpenPanel = SysRef.clanBattleManager;
  }
}
