/*
 * Shows the player's teams beside the rival's, drawn from the one answer that openPanel stores in
 * `both`. A swap or a save changes nothing here by itself: it goes to the server, and the lists
 * move when csArenaManager hands a new answer to openPanel. Requests take the opponent from
 * `rival` and the order from getTeamIndexArr, both worked out from `both` at the time of the call.
 * Closing drops `both`, after which those two give nobody and an empty order.
 */
import type { pbCrossRaceReturnBoth, pbTeamraceSingleteam } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { splitAsPair } from '#game/resource/pattern/attrLists';
import { kuafuPK3UI } from '#ui/kuafuPK3UI';
import { SysRef } from '../../SysRef.ts';
import { Camp } from '../card/Camp.ts';
import { asAttack, hasEmptyTeam, heroGrid, robotGrid } from '../card/format/teamSets.ts';
import type { EditedTeam } from '../card/format/teams.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { TeamEntry } from '../teamArena/match/TeamArenaOrderBox.ts';
import { CsArenaCmd, CsFightCode, CsOpt, TEAMARR } from './CsArenaCmd.ts';
import { getRobotInfo } from './robots.ts';
import { teamsOfRobot } from './tpl/CsRobotTpl.ts';

const EMPTY_TEAM = 1798;

/**
 * Makes one row for either list. A robot's power and monsters come from its table row, not from
 * the message, so `i` must be the place of the team within that robot: `i` = 1 takes card2 and the
 * second power. If the robot or that team is not found, the power is 0.
 */
function entryOf(
  { robot, onlyId, scoreval, cards, godweapon, hide }: pbTeamraceSingleteam,
  i: number,
  cells: readonly number[],
): TeamEntry {
  const named = { index: i + 1, name: `队伍${i + 1}` };
  if (!robot) return { ...named, hide, godweapon, cp: Number(scoreval), fmts: heroGrid(cells, cards) };
  const row = getRobotInfo(onlyId);
  const { monsters = '', power = 0, hidden } = (row && teamsOfRobot(row)[i]) ?? {};
  return { ...named, hide: hidden, cp: power, fmts: robotGrid(cells, splitAsPair(monsters)) };
}

/** Before a challenge: the player's three attacks, in an order that he can change, beside the rival's defences. */
export class CsArenaChaPanel extends ManagerBase<kuafuPK3UI> {
  private both?: pbCrossRaceReturnBoth;

  constructor() {
    super(kuafuPK3UI, { free: true });
  }

  /**
   * `both` has to be set before openMe, because beforeOpen refuses to open without it. While the
   * panel is open, a further answer only redraws it.
   */
  openPanel(both: pbCrossRaceReturnBoth): void {
    this.both = both;
    if (this.isOpen) this.draw();
    else this.openMe();
  }

  /** The player's teams by their numbers, in the order in which they fight. */
  getTeamIndexArr(): number[] {
    return this.both?.teams?.left.map(({ teamindex }) => teamindex) ?? [];
  }

  /** As requests name him; nobody while it is closed. */
  private get rival() {
    // The first team on the right tells who the rival is. A robot's id goes out as `botid` with a
    // `targetonlyid` of 0, a player's the other way round, so at most one of the two is set.
    const { robot, onlyId = 0 } = this.both?.teams?.right[0] ?? {};
    return robot ? { targetonlyid: 0, botid: Number(onlyId) } : { targetonlyid: onlyId, botid: 0 };
  }

  override beforeOpen(): boolean {
    return this.both !== undefined;
  }

  override initPanel(): void {
    this.view.btnFmt.on('tap', this, this.openAttackFmt);
    this.view.btnFight.on('tap', this, this.fight);
  }

  override afterClose(): void {
    this.both = undefined;
  }

