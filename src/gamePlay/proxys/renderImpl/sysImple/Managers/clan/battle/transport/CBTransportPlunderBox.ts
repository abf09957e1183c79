import type { stClanTask } from '#game/kyr/netconnection/command';
import { CBTransportPlunderBoxUI } from '#ui/cells/CBTransportPlunderBoxUI';
import { SysRef } from '../../../../SysRef.ts';
import { nameOf } from '../../../rank/RankEntry.ts';
import { CBTransportOptType, ClanBattleCmd } from '../cmd/ClanBattleCmd.ts';

/** A guild with convoys on the road. */
export class CBTransportPlunderBox extends CBTransportPlunderBoxUI<stClanTask> {
  override onAwake(): void {
    this.plunder.on('tap', this, () => {
      const parm1 = this.dataSource!.taskIndexs;
      SysRef.sendRpcNotice(ClanBattleCmd.REQ_TRANSPORT, { qtype: CBTransportOptType.EQT_RETURN_CLAN_TASK, parm1 });
    });
  }

  protected override showData({ clanId, clanName, taskIndexs }: stClanTask): void {
    this.labName.text = nameOf(clanName, clanId, true);
    this.num.text = taskIndexs.length;
  }
}
