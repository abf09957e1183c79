import type { Control } from './Control.ts';
import type { List, Renderer } from './List.ts';

type DataOf<Cell> = Cell extends Control<infer Data> ? Data : never;

/** A list whose cells have a class, as its view's field knows it: it takes only the records that they can show. */
export interface ListOf<Cell extends Control> extends List {
  get array(): readonly DataOf<Cell>[];
  set array(entries: readonly DataOf<Cell>[] | null | undefined);
  readonly cells: Cell[];
  renderHandler: Renderer<Cell> | null;
  eachCell(visit: (cell: Cell, place: number) => void): void;
  showFrom(entries: readonly DataOf<Cell>[], index: number): void;
  getItem(index: number): DataOf<Cell> | undefined;
  findCell(index: number): Cell | undefined;
  getCell(index: number): Cell | undefined;
  createCell(): Cell;
}