  override draw(): void {
    const { view } = this;
    const both = this.both!;
    const { left = [], right = [] } = both.teams ?? {};
    // The first team gets no `swap`, as there is none before it to change places with.
    view.listLeftTeam.array = left.map((team, i) => ({
      ...entryOf(team, i, Camp.NORMAL_POS),
      swap: i ? () => this.moveUp(i) : undefined,
    }));
    view.listRightTeam.array = right.map((team, i) => entryOf(team, i, Camp.MON_POS));
    view.btnFight.gray = this.lacksTeam || !SysRef.csArenaManager.mayChallenge;
    view.labLeftScore.text = both.leftindex;
    view.labRightScore.text = both.rightindex;
    const szName = SysRef.othersManager.getPlatformName(both.rightname, this.rival.targetonlyid);
    view.boxLeft.dataSource = { szName: both.leftname, headId: both.leftheadId, headfarmeId: both.leftheadFrameId };
    view.boxRight.dataSource = { szName, headId: both.rightheadId, headfarmeId: both.rightheadFrameId };
  }

  /** Whoever changes his teams goes on from what he has made of them last. */
  private get isChanging(): boolean {
    // A swap or a save of the attack teams that is still unanswered counts. Until the answer
    // comes, `both` holds the old order, and a second change worked out from it would undo the
    // first.
    return this.isOnItsWay(CsArenaCmd.REQ_OPER, { querytype: CsOpt.ADJUST }) || this.isOnItsWay(CsArenaCmd.REQ_ATTACK);
  }

  private moveUp(place: number): void {
    if (this.isChanging) return;
    const order = this.getTeamIndexArr();
    // `with` returns a copy, so `order` keeps its old values for both reads. With [1, 2, 3] and
    // place 2, the first step gives [1, 3, 3] and the second [1, 3, 2].
    const adjust = order.with(place - 1, order[place]!).with(place, order[place - 1]!);
    this.request(CsArenaCmd.REQ_OPER, { querytype: CsOpt.ADJUST, adjust, ...this.rival }, CsArenaCmd.MSG_TEAM);
  }

  private get lacksTeam(): boolean {
    // One team without cards is enough, and an answer without `teams` counts as lacking them too.
    return this.both!.teams?.left.some(({ cards }) => !cards.length) ?? true;
  }

  /** Who still lacks a team stays here, beside the button that leads to it. */
  private fight(): void {
    if (this.lacksTeam) {
      SendMsgTools.msgByOper(CsArenaCmd.RET_FIGHT, CsFightCode.NO_TEAMS);
      return;
    }
    const query = { querytype: CsOpt.FIGHT, ...this.rival };
    this.request(CsArenaCmd.REQ_OPER, query, CsArenaCmd.RET_FIGHT, () => this.closeIfAskedHere());
  }

  /** In the order in which they fight, which is theirs from then on. Without a challenge they are shown as they were saved. */
  openAttackFmt(): void {
    if (this.isChanging) return;
    const { attackTeams } = SysRef.csArenaManager;
    // Team numbers count from 1 and `attackTeams` from 0: the order [2, 1, 3] picks places 1, 0
    // and 2. A number without a team is left out instead of leaving a hole in the list.
    const inOrder = this.getTeamIndexArr().flatMap((number) => attackTeams[number - 1] ?? []);
    SysRef.summitFormatManager.openFormat(this.both ? inOrder : attackTeams, true, {
      teamCnt: TEAMARR.length,
      teamMax: TEAMARR,
      needed: TEAMARR.length,
      reqSaveFunc: (teams) => this.reqSave(teams),
    });
  }

  /**
   * Refuses the whole save if one team is empty. The rival is read when the player saves, not when
   * the editor opens, so both ids are 0 if this panel has been closed by then. The editor's
   * closing callback is passed on to saveTeams, which runs it when the request is answered.
   */
  private reqSave(teams: readonly EditedTeam[]): void {
    if (hasEmptyTeam(teams)) {
      SendMsgTools.msgByID(EMPTY_TEAM);
      return;
    }
    const { targetonlyid: taronlyid, botid } = this.rival;
    const body = { attackTeams: asAttack(teams), taronlyid, botid };
    const whenTaken = SysRef.summitFormatManager.closeUpon(CsArenaCmd.MSG_FORMAT);
    SysRef.csArenaManager.saveTeams(CsArenaCmd.REQ_ATTACK, body, whenTaken);
  }
}
