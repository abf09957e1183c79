import type { pbQueryFightResultRet } from '#game/kyr/netconnection/command';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { SysRef } from '../../../SysRef.ts';
import { ChlgRwdPanel } from '../../combat/ChlgRwdPanel.ts';
import { ChlgCode } from '../../combat/CombatCmd.ts';
import { CombatFieldBase } from '../../combat/CombatFieldBase.ts';
import type { InsTpl } from '../../combat/InsTpl.ts';
import { MapActType } from '../../map/MapActType.ts';

/** Where the boss trial is fought. There is no defeat: what counts is the damage. */
export class NewSerBattleField extends CombatFieldBase {
  override initManager(): void {
    this.register(MapActType.NEWSERBATTLE);
    const frame = SysRef.newSerAct;
    const { newSerBattle } = frame;
    // the trial may have ended during the battle
    this.endOpenPanel = { openMe: () => newSerBattle.open && frame.openByType(newSerBattle.actType) };
  }

  protected override handleChlgStart(): void {
    SysRef.cardFormatManager.closeMe();
    SysRef.newSerAct.closeMe();
  }

  override handleChlgRet({ thecode, items, parm1 }: pbQueryFightResultRet, { mapActType, id }: InsTpl): void {
    if (thecode !== ChlgCode.EC_SUCC) return;
    ChlgRwdPanel.getMe().showPanel({ rwds: ItemTool.querySrvItems(items), parm1 }, mapActType, false, id);
  }
}
