/*
 * Keeps the guild's applications as last received and draws them as rows. Opening asks the server
 * for them; the reply replaces the list, and a deletion notice removes a single entry. The rows
 * call back into answer(), which sends the decision and then asks for fresh data.
 */
import type { stInviteMsg } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { guild7UI } from '#ui/guild7UI';
import { SysRef } from '../../../SysRef.ts';
import { ClanCmd } from '../ClanCmd.ts';
import { ClanRoom } from '../ClanRoom.ts';

const COUNT_TEXT = 432;
const MOST = 100;

/** Who would like to join. */
export class ClanApplyListPanel extends ClanRoom<guild7UI> {
  /** Unknown until they have come. */
  private applications?: readonly stInviteMsg[];

  constructor() {
    super(guild7UI, { free: true });
  }

  override initManager(): void {
    this.listen(ClanCmd.RET_CLAN_APPLY, ({ msg }) => {
      // Sorted on a copy, lowest dwHour first, so the message itself keeps its order.
      this.applications = [...msg].sort((a, b) => Number(a.dwHour) - Number(b.dwHour));
      this.redraw();
    });
    // another officer may have been quicker
    this.listen(ClanCmd.RET_CLAN_DEL_APPLY, ({ onlyId }) => {
      this.applications = this.applications?.filter(({ onlyid }) => onlyid !== onlyId);
      this.redraw();
    });
    // it may be full now
    this.listen(ClanCmd.CLAN_UPDATED, this.redraw);
  }

  override askServer(): void {
    this.sendRpcNotice(ClanCmd.REQ_CLAN_APPLY);
  }

  override draw(): void {
    const { view, applications } = this;
    view.listApply.array = applications ?? [];
    // Before the first reply the length is undefined, not 0, so the empty tip waits for a list
    // that really is empty.
    view.boxEmptyTip.visible = applications?.length === 0;
    view.labAppNum.text = applications ? `${StrTools.toStr(COUNT_TEXT)}：${applications.length}/${MOST}` : '';
  }

  answer(onlyid: Id, admits: boolean): void {
    const cmd = admits ? ClanCmd.REQ_CLAN_SET_IN : ClanCmd.REQ_CLAN_UNSET_IN;
    // A request that is not sent ends it here, with no follow-up queries.
    if (!this.request(cmd, { onlyid }, [ClanCmd.MSG_CODE, ClanCmd.RET_CLAN_DEL_APPLY])) return;
    SysRef.clanManager.askRecord();
    this.sendRpcNotice(ClanCmd.REQ_CLAN_APPLY);
  }
}
