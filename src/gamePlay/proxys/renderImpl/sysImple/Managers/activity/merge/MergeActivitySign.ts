import { hefuqiandaoUI } from '#ui/hefuqiandaoUI';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { WeekCalendar } from '../base/WeekCalendar.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';

/** The calendar of the merge: a reward for each day on which the player comes in, and a pack. */
export class MergeActivitySign extends WeekCalendar<hefuqiandaoUI> {
  constructor(id: number, frame: ActFrameManager) {
    super(hefuqiandaoUI, id, frame);
  }

  private get daysSigned(): number {
    return Number(this.taskInfo.get(Math.max(...this.taskInfo.keys()))?.val2 ?? 0);
  }

  protected override get today(): number {
    return this.daysSigned - 1;
  }

  protected override isOnSale({ key1 }: ActivityDetailTpl): boolean {
    return this.daysSigned >= key1;
  }

  override renderPanel(): void {
    this.renderBanner(this.view);
    this.renderWeek();
    this.renderDay();
  }
}
