/*
 * Shows both sides of a match that has been found, under a countdown, and passes on what the
 * player decides. openPanel keeps the detail that drawing, countdown and rematch read, and closing
 * drops it. Taking the opponents closes the panel; asking for others leaves it open, ready for
 * openPanel to bring the next ones.
 */
import type { pbTeamraceCelldetail } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { zudui2UI } from '#ui/zudui2UI';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { TeamArenaOptType as Opt, TeamArenaCmd } from '../TeamArenaCmd.ts';

/** The opponents that have been found: the player takes them, or asks for others while he may. */
export class TeamArenaMatchPanel extends ManagerBase<zudui2UI> {
  private detail?: pbTeamraceCelldetail;

  constructor() {
    super(zudui2UI, { free: true });
  }

  openPanel(detail: pbTeamraceCelldetail): void {
    // what he does next is about others than he has just seen
    if (this.isOpen) for (const button of [this.view.btnRematch, this.view.btnFight]) button.renew();
    this.detail = detail;
    this.openMe();
  }

  getMatchInfo(): pbTeamraceCelldetail | undefined {
    return this.detail;
  }

  override beforeOpen(): boolean {
    return this.detail !== undefined;
  }

  override initPanel(): void {
    this.view.btnRematch.on('tap', this, this.rematch);
    this.view.btnFight.on('tap', this, this.confirm);
  }

  override draw(): void {
    const { view } = this;
    const { left, right, hidepos, leftlimits } = this.detail!;
    view.labRefreshCnt.text = leftlimits;
    // With no rematch left the button is only gray: a tap still reaches rematch, which answers
    // with a message.
    view.btnRematch.gray = !leftlimits;
    // The first three boxes are the left side and the last three the right. A place without a
    // member gets null, and its box hides itself.
    for (const [i, box] of [view.member0, view.member1, view.member2].entries()) box.dataSource = left[i] ?? null;
    for (const [i, box] of [view.member3, view.member4, view.member5].entries()) {
      // hidepos counts from 1: a 2 hides the middle opponent, in member4, and a 0 hides nobody.
      box.dataSource = right[i] ? { ...right[i], hide: i + 1 === hidepos } : null;
    }
  }

  override afterOpen(): void {
    const timeIsUp = () => this.closeWithAbove('准备时间已到，请重新匹配');
    TimerServer.countDown(this.detail!.leftsec, this, this.view.labTime, timeIsUp, '[s]');
  }

  override afterClose(): void {
    this.detail = undefined;
    TimerServer.stopDown(this);
  }

  /** While others are on their way, those on the screen can't be taken any more. */
  private confirm(): void {
    if (SysRef.teamArenaMan.isOnItsWay(TeamArenaCmd.REQ_TEAMARENA, { eqtype: Opt.EQT_REMATCH })) return;
    // The opponents are taken before the panel closes, because closing clears the detail that
    // getMatchInfo returns.
    SysRef.teamArenaMan.takeOpponents();
    this.closeMe();
  }

  private rematch(): void {
    if (this.detail!.leftlimits) SysRef.teamArenaMan.operate(Opt.EQT_REMATCH);
    else SendMsgTools.message('重新匹配次数已用完');
  }
}
