/*
 * Pairs each row with the task of the same `subID` and lists the goals by urgency. The sorting
 * happens in `showMe`; drawing only hands the result to the list.
 */
import type { stThreeVal } from '#game/kyr/netconnection/command';
import { maoxianzi3UI } from '#ui/maoxianzi3UI';
import type { Goal } from '../activityRules.ts';
import { byUrgency, goalOf } from '../activityRules.ts';
import { EventWindow } from '../base/EventWindow.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';

/** What the laps around the board bring. */
export class AdventureRwdPanel extends EventWindow<maoxianzi3UI, Goal[]> {
  constructor() {
    super(maoxianzi3UI);
  }

  showMe(taskInfo: ReadonlyMap<number, stThreeVal>, rows: readonly ActivityDetailTpl[]): void {
    // `map` makes a new array, so sorting leaves the caller's rows in their order.
    this.show(rows.map((row) => goalOf(row, taskInfo.get(row.subID))).sort(byUrgency));
  }

  override draw(): void {
    this.view.listRounds.array = this.shown;
  }
}
