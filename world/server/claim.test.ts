/*
 * Claims one save several times over in a folder of its own, to show who is refused, who waits and
 * who takes over.
 */
import { mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { claim } from './claim.ts';

test('a save belongs to one world until that has closed, also of two that begin at once after a crash', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'claim-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const save = join(folder, 'players.json');
  const release = await claim(save);
  await expect(claim(save, 0)).rejects.toThrow(`${save}. End it first: it is process ${process.pid}`);
  const next = claim(save);
  release();
  (await next)();
  expect(readdirSync(folder)).toEqual([]);

  // what a crash leaves
  writeFileSync(`${save}.socket`, '');
  // Nobody answers at a plain file, so it is removed and both try again. The loser then meets a
  // holder after 100 ms, which is past a patience of 0.
  const both = await Promise.allSettled([claim(save, 0), claim(save, 0)]);
  expect(both.filter(({ status }) => status === 'fulfilled')).toHaveLength(1);
  for (const one of both) if (one.status === 'fulfilled') one.value();
});
