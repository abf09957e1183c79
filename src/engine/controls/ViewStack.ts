/*
 * Keeps visible the child whose place among the children is the selected index, and hides the
 * others.
 */
import type { Sprite } from '../display/Sprite.ts';
import { Box } from './Box.ts';

/** Shows one of its children, or none with -1. */
export class ViewStack extends Box {
  private _selectedIndex = 0;

  get selectedIndex(): number {
    return this._selectedIndex;
  }
  set selectedIndex(index: number) {
    // Setting the same index isn't skipped: `addChildAt` relies on that to show or hide a
    // newcomer.
    this._selectedIndex = index;
    this.children.forEach((child, i) => {
      child.visible = i === index;
    });
  }

  override addChildAt<Child extends Sprite>(child: Child, index: number): Child {
    super.addChildAt(child, index);
    this.selectedIndex = this._selectedIndex;
    return child;
  }
}
