import { existsSync, readdirSync, readFileSync, renameSync } from 'node:fs';
import { basename, dirname, extname } from 'node:path';

const codeOf = (sign: string) => sign.charCodeAt(0);
const [QUOTE, BACKSLASH, COMMA, NEWLINE] = ['"', '\\', ',', '\n'].map(codeOf);
const [OPENING, CLOSING] = [['{', '['].map(codeOf), ['}', ']'].map(codeOf)];

/** Where the players were before there were databases. */
export const oldOf = (file: string) => `${file.slice(0, -extname(file).length)}.json`;

/** It stays beside the save, by a name that tells what has become of it. */
export function setOldAside(file: string, log: (text: string) => void): void {
  const old = oldOf(file);
  if (!existsSync(old)) return;
  let number = 1;
  while (existsSync(`${file}.taken-over-${number}.json`)) number++;
  renameSync(old, `${file}.taken-over-${number}.json`);
  log(`Players are kept in ${file} from now on. ${old} is now ${basename(file)}.taken-over-${number}.json.`);
}

/**
 * What a world has kept before saves were databases, as keys and records. Each line of such a file is a record of records;
 * later ones take the place of earlier ones. It may be too long for one text, so it is taken apart as bytes.
 */
export function* readOldSave(file: string): Generator<[key: string, record: unknown]> {
  if (!existsSync(file)) {
    const aside = readdirSync(dirname(file)).find((name) => name.startsWith(`${basename(file)}.damaged-`));
    if (!aside) return;
    throw new Error(
      `An earlier world has set its players aside as ${aside}. Name that ${basename(file)}, or remove it`,
    );
  }
  const bytes = readFileSync(file);
  for (let [line, from] = [1, 0]; line === 1 || from < bytes.length; line++) {
    const end = bytes.indexOf(NEWLINE!, from);
    // nobody was told of a turn that wasn't written to its end
    if (end < 0 && line > 1) return;
    const to = end < 0 ? bytes.length : end;
    try {
      for (const [key, record] of recordsIn(bytes.subarray(from, to))) {
        // the first saves had all roles in one record, which grew with each of them
        if (key === 'roles') for (const role of (record ?? []) as { id: unknown }[]) yield [`roles.${role.id}`, role];
        else yield [key, record];
      }
    } catch (error) {
      throw error instanceof SyntaxError ? new Error(`${file} is damaged in line ${line}`) : error;
    }
    from = to + 1;
  }
}

function* recordsIn(line: Buffer): Generator<[key: string, record: unknown]> {
  let [depth, from, isText] = [0, 1, false];
  if (line[0] !== OPENING[0]) throw new SyntaxError();
  for (let at = 0; at < line.length; at++) {
    const byte = line[at]!;
    if (isText) {
      if (byte === BACKSLASH) at++;
      else isText = byte !== QUOTE;
      continue;
    }
    if (byte === QUOTE) isText = true;
    else if (OPENING.includes(byte)) depth++;
    else if (CLOSING.includes(byte)) depth--;
    const isEnd = byte === COMMA ? depth === 1 : depth === 0;
    if (!isEnd) continue;
    yield* Object.entries(JSON.parse(`{${line.toString('utf8', from, at)}}`));
    from = at + 1;
  }
  if (from !== line.length) throw new SyntaxError();
}
