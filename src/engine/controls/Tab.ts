import type { Sprite } from '../display/Sprite.ts';
import type { Touch } from '../input/Touch.ts';
import { Box } from './Box.ts';
import { Button } from './Button.ts';

const ITEM = /^item\d+$/;

/**
 * Buttons of which one at most is selected: its children that are buttons or are called "item0", "item1" and so on, in
 * their order. They stand side by side, or one below the other; hidden ones take no room. They may come and go: the
 * selection stays with its button, and ends when that leaves. Event: "change" with the index, at once whenever another
 * is selected, also by code, and never when it is set to what it is.
 */
export class Tab extends Box {
  items: Sprite[] = [];
  /** What `labels` makes its buttons from. Layouts bring their own. */
  makeItem: () => Sprite = () => new Button();

  private _selectedIndex = -1;
  private _labels = '';
  private _gap = 0;
  private _vertical = false;
  private _even = false;
  private arranging = false;

  /** -1 is none. */
  get selectedIndex(): number {
    return this._selectedIndex;
  }
  set selectedIndex(index: number) {
    const before = this._selectedIndex;
    if (index === before) return;
    this._selectedIndex = index;
    this.setSelect(before, false);
    this.setSelect(index, true);
    this.emit('change', index);
  }

  /** Texts with commas between them, for each of which it makes a button. */
  get labels(): string {
    return this._labels;
  }
  set labels(labels: string) {
    this._labels = labels;
    const had = this.items[this._selectedIndex];
    // the selected place stays selected under its new text, if it is still there
    for (const item of this.items.splice(0)) this.removeChild(item);
    for (const label of labels ? labels.split(',') : []) {
      const item = this.makeItem();
      if ('label' in item) item.label = label;
      item.name = `item${this.items.length}`;
      this.addChild(item);
    }
    if (had && !this.items[this._selectedIndex]) this.selectedIndex = -1;
  }

  get gap(): number {
    return this._gap;
  }
  set gap(gap: number) {
    this._gap = gap;
    this.changeLabels();
  }

  get vertical(): boolean {
    return this._vertical;
  }
  set vertical(vertical: boolean) {
    this._vertical = vertical;
    this.changeLabels();
  }

  /** Whether the buttons share the size that was set. */
  get even(): boolean {
    return this._even;
  }
  set even(even: boolean) {
    this._even = even;
    this.changeLabels();
  }

  /** Puts a button at a position among the others, or behind them. */
  addItem(item: Sprite, position = this.items.length): void {
    const others = this.children.filter((child) => child !== item);
    const next = others.filter(isItem)[position];
    if (!isItem(item)) item.name = `item${position}`;
    this.addChildAt(item, next ? others.indexOf(next) : others.length);
  }

  /** Finds its buttons among the children. */
  initItems(): void {
    const selected = this.items[this._selectedIndex];
    this.items = this.children.filter(isItem);
    if (selected) this._selectedIndex = this.items.indexOf(selected);
    this.items.forEach((item, i) => {
      if (!item.name || ITEM.test(item.name)) item.name = `item${i}`;
      // the group alone decides what a tap selects
      if (item instanceof Button) item.toggle = false;
      item.on('tap', this, this.tapped);
      this.setSelect(i, i === this._selectedIndex);
    });
    this.changeLabels();
  }

  /** Shows whether a button is the selected one. */
  protected setSelect(index: number, selected: boolean): void {
    const item = this.items[index];
    if (item && 'selected' in item) item.selected = selected;
  }

  /** Places the visible buttons. */
  changeLabels(): void {
    if (this.arranging) return;
    this.arranging = true;
    const shown = this.items.filter((item) => item.visible);
    if (this._even) this.share(shown);
    let at = 0;
    for (const item of shown) {
      item.x += (this._vertical ? 0 : at) - item.leftEdge;
      item.y += (this._vertical ? at : 0) - item.topEdge;
      at += this._gap + (this._vertical ? item.shownHeight : item.shownWidth);
    }
    this.arranging = false;
    this.sized();
  }

  private share(shown: readonly Sprite[]): void {
    const { fixedWidth: width, fixedHeight: height } = this;
    const part = (room: number) => (room - (shown.length - 1) * this._gap) / shown.length;
    for (const item of shown) {
      if (width !== undefined) item.width = this._vertical ? width : part(width);
      if (height !== undefined) item.height = this._vertical ? part(height) : height;
    }
  }

  override addChildAt<Child extends Sprite>(child: Child, index: number): Child {
    super.addChildAt(child, index);
    if (isItem(child)) this.initItems();
    return child;
  }

  override removeChild<Child extends Sprite>(child: Child): Child {
    if (child === this.items[this._selectedIndex] && !this.destroyed) this.selectedIndex = -1;
    super.removeChild(child);
    if (this.items.includes(child)) {
      child.off('tap', this);
      this.initItems();
    }
    return child;
  }

  protected override childResized(child: Sprite): void {
    if (isItem(child)) this.changeLabels();
  }

  protected override laidOut(): void {
    this.changeLabels();
  }

  private tapped(touch: Touch): void {
    this.selectedIndex = this.items.indexOf(touch.current);
  }
}

function isItem(child: Sprite): boolean {
  return child instanceof Button || ITEM.test(child.name);
}
