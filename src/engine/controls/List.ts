import { report } from '../base/report.ts';
import { Sprite } from '../display/Sprite.ts';
import type { Touch } from '../input/Touch.ts';
import { tween } from '../time/tween.ts';
import { Box } from './Box.ts';
import { ScrollBar } from './ScrollBar.ts';
import { spread } from './spread.ts';

/** Of a cell as it is made. */
type CellSize = Pick<Sprite, 'width' | 'height' | 'scaleX' | 'scaleY'>;

/** How far cells may reach over the list's edges while it scrolls: red dots sit half outside of theirs. */
const BLEED = 12;

/** Typed as a method, so that a list that knows the class of its cells can still go wherever any list may. */
export type Renderer<Cell> = { render(cell: Cell, index: number): void }['render'];

/**
 * Shows an array, a cell for each entry that can be seen. Cells are reused, so each must show its whole entry each time.
 *
 *     list.renderHandler = (cell, index) => { … };     // and then the cell's `dataSource`
 *     list.selectHandler = (index) => this.show(index);
 *     list.array = heroes;                              // the cells are there now
 *
 * It scrolls when it has a size and its cells need more. Event: "fill", before its cells are rendered: who listens may
 * still change its size.
 */
export class List extends Box {
  /** Called with each cell before it gets its entry. */
  renderHandler: Renderer<Sprite> | null = null;
  /** Called at once with a new `selectedIndex`, whoever chose it. */
  selectHandler: ((index: number) => void) | null = null;
  /** Whether a tap on a cell selects it. */
  selectEnable = true;
  /** The cells that can be seen, in the order of their entries. */
  cells: Sprite[] = [];
  readonly scrollBar = new ScrollBar(this);

  protected readonly content = new Sprite();
  private readonly pool: Sprite[] = [];
  private _makeCell: () => Sprite = () => new Box();
  private measured?: CellSize;
  private _array: readonly unknown[] = [];
  private first = 0;
  private _selectedIndex = -1;
  private _repeatX = 0;
  private _repeatY = 0;
  private _spaceX = 0;
  private _spaceY = 0;
  private _horizontal = false;
  private _rowSize: ((data: never, index: number) => number) | null = null;
  /** Where each row of its own size begins, and where the last one ends. */
  private starts: number[] | null = null;
  private filling = false;

  constructor() {
    super();
    this.addChild(this.content);
    this.addChild(this.scrollBar);
    this.scrollBar.on('change', this, this.scrolled);
  }

  // ---- what it shows ----

  get array(): readonly unknown[] {
    return this._array;
  }
  set array(array: readonly unknown[] | null | undefined) {
    this._array = array ?? [];
    if (this._selectedIndex >= this._array.length) this._selectedIndex = this._array.length - 1;
    this.scrollBar.stop();
    this.refresh();
  }

  getItem(index: number): unknown {
    return this._array[index];
  }

