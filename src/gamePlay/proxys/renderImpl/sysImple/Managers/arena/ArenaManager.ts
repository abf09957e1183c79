/*
 * Runs the arena window. Its requests share one command and are told apart by `querytype`, while
 * each kind of answer has a command of its own. The info answer is kept in `arenaInfo`, from which
 * `draw` fills the rivals' rows and the player's standing and the dots are judged. Opening the
 * window asks for it, and so does a result that arrives while the window is open. The ranking is
 * asked for when its tab is turned to, and opens its page once the answer is there.
 */
import type { Sprite } from '#engine';
import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import type {
  AnswerId,
  pbFightTarget,
  pbRaceFightResult2Game,
  stQueryRaceInfoRet,
  stRaceRankList,
} from '#game/kyr/netconnection/command';
import { type Id, lowBits } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerCountMode, TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { UIStage } from '#game/kyr/render/UIStage';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { jingjichang1UI } from '#ui/jingjichang1UI';
import type { Heard } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { FmtType } from '../card/format/FmtType.ts';
import { setFunTime } from '../crossServer/funTimes.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import { GameAction } from '../Others/GameAction.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { addRanking } from '../rank/modeRankings.ts';
import { RankID } from '../rank/RankID.ts';
import { addRankTexts } from '../rank/rankTexts.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType, RDType } from '../redDot/RDType.ts';
import { FunShopManager } from '../shop/FunShopManager.ts';
import { GoodTips } from '../shop/GoodTips.ts';
import { unlockGoods } from '../shop/progress.ts';
import { ShopGate } from '../shop/ShopCmd.ts';
import { ItemTips } from '../tips/ItemTips.ts';
import { VipPrivilegeType } from '../vip/VipPrivilegeType.ts';
import { ArenaChaRecord } from './ArenaChaRecord.ts';
import { ArenaBoxType, ArenaCmd, ArenaGp, QueryType } from './ArenaCmd.ts';
import { ArenaRankPanel } from './ArenaRankPanel.ts';
import { ArenaRetPanel } from './ArenaRetPanel.ts';
import { arenaRanking } from './arenaRanking.ts';
import { isDue } from './arenaRules.ts';
import { ChestStrip } from './ChestStrip.ts';
import { PartnerPanel } from './PartnerPanel.ts';
import { getRobot } from './robots.ts';
import { faceOf, myFace } from './runtime/ArenaHead.ts';
import type { Rival } from './runtime/ArenaRankItem.ts';
import { TicketArena } from './TicketArena.ts';
import type { ArenaRobotTpl } from './tpl/ArenaRobotTpl.ts';

const Text = { NO_SKIP: 320, UNRANKED: 326, OVER: 327, HELP: 3401 };
const ENTRY_DOT = genType(FunID.ARENA, 0);
const RECORD_DOT = genType(FunID.ARENA, 0, 2);
const RANK_DOT = genType(FunID.ARENA, 0, 3);
const Tab = { CHALLENGE: 0, RANKING: 1 };
const Shop = { USUAL: 5, FOR_WINS: 8 };
const TO_THE_HUB = 55;

/** In ms. */
const REFRESH_REST = 5000;
/**
 * Shared by the refresh and by the check in `challenge` whether it is still on its way, so that
 * both mean the same query.
 */
const OTHER_RIVALS = { querytype: QueryType.REQ_UI_INFO };
/** How many rivals there are, and the measures of their rows. */
const Row = { COUNT: 5, HIGHEST: 150, GAP: 8 };
/** From the date of a season's first day to that of its last, and a moment before its end, in seconds. */
const SEASON = { days: 6, seconds: 518_400, beforeEnd: 10 };

/** The answers that say by a code how it went. */
type Answered = { [Cmd in AnswerId]: Heard[Cmd] extends { thecode: number } ? Cmd : never }[AnswerId];

