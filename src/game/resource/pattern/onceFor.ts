/**
 * Works something out of a table's rows once, and remembers it for as long as the table gives the same list.
 *
 *     const inOrder = onceFor((rows: readonly FateGridTpl[]) => rows.toSorted((a, b) => a.gid - b.gid));
 */
export function onceFor<Rows extends object, Result>(workOut: (rows: Rows) => Result): (rows: Rows) => Result {
  const known = new WeakMap<Rows, Result>();
  return (rows) => {
    if (!known.has(rows)) known.set(rows, workOut(rows));
    return known.get(rows)!;
  };
}
