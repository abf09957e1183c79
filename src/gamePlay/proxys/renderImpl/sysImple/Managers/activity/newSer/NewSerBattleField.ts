/*
 * Ties the boss trial's map type to its event page. A challenge that starts closes the formation
 * window and the event window; afterwards `endOpenPanel` goes through the event's `comeBack`,
 * whose callback opens the window at that event again.
 */
import type { pbQueryFightResultRet } from '#game/kyr/netconnection/command';
import { SysRef } from '../../../SysRef.ts';
import { CombatFieldBase } from '../../combat/CombatFieldBase.ts';
import type { InsTpl } from '../../combat/InsTpl.ts';
import { MapActType } from '../../map/MapActType.ts';

/** Where the boss trial is fought. There is no defeat: what counts is the damage. */
export class NewSerBattleField extends CombatFieldBase {
  protected override readonly countsDamage = true;

  override initManager(): void {
    this.register(MapActType.NEWSERBATTLE);
    const frame = SysRef.newSerAct;
    const { newSerBattle } = frame;
    this.endOpenPanel = { openMe: () => newSerBattle.comeBack(() => frame.openByType(newSerBattle.actType)) };
  }

  protected override handleChlgStart(): void {
    SysRef.cardFormatManager.closeMe();
    SysRef.newSerAct.closeMe();
  }

  override handleChlgRet(result: pbQueryFightResultRet, insTpl: InsTpl): void {
    // `win` stands after the spread so that it overrides the server's value, and the given result
    // itself stays unchanged.
    super.handleChlgRet({ ...result, win: true }, insTpl);
  }
}
