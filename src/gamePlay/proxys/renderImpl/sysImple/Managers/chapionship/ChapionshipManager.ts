/*
 * Ties the championship of one server to its messages, its windows and its team rules. The shared
 * behaviour sits in `Championship`: the handlers here pass data, top three and announcements to
 * it, and it calls back for the field, the season, the lock on teams and each tick of a phase. Two
 * moments in server seconds are kept here, when the last data came and when the season ends. The
 * second comes from the arena's messages, so the season stays unknown until one has arrived.
 */
import type { pbSyncChampionTimecoutdown, stCrsChampionTop } from '#game/kyr/netconnection/command';
import { onClock } from '#game/kyr/render/sysTools/calendar';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { SysRef } from '../../SysRef.ts';
import { ArenaCmd } from '../arena/ArenaCmd.ts';
import { getRobot } from '../arena/robots.ts';
import { FmtType } from '../card/format/FmtType.ts';
import type { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import { getFunTime } from '../crossServer/funTimes.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { RDType } from '../redDot/RDType.ts';
import { ShopID } from '../shop/ShopCmd.ts';
import { Championship, type ChampionshipPanels } from './Championship.ts';
import { ChapionRankPanel } from './ChapionRankPanel.ts';
import { ChapionShipCmd as Cmd, CountdownType, Phase, RoundType, TEAMS_LOCKED } from './ChapionShipCmd.ts';
import { ChapionTipPanel } from './ChapionTipPanel.ts';
import { isRunning } from './chapionRules.ts';
import { GroupPanel } from './GroupPanel.ts';
import { InterActPanel } from './InterActPanel.ts';
import { RacePanel } from './RacePanel.ts';
import { RecordPanel } from './RecordPanel.ts';
import { ReportPanel } from './ReportPanel.ts';

/** From the date of a season's first day to that of its last, and a moment before its end, in seconds. */
const SEASON = { seconds: 518_400, beforeEnd: 10 };
/** For so many seconds after the player has heard of a fighting phase, its match may begin to play by itself. */
const LIVE_FOR = 5;

/** The championship of one server: a selection, groups of eight, and the last four, with one team a side. */
export class ChapionshipManager extends Championship {
  /**
   * When the last `MSG_DATA` came, in server seconds; `phaseTick` measures from it.
   */
  private toldAt = 0;
  /** Its season ends with the arena's. */
  private seasonEnd = 0;

  constructor() {
    super({
      funcId: FunID.CHAPIONSHIP,
      title: '冠军赛',
      reqOper: Cmd.REQ_OPER,
      names: RoundType,
      helpText: 1401,
      shop: ShopID.ARENA,
      hub: { action: 55, dot: RDType.RIFT },
    });
  }

  override initManager(): void {
    // This fills `panels`, which the handlers below rely on.
    super.initManager();
    this.listen(Cmd.ACT_OPEN, this.takeCountdown);
    this.listen(Cmd.MSG_DATA, (data) => {
      // Noted before `takeData`, whose redraw starts the countdown that leads to `phaseTick`.
      this.toldAt = serverTime();
      this.takeData(data);
    });
    this.listen(Cmd.MSG_DAZEN, this.takeTop);
    // each of the first three may be worshipped again
    this.listen(Cmd.MSG_QUIZ_LOG, ({ logs }) => ReportPanel.getMe().showMe(logs));
    this.listen(Cmd.MSG_STATE, ({ _info }) => this.announce(_info, ChapionTipPanel.getMe()));
    this.listen(Cmd.MSG_RACE, (match) => {
      if (!match.briefinginfo) SendMsgTools.message('当前没有对战');
      else if (this.isWhereAsked(Cmd.REQ_OPER)) RacePanel.getMe().showMe(match);
    });
    this.listen(ArenaCmd.RET_ARENA_INFO, ({ thecode, lefttime }) => {
      // A season that ends at midnight would otherwise show the date of the next day: ten seconds
      // less makes 00:00:00 into 23:59:50 of its last day.
      if (!thecode) this.seasonEnd = serverTime() + lefttime - SEASON.beforeEnd;
    });
  }

  protected makePanels(): ChampionshipPanels {
    return {
      feed: InterActPanel.getMe(),
      groups: GroupPanel.getMe(),
      race: RacePanel.getMe(),
      records: RecordPanel.getMe(),
      bets: ReportPanel.getMe(),
      ranking: ChapionRankPanel.getMe(),
    };
  }

  private takeCountdown({ nType, nCoutdownval, myVal }: pbSyncChampionTimecoutdown): void {
    // Other contests send their countdowns by the same command.
    if (nType !== CountdownType.ET_CHAMPION) return;
    // The end is kept as a moment, since `countToOpening` sets a timer that works out the rest
    // from `openTime` when it fires.
    this.openTime = serverTime() + nCoutdownval;
    this.canJoin = myVal !== 0;
    this.countToOpening(nCoutdownval);
    this.panels.feed.redraw();
  }

  get chapionOpen(): boolean {
    return !getFunTime(FunID.CHAPIONSHIP) || isRunning(this.data?.actstage);
  }

  protected get field(): CombatFieldBase {
    return SysRef.chapionField;
  }

  protected get season(): number[] | undefined {
    // 518,400 seconds are six days of 86,400, so with both ends counted the season spans seven
    // dates.
    return this.seasonEnd ? [onClock(this.seasonEnd, -SEASON.seconds), this.seasonEnd] : undefined;
  }

  /**
   * Teams are free before the first stage, without data, and in the preparing phase of whatever
   * stage. Otherwise the reason depends on whether the championship is still running.
   */
  protected get teamsLock(): string | undefined {
    const { actstage, roundstage } = this.data ?? {};
    if (!actstage || roundstage === Phase.PREPARE) return undefined;
    return isRunning(actstage) ? TEAMS_LOCKED : '本届比赛已经结束';
  }

  checkFormat(): void {
    SysRef.cardFormatManager.openID(FmtType.CHAPIONSHIP);
  }

  /**
   * `place` counts from 0, as in the boxes of the main window. The answer is `MSG_DAZEN`, which
   * also goes to `takeTop` and so redraws the three.
   */
  protected override worship(place: number): void {
    this.request(Cmd.REQ_WORSHIP, { tarIndex: place }, Cmd.MSG_DAZEN);
  }

  /**
   * A robot's name, body and score are put into a copy, so the received entry stays as it came.
   * Other entries pass unchanged, without the name formatting of the base class.
   */
  protected override asShown(entry: stCrsChampionTop): stCrsChampionTop {
    const robot = entry.robot && getRobot(entry.onlyId);
    return robot ? { ...entry, szName: robot.name, bodyId: robot.bodyId, nVal: robot.fightscore } : entry;
  }

  protected override phaseTick(): void {
    // With data received at second 100, ticks up to 105 may start the match and one at 106 may
    // not. `data` is there, because the countdown runs only after `takeData` has set a phase end.
    if (this.data!.roundstage !== Phase.FIGHT || serverTime() > this.toldAt + LIVE_FOR) return;
    // The feed goes first; the race window takes its turn only while the main tab is the one
    // showing behind it.
    if (InterActPanel.getMe().isOpen) InterActPanel.getMe().autoEnterFight();
    else if (RacePanel.getMe().isOpen && this.view.boxContent.visible) RacePanel.getMe().autoEnterFight();
  }
}
