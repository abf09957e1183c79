import { report } from '../base/report.ts';
import { Sprite } from '../display/Sprite.ts';
import { Standing } from '../display/Standing.ts';
import type { Touch } from '../input/Touch.ts';
import { clock } from '../time/clocks.ts';
import { tween } from '../time/tween.ts';
import { Box } from './Box.ts';
import { countCells, making, mayMakeMore } from './cellsAFrame.ts';
import { isSameThing } from './isSameThing.ts';
import { BLEED, type CellSize, Lines } from './Lines.ts';
import { OnwardArrow } from './OnwardArrow.ts';
import { ScrollBar } from './ScrollBar.ts';
import { spread } from './spread.ts';

/** Stands for an entry that nobody can see. */
const HIDDEN = Symbol('hidden');

type CellVisit = (cell: Sprite, place: number) => void;

/** Typed as a method, so that a list that knows the class of its cells can still go wherever any list may. */
export type Renderer<Cell> = { render(cell: Cell, index: number): void }['render'];

/**
 * Shows an array, a cell for each entry that can be seen. Cells are reused, so each must show its whole entry each time.
 *
 *     list.renderHandler = (cell, index) => { … };     // and then the cell's `dataSource`
 *     list.selectHandler = (index) => this.show(index);
 *     list.array = heroes;                              // shown now; new cells may take some frames
 *
 * It scrolls when it has a size and its cells need more. Event: "fill", before its cells are rendered: who listens may
 * still change its size.
 */
export class List extends Lines {
  /** Called with each cell before it gets its entry. */
  renderHandler: Renderer<Sprite> | null = null;
  /** Called at once with a new `selectedIndex`, whoever chose it. */
  selectHandler: ((index: number) => void) | null = null;
  /** Whether a tap on a cell selects it. */
  selectEnable = true;
  readonly scrollBar = new ScrollBar(this);
  /**
   * An arrow that points down. It stands where the last row in sight ends, turned the way that the list scrolls, if that row
   * looks whole: one that is cut says by itself that the list goes on. A list that no finger can scroll has none.
   */
  moreSkin = '';

  protected readonly content = new Sprite();
  private readonly pool: Sprite[] = [];
  /** What the player sees at the place of each entry, since when. Cells are reused, so they can't tell. */
  private readonly shown: Standing<unknown>[] = [];
  private made: Sprite[] = [];
  /** How many entries are in sight. */
  private wanted = 0;
  /** Who waits for those that have yet to be made. */
  private visits: CellVisit[] = [];
  private _makeCell: () => Sprite = () => new Box();
  private _array: readonly unknown[] = [];
  private first = 0;
  private _selectedIndex = -1;
  private filling = false;
  /** The entry to which it scrolls as it is filled, and how far beyond its beginning. */
  private goal?: number;
  private beyond = 0;
  private arrow?: OnwardArrow;

  constructor() {
    super();
    this.addChild(this.content);
    this.addChild(this.scrollBar);
    this.scrollBar.on('change', this, this.scrolled);
  }

  /** The cells that can be seen, in the order of their entries. Who asks for them gets them all. */
  get cells(): Sprite[] {
    while (this.made.length < this.wanted) this.makeLine();
    return this.made;
  }

  /** How many entries can be seen, whether all of their cells are there by now or not. */
  get inSight(): number {
    return this.wanted;
  }

  /** Calls with each cell that can be seen, and its place among them: with one that is yet to be made, when it is there. */
  eachCell(visit: CellVisit): void {
    this.made.forEach((cell, place) => visit(cell, place));
    if (this.made.length < this.wanted) this.visits.push(visit);
  }

  // ---- what it shows ----

  get array(): readonly unknown[] {
    return this._array;
  }
  set array(array: readonly unknown[] | null | undefined) {
    const before = this._array.length;
    if (this.goal === undefined) this.follow(array ?? []);
    this._array = array ?? [];
    if (this._selectedIndex >= this._array.length) this._selectedIndex = this._array.length - 1;
    // one that is only shown anew scrolls on; of a shorter one there may be nothing where it was going
    if (this._array.length < before) this.scrollBar.stop();
    this.refresh();
    this.goal = undefined;
    this.beyond = 0;
  }