/** The arena of the player's own server. */
export class ArenaManager extends TicketArena<jingjichang1UI> {
  protected readonly ticketGp = ArenaGp.TICKET;
  protected readonly boxType = ArenaBoxType.ARENA;
  /** When the season ends, in the server's seconds; 0 if it has. */
  seasonEnd = 0;
  /** What he has chosen last. */
  private wantsSkip = true;
  /**
   * Whether the record holds something that he hasn't seen. The arrival of the logs clears it.
   */
  private _tipRecord = false;
  /**
   * Made in `initPanel`, so it can't be used before the view exists.
   */
  private strip!: ChestStrip;
  /**
   * Counts the rest between two refreshes, during which the button shows the seconds and is
   * disabled.
   */
  private readonly refreshRest = new TimerServer(TimerCountMode.COUNT_DOWN, true, '[s]秒');

  constructor() {
    super(jingjichang1UI, { funcId: FunID.ARENA, friends: () => [SysRef.csManager] });
  }

  // ---- what others ask ----

  protected get freeADay(): number {
    return this.getGpV(ArenaGp.FREE) + SysRef.vipManager.getSPValueByType(VipPrivilegeType.ARENA_FREE);
  }

  /** From this share of the player's power on, a rival is shown as strong. */
  get persent(): number {
    // The parameter counts in ten-thousandths: 9000 would give 0.9.
    return this.getGpV(ArenaGp.POWER_RATIO) / 10_000;
  }

  /** Why battles can't be skipped yet; nothing if they can. */
  get skipRefusal(): string | undefined {
    // Either the level or the number of fights is enough; the refusal names both thresholds.
    const [level, fights] = [this.getGpV(ArenaGp.SKIP_LEVEL), this.getGpV(ArenaGp.SKIP_FIGHTS)];
    const may = MyLogicData.getLevel() >= level || this.FightTime >= fights;
    return may ? undefined : StrTools.toStr(Text.NO_SKIP, [level, fights]);
  }

  /** Whether his battles are decided without being shown. */
  get skip(): boolean {
    // Wish and permission are kept apart. The wish is there from the start and takes effect as
    // soon as the refusal falls away, without another tap.
    return this.wantsSkip && !this.skipRefusal;
  }

  /** The row of a rival that nobody stands behind. */
  getRobotInfo(botid: number): ArenaRobotTpl | undefined {
    // A missing row raises an alert and is still returned as undefined, so callers need a
    // fallback, as `rivalOf` has with the target's own values.
    const row = getRobot(botid, false);
    if (!row) AlertBox.show('提示', `未找到机器人数据,机器人id --> ${botid}`);
    return row;
  }

  // ---- what it hears ----

  override initManager(): void {
    this.onSuccess(ArenaCmd.RET_ARENA_INFO, this.takeInfo);
    this.onSuccess(ArenaCmd.RET_FIGHT, () => PartnerPanel.getMe().closeMe());
    this.onSuccess(ArenaCmd.RET_ARENE_FIGHT, this.showResult);
    this.onSuccess(ArenaCmd.RET_BOX_RWD, ({ items }) => ItemGetPanel.getMe().showPanel(items));
    this.onSuccess(ArenaCmd.RET_RECORD_LOOK, () => {
      for (const panel of [ArenaChaRecord.getMe(), SysRef.chatManager, this]) panel.closeMe();
    });
    this.listen(ArenaCmd.RET_ARENE_RANK, this.showRanking);
    this.listen(ArenaCmd.RET_RECORD, () => {
      // somebody has attacked him, and that moves both
      if (this.showsRanking) ArenaRankPanel.getMe().askAnew();
      // An open record takes in the news by asking for its logs again; for a closed one the dot is
      // lit until logs arrive.
      if (ArenaChaRecord.getMe().isOpen) this.query(QueryType.REQ_LOG);
      else this.markRecord(true);
    });
    // Logs come for other reasons than a tap on the record button, for example after a replay.
    // `takeWanted` tells these apart: unwanted logs clear the dot but don't open a closed record.
    this.listen(ArenaCmd.RET_LOG, (logs) => {
      this.markRecord(false);
      // who is attacked while he reads it is told it anew
      if (this.takeWanted(ArenaCmd.RET_LOG) || ArenaChaRecord.getMe().isOpen) ArenaChaRecord.getMe().showPanel(logs);
    });
    this.listen([ItemCmd.UPDATE_WEALTH, ItemCmd.UPDATE_BAG_ITEM], this.redraw);
    this.listen(UINotice.UPDATE_OTHER_DATA, () => RDBinder.recheck(this));

    unlockGoods(ShopGate.ARENA_WINS, () => this.sucCount);
    addRanking(RankID.ARENA, arenaRanking);
    addRankTexts(RankID.ARENA, { own: () => `${this.arenaInfo?.racepoint ?? 0}积分` });
    RDBinder.watch(this, ENTRY_DOT, this.hasChallenges);
    RDBinder.watch(this, RECORD_DOT, () => this._tipRecord);
    RDBinder.watch(this, RANK_DOT, this.rankingIsNew);
    // The dots are linked upwards, from the record to the entry and from the entry to the rift.
    // The ranking's dot is linked to neither.
    RDBinder.lightAlso(RECORD_DOT, ENTRY_DOT);
    RDBinder.lightAlso(ENTRY_DOT, RDType.RIFT);
  }

