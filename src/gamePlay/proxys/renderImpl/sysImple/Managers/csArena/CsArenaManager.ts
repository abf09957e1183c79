/*
 * Keeps the state of the cross-server arena and draws its main window from it. The listeners set
 * in initManager store what the server tells, and the window, the red dots and the other arena
 * panels read it from here. A challenge starts in prepareChallenge, comes back through
 * takeChallenge to CsArenaChaPanel, and ends in handleResult after the fight. That either shows
 * the result at once or closes the window and plays the battles, with `fightResult` kept until
 * CsArenaField calls showResult. Attack and defence teams are both saved through saveTeams and
 * come back in one message to takeTeams.
 */
import { clock } from '#engine';
import type {
  CommandId,
  pbCrossRaceReturnBoth,
  pbCrossRaceReturnFightResult,
  pbCrossRaceReturnTeams,
  pbFightTarget,
  pbFormationTeam,
  pbFullDataFormationTeam,
  RequestBody,
  stQueryRaceInfoRet,
} from '#game/kyr/netconnection/command';
import { weekdayOf } from '#game/kyr/render/sysTools/calendar';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerCountMode, TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { kuafuPKUI } from '#ui/kuafuPKUI';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { ArenaBoxType, ArenaCmd } from '../arena/ArenaCmd.ts';
import { isDue } from '../arena/arenaRules.ts';
import { ChestStrip } from '../arena/ChestStrip.ts';
import { TicketArena } from '../arena/TicketArena.ts';
import { asDefence } from '../card/format/teamSets.ts';
import { setFunTime } from '../crossServer/funTimes.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import { isAvailable, leadBackToHub } from '../ladder/epic.ts';
import type { SeriesResult } from '../ladder/LadderRetPanel.ts';
import { hasWonSeries } from '../ladder/ladderRules.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType, RDType } from '../redDot/RDType.ts';
import { GoodTips } from '../shop/GoodTips.ts';
import { ShopID } from '../shop/ShopCmd.ts';
import { ItemTips } from '../tips/ItemTips.ts';
import { CsArenaChaPanel } from './CsArenaChaPanel.ts';
import { CsArenaCmd as Cmd, CsArenaGp, CsFightCode, CsOpt, isRestDay, TEAMARR } from './CsArenaCmd.ts';
import { CsArenaRankPanel } from './CsArenaRankPanel.ts';
import { CsArenaRetPanel } from './CsArenaRetPanel.ts';
import { CsReportPanel } from './CsReportPanel.ts';

const Text = { SAVED: 102, OVER: 327, NO_CHALLENGES: 1957, REST_DAY: 1963, HELP: 1965 };
const Dot = { ENTRY: genType(FunID.CS_ARENA, 0, 0), TRACK: genType(FunID.CS_ARENA, 0, 1) };
/** Its own tickets: those of the server's arena are no use here. */
const TICKET_GOODS = 2005;
/**
 * Shared by the refresh button and by the check in prepareChallenge, so that both speak of the
 * same request.
 */
const OTHER_RIVALS = { querytype: CsOpt.UI };
/** In ms. */
const Wait = { AFTER_LOGIN: 3000, REFRESH: 5000 };
/** From the date of a season's first day to that of its last, and a moment before its end, in seconds. */
const SEASON = { seconds: 1_123_200, beforeEnd: 10 };

/**
 * Goes by the server's time, not the device's. Friday is 5 and still a day of challenges, Saturday
 * is 6 and a rest day.
 */
const restsToday = () => isRestDay(weekdayOf(serverTime()));

/** The arena across the servers: three teams a side, on weekdays, for points, chests and a track. */
export class CsArenaManager extends TicketArena<kuafuPKUI> {
  protected readonly ticketGp = CsArenaGp.TICKET;
  protected readonly boxType = ArenaBoxType.CROSS_ARENA;
  /**
   * Team n stands at place n - 1, and CsArenaChaPanel looks teams up that way. The order in which
   * they fight is kept apart from this, so do not sort the list.
   */
  attackTeams: readonly pbFormationTeam[] = [];
  enemyTeams: readonly pbFullDataFormationTeam[] = [];
  /** Of the `enemyTeams`, from 1; 0 is none. */
  private hiddenTeam = 0;
  /** From its answer until it has been shown. */
  fightResult?: SeriesResult;
  /** Of the season, or of the weekend's rest; 0 if none is to come. */
  private end = 0;
  /** The teams are also told unasked. */
  private isSaving = false;
  /**
   * Exists only once initPanel has run.
   */
  private strip!: ChestStrip;
  private readonly refreshRest = new TimerServer(TimerCountMode.COUNT_DOWN, true, '[s]秒');

