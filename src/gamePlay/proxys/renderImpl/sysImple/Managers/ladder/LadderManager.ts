/*
 * Keeps the player's view of the ladder and passes it on to the ladder's panels. Requests go out
 * through `ask` and `request`; the answers reach the listeners set in `initManager`, which replace
 * the stored state, redraw the panels and recheck the red dots. The answer to a challenge waits in
 * `fightResult` until `showResult`, which runs at once or after `SysRef.ladderField` has played
 * the battles. The season push decides through `isInSeason` whether the screen may open at all.
 */
import { clock } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import type {
  pbFormationTeam,
  pbFullDataFormationTeam,
  pbHeroInfo,
  pbQueryTianTiFightRet,
  pbRepeatedRecs,
  pbTianTiBuyTimeRet,
  pbTianTiThumbRet,
  pbTiantiRankList,
  pbTiantiRecords,
  pbTiantiReturnTeams,
  pbTiantiTimeUpdate,
  pbTiantiUI,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { kuafujingjiUI } from '#ui/kuafujingjiUI';
import { MyLogicData } from '../../../MyLogicData.ts';
import { SysRef } from '../../SysRef.ts';
import { ArenaCmd } from '../arena/ArenaCmd.ts';
import { asDefence } from '../card/format/teamSets.ts';
import { setFunTime } from '../crossServer/funTimes.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { RankType } from '../rank/RankType.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType, RDType } from '../redDot/RDType.ts';
import { CoinType } from '../shop/CoinType.ts';
import { tellShortage } from '../shop/money.ts';
import { ShopID } from '../shop/ShopCmd.ts';
import { countDownTo, isAvailable, leadBackToHub, onSeasonPush } from './epic.ts';
import { BuyCode, ChaCode, InfoCode, LadderCmd, NoticeType, RecordType, VoteCode } from './LadderCmd.ts';
import { LadderOrderPanel } from './LadderOrderPanel.ts';
import { LadderRetPanel, type SeriesResult } from './LadderRetPanel.ts';
import {
  challengesLeft,
  hasWonSeries,
  LadderParam,
  likesLeft,
  mayJoin,
  NO_COUNTS,
  priceOf,
  purchasesLeft,
  TEAMARR,
} from './ladderRules.ts';
import { LadderRankPanel } from './rank/LadderRankPanel.ts';
import { LadderReportPanel } from './report/LadderReportPanel.ts';
import { isMe } from './rivals.ts';

const Text = { SAVED: 102, HELP: 1334, ASK_QUICK: 1712 };
const Dot = { FIGHT: genType(FunID.LADDER, 0, 0), RANKING: genType(FunID.LADDER, 0, 1) };
/** In ms. */
const Wait = { FOR_RANK: 300, REFRESH: 5000 };
const QUESTION = { colour: '#bebebe', size: 28 };

/**
 * Ascending, so that place 1 comes first. `toSorted` copies, which leaves the array of the message
 * as it came.
 */
const byRank = (heroes: readonly pbHeroInfo[]) => heroes.toSorted((a, b) => a.therank - b.therank);
/**
 * As text, because the day is saved and compared in that form for the ranking's red dot.
 */
const today = () => String(MyLogicData.data?.openSrvDay);

/** The ladder across the servers: the arena's best take each other's rungs, with three teams a side. */
export class LadderManager extends ManagerBase<kuafujingjiUI> {
  attackTeams: readonly pbFormationTeam[] = [];
  emenyTeams: readonly pbFullDataFormationTeam[] = [];
  /** 0 and -1 are none; unknown until it has come. */
  myRank?: number;
  /** From its answer until it has been shown. */
  fightResult?: SeriesResult;

  /**
   * Replaced as a whole and not changed in place, since `NO_COUNTS` is a shared object.
   */
  private counts = NO_COUNTS;
  /**
   * Undefined until the first full answer, which keeps both red dots dark. An empty list already
   * counts as known.
   */
  private rivals?: readonly pbHeroInfo[];
  private ranking: readonly pbHeroInfo[] = [];
  /** By `RecordType`, as soon as they have come. The answer doesn't say which was asked for. */
  private readonly reports: (readonly pbTiantiRecords[])[] = [];
  /**
   * Set by the callback that `reqRecords` hands to `request`, and read by `refreshRecord` as the
   * index under which the answer is filed.
   */
  private recordType: number = RecordType.MINE;
  /**
   * False while the pushed seconds are 0; then the screen refuses to open and neither red dot
   * lights.
   */
  private isInSeason = false;
  /**
   * A moment of server time, not a duration: `refreshPanel` adds the seconds left to the time of
   * the answer. While it is 0, `countDownTo` shows an empty label.
   */
  private seasonEnd = 0;
  private nextRefresh = 0;
  /**
   * An arrow function, so that `getGpV` keeps its `this` when the functions of `ladderRules.ts`
   * call it.
   */
  private readonly parameter = (id: number) => this.getGpV(id);