  /** Floats the code of an answer, and goes on only with 0. */
  private onSuccess<Cmd extends Answered>(cmd: Cmd, handler: (this: this, answer: Heard[Cmd]) => void): void {
    this.listen(cmd, (answer) => {
      SendMsgTools.msgByOper(cmd, answer.thecode);
      // `call` hands over `this`, which is why methods such as `takeInfo` can be registered
      // unbound.
      if (!answer.thecode) handler.call(this, answer);
    });
  }

  private takeInfo(info: stQueryRaceInfoRet): void {
    // Stored before the dots are rechecked and the view is drawn, since both read it.
    this.arenaInfo = info;
    this.checkRivals(info.targets);
    // The answer gives a span, which is turned into a moment once: 3600 seconds left at a server
    // time of 1,000,000 make 1,003,600. Nothing left is stored as 0, which `showSeason` takes for
    // a season that is over.
    this.seasonEnd = info.lefttime > 0 ? serverTime() + info.lefttime : 0;
    setFunTime(info.lefttime, FunID.ARENA);
    SysRef.shopManager.checkTip();
    RDBinder.recheck(this);
    this.redraw();
  }

  /**
   * The result is shown even if the window is closed; just the query for new rivals depends on its
   * being open.
   */
  private showResult(result: pbRaceFightResult2Game): void {
    ArenaRetPanel.getMe().showPanel(result.iswin, ItemTool.querySrvItems(result.items), result);
    // the name of somebody from another server
    if (result.targetname.includes('.')) this.markRecord(true);
    // his next rivals are there by the time that he has read it
    if (this.isOpen) this.query(QueryType.REQ_UI_INFO);
  }

  /**
   * `turnPage` sets the visibility of this box, so it tells which tab is open. A list that arrives
   * after he has left the tab still reaches the rank manager, but opens no page.
   */
  private get showsRanking(): boolean {
    return this.isOpen && this.view.boxRank.visible;
  }

  /** The leaderboard asks for the same list. */
  private showRanking(ranking: stRaceRankList): void {
    SysRef.rankManager.updateArena(ranking);
    if (!this.showsRanking) return;
    // Remembers the server's day on which he has seen the ranking. It has to be saved before the
    // recheck, because `rankingIsNew` compares this value with the current day; the dot then stays
    // dark until the day changes.
    LoginInfo.savedData.changeData([{ type: SaveDataEnum.ARENA, data: MyLogicData.data!.openSrvDay }]);
    RDBinder.recheck(this);
    ArenaRankPanel.getMe().showPanel(ranking, this.arenaInfo);
  }

  private markRecord(isNew: boolean): void {
    // Set before the recheck, since the record's dot is judged by this flag.
    this._tipRecord = isNew;
    RDBinder.recheck(this);
  }

