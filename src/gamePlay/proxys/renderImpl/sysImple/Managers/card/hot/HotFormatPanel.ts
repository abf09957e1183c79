/*
 * Fills its list once, when the panel is set up, with the line-ups ordered and numbered by the
 * popularity helpers; HotCell's line-up layout fits such entries.
 */
import { redu3UI } from '#ui/redu3UI';
import { HotPage, HotTab } from './HotPage.ts';
import { HotType } from './HotTpl.ts';
import { byPopularity, ranked } from './popularity.ts';

/** Line-ups by their popularity. */
export class HotFormatPanel extends HotPage<redu3UI> {
  constructor() {
    super(redu3UI, HotTab.LINE_UPS);
  }

  override initPanel(): void {
    this.view.listFormat.array = ranked(byPopularity(HotType.LINE_UP));
  }
}
