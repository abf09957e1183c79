/*
 * Compares what the engine really draws, pixel by pixel, after textures were released, the
 * graphics context was lost, or pictures came compressed or on a shared sheet. The tests use one
 * page and one stage in turn, so the later ones clear away what was there. Frames pass only when a
 * test calls `advance`, which is why each loop that waits for the loader does so too.
 */
import type { Page } from 'playwright-core';
import sharp from 'sharp';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { encodeSkeleton } from '../../src/engine/skeleton/format.ts';
import { openPage } from '../../tools/browser/page.ts';

/** The engine within the page: only what runs there may name it. */
declare const engine: typeof import('#engine');
declare const loseCard: () => Promise<void>;

const ORANGE = '#ff8040';
/**
 * What a sample shows where nothing is drawn.
 */
const GROUND = '#7b7b7b';

let page: Page;

beforeAll(async () => {
  page = await openPage('tests/browser/engine.ts', { width: 375, height: 667 });
  // `byHand` leaves the frames to the tests, so nothing moves between a step and the screenshot.
  await page.evaluate(() => engine.startEngine({ canvas: document.querySelector('canvas')!, byHand: true }));
});
afterAll(() => page?.context().browser()?.close());

/** What is seen of the image on the left and of the figure on the right, which moves there from the middle. */
async function look(): Promise<string[]> {
  // Every look is also a step of 16 ms, so looking again lets the loader and the figure go on.
  await page.evaluate(() => engine.advance(16));
  const { data, info } = await sharp(await page.screenshot())
    .removeAlpha()
    .raw()
    .toBuffer({ resolveWithObject: true });
  return [25, 125, 225].map((x) => {
    // Three bytes a pixel, in the row 25 from the top: in a screenshot 375 wide, x = 125 begins at
    // byte (25 × 375 + 125) × 3 = 28500.
    const at = (25 * info.width + x) * 3;
    return `#${data.subarray(at, at + 3).toString('hex')}`;
  });
}

test('images and figures outlive released textures and a drawing device that forgot them', async () => {
  const background = { r: 255, g: 128, b: 64 };
  // The same colour as `ORANGE`: 255, 128, 64 is ff, 80, 40. PNG loses nothing, so the samples can
  // be compared exactly.
  const picture = await sharp({ create: { width: 10, height: 10, channels: 3, background } })
    .png()
    .toBuffer();
  // A single box that moves by 200 units, which are 100 px here: from the sample at 125 to the one
  // at 225.
  const figure = encodeSkeleton({
    bones: [{ name: 'root', parent: -1, x: 0, y: 0 }],
    pictures: [{ x: 0, y: 0, width: 10, height: 10, left: 0, top: 0, scale: 10 }],
    slots: [{ name: 'box', bone: 0, picture: 0 }],
    motions: [{ names: ['go'], time: 1, tracks: [{ bone: 0, channel: 'x', values: [0, 200] }], changes: [] }],
  });
  await page.evaluate(
    async ([picture, figure]) => {
      const { advance, Image, loader, Skeleton, stage } = engine;
      // Answers from memory instead of the network. The bytes crossed into the page as plain
      // arrays of numbers and become bytes again here.
      loader.transport = async (url) => Uint8Array.from(url.endsWith('.sk') ? figure! : picture!);
      // more than the renderer expects: it forgets only the first 16
      const pictures = [...Array(20).keys(), 'a'].map((name) => `${name}.png`);
      for (const url of pictures) loader.load(url, { kind: 'image' });
      loader.load('b.sk', { kind: 'skeleton' });
      // `advance` moves the loader on, and the pause lets its promises settle; without either the
      // loop might not end.
      while (loader.pending) {
        advance(16);
        await new Promise((next) => setTimeout(next, 5));
      }
      // All 21 lie on the same spot, `a.png` on top as the last one added, so the left sample
      // shows that one.
      for (const url of pictures) stage.addChild(new Image()).size(100, 100).texture = loader.get(url)!;
      const skeleton = stage.addChild(new Skeleton(loader.get('b.sk')!)).pos(200, 0);
      skeleton.play('go');
      // Kept on the global object, because a later `evaluate` can't reach the variables of this
      // one.
      Object.assign(globalThis, { skeleton });
    },
    [[...picture], [...figure]],
  );
  const expected = [ORANGE, GROUND, ORANGE];
  expect(await look()).toEqual(expected);

  // Released while an image still shows it; the picture must stay on the screen regardless.
  await page.evaluate(() => engine.loader.release('a.png'));
  expect(await look()).toEqual(expected);

  await page.evaluate(() => loseCard());
  expect(await look()).toEqual(expected);

  await page.evaluate(() => {
    const { skeleton } = globalThis as unknown as { skeleton: import('#engine').Skeleton };
    skeleton.removeSelf();
    // Dropped while the figure is off the stage. Back on it, the first look finds the ground in
    // its place, and the polling then waits until its textures have returned.
    skeleton.template!.dropTextures();
    engine.stage.addChild(skeleton);
  });
  expect(await look()).toEqual([ORANGE, GROUND, GROUND]);
  await expect.poll(look).toEqual(expected);
});

