import type { List } from '#engine';

/** Hears every tap on a cell, also one on the same cell again. */
export function onCellTap(list: List, tapped: (index: number) => void): void {
  list.selectHandler = (index) => {
    if (index < 0) return;
    list.selectedIndex = -1;
    tapped(index);
  };
}
