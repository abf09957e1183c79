/*
 * Receives the server's messages about the guild, keeps them in `MyClanData` and in its own lists
 * of applications and events, and redraws the hall from there. A guild record that arrives where
 * there was none counts as joining and may open the hall by itself. `beforeOpen` sends players
 * without a guild to the guild list instead. Two timers, for the scrolling notice and the
 * countdown, start in `afterOpen` and end in `afterClose`.
 */
import { clock, type Sprite, TextInput } from '#engine';
import type { stCertSendClanMsgRet, stClanEvents2Player, stInviteMsg } from '#game/kyr/netconnection/command';
import { cStr } from '#game/kyr/render/sysTools/richText';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { PfApi } from '#pf/PfApi';
import { guild1UI } from '#ui/guild1UI';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { ModelType } from '../card/ModelType.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { nameOf } from '../rank/RankEntry.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { ShopID } from '../shop/ShopCmd.ts';
import { ClanCmd, ClanCode, ClanGp, Post } from './ClanCmd.ts';
import { ClanLevelTpl } from './ClanTpl.ts';
import { ClanDot, takesPartIn } from './clanDots.ts';
import { ageOf, CLAN_ATLAS, GREY, timeUntil } from './clanWords.ts';
import { ClanCreatePanel } from './joining/ClanCreatePanel.ts';
import { ClanListPanel } from './joining/ClanListPanel.ts';
import { MyClanData } from './MyClanData.ts';
import { ClanDefNoticePanel } from './members/ClanDefNoticePanel.ts';
import { ClanMemberPanel } from './members/ClanMemberPanel.ts';
import { ClanRankPanel } from './members/ClanRankPanel.ts';

const Text = { LEVEL: 992, ACTIVITY: 1005 };
/** Where nothing can be bought, guilds open only at this level. */
const LEVEL_WITHOUT_PAYMENT = 100;
/** Where the line of the notice starts and comes in again, and how far it moves in a ms. */
const Marquee = { START: 56, RESTART: 680, SPEED: 0.2 };

/** The guild's hall. It takes in what the server says of the guild, and leads to all of its rooms. */
export class ClanManager extends ManagerBase<guild1UI> {
  private applications: readonly stInviteMsg[] = [];
  private events: readonly stClanEvents2Player[] = [];
  private noticeExpend = true;
  /** When the chieftain comes, or goes. */
  private leaderDeadline = 0;
  /**
   * Belongs to the hall, which disposes of it before putting in another and on closing.
   */
  private leaderModel?: PlayerUIRole | null;

  constructor() {
    super(guild1UI, { atlas: CLAN_ATLAS, layer: 'myMain', noShield: true, ages: true });
  }

  override initManager(): void {
    // With the old data gone, the first guild record after a login counts as new in
    // `updateClanInfo`, even for a long-standing member.
    this.listen(Session.ENTERED, () => {
      MyClanData.forget();
      this.keepApplications([]);
    });
    this.listen(ClanCmd.RET_CLAN_INFO, this.updateClanInfo);
    this.listen(ClanCmd.MSG_DATA_CHANGE, (record) => {
      MyClanData.myData = record;
      // Setting `myData` sends no notice, unlike setting `ClanData`, so it is sent here.
      this.sendNotice(ClanCmd.CLAN_UPDATED);
      this.redraw();
    });
    this.listen(ClanCmd.MSG_PLAYER_GIVE_TIMES, (counters) => (MyClanData.GiveTime = counters));
    this.listen(ClanCmd.RET_CLAN_APPLY, ({ msg }) => this.keepApplications(msg));
    this.listen(ClanCmd.RET_CLAN_DEL_APPLY, ({ onlyId }) =>
      this.keepApplications(this.applications.filter(({ onlyid }) => onlyid !== onlyId)),
    );
    this.listen(ClanCmd.RET_CLAN_LOG, ({ msg }) => {
      // Newest first, sorted in a copy so that the message's own array keeps its order.
      this.events = [...msg].sort((a, b) => b.time - a.time);
      this.redraw();
    });
    this.listen(ClanCmd.RET_EXITED, () => {
      // This also comes back to `moveOut`, which empties both lists and closes the hall.
      MyClanData.dispose();
      SendMsgTools.message('你已离开公会');
    });
    this.listen([UINotice.MASTER_LEVEL_CHANGE, UINotice.VIP_LEV_CHANGE], () => RDBinder.recheck(this));
    this.onResult(ClanCmd.MSG_CODE, [ClanCode.POST_CHANGED, ClanCode.BOSS_NO_FIGHTS], this.askRecord);
    for (const dot of Object.values(ClanDot)) RDBinder.lightAlso(dot, RDType.CLAN);
    RDBinder.watch(this, ClanDot.APPLICATIONS, () => takesPartIn(FunID.CLAN) && this.applications.length > 0);
  }

