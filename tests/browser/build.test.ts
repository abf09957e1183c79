/*
 * Drives the shipped client in Chromium against a running world, and judges it mostly by what the
 * world has noted: the files asked for, the milestones counted and the players who entered. One
 * build and one browser serve all tests, while `restart` replaces the world, so helpers read the
 * variable `world` anew at each call instead of keeping its value. Players outlive a restart in a
 * database beside the site. Some tests add folders to the site, which stay there for those that
 * follow.
 */
import { cp, mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Browser, type BrowserContextOptions, chromium } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Point, Sprite } from '#engine';
import { ChatType } from '#features/chat/ChatCmd';
import { launchOptions } from '../../tools/browser/chromium.mjs';
import { buildSite, type SubPack } from '../../tools/build.ts';
import { clearedOf } from '../../world/server/game/campaign.ts';
import { heroesOf } from '../../world/server/game/card/index.ts';
import { say } from '../../world/server/game/chat/lines.ts';
import { createWorld, type World } from '../../world/server/index.ts';
import { aheadOf } from './ahead.ts';
import { openTab, SCALE, screenOf } from './tab.ts';

/** The client as it is shipped, in a browser that has to draw by itself. */
let folder: string;
let site: string;
/**
 * What the build tells of the separately loaded program; its `gamePlayVer` is part of that file's
 * name, and a host script has to pass it on.
 */
let subPack: SubPack;
let browser: Browser;
let world: World;

// The order matters: the world serves the built site, and `restart` needs both `folder` and `site`
// to be set.
beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'client-'));
  site = join(folder, 'site');
  subPack = await buildSite(site);
  await restart();
  browser = await chromium.launch(launchOptions);
});

/** The world goes down, and comes back at the same address with all that it knew. */
async function restart({ guide = '' } = {}): Promise<void> {
  // At the first call there is no world yet, and the port stays undefined. Later the old port is
  // read before closing, so that an open page can reload from the same address.
  const port = world && Number(new URL(world.url).port);
  // Closed before the next one is made, since that takes over both the port and the file of
  // players.
  await world?.close();
  const args = { noAutoEnter: 'true', hideNotice: 'true', guide };
  world = await createWorld({ site, res: join(site, 'res'), port, args, save: join(folder, 'players.db') });
}

afterAll(async () => {
  // Either may be undefined if the preparation failed half-way; the folder is removed all the
  // same.
  await browser?.close();
  await world?.close();
  await rm(folder, { recursive: true, force: true });
});

/** Whose screen it is, and how it is tapped. */
const DESKTOP = { viewport: screenOf(1334) };
/**
 * `hasTouch` also makes `tapUntil` use the touchscreen instead of the mouse.
 */
const PHONE = { viewport: screenOf(1624), deviceScaleFactor: 2, isMobile: true, hasTouch: true };

async function open(device: BrowserContextOptions, path = '') {
  const { page, complaints } = await openTab(browser, device);
  const weights: number[] = [];
  const isAhead = aheadOf('story');
  page.on('requestfinished', async (request) => {
    const { pathname } = new URL(request.url());
    // Counts the page itself, its resources and its programs: `/` and `/res/a.webp` count,
    // `/args.json` doesn't. What is loaded ahead for the story is left out, as the login doesn't
    // need it.
    const isFile = /^\/(res\/|assets\/|$)/.test(pathname) && !isAhead(pathname);
    // a page that is being closed tells no more
    const sizes = isFile ? await request.sizes().catch(() => undefined) : undefined;
    if (sizes) weights.push(sizes.responseBodySize);
  });
  // `path` comes without a leading slash, because the world's url ends in one. A timeout of 0
  // lifts Playwright's own limit, so that of the test applies.
  await page.goto(world.url + path, { timeout: 0 });

  /** Taps the middle of the screen, so far above its foot in the design's units, until that has led to something. */
  const tapUntil = (reached: () => unknown, foot: number) => {
    const { width, height } = device.viewport!;
    // Measured from the foot, so the same number hits the same button on screens of different
    // height.
    const [x, y] = [width / 2, height - foot * SCALE];
    const tap = async () => {
      // Looks before it taps: a tap too many would land on whatever has appeared since. The second
      // look lets a tap that worked at once end the polling.
      if (!reached()) await (device.hasTouch ? page.touchscreen.tap(x, y) : page.mouse.click(x, y));
      return Boolean(reached());
    };
    return expect.poll(tap, { interval: 700 }).toBe(true);
  };
  return { page, complaints, weights, tapUntil };
}

