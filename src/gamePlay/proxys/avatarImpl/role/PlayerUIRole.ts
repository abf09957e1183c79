import { PlayerRole } from './PlayerRole.ts';
import { RoleType } from './RoleType.ts';

/** Somebody who stands in a panel, which takes the taps. */
export class PlayerUIRole extends PlayerRole {
  override roleType: RoleType = RoleType.PLAYER_UI;
  override mouseEnabled: boolean | undefined = false;

  protected override initShadow(): void {}
}
