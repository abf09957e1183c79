/*
 * Draws one seat of the player's team from a Seat record and offers the two actions a seat can
 * have: leaving the team and filling an empty place. The stage and the member info together decide
 * whether the seat counts as taken, and every other control follows from that. The tap handlers
 * read the record at the time of the tap, so they act on the seat that is shown then.
 */
import type { pbTeamraceMember } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { TeamArenaMemberBoxUI } from '#ui/cells/TeamArenaMemberBoxUI';
import { MyLogicData } from '../../../MyLogicData.ts';
import { SysRef } from '../../SysRef.ts';
import { showFace, showMyFace } from '../ladder/rivals.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { TeamArenaOptType as Opt, TeamArenaCmd, TeamArenaCode } from './TeamArenaCmd.ts';
import { Stage } from './teamArenaRules.ts';

interface Seat {
  stage: number;
  /** It is the player's own. */
  my: boolean;
  info?: pbTeamraceMember;
  /** How many are in the team. */
  memlen: number;
}

/** A place in the player's team. */
export class TeamArenaMemberBox extends TeamArenaMemberBoxUI<Seat> {
  override onAwake(): void {
    const arena = SysRef.teamArenaMan;
    this.btnExit.on('tap', this, () => {
      // In the fight stage the question also warns that no team can be joined again until it ends.
      // The request goes out only from the callback.
      const warning = this.dataSource!.stage === Stage.FIGHT_SEASON ? '<br/>比赛期内无法再加入队伍' : '';
      MessageBox.showMsg(`是否退出队伍?${warning}`, () => arena.operate(Opt.EQT_OUTTEAM));
    });
    this.boxAdd.on('tap', this, () => {
      // The button is gray in the fight stage but still answers a tap, with a message instead of
      // the hall.
      if (this.dataSource!.stage === Stage.FIGHT_SEASON)
        SendMsgTools.msgByOper(TeamArenaCmd.REQ_TEAMARENA, TeamArenaCode.NOT_FORMING);
      else arena.openHall();
    });
  }

  protected override showData({ stage, my, info, memlen }: Seat): void {
    const isOff = stage === Stage.OFF_SEASON;
    // Off season the member info doesn't count: the player's own seat is taken and the others are
    // empty.
    const isTaken = isOff ? my : info !== undefined;
    this.bg2.visible = this.boxHead.visible = this.boxCP.visible = isTaken;
    this.bg1.visible = !isTaken;
    this.labDesc1.visible = isOff && !isTaken;
    this.labDesc2.visible = this.tips.visible = !isOff && !isTaken;
    this.boxAdd.visible = !isOff && !isTaken && !my;
    this.boxAdd.gray = stage === Stage.FIGHT_SEASON;
    // A player alone in his team, with a memlen of 1, gets no button to leave it.
    this.btnExit.visible = !isOff && isTaken && my && memlen > 1;
    this.imgTipInvite.visible = SysRef.teamArenaMan.hadInvites;
    if (info) {
      this.labName.text = SysRef.othersManager.getPlatformName(info.szName, info.onlyId);
      this.labCP.text = info.scoreVal;
      showFace(this.head, this.border, info.headId, info.headframeId);
    } else {
      // Without info the player's own local data fill the seat. An empty seat gets a blank name,
      // so none is left over from an earlier record.
      this.labName.text = isTaken ? MyLogicData.name : '';
      this.labCP.text = MyLogicData.getCP();
      showMyFace(this.head, this.border);
    }
  }
}
