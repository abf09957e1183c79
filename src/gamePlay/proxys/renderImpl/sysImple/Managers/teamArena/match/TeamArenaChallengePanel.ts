/*
 * Shows the line-ups of both teams under a countdown and lets the player reorder his own, change
 * the formation or start the fight. The teams given to openPanel are what drawing, countdown and
 * moves all read, until closing drops them. A move doesn't touch them: it only sends the new
 * order, and the rows change when openPanel receives the teams again.
 */
import type { pbTeamraceCellteams, pbTeamraceSingleteam } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { splitAsPair } from '#game/resource/pattern/attrLists';
import { zudui1UI } from '#ui/zudui1UI';
import { SysRef } from '../../../SysRef.ts';
import { getRobot } from '../../arena/robots.ts';
import { Camp } from '../../card/Camp.ts';
import { heroGrid, robotGrid } from '../../card/format/teamSets.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { TeamArenaOptType as Opt, TeamArenaCmd } from '../TeamArenaCmd.ts';
import type { TeamEntry } from './TeamArenaOrderBox.ts';

function entryOf(
  { robot, onlyId, szName, scoreval, cards, godweapon, hide }: pbTeamraceSingleteam,
  i: number,
): TeamEntry {
  const index = i + 1;
  // A robot's name, strength and heroes come from its own entry, looked up by onlyId. Where there
  // is none, it appears with an empty name, a strength of 0 and no cards.
  if (robot) {
    const { name = '', fightscore: cp = 0, card = '' } = getRobot(onlyId) ?? {};
    return { index, hide, name, cp, fmts: robotGrid(Camp.NORMAL_POS, splitAsPair(card)) };
  }
  const name = SysRef.othersManager.getPlatformName(szName, onlyId);
  return { index, hide, name, godweapon, cp: Number(scoreval), fmts: heroGrid(Camp.NORMAL_POS, cards) };
}

/** The line-ups of both teams, until the player starts the battles or the time is up. */
export class TeamArenaChallengePanel extends ManagerBase<zudui1UI> {
  private teams?: pbTeamraceCellteams;

  constructor() {
    super(zudui1UI, { free: true });
  }

  openPanel(teams: pbTeamraceCellteams): void {
    this.teams = teams;
    // afterOpen starts the countdown of a panel that opens. One that is open already has to be
    // drawn and timed again here, with the new leftsec.
    if (this.isOpen) {
      this.draw();
      this.countDown();
    } else this.openMe();
  }

  /** The player's teams by their numbers, from 1, in the order in which they fight. */
  getTeamIndexArr(): number[] {
    // The teams' own indices count from 0: 2, 0, 1 becomes 3, 1, 2. Without teams the list is
    // empty.
    return this.teams?.left.map(({ teamindex }) => teamindex + 1) ?? [];
  }

  override beforeOpen(): boolean {
    // Closing clears the teams, so the panel can't open again until openPanel has brought new
    // ones.
    return this.teams !== undefined;
  }

  override initPanel(): void {
    const arena = SysRef.teamArenaMan;
    this.view.btnFmt.on('tap', this, () => arena.openFmt(() => SysRef.cardFormatManager.closeMe()));
    this.view.btnFight.on('tap', this, () => {
      arena.operate(Opt.EQT_FIGHT_SURE);
      this.closeMe();
    });
  }

  override draw(): void {
    const { view } = this;
    const { left, right } = this.teams!;
    // Each team but the last can change places with the one below it. The rival's teams get no
    // swap, and so no button for it.
    view.listLeftTeam.array = left.map((team, i) => ({
      ...entryOf(team, i),
      swap: i + 1 < left.length ? () => this.moveDown(i) : undefined,
    }));
    view.listRightTeam.array = right.map(entryOf);
  }

  override afterOpen(): void {
    this.countDown();
  }

  private countDown(): void {
    TimerServer.countDown(this.teams!.leftsec, this, this.view.labTime, this.timeIsUp, '[s]');
  }

  /** Who is lining up doesn't see it close. */
  private timeIsUp(): void {
    this.closeMe();
    SendMsgTools.message('准备时间已到，请重新匹配');
  }

  /** Each move goes on from the order that the one before it has made. */
  private moveDown(place: number): void {
    // The teams kept here still have the old order while a move is unanswered, so a second tap in
    // that time is dropped.
    if (SysRef.teamArenaMan.isOnItsWay(TeamArenaCmd.REQ_TEAMARENA, { eqtype: Opt.EQT_FIGHT_RANK })) return;
    const order = this.getTeamIndexArr();
    // With the order 3, 1, 2 and place 0 this gives 1, 3, 2. Both numbers are read from the
    // untouched order, since with returns a copy. There must be a team at place + 1, which draw
    // ensures by giving the last row no swap.
    const changed = order.with(place, order[place + 1]!).with(place + 1, order[place]!);
    SysRef.teamArenaMan.operate(Opt.EQT_FIGHT_RANK, ...changed);
  }

  override afterClose(): void {
    this.teams = undefined;
    TimerServer.stopDown(this);
  }
}