/** A milestone, by the number under which it is counted. */
const happens = (event: string) => world.statistics.some((milestone) => milestone.event === event);
const entered = () => [...world.game.players.values()].find((player) => player.entered);
const asked = (path: string) => world.faults.asked.includes(path);

test('the page loads the game up to its login, which is light, and finds nothing to complain about', async () => {
  const { page, complaints, weights } = await open(DESKTOP);
  // the last picture of the login screen
  await expect.poll(() => asked('/res/effect/9001/9001.webp')).toBe(true);
  const total = weights.reduce((sum, weight) => sum + weight, 0);
  // Compares both limits in one go, so that a failure names the number of files and the bytes
  // together.
  expect([weights.length <= 50, total <= 2_500_000], `${weights.length} files, ${total} bytes`).toEqual([true, true]);
  // The whole list is compared, so a second file from that folder fails the test, and so does
  // asking twice for this one.
  expect(world.faults.asked.filter((path) => path.includes('/protobuf/'))).toEqual(['/res/protobuf/protos.json']);
  expect(complaints).toEqual([]);
  await page.close();
});

test('a page whose program has not come says so, and a tap asks for it again', async () => {
  const { page } = await openTab(browser, DESKTOP);
  // `times: 1` aborts the first request alone; the one that follows the tap gets through.
  await page.route(/\/assets\/first/, (route) => route.abort(), { times: 1 });
  await page.goto(world.url, { timeout: 0 });
  await page.getByText('加载失败，点击屏幕重试').waitFor();
  await page.mouse.click(5, 5);
  // The test takes the removal of this element as the sign that the program has come.
  await page.waitForFunction(() => !document.getElementById('lantern'));
  await page.close();
});

test.each([
  ['in a window, by mouse', DESKTOP],
  ['on a tall phone, by touch', PHONE],
])('%s, a new player makes a role, enters, and is back after the world has been restarted', async (_, device) => {
  await restart();
  const { page, complaints, tapUntil } = await open(device);
  const start = 192;
  await expect.poll(() => asked('/res/effect/9001/9001.webp')).toBe(true);
  // The three milestones follow each other, each reached by tapping at another height: 192, 700
  // and then 160 units above the foot.
  await tapUntil(() => happens('3'), start);
  await tapUntil(() => happens('9'), 700);
  await tapUntil(() => happens('10'), 160);
  // the city appears with its music
  await expect.poll(() => asked('/res/sound/BG_zhucheng.mp3')).toBe(true);
  const { role } = entered()!;
  expect(complaints).toEqual([]);

  // The page is still open while its world goes; the reload works because the new world listens on
  // the same port.
  await restart();
  await page.reload();
  await tapUntil(() => happens('3'), start);
  await expect.poll(entered).toBeTruthy();
  // Compared by content, since the new world has made its own object from what was saved.
  expect(entered()!.role).toEqual(role);
  await page.close();
});

test('served as plain files under any path, with a host script of its own, it needs no file of the world', async () => {
  await restart();
  const copy = join(folder, 'copy');
  // By way of a copy outside the site, because Node refuses to copy a folder into one of its own
  // subfolders.
  await cp(site, copy, { recursive: true });
  await cp(copy, join(site, 'games/ours'), { recursive: true });
  // Later entries win: these replace what the world would pass by itself. `res/` is relative, so
  // resources are looked for beside this page and not at the root.
  const args = { ...world.launchArguments('berta'), res: 'res/', noAutoEnter: '', skipIS: 'true', autoCreate: 'true' };
  await writeFile(join(site, 'games/ours/host.js'), `gameArgs = ${JSON.stringify({ ...args, ...subPack })};`);

  const { page, complaints } = await open(DESKTOP, 'games/ours/index.html');
  // Nobody taps here: the account has to get in by the arguments alone.
  await expect.poll(() => entered()?.role.account).toBe('berta');
  await expect.poll(() => asked('/games/ours/res/effect/1201/1201.webp')).toBe(true);
  const programs = world.faults.asked.filter((path) => path.includes('/gamePlay'));
  // One program, asked for once, from the page's own folder and under the version that the build
  // gave.
  expect(programs).toEqual([`/games/ours/res/js/gamePlay${subPack.gamePlayVer}.js`]);
  // the rest of the font comes only for a sign that none of our own texts has
  expect(asked('/games/ours/res/font/textWhole.woff2')).toBe(false);
  say(entered()!, ChatType.WORLD, { szChatMsg: '蟾蜍' });
  await expect.poll(() => asked('/games/ours/res/font/textWhole.woff2')).toBe(true);
  // The pattern is tied to the start of the path, so `/games/ours/res/…` passes and `/res/…` would
  // be a file fetched from the root.
  expect(world.faults.asked.filter((path) => /^\/(res\/|assets\/|host\.js|args\.json)/.test(path))).toEqual([]);
  expect(complaints).toEqual([]);
  await page.close();
});

