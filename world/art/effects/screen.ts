// Effects of screens: summoning, growing, rewards, and the quiet ones on buttons and items.

import { camps, qualities } from '../colours.ts';
import type { Point } from '../figures/figure.ts';
import { at } from '../icons/paint.ts';
import type { PieceName } from './art.ts';
import type { EffectRecipe } from './effect.ts';
import { flash, many, part, rising, solid, spray, turning, wave } from './moves.ts';

/**
 * Describes longer scenes as recipes whose pieces are built on demand from keys timed between 0
 * and 1. One-off scenes lead up to a moment of impact and fade out by the end, while looping ones
 * have to hide the seam between two rounds. A shared builder makes the three recipes that differ
 * only in their piece and colour. The summoning alone reads a rank, which changes its sizes, its
 * colours and the number of its pieces.
 */
const gold = '#ffc23c';
/** Colours of the five grades of a summoning. */
export const grades = qualities.slice(2);

/** Where the edge of a rare item glints. */
const GLINTS: Point[] = [
  [-50, -44],
  [46, -50],
  [52, 20],
  [-54, 30],
  [4, -56],
  [20, 52],
];

/** What may be found floats in its own light. */
const found = (thing: PieceName, colour: string): EffectRecipe => ({
  colour,
  time: 3600,
  loop: true,
  // Rays and thing both end as they began, the rays after a full turn. The sparks start all
  // through the loop and last half of it, so the ninth, starting at about 0.89, relies on wrapping
  // to finish in the next round.
  parts: () => [
    turning('rays', 0.95, 360, 0.45),
    solid(thing, [
      [0, 0, 4, 1.15, 0, 1],
      [0.5, 0, -12, 1.15, 0, 1],
      [1, 0, 4, 1.15, 0, 1],
    ]),
    ...rising('spark', 9, { wide: 96, high: 150, from: 70, endless: true }),
  ],
});

/**
 * In a looping recipe a piece must end where it began, be invisible at the seam, or lie outside
 * the clip there; otherwise it jumps with every round.
 */
