import { Cret } from './Cret.ts';

/** The player, or a fighter of the player's. */
export class Role extends Cret {
  override name = '玩家未起名';
}