  /** Who has scrolled down to read keeps it all before his eyes when something comes or goes further up. */
  private follow(array: readonly unknown[]): void {
    const { _array: before, first, scrollBar, shown } = this;
    if (scrollBar.value <= scrollBar.min) return;
    const by = placeIn(array, before[first], first) - first;
    const stays = (one: unknown, i: number) => isSameThing(one, array[first + i + by]);
    if (!by || by % this.perLine || !before.slice(first, first + this.wanted).every(stays)) return;
    this.beyond = scrollBar.value - this.startOf(this.lineOf(first));
    this.goal = this.first = first + by;
    if (by > 0) shown.unshift(...Array(by));
    else shown.splice(0, -by);
  }

  /** The same, and scrolls to an entry. Who does that afterwards has rows filled first that nobody will see. */
  showFrom(array: readonly unknown[], index: number): void {
    this.scrollBar.stop();
    this.goal = Math.max(0, index);
    this.array = array;
  }

  getItem(index: number): unknown {
    return this._array[index];
  }

  /** Replaces an entry, and renders its cell alone. */
  changeItem(index: number, data: unknown): void {
    this._array = this._array.with(index, data);
    this.starts = null;
    const cell = this.made[index - this.first];
    if (cell) this.render(cell, index);
    this.adapt();
  }

  addItemAt(data: unknown, index: number): void {
    this.array = this._array.toSpliced(index, 0, data);
  }

  deleteItem(index: number): void {
    this.array = this._array.toSpliced(index, 1);
  }

  /** Renders all that can be seen again. */
  refresh(): void {
    if (this.filling) return;
    this.filling = true;
    this.emit('fill');
    this.filling = false;
    this.starts = null;
    this.adapt(true);
  }

  /** The cell of an entry that is there by now: nobody makes it for who only asks. */
  findCell(index: number): Sprite | undefined {
    return this.made[index - this.first];
  }

  /** The cell of an entry, as long as it can be seen. */
  getCell(index: number): Sprite | undefined {
    const place = index - this.first;
    return this.made[place] ?? this.cells[place];
  }

  /** A cell that belongs to nobody: to stand outside of the list, or to measure. */
  createCell(): Sprite {
    return this.makeCell();
  }

  // ---- selection ----

  /** -1 is none. */
  get selectedIndex(): number {
    return this._selectedIndex;
  }
  set selectedIndex(index: number) {
    if (index === this._selectedIndex) return;
    this._selectedIndex = index;
    this.markCells();
    this.selectHandler?.(index);
  }

  /** Shows whether a cell is the selected one: as its child "selectBox". */
  protected changeCellState(cell: Sprite, selected: boolean, _index: number): void {
    const mark = cell.getChild('selectBox');
    if (mark) mark.visible = selected;
  }

  // ---- where cells stand ----

  /** Puts all cells back in their places. */
  placeCells(): void {
    for (const [i, cell] of this.made.entries()) this.posCell(cell, this.first + i);
  }

  /** Puts a cell in its place. */
  protected posCell(cell: Sprite, index: number): void {
    const line = this.startOf(this.lineOf(index));
    const side = this.sideOf(index);
    const x = this.horizontal ? line : side * (this.cellWidth + this.spaceX);
    const y = this.horizontal ? side * (this.cellHeight + this.spaceY) : line;
    // one that is just growing or being pressed belongs where it will be at rest
    const { scaleX, scaleY } = cell;
    cell.scaleX = this.cellSize.scaleX;
    cell.scaleY = this.cellSize.scaleY;
    cell.x += x - cell.leftEdge;
    cell.y += y - cell.topEdge;
    cell.scaleX = scaleX;
    cell.scaleY = scaleY;
  }

  // ---- scrolling ----

  /** The first entry that can be seen. */
  get startIndex(): number {
    return this.first;
  }
  set startIndex(index: number) {
    this.scrollTo(index);
  }

  /** To the top if it is below 0, as when nothing was found. */
  scrollTo(index: number): void {
    this.scrollBar.stop();
    this.scrollBar.value = this.startOf(this.lineOf(Math.max(0, index)));
  }

