import type { Page } from 'playwright-core';
import sharp from 'sharp';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { encodeSkeleton } from '../../src/engine/skeleton/format.ts';
import { openPage } from '../../tools/page.ts';

/** The engine within the page: only what runs there may name it. */
declare const engine: typeof import('#engine');

const ORANGE = '#ff8040';
const GROUND = '#7b7b7b';

let page: Page;

beforeAll(async () => {
  page = await openPage('tests/browser/engine.ts', { width: 375, height: 667 });
  await page.evaluate(() => engine.startEngine({ canvas: document.querySelector('canvas')!, byHand: true }));
}, 60_000);
afterAll(() => page?.context().browser()?.close());

/** What is seen of the image on the left and of the figure on the right, which moves there from the middle. */
async function look(): Promise<string[]> {
  await page.evaluate(() => engine.advance(16));
  const { data, info } = await sharp(await page.screenshot())
    .removeAlpha()
    .raw()
    .toBuffer({ resolveWithObject: true });
  return [25, 125, 225].map((x) => {
    const at = (25 * info.width + x) * 3;
    return `#${data.subarray(at, at + 3).toString('hex')}`;
  });
}

test('images and figures outlive released textures and a drawing device that forgot them', async () => {
  const background = { r: 255, g: 128, b: 64 };
  const picture = await sharp({ create: { width: 10, height: 10, channels: 3, background } })
    .png()
    .toBuffer();
  const figure = encodeSkeleton({
    bones: [{ name: 'root', parent: -1, x: 0, y: 0 }],
    pictures: [{ x: 0, y: 0, width: 10, height: 10, left: 0, top: 0, scale: 10 }],
    slots: [{ name: 'box', bone: 0, picture: 0 }],
    motions: [{ names: ['go'], time: 1, tracks: [{ bone: 0, channel: 'x', values: [0, 200] }], changes: [] }],
  });
  await page.evaluate(
    async ([picture, figure]) => {
      const { advance, Image, loader, Skeleton, stage } = engine;
      loader.transport = async (url) => Uint8Array.from(url.endsWith('.sk') ? figure! : picture!);
      loader.load('a.png', { kind: 'image' });
      loader.load('b.sk', { kind: 'skeleton' });
      while (loader.pending) {
        advance(16);
        await new Promise((next) => setTimeout(next, 5));
      }
      const image = stage.addChild(new Image());
      image.texture = loader.get('a.png')!;
      image.size(100, 100);
      const skeleton = stage.addChild(new Skeleton(loader.get('b.sk')!)).pos(200, 0);
      skeleton.play('go');
      Object.assign(globalThis, { skeleton });
    },
    [[...picture], [...figure]],
  );
  const expected = [ORANGE, GROUND, ORANGE];
  expect(await look()).toEqual(expected);

  await page.evaluate(() => engine.loader.release('a.png'));
  expect(await look()).toEqual(expected);

  await page.evaluate(async () => {
    const card = document.querySelector('canvas')!.getContext('webgl2')!.getExtension('WEBGL_lose_context')!;
    card.loseContext();
    await new Promise((next) => setTimeout(next, 50));
    card.restoreContext();
    await new Promise((next) => setTimeout(next, 50));
  });
  expect(await look()).toEqual(expected);

  await page.evaluate(() => {
    const { skeleton } = globalThis as unknown as { skeleton: import('#engine').Skeleton };
    skeleton.removeSelf();
    skeleton.template!.dropTextures();
    engine.stage.addChild(skeleton);
  });
  expect(await look()).toEqual([ORANGE, GROUND, GROUND]);
  await expect.poll(look).toEqual(expected);
});
