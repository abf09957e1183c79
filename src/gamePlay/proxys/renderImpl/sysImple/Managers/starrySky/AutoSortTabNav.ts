import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { MyFilters } from '#game/kyr/render/sysTools/MyFilters';

const SELECTED = { zOrder: 10, scale: 1 };
const OTHERS = { zOrder: 0, scale: 0.9 };

/** Tabs of which the selected one stands out, larger and in front, while the others close up around it. */
export class AutoSortTabNav extends TabNav {
  protected override setSelect(index: number, selected: boolean): void {
    super.setSelect(index, selected);
    const item = this.items[index];
    if (!item) return;
    Object.assign(item, selected ? SELECTED : OTHERS);
    item.filters = selected ? [] : [MyFilters.getDarkFilter(255, 255, 255)];
    this.changeLabels();
  }
}