  /** Only as far as it takes to see the whole of it: who has tapped what was cut still has it beneath his finger. */
  reveal(index: number): void {
    const line = this.lineOf(Math.max(0, index));
    const atEnd = this.startOf(line + 1) - this.space - this.room;
    this.scrollBar.stop();
    this.scrollBar.value = Math.min(this.startOf(line), Math.max(atEnd, this.scrollBar.value));
  }

  tweenTo(index: number, ms = 200, done?: () => void): void {
    this.scrollBar.stop();
    tween(this.scrollBar, { value: this.startOf(this.lineOf(index)) }, ms, { onDone: done });
  }

  // ---- cells ----

  /** Makes a cell. Layouts bring their own. */
  get makeCell(): () => Sprite {
    return this._makeCell;
  }
  set makeCell(make: () => Sprite) {
    this._makeCell = make;
    this.measured = undefined;
    for (const cell of this.made.splice(0)) cell.destroy();
    for (const cell of this.pool.splice(0)) cell.destroy();
    this.adapt();
  }

  /** Takes a cell that nobody uses, or makes one. */
  protected takeCell(): Sprite {
    const cell = this.pool.pop() ?? this.makeCell();
    cell.on('tap', this, this.tapped);
    return cell;
  }

  protected leaveCell(cell: Sprite): void {
    this.content.removeChild(cell);
    this.pool.push(cell);
  }

  override destroy(): void {
    super.destroy();
    for (const cell of this.pool.splice(0)) cell.destroy();
  }

  private render(cell: Sprite, index: number): void {
    const data = this._array[index];
    const { inCell } = making;
    making.inCell = true;
    try {
      this.renderHandler?.(cell, index);
      if ('dataSource' in cell) cell.dataSource = data;
      else spread(cell, data);
    } catch (error) {
      report(error, `the cell ${index} of the list "${this.name}"`);
    } finally {
      making.inCell = inCell;
    }
    this.changeCellState(cell, index === this._selectedIndex, index);
    this.posCell(cell, index);
    this.shown[index] ??= new Standing<unknown>(HIDDEN, 0, isSameThing);
    this.shown[index].become(data);
    cell.newIn = this.shown[index].since;
  }

  private markCells(): void {
    this.made.forEach((cell, i) => {
      this.changeCellState(cell, this.first + i === this._selectedIndex, this.first + i);
    });
  }

  private tapped(touch: Touch): void {
    if (this.selectEnable) this.selectedIndex = this.first + this.made.indexOf(touch.current);
  }

  protected override laidOut(): void {
    this.adapt();
  }

  /** The list has no children but its own parts: what they do to their size is its own doing. */
  protected override childResized(): void {}

  /** Fits cells, scroll range and own size to what there is to show. */
  protected override adapt(renderAll = false): void {
    if (this.filling || !(this._array.length || this.made.length)) return;
    this.filling = true;
    this.sized();
    this.content.size(this.width, this.height);
    const { scrollBar, room, length } = this;
    const value = this.goal === undefined ? scrollBar.value : this.startOf(this.lineOf(this.goal)) + this.beyond;
    scrollBar.vertical = !this.horizontal;
    scrollBar.share = length > room ? room / length : 1;
    scrollBar.setScroll(0, Math.max(0, length - room), value);
    if (this.horizontal) {
      scrollBar.width = this.width;
      scrollBar.y = this.height - scrollBar.height;
    } else {
      scrollBar.height = this.height;
      scrollBar.x = this.width - scrollBar.width;
    }
    this.filling = false;
    this.showRows(renderAll);
    if (!renderAll) this.placeCells();
  }

  private scrolled(): void {
    if (!this.filling) this.showRows(false);
  }

