/*
 * Lists the guild's members and sends what is decided about them: new posts, removals, and the
 * player's own leaving or the end of the guild. The list arrives whole, is kept in memInfo and
 * drawn from there; news that may have changed it makes reload ask for it again. The button in a
 * member's row leads to showOpt, which stores the member in chosen and opens the menu. The menu's
 * buttons act on chosen, which hideOpt clears.
 */
import type { Sprite, Touch } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { simpleClanMember, stCertSendMemberMsgRet } from '#game/kyr/netconnection/command';
import { HOUR } from '#game/kyr/render/sysTools/durations';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { guild3UI } from '#ui/guild3UI';
import { Session } from '../../../notices.ts';
import { SysRef } from '../../../SysRef.ts';
import { MessageBox } from '../../Others/MessageBox.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { ClanCmd, ClanCode, ClanGp, Post } from '../ClanCmd.ts';
import { ClanRoom } from '../ClanRoom.ts';
import { ClanDot } from '../clanDots.ts';
import { ClanApplyListPanel } from '../joining/ClanApplyListPanel.ts';
import { MyClanData } from '../MyClanData.ts';
import { ClanJoinReqPanel } from './ClanJoinReqPanel.ts';

const Text = {
  YES: 584,
  NO: 585,
  TITLE: 983,
  VICE: 1003,
  DISSOLVE: 1006,
  LEAVE: 1007,
  ASK_DISSOLVE: 1008,
  ASK_LEAVE: 1009,
  MUST_WAIT: 1010,
  FIRST_IS_FREE: 1011,
  ASK_KICK: 1012,
  KICK: 1013,
  ASK_HAND_OVER: 1395,
};
const SECONDS_TO_THINK = 5;
/** Where in a row its menu opens. */
const MENU_AT = { x: 320, y: 50 };

/** The members of the guild, and what its officers may do with them. */
export class ClanMemberPanel extends ClanRoom<guild3UI> {
  /**
   * Undefined until the server has answered, and again once the player is out of the guild or a
   * session is entered. ClanRecruitPanel reads it too, and replaces it with a copy whose
   * dailyRecruit is one higher.
   */
  memInfo?: stCertSendMemberMsgRet;
  /** Whom the open menu is for. */
  private chosen?: simpleClanMember;

  constructor() {
    super(guild3UI, { free: true, ages: true });
  }

  override initManager(): void {
    this.listen(ClanCmd.RET_CLAN_ALL_MASS, (list) => {
      this.memInfo = list;
      this.redraw();
    });
    // A list of 30 while nowNum says 31 is out of date and is asked for again; with equal numbers
    // a redraw is enough.
    this.listen(ClanCmd.CLAN_UPDATED, () => {
      // somebody has come or gone
      if (this.memInfo && this.memInfo.msg.length !== MyClanData.nowNum) this.reload();
      this.redraw();
    });
    // Otherwise the members of the old guild would still be there in the next one.
    this.listen([ClanCmd.RET_EXITED, Session.ENTERED], () => (this.memInfo = undefined));
    // somebody was admitted, the player has another post, or what counts for a day begins anew
    this.listen([ClanCmd.RET_CLAN_DEL_APPLY, ClanCmd.MSG_DATA_CHANGE], this.reload);
    this.onResult(ClanCmd.MSG_CODE, ClanCode.RECRUITED, this.reload);
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    view.btnApp.on('tap', this, () => ClanApplyListPanel.getMe().openMe());
    view.btnRecruit.on('tap', this, () => ClanJoinReqPanel.getMe().openMe());
    // One button for both: the post is looked up at the tap, so a master is asked about dissolving
    // and anybody else about leaving.
    view.btnLeave.on('tap', this, () =>
      MyClanData.ClanPower === Post.MASTER
        ? this.askToPart(Text.ASK_DISSOLVE, ClanCmd.REQ_DISPOSE)
        : this.askToPart(Text.ASK_LEAVE, ClanCmd.REQ_EXIT),
    );
    view.btnjob1.on('tap', this, () => this.appoint(Post.MASTER));
    view.btnjob2.on('tap', this, () => this.appoint(Post.SUBMASTER));
    view.btnjob3.on('tap', this, () => this.appoint(Post.MASS));
    view.btnfire.on('tap', this, this.kick);
    // the menu would come to stand beside somebody else
    view.listMass.scrollBar.on('change', this, this.hideOpt);
    RDBinder.bindRD(view.imgTipApply, ClanDot.APPLICATIONS);
  }