  /** Replaces an entry, and renders its cell alone. */
  changeItem(index: number, data: unknown): void {
    this._array = this._array.with(index, data);
    this.starts = null;
    const cell = this.getCell(index);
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

  /** The cell of an entry, as long as it can be seen. */
  getCell(index: number): Sprite | undefined {
    return this.cells[index - this.first];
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

  get selectedItem(): unknown {
    return this._array[this._selectedIndex];
  }

  /** Shows whether a cell is the selected one: as its child "selectBox". */
  protected changeCellState(cell: Sprite, selected: boolean, _index: number): void {
    const mark = cell.getChild('selectBox');
    if (mark) mark.visible = selected;
  }

  // ---- where cells stand ----

  /** How many cells stand side by side, and one below the other: as many as there is room for, unless it is set. */
  get repeatX(): number {
    if (this._repeatX) return this._repeatX;
    return this._horizontal ? this.lines : fitting(this.fixedWidth, this.cellWidth, this._spaceX);
  }
  set repeatX(count: number) {
    this._repeatX = count;
    this.adapt();
  }

  get repeatY(): number {
    if (this._repeatY) return this._repeatY;
    return this._horizontal ? fitting(this.fixedHeight, this.cellHeight, this._spaceY) : this.lines;
  }
  set repeatY(count: number) {
    this._repeatY = count;
    this.adapt();
  }

  get spaceX(): number {
    return this._spaceX;
  }
  set spaceX(space: number) {
    this._spaceX = space;
    this.adapt();
  }

  get spaceY(): number {
    return this._spaceY;
  }
  set spaceY(space: number) {
    this._spaceY = space;
    this.adapt();
  }

  /** Scrolls sideways, and fills columns instead of rows. */
  get horizontal(): boolean {
    return this._horizontal;
  }
  set horizontal(horizontal: boolean) {
    this._horizontal = horizontal;
    this.scrollBar.vertical = !horizontal;
    this.adapt();
  }

  /** For rows of different size: how much room an entry needs, asked before any row is drawn. */
  get rowSize(): ((data: never, index: number) => number) | null {
    return this._rowSize;
  }
  set rowSize(measure: ((data: never, index: number) => number) | null) {
    this._rowSize = measure;
    this.starts = null;
    this.adapt();
  }

  /** Puts all cells back in their places. */
  placeCells(): void {
    for (const [i, cell] of this.cells.entries()) this.posCell(cell, this.first + i);
  }

  /** Puts a cell in its place. */
  protected posCell(cell: Sprite, index: number): void {
    const line = this.startOf(this.lineOf(index));
    const side = index % this.perLine;
    const x = this._horizontal ? line : side * (this.cellWidth + this._spaceX);
    const y = this._horizontal ? side * (this.cellHeight + this._spaceY) : line;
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

  scrollTo(index: number): void {
    this.scrollBar.stop();
    this.scrollBar.value = this.startOf(this.lineOf(index));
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
    for (const cell of this.cells.splice(0)) cell.destroy();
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
    try {
      this.renderHandler?.(cell, index);
      if ('dataSource' in cell) cell.dataSource = data;
      else spread(cell, data);
    } catch (error) {
      report(error, `the cell ${index} of the list "${this.name}"`);
    }
    this.changeCellState(cell, index === this._selectedIndex, index);
    this.posCell(cell, index);
  }

  private markCells(): void {
    this.cells.forEach((cell, i) => {
      this.changeCellState(cell, this.first + i === this._selectedIndex, this.first + i);
    });
  }

  private tapped(touch: Touch): void {
    if (this.selectEnable) this.selectedIndex = this.first + this.cells.indexOf(touch.current);
  }

  protected override laidOut(): void {
    this.adapt();
  }

  /** The list has no children but its own parts: what they do to their size is its own doing. */
  protected override childResized(): void {}

  protected override get measuredWidth(): number {
    if (!this._array.length && !this.measured) return 0;
    return this._horizontal && !this._repeatX ? this.length : extent(this.repeatX, this.cellWidth, this._spaceX);
  }
  protected override get measuredHeight(): number {
    return this._horizontal || this._repeatY ? extent(this.repeatY, this.cellHeight, this._spaceY) : this.length;
  }

  /** Fits cells, scroll range and own size to what there is to show. */
  private adapt(renderAll = false): void {
    if (this.filling || !(this._array.length || this.cells.length)) return;
    this.filling = true;
    this.sized();
    this.content.size(this.width, this.height);
    const { scrollBar, room, length } = this;
    const { value } = scrollBar;
    scrollBar.share = length > room ? room / length : 1;
    scrollBar.setScroll(0, Math.max(0, length - room), value);
    if (this._horizontal) {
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
    const { scrollBar, perLine, first: before, cells: old } = this;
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
        cell = spare.pop() ?? this.takeCell();
        if (cell.parent !== this.content) this.content.addChild(cell);
        fresh.add(index);
      }
      cells.push(cell);
    }
    this.first = first;
    this.cells = cells;
    for (const cell of spare) this.leaveCell(cell);
    for (const [i, cell] of cells.entries()) if (renderAll || fresh.has(first + i)) this.render(cell, first + i);
    this.shift(value);
  }

  private shift(value: number): void {
    const { content, scrollBar, width, height } = this;
    if (scrollBar.max <= scrollBar.min) {
      content.clip = null;
      content.pos(0, 0);
      return;
    }
    const x = this._horizontal ? value : 0;
    const y = this._horizontal ? 0 : value;
    content.clip = { x: x - BLEED, y: y - BLEED, width: width + 2 * BLEED, height: height + 2 * BLEED };
    content.pos(-BLEED, -BLEED);
  }

  // ---- measures along the way that it scrolls ----

  private get perLine(): number {
    return this._horizontal ? this.repeatY : this.repeatX;
  }
  private get lines(): number {
    return Math.ceil(this._array.length / this.perLine);
  }
  private get room(): number {
    return this._horizontal ? this.width : this.height;
  }
  private get space(): number {
    return this._horizontal ? this._spaceX : this._spaceY;
  }
  private get lineSize(): number {
    // a cell without a size would stand in sight for ever
    return Math.max(1, (this._horizontal ? this.cellWidth : this.cellHeight) + this.space);
  }

  private get length(): number {
    if (this._rowSize) return this.startOf(this.lines);
    return Math.max(0, this.lines * this.lineSize - this.space);
  }

  private lineOf(index: number): number {
    return Math.floor(index / this.perLine);
  }

  private startOf(line: number): number {
    if (!this._rowSize) return line * this.lineSize;
    if (!this.starts) {
      let at = 0;
      this.starts = [0];
      this._array.forEach((data, i) => {
        at += this.sizeOf(data, i) + this.space;
        this.starts!.push(at);
      });
    }
    return this.starts[Math.min(line, this._array.length)]!;
  }

  /** One that can't be measured keeps nobody else from being shown. */
  private sizeOf(data: unknown, index: number): number {
    try {
      return this._rowSize!(data as never, index);
    } catch (error) {
      report(error, `measuring the row ${index} of the list "${this.name}"`);
      return this._horizontal ? this.cellWidth : this.cellHeight;
    }
  }

  /** The last line that begins at or, `before` it, ahead of a place. */
  private lineAt(place: number, before = false): number {
    const last = Math.max(0, this.lines - 1);
    const begins = (line: number) => (before ? this.startOf(line) < place : this.startOf(line) <= place);
    if (!this._rowSize) {
      const line = before ? Math.ceil(place / this.lineSize) - 1 : Math.floor(place / this.lineSize);
      return Math.max(0, Math.min(last, line));
    }
    let low = 0;
    let high = last;
    while (low < high) {
      const middle = Math.ceil((low + high) / 2);
      if (begins(middle)) low = middle;
      else high = middle - 1;
    }
    return low;
  }

  /** The first cell tells how large they all are; what happens to it later, such as an entrance, doesn't count. */
  private get cellSize(): CellSize {
    if (!this.measured) {
      const cell = this.makeCell();
      this.pool.push(cell);
      this.measured = { width: cell.shownWidth, height: cell.shownHeight, scaleX: cell.scaleX, scaleY: cell.scaleY };
    }
    return this.measured;
  }
  private get cellWidth(): number {
    return this.cellSize.width;
  }
  private get cellHeight(): number {
    return this.cellSize.height;
  }
}

/** How many fit into a room, at least one. */
function fitting(room: number | undefined, size: number, space: number): number {
  if (room === undefined || !size) return 1;
  return Math.max(1, Math.floor((room + space) / (size + space)));
}

function extent(count: number, size: number, space: number): number {
  return Math.max(0, count * (size + space) - space);
}
