import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { guild6UI } from '#ui/guild6UI';
import { ClanCmd, ClanGp } from '../ClanCmd.ts';
import { ClanRoom } from '../ClanRoom.ts';
import { GREY, LACKING } from '../clanWords.ts';
import { ClanMemberPanel } from './ClanMemberPanel.ts';

const Text = { PRICE: 1014, LEFT_TODAY: 1015, TOO_POOR: 1016 };

/** Calls for new members in the chat. */
export class ClanRecruitPanel extends ClanRoom<guild6UI> {
  constructor() {
    super(guild6UI, { free: true });
  }

  override initManager(): void {
    this.listen(ClanCmd.RET_CLAN_ALL_MASS, this.redraw);
  }

  /** How often the guild has called today, if the server has said so yet. */
  private get posted(): number | undefined {
    return ClanMemberPanel.getMe().memInfo?.dailyRecruit;
  }

  private get price(): number {
    return this.getGpV(ClanGp.RECRUIT_PRICE) + this.getGpV(ClanGp.RECRUIT_RISE) * (this.posted ?? 0);
  }

  /** Another officer may have called meanwhile, which makes the next call dearer. */
  override askServer(): void {
    this.sendRpcNotice(ClanCmd.REQ_CLAN_ALL_MASS);
  }

  override initPanel(): void {
    this.view.btnCancel.on('tap', this, this.closeMe);
    this.view.btnConfirm.on('tap', this, this.recruit);
  }

  override draw(): void {
    const { view, price, posted } = this;
    // until then it would promise a call for nothing, or make one at a price that nobody has seen
    const isKnown = posted !== undefined;
    const offer = price > 0 ? `${price}${StrTools.toStr(Text.PRICE)}` : '发布一次招募信息';
    view.labCostDesc.text = isKnown ? offer : '';
    view.labCost.text = StrTools.heldOf(MyLogicData.totalYB(), price);
    view.labCost.color = MyLogicData.totalYB() >= price ? GREY : LACKING;
    view.labFreeTip.visible = isKnown && price <= 0;
    view.boxCost.visible = isKnown && price > 0;
    const left = isKnown ? this.getGpV(ClanGp.RECRUITS) - posted : 0;
    view.labRestT.text = isKnown ? `${StrTools.toStr(Text.LEFT_TODAY)}：${left}` : '';
    view.btnConfirm.gray = left <= 0;
    view.btnConfirm.disabled = !isKnown;
  }

  private recruit(): void {
    if (MyLogicData.totalYB() < this.price) {
      SendMsgTools.msgByID(Text.TOO_POOR);
      return;
    }
    const members = ClanMemberPanel.getMe();
    const { memInfo } = members;
    // the next call is dearer, also for who opens this again at once
    if (this.request(ClanCmd.REQ_RECRUIT_MEM, undefined, ClanCmd.MSG_CODE) && memInfo)
      members.memInfo = { ...memInfo, dailyRecruit: memInfo.dailyRecruit + 1 };
    this.closeMe();
  }
}
