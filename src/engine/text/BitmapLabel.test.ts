/*
 * Loads a tiny bitmap font and its page from memory and checks the sizes that a label gets from
 * them. One test lets the net fail first and expects the retry to bring both files; the other
 * follows a label from no size to its full one. Both share the loader and what it keeps, so their
 * order matters.
 */
import { expect, test } from 'vitest';
import { advance, BitmapLabel, Image, loader, onError, startHeadless } from '#engine';

startHeadless();

const PAGE = 'iVBORw0KGgoAAAANSUhEUgAAAAQAAAACCAYAAAB/qH1jAAAAEklEQVR42mP43+DwHxkzoAsAAHYhFfGNk3Y3AAAAAElFTkSuQmCC';
/**
 * The last number of each sign is its advance, from which the widths below follow: "12" is 10 + 14
 * = 24.
 */
const FONT = {
  page: 'num_star.png',
  size: 20,
  lineHeight: 24,
  glyphs: { '1': [0, 0, 1, 2, 0, 4, 10], '2': [1, 0, 2, 2, 1, 4, 14], '-': [3, 0, 1, 1, 0, 10, 8] },
};

const files: Record<string, Uint8Array<ArrayBuffer>> = {
  'bitmapFont/num_star.fnt': new TextEncoder().encode(JSON.stringify(FONT)),
  'bitmapFont/num_star.png': Uint8Array.from(atob(PAGE), (sign) => sign.charCodeAt(0)),
};

test('letters and pictures that could not be loaded come when the net is back', async () => {
  onError(() => {});
  loader.transport = async () => {
    throw new Error('offline');
  };
  const image = Object.assign(new Image(), { skin: 'bitmapFont/num_star.png' });
  const label = Object.assign(new BitmapLabel(), { font: 'num_star', text: 12 });
  const rest = async () => {
    while (loader.pending) {
      await new Promise((next) => setTimeout(next, 1));
      advance(16);
    }
  };
  await rest();
  expect([image.width, label.width]).toEqual([0, 0]);
  loader.transport = async (address) => files[address]!;
  // A failed load is tried again by the clock, so time has to pass before there is anything to
  // wait for.
  advance(10_000);
  await rest();
  expect([image.width, label.width]).toEqual([4, 24]);
  // Otherwise the next test would find the font at once, and its label would never be without a
  // size.
  loader.release('bitmapFont/num_star.fnt');
});

test('takes its size when its font arrives, and at once where the font is known', async () => {
  loader.transport = async (address) => files[address]!;
  const label = Object.assign(new BitmapLabel(), { font: 'num_star', text: -12, anchorX: 0.5, x: 100 });
  expect(label.width).toBe(0);
  const arrived = new Promise((done) => label.on('loaded', label, done as () => void));
  const frames = setInterval(() => advance(16), 1);
  await arrived;
  clearInterval(frames);
  // 8 + 10 + 14 = 32, and half of that left of 100 is 84.
  expect([label.width, label.height, label.leftEdge]).toEqual([32, 24, 84]);

  const other = Object.assign(new BitmapLabel(), { font: 'num_star', fontSize: 10, letterSpacing: 1 });
  other.text = '1?2';
  // The font has no "?", so that is skipped. Half size makes 24 into 12, and one gap adds 1.
  expect([other.textWidth, other.textHeight]).toEqual([13, 12]);
});
