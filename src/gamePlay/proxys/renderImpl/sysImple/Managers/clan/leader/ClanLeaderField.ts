import { SysRef } from '../../../SysRef.ts';
import { MapActType } from '../../map/MapActType.ts';
import { HallField } from '../HallField.ts';

export class ClanLeaderField extends HallField {
  override initManager(): void {
    this.serve(MapActType.CLAN_LEADER, SysRef.clanLeaderMan);
  }
}
