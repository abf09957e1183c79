import { PlayerRole } from './PlayerRole.ts';
import { RoleType } from './RoleType.ts';

/** Somebody who stands in a panel, which takes the taps. */
export class PlayerUIRole extends PlayerRole {
  override roleType: RoleType = RoleType.PLAYER_UI;
  override mouseEnabled: boolean | undefined = false;

  protected override initShadow(): void {}

  /** Makes it so large, or smaller if its body wouldn't fit into this height. */
  fitInto(height: number, scale = 1): void {
    this.scale = Math.min(scale, height / this.bodyHeight);
  }
}