  get clanInfo(): stCertSendClanMsgRet | null {
    return MyClanData.ClanData;
  }

  get maxViceNum(): number {
    return this.getGpV(ClanGp.VICE_LEADERS);
  }

  // ---- what it hears ----

  private updateClanInfo(record: stCertSendClanMsgRet): void {
    // Must be read before the record is stored; afterwards the new id would be there already and
    // joining would look like an update.
    const isNew = !MyClanData.CalnId;
    MyClanData.ClanData = record;
    // An ordinary member keeps no applications. While the post is still unknown, at -1, the list
    // stays.
    this.keepApplications(MyClanData.ClanPower === Post.MASS ? [] : this.applications);
    // whatever changes it is also an event of the guild
    if (this.isOpen) this.sendRpcNotice(ClanCmd.REQ_CLAN_LOG);
    this.redraw();
    // Goes on only when a guild has appeared where there was none, not for an update or a record
    // without a guild.
    if (!MyClanData.CalnId || !isNew) return;
    // he founds no other one: an officer has let him in, or the line was lost before he heard that his own is there
    ClanCreatePanel.getMe().closeWithAbove(`你已加入公会「${MyClanData.ClanName}」`);
    // who has just joined, from the list or by a link in the chat, lands in the hall
    const from = [ClanListPanel.getMe(), SysRef.chatManager].find(({ isOpen }) => isOpen);
    // an officer may also have let him in while he writes to somebody
    if (!from || (from === SysRef.chatManager && TextInput.focused?.displayed)) return;
    from.closeMe();
    this.openMe();
  }

  /**
   * The condition of the applications dot depends on the length of this list, so changes go
   * through here to have it rechecked.
   */
  private keepApplications(applications: readonly stInviteMsg[]): void {
    this.applications = applications;
    RDBinder.recheck(this);
  }

  /** The player is out. The other windows of the guild close by themselves. */
  moveOut(): void {
    this.events = [];
    this.keepApplications([]);
    this.closeMe();
  }

  showClanLeaderTime(seconds: number): void {
    // Kept as a point in server time, not as a remainder: 90 seconds told at 1000 give 1090, and
    // late ticks can't make the countdown drift.
    this.leaderDeadline = serverTime() + seconds;
    if (this.isOpen) this.showClanLeaderDesc();
  }

  // ---- what it shows ----

  override beforeOpen(): boolean {
    // The level counts only where nothing can be bought: 99 is turned away, 100 goes on to the
    // check of the function below.
    if (!PfApi.getMe().canPay() && MyLogicData.getLevel() < LEVEL_WITHOUT_PAYMENT) {
      SendMsgTools.message('公会100级开启');
      return false;
    }
    if (!SysRef.funcopenManager.panelCanOpen(FunID.CLAN)) return false;
    // The list opens in place of the hall, whose own opening is then refused by the result below.
    if (!MyClanData.CalnId) ClanListPanel.getMe().openMe();
    return MyClanData.CalnId !== 0;
  }

