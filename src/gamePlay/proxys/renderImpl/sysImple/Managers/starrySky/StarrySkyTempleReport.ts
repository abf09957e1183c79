/*
 * Lists the battle reports of one point. `open` sets the point and drops the old records,
 * `askServer` requests them, and the answer is passed through `withBoss` before it is drawn, since
 * the boss's name and strength are filled in here from the text and the table.
 */
import type { pbFightBriefing } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { xingkongshendian2UI } from '#ui/xingkongshendian2UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { StarrySkyCmd } from './StarrySkyCmd.ts';

const GUARDIAN_TEXT = 635;

/** A boss is told by its point and its level. */
function withBoss(briefing: pbFightBriefing): pbFightBriefing {
  // The boss stands on the right, and its `onlyid` is the number of the point, not of a player.
  // With a level the table lacks, its strength shows as 0.
  const boss = briefing.rightPlayer;
  if (!boss) return briefing;
  const fightscore = SysRef.starrySky.getStarrySkyTpl(Number(boss.onlyid), boss.level)?.cp ?? 0;
  // Copies instead of writing into the message that was received.
  return { ...briefing, rightPlayer: { ...boss, fightscore, name: `${StrTools.toStr(GUARDIAN_TEXT)}LV${boss.level}` } };
}

/** The battles by which a point was last won. */
export class StarrySkyTempleReport extends ManagerBase<xingkongshendian2UI> {
  private point = 1;
  /** Unknown until they have come. */
  private records?: readonly pbFightBriefing[];

  constructor() {
    super(xingkongshendian2UI, { atlas: 'xingkong.json', free: true, single: false });
  }

  open(point: number): void {
    this.point = point;
    this.records = undefined;
    this.openMe();
  }

  override initManager(): void {
    this.listen(StarrySkyCmd.RET_REPORT_STATTYSKY, ({ index, records }) => {
      // An answer for a point opened before would otherwise appear under the present one.
      if (index !== this.point) return;
      this.records = records.map(withBoss);
      this.redraw();
    });
  }

  override askServer(): void {
    this.sendRpcNotice(StarrySkyCmd.REQ_REPORT_STATTYSKY, { index: this.point });
  }

  override draw(): void {
    this.view.listReport.array = this.records ?? [];
    // While the records are unknown the comparison is false, so the hint waits for an answer that
    // is really empty.
    this.view.boxEmptyTip.visible = this.records?.length === 0;
  }
}
