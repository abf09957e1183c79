/*
 * Writes a real atlas from four made-up pictures, then reads back its JSON and the pixels of its
 * first page. Raw pixel files in a temporary folder stand in for the cache that `writeAtlas` reads
 * from.
 */
import { mkdtempSync, readFileSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import sharp from 'sharp';
import { expect, test } from 'vitest';
import type { AtlasData } from '../../../src/engine/load/atlas.ts';
import { writeAtlas } from './atlas.ts';
import type { Picture } from './studio.ts';

test('an atlas names each picture in its order, lays equal ones down once and repeats their edges', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'atlas-'));
  const picture = (address: string, colour: number[], more: Partial<Picture> = {}): Picture => {
    // Named by colour, so `red.png` and `alias.png` share one file, and that shared name is what
    // makes the atlas lay them down once.
    const pixels = `${colour.join('-')}.pixels`;
    writeFileSync(join(folder, pixels), Buffer.from(Array.from({ length: 16 * 16 }, () => colour).flat()));
    return { address, width: 16, height: 16, pixels, ...more };
  };
  const red = [255, 0, 0, 255];
  await writeAtlas(
    join(folder, 'kit.json'),
    [
      picture('ui/kit/red.png', red, { slice: [4, 5, 6, 7] }),
      picture('ui/kit/blue.png', [0, 0, 255, 255]),
      picture('ui/kit/alias.png', red),
      { address: 'ui/kit/large.png', width: 900, height: 900, slice: [9, 9, 9, 9], file: 'large.webp' },
    ],
    folder,
  );

  const { pages, frames, slices } = JSON.parse(readFileSync(join(folder, 'kit.json'), 'utf8')) as AtlasData;
  // `large.png` has no `pixels`, so it gets no frame, yet its slice is still noted.
  expect(Object.keys(frames)).toEqual(['ui/kit/red.png', 'ui/kit/blue.png', 'ui/kit/alias.png']);
  expect(frames['ui/kit/alias.png']).toEqual(frames['ui/kit/red.png']);
  expect(slices).toEqual({ 'ui/kit/red.png': [4, 5, 6, 7], 'ui/kit/large.png': [9, 9, 9, 9] });

  // The first entry, skipped here, is the index of the page.
  const [, x, y, width, height] = frames['ui/kit/red.png']!;
  // One pixel more on each side: 18 by 18 for a picture of 16, which takes in the repeated edge.
  const around = await sharp(join(folder, pages[0]!))
    .extract({ left: x - 1, top: y - 1, width: width + 2, height: height + 2 })
    .raw()
    .toBuffer();
  // Every fourth byte from 0 is red. WebP is lossy here, so the colour only has to come close,
  // while an empty gutter would give about 0.
  expect(Math.min(...around.filter((_, i) => i % 4 === 0))).toBeGreaterThan(200);
  expect(Math.min(...around.filter((_, i) => i % 4 === 3))).toBe(255);
});
