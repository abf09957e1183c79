/*
 * Runs Shelves through a long repeatable mix of takes and frees, keeping its own list of places to
 * compare each new one with. At the end all are given back, and the page must be whole again.
 */
import { expect, test } from 'vitest';
import { type Place, Shelves } from './Shelves.ts';

const [WIDTH, HEIGHT] = [512, 256];

function overlaps(a: Place, b: Place): boolean {
  return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
}

test('places never overlap, whatever comes and goes, and all room comes back', () => {
  const shelves = new Shelves(WIDTH, HEIGHT);
  const taken: Place[] = [];
  let seed = 1;
  const random = (below: number) => {
    // The product stays far below 2 to the 53rd, so it is exact and every run sees the same
    // sequence.
    seed = (seed * 48271) % 0x7fffffff;
    return seed % below;
  };
  let refused = 0;
  for (let i = 0; i < 3000; i++) {
    const place = random(5) < 3 ? shelves.take(1 + random(200), 1 + random(60)) : undefined;
    if (place === null) refused++;
    if (place) {
      expect(taken.find((other) => overlaps(place, other))).toBeUndefined();
      expect(place.x + place.width <= WIDTH && place.y + place.height <= HEIGHT).toBe(true);
      taken.push(place);
    } else if (taken.length) shelves.free(taken.splice(random(taken.length), 1)[0]!);
  }
  expect(refused).toBeGreaterThan(0);
  for (const place of taken) shelves.free(place);
  expect(shelves.empty).toBe(true);
  // Fits only if the emptied shelves have joined into one of full height.
  expect(shelves.take(WIDTH, HEIGHT)).toEqual({ x: 0, y: 0, width: WIDTH, height: HEIGHT });
});
