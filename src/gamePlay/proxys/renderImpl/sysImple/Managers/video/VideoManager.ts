/*
 * Keeps the records of the chosen page, filters and draws them, and sends the player's likes,
 * shares, collections and replay wishes to the server. Turning a page empties the records, and
 * updateVideo fills them only if the answer fits the page still shown. A replay goes from replay
 * to play, which either shows statistics or remembers the open windows and starts the battle;
 * handleVideo then leads back by WAYS_BACK and reopens those windows. The lists of liked and
 * collected records come from the server and are replaced whole.
 */
import type { Sprite, Touch } from '#engine';
import type {
  pbFightBriefing,
  pbFightRecordOperate,
  pbFightRecordOptRet,
  pbFightRecordReplay,
  pbFightResult,
  pbGetFightBriefingCache,
  pbSyncRecordThumbUpLog,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { UIStage } from '#game/kyr/render/UIStage';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { videoUI } from '#ui/videoUI';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { ChatType } from '../chat/ChatCmd.ts';
import { CombatStatisticsPanel } from '../combat/CombatStatisticsPanel.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType } from '../redDot/RDType.ts';
import { CoinType } from '../shop/CoinType.ts';
import { SummitDetailedReport } from '../summit/report/SummitDetailedReport.ts';
import { conditionsOf, getDesc, passes } from './conditions.ts';
import { FightType, OperType, VideoCmd, VideoLimit, VideoList, VideoOperType } from './VideoCmd.ts';
import { VideoTpl } from './VideoTpl.ts';
import { WAYS_BACK } from './waysBack.ts';

/**
 * Numbers of texts, for msgByID and StrTools.toStr.
 */
const Text = {
  TOO_SOON: 302,
  SHARED: 1153,
  NO_GUILD: 1154,
  COLLECTED: 1155,
  UNCOLLECTED: 1156,
  NO_LIKES: 1157,
  FULL: 1158,
};
/**
 * The first tab has to stay at 0, because ownList finds its entry in LISTS at the tab's index less
 * one.
 */
const BY_TYPE_TAB = 0;
/** What the other two tabs ask for, and which list they get. */
const LISTS = [
  { opttype: VideoOperType.REQ_MY, rettype: VideoList.MINE },
  { opttype: VideoOperType.REQ_MYCEL, rettype: VideoList.COLLECTED },
] as const;
const LIST_MARGIN = 16;

interface ReplayArgs {
  /** Which fight of a series it is. */
  teamPos?: number;
}

/** The replay hall, and the way in which every mode has one of its records replayed. */
export class VideoManager extends ManagerBase<videoUI> {
  /** The newest first. Unknown while they are on their way. */
  private records?: readonly pbFightBriefing[];
  /**
   * Holds the fightindex of each record, as collected does; only refreshLike replaces the two.
   */
  private liked: readonly Id[] = [];
  private collected: readonly Id[] = [];
  private conditions: readonly string[] = [];
  private toShare?: pbFightBriefing;
  /**
   * Minus infinity lets the first share pass the waiting time.
   */
  private sharedAt = -Infinity;
  /** Who has asked for the replay that is on its way. */
  private awaited?: { recordindex: Id; returnCode: number; args: ReplayArgs };

  /** To the windows that have made way for a replay. */
  private waysBack: (() => void)[] = [];
  /** These stood there without their screen: some close at midnight, and leave a report to who reads it. */
  private stoodAlone = false;

  constructor() {
    super(videoUI, { funcId: FunID.VIDEO, free: true });
  }

  // ---- replays ----

  /** Plays a record and then leads back to the screen of an `OperType`. */
  replay(fightresulttype: number, recordindex: Id, returnCode: number, args: ReplayArgs = {}): void {
    // When the request is not made, the method ends before awaited is touched, so a replay already
    // on its way keeps its return code.
    const wish = { opttype: VideoOperType.REQ_REPLAY, fightresulttype, recordindex };
    if (!this.request(VideoCmd.REQ_OPER, wish, [VideoCmd.RET_REPLAY, VideoCmd.RET_OPER])) return;
    this.want(VideoCmd.RET_REPLAY);
    this.awaited = { recordindex, returnCode, args };
  }

  /**
   * The index is compared before takeWanted is called, so an answer to an earlier wish doesn't use
   * up the mark set for the latest one.
   */
  private play({ recordindex, errcode, fightrecord }: pbFightRecordReplay): void {
    // he may have asked for another one since
    if (recordindex !== this.awaited?.recordindex || !this.takeWanted(VideoCmd.RET_REPLAY)) return;
    if (errcode || !fightrecord) return;
    const { returnCode, args } = this.awaited;
    // Statistics open over the present windows, so no place is remembered and no battle starts.
    if (returnCode === OperType.STATUS) {
      CombatStatisticsPanel.getMe().showStatistics(fightrecord);
      return;
    }
    // An open summit report plays the fight itself and needs to know which of the series it is.
    // This branch goes round playReport, so it has to remember the place on its own.
    const match = returnCode === OperType.SUMMIT ? SummitDetailedReport.getMe() : undefined;
    if (match?.isOpen) {
      this.rememberPlace(returnCode);
      match.playVideoFight(fightrecord, returnCode, args.teamPos);
    } else this.playReport(fightrecord, returnCode);
  }

  /** Plays a record that is at hand already. */
  playReport(report: pbFightResult, returnCode: number): void {
    // This must come before the battle starts, while the windows to return to are still open.
    this.rememberPlace(returnCode);
    SysRef.combatChlgManager.handleChlgCombat(report, true, returnCode);
  }

  private rememberPlace(returnCode: number): void {
    const stage = UIStage.getInstance();
    const screen = WAYS_BACK[returnCode];
    // Only a string names a screen to look above. For a function or a missing entry undefined is
    // passed.
    const above = stage.waysBackAbove(typeof screen === 'string' ? SysRef[screen] : undefined);
    const all = stage.waysBack();
    // the chat stands over any screen, and nobody else opens that again
    this.waysBack = returnCode === OperType.CHAT ? all : above;
    // Equal lengths mean that leaving out the screen and what lies below it took nothing away.
    // With three windows in all and two above the screen this is false; with two and two it is
    // true.
    this.stoodAlone = above.length === all.length;
  }

  /** A replay has ended. The report from which it was asked for comes back with its screen, if that does or had closed before. */
  handleVideo(returnCode: number): void {
    // The ways are taken out and cleared before anything opens, so they serve one return only and
    // a later replay starts with an empty list.
    const { waysBack, stoodAlone } = this;
    this.waysBack = [];
    SysRef.funEntranceManager.leaveBattle(true);
    const way = WAYS_BACK[returnCode];
    // A function opens its own place and a string is opened through SysRef. A code without an
    // entry opens nothing here.
    if (typeof way === 'function') way();
    else if (way) SysRef[way].openMe();
    // The remembered windows come last, so that they open over the screen that has just been
    // opened.
    if (stoodAlone || UIStage.getInstance().nonFixedOpened()) for (const goBack of waysBack) goBack();
  }

  // ---- what it hears ----

  override initManager(): void {
    this.listen(VideoCmd.MSG_VIDEO, this.updateVideo);
    this.listen(VideoCmd.RET_REPLAY, this.play);
    this.listen(VideoCmd.RET_OPER, this.handleRet);
    this.listen(VideoCmd.MSG_LIKE, this.refreshLike);
    this.listen(Session.NEW_DAY, () => this.refreshLike({ recordindexs: [], collectindexs: [] }));
    // Both notices can change the result of canLike, which the red dot and the like buttons of the
    // rows depend on.
    this.listen([UINotice.VIDEO_LIKE, UINotice.MASTER_LEVEL_CHANGE], () => {
      RDBinder.recheck(this);
      this.redraw();
    });
    // The check for the red dot must stay silent, hence the false: it runs without the player
    // having asked to like anything.
    const mayLike = () => SysRef.funcopenManager.sysAvailable(FunID.VIDEO) && this.canLike(false);
    RDBinder.watch(this, genType(FunID.VIDEO, 0), mayLike);
  }

  private updateVideo({ rettype, fightresulttype, infos }: pbGetFightBriefingCache): void {
    // On the tab by type the kind of battle decides, and rettype is not looked at. On the other
    // two tabs kind is undefined and rettype must match the list asked for.
    const { kind, ownList } = this;
    // he may have turned the page since he asked
    if (kind ? fightresulttype !== kind.type : rettype !== ownList?.rettype) return;
    // The sort makes a new array and leaves the message's own as it came.
    this.records = infos.toSorted((a, b) => b.timetick - a.timetick);
    this.redraw();
  }

  private refreshLike({ recordindexs, collectindexs }: pbSyncRecordThumbUpLog): void {
    this.liked = recordindexs;
    this.collected = collectindexs;
    this.redraw();
  }

  /**
   * A like or share raises the count in the row at once. For collecting there is only a message
   * here, as the list itself changes when refreshLike receives it.
   */
  private handleRet({ errcode, opttype, recordindex }: pbFightRecordOptRet): void {
    if (errcode) SendMsgTools.msgByOper(VideoCmd.RET_OPER, errcode);
    else if (opttype === VideoOperType.REQ_LIKE) this.count(recordindex, 'thumbupcount');
    else if (opttype === VideoOperType.REQ_SHARE) this.count(recordindex, 'sharecount');
    else if (opttype === VideoOperType.REQ_COLLECT) SendMsgTools.msgByID(Text.COLLECTED);
    else if (opttype === VideoOperType.REQ_CANCEL) SendMsgTools.msgByID(Text.UNCOLLECTED);
  }

  private count(index: Id, what: 'thumbupcount' | 'sharecount'): void {
    // The changed record is a copy and the others are kept as they are. If the page has been
    // turned and nothing has arrived yet, records stays undefined; an index that isn't on the page
    // changes nothing.
    this.records = this.records?.map((one) => (one.fightindex === index ? { ...one, [what]: one[what] + 1 } : one));
    this.redraw();
  }

  hasLike(index: Id): boolean {
    return this.liked.includes(index);
  }

  hasCollect(index: Id): boolean {
    return this.collected.includes(index);
  }

  canLike(show = true): boolean {
    // The coin counts the likes already given, so it is compared from below: with a limit of 5, a
    // count of 4 still allows one and a count of 5 doesn't.
    const can = CoinType.getCoinNum(CoinType.VIDEO_LIKE) < this.getGpV(VideoLimit.LIKE);
    if (!can && show) SendMsgTools.msgByID(Text.NO_LIKES);
    return can;
  }

  /** If not, the player is told. */
  get canCollect(): boolean {
    // With a limit of 20, the twentieth record still fits, because 19 are held when it is asked
    // for.
    const can = this.collected.length < this.getGpV(VideoLimit.COLLECT);
    if (!can) SendMsgTools.msgByID(Text.FULL);
    return can;
  }

  // ---- what it shows ----

  private get tabs(): readonly VideoTpl[] {
    return VideoTpl.all;
  }

  override initPanel(): void {
    const { view } = this;
    // The labels follow the order of the table, so the selected index also finds the row in tabs.
    view.tabVideo.labels = this.tabs.map(({ desc }) => desc).join(',');
    view.tabType.on('change', this, this.changeTab);
    view.tabVideo.on('change', this, this.changeTab);
    view.listCon.selectHandler = () => this.conChange();
    view.btnChoose.on('tap', this, this.showConditions);
    // the channels would come to stand above another record
    view.listVideo.scrollBar.on('change', this, () => (view.imgOpt.visible = false));
    view.btnjob1.on('tap', this, () => this.shareVideo(ChatType.WORLD));
    view.btnjob2.on('tap', this, () => this.shareVideo(ChatType.GUILD));
    view.btnjob3.on('tap', this, () => this.shareVideo(ChatType.CS));
    view.btnjob4.on('tap', this, () => this.shareVideo(ChatType.PF));
  }

  override preOpen(): void {
    this.view.tabVideo.selectedIndex = 0;
    this.view.tabType.selectedIndex = BY_TYPE_TAB;
  }

  override afterOpen(): void {
    this.turnPage();
  }

  private changeTab(): void {
    // preOpen sets both tabs back, and changes made while the window is closed must not ask the
    // server. afterOpen turns the page for those.
    if (!this.isOpen) return;
    this.turnPage();
    this.askServer();
  }

  /** Who watches one record after the other finds his filter again. */
  override wayBack(): () => void {
    const { listCon } = this.view;
    // The filter is read now, while the window still shows it. It is set again only after goBack,
    // because opening turns the page and setCon puts the selection back to 0.
    const condition = listCon.selectedIndex;
    const goBack = super.wayBack();
    return () => {
      goBack();
      listCon.selectedIndex = condition;
    };
  }

  override draw(): void {
    const { view, records } = this;
    // The two tabs without filters have index -1, which gives undefined here; passes takes that as
    // "0" and lets every record through.
    const condition = this.conditions[view.listCon.selectedIndex];
    view.listVideo.array = records?.filter((record) => passes(record, condition)) ?? [];
    // Unknown records show neither hint. An empty answer shows imgNothing, and boxNoMatch is for
    // records that are there but all filtered out.
    view.imgNothing.visible = records?.length === 0;
    view.boxNoMatch.visible = Boolean(records?.length) && view.listVideo.array.length === 0;
  }

  /** The kind of battle that is chosen, unless the tab lists those of all. */
  private get kind(): VideoTpl | undefined {
    const { tabType, tabVideo } = this.view;
    return tabType.selectedIndex === BY_TYPE_TAB ? this.tabs[tabVideo.selectedIndex] : undefined;
  }

  private get ownList(): (typeof LISTS)[number] | undefined {
    // Tab 1 gives the first entry and tab 2 the second. The tab by type looks at -1 and gets
    // undefined.
    return LISTS[this.view.tabType.selectedIndex - 1];
  }

  private turnPage(): void {
    const { tabType, tabVideo, listVideo, boxProVine, imgOpt } = this.view;
    const byType = tabType.selectedIndex === BY_TYPE_TAB;
    tabVideo.visible = byType;
    // The list starts below the kinds of battle or, when they are hidden, in their place. With a
    // top of 100 and a height of 50 it starts at 166 or at 100.
    listVideo.top = tabVideo.top! + (byType ? tabVideo.height + LIST_MARGIN : 0);
    imgOpt.visible = false;
    // This has to precede setCon, which draws: otherwise the old page's records would appear under
    // the new tab. Without toShare, shareVideo does nothing.
    this.records = this.toShare = undefined;
    this.setCon(this.kind);
    // A single condition leaves nothing to choose. The line must follow setCon, which fills
    // conditions for the new page.
    boxProVine.visible = this.conditions.length > 1;
    listVideo.bottom = boxProVine.bottom! + (boxProVine.visible ? boxProVine.height + LIST_MARGIN : 0);
  }

  private setCon(tab?: VideoTpl): void {
    const { listCon } = this.view;
    this.conditions = tab ? conditionsOf(tab) : [];
    listCon.selectedIndex = tab ? 0 : -1;
    // Called directly, so that the label, the list and its scroll position are renewed even if the
    // selected index was the same before.
    this.conChange();
  }

  /** Offers the filters, or puts them away. */
  private showConditions(): void {
    const { listCon, imgProvince, btnChoose } = this.view;
    imgProvince.visible = !imgProvince.visible;
    if (!imgProvince.visible) return;
    // Three conditions and a button 40 high give 3 * 40 + 16 = 136.
    imgProvince.height = this.conditions.length * btnChoose.height + LIST_MARGIN;
    // The kind is certain inside the callback: setCon leaves conditions empty on the tabs that
    // have none, and then the callback doesn't run.
    listCon.array = this.conditions.map((condition, i, all) => ({
      label: getDesc(this.kind!.type, condition),
      line: { visible: i < all.length - 1 },
    }));
  }

  private conChange(): void {
    const { listCon, labCon, imgProvince, listVideo, tabVideo } = this.view;
    const condition = this.conditions[listCon.selectedIndex];
    // The condition "0" is a non-empty string, so it gets its text for all. Only the tabs without
    // filters leave the label blank.
    labCon.text = condition ? getDesc(this.tabs[tabVideo.selectedIndex]!.type, condition) : '';
    imgProvince.visible = false;
    this.draw();
    listVideo.scrollTo(0);
  }

  /** Offers the channels above the record's button. */
  showShare(record: pbFightBriefing, button: Sprite): void {
    const { view } = this;
    const { imgOpt, btnjob3, btnjob4 } = view;
    this.toShare = record;
    btnjob3.visible = btnjob4.visible = FightType.CSSULT.includes(record.resulttype);
    imgOpt.visible = true;
    // The middle of the button's top edge, in the coordinates of the view. At 300, 200 a panel of
    // 160 by 90 is put at 220, 110, centred and with its lower edge on the button.
    const { x, y } = button.toNode({ x: button.width / 2, y: 0 }, view);
    imgOpt.pos(x - imgOpt.width / 2, y - imgOpt.height);
  }

  override mouse_click({ target }: Touch): void {
    const { imgOpt, imgProvince, btnChoose } = this.view;
    // Every row has its own share button, so they are known by name. A tap on one opens the panel
    // and must not hide it again.
    if (!imgOpt.contains(target) && target.name !== 'btnShare') imgOpt.visible = false;
    if (!btnChoose.contains(target)) imgProvince.visible = false;
  }

  // ---- what it sends ----

  override askServer(): void {
    // The answer comes as MSG_VIDEO and is checked by updateVideo against the page shown by then.
    const { kind } = this;
    const wish = kind
      ? { opttype: VideoOperType.REQ_INFO, fightresulttype: kind.type }
      : { opttype: this.ownList?.opttype };
    this.sendRpcNotice(VideoCmd.REQ_OPER, wish);
  }

  like(record: pbFightBriefing): void {
    if (this.canLike()) this.operate(VideoOperType.REQ_LIKE, record);
  }

  toggleCollected(record: pbFightBriefing): void {
    // Removing a record needs no free place, so canCollect, which also speaks up when the list is
    // full, is asked only before adding one.
    if (this.hasCollect(record.fightindex)) this.operate(VideoOperType.REQ_CANCEL, record);
    else if (this.canCollect) this.operate(VideoOperType.REQ_COLLECT, record);
  }

  shareVideo(chattype: number): void {
    const record = this.toShare;
    if (!record) return;
    if (chattype === ChatType.GUILD && !MyLogicData.guildName) SendMsgTools.msgByID(Text.NO_GUILD);
    else if (serverTime() < this.sharedAt + this.getGpV(VideoLimit.SHARE)) SendMsgTools.msgByID(Text.TOO_SOON);
    else {
      const strvsinfo = `${StrTools.toStr(Text.SHARED)}${record.leftPlayer?.name}vs${record.rightPlayer?.name}`;
      // If the request isn't made, the panel stays open and the waiting time doesn't start.
      // Otherwise it starts with the sending, before the server answers.
      if (!this.operate(VideoOperType.REQ_SHARE, record, { chattype, strvsinfo })) return;
      this.view.imgOpt.visible = false;
      this.sharedAt = serverTime();
    }
  }

  private operate(
    opttype: number,
    { resulttype, fightindex }: pbFightBriefing,
    more?: Partial<pbFightRecordOperate>,
  ): boolean {
    // What is in more is spread last and would replace a field of the same name.
    const wish = { opttype, fightresulttype: resulttype, recordindex: fightindex, ...more };
    return this.request(VideoCmd.REQ_OPER, wish, VideoCmd.RET_OPER);
  }
}
