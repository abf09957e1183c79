import { mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { claim } from './claim.ts';

test('a save belongs to one world until that has closed, and the next one is told to whom', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'claim-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const save = join(folder, 'players.json');
  const release = await claim(save);
  await expect(claim(save, 0)).rejects.toThrow(`${save}. End it first: it is process ${process.pid}`);
  const next = claim(save);
  release();
  (await next)();
  expect(readdirSync(folder)).toEqual([]);
});
