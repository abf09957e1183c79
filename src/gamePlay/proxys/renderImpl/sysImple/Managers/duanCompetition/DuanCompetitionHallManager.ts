/*
 * Keeps the synced season state and is the centre through which the other screens of the division
 * matches send their requests. `takeState` replaces the state, redraws and rechecks the red dots;
 * `takeReply` sends each answer on by its `operate`. A match goes from `startSearch` through a
 * local countdown to `MATCH_FIGHT`, then to the fight panel, and from there by `DO_FIGHT` to the
 * field. When a half-season ends, by countdown or by sync, `endHalf` drops the found rival and
 * closes the hall.
 */
import type {
  pbDuanCompetitionOperate,
  pbDuanCompetitionSync,
  pbFullDataSingleTeamInfo,
  RequestBody,
  stDuanCompetitionInfo,
  stDuanCompetitionSingleBriefing,
} from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerCountMode, TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { formatByMiniSec } from '#game/kyr/render/sysTools/timeFormat';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { UIStage } from '#game/kyr/render/UIStage';
import { rankUI } from '#ui/rankUI';
import { SysRef } from '../../SysRef.ts';
import { ActivityRankPanel } from '../activity/rank/ActivityRankPanel.ts';
import { CardCamp } from '../card/CardCamp.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { FmtType } from '../card/format/FmtType.ts';
import { asDefence } from '../card/format/teamSets.ts';
import type { EditedTeam } from '../card/format/teams.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { countDownTo, isAvailable } from '../ladder/epic.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType, RDType } from '../redDot/RDType.ts';
import { ShopID } from '../shop/ShopCmd.ts';
import { DuanCompetitionCmd as Cmd, DuanGp, DuanCompetitionOptType as Opt } from './DuanCompetitionCmd.ts';
import { DuanCompetitionFightPanel } from './DuanCompetitionFightPanel.ts';
import { DuanTab } from './DuanCompetitionMainManager.ts';
import { DuanCompetitionRankRwdPanel } from './DuanCompetitionRankRwdPanel.ts';
import { DuanCompetitionReportPanel } from './DuanCompetitionReportPanel.ts';
import { bannedCamps, hasReward, hintFor, isRunning } from './duanRules.ts';
import { ATLAS, divisionOf, divisions, pictureOf, showDivision, showProgress } from './duanView.ts';
import { DuanCompetitionGroupTpl } from './tpl/DuanCompetitionGroupTpl.ts';

const Text = {
  NOT_YET: 46,
  SAVED: 102,
  DAYS_LEFT: 386,
  OVER: 1259,
  NO_MATCHES: 1754,
  HELP: 1989,
  NO_TEAM: 2002,
  FIRST_REACH: 2015,
};
const Dot = {
  ENTRY: genType(FunID.DUAN_COMPETITION, 0, 0),
  REWARD: genType(FunID.DUAN_COMPETITION, 1, 0),
  TRACK: genType(FunID.DUAN_COMPETITION, 1, 1),
};
/**
 * The search is only a countdown on this side; the server is asked for a rival when it has run
 * out.
 */
const SEARCH_MS = 3000;
const SECOND_MS = 1000;

type Wish = RequestBody<typeof Cmd.REQ_DUAN_COMPETITION>;

/** The hall of the division matches. It keeps their state, and hands each answer to the screen that has asked. */
export class DuanCompetitionHallManager extends ManagerBase<rankUI> {
  /**
   * Unset until the first sync and never cleared afterwards. `beforeOpen` keeps the hall shut
   * without it, which is why the button handlers read it with `!`.
   */
  private state?: pbDuanCompetitionSync;
  /**
   * Holds the last known bans, as a state may come without any.
   */
  private limitCamps: readonly number[] = [];
  private myReports: readonly stDuanCompetitionSingleBriefing[] = [];
  /**
   * Undefined until the top reports have been answered, unlike the player's own, which start as an
   * empty list.
   */
  private dazenReports?: readonly stDuanCompetitionSingleBriefing[];
  private isSearching = false;
  private readonly search = new TimerServer(TimerCountMode.COUNT_DOWN, true, '[s]');

  constructor() {
    super(rankUI, { atlas: ATLAS });
  }

