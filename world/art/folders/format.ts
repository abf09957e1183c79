// The line-up editor: marks on the grid and on the bench, and the shapes of line-ups.

import { readFileSync } from 'node:fs';
import type { Shelf } from '../drawing.ts';
import { solid } from '../icons/things.ts';
import { put } from '../interface/compose.ts';
import { words } from '../interface/lettering.ts';
import { flat, line, oval, plate, round } from '../interface/paint.ts';
import { margins, skin } from '../interface/skin.ts';
import { lamp, stamped } from './parts.ts';

const flag = (word: string, colour: string) => () =>
  skin(52, 26, null, put(`flag-${colour}`, { w: 52, h: 26 }), words(word, { x: 24, y: 12, size: 16, fill: '#ffffff' }));

/** The small board that stands for a tactic: the front column is at the right, and each begins with its middle row. */
const board = (open: number[]) =>
  skin(
    124,
    124,
    null,
    Array.from({ length: 9 }, (_, cell) =>
      put(open.includes(cell) ? 'cell-on' : 'cell', {
        x: 7 + (2 - Math.floor(cell / 3)) * 38,
        y: 7 + [1, 0, 2][cell % 3] * 38,
        w: 34,
      }),
    ),
  );

/** The pictures that a table names in one column, of the cells in another. */
const boardsOf = (table: URL, picture: number, cells: number) =>
  Object.fromEntries(
    readFileSync(table, 'utf8')
      .trimEnd()
      .split('\n')
      .slice(1)
      .map((row) => row.split(','))
      .map((row) => [row[picture], () => board(row[cells].split('_').map(Number))]),
  );

export default {
  icon: boardsOf(new URL('../../tables/mydb_Zhenfa_tbl.csv', import.meta.url), 4, 5),
  'ui/zhandou': {
    ...boardsOf(new URL('../../tables/mydb_zhenxing_tbl.csv', import.meta.url), 2, 3),
    chosen: () =>
      skin(
        48,
        48,
        margins(20),
        flat(plate(2, 2, 44, 44, 14), '#ffd985', 0.12),
        line(plate(2, 2, 44, 44, 14), '#ffd985', 3),
      ),
    sbtn_bd: lamp('presets', 96),
    sbtn_fh: lamp('crew', 96),
    'spot-aimed': () =>
      skin(
        146,
        62,
        null,
        flat(oval(73, 31, 71, 29), round(0.5, 0.5, 0.5, [0, '#ffe7a8', 0.15], [1, '#ffd985', 0.7])),
        line(oval(73, 31, 69, 27), '#fff6da', 3),
      ),
    filter: () => skin(72, 72, null, flat(oval(36, 36, 30), '#0b0d1c', 0.4)),
    'filter-on': () => skin(72, 72, null, flat(oval(36, 36, 36), '#ffd985', 0.3), line(oval(36, 36, 32), '#ffe7a8', 4)),
    dimmed: () => skin(48, 48, margins(16), flat(plate(0, 0, 48, 48, 11), '#0a0c1a', 0.62)),
    'relic-free': () =>
      skin(
        84,
        84,
        null,
        put('card-deep', { w: 84, h: 84 }),
        solid('health-normal', '#7d88b0', { x: 42, y: 42, size: 32 }),
      ),
    hired: flag('雇佣', 'green'),
    aid: flag('助战', 'green'),
    limited: flag('限定', 'red'),
    fallen: () => stamped('阵亡', '#ee5a50'),
  },
} satisfies Shelf;