export const screen = {
  summon: {
    colour: '#5aa7f0',
    time: 2200,
    ground: true,
    // Rank counts from 0. It widens the pillar, from 0.6 at rank 0 to 1.24 at rank 4, and
    // brightens the rays from 0.6 to 1, so a rank above 4 would push their opacity past 1.
    parts: ({ rank = 0 }) => {
      // Below rank 4 the list is empty, so its three lookups give undefined and rays, circle and
      // pillar get no colour of their own.
      const also = rank > 3 ? [gold, '#5fe0ff', '#b975ea'] : [];
      return [
        part(
          'circle',
          [
            [0, 0, 70, [0.1, 0.04], 0, 0],
            [0.14, 0, 70, [0.85, 0.32], 0, 1],
            [0.9, 0, 70, [0.92, 0.35], 0, 1],
            [1, 0, 70, [1, 0.38], 0, 0],
          ],
          { colour: also[1] },
        ),
        part('ring', [
          [0.1, 0, 70, [1.3, 0.5], 0, 0],
          [0.3, 0, 70, [0.4, 0.15], 0, 1],
          [0.36, 0, 70, [0.1, 0.04], 0, 0],
        ]),
        part(
          'pillar',
          [
            [0.26, 0, 74, [0.05, 0.9], 0, 0],
            [0.38, 0, 74, [0.6 + rank * 0.16, 1], 0, 1],
            [0.7, 0, 74, [0.5 + rank * 0.14, 1], 0, 0.8],
            [0.94, 0, 74, [0.2, 1], 0, 0],
          ],
          { colour: also[2] },
        ),
        part(
          'rays',
          [
            [0.4, 0, -20, 0.2, 0, 0],
            [0.54, 0, -20, 0.7 + rank * 0.11, 20, 0.6 + rank * 0.1],
            [0.9, 0, -20, 0.75 + rank * 0.11, 60, 0.6 + rank * 0.1],
            [1, 0, -20, 0.9, 70, 0],
          ],
          { colour: also[0] },
        ),
        solid('gem', [
          [0.3, 0, 60, [0.1, 0.2], 0, 0],
          [0.42, 0, 6, [0.9, 1.1], 0, 1],
          [0.52, 0, -26, [1.05, 1], 0, 1],
          [0.8, 0, -20, [1.05, 1.05], 0, 1],
          [0.94, 0, -20, [1.5, 1.5], 0, 0],
        ]),
        part('glow', [
          [0.44, 0, -20, 0.3, 0, 0],
          [0.5, 0, -20, 1.1 + rank * 0.22, 0, 1],
          [0.66, 0, -20, 1.2, 0, 0.3],
          [0.96, 0, -20, 1.2, 0, 0],
        ]),
        ...many(rank + 1, (i, k) => {
          // Centres the row whatever its length: rank 2 gives -38, 0 and 38, rank 0 a single star
          // at 0.
          const x = (i - rank / 2) * 38;
          // Outer stars sit higher, which bends the row: rank 2 gives 56, 62 and 56.
          const y = 62 - Math.abs(i - rank / 2) * 6;
          // The stars land one after another but leave together. The share stays below 1, so even
          // the last has settled before 0.82, well ahead of the common key at 0.93.
          return solid('star', [
            [0.56 + k * 0.14, x, y + 30, 0.2, -90, 0],
            [0.64 + k * 0.14, x, y, 1, 10, 1],
            [0.68 + k * 0.14, x, y, 0.78, 0, 1],
            [0.93, x, y, 0.78, 0, 1],
            [1, x, y, 0.9, 0, 0],
          ]);
        }),
        ...(rank > 1
          ? many(rank * 4, (i, k, r) => {
              // Angles are even and only the distance is left to chance, 100 to 150 from the point
              // where the gem hangs. Rank 2 makes 8 sparks 45 degrees apart, rank 4 makes 16.
              const [x, y] = at(0, -20, 100 + 50 * r(), k * 360);
              return part(
                'spark',
                [
                  [0.5 + r() * 0.2, x * 0.4, y * 0.4, 0.3, 0, 0],
                  [0.66 + r() * 0.1, x, y, 1.6, 40, 1],
                  [0.9, x * 1.1, y * 1.1, 0.4, 80, 0],
                ],
                { colour: rank > 3 ? grades[i % 5] : gold },
              );
            })
          : []),
        ...(rank > 3 ? [wave(0.46, 0.3, 1.6), wave(0.54, 0.3, 1.7)] : []),
      ];
    },
  },
  level: {
    colour: '#ffc23c',
    time: 1200,
    ground: true,
    // The three rings climb from 66 to -70, each 0.14 after the one before, and the last is gone
    // at 0.78. The sparks' starts are squeezed into the first half, so the last also ends before
    // 1.
    parts: () => [
      part('pillar', [
        [0, 0, 66, [0.1, 0.8], 0, 0],
        [0.16, 0, 66, [1, 1], 0, 0.9],
        [0.6, 0, 66, [0.85, 1], 0, 0.6],
        [0.9, 0, 66, [0.3, 1], 0, 0],
      ]),
      ...[0, 0.14, 0.28].map((t) =>
        part('ring', [
          [t, 0, 66, [0.4, 0.14], 0, 0],
          [t + 0.14, 0, 40, [0.85, 0.3], 0, 1],
          [t + 0.5, 0, -70, [0.7, 0.25], 0, 0],
        ]),
      ),
      solid('chevron', [
        [0.1, 0, 60, 0.4, 0, 0],
        [0.28, 0, -8, 1.5, 0, 1],
        [0.36, 0, 0, 1.25, 0, 1],
        [0.7, 0, -6, 1.25, 0, 1],
        [0.9, 0, -60, 1, 0, 0],
      ]),
      ...rising('spark', 14, { high: 250, wide: 80, from: 64 }),
    ],
  },
  starup: {
    colour: '#ffc23c',
    time: 1100,
    // The big star falls in at size 3.6, is squeezed to 1.7 as it lands at 0.3, springs to 2.7 and
    // settles at 2.3. Flash, ring and both sprays are timed around that landing.
    parts: () => [
      part('rays', [
        [0.12, 0, 0, 0.2, 0, 0],
        [0.34, 0, 0, 0.85, 30, 0.9],
        [0.75, 0, 0, 0.9, 70, 0.8],
        [1, 0, 0, 0.6, 95, 0],
      ]),
      flash(0.26, 1.3),
      ...spray('star', 8, 0.32, 140, { size: 0.5, fall: 50 }),
      solid('star', [
        [0, 0, -120, 3.6, -200, 0],
        [0.16, 0, -40, 3, -60, 1],
        [0.3, 0, 0, 1.7, 0, 1],
        [0.36, 0, 0, 2.7, 0, 1],
        [0.46, 0, 0, 2.3, 0, 1],
        [0.82, 0, 0, 2.3, 0, 1],
        [1, 0, 0, 2.6, 0, 0],
      ]),
      wave(0.3, 0.3, 1.4),
      ...spray('spark', 8, 0.34, 150, { add: true, seed: 'up' }),
    ],
  },
  reward: {
    colour: '#ffc23c',
    time: 1300,
    parts: () => [
      part('rays', [
        [0, 0, 0, 0.3, 0, 0],
        [0.15, 0, 0, 1, 20, 0.95],
        [0.8, 0, 0, 1, 70, 0.9],
        [1, 0, 0, 0.9, 85, 0],
      ]),
      part('glow', [
        [0, 0, 0, 0.4, 0, 0],
        [0.12, 0, 0, 1.4, 0, 1],
        [0.4, 0, 0, 1, 0, 0.7],
        [1, 0, 0, 0.9, 0, 0],
      ]),
      ...many(16, (i, k, r) => {
        // Sixteen bits leave at steps of 22.5 degrees and reach 90 to 150; the keys below lift
        // them by 20 first and then drop them by 90.
        const [x, y] = at(0, 0, 90 + 60 * r(), k * 360);
        // Shapes repeat every four and colours every five, so no shape is tied to one colour: the
        // stars at 1, 5, 9 and 13 take colours 1, 0, 4 and 3. The const assertion keeps the names
        // as literals, which the piece type needs.
        return solid(
          (['splinter', 'star', 'leaf', 'splinter'] as const)[i % 4],
          [
            [0.04, 0, 10, 0.3, 0, 0],
            [0.14, x * 0.5, y * 0.6 - 20, i % 4 === 1 ? 0.55 : 1.1, r() * 200, 1],
            [0.45, x, y - 20, i % 4 === 1 ? 0.5 : 1, r() * 400, 1],
            [0.95, x * 1.1, y + 90, i % 4 === 1 ? 0.4 : 0.8, r() * 800, 0],
          ],
          { colour: ['#5aa7f0', '#ff7ac0', '#58cc8c', '#ffc23c', '#b975ea'][i % 5] },
        );
      }),
      ...spray('spark', 8, 0.1, 150, { add: true }),
    ],
  },
  shine: {
    colour: '#ffffff',
    time: 1600,
    loop: true,
    clip: [-120, -36, 240, 72, 18],
    // The sheen crosses in the first half, then waits at 190, beyond the clip's edge at 120, while
    // it fades. That makes the pause between sweeps and hides the jump back to -190. The flare
    // lights up near the right end as the sheen gets there.
    parts: () => [
      part('sheen', [
        [0, -190, 0, 1, 0, 0.9],
        [0.5, 190, 0, 1, 0, 0.9],
        [1, 190, 0, 1, 0, 0],
      ]),
      part('flare', [
        [0.36, 96, -26, 0.1, 0, 0],
        [0.48, 96, -26, 0.6, 30, 1],
        [0.62, 96, -26, 0.1, 70, 0],
      ]),
    ],
  },
  gears: {
    colour: '#ffc23c',
    time: 2400,
    loop: true,
    // Each gear goes through exactly 360 degrees, the smaller two backwards, as from 18 to -342.
    // Smoothing is off, since easing at the ends would make them falter at every round.
    parts: () => [
      solid(
        'gear',
        [
          [0, -34, 12, 1, 0, 1],
          [1, -34, 12, 1, 360, 1],
        ],
        { smooth: false },
      ),
      solid(
        'gear',
        [
          [0, 42, -26, 0.72, 18, 1],
          [1, 42, -26, 0.72, -342, 1],
        ],
        { smooth: false },
      ),
      solid(
        'gear',
        [
          [0, 46, 54, 0.5, 8, 1],
          [1, 46, 54, 0.5, -352, 1],
        ],
        { smooth: false },
      ),
    ],
  },
  trove: found('chest', '#ffc23c'),
  unearthed: found('urn', '#7fd8ff'),
  mined: found('lorry', '#ff9ad0'),
  rare: {
    colour: camps.light,
    time: 2000,
    loop: true,
    clip: [-58, -58, 116, 116, 15],
    // With six glints the starts lie about 0.13 apart and each lasts 0.2, so neighbours overlap
    // slightly. The share stays below 1, so even with more points the last would end before 1 and
    // need no wrapping. The sheen starts and stops at 110, outside the clip's edge at 58.
    parts: () => [
      ...many(GLINTS.length, (i, k) =>
        part('spark', [
          [k * 0.8, ...GLINTS[i], 0.2, 0, 0],
          [k * 0.8 + 0.1, ...GLINTS[i], 1.5, 40, 1],
          [k * 0.8 + 0.2, ...GLINTS[i], 0.2, 80, 0],
        ]),
      ),
      part('sheen', [
        [0.3, -110, 0, [0.7, 1], 0, 0.5],
        [0.6, 110, 0, [0.7, 1], 0, 0.5],
      ]),
    ],
  },
} satisfies Record<string, EffectRecipe>;