  constructor() {
    super(kuafuPKUI, { funcId: FunID.CS_ARENA, friends: () => [SysRef.csManager] });
  }

  override initManager(): void {
    this.listen(Cmd.RET_ARENA_INFO, this.takeInfo);
    this.listen(Cmd.MSG_FORMAT, this.takeTeams);
    this.listen(Cmd.RET_FIGHT, this.handleResult);
    this.listen(Cmd.MSG_TEAM, this.takeChallenge);
    // A list that arrives while its panel is closed is shown only if isWhereAsked agrees;
    // otherwise it is dropped. The records below follow the same rule.
    this.listen(Cmd.RET_ARENE_RANK, (list) => {
      const panel = CsArenaRankPanel.getMe();
      if (panel.isOpen || this.isWhereAsked(Cmd.REQ_OPER)) panel.showPanel(list, this.arenaInfo);
    });
    this.listen(Cmd.MSG_RECORD, ({ recs }) => {
      const panel = CsReportPanel.getMe();
      if (panel.isOpen || this.isWhereAsked(Cmd.REQ_OPER)) panel.showMe(recs, [], panel.isOpen);
    });
    // Here 0 is success, whereas a fight reports success as CsFightCode.DONE, which is 1. With
    // another code there is only the message and no items are shown.
    this.listen(Cmd.MSG_RWD, ({ thecode, items }) => {
      SendMsgTools.msgByOper(Cmd.MSG_RWD, thecode);
      if (!thecode) ItemGetPanel.getMe().showPanel(items);
    });
    this.listen([ItemCmd.UPDATE_WEALTH, ItemCmd.UPDATE_BAG_ITEM], this.redraw);
    // The first question waits three seconds once the conditions are known. Opening the window
    // sooner cancels it, since afterOpen asks by itself.
    this.listen(UINotice.FUNC_CONDITION_INITED, () => clock.once(Wait.AFTER_LOGIN, this, this.askIfOpen));
    // Whether today is a rest day can change with the date, so the state is asked for again.
    this.listen(Session.NEW_DAY, this.askIfOpen);
    SysRef.funcopenManager.registerFunOpenListener(FunID.CS_ARENA, () => this.reqUIInfo());

    RDBinder.watch(this, Dot.ENTRY, this.hasChallenges);
    RDBinder.watch(this, Dot.TRACK, () => isAvailable(FunID.CS_ARENA) && SysRef.csArenaRewardMan.checkTip());
    RDBinder.lightAlso(Dot.TRACK, Dot.ENTRY);
    RDBinder.lightAlso(Dot.ENTRY, RDType.EPIC);
  }

  // ---- what others ask ----

  protected get freeADay(): number {
    return this.getGpV(CsArenaGp.FREE);
  }

  /** The player wants results without their battles. Replays are played all the same. */
  get skip(): boolean {
    // Before initPanel there is no checkbox to read, and battles then count as wanted.
    return this._uiInited && this.view.checkSkip.selected;
  }

  /**
   * Decides whether the fight button is gray in CsArenaChaPanel. prepareChallenge tests the same
   * two conditions one by one, as each refusal has its own message.
   */
  get mayChallenge(): boolean {
    return this.enough && !restsToday();
  }

  checkTip(): void {
    RDBinder.recheck(this);
  }

  /**
   * A chest that is due counts on any day, free challenges only on weekdays. On a Saturday with
   * three free challenges and no chest due this is false; with a chest due it is true. Having
   * tickets alone does not count.
   */
  private hasChallenges(): boolean {
    if (!this.arenaInfo || !isAvailable(FunID.CS_ARENA)) return false;
    return this.chests.some(isDue) || (this.freeLeft > 0 && !restsToday());
  }

  // ---- what it hears ----

  private takeInfo(info: stQueryRaceInfoRet): void {
    SendMsgTools.msgByOper(ArenaCmd.RET_ARENA_INFO, info.thecode);
    // A refusal leaves the earlier info, and the end worked out from it, as they were.
    if (info.thecode) return;
    this.arenaInfo = info;
    this.checkRivals(info.targets);
    // The server sends a duration, which is stored as a moment so that a later redraw still counts
    // down to the same end. 3600 seconds left at time T become T + 3600. Anything not above 0 is
    // stored as 0.
    this.end = info.lefttime > 0 ? serverTime() + info.lefttime : 0;
    // the hub tells of the season, also during a weekend's rest
    setFunTime(info.lefttime > 0 ? info.seasonfinish - serverTime() : 0, FunID.CS_ARENA);
    SysRef.shopManager.checkTip();
    this.checkTip();
    this.redraw();
  }

