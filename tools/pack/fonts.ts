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

/** Where our own words stand, and those of them that are read up to the first look at the city: as titles, and in all. */
const WORDS = ['world/tables', 'world/server', 'src'];
const FIRST_TITLES = ['bootstrap', 'login', 'createRole'].map((name) => `src/gamePlay/ui/${name}`);
const FIRST_WORDS = [
  ...FIRST_TITLES,
  'src/gamePlay/ui/funEntrance',
  'src/game/kyr',
  'src/game/resource/loader',
  'src/pf',
  'world/server/web',
];

type Place = Pick<Pack, 'root' | 'cache'>;

const ASCII = Array.from({ length: 95 }, (_, i) => String.fromCharCode(32 + i));

/** Generated files hold names of columns, which nobody reads on the screen. */
function* sources(root: string, folders: string[]): Generator<string> {
  for (const folder of folders.map((name) => join(root, name)).filter(existsSync)) {
    for (const name of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
      if (/\.(csv|tsv|ts|xml|json)$/.test(name) && !/\.test\.ts$|\bgenerated\b/.test(name)) yield join(folder, name);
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

/**
 * The fonts of a build. A first visit waits for "textFirst" and "titleFirst"; "text" follows when the login stands and "title"
 * behind it, and "textWhole" comes when a player writes any other sign. Cutting takes seconds, and would be due again with
 * each new sign: so only a build does it.
 */
export async function cutFonts(place: Place): Promise<Record<string, Buffer>> {
  const ours = signsIn(place.root, WORDS);
  const first = signsIn(place.root, FIRST_WORDS);
  const all = (create(readFileSync(join(place.root, TEXT))) as Font).characterSet.map((code) =>
    String.fromCodePoint(code),
  );
  const without = (signs: Iterable<string>, others: string) =>
    Array.from(signs)
      .filter((sign) => !others.includes(sign))
      .join('');
  return {
    textFirst: await cut(place, TEXT, first),
    text: await cut(place, TEXT, without(ours, first)),
    textWhole: await cut(place, TEXT, without(all, ours)),
    titleFirst: await cut(place, TITLE, signsIn(place.root, FIRST_TITLES)),
    title: await cut(place, TITLE, ours),
  };
}

/** On one's own machine weight is no matter: the faces are whole from the start. */
export const step: PackStep = {
  name: 'fonts',
  inputs: ['package-lock.json'],

  async run(pack) {
    const faces = { textFirst: TEXT, text: TEXT, textWhole: TEXT, titleFirst: TITLE, title: TITLE };
    for (const [name, face] of Object.entries(faces)) {
      writeWhole(join(pack.res, `font/${name}.woff2`), readFileSync(join(pack.root, face)));
    }
  },
};
