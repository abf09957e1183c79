/*
 * Keeps the player's standing in the league and draws the hall from it. A state message replaces
 * nearly everything, replies patch single parts, and a fought match moves the standing and is
 * handed to `SummitMatch`, whose countdown comes back through `openFights`. Until that countdown
 * is over the hall is not redrawn, so that the new standing doesn't betray the result. Requests
 * change nothing here by themselves: the state moves only when the server answers.
 */
import type {
  pbFullDataFormationSummit,
  pbSummitFightResult,
  pbSummitOperate,
  pbSummitSync,
  stSummitLimitHeroSkill,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { dianfengliansaidatingUI } from '#ui/dianfengliansaidatingUI';
import { Framework } from '#vesk/framework/Framework';
import { SysRef } from '../../SysRef.ts';
import { ActivityRankPanel } from '../activity/rank/ActivityRankPanel.ts';
import { bagCards } from '../card/bagQueries.ts';
import { Card } from '../card/cardBase/Card.ts';
import { FmtType } from '../card/format/FmtType.ts';
import { hasEmptyTeam } from '../card/format/teamSets.ts';
import { type EditedTeam, toFullData } from '../card/format/teams.ts';
import { getHireOnlyID } from '../card/hiredHeroes.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { isAvailable, leadBackToHub } from '../ladder/epic.ts';
import { isMe } from '../ladder/rivals.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { RankType } from '../rank/RankType.ts';
import { addRankTexts } from '../rank/rankTexts.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType, RDType } from '../redDot/RDType.ts';
import { RewardType } from '../reward/RewardType.ts';
import { SummitReportPanel } from './report/SummitReportPanel.ts';
import { SummitCmd as Cmd, LIMITED_OWNER, SummitCode } from './SummitCmd.ts';
import type { Island } from './SummitIslandCell.ts';
import { SummitMatch } from './SummitMatch.ts';
import { SummitLimitCardPanel } from './skills/SummitLimitCardPanel.ts';
import { SummitSetSkillManager } from './skills/SummitSetSkillManager.ts';
import { divisionName, divisionOf, divisions, isDue, ladderShare } from './summitRules.ts';
import { ATLAS, iconOf, showTimeLeft } from './summitView.ts';

const Text = { NO_LIMITED: 1760, EMPTY_TEAM: 1775, HELP: 1786, SKILLS_SAVED: 1861 };
const DOT = genType(FunID.SUMMIT, 0);
const ICON_HEIGHT = 96;
/** So many are seen above the player's own. */
const ISLANDS_ABOVE = 2;

/** A match, with where the player stood before it. */
export interface PlayedMatch extends pbSummitFightResult {
  /**
   * Taken from `playerInfo` before the result overwrites it. The pairing counts its teams by this
   * division, not by the one reached afterwards.
   */
  before: { division: number; divisionScore: number };
}

/** The divisions on the ladder at the side of the hall, from the lowest. */
const rungs = () => divisions().filter(({ isShowIcon }) => isShowIcon);

/** The summit league: its state, and its hall of islands. */
export class SummitManager extends ManagerBase<dianfengliansaidatingUI> {
  /**
   * Missing until a state with `summitinfo` has come during an open season; until then replies and
   * matches are not taken over. Later changes put a new object in its place instead of writing
   * into the old one.
   */
  playerInfo?: pbFullDataFormationSummit;
  /** By the kind of the limited hero. */
  skillOfCard = new Map<number, stSummitLimitHeroSkill>();
  /** The player's place as a percentage; below 0 he has none. Unknown until it has come. */
  myRankRange?: number;
  /**
   * The last value that the server sent. Another value in the next state means that the lent
   * heroes or the season have changed.
   */
  changeherotime = 0;
  lastMatch?: PlayedMatch;
  private season = { isopen: false, starttime: 0, endtime: 0 };
  private matchesLeft = 0;
  private claimed: readonly number[] = [];
  /** The highest division ever reached, as the server last told it. */
  private highest = 0;
  private lent: Pick<pbSummitSync, 'robot' | 'limitHero'> = { robot: [], limitHero: [] };
  /**
   * Built from `lent` on first use. It has to be dropped whenever `lent` is replaced, or the old
   * heroes would stay on offer.
   */
  private lentCards?: readonly Card[];
  /** The division to which the islands were last scrolled. */
  private inSight?: number;

  constructor() {
    super(dianfengliansaidatingUI, { atlas: ATLAS, funcId: FunID.SUMMIT, friends: () => [SysRef.csManager] });
  }

  override initManager(): void {
    this.listen(Cmd.MSG_SUMMIT, this.takeState);
    this.listen(Cmd.RET_SUMMIT, this.takeReply);
    this.listen(Cmd.RET_SUMMIT_FIGHT, this.takeMatch);
    this.listen(UINotice.MASTER_LEVEL_CHANGE, this.checkTip);
    addRankTexts(RankType.SUMMIT, {
      // A rank that hasn't come yet is passed as -1, and so counts as having none.
      percentage: () => this.myRankRange ?? -1,
      note: ({ dwValue2 }) => divisionName(Number(dwValue2)),
      ownNote: () => divisionName(this.division),
    });
    RDBinder.watch(this, DOT, this.hasTip);
    RDBinder.lightAlso(DOT, RDType.EPIC);
  }

  // ---- what others ask ----

  get summitOpen(): boolean {
    const { isopen, starttime, endtime } = this.season;
    // The start belongs to the season and the end doesn't: from 100 to 200 it is open at 100 and
    // at 199, but closed at 200.
    return isopen && starttime <= serverTime() && serverTime() < endtime;
  }

  get endTime(): number {
    return this.season.endtime;
  }

  get division(): number {
    return this.playerInfo?.division ?? 0;
  }

  /** The reward for a division stays due after a fall, or a new season. */
  private hasReward(division: number): boolean {
    // The current division is counted too because `highest` only moves with a state message. After
    // a rise from 4 to 5, `highest` may still be 4 and the larger value gives 5; after a fall to 3
    // with `highest` at 5 it remains 5.
    return isDue(division, Math.max(this.division, this.highest), this.claimed);
  }

  get divisionScore(): number {
    return this.playerInfo?.divisionScore ?? 0;
  }

  /** The heroes that the league lends. */
  get limitCards(): readonly Card[] {
    // The card's id is made with the owner's number on the wire, while `playerOnlyID` gets the
    // local one, which `saveTeams` translates back before sending.
    this.lentCards ??= this.lent.robot.map((record) => {
      const cardonlyid = getHireOnlyID(record.cardonlyid, LIMITED_OWNER.onWire);
      const card = new Card({ ...record, cardonlyid, playerInfo: this.lessons });
      card.limit = true;
      card.playerOnlyID = LIMITED_OWNER.here;
      return card;
    });
    return this.lentCards;
  }

  /** They are stronger by what he has had them learn. */
  private get lessons() {
    return { leagueSkills: [...this.skillOfCard.values()] };
  }

  /** Those of them that stand in the player's teams. */
  get useLimitCard(): Card[] {
    const placed = this.playerInfo?.teaminfo.flatMap(({ cardinfos }) => cardinfos) ?? [];
    // A placed card with another owner than the player is looked up among the lent ones by its
    // `CardID`. If it is no longer lent, the empty array makes it drop out of the result.
    return placed.flatMap(({ playeronlyid, cardinfo }) =>
      isMe(playeronlyid) ? [] : (this.limitCards.find(({ CardID }) => CardID === cardinfo?.cardid) ?? []),
    );
  }

  hasBuff({ Sign }: Card): boolean {
    return this.lent.limitHero.some(({ intval, boolval }) => intval === Sign && boolval);
  }

  checkTip(): void {
    RDBinder.recheck(this);
  }

  private hasTip(): boolean {
    if (!this.playerInfo || !isAvailable(FunID.SUMMIT)) return false;
    const hasReward = divisions().some(({ division }) => this.hasReward(division));
    // Matches left light the dot only as long as `_uiInited` is unset; a waiting reward lights it
    // either way.
    return hasReward || (!this._uiInited && this.matchesLeft > 0);
  }

  // ---- what it hears ----

  private takeState({ isopen, starttime, endtime, summitinfo, robot, limitHero, ...state }: pbSummitSync): void {
    // This has to be compared before the next line, since `endTime` reads from `season`.
    const isSameSeason = endtime === this.endTime;
    this.season = { isopen, starttime, endtime };
    // Outside the season, or without the player's own data, only the season's times are taken over
    // and the rest stays as it was.
    if (!this.summitOpen || !summitinfo) return;
    this.playerInfo = summitinfo;
    this.matchesLeft = state.dailyMatchNum;
    this.claimed = state.rewarddivision;
    this.highest = state.maxhistorydivision;
    this.lent = { robot, limitHero };
    // The cards are built again when next asked for, by which time `skillOfCard` below holds the
    // new skills as well.
    this.lentCards = undefined;
    this.skillOfCard = new Map(summitinfo.limitheroskill.map((skills) => [skills.herotype, skills]));
    // a match that he has begun goes on
    if (state.changeherotime !== this.changeherotime && !SummitMatch.getMe().isUnderWay)
      this.closeWithAbove(isSameSeason ? '限免英雄已更换' : '赛季已结束');
    this.changeherotime = state.changeherotime;
    this.changed();
  }

  private takeReply({ operate, ret, teaminfodetail, heroSkill, rank, division }: pbSummitOperate): void {
    SendMsgTools.msgByOper(Cmd.RET_SUMMIT, ret);
    // The server has refused because a team is empty, so the player is led to the editor, unless
    // he has moved on since asking.
    if (ret === SummitCode.EMPTY_TEAM && this.isWhereAsked(Cmd.REQ_SUMMIT)) this.openFormatManager();
    if (ret !== SummitCode.SUCCESS || !this.playerInfo) return;
    // skills also change how strong his teams are
    if (teaminfodetail.length) this.playerInfo = { ...this.playerInfo, teaminfo: teaminfodetail };
    if (operate === Cmd.REQ_SUMMIT_TYPE_FORMAT) {
      // who has left meanwhile chooses no skills, and may have other teams in the editor
      if (this.isOpen) {
        SysRef.summitFormatManager.refresInfos(teaminfodetail);
        if (this.isWhereAsked(Cmd.REQ_SUMMIT)) this.openSetSkillPanel();
      }
    } else if (operate === Cmd.REQ_SUMMIT_TYPE_SKILL) {
      // The map comes first, because `lessons` hands the whole of it to each card. The cards are
      // then refreshed in place, so whoever holds one sees the new strength.
      for (const skills of heroSkill) this.skillOfCard.set(skills.herotype, skills);
      for (const card of this.limitCards) card.refreshCardData({ ...card.Data, playerInfo: this.lessons });
      SendMsgTools.msgByID(Text.SKILLS_SAVED);
    } else if (operate === Cmd.REQ_SUMMIT_TYPE_OPENUI) this.myRankRange = rank;
    else if (operate === Cmd.REQ_SUMMIT_TYPE_REWARD) this.claimed = [...this.claimed, division];
    this.changed();
  }

  private takeMatch(match: pbSummitFightResult): void {
    if (!this.playerInfo) return;
    // a simulated match costs nothing, and is for who waits for it: it takes no other's place
    if (match.isMoni && (SummitMatch.getMe().isUnderWay || !this.isWhereAsked(Cmd.REQ_SUMMIT))) return;
    const { division, divisionScore, winningstreak } = match;
    // Must be read before `playerInfo` is replaced below, or the standing before the match would
    // equal the one after it.
    const before = { division: this.division, divisionScore: this.divisionScore };
    // a simulated match ends where it began
    this.lastMatch = { ...match, ...(match.isMoni && before), before };
    if (!match.isMoni) {
      this.playerInfo = { ...this.playerInfo, division, divisionScore, winningstreak };
      this.matchesLeft = match.dailyMatchNum;
      this.checkTip();
    }
    // the hall behind the pairing isn't drawn anew: it would give the end away
    SummitMatch.getMe().open(this.lastMatch);
  }

  private changed(): void {
    this.checkTip();
    // The red dot is brought up to date at once, but the hall waits while a pairing is shown.
    if (!SummitMatch.getMe().isUnderWay) this.redraw();
  }

  // ---- what it shows ----

  override beforeOpen(): boolean {
    // If the field has a battle to return to, it opens in place of the hall.
    if (SysRef.summitField.openByCombating()) return false;
    if (!this.summitOpen && Framework.getInstance().isDebug) SendMsgTools.message('跨服未开启');
    return this.summitOpen;
  }

  override initPanel(): void {
    const { view } = this;
    const { listFight, listRank } = view;
    leadBackToHub(view.btnClose);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    view.btnFight.on('tap', this, () => this.reqMatch(Cmd.REQ_SUMMIT_TYPE_MATCH));
    view.btnMoni.on('tap', this, () => this.reqMatch(Cmd.REQ_SUMMIT_TYPE_FAKE_MATCH));
    view.btnFormat.on('tap', this, this.openFormatManager);
    view.btnRank.on('tap', this, this.openRank);
    view.btnRecord.on('tap', this, () => SummitReportPanel.getMe().openMe());
    view.btnLimit.on('tap', this, () => SummitLimitCardPanel.getMe().openMe());
    view.btnReward.on('tap', this, () => SysRef.rewardManager.openMeByType(RewardType.SUMMIT_REWARD));
    listFight.rowSize = ({ tpl }: Island) => tpl.stageHeight;
    // The highest division comes first, as in the list of islands. The handler below finds the
    // division by the index in this same array, so both need one order.
    const ladder = rungs().toReversed();
    listRank.array = ladder.map(({ division }) => ({ imgIcon: { skin: iconOf(division) } }));
    listRank.selectHandler = (index) => {
      // The handler sets the index back to -1 when it is done, so that the same icon can be chosen
      // again; -1 itself stands for no icon.
      if (index < 0) return;
      // Scrolls to one row above the island, so that it isn't at the very edge; for the highest
      // division the row stays at 0.
      listFight.tweenTo(Math.max(0, this.rowOf(ladder[index]!.division) - 1));
      listRank.selectedIndex = -1;
    };
    this.checkTip();
  }

  private rowOf(division: number): number {
    // The islands run from the highest down, so of 10 divisions number 10 is in row 0 and number 1
    // in row 9. This relies on divisions numbered from 1 without gaps.
    return divisions().length - division;
  }

  override preOpen(): void {
    // Forgotten on each opening, so that the first `draw` scrolls to the player's island again.
    this.inSight = undefined;
  }

  override askServer(): void {
    this.sendRpcNotice(Cmd.REQ_SUMMIT, { operate: Cmd.REQ_SUMMIT_TYPE_OPENUI });
  }

  override afterClose(): void {
    showTimeLeft(0, this.view.labTime);
  }

  override draw(): void {
    const { view, division, divisionScore, myRankRange, claimed } = this;
    const { listFight, listRank, proVal } = view;
    view.imgDivision.skin = iconOf(division);
    view.labDivision.text = divisionName(division);
    view.labScore.text = divisionScore;
    view.labCount.text = this.matchesLeft;
    view.btnFight.gray = !this.matchesLeft;
    // An unknown rank leaves the label blank, whereas a negative one says that the player isn't
    // ranked.
    if (myRankRange === undefined) view.labRank.text = '';
    else view.labRank.text = myRankRange >= 0 ? `${myRankRange}%` : '未上榜';
    showTimeLeft(this.endTime, view.labTime);
    const needs = rungs().map(({ needScore }) => needScore);
    // The middle of the first icon lies at 48, and each further one lies an icon and a gap on:
    // with a gap of 4 at 148 and 248. `needs` comes from the same rungs as the icons, from the
    // lowest up.
    proVal.value = ladderShare(divisionScore, needs, ICON_HEIGHT / 2, ICON_HEIGHT + listRank.spaceY, proVal.width);
    // `upTo` is the score needed for the next higher division, so the rows are made in ascending
    // order and reversed only afterwards.
    listFight.array = divisions()
      .map((tpl, i, all) => ({
        tpl,
        upTo: all[i + 1]?.needScore,
        isMine: tpl.division === division,
        canGet: this.hasReward(tpl.division),
        hasGet: claimed.includes(tpl.division),
      }))
      .reverse();
    // Scrolls only when the division has changed, so that other redraws leave the player where he
    // has scrolled to.
    if (this.inSight !== division) listFight.scrollTo(this.rowOf(division) - ISLANDS_ABOVE);
    this.inSight = division;
  }

  private openRank(): void {
    const prizes = RankType.getRankRwdByRankType(RankType.SUMMIT);
    ActivityRankPanel.getMe().openByType(RankType.SUMMIT, this.divisionScore, '', true, false, prizes);
  }

  openFormatManager(): void {
    // The division sets how many teams are edited and saved; without a known division it is one.
    // Teams beyond that number are cut off both on the way in and on the way out.
    const teamCnt = divisionOf(this.division)?.teamCnt ?? 1;
    SysRef.summitFormatManager.openFormat(this.playerInfo?.teaminfo.slice(0, teamCnt) ?? [], true, {
      cards: [...bagCards(), ...this.limitCards],
      teamCnt,
      needed: teamCnt,
      reqSaveFunc: (teams) => this.saveTeams(teams.slice(0, teamCnt)),
    });
  }

  private saveTeams(teams: readonly EditedTeam[]): void {
    // Lent heroes go out under owner 1 instead of -100; other owners pass unchanged.
    const asOnWire = (owner: Id) => (owner === LIMITED_OWNER.here ? LIMITED_OWNER.onWire : owner);
    if (hasEmptyTeam(teams)) SendMsgTools.msgByID(Text.EMPTY_TEAM);
    else
      this.request(Cmd.REQ_SUMMIT, {
        operate: Cmd.REQ_SUMMIT_TYPE_FORMAT,
        teaminfo: teams.map((team) => toFullData(team, FmtType.SUMMIT - FmtType.FULL_DATA, asOnWire)),
      });
  }

  openSetSkillPanel(): void {
    // Only a lent hero that stands in a team can be given skills here, so without one a message
    // takes the panel's place.
    if (this.useLimitCard.length) SummitSetSkillManager.getMe().openMe();
    else SendMsgTools.msgByID(Text.NO_LIMITED);
  }

  openFights(): void {
    if (this.lastMatch) SysRef.summitField.playMatch(this.lastMatch);
  }

  // ---- what it sends ----

  private reqMatch(operate: number): void {
    // Nothing is asked while a pairing runs. The answer is named because a match comes as
    // `RET_SUMMIT_FIGHT`, and not under the number of the request.
    if (!SummitMatch.getMe().isUnderWay) this.request(Cmd.REQ_SUMMIT, { operate }, Cmd.RET_SUMMIT_FIGHT);
  }

  reqReward(division: number): void {
    this.request(Cmd.REQ_SUMMIT, { operate: Cmd.REQ_SUMMIT_TYPE_REWARD, division });
  }
}
