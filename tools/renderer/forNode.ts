import { existsSync, readFileSync, renameSync } from 'node:fs';
import { resolve } from 'node:path';
import { buildSync } from 'esbuild';

const ROOT = resolve(import.meta.dirname, '../..');

/**
 * The renderer as one file for Node, made when it is missing. From its package it takes half a second to load, and fails
 * where there is no `navigator`.
 */
export function pixiForNode(): string {
  const { version } = JSON.parse(readFileSync(resolve(ROOT, 'node_modules/pixi.js/package.json'), 'utf8'));
  const file = resolve(ROOT, `out/cache/pixi-${version}-node.mjs`);
  if (existsSync(file)) return file;
  const unfinished = `${file}.${process.pid}`;
  buildSync({
    stdin: { contents: "export * from 'pixi.js'", resolveDir: ROOT },
    outfile: unfinished,
    bundle: true,
    format: 'esm',
    minifySyntax: true,
    minifyWhitespace: true,
    // it would get ready to part texts into signs, which takes a tenth of a second; our texts do that themselves
    banner: {
      js: "globalThis.navigator ??= { userAgent: 'node' }; const parting = Intl.Segmenter; Intl.Segmenter = null;",
    },
    footer: { js: 'Intl.Segmenter = parting;' },
  });
  renameSync(unfinished, file);
  return file;
}
