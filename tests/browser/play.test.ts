/*
 * Plays the game from its sources in a real browser, against a world that runs in this same
 * process, so that the tests change the server's state by plain calls and read the effect in the
 * page. A Vite dev server hands out the client as middleware of that world. One page serves the
 * tests in turn: each waits for player() and then uses run() to add a module that puts what it
 * needs on globalThis. Such a module runs in its own time, so the tests poll for what it leaves
 * there.
 */
import { resolve } from 'node:path';
import { type Browser, chromium, type Page } from 'playwright-core';
import { createServer, type ViteDevServer } from 'vite';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Label } from '#engine';
import { launchOptions } from '../../tools/browser/chromium.mjs';
import { give, pay } from '../../world/server/game/kit/index.ts';
import { setVip } from '../../world/server/game/role.ts';
import { createWorld, type World } from '../../world/server/index.ts';
import { openTab, SCALE, screenOf } from './tab.ts';

const GOLD = 1;
const TICKET = 320001;
const CHEST = 310001;

/** Within the page. */
declare global {
  // Declared with var, because let and const would not make them properties of globalThis, where
  // the tests look for them.
  var city: import('#ui/zhujiemian3UI').zhujiemian3UI;
  var purse: import('../panels/purse.ts').Purse;
  var inn: typeof import('../panels/inn.ts');
}

let world: World;
/** The client's sources as they are, so that the test can reach into them. */
let client: ViteDevServer;
let browser: Browser;
let page: Page;

/**
 * Undefined until somebody has entered, so each test polls it before it relies on player()!.
 */
const player = () => [...world.game.players.values()].find(({ entered }) => entered);

beforeAll(async () => {
  client = await createServer({
    root: resolve(import.meta.dirname, '../..'),
    configFile: false,
    // a game that is played meanwhile keeps its own
    cacheDir: 'out/cache/vite',
    appType: 'mpa',
    logLevel: 'error',
    server: { middlewareMode: true, watch: null, hmr: false, ws: false },
  });
  world = await createWorld({ site: client.middlewares });
  browser = await chromium.launch(launchOptions);
  ({ page } = await openTab(browser, { viewport: screenOf(1334) }));
  // a new player who comes in without being asked anything
  const args = { ...world.launchArguments('anna'), skipIS: 'true', autoCreate: 'true', guide: '' };
  // The page asks for its arguments while it loads, so the route has to stand before goto.
  await page.route('**/args.json*', (route) => route.fulfill({ json: args }));
  // A timeout of 0 means no limit: the dev server transforms sources as they are asked for, which
  // can take long the first time.
  await page.goto(`${world.url}?username=anna`, { timeout: 0 });
});

afterAll(async () => {
  // The question marks let this run even if beforeAll failed halfway and left some of these unset.
  await browser?.close();
  await client?.close();
  await world?.close();
});

/** What stands on the open panel: what there is to spend, the tickets, and its dot. */
function read(): Promise<unknown[]> {
  return page.evaluate(() => {
    const { boxHead, labTickets, imgTip } = purse.view;
    const coins = ['coin1', 'coin2'].map((name) => boxHead.getChild(name)!.getChild<Label>('num')!.text);
    return [boxHead.getChild<Label>('vipNum')!.text, ...coins, labTickets.text, imgTip.visible];
  });
}

/** Runs as a module of the client. */
const run = (content: string) => page.addScriptTag({ type: 'module', content });

test('the city stands and lives, and follows the finger', async () => {
  await expect.poll(player).toBeTruthy();
  const asked = (path: string) => world.faults.asked.includes(path);
  await expect.poll(() => asked('/res/effect/1201/1201.webp')).toBe(true);
  await run(`
    import { SysRef } from '/src/gamePlay/proxys/renderImpl/sysImple/SysRef.ts';
    globalThis.city = SysRef.actEntranceManager.view;
  `);
  // Undefined until the module above has run, which the poll takes as "not yet".
  const at = () => page.evaluate(() => globalThis.city?.imgSysMap.x);
  await expect.poll(at).toBe(-525);
  const look = async () =>
    (await page.screenshot({ clip: { x: 8, y: 120, width: 132, height: 92 } })).toString('base64');
  const before = await look();
  // Nothing is touched between the two pictures, so a difference means that the city moves by
  // itself.
  await expect.poll(look).not.toBe(before);

  // Pulls 100 design units to the left, so a drag that counts takes the map from -525 to -625. The
  // poll repeats the whole drag until one has counted.
  const drag = async () => {
    await page.mouse.move(375 * SCALE, 700 * SCALE);
    await page.mouse.down();
    await page.mouse.move(275 * SCALE, 700 * SCALE, { steps: 5 });
    await page.mouse.up();
    return at();
  };
  // taps don't count before the entry has settled
  await expect.poll(drag).toBeLessThanOrEqual(-625);
});

