import { readFileSync } from 'node:fs';
import { join } from 'node:path';

/** By each name that was given up, what the thing is called now. */
export type GivenUp = ReadonlyMap<string, string>;

export const GIVEN_UP = 'world/tables/names.txt';

/** Reads the names that were given up. */
export function readGivenUp(root: string): GivenUp {
  const lines = readFileSync(join(root, GIVEN_UP), 'utf8').split('\n');
  return new Map(
    lines.filter((line) => line && !line.startsWith('#')).map((line) => line.split(' ') as [string, string]),
  );
}

/** What is to be said of the first such name in a text, if it has one. */
export function oldNameIn(text: string, givenUp: GivenUp): string | undefined {
  const old = [...givenUp.keys()].find((name) => text.includes(name));
  return old && `"${old}" is called "${givenUp.get(old)}" now`;
}
