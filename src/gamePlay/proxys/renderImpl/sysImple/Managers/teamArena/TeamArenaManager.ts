/*
 * Runs the main window of the team arena and passes the server's answers on to the hall, match,
 * challenge and record panels. Requests leave through ask or operate, and the listeners set in
 * initManager take the answers. takeInfo keeps the latest main answer in teamMainInfo, from which
 * points, members, chests, the red dot and the drawing are derived. For a fight, playMatch stores
 * the result with the points before it and starts the field, and showResult later shows the result
 * once and drops it.
 */
import { Button, clock, type Touch } from '#engine';
import type { AnswerId, pbTeamraceFightResults, pbTeamraceReturnMainUI } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { onClock } from '#game/kyr/render/sysTools/calendar';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { formatByMiniSec } from '#game/kyr/render/sysTools/timeFormat';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { zuduiUI } from '#ui/zuduiUI';
import { SysRef } from '../../SysRef.ts';
import { ActivityRankPanel } from '../activity/rank/ActivityRankPanel.ts';
import { ArenaBoxType } from '../arena/ArenaCmd.ts';
import { type ArenaChest, isDue } from '../arena/arenaRules.ts';
import { chestRows } from '../arena/ChestStrip.ts';
import { FmtType } from '../card/format/FmtType.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { countDownTo, isAvailable, leadBackToHub, onSeasonPush } from '../ladder/epic.ts';
import { isMe } from '../ladder/rivals.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { RankType } from '../rank/RankType.ts';
import { addRankTexts } from '../rank/rankTexts.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType, RDType } from '../redDot/RDType.ts';
import { ShopID } from '../shop/ShopCmd.ts';
import { TeamArenaHallPanel } from './hall/TeamArenaHallPanel.ts';
import { TeamArenaChallengePanel } from './match/TeamArenaChallengePanel.ts';
import { TeamArenaMatchPanel } from './match/TeamArenaMatchPanel.ts';
import { TeamArenaRetPanel } from './match/TeamArenaRetPanel.ts';
import { TeamArenaRecordPanel } from './record/TeamArenaRecordPanel.ts';
import { TeamArenaCmd as Cmd, TeamArenaOptType as Opt } from './TeamArenaCmd.ts';
import type { TeamArenaRwdBox } from './TeamArenaRwdBox.ts';
import { TeamArenaTools } from './TeamArenaTools.ts';
import { MAX_MEMBER, percentOf, Stage, TeamArenaParam, trackShare } from './teamArenaRules.ts';

const Text = { NO_RANK: 330, HELP: 1675, OFF_SEASON: 1697 };
const DOT = genType(FunID.TEAM_ARENA, 0, 0);
/**
 * Has to agree with the width of a chest in listRwd, since the progress bar and the place of the
 * bubble are both reckoned from it.
 */
const CHEST_WIDTH = 109;
/** The bubble with what a chest holds: the room of an item, and its margins. */
const Bubble = { ITEM: 100, PADDING: 16, EDGE: 16 };
/** Whatever an operation is answered with. */
const ANSWERS = [Cmd.RET_MAINUI, Cmd.RET_MATCH_RESULT, Cmd.RET_BOTH_TEAMS, Cmd.RET_FIGHT_RESULTS];

/** The team arena: three players form a team on Friday, and fight other teams at the weekend. */
export class TeamArenaManager extends ManagerBase<zuduiUI> {
  /**
   * The latest main answer, replaced as a whole by takeInfo. It is undefined until the first one
   * arrives, so the getters fall back to 0 or to empty lists.
   */
  teamMainInfo?: pbTeamraceReturnMainUI;
  /** From its answer until it has been shown. */
  fightResult?: pbTeamraceFightResults;
  /**
   * Kept apart from myRes, which a main answer may change while the fight is still being played.
   */
  private pointsBefore = 0;
  /** When the next challenge is regained; 0 if none is lacking. */
  private nextChallenge = 0;

