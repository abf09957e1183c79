/*
 * Checks how the engine measures, paints and edits text, mostly by comparing two screenshots that
 * have to be equal to the byte. show() puts one label on the stage and picture() lets time pass
 * and takes the picture. Other tests count calls on the browser's own drawing prototypes to see
 * how much work a frame does. The tests share one page and run in order: the stage is emptied
 * between them, but fonts that have been loaded stay.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { openPage } from '../../tools/browser/page.ts';

/** The engine within the page: only what runs there may name it. */
declare const engine: typeof import('#engine');
declare const loseCard: () => Promise<void>;

let page: Page;

beforeAll(async () => {
  page = await open();
});
afterAll(() => close(page));

beforeEach(() => page.evaluate(() => engine.stage.removeChildren()));

/** With `isOld`, on a device that knows only the first WebGL. */
async function open(isOld = false): Promise<Page> {
  const opened = await openPage('tests/browser/engine.ts', { width: 750, height: 1334 });
  await opened.evaluate(async (isOld) => {
    const canvas = document.querySelector('canvas')!;
    if (isOld) {
      // Bound to the canvas, because the original is called from within the replacement below.
      const own = canvas.getContext.bind(canvas) as (kind: string, wishes?: object) => unknown;
      const getContext = (kind: string, wishes?: object) => (kind === 'webgl2' ? null : own(kind, wishes));
      // Has to happen before startEngine, which is given this very canvas and then finds no webgl2
      // on it.
      Object.assign(canvas, { getContext });
    }
    engine.loader.base = '/res/';
    await engine.startEngine({ canvas, byHand: true });
  }, isOld);
  return opened;
}

/**
 * Takes undefined as well, for the case that beforeAll failed before there was a page.
 */
const close = (opened?: Page) => opened?.context().browser()?.close();

function bringFonts(on: Page): Promise<void> {
  return on.evaluate(async () => {
    const families: string[] = [];
    for (const url of ['font/text.woff2', 'font/title.woff2']) {
      // push is handed over unbound: it works because done is called with the owner, this array,
      // as its this. Each font that arrives makes the array longer.
      engine.loader.load(url, { kind: 'font', owner: families, done: families.push as never });
    }
    // Time is moved by hand, so the loop advances the engine itself, and the short wait lets the
    // browser deliver the files.
    while (families.length < 2) {
      engine.advance(16);
      await new Promise((next) => setTimeout(next, 5));
    }
  });
}

/** What is seen after some frames: by default, once everything has come to rest. */
async function picture(on = page, frames = 40): Promise<string> {
  // 40 frames of 16 ms are 640 ms of the engine's time.
  await on.evaluate((frames) => {
    for (let i = 0; i < frames; i++) engine.advance(16);
  }, frames);
  const png = await on.screenshot({ clip: { x: 0, y: 0, width: 400, height: 100 } });
  return png.toString('base64');
}

function show(settings: Record<string, string | number>, on = page): Promise<void> {
  return on.evaluate((given) => {
    engine.stage.removeChildren();
    engine.stage.addChild(Object.assign(new engine.Label(), given));
  }, settings);
}

test('texts are painted anew when their font arrives, and after the graphics card has forgotten them', async () => {
  // Has to come before bringFonts() is ever called for this page, or the first picture would
  // already have the real font.
  await show({ text: '战力 1,286,540', x: 10, y: 10 });
  const without = await picture();
  await bringFonts(page);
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
      // The engine's widths are those without kerning, so pairs such as AV or To must not be drawn
      // closer here.
      pen.fontKerning = 'none';
      const label = Object.assign(new engine.Label(), { font: face, fontSize: 28, text: words });
      return [label.textWidth, pen.measureText(words).width] as const;
    },
    [font, text] as const,
  );
  // Half a pixel is the limit for the whole text, not for each character, so small errors must not
  // add up.
  expect(Math.abs(ours - theirs)).toBeLessThan(0.5);
});

