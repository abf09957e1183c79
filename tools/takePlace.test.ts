/*
 * Puts three builds in place one after another in a temporary folder, with file times of days 1,
 * 10 and 40, and checks what remains of the earlier ones.
 */
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, utimesSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { takePlace } from './takePlace.ts';

const ATLASES = 'res/res/atlas/ui';

test('a build takes the place of the last one, whose program and atlases stay for a week for those who have its page open', () => {
  const folder = mkdtempSync(join(tmpdir(), 'place-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const [made, place] = ['site.new', 'site'].map((name) => join(folder, name)) as [string, string];
  const builds = [1, 10, 40].map((day) => {
    for (const name of ['assets', ATLASES]) mkdirSync(join(made, name), { recursive: true });
    for (const name of ['index.html', 'assets/same.js', `assets/${day}.js`, `${ATLASES}/shop.${day}.webp`]) {
      writeFileSync(join(made, name), `of day ${day}`);
      // utimesSync counts in seconds, and takePlace judges age by these times.
      utimesSync(join(made, name), day * 86_400, day * 86_400);
    }
    takePlace(made, place);
    return readdirSync(join(place, 'assets'));
  });
  // The week is counted back from the index.html being replaced: on day 40 that is day 10, so the
  // limit is day 3, and 1.js goes while 10.js stays.
  expect(builds).toEqual([
    ['1.js', 'same.js'],
    ['1.js', '10.js', 'same.js'],
    ['10.js', '40.js', 'same.js'],
  ]);
  // A file that the new build has too isn't overwritten by the earlier one.
  expect(readFileSync(join(place, 'assets/same.js'), 'utf8')).toBe('of day 40');
  expect(readdirSync(join(place, ATLASES))).toEqual(['shop.10.webp', 'shop.40.webp']);
  expect(readdirSync(folder)).toEqual(['site']);
});
