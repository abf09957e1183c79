/*
 * Compares two ways to get at the game's tables once they have grown large: opening a pack and
 * asking for one item, and parsing the same rows as JSON. Both forms are made from the same grown
 * tables. The row judges by time alone; memory and unpacking are only told in the text.
 */
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { unzlibSync, zlibSync } from 'fflate';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { TplParser } from '#game/resource/pattern/TplParser';
import { readTable, type SourceTable, tableNames } from '../../tools/pack/tables/source.ts';
import { writePack } from '../../tools/pack/tables/writePack.ts';
import type { BenchRow } from './row.ts';

const ROWS = 200_000;
const GOAL = 10;
const ROUNDS = 7;
const MB = 1024 * 1024;

/** The tables of the world, with their rows over and over under new keys: what they may grow to in years. */
function grownTables(): SourceTable[] {
  const tables = tableNames('.').map((name) => readTable('.', name));
  const rows = tables.reduce((sum, table) => sum + table.rows.length, 0);
  // As many whole copies as it takes to reach ROWS: 30,000 rows would be copied 7 times, to
  // 210,000.
  const copies = Array.from({ length: Math.ceil(ROWS / rows) }, (_, copy) => copy);
  // Copy 0 keeps its keys, so the item that the query asks for is still there. Copy 3 of 701002
  // becomes 300701002. Without the padding, copy 1 of key 23 would be 123 and could meet a real
  // key.
  const keyOf = (key: string, copy: number) => (copy ? `${copy}${key.padStart(8, '0')}` : key);
  return tables.map((table) => ({
    ...table,
    rows: copies.flatMap((copy) =>
      table.rows.map(({ cells: [key, ...cells], ...place }) => ({ ...place, cells: [keyOf(key!, copy), ...cells] })),
    ),
  }));
}

/** The same rows as JSON has them. */
function asJson(tables: SourceTable[]): string {
  const records = ({ captions, rows }: SourceTable) =>
    rows.map(({ cells }) =>
      Object.fromEntries(
        captions.flatMap((caption, i) => {
          // A column whose caption starts with # is left out. One that ends in |s stays text, and
          // the others become numbers.
          if (caption.startsWith('#')) return [];
          return [[caption, caption.endsWith('|s') ? cells[i] : Number(cells[i])]];
        }),
      ),
    );
  return JSON.stringify(Object.fromEntries(tables.map((table) => [table.name, records(table)])));
}

function time(run: () => void): number {
  const start = performance.now();
  run();
  return performance.now() - start;
}

/** The memory that a result holds on to, in MB. */
function weight(make: () => unknown): number {
  // Node has no `gc` unless told so at its start. The flag set now only works for contexts made
  // after it, hence the new one.
  setFlagsFromString('--expose_gc');
  const collect = runInNewContext('gc') as () => void;
  const used = () => {
    collect();
    // Bytes in array buffers lie outside the heap, and an unpacked pack consists of them; the heap
    // alone would make it look almost weightless.
    const { heapUsed, arrayBuffers } = process.memoryUsage();
    return heapUsed + arrayBuffers;
  };
  const before = used();
  // The array holds on to the result while the second reading collects garbage, and lets go of it
  // only afterwards.
  const kept = [make()];
  const grown = used() - before;
  kept.length = 0;
  return grown / MB;
}

export const rows: BenchRow[] = [
  {
    name: `a table pack of ${ROWS / 1000},000 rows, to the first query, against JSON.parse`,
    goal: `at least ${GOAL}× faster`,
    async run() {
      const tables = grownTables();
      const json = asJson(tables);
      const packed = zlibSync(writePack(tables));
      const parser = TplParser.getIns();
      const query = () => ItemTpl.get(701002)!.name;

      let bytes = new Uint8Array();
      const unpacking = time(() => {
        bytes = unzlibSync(packed);
      });
      const ours: number[] = [];
      const theirs: number[] = [];
      // Opens the pack anew in each round, so that no query profits from the one before. Unpacking
      // has been timed once, apart from this.
      for (let round = 0; round < ROUNDS; round++) {
        ours.push(
          time(() => {
            parser.open(bytes);
            query();
          }),
        );
        theirs.push(time(() => JSON.parse(json)));
      }
      const [our, their] = [Math.min(...ours), Math.min(...theirs)];
      const memory = weight(() => {
        parser.open(unzlibSync(packed));
        return query();
      });
      const jsonMemory = weight(() => JSON.parse(json));
      // How many times faster the pack is: 200 ms for JSON against 10 ms gives 20.
      const value = their / our;
      return {
        value,
        text:
          `${value.toFixed(0)}× (${our.toFixed(1)} ms against ${their.toFixed(0)} ms; ` +
          `${memory.toFixed(0)} MB against ${jsonMemory.toFixed(0)} MB; unpacking ${unpacking.toFixed(0)} ms)`,
        ok: value >= GOAL,
      };
    },
  },
];
