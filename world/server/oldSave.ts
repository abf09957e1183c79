import { existsSync, readdirSync, readFileSync, renameSync } from 'node:fs';
import { basename, dirname, extname } from 'node:path';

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
 * later ones take the place of earlier ones.
 */
export function* readOldSave(file: string): Generator<[key: string, record: unknown]> {
  if (!existsSync(file)) {
    const aside = readdirSync(dirname(file)).find((name) => name.startsWith(`${basename(file)}.damaged-`));
    if (!aside) return;
    throw new Error(
      `An earlier world has set its players aside as ${aside}. Name that ${basename(file)}, or remove it`,
    );
  }
  const lines = readFileSync(file, 'utf8').split('\n');
  // nobody was told of a turn that wasn't written to its end
  if (lines.length > 1) lines.pop();
  for (const [i, line] of lines.entries()) {
    for (const [key, record] of Object.entries(recordsIn(line, `${file} is damaged in line ${i + 1}`))) {
      // the first saves had all roles in one record, which grew with each of them
      if (key === 'roles') for (const role of (record ?? []) as { id: unknown }[]) yield [`roles.${role.id}`, role];
      else yield [key, record];
    }
  }
}

function recordsIn(line: string, damage: string): object {
  try {
    if (line.startsWith('{')) return JSON.parse(line);
  } catch {}
  throw new Error(damage);
}