  override initManager(): void {
    SysRef.duanCompetitionMainMan.addPage(this, DuanTab.HALL);
    this.listen(Cmd.RET_DUAN_COMPETITION_INFO, this.takeState);
    this.listen(Cmd.RET_DUAN_COMPETITION, this.takeReply);
    this.listen(UINotice.MASTER_LEVEL_CHANGE, this.checkTips);

    // `isFunOpen` has to be asked first: it is false without a state, so `check` is reached only
    // when there is one to hand over.
    const watch = (dot: number, check: (state: pbDuanCompetitionSync) => boolean) =>
      RDBinder.watch(this, dot, () => this.isFunOpen && isAvailable(FunID.DUAN_COMPETITION) && check(this.state!));
    watch(Dot.REWARD, (state) => hasReward(state, divisions()));
    watch(Dot.TRACK, () => SysRef.commonRewardMan.checkTip());
    watch(
      Dot.ENTRY,
      ({ dailycanmatch, competitioninfo }) => dailycanmatch > 0 && competitioninfo!.middletime > serverTime(),
    );
    // The lights climb: a reward or a track lights the entry as well, and the entry lights the dot
    // of the epic hub.
    RDBinder.lightAlso(Dot.REWARD, Dot.ENTRY);
    RDBinder.lightAlso(Dot.TRACK, Dot.ENTRY);
    RDBinder.lightAlso(Dot.ENTRY, RDType.EPIC);
  }

  // ---- what others ask ----

  get isFunOpen(): boolean {
    return this.state !== undefined && isRunning(this.state);
  }

  /** The saved line-up, if there is one. */
  get myTeams(): pbFullDataSingleTeamInfo[] {
    const team = this.state?.playerinfo?.teaminfo;
    return team ? [team] : [];
  }

  checkTips(): void {
    RDBinder.recheck(this);
  }

  // ---- what it hears ----

  private takeState(state: pbDuanCompetitionSync): void {
    // Season and round together name a half: going from "3.1" to "3.2" ends the first half, and
    // from "3.2" to "4.1" the season.
    const halfOf = ({ playerinfo: me }: pbDuanCompetitionSync) => `${me?.seasonid}.${me?.round}`;
    // the news of a half's end may be quicker than the countdown
    if (this.state && halfOf(this.state) !== halfOf(state)) this.endHalf();
    // Assigned only after `endHalf`, which chooses its message by the round of the state that is
    // ending.
    this.state = state;
    this.limitCamps = bannedCamps(state) ?? this.limitCamps;
    this.redraw();
    this.checkTips();
  }

  /** Whoever was found in it can't be fought any more, and the next one bans other camps. */
  private endHalf(): void {
    // Stops the countdown too, so no fight can start from it in the next half.
    DuanCompetitionFightPanel.getMe().forgetRival();
    const editor = SysRef.specialFormat;
    // The editor is shared with other line-ups, so it is closed only if it is editing this one.
    if (editor.fmtType === FmtType.DUAN_COMPETITION) editor.closeMe();
    this.closeWithAbove(this.state?.playerinfo?.round === 1 ? '上半赛季已结束' : '赛季已结束');
  }

  private takeReply(reply: pbDuanCompetitionOperate): void {
    const { operate, ret, briefing, fightresult } = reply;
    // Answers are dropped as long as the hall's view hasn't been built.
    if (!this._uiInited) return;
    // A nonzero `ret` ends in its message alone; none of the branches below sees a failed answer.
    if (ret) SendMsgTools.msgByOper(Cmd.RET_DUAN_COMPETITION, ret);
    // who has left the hall meets the same rival when he searches again
    else if (operate === Opt.MATCH_FIGHT && fightresult && this.isOpen)
      DuanCompetitionFightPanel.getMe().openPanel(fightresult);
    else if (operate === Opt.DO_FIGHT) SysRef.duanCompetitionField.playFight(reply);
    else if (operate === Opt.GET_HONOUR) SysRef.duanCompetitionHonorMan.showHonours(reply.seasonhonour);
    else if (operate === Opt.SHOW_MY_BRIEFING) this.showReports(briefing, this.dazenReports);
    else if (operate === Opt.SHOW_TOP_BRIEFING) this.showReports(this.myReports, briefing, true);
    else if (operate === Opt.SET_FORMATION) {
      SendMsgTools.msgByID(Text.SAVED);
      SysRef.specialFormat.closeIfAskedHere();
    }
  }

  /**
   * An answer brings one of the two lists, and the caller fills in the other from the kept fields,
   * so the panel is given both each time.
   */
  private showReports(mine: typeof this.myReports, top: typeof this.dazenReports, onlyIfOpen = false): void {
    const panel = DuanCompetitionReportPanel.getMe();
    this.myReports = mine;
    this.dazenReports = top;
    // The last argument is false in one case only: the player's own reports have come, the panel
    // is closed and `isWhereAsked` holds.
    panel.showBriefings(mine, top, onlyIfOpen || panel.isOpen || !this.isWhereAsked(Cmd.REQ_DUAN_COMPETITION));
  }

  // ---- what it shows ----

