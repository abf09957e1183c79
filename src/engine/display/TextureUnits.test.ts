/*
 * Checks that textures keep their units from one batch to the next while the vertices still point
 * to the right pictures. Imitated batches go through one `TextureUnits`, and a map plays the
 * graphics card, remembering what each unit holds, so that only real changes are counted.
 */
import { type Batch, TextureSource } from 'pixi.js';
import { expect, test } from 'vitest';
import { TextureUnits, UNUSED } from './TextureUnits.ts';

const [hero, foe, bars, letters] = ['hero', 'foe', 'bars', 'letters'].map((label) => new TextureSource({ label }));

/** A batch as the renderer makes it: the units are counted from 0, and each picture has four vertices of six numbers. */
function batchOf(...sources: TextureSource[]): Batch {
  const uint32View = new Uint32Array(sources.length * 24);
  const elements = sources.map((_, unit) => {
    const at = unit * 24;
    for (let corner = 0; corner < 4; corner++) uint32View[at + corner * 6 + 5] = (unit << 16) | 5;
    return { _textureId: unit, _attributeStart: at, attributeSize: 4 };
  });
  const textures = {
    textures: [...sources],
    count: sources.length,
    ids: Object.fromEntries(sources.map(({ uid }, unit) => [uid, unit])),
    // Only the ids go here, because `settle` writes the count and the list of textures itself.
    clear() {
      this.ids = {};
    },
  };
  return { textures, elements, batcher: { attributeBuffer: { uint32View } } } as unknown as Batch;
}

/** The texture that each vertex is drawn with. */
function drawnWith({ textures, batcher }: Batch): string[] {
  const vertices = batcher.attributeBuffer.uint32View;
  const looks = [...vertices].filter((_, i) => i % 6 === 5);
  // The lower half of the number must survive when the unit in the upper half is changed.
  expect(looks.every((look) => (look & 0xffff) === 5)).toBe(true);
  return looks.map((look) => textures.textures[look >> 16]!.label);
}

test('a texture stays in its unit from batch to batch, and only one that was needed longer ago makes room', () => {
  const units = new TextureUnits(3);
  const held = new Map<number, TextureSource>();
  const draw = (...sources: TextureSource[]) => {
    const batch = batchOf(...sources);
    units.settle(batch);
    expect(drawnWith(batch)).toEqual(sources.flatMap(({ label }) => Array(4).fill(label)));
    const { textures, count } = batch.textures;
    // Units marked `UNUSED` don't count as changed: what they held before stays there for a later
    // batch.
    const moved = [...textures.slice(0, count).entries()].filter(([i, one]) => one !== UNUSED && held.get(i) !== one);
    for (const [unit, source] of moved) held.set(unit, source);
    return moved.map(([, { label }]) => label);
  };
  expect(draw(hero!, bars!)).toEqual(['hero', 'bars']);
  // The third unit is still free, so hero stays in unit 0 though this batch doesn't need it.
  expect(draw(foe!, bars!)).toEqual(['foe']);
  expect(draw(bars!, hero!)).toEqual([]);
  // Foe was last needed in the second batch, hero and bars in the third, so letters take foe's
  // unit 2.
  expect(draw(letters!, bars!)).toEqual(['letters']);
  expect(draw(hero!, letters!, bars!)).toEqual([]);
});
