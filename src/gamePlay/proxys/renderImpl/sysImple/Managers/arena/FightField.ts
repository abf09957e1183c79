import type { pbQueryFightResultRet } from '#game/kyr/netconnection/command';
import { ChlgCode } from '../combat/CombatCmd.ts';
import { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import { MapActType } from '../map/MapActType.ts';
import { FightRetPanel } from './FightRetPanel.ts';

/** Friendly duels. */
export class FightField extends CombatFieldBase {
  override initManager(): void {
    this.register(MapActType.FIGHT);
  }

  override handleChlgRet(result: pbQueryFightResultRet): void {
    if (result.thecode === ChlgCode.EC_SUCC) FightRetPanel.getMe().showPanel(result);
  }

  /** A duel doesn't go on unseen. */
  override afterClose(): void {
    super.afterClose();
    this.checkFinishChlg();
  }
}
