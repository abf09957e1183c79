import { mkdirSync, writeFileSync } from 'node:fs';
import { basename, dirname } from 'node:path';
import type { BitmapFontData } from '../../../src/engine/text/BitmapFont.ts';
import { GUTTER, layOut, paint } from './atlas.ts';
import type { Picture } from './studio.ts';

/** Writes a bitmap font: its signs on a page, and the file that tells where each lies and how it is set. */
export async function writeFont(file: string, signs: Picture[], cache: string): Promise<void> {
  const pages = layOut(signs);
  if (pages.length > 1) throw new Error(`${basename(file)}: the signs don't fit on one page`);
  const page = `${basename(file, '.fnt')}.webp`;
  const data: BitmapFontData = { page, ...signs[0]!.letter!.font, glyphs: {} };
  for (const { x, y, picture } of pages[0]!.spots) {
    const { sign, glyph } = picture.letter!;
    data.glyphs[sign] = [x + GUTTER, y + GUTTER, picture.width, picture.height, ...glyph];
  }
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(`${dirname(file)}/${page}`, await paint(pages[0]!, cache));
  writeFileSync(file, JSON.stringify(data));
}
