/*
 * Runs the contest: it takes the server's messages, keeps the state that the other windows ask
 * for, and shows one page of mines. `reqMainUI` asks for the player's mines and the current page;
 * `takePage` stores the answer, brings the detail window up to date and redraws. Answers that open
 * a window are announced with `want` and recognised with `takeWanted`; without that they merely
 * refresh a list. Two countdowns and `yieldTicker` run while it is open, and `afterClose` has to
 * end all three.
 */
import { clock } from '#engine';
import type {
  AnswerId,
  Partly,
  pbDragonVeinCompeteReturnFight,
  pbDragonVeinLockHeros,
  pbDragonVeinRetrunMainUI,
  pbDragonVeinReturnDetail,
  pbDragonVeinReturnMyCopyHeros,
  pbQueryDragonVein,
  pbSyncChampionTimecoutdown,
  stBaseItemInfo,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { longmai1UI } from '#ui/longmai1UI';
import { SysRef } from '../../SysRef.ts';
import { Countdown } from '../activity/base/Countdown.ts';
import { ActivityRankPanel } from '../activity/rank/ActivityRankPanel.ts';
import { Card } from '../card/cardBase/Card.ts';
import { ChapionShipCmd, CountdownType } from '../chapionship/ChapionShipCmd.ts';
import { RESTING } from '../crossServer/funTimes.ts';
import { FuncOpenManager } from '../funcOpen/FuncOpenManager.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { GameAction } from '../Others/GameAction.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { RankID } from '../rank/RankID.ts';
import { RankType } from '../rank/RankType.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { CoinType } from '../shop/CoinType.ts';
import { ShopID } from '../shop/ShopCmd.ts';
import { DragonVeinBookPanel } from './book/DragonVeinBookPanel.ts';
import { DragonVeinBuffSelectPanel } from './buff/DragonVeinBuffSelectPanel.ts';
import { DragonVeinCmd, DragonVeinCode, MineParam, DragonVeinQueryType as Query } from './DragonVeinCmd.ts';
import { DragonVeinData } from './DragonVeinData.ts';
import { DragonVeinDetailPanel } from './DragonVeinDetailPanel.ts';
import { DragonVeinEnterPanel } from './DragonVeinEnterPanel.ts';
import { DragonVeinPioneerPanel } from './DragonVeinPioneerPanel.ts';
import { DragonVeinSeasonPanel } from './DragonVeinSeasonPanel.ts';
import { DragonVeinVacantPanel } from './DragonVeinVacantPanel.ts';
import { MineDot } from './mineDots.ts';
import { STAGE_NAMES, stageAt, stageEndAt } from './mineRules.ts';
import { ATLAS, holderOf, type Mine, param, progressOf, rowOf, yieldTicker } from './mineView.ts';
import { DragonVeinRecordPanel } from './record/DragonVeinRecordPanel.ts';

const Text = { DAYS_LEFT: 386, OVER: 1259, HELP: 1484 };
const CLOCK = '[hh]:[mm]:[ss]';
/**
 * From this much time left, the season's end is given in days.
 */
const DAY_MS = 86_400_000;
/**
 * Milliseconds after a countdown's end, so that the server's time has passed the boundary when the
 * stage is read again.
 */
const NEXT_STAGE_AFTER = 1000;
const TO_THE_HUB = 55;
/** Refusals which say that a mine has changed hands since it was shown. */
const OUT_OF_DATE = [DragonVeinCode.GUARD_TURN, DragonVeinCode.IS_MINES, DragonVeinCode.IS_NOT_MINES];

/** The contest for the mines: a page of ten of them, and the ways to all else that belongs to it. */
export class DragonVeinManager extends ManagerBase<longmai1UI> {
  /** The copies of the player's heroes that the server keeps for the contest. */
  cards: readonly Card[] = [];
  /** What the last attack has brought. */
  chlgRwds: readonly stBaseItemInfo[] = [];

  /**
   * Group and page both count from 1; arrays and tabs count from 0.
   */
  private group = 1;
  private page = 1;
  /**
   * The last answer for a page, undefined before the first. The getters below then give 0 or an
   * empty list.
   */
  private told?: pbDragonVeinRetrunMainUI;
  private mines: readonly Mine[] = [];
  /**
   * Stays false until the server sends a countdown above 0.
   */
  private isRunning = false;
  /** The player's, wherever they lie. */
  private own: readonly Mine[] = [];
  private readonly seasonTime = new Countdown((ms) => this.showSeasonTime(ms));
  private readonly stageTime = new Countdown((ms) => this.showStageTime(ms));

  constructor() {
    super(longmai1UI, { atlas: ATLAS, funcId: FunID.DRAGON_VEIN, friends: () => [SysRef.csManager] });
  }

  override initManager(): void {
    const lists = DragonVeinVacantPanel.getMe();
    const pioneers = DragonVeinPioneerPanel.getMe();
    DragonVeinBookPanel.getMe();
    FuncOpenManager.bindGuideOtherCond(FunID.DRAGON_VEIN, () => this.getIsFunOpen());

    this.listen(ChapionShipCmd.ACT_OPEN, this.takeCountdown);
    this.listen(DragonVeinCmd.RET_MAIN_UI, this.takePage);
    // The search button announces its wish and gets the window opened; a bare `search()` updates
    // what was found.
    this.listen(DragonVeinCmd.RET_VACANT_RESULT, (data) => {
      if (this.takeWanted(DragonVeinCmd.RET_VACANT_RESULT)) lists.open({ data });
      else lists.updateFound(data.mineinfos);
    });
    this.listen(DragonVeinCmd.RET_MY_MINES, (data) => {
      // Stored in either case, since `isFull` and `checkOwn` go by it. `reqMainUI` asks for this
      // list without `want`, so that answer opens nothing.
      this.own = data.mineinfos;
      if (this.takeWanted(DragonVeinCmd.RET_MY_MINES)) lists.open({ data, isMy: true });
      else lists.updateOwn(data.mineinfos);
    });
    this.listen(DragonVeinCmd.RET_KAITUOZHE, (reply) =>
      pioneers.takeInfo(reply, this.takeWanted(DragonVeinCmd.RET_KAITUOZHE)),
    );
    this.listen(DragonVeinCmd.RET_DETAIL, this.takeDetail);
    this.listen(DragonVeinCmd.RET_COMPETE, this.takeFight);
    this.listen(DragonVeinCmd.RET_MY_COPY_HEROS, this.takeHeroes);
    this.listen(DragonVeinCmd.RET_LOCK_HEROS, this.takeLocks);
    this.listen(UINotice.UPDATE_WEALTH, () => this.isOpen && this.showWealth());
    // by then others hold the mines, or a new season has emptied them
    this.onResult(DragonVeinCmd.REQ_DRAGON_VEIN, OUT_OF_DATE, () => {
      // The editor holds a mine whose holder is out of date, so it goes along with the windows
      // before the page is asked for again.
      SysRef.dragonVeinFormat.closeMe();
      this.closeMines();
      this.reqMainUI();
    });
  }

  // ---- what it hears ----

  private takeCountdown({ nType, nCoutdownval }: pbSyncChampionTimecoutdown): void {
    // The same message carries the countdowns of other events.
    if (nType !== CountdownType.ET_DRAGONMINE) return;
    this.isRunning = nCoutdownval > 0;
    DragonVeinPioneerPanel.getMe().checkTip();
    DragonVeinBookPanel.getMe().checkTip();
    if (this.isRunning) SysRef.funcopenManager.checkAllSysOpenState();
    else if (this.isOpen) {
      // Only a player who is looking at the contest is sent away when it ends.
      this.closeWithAbove('赛季已结束');
      GameAction.backTo(TO_THE_HUB);
    }
  }

  private takePage(told: pbDragonVeinRetrunMainUI): void {
    this.told = told;
    // he may have turned the page since he asked for these
    if (told.mineinfos.some(({ mineId }) => this.mineIds.includes(mineId))) this.mines = told.mineinfos;
    const detail = DragonVeinDetailPanel.getMe();
    // Done even if the page has been turned, because the detail window may show a mine that isn't
    // on the current page.
    for (const mine of told.mineinfos) detail.updateBuff(mine);
    // After the updates: a lost mine on this page has been offered with its new holder by now,
    // while one on another page still counts as the player's and is closed.
    detail.checkOwn(this.own);
    this.redraw();
  }

  private takeDetail({ info }: pbDragonVeinReturnDetail): void {
    // The page is asked for even if the answer holds no mine.
    this.reqMainUI();
    if (!info) return;
    DragonVeinDetailPanel.getMe().updateBuff(info);
    DragonVeinVacantPanel.getMe().updateMine(info);
  }

  private takeFight({ prizes, fightresult }: pbDragonVeinCompeteReturnFight): void {
    // Stored before `showAttack`, which shows the prizes at once if no battle was fought.
    this.chlgRwds = prizes;
    this.closeMines();
    SysRef.dragonVeinField.showAttack(fightresult);
  }

  private takeHeroes({ cards }: pbDragonVeinReturnMyCopyHeros): void {
    const maxVal = param(MineParam.ACTION_POINTS);
    // Entries without `info` are dropped. Each hero begins without assisting, and all share the
    // same maximum of action points.
    this.cards = cards.flatMap(({ info, lock, resVal }) =>
      info ? Object.assign(new Card(info), { draVein: { lock, resVal, maxVal, assist: false } }) : [],
    );
  }

  private takeLocks({ cards }: pbDragonVeinLockHeros): void {
    // True for a hero who was locked and is now reported free. It has to be asked before the loop
    // below overwrites the old locks.
    const isBack = ({ OnlyID, draVein }: Card) =>
      draVein!.lock && cards.some(({ info, lock }) => info?.cardonlyid === OnlyID && !lock);
    // a mine is full or has been taken
    if (this.cards.some(isBack)) this.lookAgain();
    // Changed in place, because the editor and the assist marks work on these same cards. Heroes
    // whom the message doesn't name stay as they are.
    for (const { OnlyID, draVein } of this.cards) {
      const changed = cards.find(({ info }) => info?.cardonlyid === OnlyID);
      if (changed) Object.assign(draVein!, { lock: changed.lock, resVal: changed.resVal });
    }
    // guards come home, and action points come back, also while heroes are being picked
    SysRef.dragonVeinFormat.heroesChanged();
    // Redrawn after the cards have their new locks and points.
    DragonVeinBuffSelectPanel.getMe().redraw();
  }

  // ---- what its other panels ask ----

  getIsFunOpen(): boolean {
    return this.isRunning && SysRef.funcopenManager.sysAvailable(FunID.DRAGON_VEIN);
  }

  /** 0 while the season's free addition is still there. */
  getFreeAddition(): number {
    return this.told?.parm1 ?? 0;
  }

  /** It is on its way to one of his mines: for the others nobody shall read that it costs nothing. */
  useFreeAddition(): void {
    // Holds until the next answer for a page replaces `told`.
    if (this.told) this.told.parm1 = 1;
  }

  getTheseasonEnd(): number {
    // The 0 before the first answer also keeps `lookAgain` from asking.
    return this.told?.theseasonEnd ?? 0;
  }

  /** Whether he holds as many mines as anybody may. */
  get isFull(): boolean {
    // Counts mines of every group, and none before the first list has come.
    return this.own.length >= param(MineParam.MOST_MINES);
  }

  getTheEmenys(): readonly Id[] {
    return this.told?.TheEmenys ?? [];
  }

  // ---- what it shows ----

  /** Another group begins at its first page. */
  openPanel(group: number): void {
    // The same group keeps its page and mines. For another one the mines are emptied, so `draw`
    // takes the group's name from the table until the answer comes.
    if (group !== this.group) {
      this.group = group;
      this.page = 1;
      this.mines = [];
    }
    this.leadHere();
  }

  override beforeOpen(): boolean {
    // The battle is asked about first; if it prevents the opening, the message about the season
    // isn't shown.
    return !SysRef.dragonVeinField.openByCombating() && this.isInSeason();
  }

  /** Links lead here also between two seasons, and a battle may outlast its own. */
  isInSeason(): boolean {
    if (!this.isRunning) SendMsgTools.message(`龙脉争夺${RESTING[FunID.DRAGON_VEIN]}`);
    return this.isRunning;
  }

  override initPanel(): void {
    const { view } = this;
    // The page is read at the tap, so one handler serves from whatever page is open.
    const turnBy = (pages: number) => () => this.turnTo(this.page + pages);
    view.tabPage.on('change', this, (tab: number) => this.turnTo(tab + 1));
    view.btnPrev.on('tap', this, turnBy(-1));
    view.btnNext.on('tap', this, turnBy(1));
    view.tabDragonVein.on('change', this, this.goTo);
    view.labGroupName.on('tap', this, () => DragonVeinEnterPanel.getMe().openMe());
    view.labFightStage.on('tap', this, () => DragonVeinSeasonPanel.getMe().openMe());
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    view.btnSearch.on('tap', this, () => {
      // Announced before the search goes out, so its answer opens the window.
      this.want(DragonVeinCmd.RET_VACANT_RESULT);
      this.search();
    });
    view.btnClose.on('tap', this, () => GameAction.backTo(TO_THE_HUB));
    RDBinder.bindRD(view.imgTipPioneer, MineDot.PIONEER);
    RDBinder.bindRD(view.imgTipBook, MineDot.BOOK);
  }

  private get pages() {
    return DragonVeinData.getDragonVeinTplByGroup(this.group);
  }

  /** On the page that he has turned to. */
  private get mineIds(): number[] {
    // A page that the table doesn't have gives an empty list.
    return this.pages[this.page - 1]?.map(({ id }) => id) ?? [];
  }

  override draw(): void {
    const { view, page, pages, mines } = this;
    // `join` puts commas between them: two pages give `第1层,第2层`.
    const labels = pages.map((_, i) => `第${i + 1}层`).join();
    if (view.tabPage.labels !== labels) view.tabPage.labels = labels;
    // Should this fire `change`, `turnTo` stops there, as the page is already the current one.
    view.tabPage.selectedIndex = page - 1;
    view.btnPrev.visible = page > 1;
    view.btnNext.visible = page < pages.length;
    view.labGroupName.text = (mines[0] ? rowOf(mines[0]) : pages[0]?.[0])?.groupName ?? '';
    const { box0, box1, box2, box3, box4, box5, box6, box7, box8, box9 } = view;
    // The boxes take the mines in the order of the answer; a box without a mine gets undefined.
    for (const [i, box] of [box0, box1, box2, box3, box4, box5, box6, box7, box8, box9].entries())
      box.dataSource = mines[i];
    this.showWealth();
    this.showStage();
    // Before the first answer there is no end to count down to.
    if (this.told) this.seasonTime.start(this.told.theseasonEnd);
  }

  private showWealth(): void {
    this.view.labNum1.text = StrTools.getCurrencyStr(CoinType.getCoinNum(CoinType.DOMAIN));
    this.view.labNum2.text = StrTools.getCurrencyStr(CoinType.getCoinNum(CoinType.YB));
  }

  private showStage(): void {
    this.view.labFightStage.text = STAGE_NAMES[stageAt(serverTime(), param)];
    // the last truce ends with the season
    const ends = [stageEndAt(serverTime(), param), this.told?.theseasonEnd ?? 0].filter((end) => end > serverTime());
    // The nearer end counts: at time 100, with the stage ending at 160 and the season at 130, it
    // runs to 130. Ends already past, and the 0 of an unknown season, were filtered out.
    this.stageTime.start(Math.min(...ends));
  }

  private showStageTime(ms: number): void {
    this.view.labStageTime.text = ms > 0 ? TimerServer.formatByMiniSec(CLOCK, ms, true) : '0';
    // `showStage` then reads the new stage and starts the countdown again, which leads from one
    // stage to the next.
    if (ms <= 0) clock.once(NEXT_STAGE_AFTER, this, this.showStage);
  }

  private showSeasonTime(ms: number): void {
    // With 86,399,999 ms left the clock is shown, with 86,400,000 the text for days.
    const format = ms < DAY_MS ? CLOCK : StrTools.toStr(Text.DAYS_LEFT);
    this.view.labSeasonTime.text = ms > 0 ? TimerServer.formatByMiniSec(format, ms, true) : StrTools.toStr(Text.OVER);
  }

  override afterOpen(): void {
    yieldTicker.join(this, () => this.minutePassed());
  }

  override askServer(): void {
    this.reqMainUI();
  }

  override afterClose(): void {
    yieldTicker.leave(this);
    this.seasonTime.stop();
    this.stageTime.stop();
    // A stage change may be waiting in its one second of delay; it would start the countdown again
    // after the closing.
    clock.cancel(this, this.showStage);
    this.closeMines();
    DragonVeinPioneerPanel.getMe().closeMe();
    DragonVeinBookPanel.getMe().closeMe();
  }

  /** Closes whatever shows mines as they were when it opened. */
  private closeMines(): void {
    // Used when the manager closes, when a fight is answered and when a refusal shows that the
    // mines are out of date.
    DragonVeinBuffSelectPanel.getMe().closeMe();
    DragonVeinDetailPanel.getMe().closeMe();
    DragonVeinVacantPanel.getMe().closeMe();
    DragonVeinRecordPanel.getMe().closeMe();
  }

  /** Who has dug a mine for as long as he may leaves it, and others may be there by now. */
  private minutePassed(): void {
    this.redraw();
    // Free mines are passed over; a held one counts once its share has reached 1.
    if (this.mines.some((mine) => holderOf(mine) && progressOf(mine).share === 1)) this.lookAgain();
  }

  /** The end of a season sends all guards home, too, but there is nothing left to see. */
  private lookAgain(): void {
    if (this.isOpen && serverTime() < this.getTheseasonEnd()) this.reqMainUI();
  }

  private turnTo(page: number): void {
    // Also stops at both ends: from page 1, back leads to page 0, for which `pages[-1]` is
    // undefined.
    if (page === this.page || !this.pages[page - 1]) return;
    // Has to precede the request, which takes its mine ids from the current page, as does the
    // check in `takePage`.
    this.page = page;
    this.redraw();
    this.reqMainUI();
  }

  /** The tab is let go at once, so it answers again whatever becomes of what it opens. */
  private goTo(tab: number): void {
    // In the order of the tabs: tab 0 asks for the pioneers, tab 5 opens the shop.
    const ways = [
      () => this.askToSee(Query.QT_KAITUOZHE, DragonVeinCmd.RET_KAITUOZHE),
      () => this.askToSee(Query.QT_MY, DragonVeinCmd.RET_MY_MINES),
      () => DragonVeinRecordPanel.getMe().openMe(),
      () => {
        this.ask({ querytype: Query.QT_BOOK });
        DragonVeinBookPanel.getMe().openMe();
      },
      () => {
        const prizes = RankType.getRankRwdByRankType(RankID.DRAGON_VEIN);
        // Stands at 0 until a page has been answered.
        const myRes = Number(this.told?.myRes ?? 0);
        ActivityRankPanel.getMe().openByType(RankID.DRAGON_VEIN, myRes, '龙玉', true, false, prizes);
      },
      () => SysRef.shopManager.openByShopID(ShopID.DRAGON_VEIN),
    ];
    // `clearState` sets -1, and a `change` from that must not open anything.
    if (tab < 0) return;
    this.clearState();
    ways[tab]?.();
  }

  clearState(): void {
    // There is no tab to reset before the window has been built.
    if (this._uiInited) this.view.tabDragonVein.selectedIndex = -1;
  }

  // ---- what it sends ----

  ask(query: Partly<pbQueryDragonVein>): void {
    // Sent as a notice; the answers arrive through the listeners of `initManager`.
    this.sendRpcNotice(DragonVeinCmd.REQ_DRAGON_VEIN, query);
  }

  /** Looks for mines that nobody holds. */
  search(): void {
    this.ask({ querytype: Query.QT_VACANT, parm1: this.group });
  }

  private askToSee(querytype: number, answer: AnswerId): void {
    // The wish comes before the question, so the listener finds it when the answer is there.
    this.want(answer);
    this.ask({ querytype });
  }

  reqMainUI(): void {
    // Asked first, so that with answers in the same order `own` is fresh when `takePage` hands it
    // to `checkOwn`.
    this.ask({ querytype: Query.QT_MY });
    this.ask({ querytype: Query.QT_UI, parm4: this.mineIds });
  }
}
