/*
 * Shows the briefing of one record as a list of a single report. `openPanel` stores the record
 * before opening, because `draw` reads it.
 */
import type { stDragonVeinRecord } from '#game/kyr/netconnection/command';
import { xingkongshendian2UI } from '#ui/xingkongshendian2UI';
import { ManagerBase } from '../../ManagerBase.ts';
import { OperType } from '../../video/VideoCmd.ts';

/** A fight for a mine in brief, with its replay. */
export class DragonVeinDetailRecordPanel extends ManagerBase<xingkongshendian2UI> {
  private record?: stDragonVeinRecord;

  constructor() {
    super(xingkongshendian2UI, { atlas: 'xingkong.json', free: true, single: false });
  }

  openPanel(record: stDragonVeinRecord): void {
    this.record = record;
    this.openMe();
  }

  override draw(): void {
    const briefing = this.record?.briefing;
    // The report is a copy with its `opertype` added, so the record stays as it was. Without a
    // briefing the list is empty and the tip shows.
    this.view.listReport.array = briefing ? [{ ...briefing, opertype: OperType.DRAGON_VEIN }] : [];
    this.view.boxEmptyTip.visible = !briefing;
  }
}
