import { createHash, type Hash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';

const MENTIONED = /from '(\.[^']+)'|import '(\.[^']+)'|new URL\('([^']+)', import\.meta\.url\)/g;

function read(file: string, seen: Set<string>, hash: Hash): void {
  if (seen.has(file) || !existsSync(file)) return;
  seen.add(file);
  if (statSync(file).isDirectory()) {
    for (const name of readdirSync(file).sort()) read(join(file, name), seen, hash);
    return;
  }
  const text = readFileSync(file, 'utf8');
  hash.update(text);
  if (!/\.ts$/.test(file)) return;
  for (const [, from, plain, url] of text.matchAll(MENTIONED)) {
    read(resolve(dirname(file), from ?? plain ?? url!), seen, hash);
  }
}

/** The state of a recipe: its own text and that of every file which it imports or reads, however far away. */
export function stateOf(file: string): string {
  const hash = createHash('sha1');
  read(file, new Set(), hash);
  return hash.digest('hex');
}
