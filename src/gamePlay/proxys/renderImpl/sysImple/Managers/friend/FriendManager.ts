/*
 * Keeps the relation lists, the gift log and the latest duels on the client, and shows the lists
 * on the friends' page. Messages from the server change this state; the requests sent from here
 * change none of it and leave that to the answers. draw sorts the list of the current tab and
 * stores that order, while showRows refreshes the rows as they stand. The red dots are counted
 * from the same state, so whatever changes a count has to call RDBinder.recheck.
 */
import { clock } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type {
  pbFightResult,
  pbQueryPlayFightRet,
  stRelationInfo,
  stRelationListDelete,
  stSyncGiftLog,
  stUpadateRelationState,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { linkStr, playerText } from '#game/kyr/render/sysTools/richText';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { haoyouUI } from '#ui/haoyouUI';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { ChatCmd, ChatType } from '../chat/ChatCmd.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { OperType } from '../video/VideoCmd.ts';
import { FriendAddPanel } from './FriendAddPanel.ts';
import { FriendCmd, FriendEvent, FriendLimit, RelationType, Verdict } from './FriendCmd.ts';
import { inListOrder } from './friendRules.ts';

const { FRIEND, BLOCKED, APPLICANT, GIFT } = RelationType;

const Text = {
  FULL: 415,
  END_DELETING: 420,
  START_DELETING: 421,
  ASK_DELETE: 426,
  ASK_UNBLOCK: 427,
  NO_GIFTS: 428,
  COLLECTED_ENOUGH: 429,
  GIVEN_ENOUGH: 430,
  GIVEN_TO_ALL: 431,
  DUEL: 587,
  WATCH: 588,
  NO_REPLAY: 10062,
};

/** What floats when something has happened between the player and somebody. */
const EVENT_TEXTS: Record<number, number> = {
  [FriendEvent.ADD]: 422,
  [FriendEvent.LOST]: 423,
  [FriendEvent.BLOCKED]: 424,
  [FriendEvent.DIS_BLOCKED]: 425,
};

/** The tabs, from the left: whom each lists, in which controls, under which caption, and how many it may hold. */
const PAGES = [
  {
    type: FRIEND,
    box: 'boxFriends',
    list: 'listFriends',
    count: 'labFriendNum',
    empty: 'labNoFriendTip',
    caption: 414,
    limit: FriendLimit.FRIENDS,
  },
  {
    type: APPLICANT,
    box: 'boxApplicants',
    list: 'listApp',
    count: 'labAppNum',
    empty: 'labNoAppTip',
    caption: 432,
    limit: FriendLimit.APPLICANTS,
  },
  {
    type: GIFT,
    box: 'boxGiftList',
    list: 'listGifts',
    count: 'labGiftNum',
    empty: 'labNoGiftTips',
    caption: 434,
    limit: 0,
  },
  {
    type: BLOCKED,
    box: 'boxBlocked',
    list: 'listBlocked',
    count: 'labBlockNum',
    empty: 'labNoBlockTip',
    caption: 433,
    limit: FriendLimit.BLOCKED,
  },
] as const;

const Dot = { APPLICANTS: RDType.genType(FunID.FRIEND, 0, 0), GIFTS: RDType.genType(FunID.FRIEND, 0, 1) };
/**
 * Either of these answers a request about relations or gifts: an application under way is reported
 * by APPLIED and not by RESULT.
 */
const RESULTS = [FriendCmd.RESULT, FriendCmd.APPLIED];
const REPLAY_DUEL = { action: 11, colour: '#489e0b' };
/** So many duels can still be watched from the chat. */
const DUELS_KEPT = 20;
/** How often the rows say anew how long ago somebody left, in ms. */
const AGEING = 10_000;

/** Friends, applications, gifts and the blacklist. The server tells all of it unasked. */
export class FriendManager extends ManagerBase<haoyouUI> {
  /** The duel that the player has begun last, for the panel with its result. */
  fightArr: pbQueryPlayFightRet[] | null = null;

  /** The reports of those that the chat tells of, by the numbers in its links. */
  private readonly duels = new Map<number, pbFightResult>();
  /**
   * Counts up and never reuses a number, so an old link can't start a newer duel.
   */
  private duelsTold = 0;

  /**
   * By RelationType. The arrays are replaced and never changed in place, since showRows tells by
   * identity whether a list is new.
   */
  private readonly lists = new Map<number, readonly stRelationInfo[]>();
  /**
   * Null until the server has told it. Until then no gift counts as sent, and the allowances read
   * as full.
   */
  private giftLog: stSyncGiftLog | null = null;
  /** The tab. */
  declare protected errand?: number;
  /**
   * Whether the friends' rows are in delete mode; it ends with a change of tab and with closing.
   */
  private deleting = false;

  constructor() {
    super(haoyouUI, { atlas: 'haoyou.json', funcId: FunID.FRIEND, free: true });
  }

  // ---- what it hears ----

  override initManager(): void {
    this.listen(FriendCmd.UPDATE_RELATION_LIST, ({ btType, friendlist }) => this.setList(btType, friendlist));
    // A message without a person is ignored.
    this.listen(FriendCmd.INFO_ADD_RELATION, ({ btType, friendinfo }) => friendinfo && this.put(btType, friendinfo));
    this.listen(FriendCmd.INFO_DEL_RELATION, this.remove);
    this.listen(FriendCmd.INFO_FRIEND_OL, this.takeEvent);
    this.listen(FriendCmd.INFO_GIFT_LOG, this.takeGiftLog);
    this.listen(FriendCmd.UPDATE_REC_LIST, ({ _infos }) => this.addPanel.showSuggestions(_infos));
    this.listen(FriendCmd.RET_SEARCH, ({ _infos }) => this.addPanel.showSearchPanel(_infos));
    this.listen(FriendCmd.RET_FIGHT, this.handleFightRet);
    // The lists of a former session must not be mixed with those that the server tells in this
    // one.
    this.listen(Session.ENTERED, () => this.lists.clear());
    // Whether the function is available can change with these, though no list has changed, so the
    // dots have to be counted again.
    this.listen([UINotice.FUNC_CONDITION_INITED, UINotice.PLAYER_LEVEL_CHANGE], () => RDBinder.recheck(this));

    // The place in PAGES is the number of the tab, so the order there has to match that of
    // tabFriendFunc.
    for (const [tab, { box }] of PAGES.entries())
      TabNav.addCoInfo('tabFriendFunc', tab, this, box, () => this.mayOpen());
    // While the function is closed a count reads as 0, so its dot stays dark even if people or
    // gifts wait.
    const whileOpen = (count: number) => (count && SysRef.funcopenManager.sysAvailable(FunID.FRIEND) ? count : 0);
    RDBinder.watch(this, Dot.APPLICANTS, () => whileOpen(this.listOf(APPLICANT).length));
    // The log is checked as well, because without it mayCollect would give the full limit. The dot
    // counts all gifts that wait: with ten waiting and two left to collect it says 10, and with
    // none left 0.
    RDBinder.watch(this, Dot.GIFTS, () =>
      whileOpen(this.giftLog && this.mayCollect > 0 ? this.listOf(GIFT).length : 0),
    );
    for (const dot of Object.values(Dot)) RDBinder.lightAlso(dot, RDType.FRIEND);
  }

  private setList(type: number, people: readonly stRelationInfo[]): void {
    this.lists.set(type, people);
    this.redraw();
    // The panel for adding friends shows their number and grays its button by mayBefriend, so it
    // depends on these lists too.
    if (this.isOpen) this.addPanel.redraw();
    RDBinder.recheck(this);
  }

  private put(type: number, who: stRelationInfo): void {
    const people = this.listOf(type);
    const at = people.findIndex(({ dwOnlyId }) => dwOnlyId === who.dwOnlyId);
    // Somebody already listed is replaced where he stands, so a repeated message makes no second
    // row; anybody new goes to the end until draw sorts the list.
    this.setList(type, at < 0 ? [...people, who] : people.with(at, who));
  }

  /** By the name only where there is no id: two may be called alike. */
  private remove({ btType, dwOnlyId, szName }: stRelationListDelete): void {
    const people = this.listOf(btType);
    const at = people.findIndex((one) => (dwOnlyId ? one.dwOnlyId === dwOnlyId : one.szName === szName));
    // Somebody who isn't listed changes nothing, and there is no redraw. toSpliced leaves the old
    // array as it was and gives a new one.
    if (at >= 0) this.setList(btType, people.toSpliced(at, 1));
  }

  private takeEvent({ onlineState: event, dwOnlyId, szName, dwLastOfflineTime }: stUpadateRelationState): void {
    if (event === FriendEvent.ONLINE) this.amend(dwOnlyId, { btState: 1 });
    else if (event === FriendEvent.OFFLINE) this.amend(dwOnlyId, { btState: 0, dwLastOnlineTime: dwLastOfflineTime });
    else if (event === FriendEvent.NAME_CHANGED) {
      this.amend(dwOnlyId, { szName });
      SysRef.chatManager.renamePMTarget(dwOnlyId, szName);
    } else if (event in EVENT_TEXTS) SendMsgTools.msgByID(EVENT_TEXTS[event]!, [szName]);
    // Apart from the chain above, since this event also has a text there and needs both steps.
    if (event === FriendEvent.BLOCKED) SysRef.chatManager.dropLinesOf(dwOnlyId);
  }

  /** Changes what is known of somebody. His row keeps its place: it may be under a finger. */
  private amend(id: Id, news: Partial<stRelationInfo>): void {
    // Every list is searched, as one person can be in several, such as a friend whose gift waits.
    // Setting a key that the map already has adds no entry, so the loop ends.
    for (const [type, people] of this.lists) {
      const amended = people.map((one) => (one.dwOnlyId === id ? { ...one, ...news } : one));
      this.lists.set(type, amended);
    }
    this.showRows();
  }

  private takeGiftLog(log: stSyncGiftLog): void {
    this.giftLog = log;
    // The log changes the marks on the rows and the allowances behind the buttons, but no list, so
    // nothing needs sorting.
    this.showRows();
    RDBinder.recheck(this);
  }

  private handleFightRet(duel: pbQueryPlayFightRet): void {
    const { thecode, fightrecord, tardisplayinfo, attonlyid, taronlyid } = duel;
    const isMine = attonlyid === LoginInfo.loginOnlyID;
    const { getPlatformName } = SysRef.othersManager;
    const challenger = getPlatformName(fightrecord?.leftside?.szName ?? '', attonlyid);
    // for who was challenged nothing begins: the battle is over, and waits for him in the chat
    if (thecode || isMine) SendMsgTools.msgByOper(FriendCmd.RET_FIGHT, thecode);
    else SendMsgTools.message(`${challenger}向你发起了切磋，战况见系统频道`);
    // With a code other than 0, or without a record, there is nothing to tell in the chat or to
    // play again.
    if (thecode || !fightrecord) return;
    if (isMine) this.fightArr = [duel];
    const challenged = getPlatformName(tardisplayinfo?.simpleinfo?.myname ?? '', taronlyid);
    // The names go into HTML text, so they pass through playerText first. Their order, challenger
    // and then challenged, matters for the next step.
    const names = [challenger, challenged].map(playerText);
    // The third value is picked by the result: names[0], the challenger, if win is set, and
    // otherwise names[1], the challenged.
    const story = StrTools.formatHTMLById(Text.DUEL, [...names, names[fightrecord.win ? 0 : 1]]);
    const szChatMsg = story + linkStr(StrTools.toStr(Text.WATCH), this.keepDuel(fightrecord), 0, REPLAY_DUEL.colour);
    this.sendCall(ChatCmd.ADD_NOTICE_CHAT, { notice: { btChatType: ChatType.SYSTEM, szChatMsg, isNotice: true } });
    // Both players get the line in the chat, but only the challenger goes on to the battle.
    // fightArr has been set by now.
    if (isMine) SysRef.combatChlgManager.handleChlgCombat(fightrecord);
  }

  /** Gives the link that plays it again. */
  private keepDuel(report: pbFightResult): string {
    const number = this.duelsTold++;
    this.duels.set(number, report);
    // Number 25 drops number 5, which leaves 6 to 25, twenty in all. For the first twenty the key
    // is negative and nothing is deleted.
    this.duels.delete(number - DUELS_KEPT);
    return `${REPLAY_DUEL.action}?${number}`;
  }

  replayDuel(number: number): void {
    // A link can outlast its report, which is dropped after twenty newer duels; the player is then
    // told that there is no replay.
    const report = this.duels.get(number);
    if (report) SysRef.videoManager.playReport(report, OperType.CHAT);
    else SendMsgTools.msgByID(Text.NO_REPLAY);
  }

  // ---- what others ask ----

  get friend(): readonly stRelationInfo[] {
    return this.listOf(FRIEND);
  }

  get addPanel(): FriendAddPanel {
    return FriendAddPanel.getMe();
  }

  isRelation(id: Id, type: number = FRIEND): boolean {
    return this.listOf(type).some(({ dwOnlyId }) => dwOnlyId === id);
  }

  giftSent(id: Id): boolean {
    // Without a log the answer is no, so a gift may be offered that the server already knows of.
    return this.giftLog?.onlyids.includes(id) ?? false;
  }

  isFullFriend(): boolean {
    // The comparison also holds if the list is longer than the limit.
    return this.friend.length >= this.getGpV(FriendLimit.FRIENDS);
  }

  /** As far as the client knows: somebody may also wait for an answer. */
  mayBefriend(id: Id): boolean {
    return !this.isFullFriend() && !this.isRelation(id) && !this.isRelation(id, BLOCKED);
  }

  private listOf(type: number): readonly stRelationInfo[] {
    // A list that hasn't been told yet reads as empty, so callers need no check of their own.
    return this.lists.get(type) ?? [];
  }

  /** How many more gifts he may collect today, and whose these will be. */
  get mayCollect(): number {
    // With a limit of 10 and 4 received, 6 are left. The 0 keeps the result from going negative,
    // which slice would count from the end.
    return Math.max(0, this.getGpV(FriendLimit.COLLECT) - (this.giftLog?.Recieve ?? 0));
  }
  private get givers(): Id[] {
    const ids = this.listOf(GIFT).map(({ dwOnlyId }) => dwOnlyId);
    // With 12 gifts waiting and 6 left to collect, the first 6 in the order of the list are taken.
    return ids.slice(0, this.mayCollect);
  }

  /** How many more he may give today, and to whom these will go. */
  get mayGive(): number {
    // Counted from the ids in the log, one for each gift sent.
    return Math.max(0, this.getGpV(FriendLimit.GIVE) - (this.giftLog?.onlyids.length ?? 0));
  }
  private get receivers(): Id[] {
    const ids = this.friend.map(({ dwOnlyId }) => dwOnlyId);
    // Those already served are taken out before the cut. With friends A, B and C, A served and two
    // gifts left, this gives B and C; cutting first would leave only B.
    return ids.filter((id) => !this.giftSent(id)).slice(0, this.mayGive);
  }

  // ---- what it shows ----

  openByTab(tab: number): void {
    this.comeFor(tab);
  }

  /** Whether the friends' rows offer to end the friendship, in place of a talk. */
  get delMode(): boolean {
    return this.deleting;
  }
  set delMode(on: boolean) {
    this.deleting = on;
    // Both the label of the button and the buttons in the rows depend on the mode, so the whole
    // page is drawn.
    this.redraw();
  }

  override initPanel(): void {
    const { view } = this;
    RDBinder.bindRD(view.imgTipApp, Dot.APPLICANTS, view.labAppNum1);
    RDBinder.bindRD(view.imgTipGift, Dot.GIFTS, view.labGiftNum1);
    for (const label of [view.labFriendPoint, view.labFriendPoint1])
      SysRef.othersManager.bindWealth(Coin.SHIP_POINT, label);
    view.labGiftRule.text = `每天最多送出${this.getGpV(FriendLimit.GIVE)}份礼物，每位好友一份；对方领取后得到友情点。`;
    view.labCollectRule.text = `每天最多领取${this.getGpV(FriendLimit.COLLECT)}份礼物，没领的会一直留着。`;
    view.tabFriendFunc.on('change', this, () => {
      // The setter also redraws, and this is what fills the page that has just been chosen;
      // without it the new tab would show nothing current.
      this.delMode = false;
    });
    view.btnDelFriend.on('tap', this, () => {
      this.delMode = !this.delMode;
    });
    view.btnAddFriend.on('tap', this, () => this.addPanel.openMe());
    view.btnSendAllGift.on('tap', this, this.checkSendAllGift);
    view.btnGetAllGift.on('tap', this, this.checkGetAllGift);
    view.btnAgree.on('tap', this, () => this.answerAll(Verdict.ACCEPT));
    view.btnRefuse.on('tap', this, () => this.answerAll(Verdict.REFUSE));
  }

  override afterOpen(): void {
    this.view.tabFriendFunc.selectedIndex = this.errand ?? 0;
    // The text about absence ages without any message, so the rows are refreshed by the clock.
    // afterClose cancels this with the same object and method.
    clock.loop(AGEING, this, this.showRows);
    // others each time, so never while he is choosing among them
    this.sendRpcNotice(FriendCmd.REQ_REFRESH_REC);
  }

  override afterClose(): void {
    // Sets the field and not delMode, as there is no page left to redraw.
    this.deleting = false;
    clock.cancel(this, this.showRows);
  }

  private get page() {
    // An index outside the four tabs, such as -1, falls back to the friends.
    return PAGES[this.view.tabFriendFunc.selectedIndex] ?? PAGES[0];
  }

  override draw(): void {
    const { view } = this;
    const { type, count, empty, caption, limit } = this.page;
    const people = inListOrder(this.listOf(type));
    // The sorted list is stored because showRows reads it from there. It also decides who comes
    // first when an allowance doesn't reach for all.
    this.lists.set(type, people);
    // A limit of 0 in PAGES means that there is none to show: friends read like 12/50, gifts just
    // like 7.
    view[count].text = `${StrTools.toStr(caption)} ${people.length}${limit ? `/${this.getGpV(limit)}` : ''}`;
    view[empty].visible = people.length === 0;
    view.btnDelFriend.label = StrTools.toStr(this.deleting ? Text.END_DELETING : Text.START_DELETING);
    this.showRows();
  }

  private showRows(): void {
    // Messages about people and gifts lead here even while the window is closed, and the view must
    // not be touched then.
    if (!this.isOpen) return;
    const { view } = this;
    view.btnAgree.gray = view.btnRefuse.gray = this.listOf(APPLICANT).length === 0;
    view.btnSendAllGift.gray = this.receivers.length === 0;
    view.btnGetAllGift.gray = this.givers.length === 0;
    const list = view[this.page.list];
    const people = this.listOf(this.page.type);
    // The same array means that the list already holds these people, so its rows are just drawn
    // again; a new array has to be handed over.
    if (list.array === people) list.refresh();
    else list.array = people;
  }

  // ---- what it sends ----

  addRelationReq(btType: number, szName: string, dwOnlyId: Id = 0): void {
    // Without an id, only the name tells the server who is meant.
    this.request(FriendCmd.REQ_ADD_RELATION, { btType, szName, dwOnlyId }, RESULTS);
  }

  delRelationReq(btType: number, szName: string, dwOnlyId: Id = 0): void {
    this.request(FriendCmd.REQ_DEL_RELATION, { btType, szName, dwOnlyId }, RESULTS);
  }

  /** Applies to somebody who was suggested; without an id, to all of them. Others are suggested then. */
  addFriendFromRec(onlyid: Id = 0): void {
    // Either a result or a new list of suggestions answers this.
    this.request(FriendCmd.REQ_ADD_FROM_REC, { onlyid }, [FriendCmd.RESULT, FriendCmd.UPDATE_REC_LIST]);
  }

  accept({ szName, dwOnlyId }: stRelationInfo): void {
    // The button is merely gray when the list is full, so the limit is checked here. The type
    // APPLICANT makes the request an acceptance and not an application.
    if (this.isFullFriend()) SendMsgTools.msgByID(Text.FULL);
    else this.addRelationReq(APPLICANT, szName, dwOnlyId);
  }

  private answerAll(nType: number): void {
    // The buttons are gray without applications but can still be tapped, so the empty case is
    // answered here and not sent.
    if (this.listOf(APPLICANT).length) this.request(FriendCmd.REQ_ALLDISPOSE, { nType }, RESULTS);
    else SendMsgTools.message('暂无好友申请');
  }

  checkDelFriend(friend: stRelationInfo): void {
    this.askToDelete(Text.ASK_DELETE, FRIEND, friend);
  }

  checkDisBlock(blocked: stRelationInfo): void {
    this.askToDelete(Text.ASK_UNBLOCK, BLOCKED, blocked);
  }

  /** It also ends a friendship. */
  checkBlock(name: string, id: Id): void {
    // Blocking can be asked for from outside the friends' page, so whether the feature may be
    // opened is checked here.
    if (!this.mayOpen()) return;
    const loss = this.isRelation(id) ? '你们将不再是好友，' : '';
    // The question shows the name through playerText, as it is marked-up text, while the request
    // gets the name as it is. Nothing is sent unless the player confirms.
    MessageBox.showMsg(`确定将${playerText(name)}加入黑名单吗？<br/>${loss}对方的发言和申请你都不会再看到。`, () =>
      this.addRelationReq(BLOCKED, name, id),
    );
  }

  private askToDelete(question: number, type: number, { szName, dwOnlyId }: stRelationInfo): void {
    // Serves both friends and blocked people: the type names the list to delete from, and the
    // question has to fit it.
    MessageBox.showMsg(StrTools.toStr(question, [playerText(szName)]), () =>
      this.delRelationReq(type, szName, dwOnlyId),
    );
  }

  giveGifts(onlyids: Id[]): void {
    this.request(FriendCmd.REQ_GIVE_GIFT, { onlyids }, RESULTS);
  }

  private collectGifts(onlyids: Id[]): void {
    this.request(FriendCmd.REQ_GET_GIFT, { onlyids }, RESULTS);
  }

  /** Who is a friend no longer gets an application, and no gift before he has said yes. */
  takeAndReturn({ szName, dwOnlyId }: stRelationInfo): void {
    // Three cases: somebody who may become a friend gets an application; a friend not yet served
    // gets a gift if one is left today; for others, such as a stranger while the friends' list is
    // full, nothing is returned.
    if (this.mayBefriend(dwOnlyId)) this.addRelationReq(FRIEND, szName, dwOnlyId);
    else if (this.isRelation(dwOnlyId) && !this.giftSent(dwOnlyId) && this.mayGive) this.giveGifts([dwOnlyId]);
    // The gift is taken in each of these cases, whether or not something goes back.
    this.collectGifts([dwOnlyId]);
  }

  private checkSendAllGift(): void {
    const { receivers } = this;
    // An empty list has three possible reasons, told apart in order: there are no friends at all,
    // all have had their gift, or the day's allowance is used up.
    if (receivers.length) this.giveGifts(receivers);
    else if (!this.friend.length) SendMsgTools.message('还没有好友，去添加几位吧');
    else SendMsgTools.msgByID(this.mayGive ? Text.GIVEN_TO_ALL : Text.GIVEN_ENOUGH);
  }

  private checkGetAllGift(): void {
    const { givers } = this;
    // No givers means either that no gift waits or that the day's limit is reached; mayCollect
    // tells which, since it is 0 only in the second case.
    if (givers.length) this.collectGifts(givers);
    else SendMsgTools.msgByID(this.mayCollect ? Text.NO_GIFTS : Text.COLLECTED_ENOUGH);
  }
}