  private get isAvailable(): boolean {
    return SysRef.funcopenManager.sysAvailable(FunID.ARENA);
  }

  private hasChallenges(): boolean {
    const { arenaInfo } = this;
    // Before the first info answer there is nothing to judge by, so the dot stays dark. Afterwards
    // a single due chest lights it, even with no free fight left.
    if (!arenaInfo || !this.isAvailable) return false;
    return this.chests.some(isDue) || arenaInfo.dayfreetime < this.getGpV(ArenaGp.FREE);
  }

  /**
   * The saved day is made a number first, because the strict comparison would find a text
   * different from any day and light the dot for good.
   */
  private rankingIsNew(): boolean {
    return (
      this.isAvailable && Number(LoginInfo.savedData.getSaveData(SaveDataEnum.ARENA)) !== MyLogicData.data!.openSrvDay
    );
  }

  // ---- what it shows ----

  override beforeOpen(): boolean {
    // The arena's field goes first: if it reports that it has opened for a running fight, this
    // window declines to open.
    return !SysRef.arenaField.openByCombating();
  }

  override initPanel(): void {
    const { view } = this;
    // The strip gets a callback instead of a request of its own, so that `reqRwd` decides which
    // chest is opened.
    this.strip = new ChestStrip(view, () => this.reqRwd());
    view.imgIcon.resID = this.ticketIcon;
    view.btnClose.on('tap', this, () => GameAction.backTo(TO_THE_HUB));
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    view.imgIcon.on('tap', this, () => ItemTips.getMe().openId(this.getGpV(ArenaGp.TICKET)));
    view.btnGetItem.on('tap', this, () => this.offerTickets());
    view.btnRefresh.on('tap', this, this.refreshRivals);
    view.checkSkip.on('tap', this, this.toggleSkip);
    view.btnRecord.on('tap', this, () => {
      // Marked before the query goes out, so that the handler of the logs knows to open the record
      // for this answer.
      this.want(ArenaCmd.RET_LOG);
      this.query(QueryType.REQ_LOG);
    });
    view.btnDef.on('tap', this, () => SysRef.cardFormatManager.openID(FmtType.HUNT_DEF));
    view.btnShop.on('tap', this, () => SysRef.shopManager.openByShopID(Shop.USUAL));
    view.btnLimitShop.on('tap', this, () => FunShopManager.getMe().openByID(Shop.FOR_WINS));
    view.btnWorship.on('tap', this, this.openMe);
    view.tabArena.on('change', this, this.turnPage);
    // The list's own cell maker is taken out once, before `spreadRivals` replaces it. Reading it
    // anew at each resize would wrap the previous wrapper again and again.
    const { makeCell } = view.listChaPlayer;
    view.boxContent.on('resize', this, () => this.spreadRivals(makeCell));
    this.spreadRivals(makeCell);
    for (const visitor of [SysRef.cardFormatManager, FunShopManager.getMe()])
      UIStage.getInstance().setFriend(visitor, this);
    RDBinder.bindRD(view.imgTipRecord, RECORD_DOT);
    RDBinder.bindRD(view.imgTipRank, RANK_DOT);
    RDBinder.bindRD(view.imgTipGoods, SysRef.shopManager.getShopRD(Shop.FOR_WINS));
    // When the rest is over the listener passes an empty text, which `showRefresh` takes as the
    // sign to free the button. The call below sets that same state before the first count.
    this.refreshRest.timerListener = (left, seconds) => this.showRefresh(left ? seconds : '');
    this.showRefresh('');
  }

  override afterOpen(): void {
    this.view.tabArena.selectedIndex = Tab.CHALLENGE;
    // brings other rivals, so never while he is choosing among them
    this.query(QueryType.REQ_UI_INFO);
  }

  override afterClose(): void {
    this.view.tabArena.selectedIndex = Tab.CHALLENGE;
    this.strip.hidePreview();
    // Stops the countdown that `showSeason` has started in this window's name.
    TimerServer.stopDown(this);
  }

