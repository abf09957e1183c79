/*
 * Builds the client for production and takes it from the first request to a player in the game,
 * against a world in this process. open() gives each test a fresh page and collects its errors,
 * warnings and file sizes. tapUntil() then goes from screen to screen, using what the server has
 * seen as the sign that a tap has worked. The world is shared, so what it recorded for one test is
 * still there in the next.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { type Browser, chromium, type Page } from 'playwright-core';
import { build } from 'vite';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { launchOptions } from '../../tools/chromium.mjs';
import { createWorld, type World } from '../../world/server/index.ts';

/** The client as it is shipped, in a browser that has to draw by itself. */
let site: string;
let browser: Browser;
let world: World;

beforeAll(async () => {
  site = await mkdtemp(join(tmpdir(), 'client-'));
  const root = resolve(import.meta.dirname, '../..');
  await build({ root, logLevel: 'error', build: { outDir: site, chunkSizeWarningLimit: 5000 } });
  world = await createWorld({ site, args: { noAutoEnter: 'true', hideNotice: 'true' } });
  browser = await chromium.launch(launchOptions);
});

afterAll(async () => {
  // The browser goes first, then the world that serves it, and last the directory that the world
  // serves from.
  await browser?.close();
  await world?.close();
  await rm(site, { recursive: true, force: true });
});

async function open(): Promise<{ page: Page; complaints: string[]; weights: number[] }> {
  // A page made by the browser itself has its own context, so nothing is cached or stored from an
  // earlier visit.
  const page = await browser.newPage({ viewport: { width: 375, height: 667 } });
  const weights: number[] = [];
  page.on('requestfinished', async (request) => {
    // Counts the page itself, at "/", and what lies under res/ and assets/, but no calls to the
    // server such as those under /api/.
    const isFile = /^\/(res\/|assets\/|$)/.test(new URL(request.url()).pathname);
    if (isFile) weights.push((await request.sizes()).responseBodySize);
  });
  const complaints: string[] = [];
  page.on('console', (message) => {
    if (['error', 'warning'].includes(message.type())) complaints.push(message.text());
  });
  page.on('pageerror', (error) => complaints.push(String(error)));
  // The listeners above have to be in place by now, or the first files and complaints would be
  // missed.
  await page.goto(world.url);
  return { page, complaints, weights };
}

const happens = (event: string) => world.statistics.some((milestone) => milestone.event === event);

/** Taps a place of the screen, 750 wide and 1334 high, until that has led to something. */
async function tapUntil(page: Page, [x, y]: [number, number], reached: () => unknown): Promise<void> {
  const tap = async () => {
    // Asked before the tap as well, so that a step which has succeeded meanwhile doesn't get
    // another tap that would land on the next screen.
    if (!reached()) await page.mouse.click(x / 2, y / 2);
    return Boolean(reached());
  };
  await expect.poll(tap, { interval: 300 }).toBe(true);
}

test('the page loads the game up to its login, and finds nothing to complain about', async () => {
  const { page, complaints } = await open();
  await expect.poll(() => happens('14')).toBe(true);
  expect(complaints).toEqual([]);
  await page.close();
});

test('a new player makes a role, enters, and is back after a reload; the first visit is light', async () => {
  // Emptied in place, because the world keeps writing to these same arrays. With the entries of
  // the test before, the polls below would be satisfied at once.
  world.statistics.length = 0;
  world.faults.asked.length = 0;
  const { page, complaints, weights } = await open();
  const start: [number, number] = [375, 1142];
  const entered = () => [...world.game.players.values()].find((player) => player.entered);
  const asked = (path: string) => world.faults.asked.includes(path);
  // the last picture of the login screen
  await expect.poll(() => asked('/res/effect/9001/9001.webp')).toBe(true);
  // Summed before the first tap, so it is the login screen that has to keep within 50 files and
  // 3,000,000 bytes.
  const total = weights.reduce((sum, weight) => sum + weight, 0);
  expect([weights.length <= 50, total <= 3_000_000], `${weights.length} files, ${total} bytes`).toEqual([true, true]);

  await tapUntil(page, start, () => asked('/api/verification/is_checkstate.php'));
  await tapUntil(page, [375, 600], () => happens('9'));
  await tapUntil(page, [375, 1174], entered);
  const { role } = entered()!;

  await page.reload();
  // The old connection has to be gone first: while the player still counts as entered, tapUntil()
  // would return without a tap.
  await expect.poll(entered).toBeUndefined();
  await tapUntil(page, start, entered);
  // The same role as before, reached by the start button alone, so no second one was made.
  expect(entered()!.role).toBe(role);
  expect(complaints).toEqual([]);
  await page.close();
});
