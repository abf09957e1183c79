/*
 * Shows the two sides of a match and counts down to its battles. `open` stores the match and opens
 * the panel, `draw` turns the opponent, robot or player, into one common shape, and `afterOpen`
 * starts the clock. At zero the panel closes itself and calls `openFights` on the summit manager,
 * which still has the match as `lastMatch`. Until then `isUnderWay` keeps that manager from
 * redrawing its hall or asking for another match.
 */
import { seenClock } from '#engine';
import type { pbFullDataSingleTeamInfo } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TimerCountMode, TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { dianfengliansaiduizhenUI } from '#ui/dianfengliansaiduizhenUI';
import { SysRef } from '../../SysRef.ts';
import { faceOf } from '../arena/runtime/ArenaHead.ts';
import { meAs } from '../arena/runtime/DuelSide.ts';
import { Camp } from '../card/Camp.ts';
import { heroGrid } from '../card/format/teamSets.ts';
import { monsterGrid, type TeamSide } from '../card/format/teamSides.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { PlayedMatch } from './SummitManager.ts';
import type { Contender } from './SummitPlayerBox.ts';
import { divisionOf } from './summitRules.ts';
import { ATLAS } from './summitView.ts';
import { robotTeams, SummitRobotTpl } from './tpl/SummitRobotTpl.ts';

const GP_SECONDS = 955;
const UNTIL_BATTLE = 1747;
const ROW_HEIGHT = 280;

type Rival = { who: Contender; teams: TeamSide[] };

/** So many of somebody's teams; those that he lacks are empty. */
const sidesOf = (teams: readonly pbFullDataSingleTeamInfo[], count: number, cells: readonly number[]): TeamSide[] =>
  Array.from({ length: count }, (_, i) => ({
    index: i + 1,
    cp: Number(teams[i]?.fightscoreval ?? 0),
    fmts: heroGrid(cells, teams[i]?.cardinfos ?? []),
    godweapon: teams[i]?.godweapon,
  }));

/**
 * A robot has no score of its own, so it is shown with the score at which its division begins. A
 * team's strength is the sum over its grid, where an empty cell adds 0: 100, nothing and 250 make
 * 350.
 */
function asRobot(robotid: number, count: number): Rival | undefined {
  const row = SummitRobotTpl.peek(robotid);
  if (!row) return undefined;
  const { robotName: name, headIcon: head, division } = row;
  return {
    who: { face: { id: 0, head }, name, division, divisionScore: divisionOf(division)?.needScore ?? 0 },
    teams: robotTeams(row)
      .slice(0, count)
      .map(monsterGrid)
      .map((fmts, i) => ({ index: i + 1, fmts, cp: fmts.reduce((sum, card) => sum + (card?.Cp ?? 0), 0) })),
  };
}

function asPlayer({ targetinfo }: PlayedMatch, count: number): Rival | undefined {
  const look = targetinfo?.displayinfo?.simpleinfo;
  if (!targetinfo || !look) return undefined;
  const { playerid, division, divisionScore, teaminfo } = targetinfo;
  const name = SysRef.othersManager.getPlatformName(look.myname, playerid);
  return { who: { face: faceOf(look), name, division, divisionScore }, teams: sidesOf(teaminfo, count, Camp.MON_POS) };
}

/** Shows who meets whom for a few seconds, and then lets the battles begin. */
export class SummitMatch extends ManagerBase<dianfengliansaiduizhenUI> {
  private match?: PlayedMatch;
  private readonly countdown = new TimerServer(TimerCountMode.COUNT_DOWN, true, '[s]', seenClock);

  constructor() {
    super(dianfengliansaiduizhenUI, { atlas: ATLAS, standsAlone: true, free: true, strict4Close: true });
  }

  /** From a match's arrival until its battles begin. */
  get isUnderWay(): boolean {
    return this.isOpenOrComing;
  }

  open(match: PlayedMatch): void {
    // Has to be set before `openMe`, since `beforeOpen` refuses to open without a match.
    this.match = match;
    this.openMe();
  }

  override beforeOpen(): boolean {
    return this.match !== undefined;
  }

  override initPanel(): void {
    this.countdown.timerListener = (left, seconds) => {
      this.view.labTime.text = seconds + StrTools.toStr(UNTIL_BATTLE);
      if (left) return;
      // `afterClose` clears the match held here, which does no harm to the battles: `openFights`
      // plays the manager's own `lastMatch`.
      this.closeMe();
      SysRef.summitManager.openFights();
    };
  }

  override draw(): void {
    const { boxMe, boxRival, listMy, listRival } = this.view;
    const match = this.match!;
    // `playerInfo` may already hold the new division, so the count comes from the one before the
    // match. A rise from a division of 2 teams to one of 3 still shows 2.
    const count = divisionOf(match.before.division)?.teamCnt ?? 1;
    const rival = match.robotid ? asRobot(match.robotid, count) : asPlayer(match, count);
    const { face, name } = meAs(false);
    boxMe.dataSource = { face, name, ...match.before };
    boxRival.visible = rival !== undefined;
    if (rival) boxRival.dataSource = rival.who;
    // There is a gap between the rows but none after the last: 3 rows with a gap of 10 make 3 *
    // 290 - 10 = 860.
    listMy.height = listRival.height = count * (ROW_HEIGHT + listMy.spaceY) - listMy.spaceY;
    listMy.array = sidesOf(SysRef.summitManager.playerInfo?.teaminfo ?? [], count, Camp.NORMAL_POS);
    listRival.array = rival?.teams ?? [];
  }

  override afterOpen(): void {
    this.countdown.startCount(this.getGpV(GP_SECONDS) * 1000);
  }

  override afterClose(): void {
    // Stops the clock on an early close too, so that it can't start the battles afterwards.
    this.countdown.stopCount();
    this.match = undefined;
  }
}
