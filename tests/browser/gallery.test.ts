/*
 * Builds the gallery, opens it in a single tab and leads that tab through all its pages, tapping
 * and scrolling on each. As the tab is shared, each test starts from the page that the one before
 * it left open.
 */
import { readdirSync } from 'node:fs';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { basename, join, resolve } from 'node:path';
import { type Browser, chromium } from 'playwright-core';
import { build } from 'vite';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { launchOptions } from '../../tools/browser/chromium.mjs';
import { createWorld, type World } from '../../world/server/index.ts';
import { openTab, SCALE, screenOf, type Tab } from './tab.ts';

const ROOT = resolve(import.meta.dirname, '../..');
/**
 * Read as the module loads, because `test.each` needs the names before `beforeAll` runs.
 */
const PAGES = readdirSync(join(ROOT, 'tools/gallery/pages')).map((file) => basename(file, '.ts'));
/** Where a finger goes: everywhere but to the way back, in steps as large as a button. */
const TAPS = [140, 260, 480, 660, 840, 1020, 1200, 1300].flatMap((y) => [120, 380, 640].map((x) => [x, y] as const));

let site: string;
let world: World;
let browser: Browser;
let tab: Tab;

beforeAll(async () => {
  site = await mkdtemp(join(tmpdir(), 'gallery-'));
  const input = join(ROOT, 'tools/gallery/index.html');
  await build({
    root: ROOT,
    logLevel: 'error',
    build: { outDir: site, chunkSizeWarningLimit: 5000, rolldownOptions: { input } },
  });
  world = await createWorld({ site });
  browser = await chromium.launch(launchOptions);
  tab = await openTab(browser, { viewport: screenOf(1334), hasTouch: true });
  const { page } = tab;
  await page.goto(`${world.url}tools/gallery/index.html`, { timeout: 0 });
  // The title changes once the gallery's program runs; before that a new hash might find nobody
  // listening.
  await page.waitForFunction(() => document.title !== 'Gallery', undefined, { timeout: 0 });
});

afterAll(async () => {
  await browser?.close();
  await world?.close();
  await rm(site, { recursive: true, force: true });
});

test.each(PAGES)('%s opens, bears taps all over, and finds nothing to complain about', async (name) => {
  const { page, complaints } = tab;
  // Changing the hash doesn't reload the page, so a new title is the sign that the next page has
  // opened.
  const before = await page.title();
  await page.evaluate((hash) => {
    location.hash = hash;
  }, name);
  await expect.poll(() => page.title()).not.toBe(before);
  for (const [x, y] of TAPS) await page.touchscreen.tap(x * SCALE, y * SCALE);
  await page.mouse.move(380 * SCALE, 1000 * SCALE);
  await page.mouse.wheel(0, 900);
  await page.waitForTimeout(500);
  // The 24 taps must not have led away from the page.
  expect(await page.evaluate(() => location.hash)).toBe(`#${name}`);
  // `splice(0)` also empties the shared list, so a complaint isn't held against the pages that
  // follow.
  expect(complaints.splice(0)).toEqual([]);
});