  override beforeOpen(): boolean {
    if (!this.isFunOpen) SendMsgTools.msgByID(Text.NOT_YET);
    return (
      this.isFunOpen &&
      !SysRef.duanCompetitionField.openByCombating() &&
      SysRef.funcopenManager.panelCanOpen(FunID.DUAN_COMPETITION)
    );
  }

  override initPanel(): void {
    const { view } = this;
    RDBinder.bindRD(view.imgRwdTips, Dot.REWARD);
    RDBinder.bindRD(view.imgTipDuanCompetition, Dot.TRACK);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    view.btnShop.on('tap', this, () => SysRef.shopManager.openByShopID(ShopID.DUAN_COMPETITION));
    view.btnReward.on('tap', this, () => SysRef.commonRewardMan.openMe());
    view.btnRecord.on('tap', this, () => this.ask(Opt.SHOW_MY_BRIEFING));
    view.btnRank.on('tap', this, this.openRank);
    view.btnFmt.on('tap', this, this.openFormat);
    view.btnMatch.on('tap', this, this.startSearch);
    view.btnBuyTime.on('tap', this, this.offerMatch);
    // Rewards are claimed one division after another: with `rewarddivision` 3 the request names 4,
    // the same division that `showReward` displays.
    view.btnGetRwd.on('tap', this, () =>
      this.operate({ operate: Opt.GET_DIVISION_REWARD, division: this.state!.rewarddivision + 1 }),
    );
    this.search.timerListener = (left, seconds) => {
      view.labMatch.text = seconds;
      this.showSearch(Boolean(left));
      // Ending with the hall closed gives up the search without a request. Ending beneath another
      // panel adds one second, again and again, until nothing lies above the hall.
      if (left || !this.isOpen) return;
      // who reads something meanwhile isn't torn away, and meets the rival when he is back
      if (UIStage.getInstance().panelsAbove(view).length) this.search.startCount(SECOND_MS);
      else this.operate({ operate: Opt.MATCH_FIGHT });
    };
  }

  private get group(): DuanCompetitionGroupTpl | undefined {
    return DuanCompetitionGroupTpl.peek(this.state?.playerinfo?.groupid ?? 0);
  }

  private get limitStr(): string {
    // the sentence says the names' last sign once for all of them
    const names = this.limitCamps.map((camp) => CardCamp.getName2(camp).replace(/系$/, ''));
    // For camps called A系 and B系 the joined names are A、B, and the sentence reads 当前A、B系英雄无法上阵.
    return `当前${names.join('、')}系英雄无法上阵`;
  }

  override draw(): void {
    const { view, state } = this;
    SysRef.shopManager.dimWay(view.btnShop, ShopID.DUAN_COMPETITION);
    // The hall can be drawn before its data are complete; the shop button above needs none of
    // them.
    if (!state?.playerinfo || !state.competitioninfo) return;
    const { playerinfo, dailycanmatch, buymatch, dailycanbuy } = state;
    this.showSeason(state.competitioninfo);
    view.imgGroupName.skin = pictureOf(this.group?.groupRes);
    showDivision(divisionOf(playerinfo.division), view.imgDuanIcon, view.labDuanName);
    showProgress(playerinfo, view.progVal, view.labProgVal);
    view.labNeedDuanName.text = hintFor(playerinfo, divisions(), this.getGpV(DuanGp.FIRST_TO_LOSE));
    view.imgNeedDuan.visible = view.labNeedDuanName.text !== '';
    this.showReward(state);
    view.labCampCond.text = this.limitCamps.length ? this.limitStr : '';
    // Daily and bought matches are added up: 3 left of the day and 2 bought show as 5 before the
    // slash.
    view.labMatchCnt.text = `${dailycanmatch + buymatch}/${this.getGpV(DuanGp.MATCHES)}`;
    view.labBuyCnt.text = dailycanbuy;
    // Gray, not disabled: `startSearch` tests the same two conditions and tells the player which
    // one is missing.
    view.btnMatch.gray = !this.myTeams.length || !(dailycanmatch + buymatch);
    view.btnBuyTime.gray = !dailycanbuy;
  }

  private showSeason({ seasonid, starttime, middletime, endtime }: stDuanCompetitionInfo): void {
    const { labSeasonT, imgTimeBg, labMidName, labMidSeasonT } = this.view;
    const dates = [starttime, endtime].map((moment) => formatByMiniSec('[momo]月[dd]日[h]时', moment * 1000));
    const isFirstHalf = serverTime() < middletime;
    // The countdown aims at the nearer end: `middletime` until that has passed, then `endtime`.
    const end = isFirstHalf ? middletime : endtime;
    const formats = { days: StrTools.toStr(Text.DAYS_LEFT), hours: '[hh]:[mm]:[ss]' };
    labSeasonT.text = `S${seasonid}赛季时间：${dates.join('-')}`;
    labMidName.text = isFirstHalf ? '上半赛季结束还剩：' : '下半赛季结束还剩：';
    imgTimeBg.visible = end > serverTime();
    countDownTo(end, labMidSeasonT, StrTools.toStr(Text.OVER), () => this.endHalf(), formats);
  }

