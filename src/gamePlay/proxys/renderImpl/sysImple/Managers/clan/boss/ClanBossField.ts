import { SysRef } from '../../../SysRef.ts';
import { MapActType } from '../../map/MapActType.ts';
import { HallField } from '../HallField.ts';

/** Where the guild's boss is fought. Its members are ranked by their damage. */
export class ClanBossField extends HallField {
  protected override readonly countsDamage = true;

  override initManager(): void {
    this.serve(MapActType.CLAN_BOSS, SysRef.clanBossManager);
  }
}
