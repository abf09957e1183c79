// What somebody suffers from, or is protected by, for as long as it lasts. These stand at the feet, 0, 0, of somebody as
// tall as most heroes, 285 pixels; whoever is taller gets them larger. What burns or lies there leaves the front edge of the
// ground free, whose colour tells on which side he is.

import { camps } from '../colours.ts';
import type { EffectRecipe } from './effect.ts';
import { breathing, many, part, rising, solid } from './moves.ts';

const HEAD = -285;
const MIDDLE = -140;

/** Glints here and there, each in its turn. */
const glints = (n: number, wide: number, top: number) =>
  many(
    n,
    (i, k, r) => {
      const [x, y] = [(((i * 0.618) % 1) * 2 - 1) * wide, -((i * 0.414 + 0.15) % 1) * top];
      return part(
        'spark',
        [
          [k, x, y, 0.3, 0, 0],
          [k + 0.12, x, y, 1 + r(), 40, 1],
          [k + 0.3, x, y, 0.3, 90, 0],
        ],
        { wrap: true },
      );
    },
    'glints',
  );

/** A tongue of fire on the ground, with a time of its own. */
const tongue = (x: number, size: number, delay: number) =>
  solid(
    'flame',
    [0, 0.25, 0.5, 0.75, 1].map((t) => {
      const w = Math.sin((t + delay) * Math.PI * 2);
      return [t, x + 3 * w, -10, [size * (1 - 0.08 * w), size * (1 + 0.16 * w)], 5 * w, 1];
    }),
  );

/** A flicker of lightning that is gone at once. */
const flicker = (t: number, x: number, y: number, size: number, turn: number) =>
  part('bolt', [
    [t, x, y, [size, size * 0.7], turn, 0],
    [t + 0.03, x, y, [size, size], turn, 1],
    [t + 0.08, x, y, [-size, size], turn, 0.5],
    [t + 0.14, x, y, [-size, size], turn, 0],
  ]);

