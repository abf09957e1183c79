/*
 * Ties the fights of the team arena to its manager, which keeps the result until showResult asks
 * for it.
 */
import { SysRef } from '../../SysRef.ts';
import { TeamsField } from '../combat/TeamsField.ts';
import { MapActType } from '../map/MapActType.ts';

export class TeamArenaField extends TeamsField {
  override initManager(): void {
    this.register(MapActType.TEAM_ARENA);
    this.endOpenPanel = SysRef.teamArenaMan;
  }

  protected override showResult(): void {
    SysRef.teamArenaMan.showResult();
  }
}
