/*
 * Runs two packers against one lock file that already names a dead process, and compares the order
 * of what they log.
 */
import { spawnSync } from 'node:child_process';
import { mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { expect, onTestFinished, test } from 'vitest';
import { alone } from './alone.ts';

test('packers take turns; neither one that has died nor one that fails keeps the others out', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'alone-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const lock = join(folder, 'lock');
  // `spawnSync` returns once the process has ended, so this number belongs to nobody that still
  // runs.
  writeFileSync(lock, String(spawnSync(process.execPath, ['-v']).pid));
  const log: string[] = [];
  const packer = (name: string) => {
    const work = async () => {
      log.push(`${name} begins`);
      await setTimeout(20);
      log.push(`${name} ends`);
      if (name === 'first') throw new Error('a typo');
    };
    return alone(lock, () => log.push(`${name} waits`), work);
  };
  // The first call removes the stale lock and begins its work before the second is even made,
  // which keeps the log's order fixed.
  const ends = await Promise.allSettled([packer('first'), packer('second')]);
  expect(ends.map(({ status }) => status)).toEqual(['rejected', 'fulfilled']);
  expect(log).toEqual(['first begins', 'second waits', 'first ends', 'second begins', 'second ends']);
  expect(readdirSync(folder)).toEqual([]);
});
