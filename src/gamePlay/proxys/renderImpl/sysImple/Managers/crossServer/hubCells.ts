/** One mode, or two side by side. A mode that is meant to share its cell may be left alone on its side. */
export interface HubCell<Row> {
  whole?: Row;
  left?: Row;
  right?: Row;
}

/** Rows of the same `type` share a cell; with type 1 the earlier one stands at the left, with any other at the right. */
export function hubCells<Row extends { rank: number; type: number }>(rows: readonly Row[]): HubCell<Row>[] {
  const left = rows.toSorted((a, b) => a.rank - b.rank);
  const cells: HubCell<Row>[] = [];
  for (let row = left.shift(); row; row = left.shift()) {
    const { type } = row;
    const at = type ? left.findIndex((other) => other.type === type) : -1;
    const [partner] = at < 0 ? [] : left.splice(at, 1);
    cells.push(!type ? { whole: row } : type === 1 ? { left: row, right: partner } : { left: partner, right: row });
  }
  return cells;
}