  /**
   * Turning to the ranking just sends the query, and its page opens in `showRanking` when the list
   * has come. Turning away closes that page, which sits inside `boxRank`.
   */
  private turnPage(tab: number): void {
    const { boxContent, boxRank } = this.view;
    boxContent.visible = tab === Tab.CHALLENGE;
    boxRank.visible = tab === Tab.RANKING;
    if (tab === Tab.RANKING) this.query(QueryType.REQ_RANK_INFO);
    else ArenaRankPanel.getMe().closeMe();
  }

  override draw(): void {
    const { view, arenaInfo } = this;
    view.labItemCnt.text = StrTools.getCurrencyStr(this.tickets);
    view.boxMyHead.dataSource = myFace();
    // Tickets and his own head don't need the arena's info. The rest waits for the first answer,
    // and `takeInfo` then draws again.
    if (!arenaInfo) return;
    const { rankindex, racepoint, targets } = arenaInfo;
    view.labMyRank.text = rankindex >= 0 ? rankindex : StrTools.toStr(Text.UNRANKED);
    view.labMyScore.text = racepoint;
    view.labSucCnt.text = this.sucCount;
    view.labFree.text = this.freeLeft;
    // Sorted as a copy, with the most points on top, so the stored info keeps the order of the
    // message.
    view.listChaPlayer.array = targets.toSorted((a, b) => b.racepoint - a.racepoint).map((one) => this.rivalOf(one));
    this.strip.show(this.chests, this.FightTime);
    this.showSeason();
    // Shows whether battles will really be skipped, not what he has wished for: while a refusal
    // stands the box is unticked and gray.
    view.checkSkip.selected = this.skip;
    view.checkSkip.gray = this.skipRefusal !== undefined;
  }

  /** On a tall phone their rows are higher and stand further apart, so that nothing stays empty below them. */
  private spreadRivals(makeCell: () => Sprite): void {
    const { listChaPlayer } = this.view;
    // One gap is added because the last row needs none below it. A list 692 high gives (692 + 8) /
    // 5 = 140 a row: 132 for the cell and 8 between. One 992 high gives 200: the cell stops at
    // 150, and 50 go between the rows.
    const share = Math.floor((listChaPlayer.height + Row.GAP) / Row.COUNT);
    const height = Math.min(Row.HIGHEST, share - Row.GAP);
    listChaPlayer.spaceY = share - height;
    listChaPlayer.makeCell = () => Object.assign(makeCell(), { height });
  }

  private rivalOf(target: pbFightTarget): Rival {
    // Without an `onlyid` the target is a robot, whose row supplies head, level and power. If that
    // row is missing, the target's own level and power are used, and 0 for the head.
    const { onlyid, botid, lev, fightscore, simpledisplayinfo: look } = target;
    const robot = onlyid ? undefined : this.getRobotInfo(botid);
    // A player's power is that of his defence formation; if that is absent or 0, the target's
    // general `fightscore` takes its place.
    return {
      target,
      face: look && onlyid ? faceOf(look) : { id: onlyid, head: robot?.head ?? 0 },
      level: robot?.lev ?? lev,
      power: Number(robot?.fightscore ?? (look?.fightscore[FmtType.HUNT_DEF] || fightscore)),
      leftTime: this.freeLeft,
    };
  }

  private showSeason(): void {
    const { seasonEnd } = this;
    const { labTime, labDay, labLeftDay } = this.view;
    TimerServer.countDown(seasonEnd, this, labTime, null, '[day]天[hh]时[mm]分');
    labTime.parent!.visible = labLeftDay.visible = seasonEnd > 0;
    // The moment before the end keeps the last date inside the season. One that ends at 00:00 on
    // the 8th gives 23:59:50 on the 7th, and 518,400 seconds earlier lies the 1st, so the label
    // runs from the 1st to the 7th.
    const end = seasonEnd - SEASON.beforeEnd;
    const dates = [end - SEASON.seconds, end].map((moment) =>
      TimerServer.formatByMiniSec('[momo].[dd]', moment * 1000),
    );
    labDay.text = seasonEnd ? dates.join('-') : StrTools.toStr(Text.OVER);
    labLeftDay.text = `${SEASON.days}天`;
  }

