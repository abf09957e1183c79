/*
 * Runs `testsFor` on the repository's real files, so moving or renaming a module or a test can
 * change the results.
 */
import { expect, test } from 'vitest';
import { testsFor } from './check.mjs';

test.each([
  ['PendingRequests', ['RenderProxy', 'recharge']],
  ['MailItem', ['mail']],
  ['NetConnectLeader', ['NetConnectLeader', 'connection']],
  ['sales', ['clan']],
  ['growthRules', ['equip', 'growthGift']],
  ['paint', ['Label']],
  ['PanshengRwdCell', ['newSer']],
])('who has changed %s gets the tests that would find a fault in it', (module, tests) => {
  // Paths are cut to bare names, such as tests/world/hosted.test.ts to hosted; further tests may
  // be found besides those listed.
  const found = testsFor([module]).map((file) => /(\w+)\.test\.ts$/.exec(file)?.[1]);
  expect(found).toEqual(expect.arrayContaining(tests));
});

test('a word stands for every path that has it, and an option for itself', () => {
  expect(testsFor(['mail', '--bail=1'])).toEqual(['mail', '--bail=1']);
});
