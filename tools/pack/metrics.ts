import { readFileSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { create, type Font } from 'fontkit';
import { TEXT, TITLE } from './fonts.ts';

// Writes how wide the signs of both faces are, so that texts have their size before a font has arrived, and in Node.
// Run it after a change of fonts: npx tsx tools/pack/metrics.ts

const ROOT = resolve(import.meta.dirname, '../..');

/** From here on nearly every sign is as wide as it is high; in between, those that the fonts have need their entry. */
const CHINESE = 0x2e80;

function widthsOf(file: string): string {
  const font = create(readFileSync(join(ROOT, file))) as Font;
  const signs = new Map<number, string>();
  for (const code of font.characterSet) {
    const sign = String.fromCodePoint(code);
    const width = Math.round((advanceOf(sign, font) / font.unitsPerEm) * 1000);
    if (width !== 1000 || code < CHINESE) signs.set(width, (signs.get(width) ?? '') + sign);
  }
  return [...signs]
    .sort(([a], [b]) => a - b)
    .map(([width, same]) => `    ${width}: ${quoted(same)},`)
    .join('\n');
}

function advanceOf(sign: string, font: Font): number {
  const widthOf = (text: string, language?: string) => font.layout(text, undefined, 'latn', language).advanceWidth;
  // digits as outside of Chinese texts: all equally wide, so that a number that runs doesn't shake
  if (/\d/.test(sign)) return widthOf(sign);
  // so far that two of them join to one long dash
  if (sign === '—') return widthOf('——') - widthOf('—');
  return widthOf(sign, 'ZHS ');
}

function quoted(signs: string): string {
  const text = signs
    .replace(/[\\']/g, '\\$&')
    .replace(/[\p{M}\p{Cf}\p{Zs}]/gu, (sign) =>
      sign === ' ' ? sign : `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`,
    );
  return `'${text}'`;
}

writeFileSync(
  join(ROOT, 'src/engine/text/advances.ts'),
  `/**
 * Made by tools/pack/metrics.ts. How wide signs are, in thousandths of the font size; every other sign of the fonts is
 * 1000 wide. The title face is packed with all signs that stand in our sources, so it has each of these.
 */
export const ADVANCES = {
  text: {
${widthsOf(TEXT)}
  },
  title: {
${widthsOf(TITLE)}
  },
};
`,
);