  /**
   * An empty text means that no rest is running: the button is free and gets its usual label back.
   * Otherwise the seconds are the label.
   */
  private showRefresh(seconds: string): void {
    const { btnRefresh } = this.view;
    btnRefresh.disabled = seconds !== '';
    btnRefresh.label = seconds || '换一批';
  }

  private toggleSkip(): void {
    const refusal = this.skipRefusal;
    if (refusal) SendMsgTools.message(refusal);
    else this.wantsSkip = !this.wantsSkip;
    // Set after a refusal too, when `wantsSkip` hasn't changed, so that the box agrees with `skip`
    // whatever the tap did to it.
    this.view.checkSkip.selected = this.skip;
  }

  /**
   * A challenge that lacks tickets passes its own sending as `whenBought`; the button beside the
   * count passes nothing.
   */
  private offerTickets(whenBought?: () => void): void {
    GoodTips.getMe().openByID(this.getGpV(ArenaGp.TICKET_GOODS), whenBought);
  }

  // ---- what it sends ----

  query(querytype: number): void {
    // For queries that consist of their type alone. Those with further fields, or with an answer
    // to wait for, go through `request`.
    this.sendRpcNotice(ArenaCmd.REQ_ARENA_INFO, { querytype });
  }

  private refreshRivals(): void {
    this.request(ArenaCmd.REQ_ARENA_INFO, OTHER_RIVALS, ArenaCmd.RET_ARENA_INFO);
    // The rest begins with the sending, not with the answer, so a refresh that fails costs it as
    // well.
    this.refreshRest.startCount(REFRESH_REST);
  }

  /** The last challenge has yet to be told, or shown. Whoever skips battles could go on, and the next result would hide it. */
  private awaitsResult(): boolean {
    // Covers a challenge from end to end: the request under way, the fight whose result is
    // pending, and the result panel that is about to appear.
    const isAsked = this.isOnItsWay(ArenaCmd.REQ_ARENA_INFO, { querytype: QueryType.REQ_FIGHT });
    return isAsked || SysRef.combatChlgManager.awaitsResult || ArenaRetPanel.getMe().isComing;
  }

  challenge({ name, onlyid, botid }: pbFightTarget): void {
    // A robot is named by its `botid`, a player by the low bits of his id. `| 0` makes those a
    // signed 32-bit number: 3,000,000,000 would be sent as -1,294,967,296.
    const query = { querytype: QueryType.REQ_FIGHT, name, onlyid, parm1: onlyid ? lowBits(onlyid) | 0 : botid };
    // Kept as a function so that it can run at once or be handed to the offer of tickets.
    const send = () => this.request(ArenaCmd.REQ_ARENA_INFO, query, ArenaCmd.RET_FIGHT);
    // who has asked for other rivals chooses among those
    if (this.awaitsResult() || this.isOnItsWay(ArenaCmd.REQ_ARENA_INFO, OTHER_RIVALS)) return;
    if (this.enough) send();
    else this.offerTickets(send);
  }

  like({ onlyid, botid = 0 }: { onlyid?: Id; botid?: number }): void {
    // A robot has no `onlyid`, so its `botid` travels in that field. The ranking identifies its
    // rows in the same way, which lets the answer find the liked one.
    const query = { querytype: QueryType.REQ_WORSHIP, onlyid: onlyid || botid };
    this.request(ArenaCmd.REQ_ARENA_INFO, query, ArenaCmd.RET_WORSHIP);
  }

  /** Opens the first chest that is due. */
  reqRwd(): void {
    // Takes the first in the order of `chests`; any others that are due need another call. With
    // none due nothing is sent.
    const parm1 = this.chests.find(isDue)?.tpl.id;
    if (parm1) this.request(ArenaCmd.REQ_ARENA_INFO, { querytype: QueryType.REQ_BOX_RWD, parm1 }, ArenaCmd.RET_BOX_RWD);
  }
}
