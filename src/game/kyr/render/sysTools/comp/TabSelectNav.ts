/*
 * Lights a tab's mark while the pointer is over it, and on leaving keeps it lit only for the
 * selected tab.
 */
import type { Touch } from '#engine';
import { TabNav } from './TabNav.ts';

/** Tabs whose "selectBox" also lights up under the pointer. */
export class TabSelectNav extends TabNav {
  override initItems(): void {
    super.initItems();
    for (const item of this.items) {
      // The old handler goes first, so running this again does not stack handlers on an item.
      item.off('over', this).on('over', this, (touch: Touch) => this.light(touch, true));
      item.off('out', this).on('out', this, (touch: Touch) => this.light(touch, false));
    }
  }

  private light({ current }: Touch, isOver: boolean): void {
    const mark = current.getChild('selectBox');
    if (mark) mark.visible = isOver || current === this.items[this.selectedIndex];
  }
}