export const states = {
  aflame: {
    colour: camps.fire,
    time: 900,
    loop: true,
    parts: () => [
      breathing('glow', 0, -70, [0.8, 0.45], [0.9, 0.7]),
      ...[
        [-48, 0.66, 0],
        [46, 0.7, 0.3],
        [-20, 0.95, 0.55],
        [22, 0.88, 0.8],
      ].map(([x, size, delay]) => tongue(x, size, delay)),
      ...rising('mote', 9, { high: 220, wide: 70, from: -20, endless: true }),
    ],
  },
  poisoned: {
    colour: '#7fce3c',
    time: 1800,
    loop: true,
    parts: ({ rank = 0 }) => [
      ...[
        [-38, 0.8, 0],
        [36, 0.86, 0.3],
        [0, 1.1, 0.6],
      ].map(([x, size, delay]) =>
        solid(
          'smoke',
          [0, 0.25, 0.5, 0.75, 1].map((t) => {
            const w = Math.sin((t + delay) * Math.PI * 2);
            return [t, x + 6 * w, 3 * w - 12, [size * (1 + 0.08 * w), size * 0.55], 0, 0.6];
          }),
        ),
      ),
      ...rising('bubble', 8 + rank * 5, { size: 1.1, wide: 74, high: 210, from: 0, add: false, endless: true }),
      // one for each time that it lies on somebody
      ...[0, -56, 56].slice(0, rank + 1).map((x, i) => {
        const late = i * 0.3;
        return solid(
          'skull',
          [
            [0.2 + late, x, -200, 0.4, -8, 0],
            [0.4 + late, x + 6, -250, 1.2, 6, 0.95],
            [0.66 + late, x - 6, -290, 1.2, -6, 0.9],
            [0.86 + late, x, -330, 0.8, 0, 0],
          ],
          { wrap: true },
        );
      }),
    ],
  },
  frozen: {
    colour: '#8fd0ff',
    time: 2400,
    loop: true,
    parts: () => [
      breathing('glow', 0, -60, [1.4, 0.3], [1.6, 0.5]),
      ...[
        [-62, 0.66, -24],
        [60, 0.72, 22],
        [-36, 0.96, -12],
        [34, 0.86, 13],
        [-4, 0.64, -2],
      ].map(([x, size, turn]) =>
        solid('ice', [
          [0, x, -6, size, turn, 0.92],
          [1, x, -6, size, turn, 0.92],
        ]),
      ),
      ...glints(7, 90, 150),
    ],
  },
  dazed: {
    colour: '#ffc23c',
    time: 1300,
    loop: true,
    parts: () => [
      part('ring', [
        [0, 0, HEAD, [0.66, 0.2], 0, 0.75],
        [1, 0, HEAD, [0.66, 0.2], 0, 0.75],
      ]),
      ...many(4, (_, k) =>
        solid(
          'star',
          Array.from({ length: 13 }, (_, j) => {
            const angle = ((k * 360 + j * 30) * Math.PI) / 180;
            const near = Math.sin(angle);
            const x = 70 * Math.cos(angle);
            return [j / 12, x, HEAD + 21 * near, 0.75 + 0.25 * near, 14 * Math.cos(angle), 0.72 + 0.28 * near];
          }),
          { smooth: false },
        ),
      ),
    ],
  },
  numb: {
    colour: camps.thunder,
    time: 1600,
    loop: true,
    parts: () => [
      flicker(0.02, -34, -60, 0.6, -24),
      flicker(0.24, 42, -110, 0.7, 18),
      flicker(0.5, 8, -40, 0.8, -6),
      flicker(0.74, -46, -130, 0.6, 30),
      ...glints(5, 70, 230),
    ],
  },
  shielded: {
    colour: camps.light,
    time: 2000,
    loop: true,
    // it ends above the ground, which tells whose he is
    parts: () => [breathing('dome', 0, MIDDLE - 14, [1.24, 0.25], [1.28, 0.4]), ...glints(5, 120, 270)],
  },
  lifted: {
    colour: '#ffc23c',
    time: 1500,
    loop: true,
    parts: () => [
      // it rises from the ground, whose light tells that it is his turn
      part('ring', [
        [0, 0, -24, [0.6, 0.2], 0, 0],
        [0.35, 0, -54, [0.84, 0.28], 0, 0.8],
        [1, 0, -110, [0.7, 0.23], 0, 0],
      ]),
      ...rising('mote', 10, { high: 250, wide: 80, from: 0, endless: true }),
    ],
  },
  weighed: {
    colour: camps.dark,
    time: 2000,
    loop: true,
    parts: () => [
      breathing('haze', 0, -20, [1, 0.5], [1.15, 0.8], { add: false }),
      ...many(3, (i, k) =>
        solid(
          'chevron',
          [
            [k, (i - 1) * 34, HEAD - 10, [0.5, -0.5], 0, 0],
            [k + 0.15, (i - 1) * 34, HEAD + 6, [0.5, -0.5], 0, 0.95],
            [k + 0.5, (i - 1) * 34, HEAD + 40, [0.5, -0.5], 0, 0],
          ],
          { wrap: true },
        ),
      ),
    ],
  },
  // the light of a legend, behind its back
  aura: {
    colour: '#ffc23c',
    time: 12_000,
    loop: true,
    parts: () => [
      breathing('glow', 0, MIDDLE - 40, [2.1, 0.35], [2.3, 0.6]),
      part(
        'rays',
        [
          [0, 0, MIDDLE - 40, 1.15, 0, 0.5],
          [1, 0, MIDDLE - 40, 1.15, 360, 0.5],
        ],
        { smooth: false },
      ),
      ...rising('mote', 24, { high: 330, wide: 130, from: 10, life: 0.25, endless: true }),
    ],
  },
} satisfies Record<string, EffectRecipe>;
