import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, statSync } from 'node:fs';
import { join, relative, sep } from 'node:path';
import { deflateSync } from 'node:zlib';
import { writeWhole } from './writeWhole.ts';

/** Where the list lies among the resources, of which it names all others. */
const LIST = 'resCfg/resCfg';

/** A number that changes with the file. Clients keep what they loaded for as long as it stays the same. */
function versionByTime(file: string): number {
  const { size, mtimeMs } = statSync(file);
  return ((size * 31 + Math.floor(mtimeMs)) % 0x7fffffff) + 1;
}

/** Takes longer, and stays the same from build to build and from machine to machine. */
export function versionByContent(file: string): number {
  return (createHash('sha1').update(readFileSync(file)).digest().readUInt32BE() % 0x7fffffff) + 1;
}

function* filesBelow(folder: string): Generator<string> {
  for (const entry of readdirSync(folder, { withFileTypes: true })) {
    const path = join(folder, entry.name);
    if (entry.isDirectory()) yield* filesBelow(path);
    else yield path;
  }
}

const escapeXml = (text: string) => text.replace(/&/g, '&amp;').replace(/</g, '&lt;');

/**
 * Writes the list by which clients learn what has changed: a file of the same form as the other texts of the world. What
 * it leaves out they ask for anew each time. `lengths` are those of unpacked files that come pressed: they tell how far one is.
 */
export function listVersions(
  res: string,
  versionOf = versionByTime,
  isListed = (_path: string) => true,
  lengths: Record<string, number> = {},
): void {
  const entries: string[] = [];
  for (const file of filesBelow(res)) {
    const path = relative(res, file).split(sep).join('/');
    if (path === LIST || !isListed(path)) continue;
    const length = lengths[path] ? `<resLen>${lengths[path]}</resLen>` : '';
    entries.push(`<file><resPath>${escapeXml(path)}</resPath><resVer>${versionOf(file)}</resVer>${length}</file>`);
  }
  writeWhole(join(res, LIST), packText('resCfg', `<files>${entries.join('')}</files>`));
}

/** A text as clients expect it in a file: its name, its length and itself, deflated. */
function packText(name: string, text: string): Buffer {
  const title = Buffer.from(name);
  const content = Buffer.from(text);
  const head = Buffer.alloc(2 + title.length + 4);
  head.writeUInt16BE(title.length);
  title.copy(head, 2);
  head.writeInt32BE(content.length, 2 + title.length);
  return deflateSync(Buffer.concat([head, content]));
}