  /** Gives every entry in sight a cell, and takes it from those that have left. */
  private showRows(renderAll: boolean): void {
    const { scrollBar, perLine, first: before, made: old } = this;
    const { value } = scrollBar;
    const firstLine = this.lineAt(value);
    const lastLine = Math.max(firstLine, this.lineAt(value + this.room, true));
    const first = firstLine * perLine;
    const end = Math.min(this._array.length, (lastLine + 1) * perLine);
    const spare = old.filter((_, i) => before + i < first || before + i >= end);
    const fresh = new Set<number>();
    const cells: Sprite[] = [];
    for (let index = first; index < end; index++) {
      let cell = index >= before ? old[index - before] : undefined;
      if (!cell) {
        if (index >= before + old.length && !spare.length && !this.pool.length) break;
        cell = spare.pop() ?? this.takeCell();
        if (cell.parent !== this.content) this.content.addChild(cell);
        fresh.add(index);
      }
      cells.push(cell);
    }
    this.first = first;
    this.made = cells;
    this.wanted = end - first;
    for (const cell of spare) this.leaveCell(cell);
    for (let index = before; index < before + old.length; index++) {
      if (index < first || index >= end) this.shown[index]?.become(HIDDEN);
    }
    for (const [i, cell] of cells.entries()) if (renderAll || fresh.has(first + i)) this.render(cell, first + i);
    this.makeMissing();
    this.shift(value);
    this.pointOn();
  }

  private pointOn(): void {
    const { scrollBar, moreSkin } = this;
    const canScroll = scrollBar.touch && this.mouseEnabled !== false;
    const goesOn = Boolean(moreSkin) && canScroll && scrollBar.value < scrollBar.max - 1;
    const overhang = goesOn ? this.overhang : undefined;
    if (overhang !== undefined) this.arrow ??= this.addChild(new OnwardArrow());
    this.arrow?.point(this, overhang);
  }

  /** Makes what is missing at the end, line by line. */
  private makeMissing(): void {
    const firstLine = Math.min(this.perLine, this.wanted);
    while (this.made.length < firstLine || (this.made.length < this.wanted && mayMakeMore())) {
      this.makeLine();
    }
    if (this.made.length < this.wanted) clock.frameOnce(1, this, this.makeMissing);
    else this.visits = [];
  }

  private makeLine(): void {
    const { length } = this.made;
    const count = Math.min(this.perLine - (length % this.perLine), this.wanted - length);
    const line = Array.from({ length: count }, () => this.content.addChild(this.takeCell()));
    countCells(count);
    this.made.push(...line);
    for (const [i, cell] of line.entries()) {
      this.render(cell, this.first + length + i);
      for (const visit of this.visits) visit(cell, length + i);
    }
  }

  private shift(value: number): void {
    const { content, scrollBar, width, height } = this;
    if (scrollBar.max <= scrollBar.min) {
      content.clip = null;
      content.pos(0, 0);
      return;
    }
    const x = this.horizontal ? value : 0;
    const y = this.horizontal ? 0 : value;
    content.clip = { x: x - BLEED, y: y - BLEED, width: width + 2 * BLEED, height: height + 2 * BLEED };
    content.pos(-BLEED, -BLEED);
  }

  /** @internal Makes the first cell before the frame that fills it, and gives it. One that has a cell gives nothing. */
  makeAhead(): Sprite | undefined {
    if (this.measured || this.pool.length) return undefined;
    const cell = this.makeCell();
    this.pool.push(cell);
    return cell;
  }

  /** The first cell tells how large they all are; what happens to it later, such as an entrance, doesn't count. */
  protected override get cellSize(): CellSize {
    if (!this.measured) {
      this.makeAhead();
      // the first ones of lists within cells would hold up the rows that they are in
      if (!making.inCell) countCells(1);
      const [cell] = this.pool as [Sprite];
      this.measured = { width: cell.shownWidth, height: cell.shownHeight, scaleX: cell.scaleX, scaleY: cell.scaleY };
    }
    return this.measured;
  }
}

/** Where something stands in an array, `likely` first: the very same or, as records are made anew, one about it. */
function placeIn(array: readonly unknown[], one: unknown, likely: number): number {
  for (const isIt of [(other: unknown) => other === one, (other: unknown) => isSameThing(one, other)]) {
    const place = isIt(array[likely]) ? likely : array.findIndex(isIt);
    if (place >= 0) return place;
  }
  return -1;
}
