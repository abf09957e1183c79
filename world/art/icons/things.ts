// Single things for other pictures: what items show, what skills show, and flat signs as solids.
import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { whole } from '../interface/compose.ts';
import { form, num } from '../interface/paint.ts';
import type { Note } from './icon.ts';
import { icons, type Shapes } from './icons.ts';

const set: Shapes = JSON.parse(
  readFileSync(fileURLToPath(import.meta.resolve('@iconify-json/game-icons/icons.json')), 'utf8'),
);
export const art = icons(set);

/** A thing as items show it, without its frame: 108 × 108. */
export const thing = (word: string, more?: Note) => whole(art.item({ word, ...more }));
/** What somebody can do: 108 × 108. */
export const deed = (word: string, more?: Note) => whole(art.skill({ word, ...more }));

/** A flat shape of the icon set as a path of 512 × 512. */
const sign = (name: string): string => set.icons[name]!.body.match(/ d="([^"]+)"/)![1]!;

/** A flat shape of the icon set as a lit solid in a square of `size` about (x, y). */
export const solid = (
  name: string,
  colour: string,
  { x, y, size, depth = 3, line = 2 }: { x: number; y: number; size: number; depth?: number; line?: number },
) => {
  const k = size / 512;
  const body = form(sign(name), colour, { depth: depth / k, line: line / k });
  return `<g transform="translate(${num(x - size / 2)} ${num(y - size / 2)}) scale(${Number(num(k * 100)) / 100})">${body}</g>`;
};