  override initPanel(): void {
    const { view } = this;
    const ways: [Sprite, () => unknown][] = [
      [view.btnExpend, () => this.expandNotice(!this.noticeExpend)],
      [view.btnNotice, () => ClanDefNoticePanel.getMe().openMe()],
      [view.btnMember, () => ClanMemberPanel.getMe().openMe()],
      [view.btnList, () => ClanRankPanel.getMe().openMe()],
      [view.btnQuest, () => SysRef.openMe('clanTaskManager')],
      [view.btnBoss, () => SysRef.openMe('clanBossManager')],
      [view.btnLeader, () => SysRef.openMe('clanLeaderMan')],
      [view.btnSkill, () => SysRef.openMe('clanSkillManager')],
      [view.btnRedBag, () => SysRef.openMe('clanRedBagManager')],
      [view.btnShop, () => SysRef.shopManager.openByShopID(ShopID.CLAN)],
    ];
    for (const [button, way] of ways) button.on('tap', this, way);
    SysRef.clanBossManager.bindWay(view.btnBoss);
    SysRef.clanLeaderMan.bindWay(view.btnLeader);
    RDBinder.bindRD(view.imgTipBoss, ClanDot.BOSS);
    RDBinder.bindRD(view.imgTipApply, ClanDot.APPLICATIONS);
    RDBinder.bindRD(view.imgTipSkill, ClanDot.SKILLS);
    RDBinder.bindRD(view.imgTipRedBag, ClanDot.PACKETS);
    RDBinder.bindRD(view.imgTipDonate, ClanDot.DONATION);
    RDBinder.bindRD(view.imgTipQuest, ClanDot.ACTIVITY);
    RDBinder.bindRD(view.imgTipLeader, ClanDot.CHIEFTAIN);
    // Cuts off whatever part of the scrolling line lies outside its box.
    view.boxMarquee.clip = { x: 0, y: 0, width: view.boxMarquee.width, height: view.boxMarquee.height };
    view.htmlNotice.x = Marquee.START;
    this.expandNotice(true);
  }

  override draw(): void {
    const { view, clanInfo } = this;
    // Without a guild nothing is touched, and the view keeps what it showed before.
    if (!clanInfo?.Clandb) return;
    const { masterName, i64masteronlyid, secondMaster, nSMnum, totalGuildtaskVal, Clandb } = clanInfo;
    view.labName.text = Clandb.szName;
    view.labLev.text = `（${Clandb.dwLevel}${StrTools.toStr(Text.LEVEL)}）`;
    view.labMaster.text = nameOf(masterName, i64masteronlyid);
    // Only the first `nSMnum` entries are shown, even if the array is longer.
    view.listMaster.array = secondMaster
      .slice(0, nSMnum)
      .map((vice) => ({ name: nameOf(vice.secondMasterName, vice.secondMasteronlyid) }));
    view.labNum.text = `${MyClanData.nowNum}/${MyClanData.maxNum}`;
    view.labWeekContr.text = `${StrTools.toStr(Text.ACTIVITY)}：${totalGuildtaskVal}`;

    const funds = Number(Clandb.i64CurrentExp);
    // At the highest level there is no next row, so the funds stand alone and the bar is full.
    // Otherwise funds of 300 with 1200 needed give "300/1200" and a bar at 0.25.
    const next = ClanLevelTpl.peek(MyClanData.clanLev + 1);
    view.labFund.text = next ? `${funds}/${next.money4up}` : funds;
    view.imgProg.value = next ? funds / next.money4up : 1;

    // The same notice fills two texts: the scrolling one has to stay on one line, so its line
    // breaks become spaces, while the other keeps them.
    const notice = StrTools.replaceEscape(MyClanData.notice);
    view.htmlNotice.html = cStr(notice.replaceAll('\n', ' '), GREY, 24);
    view.htmlNotice2.html = cStr(notice.replaceAll('\n', '<br/>'), GREY, 24);
    // An unknown post is -1 and so hides the button as well.
    view.btnNotice.visible = MyClanData.ClanPower > Post.MASS;
    view.listMsg.array = this.events.map(({ szMSG, time }) => ({
      labMsg: { html: StrTools.formatHTML(szMSG, GREY, 20) },
      time: ageOf(time),
    }));
  }