  constructor() {
    super(zuduiUI, { atlas: 'zudui.json', funcId: FunID.TEAM_ARENA, forToday: true });
  }

  override initManager(): void {
    const hall = TeamArenaHallPanel.getMe();
    const match = TeamArenaMatchPanel.getMe();
    const challenge = TeamArenaChallengePanel.getMe();
    // in an open window one asks for more, and who has closed it since isn't shown it again
    const isFor = (panel: { isOpen: boolean }, answer: AnswerId) => this.takeWanted(answer) || panel.isOpen;
    this.listen(Cmd.RET_MAINUI, this.takeInfo);
    this.listen(UINotice.MASTER_CP_CHANGE, this.redraw);
    // Both answers open the same hall, each in its own mode.
    for (const [answer, mode] of [
      [Cmd.RET_RECOMMEND_HALL, TeamArenaTools.HALL_TEAM],
      [Cmd.RET_INVITES, TeamArenaTools.HALL_INVITE],
    ] as const) {
      this.listen(answer, (reply) => isFor(hall, answer) && hall.wanted && hall.openPanel(reply, mode));
    }
    this.listen(Cmd.RET_MATCH_RESULT, (detail) => isFor(match, Cmd.RET_MATCH_RESULT) && match.openPanel(detail));
    this.listen(Cmd.RET_BOTH_TEAMS, (teams) => isFor(challenge, Cmd.RET_BOTH_TEAMS) && challenge.openPanel(teams));
    // Taken without isFor: the results of a fight are played whether or not a window is open for
    // them.
    this.listen(Cmd.RET_FIGHT_RESULTS, this.playMatch);
    this.listen(
      Cmd.RET_RECORDS,
      (records) => this.isWhereAsked(Cmd.REQ_TEAMARENA) && TeamArenaRecordPanel.getMe().openPanel(records),
    );
    onSeasonPush(this, FunID.TEAM_ARENA, () => this.ask(Opt.EQT_MAINUI));
    addRankTexts(RankType.TEAM_ARENA, { percentage: () => this.getCurrRank() });
    RDBinder.watch(this, DOT, this.hasWork);
    RDBinder.lightAlso(DOT, RDType.EPIC);
  }

  // ---- what others ask ----

  /** The player's points, as they were last told. */
  get myRes(): number {
    return this.teamMainInfo?.myPointVal ?? 0;
  }

  /** The player's place, in per cent of all. */
  getCurrRank(): number {
    return percentOf(this.teamMainInfo?.myRank ?? 0, this.teamMainInfo?.totalcrets ?? 0);
  }

  get members() {
    // Entries without an id are dropped, so the length counts real members, and takeInfo compares
    // only these.
    return this.teamMainInfo?.members.filter(({ onlyId }) => onlyId) ?? [];
  }

  /** Invitations are of no use to a full team. */
  get hadInvites(): boolean {
    return this.teamMainInfo?.hadInvites === true && this.members.length < MAX_MEMBER;
  }

  /** Teams form before the matches, and a full one takes nobody. */
  get mayGrow(): boolean {
    return TeamArenaTools.getCurrStage() === Stage.TEAM_SEASON && this.members.length < MAX_MEMBER;
  }

  private get chests(): ArenaChest[] {
    const { racetimes = 0, raceprizegot = [] } = this.teamMainInfo ?? {};
    // The flags in raceprizegot are matched to the rows by position, so both need the same order;
    // a flag that is missing counts as not fetched. With racetimes 5, a chest with cnt 3 can be
    // had and one with cnt 6 cannot.
    return chestRows(ArenaBoxType.TEAM_ARENA).map((tpl, i) => ({
      tpl,
      canGet: racetimes >= tpl.cnt,
      hasGet: Boolean(raceprizegot[i]),
    }));
  }