  constructor() {
    super(kuafujingjiUI, { funcId: FunID.LADDER, friends: () => [SysRef.csManager], forToday: true });
  }

  override initManager(): void {
    this.listen(LadderCmd.RET_INFO, this.refreshPanel);
    this.listen(LadderCmd.RET_CNT, this.updateCnt);
    this.listen(LadderCmd.RET_CHA, this.handleResult);
    this.listen(LadderCmd.RET_RANK, this.takeRanking);
    this.listen(LadderCmd.RET_RECS, this.refreshRecord);
    this.listen(LadderCmd.RET_BUYTIME, this.takePurchase);
    this.listen(LadderCmd.RET_VOTE, this.takeLike);
    this.listen(LadderCmd.RET_TEAMS, (teams) => {
      SendMsgTools.msgByID(Text.SAVED);
      this.takeTeams(teams);
    });
    // The second callback sets `isInSeason`, and `onSeasonPush` runs it before the first, which it
    // puts off with `clock.later`. So the question whether to ask already sees the new season.
    onSeasonPush(
      this,
      FunID.LADDER,
      () => this.isInSeason && this.reqMainUI(),
      (seconds) => this.checkTimeOpen(seconds),
    );

    // What both dots need. Without the test of `rivals`, the zeros of `NO_COUNTS` would pass for a
    // day without any challenge fought and could light the fight dot before the real counts have
    // come.
    const isKnown = () => this.isInSeason && this.rivals !== undefined && isAvailable(FunID.LADDER);
    RDBinder.watch(this, Dot.FIGHT, () => isKnown() && this.canJoin && this.canFight > 0);
    // `canJoin` rests on the arena rank, so news from the arena must refresh the panels and the
    // fight dot too.
    this.listen(ArenaCmd.RET_ARENA_INFO, this.changed);
    // Lit until the ranking has been opened on this day: `openRanking` saves the day, and the two
    // texts are then equal.
    RDBinder.watch(
      this,
      Dot.RANKING,
      () => isKnown() && LoginInfo.savedData.getSaveData(SaveDataEnum.LADDER) !== today(),
    );
    RDBinder.lightAlso(Dot.FIGHT, RDType.EPIC);
  }

  // ---- what others ask ----

  /** The challenges that are left today. */
  get canFight(): number {
    // Free and bought challenges less those fought, but not below 0: with 5 free, 2 bought and 6
    // fought, 1 is left.
    return challengesLeft(this.counts, this.parameter);
  }

  get canBuy(): boolean {
    return purchasesLeft(this.counts, this.parameter) > 0;
  }

  get canVote(): boolean {
    return likesLeft(this.counts, this.parameter) > 0;
  }

  get canJoin(): boolean {
    // The rank in the arena counts here, not `myRank` on the ladder. A rank of 0 or less is
    // refused; with a limit of 100, rank 100 may join and 101 may not.
    return mayJoin(SysRef.arenaManager.myrank, this.parameter);
  }

  // ---- what it hears ----

  private checkTimeOpen(seconds: number): void {
    this.isInSeason = seconds !== 0;
    // The dots depend on the flag that has just been set, so they must be judged anew when a
    // season begins or ends.
    RDBinder.recheck(this);
  }

  /**
   * Takes the whole state. `refreshRivals` waits for the same answer, so new rivals bring fresh
   * counts, teams and season time with them.
   */
  private refreshPanel(info: pbTiantiUI): void {
    // With any other code the state stays as it was, and `rivals` stays undefined if it has never
    // come.
    if (info.thecode !== InfoCode.DONE) return;
    this.seasonEnd = serverTime() + info.leftsecs;
    setFunTime(info.leftsecs, FunID.LADDER);
    // Counts that are missing here are set to zero, unlike in `updateCnt`, where they keep their
    // old value.
    this.counts = info.timeupdate ?? NO_COUNTS;
    this.rivals = byRank(info.targets);
    this.takeTeams(info);
    this.changed();
  }

