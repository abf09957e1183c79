/*
 * Shows one opponent of the arena, player or robot, with name, power, score and figure, and hands
 * it to `csArenaManager` when the button is tapped. That manager also says whether free challenges
 * are left and which ticket is used.
 */
import type { pbFightTarget } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { CsArenaCellUI } from '#ui/cells/CsArenaCellUI';
import { SysRef } from '../../SysRef.ts';
import { FigureSpot } from '../ladder/rivals.ts';
import { getRobotInfo } from './robots.ts';
import { seenPower, teamsOfRobot } from './tpl/CsRobotTpl.ts';

const FREE_CHALLENGE = 321;

/** A rival on his stone. */
export class CsArenaCell extends CsArenaCellUI<pbFightTarget> {
  private spot!: FigureSpot;

  override onAwake(): void {
    this.spot = new FigureSpot(this.boxModel);
    this.btnCha.on('tap', this, () => SysRef.csArenaManager.prepareChallenge(this.dataSource!));
  }

  protected override showData({ name, onlyid, botid, fightscore, racepoint, simpledisplayinfo }: pbFightTarget): void {
    const { freeLeft, ticketIcon, mayChallenge } = SysRef.csArenaManager;
    // Without an `onlyid` the rival is a robot, found by its `botid`.
    const robot = onlyid ? null : getRobotInfo(botid);
    this.labName.text = SysRef.othersManager.getPlatformName(name, onlyid);
    // A robot's power is worked out from its teams, not taken from `fightscore`.
    this.labCP.text = robot ? seenPower(teamsOfRobot(robot)) : fightscore;
    this.labScore.text = `积分：${racepoint}`;
    // The button has either the free label or, with none left, the ticket box.
    this.btnCha.label = freeLeft ? StrTools.toStr(FREE_CHALLENGE) : '';
    this.btnCha.gray = !mayChallenge;
    this.boxTicket.visible = !freeLeft;
    this.imgTicket.resID = ticketIcon;
    this.spot.show(robot?.bodyId ?? simpledisplayinfo?.bodyId);
  }
}