test('a text that was scaled is as sharp as one of that size', async () => {
  await show({ text: '世界首领 02:15', fontSize: 40, stroke: 8, x: 20, y: 10 });
  const large = await picture();
  // 20 * 2 = 40 and 4 * 2 = 8, so the strokes and letters have the size of the first label. A
  // picture of the small text that was merely stretched would be blurred and differ.
  await show({ text: '世界首领 02:15', fontSize: 20, stroke: 4, x: 20, y: 10, scale: 2 });
  expect(await picture()).toBe(large);
});

test('texts of any size leave each other alone, also on a device that knows only the first WebGL', async () => {
  const old = await open(true);
  const texts: Record<string, string | number>[] = [
    { text: '半盏灯火 gj', fontSize: 30, stroke: 4, x: 20, y: 10 },
    { text: '世界首领', fontSize: 90 },
    { text: '第9名', fontSize: 20, x: 20, y: 10 },
  ];
  /** What each looks like once all have been painted, in this order. */
  const paint = async (on: Page, order: number[]) => {
    const seen: string[] = [];
    // Goes through the texts in the given order and then once more as 0, 1, 2. For the order 1, 0,
    // 2 that makes six pictures.
    for (const i of [...order, 0, 1, 2]) {
      await show(texts[i]!, on);
      seen.push(await picture(on, 1));
    }
    // Drops the pictures of the first round and keeps the last three, which are in the same order
    // for both pages.
    return seen.slice(order.length);
  };
  try {
    // The old page is a browser page of its own and knows none of the fonts loaded before.
    await Promise.all([page, old].map(bringFonts));
    // A single frame is drawn for each picture, so a text has to be right at once. The pages paint
    // in different orders and must still agree, or one text would have spoilt another.
    expect(await paint(old, [0, 1, 2])).toEqual(await paint(page, [1, 0, 2]));
  } finally {
    await close(old);
  }
});

test('a hundred texts between pictures are drawn at once, and only what is seen is painted, in a few goes', async () => {
  const { drawn, sent, painted } = await page.evaluate(async () => {
    const { Image, Label, advance, loader, stage } = engine;
    const url = document.createElement('canvas').toDataURL();
    let loaded = false;
    loader.load(url, { kind: 'image', done: () => (loaded = true) });
    // The picture has to be there before the counting starts, so that the one frame measured can
    // draw all of it.
    while (!loaded) {
      advance(16);
      await new Promise((next) => setTimeout(next, 5));
    }
    const counts = { drawn: 0, sent: 0, painted: 0 };
    const card = WebGL2RenderingContext.prototype;
    const pen = CanvasRenderingContext2D.prototype;
    const { drawElements, texSubImage2D } = card;
    const { fillText } = pen;
    // The prototypes are replaced, so calls count whichever object they are made on; each still
    // does its work through the original.
    card.drawElements = function (...args) {
      counts.drawn++;
      drawElements.apply(this, args);
    };
    card.texSubImage2D = function (...args: unknown[]) {
      counts.sent++;
      (texSubImage2D as (...all: unknown[]) => void).apply(this, args);
    };
    pen.fillText = function (...args) {
      counts.painted++;
      fillText.apply(this, args);
    };
    for (let i = 0; i < 100; i++) {
      stage.addChild(Object.assign(new Image(), { skin: url }));
      // There are 50 different characters, each used twice, and 40 of them are visible. So 80
      // labels are seen, but each character is painted once, which makes 40.
      stage.addChild(
        Object.assign(new Label(), { text: String.fromCodePoint(0x4e00 + (i % 50)), visible: i % 50 < 40 }),
      );
    }
    advance(16);
    // The page is used by later tests, so the originals are put back.
    Object.assign(card, { drawElements, texSubImage2D });
    Object.assign(pen, { fillText });
    return counts;
  });
  // One draw for all pictures and texts, although they take turns on the stage.
  expect([drawn, painted]).toEqual([1, 40]);
  expect(sent).toBeLessThan(5);
});

