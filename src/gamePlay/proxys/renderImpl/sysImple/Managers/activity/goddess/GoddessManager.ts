import { huodongzi9UI } from '#ui/huodongzi9UI';
import { FunID } from '../../funcOpen/FunID.ts';
import { WeekCalendar } from '../base/WeekCalendar.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';

/** The goddess's week: a reward for each day on which the player comes in, and a pack that is sold from its day on. */
export class GoddessManager extends WeekCalendar<huodongzi9UI> {
  constructor(id: number = FunID.GODDESS) {
    super(huodongzi9UI, id);
  }

  protected override get today(): number {
    return this.info.nDay;
  }

  protected override isOnSale({ key1 }: ActivityDetailTpl): boolean {
    return this.info.nDay + 1 >= key1;
  }

  override renderPanel(): void {
    this.renderBanner(this.view);
    this.renderWeek();
    this.renderDay('奖励');
  }
}