  private hasWork(): boolean {
    const stage = TeamArenaTools.getCurrStage();
    // Before the first main answer there is nothing to judge by, and the dot stays off.
    if (!this.teamMainInfo || stage === Stage.OFF_SEASON || !isAvailable(FunID.TEAM_ARENA)) return false;
    const mayFight = stage === Stage.FIGHT_SEASON && this.teamMainInfo.myPlaytimes > 0;
    // Invitations and due chests light the dot in every stage but the off season; challenges that
    // are left do so only in the fight season.
    return mayFight || this.hadInvites || this.chests.some(isDue);
  }

  // ---- what it hears ----

  private takeInfo(info: pbTeamraceReturnMainUI): void {
    // A function, because the same list is needed before and after teamMainInfo is replaced.
    const team = () => this.members.map(({ onlyId }) => onlyId).join();
    const former = team();
    this.teamMainInfo = info;
    // An empty former list, as before the first answer, means there was no team to lose. If
    // "1,2,3" becomes "1,2", the match ends.
    if (former && former !== team()) this.endMatch();
    // The server tells the seconds that remain, and this makes a moment of them: at server time
    // 1000 with 90 left it is 1090. A 0 stays 0 and cancels the timer. When the timer fires,
    // askServer fetches a new main answer, which comes back here and sets the next one.
    this.nextChallenge = info.myPlaytimesPickupsec && serverTime() + info.myPlaytimesPickupsec;
    // it calls him back, wherever he is by then
    if (this.nextChallenge) clock.once(1000 * info.myPlaytimesPickupsec, this, this.askServer);
    else clock.cancel(this, this.askServer);
    this.redraw();
    TeamArenaHallPanel.getMe().checkTips();
    TeamArenaHallPanel.getMe().lookAgain();
    // hasWork reads teamMainInfo, so the dot has to be judged anew once that has changed.
    RDBinder.recheck(this);
  }

  /** Opponents are found for a team as it is: when a mate leaves, they are gone too. */
  private endMatch(): void {
    // The list is made before anything is closed, because afterwards isOpen could no longer tell
    // whether the message is due.
    const open = [TeamArenaMatchPanel.getMe(), TeamArenaChallengePanel.getMe()].filter(({ isOpen }) => isOpen);
    for (const panel of open) panel.closeMe();
    if (open.length) SendMsgTools.message('队友离开了队伍，请重新匹配');
  }

  private playMatch(result: pbTeamraceFightResults): void {
    this.fightResult = result;
    // Read before the field starts, as showResult runs later and myRes may by then include this
    // fight.
    this.pointsBefore = this.myRes;
    this.closeMe();
    SysRef.teamArenaField.playerRec(result.results);
  }

  // ---- what it shows ----

  override beforeOpen(): boolean {
    return !SysRef.teamArenaField.openByCombating();
  }

  override initPanel(): void {
    const { view } = this;
    leadBackToHub(view.btnClose);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    view.btnShop.on('tap', this, () => SysRef.shopManager.openByShopID(ShopID.FATE));
    view.btnRecord.on('tap', this, () => this.ask(Opt.EQT_RECORD));
    view.btnRank.on('tap', this, this.openRanking);
    // draw only greys this button and the one for fighting, so the stage is checked again at the
    // tap, and a message explains a refusal.
    view.btnFmt.on('tap', this, () => {
      if (TeamArenaTools.getCurrStage() === Stage.OFF_SEASON) SendMsgTools.msgByID(Text.OFF_SEASON);
      else this.openFmt();
    });
    view.btnFight.on('tap', this, () => {
      if (TeamArenaTools.getCurrStage() === Stage.FIGHT_SEASON) this.match();
      else SendMsgTools.message('不在比赛期内');
    });
  }

  /**
   * The bubble stays open for a tap inside it or on a button; any other tap hides it.
   */
  override mouse_click({ target }: Touch): void {
    const bubble = this.view.imgPreviewBG;
    if (!(target instanceof Button) && !bubble.contains(target)) bubble.visible = false;
  }