test('texts that were painted ahead cost the frame that shows them nothing, and look the same', async () => {
  await bringFonts(page);
  const look = { text: '半盏灯火照夜', fontSize: 33, stroke: 5, x: 20, y: 10 };
  const uploads = await page.evaluate((look) => {
    const { Box, Label, advance, paintTexts, stage } = engine;
    const card = WebGL2RenderingContext.prototype;
    const { texSubImage2D } = card;
    let count = 0;
    card.texSubImage2D = function (...args: unknown[]) {
      count++;
      (texSubImage2D as (...all: unknown[]) => void).apply(this, args);
    };
    const view = new Box();
    view.addChild(Object.assign(new Label(), look));
    view.addChild(Object.assign(new Label(), { ...look, text: '没人看见', visible: false }));
    const frame = () => advance(16);
    // The steps run in this order, each with the count back at 0. Asking for the texts uploads
    // nothing yet, the next frame uploads them in one go, and neither adding the view nor the
    // frame that shows it uploads more.
    const counts = [() => paintTexts(view), frame, () => stage.addChild(view), frame].map((step) => {
      count = 0;
      step();
      return count;
    });
    Object.assign(card, { texSubImage2D });
    return counts;
  }, look);
  expect(uploads).toEqual([0, 1, 0, 0]);
  // The view is still on the stage here, drawn from what was painted ahead; then a new label with
  // the same settings takes its place.
  const ahead = await picture();
  await show(look);
  expect(await picture()).toBe(ahead);
});

test('typing goes through a field of the page that lies over the drawn text', async () => {
  await page.evaluate(() => {
    const input = Object.assign(new engine.TextInput(), { x: 50, y: 40, width: 300, height: 50, valign: 'middle' });
    engine.stage.addChild(Object.assign(input, { restrict: '[一-龥]', maxChars: 3, name: 'input' }));
    const keys: string[] = [];
    Object.assign(globalThis, { keys });
    engine.stage.on('keydown', input, ({ key }: KeyboardEvent) => keys.push(key));
    input.on('enter', input, () => keys.push('sent'));
    engine.advance(16);
    engine.pointer.rest();
  });
  const text = () => page.evaluate(() => engine.stage.getChild<InstanceType<typeof engine.TextInput>>('input')!.text);
  // The middle of the input: 50 + 300 / 2 and 40 + 50 / 2. The tap opens the page's own field
  // there.
  await page.mouse.click(200, 65);
  const field = await page.locator('input').boundingBox();
  expect(field).toMatchObject({ x: 50, width: 300 });
  // A precision of -0.5 allows a difference of about 1.6 pixels.
  expect(field!.y + field!.height / 2).toBeCloseTo(65, -0.5);

  // Neither character is within the range that restrict allows, so the text stays empty, though
  // both keys are heard by the stage.
  await page.keyboard.type('a1');
  expect(await text()).toBe('');
  const keyboard = await page.context().newCDPSession(page);
  // Starts a composition as an input method does, with the caret after its 8 characters. While it
  // lasts, the field holds letters that restrict would refuse.
  await keyboard.send('Input.imeSetComposition', { text: 'ban zhan', selectionStart: 8, selectionEnd: 8 });
  expect(await page.locator('input').inputValue()).toBe('ban zhan');
  // these are for the input method
  await page.keyboard.press('Enter');
  await page.keyboard.press('Escape');
  // Ends the composition with four characters, of which maxChars leaves the first three, in the
  // engine's text and in the field alike.
  await keyboard.send('Input.insertText', { text: '半盏灯火' });
  expect([await text(), await page.locator('input').inputValue()]).toEqual(['半盏灯', '半盏灯']);
  // it is full, and what he types at its front doesn't push out its end
  await page.keyboard.press('Home');
  await keyboard.send('Input.insertText', { text: '灯火' });
  expect([await text(), await page.locator('input').inputValue()]).toEqual(['半盏灯', '半盏灯']);
  await page.keyboard.press('Enter');
  // The Enter and Escape pressed during the composition are missing. The later Enter sends the
  // input's own event first and reaches the stage after that.
  expect(await page.evaluate('keys')).toEqual(['a', '1', 'Home', 'sent', 'Enter']);

  // A tap elsewhere ends the typing and takes the field out of the page.
  await page.mouse.click(600, 1000);
  expect(await page.locator('input').count()).toBe(0);
});
