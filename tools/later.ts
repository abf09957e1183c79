// Lists what waits for features that aren't built yet. `npm run later -- shop tips` keeps to names that hold these words.
import { readdirSync, readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { gameSources } from './pack/classes.ts';

const ROOT = resolve(import.meta.dirname, '..');
const WORLD = 'world/server';
/** A call that isn't a method of something else, nor an example in a comment. */
const CALL = /^(?! *(?:\*|\/\/)).*?(?<![.\w])later(?:\.tap)?\(\s*'\w+'.*/gm;
const NAME = /(?<![.\w])later(?:\.tap)?\(\s*'(\w+)'/g;

const words = process.argv.slice(2).map((word) => word.toLowerCase());
const places = new Map<string, string[]>();
const worldSources = readdirSync(join(ROOT, WORLD), { recursive: true, encoding: 'utf8' })
  .filter((name) => name.endsWith('.ts'))
  .map((name) => `${WORLD}/${name}`);
for (const file of [...gameSources(ROOT), ...worldSources]) {
  const text = readFileSync(join(ROOT, file), 'utf8');
  for (const { 0: call, index } of text.matchAll(CALL)) {
    const place = `  ${file}:${text.slice(0, index).split('\n').length}  ${call.trim().replace(/\s+/g, ' ')}`;
    for (const [, name] of call.matchAll(NAME)) places.set(name!, [...(places.get(name!) ?? []), place]);
  }
}
const names = [...places.keys()].filter(
  (name) => !words.length || words.some((word) => name.toLowerCase().includes(word)),
);
for (const name of names.sort((a, b) => a.localeCompare(b))) console.log([name, ...places.get(name)!].join('\n'));
if (!names.length) console.log('Nothing waits.');
