import type { pbQueryFightResultRet } from '#game/kyr/netconnection/command';
import { UIStage } from '#game/kyr/render/UIStage';
import { ChlgCode } from '../combat/CombatCmd.ts';
import { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import { MapActType } from '../map/MapActType.ts';
import { FightRetPanel } from './FightRetPanel.ts';

/** Friendly duels. */
export class FightField extends CombatFieldBase {
  override initManager(): void {
    this.register(MapActType.FIGHT);
  }

  /** Whoever is challenged is met in the chat, in a ranking, in a guild: the player comes back there. */
  override setCombatInfo(...[report, insTpl, isReplay, ...rest]: Parameters<CombatFieldBase['setCombatInfo']>): void {
    const waysBack = isReplay ? [] : UIStage.getInstance().waysBack();
    this.endOpenPanel = { openMe: () => waysBack.splice(0).forEach((goBack) => goBack()) };
    super.setCombatInfo(report, insTpl, isReplay, ...rest);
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
