/*
 * Runs the screenshot tool as a command of its own and judges it as its caller would, by exit
 * status, output and the pictures it leaves in a temporary directory.
 */
import { spawnSync } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import sharp from 'sharp';
import { afterAll, expect, test } from 'vitest';

const out = mkdtempSync(join(tmpdir(), 'shots-'));
afterAll(() => rmSync(out, { recursive: true }));

/**
 * Waits until the tool has ended. The working directory is the root of the project, against which
 * the tool's path is resolved.
 */
const shot = (...args: string[]) =>
  spawnSync(process.execPath, ['--import', 'tsx', 'tools/shot/index.ts', '--out', out, ...args], {
    cwd: resolve(import.meta.dirname, '../..'),
    encoding: 'utf8',
  });

test('a panel is shown in the running game, also after a tap and on a tall phone, and nothing else is said', async () => {
  const { status, stdout, stderr } = shot('youjian', '--tap', '失物招领', '--each', '--size', '750x1624');
  const files = ['youjian-0.png', 'youjian.png'].map((file) => join(out, file));
  // Compared in one go, so that a failure also shows what the tool wrote to stderr. With --each
  // there is a picture from before the tap too, and it is named first.
  expect({ status, stderr, said: stdout.trim().split('\n') }).toEqual({ status: 0, stderr: '', said: files });
  expect(await sharp(files[1]).metadata()).toMatchObject({ width: 750, height: 1624 });
  // the letter is written on paper, which the list behind it is not
  const redOf = async (file: string) =>
    (await sharp(file).extract({ left: 300, top: 900, width: 1, height: 1 }).raw().toBuffer())[0]!;
  // The same point is dark in red before the tap and bright after it, so the tap has really opened
  // the letter.
  expect(await redOf(files[0]!)).toBeLessThan(128);
  expect(await redOf(files[1]!)).toBeGreaterThan(200);
});

test('an error in the game fails the picture', () => {
  const { status, stderr } = shot('IntroPanel', '--call', 'showIntro(987654)');
  expect(stderr).toContain('987654');
  expect(status).toBe(1);
});