  private showReward(state: pbDuanCompetitionSync): void {
    const { labRwdDesc, listRwd, btnGetRwd } = this.view;
    // Nothing follows the last division. The button then says 已领取, and the list falls back to the
    // rewards of the last division so that it isn't empty.
    const next = divisionOf(state.rewarddivision + 1);
    btnGetRwd.disabled = !hasReward(state, divisions());
    btnGetRwd.label = next ? (btnGetRwd.disabled ? '未达成' : '领取') : '已领取';
    labRwdDesc.html = next ? StrTools.formatHTMLById(Text.FIRST_REACH, [next.name]) : '';
    listRwd.array = (next ?? divisions().at(-1))?.firstRwd ?? [];
  }

  private showSearch(isSearching: boolean): void {
    // The flag and the box change together, so `startSearch` refuses a second search just while
    // the box is shown.
    this.isSearching = this.view.boxMatch.visible = isSearching;
    this.view.boxIcon.visible = !isSearching;
  }

  override afterClose(): void {
    // Leaves the label with no moment to count to and no callback; `showSeason` sets both again at
    // the next draw.
    countDownTo(0, this.view.labMidSeasonT);
  }

  private openRank(): void {
    const { group } = this;
    const score = this.state?.playerinfo?.divisionScore ?? 0;
    // The ranking is chosen by the row of the player's group, so nothing opens while that is
    // unknown.
    if (group)
      ActivityRankPanel.getMe().openByType(group.rankType, score, '积分', true, false, [], () => this.showRankRwd());
  }

  showRankRwd(): void {
    const me = this.state?.playerinfo;
    if (me) DuanCompetitionRankRwdPanel.getMe().openPanel(me.division, me.round);
  }

  openFormat(): void {
    // Read once, so the editor's wording belongs to the half in which it was opened; `endHalf`
    // closes the editor before the bans change.
    const { limitStr } = this;
    const options = {
      reqSaveFunc: (teams: EditedTeam[]) => this.reqSave(teams),
      // Undefined lets the card in, a text is the reason given for keeping it out.
      banOn: (card: Card) => (this.addCard(card) ? undefined : limitStr),
      desc: [{ desc: limitStr }],
    };
    SysRef.specialFormat.openFormat(this.myTeams, false, options, FmtType.DUAN_COMPETITION);
  }

  /**
   * Only a test, which adds nothing: true if the card's camp isn't banned at this moment.
   */
  addCard({ Camp }: Card): boolean {
    return !this.limitCamps.includes(Camp);
  }

  // ---- what it sends ----

  reqSave(teams: readonly EditedTeam[]): void {
    // Only the first team is sent. `formationtype` stands after the spread so that 0 wins over
    // whatever the team brings along.
    this.operate({ operate: Opt.SET_FORMATION, teaminfo: { ...asDefence(teams)[0], formationtype: 0 } });
  }

  /**
   * Sends no request itself; the listener set in `initPanel` does so when the countdown ends.
   * Bought matches count as well, so the player is turned away only when both numbers are 0.
   */
  private startSearch(): void {
    const { dailycanmatch, buymatch } = this.state!;
    if (!this.myTeams.length) SendMsgTools.msgByID(Text.NO_TEAM);
    else if (!dailycanmatch && !buymatch) SendMsgTools.msgByID(Text.NO_MATCHES);
    else if (this.isSearching) SendMsgTools.message('正在匹配中');
    else {
      this.showSearch(true);
      this.search.startCount(SEARCH_MS);
    }
  }

  private offerMatch(): void {
    if (!this.state!.dailycanbuy) {
      SendMsgTools.message('已达到最大购买次数');
      return;
    }
    const words = `是否花费${this.getGpV(DuanGp.PRICE)}钻石购买1次跨服段位赛挑战机会`;
    // The tap only asks; the purchase is sent from the callback of the box.
    MessageBox.showMsg(`<span style='color:#bebebe;font-size:28px'>${words}</span>`, () =>
      this.operate({ operate: Opt.BUY_MATCH_TIME }),
    );
  }

  /** For what changes something. */
  operate(wish: Wish): void {
    this.request(Cmd.REQ_DUAN_COMPETITION, wish);
  }

  /** For mere questions. */
  ask(operate: number): void {
    this.sendRpcNotice(Cmd.REQ_DUAN_COMPETITION, { operate });
  }
}
