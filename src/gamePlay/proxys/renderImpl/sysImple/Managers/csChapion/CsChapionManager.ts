/*
 * Fits the shared Championship to the contest across servers: the constructor passes in its
 * commands and names, and the overrides supply its panels, field, season and team lock. updateInfo
 * hands the main data to takeData, and the getters read them from `data`, which may still be
 * missing. The teams take their own way: checkFormat asks for them, takeTeams stores them and
 * opens the editor, and reqSave sends them back. The answer to a save arrives in takeTeams again.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type {
  pbFullDataFormationTeam,
  pbReturnSvrChampionLeagueMainUI,
  pbSvrChampionLeagueModifyFormations,
} from '#game/kyr/netconnection/command';
import { onClock } from '#game/kyr/render/sysTools/calendar';
import { DAY } from '#game/kyr/render/sysTools/durations';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { SysRef } from '../../SysRef.ts';
import { asDefence } from '../card/format/teamSets.ts';
import type { EditedTeam } from '../card/format/teams.ts';
import { Championship, type ChampionshipPanels } from '../chapionship/Championship.ts';
import { ChapionEvent, TEAMS_LOCKED } from '../chapionship/ChapionShipCmd.ts';
import { isRunning, locksTeams } from '../chapionship/chapionRules.ts';
import type { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import { setFunTime } from '../crossServer/funTimes.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { RDType } from '../redDot/RDType.ts';
import { ShopID } from '../shop/ShopCmd.ts';
import { CsChapionCmd as Cmd, CsRoundType, ET_FORMATION, TEAMARR, TEAMS_SET } from './CsChapionCmd.ts';
import { CsChapionRankPanel } from './CsChapionRankPanel.ts';
import { CsInterActPanel } from './CsInterActPanel.ts';
import { CsRacePanel } from './CsRacePanel.ts';
import { CsChapionTipPanel, CsGroupPanel, CsRecordPanel, CsReportPanel } from './panels.ts';

const Text = { SAVED: 102, HELP: 1569, TEAMS: 1570 };
/** From a season's first day to its last, in seconds. */
const SEASON = 12 * DAY;

/** The championship across the servers: a selection, groups of eight, and the last eight, with three teams a side. */
export class CsChapionManager extends Championship<pbReturnSvrChampionLeagueMainUI> {
  /**
   * As last told by MSG_FORMAT, and empty until then.
   */
  emenyTeams: readonly pbFullDataFormationTeam[] = [];

  constructor() {
    super({
      funcId: FunID.CS_CHAPION,
      title: '跨服冠军赛',
      reqOper: Cmd.REQ_OPER,
      names: CsRoundType,
      helpText: Text.HELP,
      shop: ShopID.FATE,
      hub: { action: 68, dot: RDType.EPIC },
    });
  }

  override initManager(): void {
    super.initManager();
    this.listen(Cmd.MSG_DATA, this.updateInfo);
    this.listen(Cmd.MSG_DAZEN, this.takeTop);
    this.listen(Cmd.MSG_FORMAT, this.takeTeams);
    this.listen(Cmd.MSG_QUIZ_LOG, ({ logs }) => CsReportPanel.getMe().showMe(logs));
    // A message without `_info` counts as event 0. Only the opening and the start of the guessing
    // bring a tip panel; for other events `announce` gets none.
    this.listen(Cmd.MSG_STATE, ({ _info }) => {
      const event = _info?.itemid ?? 0;
      const hasTip = event === ChapionEvent.ET_OPEN || event === ChapionEvent.ET_GUESS;
      this.announce(_info, hasTip ? CsChapionTipPanel.getMe() : undefined);
    });
    this.listen(Cmd.MSG_RACE, (match) => {
      // An answer without a match is always told to the player, but a match is shown only if
      // isWhereAsked agrees.
      if (!match.info) SendMsgTools.message('当前没有对战');
      else if (this.isWhereAsked(Cmd.REQ_OPER)) CsRacePanel.getMe().showMe(match);
    });
  }

  protected makePanels(): ChampionshipPanels {
    return {
      feed: CsInterActPanel.getMe(),
      groups: CsGroupPanel.getMe(),
      race: CsRacePanel.getMe(),
      records: CsRecordPanel.getMe(),
      bets: CsReportPanel.getMe(),
      ranking: CsChapionRankPanel.getMe(),
    };
  }

  private updateInfo(data: pbReturnSvrChampionLeagueMainUI): void {
    this.canJoin = data.canbattle;
    this.openTime = data.opentime;
    // With no countdown left countToOpening is not called, but setFunTime is still told, so that
    // the 0 replaces an earlier time.
    if (data.theCoutdownVal) this.countToOpening(data.theCoutdownVal);
    setFunTime(data.theCoutdownVal, FunID.CS_CHAPION);
    this.takeData(data);
  }

  private takeTeams({ teams, ret }: pbSvrChampionLeagueModifyFormations): void {
    // Stored first, because openFmt reads the teams from this field.
    this.emenyTeams = teams;
    // who has saved is in the editor, and may have gone on there
    if (this.takeWanted(Cmd.MSG_FORMAT) && this.isOpen && teams.length) this.openFmt();
    // The same message answers a question and a save; only this code marks a save that was
    // accepted.
    if (ret === TEAMS_SET) SendMsgTools.msgByID(Text.SAVED);
    SysRef.formation.refreshListModule(FunID.CS_CHAPION);
  }

  get chapionOpen(): boolean {
    return isRunning(this.data?.actstage);
  }

  protected get field(): CombatFieldBase {
    return SysRef.csChapionField;
  }

  protected get season(): number[] | undefined {
    const start = this.data?.seasionBeginsec;
    // A missing start or one of 0 gives no season. SEASON is twelve days, so one that begins on
    // the 1st has its last day on the 13th.
    return start ? [start, onClock(start, SEASON)] : undefined;
  }

  /**
   * Gives the reason why the teams cannot be changed, or undefined if they can. The order matters:
   * a player who takes no part in a contest that has not opened is told that it has not opened. A
   * missing `roundstage` counts as 0.
   */
  protected get teamsLock(): string | undefined {
    const { actstage, canbattle, roundstage = 0 } = this.data ?? {};
    if (!actstage) return '比赛尚未开启';
    if (!canbattle) return '未参与当前比赛';
    return locksTeams(roundstage) ? TEAMS_LOCKED : undefined;
  }

  override initPanel(): void {
    super.initPanel();
    this.view.labTip.text = StrTools.toStr(Text.TEAMS);
  }

  /** The answer opens the editor. */
  checkFormat(): void {
    // The want makes takeTeams open the editor when the answer comes. askTeams by itself only
    // brings the stored teams up to date.
    this.want(Cmd.MSG_FORMAT);
    this.askTeams();
  }

  askTeams(): void {
    this.ask(ET_FORMATION);
  }

  /** The editor itself refuses a hero too many. */
  openFmt(): void {
    // The limits of TEAMARR go by place: two heroes in the first team, four in the second, six in
    // the third.
    SysRef.specialFormat.openFormat(this.emenyTeams, true, {
      teamMax: TEAMARR,
      reqSaveFunc: (teams) => this.reqSave(teams),
    });
  }

  reqSave(teams: readonly EditedTeam[]): void {
    // Sent under the same command by which the teams are told. No want is set here, so the answer
    // is stored and reported without opening the editor a second time.
    this.request(Cmd.MSG_FORMAT, { onlyId: LoginInfo.loginOnlyID, emenyTeams: asDefence(teams) });
  }
}
