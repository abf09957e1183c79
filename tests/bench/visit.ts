import { resolve } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { chromium, type Page } from 'playwright-core';
import type { Place } from '#game/resource/loader/journey';
import { launchOptions } from '../../tools/browser/chromium.mjs';
import { buildSite } from '../../tools/build.ts';
import { createWorld, type World } from '../../world/server/index.ts';
import { aheadOf } from '../browser/ahead.ts';
import type { BenchRow } from './row.ts';

const ROOT = resolve(import.meta.dirname, '../..');
const SITE = resolve(ROOT, 'out/cache/site');
/** After so many ms without another file everything has come. */
const QUIET = 3000;
const PATIENCE = 180_000;

/** The files that a page has loaded, by address and weight as it came over the line. */
type Files = Map<string, number>;

/** Waits until the player is somewhere, tapping a place of the screen if that leads there. */
async function until(page: Page, reached: () => unknown, place?: [x: number, y: number]): Promise<void> {
  for (let waited = 0; !reached(); waited += 500) {
    if (waited > PATIENCE) throw new Error('the visit got stuck');
    if (place) await page.mouse.click(...place);
    await setTimeout(500);
  }
}

/** All that has come, but for what he sees only from a place on. */
async function settle(files: Files, next: Place): Promise<Files> {
  for (let before = -1; before !== files.size; await setTimeout(QUIET)) before = files.size;
  const isAhead = aheadOf(next);
  return new Map([...files].filter(([path]) => !isAhead(path)));
}

/** A new player's way into the game: what has been loaded when the login screen stands, and when the city does. */
async function visit(world: World): Promise<{ login: Files; home: Files }> {
  const browser = await chromium.launch(launchOptions);
  const page = await browser.newPage({ viewport: { width: 750, height: 1334 } });
  const files: Files = new Map();
  page.on('requestfinished', async (request) => {
    const { pathname } = new URL(request.url());
    if (!/^\/(res\/|assets\/|host\.js|$)/.test(pathname)) return;
    const add = (weight: number) => files.set(pathname, (files.get(pathname) ?? 0) + weight);
    add(0);
    // a file that is asked for again comes out of the browser's cache, which gives it less than no weight
    add(Math.max(0, (await request.sizes()).responseBodySize));
  });
  const counted = (event: string) => world.statistics.some((milestone) => milestone.event === event);
  const asked = (path: string) => world.faults.asked.includes(path);
  await page.goto(world.url);
  await until(page, () => asked('/res/effect/9001/9001.webp'));
  const login = await settle(files, 'story');
  await until(page, () => asked('/api/verification/is_checkstate.php'), [375, 1142]);
  await until(page, () => counted('9'), [375, 600]);
  await until(page, () => [...world.game.players.values()].some((player) => player.entered), [375, 1174]);
  const home = await settle(files, 'hunt');
  await browser.close();
  return { login, home };
}

let measured: ReturnType<typeof visit> | undefined;

function measure(): ReturnType<typeof visit> {
  measured ??= (async () => {
    await buildSite(SITE);
    const args = { noAutoEnter: 'true', hideNotice: 'true' };
    const world = await createWorld({ site: SITE, res: resolve(SITE, 'res'), args });
    return visit(world).finally(() => world.close());
  })();
  return measured;
}

function row(name: string, until: 'login' | 'home', mostFiles: number, megabytes: number): BenchRow {
  return {
    name: `what a first visit loads up to ${name}, compressed`,
    goal: `at most ${megabytes} MB in ${mostFiles} files`,
    async run() {
      const files = (await measure())[until];
      const value = [...files.values()].reduce((sum, weight) => sum + weight, 0);
      const text = `${(value / 1e6).toFixed(2)} MB in ${files.size} files`;
      return { value, text, ok: value <= megabytes * 1e6 && files.size <= mostFiles };
    },
  };
}

export const rows: BenchRow[] = [row('the login screen', 'login', 50, 2.5), row('the city', 'home', 100, 6)];
