/*
 * Checks how the engine fits its stage to a device that is held sideways, lies flat, stands tall
 * or loses half its window. One page goes through all these states in turn, each starting from the
 * one before. The orientation is set by turnTo(), the window by its viewport, and seen() tells the
 * stage's size together with the colour of one pixel.
 */
import type { Page } from 'playwright-core';
import sharp from 'sharp';
import { afterAll, expect, test } from 'vitest';
import { openPage } from '../../tools/browser/page.ts';

/** The engine within the page: only what runs there may name it. */
declare const engine: typeof import('#engine');

let page: Page;

afterAll(() => page?.context().browser()?.close());

test('a phone held sideways shows the upright stage, and taps and typing find their places on it', async () => {
  page = await openPage('tests/browser/engine.ts', { width: 667, height: 375 });
  // The angle is laid over the browser's own, and stays configurable so that it can be turned back
  // later.
  const turnTo = (angle: number) =>
    page.evaluate((value) => Object.defineProperty(screen.orientation, 'angle', { value, configurable: true }), angle);
  await turnTo(90);
  await page.evaluate(async () => {
    const { Shape, TextInput, stage } = engine;
    await engine.startEngine({ canvas: document.querySelector('canvas')!, byHand: true, upright: true });
    stage.addChild(new Shape()).rect(0, 0, 100, 100, '#ff8000');
    stage.addChild(Object.assign(new TextInput(), { x: 100, y: 200, width: 300, height: 60, valign: 'middle' }));
    engine.pointer.rest();
  });
  const seen = async (left: number, top: number) => {
    const size = await page.evaluate(() => {
      engine.advance(16);
      return `${engine.stage.width}×${engine.stage.height}`;
    });
    const pixel = sharp(await page.screenshot()).extract({ left, top, width: 1, height: 1 });
    return `${size} #${(await pixel.removeAlpha().raw().toBuffer()).toString('hex')}`;
  };
  // the stage's upper left corner lies at the lower left of the window
  expect(await seen(10, 365)).toBe('750×1334 #ff8000');
  // With the stage turned, its x is (375 - 250) * 2 = 250 and its y is 115 * 2 = 230, the middle
  // of the input.
  await page.mouse.click(115, 250);
  const field = (await page.locator('input').boundingBox())!;
  // The input's 300 units of width now run up the window: from 375 - 400 / 2 = 175 over 150
  // pixels.
  expect([field.y, field.height].map(Math.round)).toEqual([175, 150]);
  expect(field.x + field.width / 2).toBeCloseTo(115, -0.5);

  // a tablet that lies
  await page.setViewportSize({ width: 1024, height: 768 });
  // The angle is still 90, yet this stage isn't turned: its corner is at the upper left. It is
  // 1334 high and 1334 * 1024 / 768, about 1779, wide.
  await expect.poll(() => seen(10, 10)).toBe('1779×1334 #ff8000');

  await turnTo(0);
  await page.setViewportSize({ width: 375, height: 812 });
  await expect.poll(() => seen(10, 10)).toBe('750×1624 #ff8000');
  // the keyboard comes, or another app takes half of the screen
  await page.setViewportSize({ width: 375, height: 300 });
  // Wider than high again, but at angle 0 the stage stays unturned and widens to 1334 * 375 / 300,
  // about 1668.
  await expect.poll(() => seen(10, 10)).toBe('1668×1334 #ff8000');
});
