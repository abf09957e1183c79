/*
 * Checks what the engine draws and how it hears the mouse, fingers and window, in a browser page
 * that holds nothing but the engine. The tests build a scene within the page, move time on by
 * engine.advance, and compare single pixels of a screenshot through colors(). All of them share
 * one page and one started engine; the stage is emptied before each, but other state, such as the
 * size of the window, stays as the last test left it.
 */
import type { Page } from 'playwright-core';
import sharp from 'sharp';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { openPage } from '../../tools/browser/page.ts';

/** The engine within the page: only what runs there may name it. */
declare const engine: typeof import('#engine');
declare const loseCard: () => Promise<void>;

let page: Page;

beforeAll(async () => {
  // At this size one pixel of the window covers two units of the stage, which colors() and the
  // pointer test count on.
  page = await openPage('tests/browser/engine.ts', { width: 375, height: 667 });
  await page.evaluate(() => engine.startEngine({ canvas: document.querySelector('canvas')!, byHand: true }));
});
afterAll(() => page?.context().browser()?.close());
beforeEach(() => page.evaluate(() => engine.stage.removeChildren()));

/** The colours at points of the stage, as "#rrggbb". */
async function colors(...points: [x: number, y: number][]): Promise<string[]> {
  // What the test has changed is drawn by this frame; without it the screenshot would show the one
  // before.
  await page.evaluate(() => engine.advance(16));
  const { data, info } = await sharp(await page.screenshot())
    .removeAlpha()
    .raw()
    .toBuffer({ resolveWithObject: true });
  return points.map(([x, y]) => {
    // Three bytes a pixel, row by row, as the alpha is removed. The point 125, 25 lies in row 12
    // and column 62, so with a width of 375 its bytes start at (12 * 375 + 62) * 3 = 13686.
    const at = (Math.floor(y / 2) * info.width + Math.floor(x / 2)) * 3;
    return `#${data.subarray(at, at + 3).toString('hex')}`;
  });
}

test('clips, masks, filters, blends and cached pictures look as they should, also after the graphics card forgot them', async () => {
  await page.evaluate(() => {
    const { Filter, Shape, Sprite, stage } = engine;
    const scene = stage.addChild(new Sprite());
    const box = (x: number) =>
      scene.addChild(new Sprite().pos(x, 0)).addChild(new Shape()).rect(0, 0, 100, 100, '#ff8000');
    // A clip also moves the piece it cuts out to the origin: what lies from 50 to 100 is seen from
    // 0 to 50. So the point at 25 is orange and the one at 75 shows the background, #7b7b7b.
    box(0).clip = { x: 50, y: 0, width: 50, height: 100 };
    const masked = box(100);
    // This mask is a child of what it masks, and its pie is the right half of a circle: the point
    // 125, 25 falls outside it, 175, 25 within.
    masked.mask = masked.addChild(new Shape()).pie(50, 50, 50, -90, 90, '#fff');
    const behind = box(600);
    behind.mask = behind.addChild(new Sprite());
    // Here the mask draws nothing itself, its child does. That child is blue, yet the point at 675
    // stays orange: the mask gives its shape, not its colour.
    behind.mask.addChild(new Shape()).rect(50, 0, 50, 100, '#00f');
    box(200).filters = [new Filter().saturation(-100)];
    const cached = box(300);
    // The left half is erased from the kept picture, so the background shows at 325 while 375
    // stays orange.
    cached.addChild(new Shape()).rect(0, 0, 50, 100, '#fff').blend = 'erase';
    cached.cached = true;
    // Added channel by channel, #ff8000 and #0000ff make #ff80ff.
    box(400).addChild(new Shape()).rect(0, 0, 50, 100, '#0000ff').blend = 'add';
    const bright = box(500);
    bright.cached = true;
    // 64 is hex 40 and is added to each channel: ff stays at its limit, 80 becomes c0 and 00
    // becomes 40. The filter sits on the parent of a kept picture, so both have to work together.
    bright.parent!.filters = [new Filter().brightness(64)];
  });
  const look = () =>
    colors(
      [25, 50],
      [75, 50],
      [125, 25],
      [175, 25],
      [250, 50],
      [325, 50],
      [375, 50],
      [425, 50],
      [550, 50],
      [625, 50],
      [675, 50],
    );
  const expected = [
    '#ff8000',
    '#7b7b7b',
    '#7b7b7b',
    '#ff8000',
    '#989898',
    '#7b7b7b',
    '#ff8000',
    '#ff80ff',
    '#ffc040',
    '#7b7b7b',
    '#ff8000',
  ];
  expect(await look()).toEqual(expected);
  await page.evaluate(() => loseCard());
  expect(await look()).toEqual(expected);
  // whoever arranges it
  for (const apart of [true, false]) {
    // The scene is the stage's first child, since the stage was emptied before the test. Setting
    // apart and taking it back must not change a pixel.
    await page.evaluate((apart) => Object.assign(engine.stage.children[0]!, { apart }), apart);
    expect(await look()).toEqual(expected);
  }
});

