/*
 * Lists players for the team hall in one of two modes: those who can be invited, or those who have
 * sent an invitation. Requests for a list go through ask, which notes what is wanted and hands it
 * to the team arena manager; a list comes in through openPanel, which replaces the rows and draws
 * them. The friends need no request and are built on the spot. The row boxes call back into the
 * panel to invite and to learn who has been invited already.
 */
import type { pbTeamraceMember } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { zudui4UI } from '#ui/zudui4UI';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { TeamArenaOptType as Opt } from '../TeamArenaCmd.ts';
import { TeamArenaTools } from '../TeamArenaTools.ts';
import { NO_POINTS } from '../teamArenaRules.ts';

const NO_NAME = 413;
const FRIENDS_FROM_LEVEL = 100;
const { HALL_TEAM, HALL_INVITE } = TeamArenaTools;

/** Where a team is built: players to invite, and the invitations of others. */
export class TeamArenaHallPanel extends ManagerBase<zudui4UI> {
  private members: readonly pbTeamraceMember[] = [];
  private mode = HALL_TEAM;
  /** What he has asked for last; nothing while he looks at his friends, whose place no late answer takes. */
  wanted?: number;
  /** Whom he has invited among them. */
  private readonly invited = new Set<Id>();

  constructor() {
    super(zudui4UI, { free: true });
  }

  openPanel({ members }: { members: readonly pbTeamraceMember[] }, mode = HALL_TEAM): void {
    this.members = members;
    this.mode = mode;
    // The marks last as long as one list: after a new one arrives, the same player can be invited
    // again.
    this.invited.clear();
    if (this.isOpen) this.draw();
    else this.openMe();
  }

  override initPanel(): void {
    const { view } = this;
    for (const button of [view.btnTeam, view.btnRefresh]) button.on('tap', this, () => this.ask(Opt.EQT_RECOMMONDS));
    view.btnInvite.on('tap', this, () => this.ask(Opt.EQT_INVITE));
    view.btnSearch.on('tap', this, this.search);
    view.btnLook.on('tap', this, this.refreshFriend);
  }

  override draw(): void {
    const { view, members, mode } = this;
    const isHall = mode === HALL_TEAM;
    // The modes count from 1 and the tabs from 0, so HALL_INVITE, which is 2, selects tab 1.
    view.tabTeamHall.selectedIndex = mode - 1;
    view.boxHall.visible = isHall;
    view.listMember.height = isHall ? 580 : 630;
    view.listMember.y = isHall ? 226 : 152;
    // Each row carries the mode with it, because the row box chooses by it between the invite
    // button and the pair to agree or refuse.
    view.listMember.array = members.map((member) => ({ ...member, isInvitation: mode === HALL_INVITE }));
    view.listMember.scrollTo(0);
    view.boxEmptyTip.visible = members.length === 0;
    this.checkTips();
  }

  override afterClose(): void {
    this.view.inputWords.text = '';
  }

  ask(list: number, name?: string): void {
    this.wanted = list;
    SysRef.teamArenaMan.ask(list, name);
  }

  /** His team has changed, or somebody may have invited him while he looks at his invitations. */
  lookAgain(): void {
    if (!this.isOpen) return;
    // Invitations are fetched anew. Any other list keeps its members and is only drawn again, so
    // that the rows read the team and the marks afresh.
    if (this.wanted === Opt.EQT_INVITE) this.ask(Opt.EQT_INVITE);
    else this.view.listMember.refresh();
  }

  hasInvited(id: Id): boolean {
    return this.invited.has(id);
  }

  /** While nobody can join, the server says why. */
  invite(id: Id): void {
    const arena = SysRef.teamArenaMan;
    // The request is tried first, even when the team may not grow. The player is marked only if it
    // went out and there is room; otherwise his button stays usable for another try.
    if (arena.operate(Opt.EQT_SEND_INVITE, id) && arena.mayGrow) this.invited.add(id);
    this.view.listMember.refresh();
  }

  checkTips(): void {
    if (this.isOpen) this.view.imgTipInvite.visible = SysRef.teamArenaMan.hadInvites;
  }

  refreshFriend(): void {
    // Friends are recast as team members so that the same list can show them. A friend of level
    // 100 is in, one of 99 is not, and NO_POINTS makes the row hide its standing.
    const members = SysRef.friendManager.friend
      .filter(({ dwLevel }) => dwLevel >= FRIENDS_FROM_LEVEL)
      .map(({ szName, dwOnlyId, headId, headFrameId, dwFightScore }) => ({
        szName,
        onlyId: dwOnlyId,
        headId,
        headframeId: headFrameId,
        scoreVal: dwFightScore,
        point: NO_POINTS,
      }));
    this.openPanel({ members });
    // Without this an earlier request for invitations would still count as wanted, and lookAgain
    // would ask for them while the friends are on the screen.
    this.wanted = undefined;
  }

  private search(): void {
    // A name of nothing but spaces counts as none and gets a message instead of a search.
    const name = this.view.inputWords.text.trim();
    if (name) this.ask(Opt.EQT_SEARCH, name);
    else SendMsgTools.msgByID(NO_NAME);
  }
}
