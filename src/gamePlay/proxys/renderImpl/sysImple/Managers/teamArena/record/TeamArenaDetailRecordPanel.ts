/*
 * Lists reports of battles, whether they come as the logs of a team match or as a record with a
 * single briefing. openPanel turns both forms into one list and adds to each report where its
 * replay leads back to; draw shows the list, or a tip when it is empty.
 */
import type { pbFightBriefing, pbTeamraceRecordsignle } from '#game/kyr/netconnection/command';
import { xingkongshendian2UI } from '#ui/xingkongshendian2UI';
import { ManagerBase } from '../../ManagerBase.ts';
import type { ShownBriefing } from '../../starrySky/runtime/StarrySkyReportBox.ts';
import { OperType } from '../../video/VideoCmd.ts';

type Battles = readonly pbTeamraceRecordsignle[] | { briefing: pbFightBriefing | null };

/** The battles of a match, or the one of a raid on a guild's convoy. */
export class TeamArenaDetailRecordPanel extends ManagerBase<xingkongshendian2UI> {
  private battles: readonly ShownBriefing[] = [];

  constructor() {
    super(xingkongshendian2UI, { atlas: 'xingkong.json', free: true, single: false });
  }

  /** `opertype` is where a replay leads back to. */
  openPanel(record: Battles, opertype: number = OperType.TEAM_ARENA): void {
    // An array has no property called briefing, which tells the two forms apart.
    const briefings = 'briefing' in record ? [record.briefing] : record.map((log) => log.briefings);
    // A missing briefing is dropped: three logs of which one has none give two rows.
    this.battles = briefings.flatMap((briefing) => (briefing ? { ...briefing, opertype } : []));
    this.openMe();
  }

  override draw(): void {
    const { view, battles } = this;
    view.listReport.array = battles;
    view.listReport.scrollTo(0);
    view.boxEmptyTip.visible = battles.length === 0;
  }
}
