import { createHash } from 'node:crypto';
import { copyFileSync, existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import subsetFont from 'subset-font';
import type { PackStep } from './step.ts';

const PACKAGES = 'node_modules/@fontsource';
export const TEXT = `${PACKAGES}/noto-sans-sc/files/noto-sans-sc-chinese-simplified-500-normal.woff2`;
export const TITLE = `${PACKAGES}/noto-serif-sc/files/noto-serif-sc-chinese-simplified-900-normal.woff2`;

/** Where our own words stand. */
const WORDS = ['world/tables', 'world/server', 'src'];

function* sources(root: string): Generator<string> {
  for (const folder of WORDS.map((name) => join(root, name)).filter(existsSync)) {
    for (const name of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
      if (/\.(csv|tsv|ts|xml|json)$/.test(name)) yield join(folder, name);
    }
  }
}

/** The text face shows whatever players write; the title face only has the signs of our own words. */
export const step: PackStep = {
  name: 'fonts',
  inputs: WORDS,

  async run(pack) {
    const signs = new Set(Array.from({ length: 95 }, (_, i) => String.fromCharCode(32 + i)));
    for (const file of sources(pack.root)) for (const sign of readFileSync(file, 'utf8')) signs.add(sign);
    const text = [...signs].sort().join('');
    const kept = join(pack.cache, `title-${createHash('sha1').update(text).digest('hex')}.woff2`);
    if (!existsSync(kept)) {
      writeFileSync(kept, await subsetFont(readFileSync(join(pack.root, TITLE)), text, { targetFormat: 'woff2' }));
    }
    mkdirSync(join(pack.res, 'font'), { recursive: true });
    copyFileSync(join(pack.root, TEXT), join(pack.res, 'font/text.woff2'));
    copyFileSync(kept, join(pack.res, 'font/title.woff2'));
  },
};