  override draw(): void {
    const { view } = this;
    const { msg = [], secondMasterNum = 0 } = this.memInfo ?? {};
    // The post in the list comes first, and MyClanData stands in while the list is missing or does
    // not name the player.
    const myPost = msg.find(({ onlyId }) => onlyId === LoginInfo.loginOnlyID)?.power ?? MyClanData.ClanPower;
    // Copied first, because sort would reorder the array inside memInfo. Those online come before
    // those who are not, and the post decides only among equals: an ordinary member who is online
    // stands above a master who is away.
    view.listMass.array = [...msg].sort((a, b) => Number(b.online) - Number(a.online) || b.power - a.power);
    view.labMemNum.text = `${MyClanData.nowNum}/${MyClanData.maxNum}`;
    const vices = `${StrTools.toStr(Text.VICE)}：${secondMasterNum}/${SysRef.clanManager.maxViceNum}`;
    // The number of vices comes with the list, so without it the label stays empty rather than
    // showing 0.
    view.labViceNum.text = this.memInfo ? vices : '';
    view.btnLeave.label = StrTools.toStr(myPost === Post.MASTER ? Text.DISSOLVE : Text.LEAVE);
    // Posts are compared as numbers, the higher one having more say.
    view.btnApp.visible = view.btnRecruit.visible = myPost >= Post.SUBMASTER;
    // whom the menu is for may have left or risen meanwhile, and so may the player have fallen
    const chosen = msg.find(({ onlyId }) => onlyId === this.chosen?.onlyId);
    // With no menu open nobody is found, and hiding it once more changes nothing.
    if (!chosen || myPost <= chosen.power) this.hideOpt();
  }

  override askServer(): void {
    this.sendRpcNotice(ClanCmd.REQ_CLAN_ALL_MASS);
  }

  override afterClose(): void {
    this.hideOpt();
  }

  /**
   * Called by ClanPalBox with its own row. The spot in the row is turned into coordinates of the
   * view, so the menu opens beside that row wherever the list is scrolled to. It is then moved
   * left by a quarter of its width: at x 320 a menu 200 wide starts at 270.
   */
  showOpt(cell: Sprite, member: simpleClanMember): void {
    const { view } = this;
    const { x, y } = cell.toNode(MENU_AT, view);
    const leads = MyClanData.ClanPower === Post.MASTER;
    this.chosen = member;
    view.imgOpt.pos(x - view.imgOpt.width / 4, y);
    view.imgOpt.visible = true;
    view.btnjob1.disabled = !leads;
    view.btnjob2.disabled = !leads || member.power === Post.SUBMASTER;
    // When all vice posts are taken the button is only greyed; disabled is kept for what the posts
    // of the two rule out.
    view.btnjob2.gray = (this.memInfo?.secondMasterNum ?? 0) >= SysRef.clanManager.maxViceNum;
    view.btnjob3.disabled = !leads || member.power === Post.MASS;
  }

  /**
   * The menu's buttons are targets other than imgOpt as well, so a tap on them also closes it.
   * Their handlers have to read chosen before this clears it.
   */
  override mouse_click({ target }: Touch): void {
    if (target !== this.view.imgOpt) this.hideOpt();
  }

  private hideOpt(): void {
    this.view.imgOpt.visible = false;
    this.chosen = undefined;
  }

  // ---- what it sends ----

  private reload(): void {
    if (this.isOpen) this.askServer();
  }

  private appoint(btClanPower: number): void {
    // Taken out at once, since chosen may be cleared while the question is still open.
    const { onlyId, cretName } = this.chosen!;
    const send = () => this.request(ClanCmd.REQ_ACCESS_DEF, { onlyId, btClanPower }, ClanCmd.MSG_CODE) && this.reload();
    const question = StrTools.toStr(Text.ASK_HAND_OVER, [StrTools.playerText(cretName)]);
    // Only handing over the guild is asked about first; the other posts are sent straight away.
    if (btClanPower === Post.MASTER) MessageBox.showMsg(question, send);
    else send();
  }

  private kick(): void {
    const { onlyId, cretName } = this.chosen!;
    const send = () =>
      this.request(ClanCmd.REQ_DEL_MEMBER, { onlyId }, [ClanCmd.MSG_CODE, ClanCmd.RET_CLAN_INFO]) && this.reload();
    const question = StrTools.toStr(Text.ASK_KICK, [StrTools.playerText(cretName)]);
    MessageBox.showMsg(question, send, null, StrTools.toStr(Text.KICK));
  }

  /** The guild is forgotten only when the server says that the player is out. */
  private askToPart(text: number, cmd: typeof ClanCmd.REQ_EXIT | typeof ClanCmd.REQ_DISPOSE): void {
    // The warning depends on msgOutClanNum, so nothing is asked before the list is there.
    if (!this.memInfo) return;
    const ask = StrTools.toStr(text, [StrTools.playerText(MyClanData.ClanName)]);
    // whoever dissolves his guild has left one, too
    const time = `${Math.floor(this.getGpV(ClanGp.WAITING_TIME) / HOUR)}小时内`;
    // With a count above 0 the player is told that he must wait, with 0 that the first time is
    // free. The hours are rounded down, so a waiting time of one and a half HOUR reads 1小时内.
    const warning = StrTools.toStr(this.memInfo.msgOutClanNum > 0 ? Text.MUST_WAIT : Text.FIRST_IS_FREE, [time]);
    // Both panels close without waiting for the reply; memInfo stays until RET_EXITED clears it.
    const part = () => {
      this.request(cmd, undefined, ClanCmd.MSG_CODE);
      this.closeMe();
      SysRef.clanManager.closeMe();
    };
    const [title, yes, no] = [Text.TITLE, Text.YES, Text.NO].map((id) => StrTools.toStr(id));
    MessageBox.showMsg(StrTools.formatHTML(ask + warning), part, null, title, yes, false, no, '', SECONDS_TO_THINK);
  }
}