test('a mask may move while its work is hidden, and a picture may be kept within a kept picture', async () => {
  const errors = await page.evaluate(() => {
    const { Shape, Sprite, stage } = engine;
    const heard: unknown[] = [];
    engine.onError((error) => heard.push(String(error)));
    const box = (x: number) => stage.addChild(new Sprite().pos(x, 0));
    const masked = box(0).addChild(new Shape()).rect(0, 0, 100, 100, '#ff8000');
    const mask = box(0).addChild(new Shape()).rect(0, 0, 50, 100, '#fff');
    masked.mask = mask;
    engine.advance(16);
    // The parent is hidden, not the shape that has the mask, and the mask itself hangs in another
    // box that stays visible.
    masked.parent!.visible = false;
    box(100).addChild(new Shape()).rect(0, 0, 100, 100, '#0000ff');
    engine.advance(16);
    // Moved while nothing shows its effect. Once the shape is back, the mask has to let through 50
    // to 100 instead of 0 to 50.
    mask.x = 50;
    engine.advance(16);
    masked.parent!.visible = true;
    const outer = box(200);
    outer.addChild(new Shape()).rect(0, 0, 100, 100, '#00ff00');
    outer.cached = true;
    engine.advance(16);
    // The outer picture has been drawn and kept by the frame before, so it has to be made anew to
    // take in this child, which keeps a picture of its own.
    outer.addChild(new Shape()).rect(0, 0, 50, 100, '#ff0000').cached = true;
    return heard;
  });
  expect(await colors([25, 50], [75, 50], [150, 50], [225, 50], [275, 50])).toEqual([
    '#7b7b7b',
    '#ff8000',
    '#0000ff',
    '#ff0000',
    '#00ff00',
  ]);
  expect(errors).toEqual([]);
});

test('what was erased from a picture can be counted', async () => {
  const seen = await page.evaluate(() => {
    const { Shape, stage } = engine;
    const beard = stage.addChild(new Shape()).pos(300, 200).rect(0, 0, 100, 50, '#ff8000');
    beard.rotation = 30;
    const holes = beard.addChild(new Shape());
    holes.blend = 'erase';
    beard.cached = true;
    // Each point has four bytes, the last of them its alpha, so this counts the points that are
    // not fully transparent. The whole shape has 100 * 50 = 5000, however it is turned or placed.
    const count = () => engine.readPixels(beard)!.filter((value, i) => i % 4 === 3 && value > 0).length;
    const counts = [count()];
    for (const x of [0, 50]) {
      holes.rect(x, 0, 50, 50, '#000');
      // The hole was changed within a picture that is kept, so the picture is told to draw itself
      // again before it is counted.
      beard.redraw();
      counts.push(count());
    }
    // Reading the pixels must leave the shape's node where it was, as the first child of the
    // stage's.
    return [...counts, stage.node.children[0] === beard.node];
  });
  // half a window shows half the points: what is left has a soft edge
  expect(seen).toEqual([5000, 2550, 0, true]);
});

