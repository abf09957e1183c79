import { PackError } from '../step.ts';
import type { Ties } from './links.ts';
import { nameOf, type SourceRow, type SourceTable } from './source.ts';

/** An empty cell is a 0. */
const NUMBER = /^(-?\d+(\.\d+)?)?$/;
/** An id and how many, or how much, of it. */
const COUNT = /^-?\d+(_-?\d+(\.\d+)?)+$/;

/** The attributes that formulas make of others alone, such as the crit rate: what a list adds to them is lost. */
function attrsWorkedOut(tables: readonly SourceTable[]): Set<string> {
  const { captions = [], rows = [] } = tables.find(({ name }) => name === 'mydb_shuxingmeiju_tbl') ?? {};
  const [level = 0, formula = 0] = ['属性等级', '属性公式'].map((name) => captions.map(nameOf).indexOf(name));
  const isWorkedOut = ({ cells }: SourceRow) => !Number(cells[level]) && !cells[formula]?.includes(`[${cells[0]}]`);
  return new Set(rows.filter(isWorkedOut).map(({ cells }) => cells[0]!));
}

/** What is wrong in the tables, one error for each cell: unknown columns, texts instead of numbers, double keys, dead ids. */
export function checkTables(tables: SourceTable[], ties: Map<string, Ties>): PackError[] {
  const faults: PackError[] = [];
  const keys = new Map(tables.map(({ name, rows }) => [name, new Set(rows.map(({ cells }) => cells[0]!))]));
  const lost = attrsWorkedOut(tables);
  for (const { name, file, captions, rows } of tables) {
    const head = { file, line: 1 };
    const fault = (at: typeof head, problem: string) => faults.push(new PackError(at.file, at.line, problem));
    captions.forEach((caption, i) => {
      if (!/^#|\|[dfs]$/.test(caption))
        fault(head, `column "${caption}" needs a type: |d number, |f fraction, |s text`);
      if (captions.indexOf(caption) !== i) fault(head, `there are two columns "${caption}"`);
    });
    const column = (wanted: string) => {
      const i = captions.findIndex((caption) => nameOf(caption) === wanted);
      if (i < 0) fault(head, `links.txt speaks of a column "${wanted}"`);
      return i;
    };

    const { apart, links = [] } = ties.get(name) ?? {};
    const numbers = captions.flatMap((caption, i) => (/^[^#].*\|[df]$/.test(caption) ? [i] : []));
    const identity = [0, ...(apart ?? []).map(column)];
    const unique = !apart || apart.length > 0;
    const seen = new Map<string, SourceRow>();
    const targets = links.map((link) => ({ ...link, i: column(link.column) }));
    for (const row of rows) {
      const { cells } = row;
      for (const i of numbers) {
        if (!NUMBER.test(cells[i]!)) fault(row, `${nameOf(captions[i]!)}: "${cells[i]}" is no number`);
      }
      const id = identity.map((i) => cells[i]).join(' ');
      const taken = unique && seen.get(id);
      if (taken) {
        const where = taken.file === row.file ? `line ${taken.line}` : `${taken.file}:${taken.line}`;
        fault(row, `${identity.map((i) => nameOf(captions[i]!)).join(' ')}: ${id} is taken by ${where}`);
      }
      seen.set(id, row);
      for (const { column, what, i, counted, timed, ids, tables } of targets) {
        const cell = timed ? cells[i]?.replace(/\|\d+$/, '') : cells[i];
        if (!cell || cell === '0') continue;
        const odd = counted && cell.split('|').find((entry) => !COUNT.test(entry));
        if (odd) {
          fault(row, `${column}: "${odd}" is no id with its number, such as 1001_5`);
          continue;
        }
        // camps' entries, such as 4_6_40, begin with the camp
        const vain =
          what === 'attrs' && cell.split('|').find((entry) => lost.has(/^(\d+)_\d+$/.exec(entry)?.[1] ?? ''));
        if (vain) fault(row, `${column}: ${vain} is lost, as that attribute is worked out of others`);
        for (const id of ids(cell)) {
          if (Number(id) <= 0 || tables.some((table) => keys.get(table)?.has(id))) continue;
          fault(row, `${column}: ${tables.join(' and ')} has no ${id || 'empty id'}`);
        }
      }
    }
  }
  return faults;
}