  override afterOpen(): void {
    // Registered with `this` as its owner, as is the loop of the countdown, so that `cancelAll` in
    // `afterClose` ends both.
    clock.frameLoop(1, this, this.scrollNotice);
    this.showClanLeaderDesc();
  }

  override afterClose(): void {
    clock.cancelAll(this);
    this.leaderModel?.dispose();
    this.leaderModel = undefined;
  }

  private expandNotice(expanded: boolean): void {
    const { pNotice, imgNotice, btnExpend } = this.view;
    // The flag changes together with what is visible, because the button's handler negates it to
    // find the next state.
    this.noticeExpend = pNotice.visible = expanded;
    imgNotice.visible = !expanded;
    btnExpend.rotation = expanded ? 270 : 90;
  }

  private scrollNotice(): void {
    const line = this.view.htmlNotice;
    // At 16 ms a frame the line moves 3.2 to the left. A text 400 wide runs until x is below -400,
    // then starts again from 680, less that frame's step.
    line.x = (line.x < -line.textWidth ? Marquee.RESTART : line.x) - Marquee.SPEED * clock.delta;
  }

  /** Today's chieftain, and how long it is until he comes or goes. */
  private showClanLeaderDesc(): void {
    const { labLeaderDesc, labLeaderTime, imgLeaderTime, boxLeaderModel } = this.view;
    const chieftain = SysRef.clanLeaderMan;
    // Null for a player who doesn't take part, which hides both texts and the picture below.
    const sync = takesPartIn(FunID.CLAN_LEADER) ? chieftain.getClanLeaderInfo() : null;
    labLeaderDesc.visible = labLeaderTime.visible = Boolean(sync);
    imgLeaderTime.visible = Boolean(sync?.isOpen);
    labLeaderDesc.text = sync?.isOpen ? '活动结束倒计时' : '活动开启倒计时';
    clock.loop(1000, this, this.countDown);
    // Writes the time at once instead of leaving it to the next tick.
    this.countDown();

    // This method runs again when a new time arrives while the hall is open; without disposing,
    // each run would add another model to the box.
    this.leaderModel?.dispose();
    const sign = chieftain.getClanLeaderCardid();
    this.leaderModel = sign ? ModelType.getUIModel(sign, false, true) : undefined;
    if (this.leaderModel) boxLeaderModel.addChild(this.leaderModel);
  }

  private countDown(): void {
    this.view.labLeaderTime.text = timeUntil(this.leaderDeadline);
  }

  // ---- what it sends ----

  override askServer(): void {
    this.askRecord();
  }

  askRecord(): void {
    this.sendRpcNotice(ClanCmd.REQ_CLAN_INFO);
  }

  apply(clanID: number): void {
    // Names two messages as possible answers: a code, or the guild's record, which
    // `updateClanInfo` takes in.
    this.request(ClanCmd.REQ_CLAN_ADD, { clanID }, [ClanCmd.MSG_CODE, ClanCmd.RET_CLAN_INFO]);
  }

  /** A link in the chat names the guild by its id, or brings the whole announcement, whose first number that is. */
  applyByLink(value = ''): void {
    // "123" gives 123 by the first branch, and a text containing "nParam":[45,7] gives 45 by the
    // second, whose lookbehind keeps the prefix out of the match. An empty value or one without
    // either form sends nothing.
    const id = /^\d+|(?<="nParam":\[)\d+/.exec(value);
    if (id) this.apply(Number(id[0]));
  }
}
