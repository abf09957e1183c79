/*
 * Keeps the player's match records in order and shows them from the top, or a tip when there are
 * none.
 */
import type { pbTeamraceRecords, pbTeamraceRecordThree } from '#game/kyr/netconnection/command';
import { zudui3UI } from '#ui/zudui3UI';
import { ManagerBase } from '../../ManagerBase.ts';

/** The player's matches, the newest first. */
export class TeamArenaRecordPanel extends ManagerBase<zudui3UI> {
  private records: readonly pbTeamraceRecordThree[] = [];

  constructor() {
    super(zudui3UI, { atlas: 'zudui.json', free: true });
  }

  openPanel({ records }: pbTeamraceRecords): void {
    // A higher logOnlyId counts as newer: 5, 9, 7 becomes 9, 7, 5. toSorted leaves the received
    // array as it was.
    this.records = records.toSorted((a, b) => b.logOnlyId - a.logOnlyId);
    this.openMe();
  }

  override draw(): void {
    const { view, records } = this;
    view.listRecord.array = records;
    view.listRecord.scrollTo(0);
    view.boxEmptyTip.visible = records.length === 0;
  }
}