  /**
   * Serves both for teams that were asked for and for the answer to a save; only `isSaving` tells
   * them apart, and without it no message of success appears. The fields are set before
   * refreshListModule, so whoever it informs finds the new teams.
   */
  private takeTeams({ attackTeams, emenyTeams, hidebit }: pbCrossRaceReturnTeams): void {
    this.attackTeams = attackTeams;
    this.enemyTeams = emenyTeams;
    this.hiddenTeam = hidebit;
    if (this.isSaving) SendMsgTools.msgByID(Text.SAVED);
    SysRef.formation.refreshListModule(FunID.CS_ARENA);
  }

  private handleResult({ thecode, myInfo, tarInfo, results, items }: pbCrossRaceReturnFightResult): void {
    SendMsgTools.msgByOper(Cmd.RET_FIGHT, thecode);
    // For a refusal such as NO_TEAMS the message is all: no result is stored and the window stays
    // as it is.
    if (thecode !== CsFightCode.DONE) return;
    this.fightResult = { myInfo, tarInfo, prizeitem: items, results, win: hasWonSeries(results) };
    // If no battle has a `fightresult` there is nothing to play, and the result is shown at once
    // even when the player does not skip. One battle that has it is enough to play the series. An
    // empty list also goes straight to the result.
    if (this.skip || results.every(({ fightresult }) => !fightresult)) {
      this.showResult();
      // his next rivals are there by the time that he has read it, and what they cost
      this.preOpen();
      this.redraw();
      this.reqUIInfo();
    } else {
      // The result stays in `fightResult` while the battles run, and the field asks for it at
      // their end.
      this.closeMe();
      SysRef.csArenaField.playerRec(results);
    }
  }

  // ---- what it shows ----

  override beforeOpen(): boolean {
    return !SysRef.csArenaField.openByCombating();
  }

  override initPanel(): void {
    const { view } = this;
    this.strip = new ChestStrip(view, () => this.reqRwd());
    leadBackToHub(view.btnClose);
    RDBinder.bindRD(view.imgTipCsArena, Dot.TRACK);
    view.imgIcon.resID = this.ticketIcon;
    view.imgIcon.on('tap', this, () => ItemTips.getMe().openId(this.getGpV(CsArenaGp.TICKET)));
    view.btnGetItem.on('tap', this, () => GoodTips.getMe().openByID(TICKET_GOODS));
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    view.btnRecord.on('tap', this, () => this.ask(CsOpt.RECORD));
    view.btnRank.on('tap', this, () => this.ask(CsOpt.RANKLIST));
    // openDefendFmt reads `enemyTeams` and `hiddenTeam` as they stand, so it is handed to whenTold
    // instead of being called at once.
    view.btnFormat.on('tap', this, () => SysRef.formation.whenTold(FunID.CS_ARENA, () => this.openDefendFmt()));
    view.btnShop.on('tap', this, () => SysRef.shopManager.openByShopID(ShopID.CS_ARENA));
    view.btnReward.on('tap', this, () => SysRef.csArenaRewardMan.openMe());
    view.btnRefresh.on('tap', this, () => {
      this.request(Cmd.REQ_OPER, OTHER_RIVALS, Cmd.RET_ARENA_INFO);
      this.refreshRest.startCount(Wait.REFRESH);
    });
    // While time is left the button is disabled and shows the seconds; at 0 it gets its label
    // back. The count starts with the tap, not with the server's answer, so a slow answer does not
    // lengthen the five seconds.
    this.refreshRest.timerListener = (left, seconds) => {
      view.btnRefresh.disabled = Boolean(left);
      view.btnRefresh.label = left ? seconds : '换一批';
    };
  }

  override afterOpen(): void {
    // Without this, the delayed question from the login would be sent on top of the one below.
    clock.cancel(this, this.askIfOpen);
    this.reqUIInfo();
  }

  override afterClose(): void {
    this.strip.hidePreview();
    // Ends the countdown that draw starts, which would otherwise go on writing into the label of a
    // closed window.
    TimerServer.stopDown(this);
  }

