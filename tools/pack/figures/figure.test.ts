/*
 * Draws each sample model, sends it through the skeleton format and back, and compares the motions
 * that come out with the names in the model table. Nothing is painted, so only bones, motions and
 * tracks are tested.
 */
import { resolve } from 'node:path';
import { expect, test } from 'vitest';
import { decodeSkeleton, encodeSkeleton } from '../../../src/engine/skeleton/format.ts';
import { readTable } from '../tables/source.ts';
import { drawFigure, type Model } from './figure.ts';

/** A hero, and a monster of every gait. */
const MODELS: Model[] = [
  { draw: 'hero', options: { seed: 1, camp: 'fire', job: 'attack', rarity: 4 }, size: 1 },
  ...['candle', 'inkcrow', 'stonelion', 'lavasmith'].map(
    (kind): Model => ({ draw: 'monster', options: { kind }, size: 1.5 }),
  ),
];

const { captions } = readTable(resolve(import.meta.dirname, '../../..'), 'mydb_moxingshuju_tbl');
/**
 * Only what stands before the first "|" counts; "id" fits the pattern too, so it is dropped by
 * name.
 */
const timed = captions
  .map((caption) => caption.split('|')[0]!)
  .filter((name) => /^[a-z]+[\d_]*$/.test(name) && name !== 'id');

test.each(MODELS)('a $draw plays every motion that models have a time for: $options', (model) => {
  const { sprites, ...drawing } = drawFigure(model);
  const pictures = sprites.map(({ left, top, scale }) => ({ x: 0, y: 0, width: 1, height: 1, left, top, scale }));
  const { motions, bones } = decodeSkeleton(encodeSkeleton({ ...drawing, pictures }));
  // If no caption matched, the next check would pass with an empty list.
  expect(timed).toContain('attack1_1');
  expect(motions.flatMap(({ names }) => names)).toEqual(expect.arrayContaining(timed));
  // A root's parent is -1, which passes even at index 0; a bone listed before its parent fails.
  for (const [i, { parent }] of bones.entries()) expect(parent).toBeLessThan(i);
  // a loop has no seam: what it shows last is what it shows first
  const run = motions.find(({ names }) => names.includes('run'))!;
  // Precision 0 lets both ends differ by less than 0.5.
  for (const { values } of run.tracks) expect(values[values.length - 1]).toBeCloseTo(values[0]!, 0);
});