  /**
   * Also the callback of the timer in takeInfo, so it may run while the window is closed.
   */
  override askServer(): void {
    this.ask(Opt.EQT_MAINUI);
  }

  override afterClose(): void {
    const { view } = this;
    view.imgPreviewBG.visible = false;
    // A 0 stands for no moment, as it does in nextChallenge. drawStanding sets both countdowns
    // again at the next drawing.
    countDownTo(0, view.labTime);
    countDownTo(0, view.labRevertCnt);
  }

  /**
   * May run before the first main answer: team and chests are then drawn from empty lists, and the
   * standing is left as it is.
   */
  override draw(): void {
    const { view, members } = this;
    const stage = TeamArenaTools.getCurrStage();
    view.labStageDesc.text = TeamArenaTools.getStageDesc();
    // Before the first answer myPlaytimes is undefined, which isn't 0, so the stage alone decides.
    view.btnFight.gray = stage !== Stage.FIGHT_SEASON || this.teamMainInfo?.myPlaytimes === 0;
    view.btnFmt.gray = stage === Stage.OFF_SEASON;
    view.boxFightCnt.visible = stage === Stage.FIGHT_SEASON;
    // The list has MAX_MEMBER cells however many members there are; those left over get no info.
    // In the off season all of them are without it, even if the last answer still names a team.
    view.listTeam.array = Array.from({ length: MAX_MEMBER }, (_, i) => {
      const info = stage === Stage.OFF_SEASON ? undefined : members[i];
      // Without info the first cell counts as the player's own.
      return { stage, info, my: info ? isMe(info.onlyId) : i === 0, memlen: members.length };
    });
    this.drawChests();
    if (this.teamMainInfo) this.drawStanding(this.teamMainInfo, stage);
  }

  private drawStanding(info: pbTeamraceReturnMainUI, stage: number): void {
    const { view } = this;
    const { seasonBeginsec, seasonEndsec, myRank, myPointVal, myPlaytimes } = info;
    const forming = onClock(seasonBeginsec, this.getGpV(TeamArenaParam.OFF_SEASON));
    const stageEnds = [forming, onClock(forming, this.getGpV(TeamArenaParam.TEAM_SEASON)), seasonEndsec];
    // the season ends at midnight: its last day is the one before
    const days = [seasonBeginsec, seasonEndsec - 1].map((moment) => formatByMiniSec('[momo].[dd]', moment * 1000));
    view.labSeasonTime.text = days.join('-');
    // stageEnds holds the end of each stage in order, and stages count from 1: stage 1 ends when
    // forming begins, stage 3 with the season. A change in the numbers of the stages has to be
    // followed here.
    countDownTo(stageEnds[stage - 1]!, view.labTime, '已结束');
    // A rank of 0 means that the player has no place yet, so a text stands there instead of a
    // percentage.
    view.labMyRank.text = myRank > 0 ? `${this.getCurrRank()}%` : StrTools.toStr(Text.NO_RANK);
    view.labMyPoint.text = myPointVal;
    view.labFightCnt.text = `${myPlaytimes}/${this.getGpV(TeamArenaParam.CHALLENGES)}`;
    countDownTo(this.nextChallenge, view.labRevertCnt);
  }

  private drawChests(): void {
    const { view, chests } = this;
    const counts = chests.map(({ tpl }) => tpl.cnt);
    // The last row is taken for the highest count, so the rows have to ascend. With counts 3, 6
    // and 10, twelve matches read "10/10"; without rows it is "0/0".
    const [matches, most] = [this.teamMainInfo?.racetimes ?? 0, counts.at(-1) ?? 0];
    view.labRwdCnt.text = `${Math.min(matches, most)}/${most}`;
    view.listRwd.array = chests;
    view.proRwd.value = trackShare(counts, matches, CHEST_WIDTH, view.listRwd.spaceX);
  }

