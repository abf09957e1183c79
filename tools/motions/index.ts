// Shows how figures and effects move, as strips of pictures drawn by the engine itself:
//
//   npx tsx tools/motions/index.ts avatar/2101 run attack die     writes out/shots/motions.png
//   … --frames 8 --scale 0.5 --cell 200x220 --foot 90,200
import { mkdirSync } from 'node:fs';
import { dirname, resolve } from 'node:path';
import { parseArgs } from 'node:util';
import { openPage } from '../browser/page.ts';
import type { Sheet, Strip } from './page.ts';

const OUT = resolve(import.meta.dirname, '../../out/shots/motions.png');
const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    frames: { type: 'string', default: '8' },
    scale: { type: 'string', default: '0.5' },
    cell: { type: 'string', default: '190x190' },
    foot: { type: 'string', default: '85,170' },
  },
});

const strips: Strip[] = [];
let address = '';
// Each motion takes the address that was named last before it, so one call can show several
// figures: `avatar/2101 run avatar/2102 die` gives one strip of each.
for (const word of positionals) {
  if (word.includes('/')) address = `${word}/${word.split('/').at(-1)}`;
  else strips.push({ address, motion: word });
}
const [width, height] = values.cell.split('x').map(Number) as [number, number];
/**
 * Measured from the top left corner of a cell: by default a figure's origin lies 85 across and 170
 * down, 20 above the lower edge.
 */
const [x, y] = values.foot.split(',').map(Number) as [number, number];
const sheet: Sheet = {
  strips,
  frames: Number(values.frames),
  cell: { width, height },
  foot: { x, y },
  scale: Number(values.scale),
};

/**
 * The page is exactly as large as the grid, since the screenshot takes what the viewport shows: 8
 * moments of 190 are 1520 across.
 */
const page = await openPage('tools/motions/page.ts', { width: width * sheet.frames, height: height * strips.length });
await page.evaluate((sheet) => (globalThis as unknown as { draw(sheet: Sheet): Promise<void> }).draw(sheet), sheet);
mkdirSync(dirname(OUT), { recursive: true });
await page.screenshot({ path: OUT });
// `browser()` can be null by its type, hence the `?.`.
await page.context().browser()?.close();