test('panels are stacked by their rules, and closed one by one by taps and by Escape', async () => {
  await expect.poll(player).toBeTruthy();
  await run(`
    import { frames } from '/src/engine/display/frames.ts';
    import { pointer } from '/src/engine/index.ts';
    import * as inn from '/tests/panels/inn.ts';
    Object.assign(globalThis, { frames, inn, pointer });
  `);
  await expect.poll(() => page.evaluate(() => Boolean(globalThis.inn))).toBe(true);
  // Lists the open panels in this fixed order, whatever the order in which they were opened.
  const open = () =>
    page.evaluate(() => {
      const { Kitchen, Hall, Rooms, Question, Hint } = inn;
      return [Kitchen, Hall, Rooms, Question, Hint].filter((panel) => panel.getMe().isOpen).map(({ name }) => name);
    });
  const opens = async (name: 'Kitchen' | 'Rooms' | 'Question' | 'Hint', ...expected: string[]) => {
    await page.evaluate((panel) => inn[panel].getMe().openMe(), name);
    await expect.poll(open).toEqual(expected);
  };
  /** A tap of somebody who has read what is there: on a busy machine, what the last one did may have yet to be drawn. */
  const click = async (x: number, y: number) => {
    const next = () => page.evaluate<number>('frames.next');
    const before = await next();
    // The number has to rise by at least two, say from 10 to 12, before the tap is sent.
    await expect.poll(next).toBeGreaterThan(before + 1);
    await page.evaluate('pointer.rest()');
    await page.mouse.click(x * SCALE, y * SCALE);
  };
  await opens('Kitchen', 'Kitchen');
  // Rooms brings Hall along, and Kitchen has to go.
  await opens('Rooms', 'Hall', 'Rooms');
  await opens('Question', 'Hall', 'Rooms', 'Question');
  await opens('Hint', 'Hall', 'Rooms', 'Question', 'Hint');

  await click(20, 1200);
  await expect.poll(open).toEqual(['Hall', 'Rooms', 'Question']);
  // Question withstands both Escape and a tap at the place that has just closed Hint.
  await page.keyboard.press('Escape');
  await click(20, 1200);
  expect(await open()).toEqual(['Hall', 'Rooms', 'Question']);
  // A point within the button is turned into units of the stage, which click() then scales to the
  // window.
  const { x, y } = await page.evaluate(() => inn.Question.getMe().view.btnClose.toGlobal({ x: 30, y: 30 }));
  await click(x, y);
  await expect.poll(open).toEqual(['Hall', 'Rooms']);
  // One Escape takes Rooms and Hall together.
  await page.keyboard.press('Escape');
  await expect.poll(open).toEqual([]);
});

test('what changes on the server is seen in the browser at once, also after the line was cut', async () => {
  await expect.poll(player).toBeTruthy();
  await run(`
    import { Purse } from '/tests/panels/purse.ts';
    globalThis.purse = Purse.getMe();
    purse.openMe();
  `);
  const isOpen = () => page.evaluate(() => globalThis.purse?.isOpen);
  await expect.poll(isOpen).toBe(true);
  expect(await read()).toEqual(['V0', '20000', '300', '10', true]);

  // 20000 and 100000 make 120000, shown as 12万, and 10 tickets and 5 make 15. After these four
  // changes the dot has to be gone.
  give(player()!, [TICKET, 5]);
  give(player()!, [GOLD, 100_000]);
  pay(player()!, [CHEST, 5]);
  setVip(player()!, 3);
  await expect.poll(read).toEqual(['V3', '12万', '300', '15', false]);

  // Taken before the cut, because player() finds somebody only while he is entered.
  const away = player()!;
  world.faults.set('/api/getVer.php', 'hold');
  world.game.cut();
  // The held request shows that the client is on its way back but not there yet, so the tickets
  // are given in between. They have to show after the return: 15 and 5 make 20.
  await expect.poll(() => world.faults.holding).toBe(1);
  give(away, [TICKET, 5]);
  world.faults.release('/api/getVer.php');
  await expect.poll(read).toEqual(['V3', '12万', '300', '20', false]);
});
