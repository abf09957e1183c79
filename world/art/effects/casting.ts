// What goes before a blow, and what it leaves on the ground. Missiles fly to the right, with their tip at the anchor; the
// anchor of the others lies on the ground.

import { camps } from '../colours.ts';
import { relicPicture } from '../figures/relic.ts';
import { at } from '../icons/paint.ts';
import type { PieceName } from './art.ts';
import type { EffectRecipe, Key, Size } from './effect.ts';
import { breathing, many, part, rising, solid, spray, wave } from './moves.ts';

/**
 * Both keys hold the same pose, so the piece stands still for the whole loop. The second one is
 * needed because pose shows nothing after the last key: with the key at 0 alone, the piece would
 * vanish right after the start.
 */
const held = (x: number, size: Size, alpha = 1): Key[] => [
  [0, x, 0, size, 0, alpha],
  [1, x, 0, size, 0, alpha],
];

/** What a missile loses on its way. */
const sparks = (art: PieceName, n: number, size: number) =>
  many(n, (i, k) =>
    part(
      art,
      [
        [k, -10, 0, size, 0, 1],
        [k + 0.6, -150, (i % 2 ? 1 : -1) * (10 + 4 * i), size * 0.3, 90, 0],
      ],
      { wrap: true },
    ),
  );

export const casting = {
  dart: {
    colour: camps.wind,
    time: 300,
    loop: true,
    // A mote lives for 0.6 of the loop. One that starts at 0.7 ends at 1.3, and thanks to wrap it
    // finishes during the first 0.3 of the next round.
    parts: () => [part('streak', held(-130, [1, 1.2], 0.8)), solid('arrow', held(-70, 0.65)), ...sparks('mote', 3, 1)],
  },
  comet: {
    colour: camps.water,
    time: 400,
    loop: true,
    parts: () => [
      part('lance', held(-80, [0.8, 1.1], 0.9)),
      breathing('glow', 0, 0, [0.6, 0.9], [0.75, 1]),
      breathing('flare', 0, 0, [0.7, 1], [0.95, 1]),
      ...sparks('spark', 6, 1.2),
    ],
  },
  // light runs together into somebody who is about to cast
  gather: {
    colour: camps.light,
    time: 800,
    parts: () => [
      part('circle', [
        [0, 0, 0, [0.4, 0.13], 0, 0],
        [0.25, 0, 0, [1.1, 0.36], 0, 1],
        [0.8, 0, 0, [1.2, 0.4], 0, 0.9],
        [1, 0, 0, [1.5, 0.5], 0, 0],
      ]),
      ...many(10, (_, k) => {
        const [x, y] = at(0, 0, 210, k * 1080 + k * 120);
        // With k at 0.5 a spark appears at 0.175, is brightest at 0.295 and has faded to 0.4 by
        // 0.575, close to the middle at 0, -140. As long as k stays below 1 the last one arrives
        // before 0.75, when the glow peaks.
        return part('spark', [
          [k * 0.35, x, y * 0.7 - 150, 0.6, 0, 0],
          [k * 0.35 + 0.12, x * 0.75, y * 0.5 - 150, 1.8, 60, 1],
          [k * 0.35 + 0.4, 0, -140, 0.8, 180, 0.4],
        ]);
      }),
      part('glow', [
        [0.3, 0, -140, 0.4, 0, 0],
        [0.75, 0, -140, 1.5, 0, 0.8],
        [1, 0, -140, 2.2, 0, 0],
      ]),
    ],
  },
  quake: {
    colour: camps.fire,
    time: 800,
    // Sizes much wider than high make the glow lie flat on the ground. It is gone after 0.8, its
    // last key.
    parts: () => [
      part('glow', [
        [0, 0, 0, [0.8, 0.3], 0, 0],
        [0.12, 0, 0, [2.4, 1], 0, 0.9],
        [0.8, 0, 0, [3, 1.3], 0, 0],
      ]),
      wave(0.04, 0.4, 2.4, 0.42),
      wave(0.2, 0.3, 1.9, 0.42),
      wave(0.36, 0.2, 1.4, 0.42),
      ...spray('spark', 12, 0.08, 190, { up: 70, add: true, size: 1.3 }),
    ],
  },
  nightfall: {
    colour: camps.dark,
    time: 4000,
    loop: true,
    // The haze must cover what is behind it: added light can only brighten, so a dark colour would
    // hardly show.
    parts: () => [
      ...[-90, 0, 90].map((x, i) => breathing('haze', x, i * 30 - 70, [1.7, 0.35], [2, 0.55], { add: false })),
      ...rising('mote', 10, { wide: 170, high: 240, from: 60, endless: true, colour: '#cfd4ff' }),
    ],
  },
  // as it floats over a line-up
  relic: {
    colour: camps.light,
    time: 2400,
    loop: true,
    // Size and opacity are the same at both ends, so the lift alone moves the relic. It covers the
    // glow instead of adding to it.
    parts: ({ word, rank }) => [
      breathing('glow', 0, 0, [1.1, 0.4], [1.3, 0.75]),
      breathing(relicPicture({ word, quality: rank }), 0, 0, [1, 1], [1, 1], { lift: 12, add: false }),
      ...rising('mote', 6, { wide: 80, high: 170, from: 80, endless: true }),
    ],
  },
} satisfies Record<string, EffectRecipe>;
