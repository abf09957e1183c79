/*
 * Plays the battle of a crusade and shows its outcome from one and the same answer. `play` keeps
 * that answer with its crusade, and `handleChlgFinish` reads prizes and damage from it at the end.
 */
import type { pbTaofaReturnFightResult } from '#game/kyr/netconnection/command';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { SysRef } from '../../../SysRef.ts';
import { MapActType } from '../../map/MapActType.ts';
import { EventField } from '../base/EventField.ts';
import type { CrusadeManager } from './CrusadeManager.ts';

/** Where both crusades are fought. A report comes with its prizes, so no result is asked for. */
export class CrusadeField extends EventField {
  private last?: { crusade: CrusadeManager; answer: pbTaofaReturnFightResult };

  override initManager(): void {
    this.register(MapActType.CRUSADE, { results: false });
  }

  protected override get event() {
    return this.last?.crusade;
  }

  play(crusade: CrusadeManager, answer: pbTaofaReturnFightResult): void {
    // Comes before `last` is replaced, so that anything it finishes still reads the earlier
    // answer.
    this.checkFinishChlg();
    this.last = { crusade, answer };
    // An answer without `result` is kept, but starts no battle.
    if (answer.result) SysRef.combatChlgManager.handleChlgCombat(answer.result, false, 0, true);
  }

  protected override handleChlgFinish(): void {
    if (!this.last) return;
    const { gotItems, damageVal } = this.last.answer;
    this.showOutcome(true, { rwds: ItemTool.querySrvItems(gotItems), parm1: damageVal }, this.insTpl?.id);
  }
}
