import { List } from '#engine';

/** A list whose rows differ in size: they unfold, or are as high as their text. */
export class ASCellList extends List {
  /** How much room a row needs. It is asked again whenever the rows are set. */
  get asFun(): ((data: never, index: number) => number) | null {
    return this.rowSize;
  }
  set asFun(measure: ((data: never, index: number) => number) | null) {
    this.rowSize = measure;
  }
}
