/*
 * Plays the beginning of the game on the build as a new player would, by looking for something to
 * tap and tapping it until the world counts enough heroes and won battles. `look` runs within the
 * page and finds the target, the test clicks there, and the progress is read straight from the
 * world's players. Nothing prescribes the steps; the order of `WANTED` settles what comes first.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Browser, chromium } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Point, Sprite } from '#engine';
import { launchOptions } from '../../tools/browser/chromium.mjs';
import { buildSite } from '../../tools/build.ts';
import { clearedOf } from '../../world/server/game/campaign.ts';
import { heroesOf } from '../../world/server/game/card/index.ts';
import { createWorld, type World } from '../../world/server/index.ts';
import { openTab, SCALE, screenOf } from './tab.ts';

const COMPANIONS = 3;
/** What he taps when he sees it, the most urgent first: the names of controls, or their texts. */
const WANTED = [
  'dengjitisheng',
  'zhandou2',
  'guideHand',
  '点击任意区域继续',
  '确 定',
  '确定',
  '开启旅程',
  '点 击 任 意 区 域 跳 过',
  '开始游戏',
];
const GLANCE = 700;
/**
 * Serves for the test as well as for the polling inside it.
 */
const PATIENCE = 600_000;

let folder: string;
let world: World;
let browser: Browser;

beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'evening-'));
  await buildSite(folder);
  world = await createWorld({
    site: folder,
    res: join(folder, 'res'),
    args: { noAutoEnter: 'true', hideNotice: 'true' },
  });
  browser = await chromium.launch(launchOptions);
});

afterAll(async () => {
  await browser?.close();
  await world?.close();
  await rm(folder, { recursive: true, force: true });
});

/** The player's eyes, within the page. The build has no names left, so the stage is looked for among all that it exports. */
async function look(wanted: string[]): Promise<Point | undefined> {
  // Hides the `import()` from the test runner, which would rewrite it into something that the page
  // doesn't know.
  const load = new Function('file', 'return import(file)') as (file: string) => Promise<object>;
  const files = performance.getEntriesByType('resource').filter(({ name }) => /\/assets\/.*\.js$/.test(name));
  const exported = (await Promise.all(files.map(({ name }) => load(name)))).flatMap(Object.values);
  const nodes: (Sprite & { text?: string })[] = exported.filter((one) => one?.displayed && one.parent === null);
  // Children are appended to the list being walked, so whole branches are searched, except those
  // below a hidden or fully transparent node.
  for (const node of nodes) nodes.push(...node.children.filter(({ visible, alpha }) => visible && alpha > 0));
  const [node] = wanted.flatMap((target) => nodes.filter(({ name, text }) => name === target || text === target));
  // The hand's target is at its corner 0, 0, not in its middle.
  const share = node?.name === 'guideHand' ? 0 : 0.5;
  return node?.toGlobal({ x: node.width * share, y: node.height * share });
}

test('on the build, a new player taps his way from the login through a summon to a won battle', {
  timeout: PATIENCE,
}, async () => {
  const { page, complaints } = await openTab(browser, { viewport: screenOf(1334) });
  await page.goto(world.url, { timeout: 0 });

  const progress = async () => {
    const point = await page.evaluate(look, WANTED);
    // The stage counts in units of the design, the mouse in pixels of the page, hence the factor.
    // With nothing to tap, this round just waits.
    if (point) await page.mouse.click(point.x * SCALE, point.y * SCALE);
    const player = [...world.game.players.values()].find(({ entered }) => entered);
    return { heroes: player && heroesOf(player).length, cleared: player && clearedOf(player), complaints };
  };
  // the second battle is the one that the summoned hero fights in
  await expect
    .poll(progress, { interval: GLANCE, timeout: PATIENCE })
    .toEqual({ heroes: COMPANIONS + 1, cleared: 2, complaints: [] });
});