  /**
   * May run before the first info has come. The shop button and the tickets do not need it and are
   * drawn first; everything after the return does.
   */
  override draw(): void {
    const { view, arenaInfo } = this;
    SysRef.shopManager.dimWay(view.btnShop, ShopID.CS_ARENA);
    view.labItemCnt.text = StrTools.getCurrencyStr(this.tickets);
    if (!arenaInfo) return;
    const { rankindex, racepoint, targets, seasonfinish, lefttime } = arenaInfo;
    // A negative `rankindex` means no place in the ranking, and the second label then says so.
    view.labMyRank.text = rankindex >= 0 ? rankindex : '';
    view.labNoRank.text = rankindex >= 0 ? '' : '未上榜';
    view.labMyScore.text = racepoint;
    view.labFree.text = this.freeLeft;
    // Sorts a copy with the most points first, so `arenaInfo` keeps the server's order.
    view.listPlayer.array = targets.toSorted((a, b) => b.racepoint - a.racepoint);
    this.strip.show(this.chests, this.FightTime);

    // `end` serves for both cases: on a rest day it is the moment when challenges start again,
    // otherwise the end of the season.
    view.labTimeType.text = restsToday() ? '距离开始：' : '距离结束：';
    TimerServer.countDown(this.end, this, view.labTime, null, '[day]天[hh]时[mm]分');
    // The ten seconds keep a season that finishes at midnight from showing the following day. If
    // it finishes as the 15th begins, `last` falls on the 14th, and 1,123,200 seconds, or 13 days,
    // earlier is the 1st.
    const last = seasonfinish - SEASON.beforeEnd;
    const dates = [last - SEASON.seconds, last].map((moment) =>
      TimerServer.formatByMiniSec('[momo].[dd]', moment * 1000),
    );
    view.labDay.text = lefttime ? dates.join('-') : StrTools.toStr(Text.OVER);
  }

  /** What the player changes before a challenge is answered in the same way, and he may have left it by then. */
  private takeChallenge(both: pbCrossRaceReturnBoth): void {
    // An answer is let in if prepareChallenge wanted it, or if the panel is open or about to be,
    // as after a swap. The want is tested first, so it is taken up even when the panel is already
    // open.
    const panel = CsArenaChaPanel.getMe();
    if (this.takeWanted(Cmd.MSG_TEAM) || panel.isOpenOrComing) panel.openPanel(both);
  }

  /**
   * Called by handleResult when nothing is played, and by the field after the battles. Dropping
   * the result afterwards keeps a later call from showing it again.
   */
  showResult(): void {
    if (this.fightResult) CsArenaRetPanel.getMe().showPanel(this.fightResult);
    this.fightResult = undefined;
  }

  openDefendFmt(): void {
    SysRef.summitFormatManager.openFormat(this.enemyTeams, true, {
      hidden: this.hiddenTeam,
      teamCnt: TEAMARR.length,
      teamMax: TEAMARR,
      // The editor gives back which team is hidden along with the teams, and both go out in one
      // request.
      reqSaveFunc: (teams, hidebit) => this.saveTeams(Cmd.REQ_DEF, { emenyTeams: asDefence(teams), hidebit }),
    });
  }

  // ---- what it sends ----

  reqUIInfo(): void {
    this.ask(CsOpt.UI);
  }

  private askIfOpen(): void {
    if (isAvailable(FunID.CS_ARENA)) this.reqUIInfo();
  }

  /** Who has asked for other rivals chooses among those. */
  prepareChallenge({ onlyid: targetonlyid, botid }: pbFightTarget): void {
    if (this.isOnItsWay(Cmd.REQ_OPER, OTHER_RIVALS)) return;
    // Lacking challenges is reported before the rest day, so a player to whom both apply hears
    // only of the first.
    if (!this.enough) SendMsgTools.msgByID(Text.NO_CHALLENGES);
    else if (restsToday()) SendMsgTools.msgByID(Text.REST_DAY);
    else {
      // The want lets takeChallenge open the panel, which is still closed at this point. Either
      // command in the list settles the request: MSG_TEAM brings the teams, while RET_FIGHT goes
      // to handleResult, where a refusal becomes a message.
      this.want(Cmd.MSG_TEAM);
      this.request(Cmd.REQ_OPER, { querytype: CsOpt.TEAM, targetonlyid, botid }, [Cmd.MSG_TEAM, Cmd.RET_FIGHT]);
    }
  }

  saveTeams<Save extends typeof Cmd.REQ_ATTACK | typeof Cmd.REQ_DEF>(
    cmd: Save,
    body: RequestBody<Save>,
    done?: (answer?: CommandId) => void,
  ): void {
    this.isSaving = true;
    this.request(cmd, body, Cmd.MSG_FORMAT, (answer) => {
      // takeTeams hears the same MSG_FORMAT and needs `isSaving` to be still set. Putting the
      // reset off makes it work whichever of the two runs first.
      clock.later(this, this.endSaving);
      done?.(answer);
    });
  }

  private endSaving(): void {
    this.isSaving = false;
  }

  /** The server opens the first chest that is due. */
  reqRwd(): void {
    this.request(Cmd.REQ_OPER, { querytype: CsOpt.BOX }, Cmd.MSG_RWD);
  }

  /**
   * Names no answer to wait for, unlike the calls of `request`; what comes back is taken by the
   * listeners of initManager.
   */
  ask(querytype: number): void {
    this.sendRpcNotice(Cmd.REQ_OPER, { querytype });
  }
}