  /**
   * Serves the full answer as well as the one to a saved line-up. Both attack and defence are
   * replaced each time, so the answer has to carry the two even if only one was saved.
   */
  private takeTeams({ attackTeams, emenyTeams }: Pick<pbTiantiReturnTeams, 'attackTeams' | 'emenyTeams'>): void {
    this.attackTeams = attackTeams;
    this.emenyTeams = emenyTeams;
    LadderOrderPanel.getMe().redraw();
    SysRef.formation.refreshListModule(FunID.LADDER);
  }

  /** A count that isn't told stays as it was. */
  private updateCnt(told: pbTiantiTimeUpdate | null): void {
    // A count of 0 is treated as not told and dropped before merging. With `fighttime` 3 held,
    // news of `fighttime` 0 and `fightbuytime` 2 leaves the 3 and sets the 2. Null changes
    // nothing. Going back to zero therefore takes a full answer in `refreshPanel`.
    const news = Object.entries(told ?? {}).filter(([, count]) => count);
    this.counts = { ...this.counts, ...Object.fromEntries(news) };
    this.changed();
  }

  private takePurchase({ thecode, retInfo }: pbTianTiBuyTimeRet): void {
    // Only a completed purchase brings new counts; the message is given for every code, refusals
    // included.
    if (thecode === BuyCode.DONE) this.updateCnt(retInfo);
    SendMsgTools.msgByOper(LadderCmd.RET_BUYTIME, thecode);
  }

  private takeRanking({ infos, rankval }: pbTiantiRankList): void {
    this.ranking = byRank(infos);
    this.myRank = rankval;
    // it is also asked for the player's own place alone, and then changes only what he has open
    LadderRankPanel.getMe().showMe(this.ranking, rankval, this.takeWanted(LadderCmd.RET_RANK));
    // The order panel and this screen both show `myRank`, which may have changed.
    LadderOrderPanel.getMe().redraw();
    this.redraw();
  }

  private takeLike({ thecode, targetonlyid, votetime }: pbTianTiThumbRet): void {
    if (thecode === VoteCode.DONE) {
      // The answer tells how many likes the player has used, but not the new total of the hero.
      // That is raised by 1 in a copy of his entry, so 7 becomes 8 without asking for the ranking
      // again.
      this.counts = { ...this.counts, votetime: Number(votetime) };
      this.ranking = this.ranking.map((one) =>
        one.display?.onlyId === targetonlyid ? { ...one, votes: Number(one.votes) + 1 } : one,
      );
      // False only redraws the panel and doesn't open it. A rank that hasn't come yet is passed as
      // 0, which stands for none.
      LadderRankPanel.getMe().showMe(this.ranking, this.myRank ?? 0, false);
    }
    SendMsgTools.msgByOper(LadderCmd.RET_VOTE, thecode);
  }

  private refreshRecord({ recs }: pbRepeatedRecs): void {
    this.reports[this.recordType] = recs;
    // Index 0 is taken as the player's own records and is empty until they come; `top` stays
    // undefined until index 1 has been filled.
    const [mine = [], top] = this.reports;
    const panel = LadderReportPanel.getMe();
    // it outlasts this screen at midnight, and those of the best are asked for only there: they don't open it again
    const opens = this.recordType === RecordType.MINE && this.isWhereAsked(LadderCmd.REQ_INFO);
    // An open panel takes records of either kind. A closed one opens only for the player's own,
    // and only if `isWhereAsked` agrees.
    if (opens || panel.isOpen) panel.showMe(mine, top, panel.isOpen);
    // who is beaten while he looks at the ladder hears of it only here
    if (this.isOpen) this.askServer();
  }

  /**
   * The code is reported in each case; then the ways part. `QUICK_DONE` shows the prizes,
   * `RANKS_CHANGED` fetches the state anew, and only `DONE` leads to a result. That one is shown
   * at once if the battles are skipped; otherwise this screen closes, `ladderField` gets the
   * fights, and its own `showResult` comes back to the one here.
   */
  private handleResult(answer: pbQueryTianTiFightRet): void {
    const { thecode, prizeitem, results } = answer;
    SendMsgTools.msgByOper(LadderCmd.RET_CHA, thecode);
    if (thecode === ChaCode.QUICK_DONE) ItemGetPanel.getMe().showPanel(prizeitem);
    // somebody else stands there by now
    if (thecode === ChaCode.RANKS_CHANGED) this.reqMainUI();
    if (thecode !== ChaCode.DONE) return;
    // Must be set before the branches below, because `showResult` reads it. Two won fights are
    // needed: `winside` values of 0, 1 and 0 count as two wins and one loss, so the series is won.
    this.fightResult = { ...answer, win: hasWonSeries(results) };
    // A single fight without its `fightresult` is enough to skip the playing of the whole series.
    if (LadderOrderPanel.getMe().skip || results.some(({ fightresult }) => !fightresult)) {
      this.showResult();
      // his new rivals are there by the time that he has read it
      this.askServer();
    } else {
      this.closeMe();
      SysRef.ladderField.playerRec(results);
    }
  }

