import type { Tab } from '#engine';
import type { GoddessItemBox } from './GoddessItemBox.ts';
import { type Day, type ShowsDay, SignCalendar } from './SignCalendar.ts';

const BOXES = ['item0', 'item1', 'item2', 'item3', 'item4', 'item5', 'item6'] as const;
const Tabs = { LOGIN: 0, GIFT: 1 } as const;

type ShowsWeek = ShowsDay & Record<(typeof BOXES)[number], GoddessItemBox> & { tabType: Tab };

/** A calendar of seven boxes, which hold the rewards on one tab and the packs on the other. */
export abstract class WeekCalendar<Kind extends ShowsWeek> extends SignCalendar<Kind> {
  /** The place of the day that is shown until another is tapped. */
  protected abstract get today(): number;

  private get days(): Day[] {
    return this.view.tabType.selectedIndex === Tabs.GIFT ? this.giftDays : this.rewardDays;
  }

  protected override get shownDay(): Day | undefined {
    const { days } = this;
    return days[this.tapped ?? this.today] ?? days.at(-1);
  }

  override initPanel(): void {
    super.initPanel();
    this.view.tabType.on('change', this, () => {
      this.tapped = undefined;
      this.redraw();
    });
  }

  override preOpen(): void {
    this.tapped = undefined;
    this.view.tabType.selectedIndex = Tabs.LOGIN;
  }

  protected renderWeek(): void {
    const { days, shownDay } = this;
    for (const [i, box] of BOXES.entries()) {
      const day = days.findLast(({ index }) => index % BOXES.length === i);
      this.view[box].dataSource = day && { ...day, isSelected: day.index === shownDay?.index };
    }
  }
}
