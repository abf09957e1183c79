import { createHash } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';
import { basename, dirname } from 'node:path';
import potpack from 'potpack';
import sharp from 'sharp';
import type { AtlasData } from '../../../src/engine/load/atlas.ts';
import { writeWhole } from '../writeWhole.ts';
import type { Picture } from './studio.ts';

const SIDE = 2048;
export const GUTTER = 2;

interface Spot {
  /** With the gutter: where it begins, and how much room it takes. */
  x: number;
  y: number;
  w: number;
  h: number;
  picture: Picture;
}

interface Page {
  width: number;
  height: number;
  spots: Spot[];
}

/** Lays the pictures out close together, on more pages when one doesn't hold them. */
export function layOut(pictures: Picture[]): Page[] {
  if (!pictures.length) return [];
  const spots = pictures.map((picture) => ({
    x: 0,
    y: 0,
    w: picture.width + GUTTER * 2,
    h: picture.height + GUTTER * 2,
    picture,
  }));
  const { w: width, h: height } = potpack(spots);
  if (Math.max(width, height) <= SIDE) return [{ width, height, spots }];
  const half = Math.ceil(pictures.length / 2);
  return [...layOut(pictures.slice(0, half)), ...layOut(pictures.slice(half))];
}

/** Copies a picture onto its page, its outermost pixels once more around it: a stretched picture samples beyond its edge. */
function paste(pixels: Buffer, page: Buffer, pageWidth: number, { x, y, picture: { width, height } }: Spot): void {
  const row = width * 4;
  for (let line = -1; line <= height; line++) {
    const from = Math.min(Math.max(line, 0), height - 1) * row;
    const to = ((y + GUTTER + line) * pageWidth + x + GUTTER) * 4;
    pixels.copy(page, to, from, from + row);
    pixels.copy(page, to - 4, from, from + 4);
    pixels.copy(page, to + row, from + row - 4, from + row);
  }
}

const way = readFileSync(import.meta.filename);

/** The finished page, kept under the names of what lies on it. */
export async function paint({ width, height, spots }: Page, cache: string): Promise<Buffer> {
  const recipe = spots.map(({ x, y, picture }) => `${x} ${y} ${picture.pixels}`).join('\n');
  const kept = `${cache}/${createHash('sha1').update(way).update(`${width} ${height}\n${recipe}`).digest('hex')}.page`;
  if (existsSync(kept)) return readFileSync(kept);
  const page = Buffer.alloc(width * height * 4);
  for (const spot of spots) paste(readFileSync(`${cache}/${spot.picture.pixels}`), page, width, spot);
  const content = await sharp(page, { raw: { width, height, channels: 4, premultiplied: true } })
    .webp({ quality: 86, alphaQuality: 80, smartSubsample: true })
    .toBuffer();
  writeWhole(kept, content);
  return content;
}

/** Writes an atlas of the pictures: its pages, and the file that tells where each of them lies. Returns its weight. */
export async function writeAtlas(file: string, pictures: Picture[], cache: string): Promise<number> {
  const data: AtlasData = { pages: [], frames: {}, slices: {} };
  const small = pictures.filter(({ pixels }) => pixels);
  // A picture with several names lies there once.
  const pages = layOut([...new Map(small.map((picture) => [picture.pixels, picture])).values()]);
  const places = new Map<string, AtlasData['frames'][string]>();
  let weight = 0;
  for (const [index, page] of pages.entries()) {
    const name = `${basename(file, '.json')}${index || ''}.webp`;
    const content = await paint(page, cache);
    writeWhole(`${dirname(file)}/${name}`, content);
    data.pages.push(name);
    weight += content.length;
    for (const { x, y, picture } of page.spots) {
      places.set(picture.pixels!, [index, x + GUTTER, y + GUTTER, picture.width, picture.height]);
    }
  }
  for (const picture of pictures) {
    const place = picture.pixels && places.get(picture.pixels);
    if (place) data.frames[picture.address] = place;
    if (picture.slice) data.slices[picture.address] = picture.slice;
  }
  writeWhole(file, JSON.stringify(data));
  return weight;
}