test('with its main file among the resources, no other code comes from there, and what comes later joins the same game', async () => {
  await restart();
  const args = { ...world.launchArguments('carla'), ...subPack, miniGame: '4', debug: 'true' };
  await mkdir(join(site, 'split'));
  // Just the programs and the page are copied; the resources stay at the root, which is why the
  // paths below begin with `/res/`.
  await cp(join(site, 'assets'), join(site, 'split/assets'), { recursive: true });
  await cp(join(site, 'index.html'), join(site, 'split/index.html'));
  await writeFile(join(site, 'split/host.js'), `gameArgs = ${JSON.stringify(args)};`);

  const { page, tapUntil } = await open(DESKTOP, 'split/index.html');
  await expect.poll(() => asked('/res/effect/9001/9001.webp')).toBe(true);
  await tapUntil(() => world.faults.asked.some((path) => /\/ui\/zhangjian\.\d+\.webp$/.test(path)), 192);
  // the add-on is made by the registry of the main file
  expect(await page.evaluate('typeof gameTools')).toBe('object');
  // Catches scripts below `/res/` and the game program wherever it is asked for, so that a second
  // copy would show in the list.
  const scripts = world.faults.asked.filter((path) => /^\/res\/.*\.js$|\/gamePlay/.test(path));
  expect(scripts).toEqual([`/res/js/gamePlay${subPack.gamePlayVer}.js`]);
  await page.close();
});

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

/** The player's eyes, within the page. The build has no names left, so the stage is looked for among all that it exports. */
async function look(wanted: string[]): Promise<Point | undefined> {
  // Made from a string because the test runner rewrites an `import()` that it sees, and its
  // replacement doesn't exist within the page. Importing an address again gives the module that
  // already runs there.
  const load = new Function('file', 'return import(file)') as (file: string) => Promise<object>;
  const files = performance.getEntriesByType('resource').filter(({ name }) => /\/assets\/.*\.js$/.test(name));
  const exported = (await Promise.all(files.map(({ name }) => load(name)))).flatMap(Object.values);
  const nodes: (Sprite & { text?: string })[] = exported.filter((one) => one?.displayed && one.parent === null);
  // The list grows while the loop walks it, so this goes through the whole tree level by level. A
  // hidden node isn't added, and thus nothing below it is either.
  for (const node of nodes) nodes.push(...node.children.filter(({ visible, alpha }) => visible && alpha > 0));
  // The order of `wanted` goes before that of the tree: with `guideHand` and `确定` both on the
  // screen, the hand is chosen.
  const [node] = wanted.flatMap((target) => nodes.filter(({ name, text }) => name === target || text === target));
  // The hand points with its upper left corner; anything else is tapped in its middle, a node of
  // 200 × 80 at 100, 40.
  const share = node?.name === 'guideHand' ? 0 : 0.5;
  return node?.toGlobal({ x: node.width * share, y: node.height * share });
}

test('a new player taps his way from the login through a summon to a won battle', { timeout: 600_000 }, async () => {
  await restart({ guide: 'true' });
  const { page, complaints } = await open(DESKTOP);

  // Taps at most once per call and then reports how far he is. Until he has entered, both numbers
  // are undefined and the polling goes on.
  const progress = async () => {
    const point = await page.evaluate(look, WANTED);
    if (point) await page.mouse.click(point.x * SCALE, point.y * SCALE);
    const player = entered();
    return { heroes: player && heroesOf(player).length, cleared: player && clearedOf(player), complaints };
  };
  // three companions and the summoned hero, who fights in the second battle
  await expect.poll(progress, { interval: 700, timeout: 600_000 }).toEqual({ heroes: 4, cleared: 2, complaints: [] });
});