test('the mouse and one finger drive the pointer; a second finger changes nothing, unless the first one rests', async () => {
  await page.evaluate(() => {
    const { Sprite, stage } = engine;
    const heard: string[] = [];
    const box = stage.addChild(new Sprite().size(200, 200).pos(100, 100));
    for (const type of ['press', 'release', 'tap', 'out', 'wheel']) {
      box.on(type, box, (touch: import('#engine').Touch) => heard.push(`${type} ${touch.x} ${touch.y}`));
    }
    engine.pointer.rest();
    Object.assign(globalThis, { heard });
  });
  // Hands over what was heard and empties the list, so each check sees just what came since the
  // last.
  const heard = () => page.evaluate(() => (globalThis as unknown as { heard: string[] }).heard.splice(0));
  await page.mouse.click(100, 75);
  await page.mouse.wheel(0, 30);
  expect(await heard()).toEqual(['press 200 150', 'release 200 150', 'tap 200 150', 'wheel 200 150']);
  await page.mouse.move(300, 300);
  await page.mouse.down();
  // Throws away what the move off the box has caused. The mouse is then released outside the box,
  // which must add nothing to the list checked next.
  await heard();
  await page.mouse.up();
  const cdp = await page.context().newCDPSession(page);
  // Each call names the fingers that are down, and their place in the list is their id. A finger
  // missing from the next list has been lifted, so touchEnd comes with an empty one.
  const touch = (type: string, ...points: [number, number][]) =>
    cdp.send('Input.dispatchTouchEvent', {
      type: type as 'touchStart',
      touchPoints: points.map(([x, y], id) => ({ x, y, id })),
    });
  await touch('touchStart', [100, 75]);
  await touch('touchStart', [100, 75], [300, 300]);
  // the second one is lifted
  await touch('touchMove', [100, 75]);
  expect(await heard()).toEqual(['press 200 150']);
  await touch('touchEnd');
  expect(await heard()).toEqual(['release 200 150', 'tap 200 150', 'out 200 150']);
  // a palm lies on the edge
  await touch('touchStart', [5, 600]);
  // After 700 ms without a move the first finger counts as resting, and the second one may press,
  // release and tap as if it were alone.
  await page.evaluate(() => engine.advance(700));
  await touch('touchStart', [5, 600], [100, 75]);
  await touch('touchMove', [5, 600]);
  await touch('touchEnd');
  expect(await heard()).toEqual(['press 200 150', 'release 200 150', 'tap 200 150', 'out 200 150']);
});

test('any number of different filters may be seen at once', async () => {
  await page.evaluate(() => {
    const { Filter, Shape, stage } = engine;
    for (let i = 0; i < 20; i++) {
      const box = stage.addChild(new Shape().pos(i * 30, 0)).rect(0, 0, 30, 100, '#000');
      box.filters = [new Filter().brightness(i * 10)];
    }
  });
  const seen = await colors(...Array.from({ length: 20 }, (_, i): [number, number] => [i * 30 + 15, 50]));
  // Brightness on black gives the grey itself: the last box has 190, hex be, so #bebebe. The
  // padding is for small values such as 10, which has to read 0a.
  expect(seen).toEqual(seen.map((_, i) => `#${(i * 10).toString(16).padStart(2, '0').repeat(3)}`));
});

test('a frame that fails within a filter leaves the next ones their colours', async () => {
  await page.evaluate(() => {
    const { Filter, Shape, Sprite, stage } = engine;
    const grey = stage.addChild(new Sprite());
    grey.filters = [new Filter().saturation(-100)];
    const { node } = grey.addChild(new Shape()).rect(0, 0, 100, 100, '#ff8000');
    const { collectRenderables } = node;
    // Fails once, in the middle of the filter's work, and puts the real method back before it
    // throws, so that the next frame can draw the shape.
    node.collectRenderables = () => {
      node.collectRenderables = collectRenderables;
      throw new Error('not this time');
    };
    // The failure must stay within this call, or the evaluate would reject. If the filter were
    // left switched on, the second shape would turn grey as well.
    engine.advance(16);
    stage.addChild(new Shape()).rect(100, 0, 100, 100, '#ff8000');
  });
  expect(await colors([50, 50], [150, 50])).toEqual(['#989898', '#ff8000']);
});

test('the stage follows the window, and the page tells when it is hidden', async () => {
  // The window stays like this, so a later test that uses colors() would first have to set the old
  // size again.
  await page.setViewportSize({ width: 600, height: 600 });
  const size = () =>
    page.evaluate(() => [engine.stage.width, engine.stage.height, document.querySelector('canvas')!.width]);
  await expect.poll(size).toEqual([1334, 1334, 600]);
  const events = await page.evaluate(() => {
    const heard: string[] = [];
    for (const type of ['hide', 'show', 'blur', 'focus']) engine.stage.on(type, heard, () => heard.push(type));
    for (const hidden of [true, false]) {
      // Configurable, because the second round defines the property once more.
      Object.defineProperty(document, 'hidden', { value: hidden, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }
    window.dispatchEvent(new Event('blur'));
    window.dispatchEvent(new Event('focus'));
    return heard;
  });
  expect(events).toEqual(['hide', 'show', 'blur', 'focus']);
});