  /**
   * The order panel, this screen and the fight dot all depend on `canFight` and `canJoin`, so they
   * are brought up to date together.
   */
  private changed(): void {
    LadderOrderPanel.getMe().redraw();
    this.redraw();
    RDBinder.recheck(this);
  }

  // ---- what it shows ----

  override beforeOpen(): boolean {
    // When `openByCombating` returns true the ladder screen stays closed, and the season isn't
    // even looked at.
    if (SysRef.ladderField.openByCombating()) return false;
    if (!this.isInSeason) SendMsgTools.message('休赛中');
    return this.isInSeason;
  }

  override initPanel(): void {
    const { view } = this;
    leadBackToHub(view.btnClose);
    RDBinder.bindRD(view.imgTipVote, Dot.RANKING);
    view.btnBuyTime.on('tap', this, this.buyFightTime);
    view.btnRefresh.on('tap', this, this.refreshRivals);
    view.btnAuto.on('tap', this, this.offerQuickChallenge);
    view.btnEmbattle.on('tap', this, () => SysRef.formation.whenTold(FunID.LADDER, () => this.openDefendFmt()));
    view.btnRank.on('tap', this, this.openRanking);
    // This only asks. The report panel is opened by `refreshRecord` when the records come.
    view.btnReport.on('tap', this, () => this.reqRecords(RecordType.MINE));
    view.btnShop.on('tap', this, () => SysRef.shopManager.openByShopID(ShopID.FATE));
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
  }

  override afterClose(): void {
    // An end of 0 stops the countdown, which would otherwise go on writing to a label of the
    // closed screen.
    countDownTo(0, this.view.labTime2Over);
  }

  override draw(): void {
    const { view, counts, rivals } = this;
    // The screen may be drawn before the rivals have come; then each of the five boxes gets null.
    // It also gets null when there are fewer rivals than boxes.
    const shown = rivals?.slice(0, this.getGpV(LadderParam.RIVALS));
    for (const [i, box] of [view.box0, view.box1, view.box2, view.box3, view.box4].entries()) {
      box.dataSource = shown?.[i] ?? null;
    }
    RankType.setRankRes(this.myRank, view.labMyRank);
    view.labMyScore.text = counts.point;
    view.labFightTime.text = this.canFight;
    view.labBuyTime.text = `${purchasesLeft(counts, this.parameter)})`;
    // The tap handlers test the same conditions again and tell the player which one fails.
    view.btnAuto.gray = !this.canJoin || !this.canFight;
    view.btnBuyTime.gray = !this.canJoin || !this.canBuy;
    countDownTo(this.seasonEnd, view.labTime2Over, '已结束');
  }

  /**
   * Called from `handleResult` or, after the battles, from `ladderField`. The result is cleared
   * once it has been handed over, so a further call shows nothing.
   */
  showResult(): void {
    if (this.fightResult) LadderRetPanel.getMe().showPanel(this.fightResult);
    this.fightResult = undefined;
  }

  /** Who has asked for other rivals chooses among those. */
  prepareChallenge(rival: pbHeroInfo): void {
    if (this.isOnItsWay(LadderCmd.REQ_INFO, { querytype: NoticeType.REQ_RIVAL })) return;
    if (this.needJoined()) LadderOrderPanel.getMe().showPanel(rival);
  }

  openDefendFmt(): void {
    SysRef.specialFormat.openFormat(this.emenyTeams, true, {
      teamMax: TEAMARR,
      // The new defence isn't stored here: `takeTeams` replaces `emenyTeams` when `RET_TEAMS`
      // comes.
      reqSaveFunc: (teams) => {
        const body = { playeronlyid: LoginInfo.loginOnlyID, emenyTeams: asDefence(teams) };
        this.request(LadderCmd.REQ_EMENY_TEAMS, body, LadderCmd.RET_TEAMS);
      },
    });
  }

