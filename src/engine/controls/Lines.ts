import { report } from '../base/report.ts';
import type { Sprite } from '../display/Sprite.ts';
import { Box } from './Box.ts';

/** How far cells may reach over the list's edges while it scrolls: red dots sit half outside of theirs. */
export const BLEED = 12;
/** A line that seems to lack less than this share of it is taken for a whole one. */
const HARDLY = 0.1;

/** Of a cell as it is made. */
export type CellSize = Pick<Sprite, 'width' | 'height' | 'scaleX' | 'scaleY'>;

/** Where the entries of a list stand: in lines, one behind the other along the way that it scrolls. */
export abstract class Lines extends Box {
  /** A last line that isn't full stands in the middle. */
  centerRest = false;
  private _repeatX = 0;
  private _repeatY = 0;
  private _spaceX = 0;
  private _spaceY = 0;
  private _horizontal = false;
  private _rowSize: ((data: never, index: number) => number) | null = null;
  /** Where each row of its own size begins, and where the last one ends. */
  protected starts: number[] | null = null;

  /** The first cell, once there is one. */
  protected measured?: CellSize;

  abstract get array(): readonly unknown[];
  protected abstract get cellSize(): CellSize;
  /** Fits all that is seen to a change of the measures. */
  protected abstract adapt(): void;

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
    this.starts = null;
    this.adapt();
  }

  get spaceY(): number {
    return this._spaceY;
  }
  set spaceY(space: number) {
    this._spaceY = space;
    this.starts = null;
    this.adapt();
  }

  /** Scrolls sideways, and fills columns instead of rows. */
  get horizontal(): boolean {
    return this._horizontal;
  }
  set horizontal(horizontal: boolean) {
    this._horizontal = horizontal;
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

  protected override get measuredWidth(): number {
    if (!this.array.length && !this.measured) return 0;
    return this._horizontal && !this._repeatX ? this.length : extent(this.repeatX, this.cellWidth, this._spaceX);
  }
  protected override get measuredHeight(): number {
    return this._horizontal || this._repeatY ? extent(this.repeatY, this.cellHeight, this._spaceY) : this.length;
  }

  protected get perLine(): number {
    return this._horizontal ? this.repeatY : this.repeatX;
  }
  private get lines(): number {
    // one without entries needs no cell to measure
    if (!this.array.length) return 0;
    return Math.ceil(this.array.length / this.perLine);
  }
  protected get room(): number {
    return this._horizontal ? this.width : this.height;
  }
  protected get space(): number {
    return this._horizontal ? this._spaceX : this._spaceY;
  }
  private get lineSize(): number {
    // a cell without a size would stand in sight for ever
    return Math.max(1, (this._horizontal ? this.cellWidth : this.cellHeight) + this.space);
  }

  protected get length(): number {
    const { lines } = this;
    if (this._rowSize) return this.startOf(lines);
    return lines && Math.max(0, lines * this.lineSize - this.space);
  }

  protected lineOf(index: number): number {
    return Math.floor(index / this.perLine);
  }

  /** An entry's place in its line, counted in cells. */
  protected sideOf(index: number): number {
    const { perLine } = this;
    const side = index % perLine;
    if (!this.centerRest) return side;
    const rest = this.array.length - this.lineOf(index) * perLine;
    return side + Math.max(0, perLine - rest) / 2;
  }

  protected startOf(line: number): number {
    if (!this._rowSize) return line * this.lineSize;
    if (!this.starts) {
      let at = 0;
      this.starts = [0];
      this.array.forEach((data, i) => {
        at += this.sizeOf(data, i) + this.space;
        this.starts!.push(at);
      });
    }
    return this.starts[Math.min(line, this.array.length)]!;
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
  protected lineAt(place: number, before = false): number {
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

  /** How far the last row is seen beyond the edge before the list is scrolled, unless it looks cut there or no other follows. */
  protected get overhang(): number | undefined {
    const { room } = this;
    const last = this.lineAt(room, true);
    const start = this.startOf(last);
    const end = this.startOf(last + 1) - this.space;
    const lacks = end - room;
    const looksWhole = lacks - BLEED < HARDLY * (end - start);
    return looksWhole && lacks < this.length - room - 1 ? Math.max(0, Math.min(lacks, BLEED)) : undefined;
  }

  protected get cellWidth(): number {
    return this.cellSize.width;
  }
  protected get cellHeight(): number {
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
