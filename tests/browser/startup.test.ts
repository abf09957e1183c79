import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { type Browser, chromium, type Page } from 'playwright-core';
import { build } from 'vite';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { findChromium } from '../../tools/chromium.mjs';
import { createWorld, type World } from '../../world/server/index.ts';

/** The client as it is shipped, in a browser that has to draw by itself. */
let site: string;
let browser: Browser;
let world: World;

beforeAll(async () => {
  site = await mkdtemp(join(tmpdir(), 'client-'));
  const root = resolve(import.meta.dirname, '../..');
  await build({ root, logLevel: 'error', build: { outDir: site, chunkSizeWarningLimit: 5000 } });
  world = await createWorld({ site });
  browser = await chromium.launch({
    executablePath: findChromium(),
    args: ['--use-gl=angle', '--use-angle=swiftshader', '--enable-unsafe-swiftshader'],
  });
}, 60_000);

afterAll(async () => {
  await browser?.close();
  await world?.close();
  await rm(site, { recursive: true, force: true });
});

async function open(): Promise<{ page: Page; complaints: string[] }> {
  const page = await browser.newPage({ viewport: { width: 375, height: 667 } });
  const complaints: string[] = [];
  page.on('console', (message) => {
    if (['error', 'warning'].includes(message.type())) complaints.push(message.text());
  });
  page.on('pageerror', (error) => complaints.push(String(error)));
  await page.goto(world.url);
  return { page, complaints };
}

const happens = (event: string) => world.statistics.some((milestone) => milestone.event === event);

test('the page loads the game up to its login, and finds nothing to complain about', async () => {
  const { page, complaints } = await open();
  await expect.poll(() => happens('14'), { timeout: 60_000 }).toBe(true);
  expect(complaints).toEqual([]);
  await page.close();
}, 90_000);
