import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { create, type Font } from 'fontkit';
import subsetFont from 'subset-font';
import type { Pack, PackStep } from './step.ts';
import { writeWhole } from './writeWhole.ts';

const PACKAGES = 'node_modules/@fontsource';
export const TEXT = `${PACKAGES}/noto-sans-sc/files/noto-sans-sc-chinese-simplified-500-normal.woff2`;
export const TITLE = `${PACKAGES}/noto-serif-sc/files/noto-serif-sc-chinese-simplified-900-normal.woff2`;

/** Where our own words stand, and those of them that are read before the login is through. */
const WORDS = ['world/tables', 'world/server', 'src'];
const FIRST_WORDS = ['bootstrap', 'login', 'createRole'].map((name) => `src/gamePlay/ui/${name}`);

type Place = Pick<Pack, 'root' | 'cache'>;

const ASCII = Array.from({ length: 95 }, (_, i) => String.fromCharCode(32 + i));

function* sources(root: string, folders: string[]): Generator<string> {
  for (const folder of folders.map((name) => join(root, name)).filter(existsSync)) {
    for (const name of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
      if (/\.(csv|tsv|ts|xml|json)$/.test(name) && !name.endsWith('.test.ts')) yield join(folder, name);
    }
  }
}

function signsIn(root: string, folders: string[]): string {
  const signs = new Set(ASCII);
  for (const file of sources(root, folders)) for (const sign of readFileSync(file, 'utf8')) signs.add(sign);
  return [...signs].sort().join('');
}

/** A face with nothing but these signs. */
async function cut(pack: Place, face: string, signs: string): Promise<Buffer> {
  const kept = join(pack.cache, `font-${createHash('sha1').update(face).update(signs).digest('hex')}.woff2`);
  if (!existsSync(kept)) {
    writeWhole(kept, await subsetFont(readFileSync(join(pack.root, face)), signs, { targetFormat: 'woff2' }));
  }
  return readFileSync(kept);
}

/** What "textWhole" has beyond the font "text" before it. Cutting so many signs takes seconds, so only a build does it. */
export function restOfText(place: Place, text: Buffer): Promise<Buffer> {
  const signsOf = (file: Buffer) => (create(file) as Font).characterSet;
  const known = new Set(signsOf(text));
  const rest = signsOf(readFileSync(join(place.root, TEXT))).filter((sign) => !known.has(sign));
  return cut(place, TEXT, String.fromCodePoint(...rest));
}

/** A first visit waits for "text" and "titleFirst". The other two follow the login: "textWhole" has what players write. */
export const step: PackStep = {
  name: 'fonts',
  inputs: WORDS,

  async run(pack) {
    const ours = signsIn(pack.root, WORDS);
    const fonts = {
      text: await cut(pack, TEXT, ours),
      textWhole: readFileSync(join(pack.root, TEXT)),
      titleFirst: await cut(pack, TITLE, signsIn(pack.root, FIRST_WORDS)),
      title: await cut(pack, TITLE, ours),
    };
    for (const [name, font] of Object.entries(fonts)) {
      const file = join(pack.res, `font/${name}.woff2`);
      // a file that is written again gets a new version, and every browser loads it again
      if (!existsSync(file) || !font.equals(readFileSync(file))) writeWhole(file, font);
    }
  },
};