  /**
   * Tells the reason itself, so a caller that gets false only has to stop.
   */
  private needJoined(): boolean {
    if (!this.canJoin) SendMsgTools.message('竞技场排名不够');
    return this.canJoin;
  }

  // ---- what it sends ----

  reqMainUI(): void {
    this.ask(NoticeType.REQ_UI);
  }

  override askServer(): void {
    this.reqMainUI();
    // The player's place isn't read from the main answer, so it is asked for separately, 300 ms
    // later.
    clock.once(Wait.FOR_RANK, this, this.reqRank);
  }

  private reqRank(): void {
    this.ask(NoticeType.REQ_RANK);
  }

  private openRanking(): void {
    // Marks the coming answer as wanted, which makes `takeRanking` open the panel. The routine
    // request in `askServer` sets no such mark and only refreshes.
    this.want(LadderCmd.RET_RANK);
    this.reqRank();
    // Saving the day makes it equal to `today()`, so the recheck below puts the ranking dot out
    // until the day changes.
    LoginInfo.savedData.changeData([{ type: SaveDataEnum.LADDER, data: today() }]);
    RDBinder.recheck(this);
  }

  reqRecords(recordType: number): void {
    const query = { querytype: NoticeType.REQ_RECORD, parm1: recordType };
    this.request(LadderCmd.REQ_INFO, query, LadderCmd.RET_RECS, () => (this.recordType = recordType));
  }

  private refreshRivals(): void {
    // A refresh at 20000 sets the limit to 25000: a tap at 24999 is refused with a message, one at
    // 25000 goes through.
    if (clock.now < this.nextRefresh) {
      SendMsgTools.message('你的操作过于频繁，请稍后再试');
      return;
    }
    this.nextRefresh = clock.now + Wait.REFRESH;
    this.request(LadderCmd.REQ_INFO, { querytype: NoticeType.REQ_RIVAL }, LadderCmd.RET_INFO);
  }

  /**
   * The outcome is dealt with in `handleResult`; `done` is the caller's own callback, with which
   * the order panel closes itself.
   */
  challenge(parm3: Id, done: () => void): void {
    this.request(LadderCmd.REQ_INFO, { querytype: NoticeType.REQ_CHA, parm3 }, LadderCmd.RET_CHA, done);
  }

  private offerQuickChallenge(): void {
    if (!this.needJoined()) return;
    if (!this.canFight) SendMsgTools.message('挑战次数不足');
    else {
      MessageBox.showMsg(StrTools.formatHTMLById(Text.ASK_QUICK), () => {
        // The state is asked for only if the request has gone out. It is needed because
        // `handleResult` shows the prizes of a quick challenge but doesn't touch the counts.
        if (this.request(LadderCmd.REQ_INFO, { querytype: NoticeType.REQ_AUTO }, LadderCmd.RET_CHA)) this.reqMainUI();
      });
    }
  }

  buyFightTime(): void {
    // One object serves both the check and the sending, so `isOnItsWay` looks for the very request
    // that would be repeated.
    const order = { querytype: NoticeType.BUY_TIME };
    // each purchase raises the price of the next
    if (!this.needJoined() || this.isOnItsWay(LadderCmd.REQ_INFO, order)) return;
    if (!this.canBuy) {
      SendMsgTools.message('已达到最大购买次数');
      return;
    }
    // With a base price of 10, a rise of 10 and a top of 50, two purchases so far make the next
    // cost 30. It is taken from the counts before the question is asked, so the question names
    // this price.
    const price = priceOf(this.counts, this.parameter);
    if (tellShortage([{ type: CoinType.YB, value: price }])) return;
    const question = `是否花费${price}钻石购买1次跨服天梯挑战机会`;
    MessageBox.showMsg(StrTools.getHtmlStr(question, QUESTION.colour, QUESTION.size), () =>
      this.request(LadderCmd.REQ_INFO, order, LadderCmd.RET_BUYTIME),
    );
  }

  like(parm3: Id): void {
    // A tap on the player's own entry does nothing and gives no message.
    if (isMe(parm3)) return;
    if (!this.canVote) SendMsgTools.message('点赞次数不足');
    else this.request(LadderCmd.REQ_INFO, { querytype: NoticeType.REQ_VOTE, parm3 }, LadderCmd.RET_VOTE);
  }

  /**
   * Names no answer to wait for, unlike `request`; what comes back is taken by the listeners of
   * `initManager`.
   */
  private ask(querytype: number): void {
    this.sendRpcNotice(LadderCmd.REQ_INFO, { querytype });
  }
}
