import { basename, dirname } from 'node:path';
import type { BitmapFontData } from '../../../src/engine/text/BitmapFont.ts';
import { writeWhole } from '../writeWhole.ts';
import { GUTTER, layOut, paint } from './atlas.ts';
import type { Picture } from './studio.ts';

/** Writes a bitmap font: its signs on a page, and the file that tells where each lies and how it is set. Returns the page's weight. */
export async function writeFont(file: string, signs: Picture[], cache: string): Promise<number> {
  const pages = layOut(signs);
  if (pages.length > 1) throw new Error(`${basename(file)}: the signs don't fit on one page`);
  const page = `${basename(file, '.fnt')}.webp`;
  const data: BitmapFontData = { page, ...signs[0]!.letter!.font, glyphs: {} };
  for (const { x, y, picture } of pages[0]!.spots) {
    const { sign, glyph } = picture.letter!;
    data.glyphs[sign] = [x + GUTTER, y + GUTTER, picture.width, picture.height, ...glyph];
  }
  const content = await paint(pages[0]!, cache);
  writeWhole(`${dirname(file)}/${page}`, content);
  writeWhole(file, JSON.stringify(data));
  return content.length;
}
