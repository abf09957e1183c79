/*
 * Checks that a tap is judged by when the finger came down, not by when the page hears of it. One
 * sprite covers the stage and notes its taps, while the test sends mouse events with timestamps of
 * its own.
 */
import type { Page } from 'playwright-core';
import { afterAll, expect, test } from 'vitest';
import { openPage } from '../../tools/browser/page.ts';

/** The engine within the page: only what runs there may name it. */
declare const engine: typeof import('#engine');
declare const heard: number[];

let page: Page;

afterAll(() => page?.context().browser()?.close());

test('a finger that came down before something was drawn does not mean it, however late the page hears of it', async () => {
  page = await openPage('tests/browser/engine.ts', { width: 375, height: 667 });
  const cdp = await page.context().newCDPSession(page);
  await page.evaluate(async () => {
    const { Sprite, clock, stage, startEngine } = engine;
    await startEngine({ canvas: document.querySelector('canvas')! });
    Object.assign(globalThis, { heard: [] });
    const question = stage.addChild(new Sprite()).addChild(new Sprite().size(750, 1334));
    question.on('tap', question, () => heard.push(clock.now));
  });
  const passed = () => page.evaluate(() => engine.clock.now);
  await expect.poll(passed).toBeGreaterThan(1500);
  const tap = async (ago: number) => {
    // In seconds, hence the division. 60 puts the press a minute back, before the sprite was
    // there, provided that the test got this far within a minute.
    const timestamp = Date.now() / 1000 - ago;
    for (const type of ['mousePressed', 'mouseReleased'] as const) {
      await cdp.send('Input.dispatchMouseEvent', { type, x: 100, y: 100, button: 'left', clickCount: 1, timestamp });
    }
    return page.evaluate(() => heard.length);
  };
  expect(await tap(60)).toBe(0);
  expect(await tap(0)).toBe(1);
});