  /** Shows what a chest holds, in a bubble that points at it. */
  refreshBoxRwdPreview(chest: TeamArenaRwdBox): void {
    const { imgPreviewBG: bubble, imgPreviewArrow: arrow, listPrivew, listRwd, width } = this.view;
    const { rwd } = chest.dataSource!.tpl;
    // The place of a chest counts from its list, so the list's own place is added to get one in
    // the view.
    const centre = listRwd.x + chest.x + CHEST_WIDTH / 2;
    listPrivew.array = rwd;
    // Three items make 3 * 100 + 16 = 316. The width has to be set first, as the next step reads
    // it.
    bubble.width = Bubble.ITEM * rwd.length + Bubble.PADDING;
    // Centred on the chest, but kept from running out on the right. In a view 640 wide, a bubble
    // of 316 may start at 292 at most; for a centre of 500 it would start at 342, so 292 is taken.
    bubble.x = Math.min(centre - bubble.width / 2, width - bubble.width - 2 * Bubble.EDGE);
    // Counted from the left edge of the bubble, so the arrow stays on the chest when the bubble
    // was shifted: 500 - 292 = 208.
    arrow.x = centre - bubble.x;
    bubble.visible = true;
  }

  private openRanking(): void {
    const prizes = RankType.getRankRwdByRankType(RankType.TEAM_ARENA);
    // everybody begins with points, and takes part from his first match on
    const attends = this.getCurrRank() > 0;
    ActivityRankPanel.getMe().openByType(RankType.TEAM_ARENA, this.myRes, '积分', attends, false, prizes);
  }

  /** That it has been saved is floated with the server's result. */
  openFmt(reqSaveCallBack?: () => void): void {
    SysRef.cardFormatManager.openID(FmtType.FCDFT_TEAMRACE, { reqSaveCallBack });
  }

  /**
   * Called by the field. Since the result is dropped here, a second call shows nothing.
   */
  showResult(): void {
    if (this.fightResult) TeamArenaRetPanel.getMe().openPanel(this.fightResult, this.pointsBefore);
    this.fightResult = undefined;
  }

  // ---- what it sends ----

  /** The first chest that is due, whichever was tapped. */
  reqRwd(): void {
    const chest = this.chests.find(isDue);
    // If no chest is due, nothing is sent.
    if (chest) this.operate(Opt.EQT_PRIZE, chest.tpl.id);
  }

  openHall(): void {
    this.want(Cmd.RET_INVITES, Cmd.RET_RECOMMEND_HALL);
    // hadInvites is false for a full team, which therefore gets the players of the hall even when
    // invitations are waiting.
    TeamArenaHallPanel.getMe().ask(this.hadInvites ? Opt.EQT_INVITE : Opt.EQT_RECOMMONDS);
  }

  /** Who has taken his opponents before finds their teams. */
  private match(): void {
    // Both answers are marked before sending, so the listeners can open the panel for whichever
    // comes.
    this.want(Cmd.RET_MATCH_RESULT, Cmd.RET_BOTH_TEAMS);
    this.operate(Opt.EQT_MATCH);
  }

  takeOpponents(): void {
    // Here only the teams are expected, so only the challenge panel is to open.
    this.want(Cmd.RET_BOTH_TEAMS);
    this.operate(Opt.EQT_FIGHT_PREPARE);
  }

  /** One of `TeamArenaOptType` that changes something, perhaps about somebody. Gives whether it was sent. */
  operate(eqtype: number, ...parm1: Id[]): boolean {
    // parm1 is a list even for one id, and an empty one when the operation concerns nobody.
    // ANSWERS names all four replies because different operations are answered differently.
    return this.request(Cmd.REQ_TEAMARENA, { eqtype, parm1 }, ANSWERS);
  }

  /** One that only asks. */
  ask(eqtype: number, parm2?: string): void {
    this.sendRpcNotice(Cmd.REQ_TEAMARENA, { eqtype, parm2 });
  }
}
