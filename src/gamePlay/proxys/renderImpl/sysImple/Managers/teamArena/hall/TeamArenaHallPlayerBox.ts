/*
 * Shows one row of the hall and carries out its taps. An invitation goes through the hall panel,
 * which remembers who has been invited, while an answer to one goes straight to the team arena
 * manager. The buttons depend on the manager's members and on the panel's marks as well as on the
 * row itself, so the row has to be drawn again when those change.
 */
import type { pbTeamraceMember } from '#game/kyr/netconnection/command';
import { TeamArenaHallPlayerBoxUI } from '#ui/cells/TeamArenaHallPlayerBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { isMe, showFace } from '../../ladder/rivals.ts';
import { TeamArenaOptType as Opt } from '../TeamArenaCmd.ts';
import { NO_POINTS } from '../teamArenaRules.ts';
import { TeamArenaHallPanel } from './TeamArenaHallPanel.ts';

type Row = pbTeamraceMember & { isInvitation: boolean };

/** Somebody to invite, or somebody who has invited the player. */
export class TeamArenaHallPlayerBox extends TeamArenaHallPlayerBoxUI<Row> {
  override onAwake(): void {
    this.btnInvite.on('tap', this, () => TeamArenaHallPanel.getMe().invite(this.dataSource!.onlyId));
    this.btnRefuse.on('tap', this, () => this.answer(Opt.EQT_REFUSE));
    this.btnAgree.on('tap', this, () => {
      this.answer(Opt.EQT_AGREE);
      // Agreeing closes the hall at once, without waiting for the outcome; refusing leaves it open
      // for the other invitations.
      TeamArenaHallPanel.getMe().closeMe();
    });
  }

  protected override showData({ szName, onlyId, headId, headframeId, point, scoreVal, isInvitation }: Row): void {
    this.labName.text = SysRef.othersManager.getPlatformName(szName, onlyId);
    showFace(this.head, this.border, headId, headframeId);
    // The rows built from friends have no standing to show.
    this.boxStanding.visible = point !== NO_POINTS;
    this.point.text = `积分：${point}`;
    this.labCP.text = scoreVal;
    this.btnAgree.visible = this.btnRefuse.visible = isInvitation;
    this.btnInvite.visible = !isInvitation;
    const { members, mayGrow } = SysRef.teamArenaMan;
    const isMate = isMe(onlyId) || members.some((one) => one.onlyId === onlyId);
    // Neither the player himself, nor a member of his team, nor somebody already invited from this
    // list can be invited.
    this.btnInvite.disabled = isMate || TeamArenaHallPanel.getMe().hasInvited(onlyId);
    this.btnInvite.gray = this.btnAgree.gray = !mayGrow;
  }

  private answer(eqtype: number): void {
    SysRef.teamArenaMan.operate(eqtype, this.dataSource!.onlyId);
  }
}