/** A picture of 8 × 8 pixels as graphics cards keep it, a single block: all of it has the colour #ff8040. */
const COMPRESSED = Buffer.concat([
  Buffer.from('ab4b5458203131bb0d0a1a0a', 'hex'),
  Buffer.from(Uint32Array.of(0x04030201, 0, 1, 0, 37815, 6408, 8, 8, 0, 0, 1, 1, 0, 16).buffer),
  Buffer.from('fcfdffffffffffff' + 'ffff80804040ffff', 'hex'),
]);

test('a compressed picture, and pictures that share a sheet, look like any other', async () => {
  const dot = (background: string) =>
    sharp({ create: { width: 12, height: 12, channels: 3, background } })
      .png()
      .toBuffer();
  const files = { 'a.png': COMPRESSED, 'b.png': await dot('#40ff80'), 'c.png': await dot('#8040ff') };
  await page.evaluate(
    async (files) => {
      const { advance, Image, loader, PictureSheet, showsCompressed, stage } = engine;
      if (!showsCompressed()) throw new Error('this browser shows no compressed pictures');
      stage.removeChildren();
      // `a.png` is also a name from the test before, and a picture that is still held could be
      // taken for the new one.
      for (const url of Object.keys(files)) loader.release(url);
      loader.transport = async (url) => Uint8Array.from(files[url]!);
      for (const url of Object.keys(files)) loader.load(url, { kind: 'image' });
      while (loader.pending) {
        advance(16);
        await new Promise((next) => setTimeout(next, 5));
      }
      const sheet = new PictureSheet(12);
      Object.keys(files).forEach((url, i) => {
        const image = stage.addChild(new Image()).pos(i * 200, 0);
        const own = loader.get(url)!;
        // The first picture, the compressed one, is shown by its own texture, the other two from
        // the sheet.
        image.texture = i ? sheet.take(own) : own;
        image.size(100, 100);
      });
      // The sheet takes pictures of its own size; for one of 8 × 8 it has to give nothing.
      if (sheet.take(loader.get('a.png')!)) throw new Error('a picture of 8 lies on the sheet for 12');
    },
    Object.fromEntries(Object.entries(files).map(([url, bytes]) => [url, [...bytes]])),
  );
  expect(await look()).toEqual([ORANGE, '#40ff80', '#8040ff']);
});

test('every row of a large picture is where it was painted', async () => {
  const [width, height] = [300, 1000];
  // Gives each row a colour of its own: row 700 is 188, 2, 128, as 700 = 2 × 256 + 188. A row that
  // is missing, doubled or shifted therefore shows.
  const rows = Array.from({ length: height }, (_, y) => [y % 256, y >> 8, 128]);
  const raw = { width, height, channels: 3 } as const;
  const file = await sharp(Buffer.from(rows.flatMap((colour) => Array(width).fill(colour).flat())), { raw })
    .png()
    .toBuffer();
  const shown = await page.evaluate(
    async (file) => {
      const { advance, Image, loader, readPixels, stage } = engine;
      loader.transport = async () => Uint8Array.from(file);
      loader.load('large.png', { kind: 'image' });
      while (loader.pending) {
        advance(16);
        await new Promise((next) => setTimeout(next, 5));
      }
      stage.removeChildren();
      const image = stage.addChild(new Image());
      image.texture = loader.get('large.png')!;
      const pixels = readPixels(image)!;
      // One pixel a row is enough, since a row has a single colour. The last column is read, four
      // bytes a pixel, of which the alpha is left out.
      const right = image.width - 1;
      return Array.from({ length: image.height }, (_, y) => [
        ...pixels.subarray((y * image.width + right) * 4, (y * image.width + right) * 4 + 3),
      ]);
    },
    [...file],
  );
  expect(shown).toEqual(rows);
});
