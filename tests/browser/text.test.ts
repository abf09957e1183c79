import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { openPage } from '../../tools/browser/page.ts';

/** The engine within the page: only what runs there may name it. */
declare const engine: typeof import('#engine');
declare const loseCard: () => Promise<void>;

let page: Page;

beforeAll(async () => {
  page = await openPage('tests/browser/engine.ts', { width: 750, height: 1334 });
  await page.evaluate(async () => {
    engine.loader.base = '/res/';
    await engine.startEngine({ canvas: document.querySelector('canvas')!, byHand: true });
  });
});
afterAll(() => page?.context().browser()?.close());

beforeEach(() => page.evaluate(() => engine.stage.removeChildren()));

/** What is seen once everything has come to rest. */
async function picture(): Promise<string> {
  await page.evaluate(() => {
    for (let i = 0; i < 40; i++) engine.advance(16);
  });
  const png = await page.screenshot({ clip: { x: 0, y: 0, width: 400, height: 100 } });
  return png.toString('base64');
}

function show(settings: Record<string, string | number>): Promise<void> {
  return page.evaluate((given) => {
    engine.stage.removeChildren();
    engine.stage.addChild(Object.assign(new engine.Label(), given));
  }, settings);
}

test('texts are painted anew when their font arrives, and after the graphics card has forgotten them', async () => {
  await show({ text: '战力 1,286,540', x: 10, y: 10 });
  const without = await picture();
  await page.evaluate(async () => {
    const families: string[] = [];
    for (const url of ['font/text.woff2', 'font/title.woff2']) {
      engine.loader.load(url, { kind: 'font', owner: families, done: families.push as never });
    }
    while (families.length < 2) {
      engine.advance(16);
      await new Promise((next) => setTimeout(next, 5));
    }
  });
  const drawn = await picture();
  expect(drawn).not.toBe(without);
  await page.evaluate(() => loseCard());
  expect(await picture()).toBe(drawn);
});

test.each([
  ['text', '半盏灯火，第九个了。'],
  ['text', '刚抽到【阿盏】，可以开「灯笼铺」（真的）！'],
  ['text', 'The quick brown fox jumps over the lazy dog'],
  ['text', 'AVATAR To We. café Ñandú ÄÖÜ ß'],
  ['text', '战力1,286,540 Lv.32 +35,820 -7.3% 121/140'],
  ['text', '"#$&\'()*<=>@[]^_`{|}~'],
  ['title', '半盏灯火，第九个了。'],
  ['title', 'AVATAR To We. VIP'],
  ['title', '0123456789 1,286,540'],
] as const)('in the %s face, the browser draws %s as wide as we measure it', async (font, text) => {
  const [ours, theirs] = await page.evaluate(
    ([face, words]) => {
      const pen = document.createElement('canvas').getContext('2d')!;
      pen.font = `28px ${face}, text`;
      pen.fontKerning = 'none';
      const label = Object.assign(new engine.Label(), { font: face, fontSize: 28, text: words });
      return [label.textWidth, pen.measureText(words).width] as const;
    },
    [font, text] as const,
  );
  expect(Math.abs(ours - theirs)).toBeLessThan(0.5);
});

test('a text that was scaled is as sharp as one of that size', async () => {
  await show({ text: '世界首领 02:15', fontSize: 40, stroke: 8, x: 20, y: 10 });
  const large = await picture();
  await show({ text: '世界首领 02:15', fontSize: 20, stroke: 4, x: 20, y: 10, scale: 2 });
  expect(await picture()).toBe(large);
});

test('a hundred texts between pictures are drawn at once, and only what is seen is painted', async () => {
  const [calls, uploads] = await page.evaluate(async () => {
    const { Image, Label, advance, loader, stage } = engine;
    const url = document.createElement('canvas').toDataURL();
    let loaded = false;
    loader.load(url, { kind: 'image', done: () => (loaded = true) });
    while (!loaded) {
      advance(16);
      await new Promise((next) => setTimeout(next, 5));
    }
    const counts = [0, 0];
    const card = WebGL2RenderingContext.prototype;
    const { drawElements, texSubImage2D } = card;
    card.drawElements = function (...args) {
      counts[0]!++;
      drawElements.apply(this, args);
    };
    card.texSubImage2D = function (...args: unknown[]) {
      counts[1]!++;
      (texSubImage2D as (...all: unknown[]) => void).apply(this, args);
    };
    for (let i = 0; i < 100; i++) {
      stage.addChild(Object.assign(new Image(), { skin: url }));
      stage.addChild(Object.assign(new Label(), { text: `第${i % 50}名`, visible: i % 50 < 40 }));
    }
    advance(16);
    Object.assign(card, { drawElements, texSubImage2D });
    return counts;
  });
  expect(calls).toBe(1);
  expect(uploads).toBe(40);
});

test('typing goes through a field of the page that lies over the drawn text', async () => {
  await page.evaluate(() => {
    const input = Object.assign(new engine.TextInput(), { x: 50, y: 40, width: 300, height: 50, valign: 'middle' });
    engine.stage.addChild(Object.assign(input, { restrict: '[一-龥]', maxChars: 3, name: 'input' }));
    engine.advance(16);
  });
  const text = () => page.evaluate(() => engine.stage.getChild<InstanceType<typeof engine.TextInput>>('input')!.text);
  await page.mouse.click(200, 65);
  const field = await page.locator('input').boundingBox();
  expect(field).toMatchObject({ x: 50, width: 300 });
  expect(field!.y + field!.height / 2).toBeCloseTo(65, -0.5);

  await page.keyboard.type('a1');
  expect(await text()).toBe('');
  const keyboard = await page.context().newCDPSession(page);
  await keyboard.send('Input.imeSetComposition', { text: 'ban zhan', selectionStart: 8, selectionEnd: 8 });
  expect(await page.locator('input').inputValue()).toBe('ban zhan');
  await keyboard.send('Input.insertText', { text: '半盏灯火' });
  expect([await text(), await page.locator('input').inputValue()]).toEqual(['半盏灯', '半盏灯']);

  await page.mouse.click(600, 1000);
  expect(await page.locator('input').count()).toBe(0);
});
