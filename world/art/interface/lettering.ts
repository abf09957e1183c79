// Words in pictures, drawn as shapes, because a picture can't carry a font.
//
//   lettering('领取', { size: 28, fill: gilt, edges: [['#5b3714', 8]] })     { svg, width, height }, as wide as the words
//   words('16+', { x: 40, y: 28, size: 28, fill: '#fff' })                   the same inside another drawing
import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { create, type Font } from 'fontkit';
import type { Drawing } from '../drawing.ts';
import { down, num } from './paint.ts';
import { skin } from './skin.ts';

const files = {
  title: 'noto-serif-sc/files/noto-serif-sc-chinese-simplified-900',
  text: 'noto-sans-sc/files/noto-sans-sc-chinese-simplified-500',
};
const open = new Map<string, Font>();
function face(name: keyof typeof files): Font {
  let font = open.get(name);
  if (!font) {
    const file = fileURLToPath(import.meta.resolve(`@fontsource/${files[name]}-normal.woff`));
    font = create(readFileSync(file)) as Font;
    open.set(name, font);
  }
  return font;
}

/** The golden metal of titles. */
export const gilt = () => down('#fffbe4', [0.3, '#ffe39a'], [0.52, '#f2b65a'], [0.6, '#ffd98a'], '#fff0b8');
export const night = '#0c0e1d';

/** How words are set: in which face, and how far apart. */
interface Setting {
  family?: keyof typeof files;
  gap?: number;
}

/** How words look. `edges` are [colour, width] from the outermost to the innermost; widths are in pixels. */
export interface Lettering extends Setting {
  size: number;
  fill: string;
  edges?: [colour: string, width: number][];
}

/** The signs as one path on the base line 0, a hundred units to the em, and how far they reach. */
function outline(text: string | number, { family = 'title', gap = 0 }: Setting = {}) {
  const font = face(family);
  const k = 100 / font.unitsPerEm;
  let x = 0;
  let d = '';
  for (const { path, advanceWidth } of font.layout(String(text)).glyphs) {
    d += path.scale(k, -k).translate(x, 0).toSVG();
    x += advanceWidth * k + gap;
  }
  return { d, wide: x - gap };
}

/** Words with their middle at (x, y); with `align` 0 they begin there, with 1 they end there. */
export function words(
  text: string | number,
  { x, y, size, fill, edges = [], align = 0.5, ...how }: Lettering & { x: number; y: number; align?: number },
) {
  const { d, wide } = outline(text, how);
  const k = size / 100;
  const place = `translate(${num(x - wide * k * align)} ${num(y + size * 0.37)}) scale(${num(k)})`;
  const layer = (more: string) => `<path transform="${place}" d="${d}" ${more}/>`;
  const edge = ([colour, width]: [string, number]) =>
    layer(`fill="${colour}" stroke="${colour}" stroke-width="${num(width / k)}" stroke-linejoin="round"`);
  return edges.map(edge).join('') + layer(`fill="${fill}"`);
}

/** How wide words are, in pixels. */
export const reach = (text: string | number, { size, ...how }: Setting & { size: number }) =>
  (outline(text, how).wide * size) / 100;

/** A picture of words alone, with just the room that its edges need. */
export function lettering(text: string | number, { size, edges = [], ...how }: Lettering): Drawing {
  const room = Math.max(0, ...edges.map(([, width]) => width / 2)) + 1;
  const width = Math.ceil(reach(text, { size, ...how }) + room * 2);
  const height = Math.ceil(size * 1.1 + room * 2);
  return skin(width, height, null, words(text, { x: width / 2, y: height / 2, size, edges, ...how }));
}

/** The title of a window where it is a picture: it looks as the labels of all others do. */
export const heading = (text: string | number, size = 36) => lettering(text, { size, fill: '#dec580' });
/** The golden words over a result, a gift, a picture. */
export const golden = (text: string | number, size = 44) =>
  lettering(text, { size, fill: gilt(), edges: [[night, size / 6]] });
/** The same in steel, for what was lost. */
export const steely = (text: string | number, size = 44) =>
  lettering(text, {
    size,
    fill: down('#ffffff', [0.45, '#cdd7ec'], [0.55, '#8d98c4'], '#dfe6ff'),
    edges: [[night, size / 6]],
  });
/** Small words on pictures. */
export const bright = (text: string | number, size = 20, fill = '#f4f4f4') =>
  lettering(text, { size, fill, edges: [[night, 4]], family: 'text' });
