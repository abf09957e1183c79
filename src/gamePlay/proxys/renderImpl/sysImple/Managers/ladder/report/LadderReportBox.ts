/*
 * Shows one report as a time and two sides, each handed to its own box, and leaves the opening of
 * its fights to the row's `look`.
 */
import { formatByMiniSec } from '#game/kyr/render/sysTools/timeFormat';
import { LadderReportBoxUI } from '#ui/cells/LadderReportBoxUI';
import type { ReportRow } from './reportRows.ts';

/** A series between two players. */
export class LadderReportBox extends LadderReportBoxUI<ReportRow> {
  override onAwake(): void {
    // The row is read at the tap, so one handler serves whatever row the cell holds by then.
    this.btnLook.on('tap', this, () => this.dataSource!.look());
  }

  protected override showData({ thetime, left, right }: ReportRow): void {
    this.labTime.text = formatByMiniSec('[yy]-[momo]-[dd] [hh]:[mm]:[ss]', thetime * 1000);
    this.boxLeft.dataSource = left;
    this.boxRight.dataSource = right;
  }
}
