// Effects that stay: backgrounds, frames and marks that run in a loop without a seam, and how they appear.
// What appears ends in the very pose in which its loop begins: "unfold" becomes "halo", "darken" becomes "gloom".

import { camps } from '../colours.ts';
import type { Point } from '../figures/figure.ts';
import { at } from '../icons/paint.ts';
import type { PieceName } from './art.ts';
import type { EffectRecipe, Key, Size } from './effect.ts';
import { breathing, flash, many, part, rising, solid, spray, turning, wave } from './moves.ts';

/**
 * Only the usual colour: one that is passed to effect takes its place.
 */
const gold = '#ffc23c';

/** A point on the edge of a cell of 116 by 116, at a share of the way around. */
function edge(share: number): Point {
  // The double remainder also brings shares below 0 into range, which the tails of the runners
  // need. A share of -0.02 becomes 0.98 and a way of 3.92: side 3, at 48.72 along it, so the point
  // is -58, -48.72.
  const way = (((share % 1) + 1) % 1) * 4;
  const [side, along] = [Math.floor(way), (way % 1) * 116 - 58];
  // Top, right, bottom, left. Each side begins where the one before it ends, so the path has no
  // gaps and runs clockwise from the top left corner.
  const sides: Point[] = [
    [along, -58],
    [58, along],
    [-along, 58],
    [-58, -along],
  ];
  return sides[side];
}

/** A light that runs around that edge, from a share of the way on. */
const runner = (art: PieceName, from: number, size: number, alpha: number) =>
  part(
    art,
    many(17, (i) => [i / 16, ...edge(from + i / 16), size, i * 90, alpha]),
    { smooth: false },
  );

/** Two such lights, opposite each other, with their tails. */
const runners = (size: number) =>
  [0, 0.5].flatMap((start) =>
    [0, 1, 2, 3].map((i) =>
      runner(i ? 'mote' : 'flare', start - i * 0.02, size * (i ? 3.2 - i * 0.7 : 1), 1 - i * 0.22),
    ),
  );

/** Lights that flare up here and there, each in its turn. */
const twinkles = (n: number, wide: number, high: number, size: number) =>
  many(
    n,
    (i, k, r) => {
      // Multiples of 0.618 and 0.414, cut to their fraction, scatter the lights without chance, so
      // they keep their places and rarely crowd. For i at 1 and wide at 48, x is 0.236 of 48,
      // about 11.3. Only the size is random.
      const [x, y] = [(((i * 0.618) % 1) * 2 - 1) * wide, (((i * 0.414 + 0.2) % 1) * 2 - 1) * high];
      return part(
        'spark',
        [
          [k, x, y, 0.2, 0, 0],
          [k + 0.12, x, y, size * (0.7 + r() * 0.6), 40, 1],
          [k + 0.3, x, y, 0.2, 90, 0],
        ],
        { wrap: true },
      );
    },
    'twinkle',
  );

/**
 * An entry that loops has to end as it begins, or be invisible where it jumps, or carry its parts
 * over the end with wrap.
 */
export const lasting = {
  unfold: {
    colour: gold,
    time: 700,
    // The last keys are the first pose of halo: rays at 1.3 with 0.6 opacity, glow at 1.9 with
    // 0.25. Change them only together.
    parts: () => [
      part('rays', [
        [0, 0, 0, 0.2, -60, 0],
        [0.4, 0, 0, 1.5, -14, 1],
        [1, 0, 0, 1.3, 0, 0.6],
      ]),
      part('glow', [
        [0, 0, 0, 0.3, 0, 0],
        [0.2, 0, 0, 2, 0, 1],
        [1, 0, 0, 1.9, 0, 0.25],
      ]),
      wave(0.1, 0.3, 2),
      ...spray('star', 8, 0.1, 190, { size: 0.5, fall: 70 }),
      ...spray('spark', 12, 0.12, 220, { add: true, size: 1.3, seed: 'unfold' }),
    ],
  },
  halo: {
    colour: gold,
    time: 6000,
    loop: true,
    parts: () => [
      turning('rays', 1.3, 360, 0.6),
      breathing('glow', 0, 0, [1.9, 0.25], [2.1, 0.4]),
      ...rising('spark', 14, { wide: 190, high: 230, from: 110, size: 1.1, life: 0.35, endless: true }),
    ],
  },
  darken: {
    colour: '#7d8bb8',
    time: 700,
    // Ends with haze at 2 and 0.8 and rays at 1.2 and 0.3, the values that gloom starts from.
    parts: () => [
      solid('haze', [
        [0, 0, 0, 0.6, 0, 0],
        [1, 0, 0, 2, 0, 0.8],
      ]),
      part('rays', [
        [0, 0, -80, 1, -20, 0],
        [1, 0, 0, 1.2, 0, 0.3],
      ]),
      ...spray('splinter', 9, 0.05, 170, { fall: 130 }),
    ],
  },
  gloom: {
    colour: '#7d8bb8',
    time: 6000,
    loop: true,
    // With high and from both negative the motes start above and sink, the reverse of halo. The
    // haze covers, since added light couldn't darken.
    parts: () => [
      breathing('haze', 0, 0, [2, 0.8], [2.15, 0.65], { add: false }),
      turning('rays', 1.2, 360, 0.3),
      ...rising('mote', 12, { wide: 200, high: -240, from: -120, life: 0.5, sway: 22, endless: true }),
    ],
  },
  sparkle: {
    colour: gold,
    time: 2400,
    loop: true,
    parts: () => [breathing('glow', 0, 0, [0.9, 0.12], [1, 0.26]), ...twinkles(7, 48, 44, 1.2)],
  },
  twinkle: {
    // on a single star
    colour: gold,
    time: 2000,
    loop: true,
    // Two flashes in turn. Each part exists only between its own first and last key, so nothing
    // shows from 0.4 to 0.5 and after 0.8, and the loop closes in the dark.
    parts: () => [
      part('flare', [
        [0, 0, 0, 0.1, 0, 0],
        [0.16, 0, 0, 0.46, 30, 1],
        [0.4, 0, 0, 0.1, 70, 0],
      ]),
      part('spark', [
        [0.5, 9, -9, 0.1, 0, 0],
        [0.62, 9, -9, 0.9, 30, 1],
        [0.8, 9, -9, 0.1, 60, 0],
      ]),
    ],
  },
  treasure: {
    colour: gold,
    time: 2400,
    loop: true,
    // Effect passes on a rank that may be undefined; without the default the sizes would become
    // NaN. Rays come from rank 2 on, and the sparks grow from 4 at rank 0 to 24 at rank 4.
    parts: ({ rank = 0 }) => [
      ...(rank > 1 ? [turning('rays', 0.6, 360, 0.7)] : []),
      breathing('glow', 0, 0, [0.5 + rank * 0.15, 0.3 + rank * 0.1], [0.6 + rank * 0.2, 0.6 + rank * 0.15]),
      ...rising('spark', 4 + rank * 5, { wide: 56, high: 110, from: 30, size: 0.9 + rank * 0.2, endless: true }),
    ],
  },
  frame: {
    colour: gold,
    time: 2400,
    loop: true,
    // Each of the two runners is a flare with three motes behind it, 0.02 of the way apart. At
    // 0.25 the motes measure 0.625, 0.45 and 0.275 and grow fainter to the back. Rank 0 has no
    // sparks.
    parts: ({ rank = 0 }) => [
      breathing('rim', 0, 0, [1, 0.4 + rank * 0.2], [1, 0.7 + rank * 0.2]),
      ...runners(0.25),
      ...(rank ? rising('spark', 8, { wide: 56, high: 130, from: 56, endless: true }) : []),
    ],
  },
  // around the portrait of a hero of many stars: faint, as a list has dozens of them, and the colour of the frame says how good he is
  portrait: {
    colour: gold,
    time: 4800,
    loop: true,
    parts: () => [breathing('rim', 0, 0, [1, 0.12], [1, 0.34]), ...runners(0.16)],
  },
  // the ground that he stands on
  pedestal: {
    colour: gold,
    time: 2400,
    loop: true,
    // Pairs of sizes flatten glow and rings into ellipses on the ground. From rank 1 a second,
    // wider ring shrinks while the inner one grows. The sparks go from 8 to 40 at rank 4.
    parts: ({ rank = 0 }) => [
      breathing('glow', 0, 0, [[2.6, 0.8], 0.5], [[2.9, 0.9], 0.8]),
      breathing('ring', 0, 0, [[1.3, 0.4], 0.8], [[1.34, 0.41], 1]),
      ...(rank ? [breathing('ring', 0, 0, [[1.62, 0.5], 0.9], [[1.56, 0.48], 0.5])] : []),
      ...rising('spark', 8 + rank * 8, { wide: 120, high: 260 + rank * 60, from: 10, size: 1.2, endless: true }),
    ],
  },
  pulse: {
    colour: gold,
    time: 1500,
    loop: true,
    // The rings start half a loop apart. The second lives from 0.5 to 1.4, so wrap carries its end
    // into the next round, while the first is still spreading. The negative height turns the
    // chevron over, and only its lift moves it.
    parts: () => [
      ...[0, 0.5].map((t) =>
        part(
          'ring',
          [
            [t, 0, 0, [0.15, 0.09], 0, 0],
            [t + 0.2, 0, 0, [0.45, 0.27], 0, 1],
            [t + 0.9, 0, 0, [0.95, 0.57], 0, 0],
          ],
          { wrap: true },
        ),
      ),
      breathing('chevron', 0, -62, [[0.7, -0.7], 1], [[0.7, -0.7], 1], { add: false, lift: 12 }),
    ],
  },
  siege: {
    colour: camps.fire,
    time: 1200,
    loop: true,
    // Side mirrors everything that has a direction: place, width and turn. The swords reach their
    // furthest turn at 0.5, just when the flare between them is brightest; the two times belong
    // together.
    parts: () => [
      breathing('glow', 0, 0, [0.6, 0.5], [0.75, 0.8]),
      ...[-1, 1].map((side) =>
        solid('sword', [
          [0, side * 34, 26, [side * 0.42, 0.42], side * -48, 1],
          [0.3, side * 26, 26, [side * 0.42, 0.42], side * -34, 1],
          [0.5, side * 22, 26, [side * 0.42, 0.42], side * -56, 1],
          [1, side * 34, 26, [side * 0.42, 0.42], side * -48, 1],
        ]),
      ),
      part('flare', [
        [0.4, 0, -8, 0.1, 0, 0],
        [0.5, 0, -8, 0.7, 20, 1],
        [0.8, 0, -8, 0.1, 60, 0],
      ]),
    ],
  },
  smoulder: {
    colour: camps.dark,
    time: 2400,
    loop: true,
    // The haze covers, so that it darkens what it lies on, and only the motes shine over it.
    parts: () => [
      breathing('haze', 0, 10, [0.8, 0.7], [0.95, 0.95], { add: false }),
      ...rising('mote', 10, { wide: 60, high: 140, from: 60, endless: true }),
    ],
  },
  guard: {
    colour: camps.light,
    time: 2000,
    loop: true,
    parts: () => [breathing('dome', 0, 0, [1, 0.9], [1.03, 1]), ...twinkles(4, 80, 80, 1.4)],
  },
  link: {
    colour: camps.dark,
    time: 500,
    loop: true,
    // Five keys alternate between a height of 1.1 and 0.6, and an odd number of them lets the
    // chain end as it began. Without smoothing the flare keeps its speed along the 154 pixels.
    parts: () => [
      part(
        'chain',
        [0, 0.25, 0.5, 0.75, 1].map((t, i) => [t, 0, 0, [1, i % 2 ? 0.6 : 1.1], 0, 1]),
        { smooth: false },
      ),
      part(
        'flare',
        [
          [0, 0, 0, 0.3, 0, 0.6],
          [0.5, 77, 0, 0.6, 40, 1],
          [1, 154, 0, 0.3, 80, 0.6],
        ],
        { smooth: false },
      ),
    ],
  },
  rush: {
    colour: gold,
    time: 900,
    loop: true,
    parts: () =>
      many(14, (i, k, r) => {
        const y = (((i * 0.618) % 1) * 2 - 1) * 130;
        // Drawn once and used in all four keys, so a streak keeps its shape while it crosses. It
        // is invisible at both ends of its way.
        const size: Size = [1 + r(), 0.6 + r() * 0.8];
        return part(
          'streak',
          [
            [k, -520, y, size, 0, 0],
            [k + 0.15, -260, y, size, 0, 0.9],
            [k + 0.4, 260, y, size, 0, 0.9],
            [k + 0.55, 520, y, size, 0, 0],
          ],
          { smooth: false, wrap: true },
        );
      }),
  },
  drift: {
    // lanterns that rise over the whole screen
    colour: '#ffb45c',
    time: 12000,
    loop: true,
    // The lanterns cover what is behind them, as solid things do; the motes add light and live
    // shorter, 0.6 of the loop against 0.9.
    parts: () => [
      ...rising('lantern', 9, {
        wide: 340,
        high: 1300,
        from: 700,
        size: 0.8,
        sway: 60,
        life: 0.9,
        add: false,
        endless: true,
      }),
      ...rising('mote', 16, { wide: 370, high: 900, from: 600, sway: 50, life: 0.6, endless: true }),
    ],
  },
  sky: {
    colour: '#9fb4ff',
    time: 6000,
    loop: true,
    // The circle makes a full turn in one loop, so its end meets its beginning.
    parts: () => [
      turning('circle', 1.1, 360, 0.6),
      breathing('glow', 0, 0, [1.1, 0.4], [1.3, 0.6]),
      ...twinkles(12, 180, 170, 1.6),
    ],
  },
  starfall: {
    colour: '#9fb4ff',
    time: 1200,
    parts: () => [
      ...many(10, (i, k, r) => {
        // Ten steps of 36 degrees go once around the circle from which the stars fall to the
        // middle.
        const [x, y] = at(0, 0, 260, i * 36 - 90);
        // With k at 0.5 a star appears at 0.15, shines at 0.25 and is gone at 0.5. For k below 1
        // the last one ends before 0.65, so flash and wave at 0.55 strike while the late stars
        // come in.
        return solid('star', [
          [k * 0.3, x, y, 0.3, 0, 0],
          [k * 0.3 + 0.1, x * 0.8, y * 0.8, 0.7 + r() * 0.4, 90, 1],
          [k * 0.3 + 0.35, 0, 0, 0.3, 400, 0],
        ]);
      }),
      flash(0.55, 2),
      wave(0.55, 0.3, 2),
      ...spray('spark', 14, 0.58, 210, { add: true, size: 1.4 }),
    ],
  },
  orb: {
    colour: camps.water,
    time: 2600,
    loop: true,
    parts: () => [
      breathing('glow', 0, 0, [0.8, 0.6], [0.95, 0.9]),
      breathing('orb', 0, 0, [1, 1], [1.04, 1], { add: false, lift: 6 }),
      ...many(3, (_i, k) =>
        part(
          'flare',
          many(13, (j) => {
            // Thirteen points make twelve steps and a closed round, which k shifts for each flare.
            // Y is flattened to 0.42, and the sine of the same angle changes the size between 0.1
            // and 0.34, so the flares seem to pass nearer and farther.
            const [x, y] = at(0, 0, 62, (j / 12 + k) * 360);
            return [j / 12, x, y * 0.42, 0.22 + 0.12 * Math.sin((j / 12 + k) * Math.PI * 2), j * 30, 1];
          }),
          { smooth: false },
        ),
      ),
    ],
  },
  wish: {
    colour: camps.water,
    time: 1000,
    // Glow and orb start in the pose in which the loop of orb begins, so one can follow the other
    // without a jump. The orb shrinks to 0.78 until 0.42, then bursts; wave and sparks start at
    // 0.56, when it has reached 1.5.
    parts: () => [
      part('glow', [
        [0, 0, 0, 0.8, 0, 0.6],
        [0.45, 0, 0, 0.5, 0, 1],
        [0.6, 0, 0, 2.4, 0, 1],
        [1, 0, 0, 2.8, 0, 0],
      ]),
      solid('orb', [
        [0, 0, 0, 1, 0, 1],
        [0.42, 0, 0, 0.78, 0, 1],
        [0.56, 0, 0, 1.5, 0, 1],
        [0.72, 0, 0, 1.9, 0, 0],
      ]),
      part('pillar', [
        [0.45, 0, 50, [0.1, 1], 0, 0],
        [0.6, 0, 50, [1.1, 1.3], 0, 1],
        [1, 0, 50, [0.3, 1.4], 0, 0],
      ]),
      wave(0.56, 0.3, 1.8),
      ...spray('spark', 14, 0.56, 190, { add: true, size: 1.3 }),
    ],
  },
  back: {
    // a card that lies face down
    colour: camps.water,
    time: 2400,
    loop: true,
    // The loop begins with the card at 0.98 in full view, the pose from which flip starts.
    parts: () => [breathing('card', 0, 0, [0.98, 1], [1, 1], { add: false, lift: 3 }), ...twinkles(3, 50, 92, 1.1)],
  },
  flip: {
    // its face is shown when a tenth of the time has passed: by then only the edge is seen
    colour: camps.water,
    time: 900,
    // At 0.1, which is 90 ms, the card is 0.02 wide, and by 0.12 it is gone. The glow is at its
    // brightest at 0.14, over the place where the change happens.
    parts: () => [
      solid('card', [
        [0, 0, 0, [0.98, 0.98], 0, 1],
        [0.1, 0, -8, [0.02, 1.08], 0, 1],
        [0.12, 0, -8, [0, 1.08], 0, 0],
      ]),
      part('glow', [
        [0.06, 0, 0, 0.6, 0, 0],
        [0.14, 0, 0, 1.3, 0, 1],
        [0.6, 0, 0, 1.5, 0, 0],
      ]),
      ...spray('spark', 12, 0.12, 140, { add: true, size: 1.2 }),
    ],
  },
  unveil: {
    // a rare card's face is shown only at the end: until then it rises, trembles and fills with light
    colour: '#f2a13f',
    time: 1100,
    // The keys must stay in order of time, as pose takes the first one that is later than the
    // moment: even a k of 1 would give 0.85, before the key at 0.86. Halfway, at 0.5, the card is
    // 1.19 large and tilted by 4 degrees. It ends edge on, under a glow of size 4 at full opacity.
    parts: () => [
      part('rays', [
        [0, 0, 0, 0.3, 0, 0],
        [0.8, 0, -14, 1.3, 70, 1],
        [1, 0, -14, 2.6, 100, 1],
      ]),
      solid('card', [
        [0, 0, 0, 0.98, 0, 1],
        ...many(9, (i, k): Key => [0.2 + k * 0.65, 0, -14, 1.12 + k * 0.14, (i % 2 ? -1 : 1) * (1.5 + k * 5), 1]),
        [0.86, 0, -14, 1.28, 0, 1],
        [1, 0, -14, [0.02, 1.4], 0, 1],
      ]),
      part('glow', [
        [0.1, 0, -14, 0.4, 0, 0],
        [0.84, 0, -14, 1.1, 0, 0.7],
        [1, 0, -14, 4, 0, 1],
      ]),
      ...rising('spark', 14, { wide: 90, high: 240, from: 110, size: 1.2, life: 0.45 }),
    ],
  },
  ritual: {
    // a summoning as long as its music: the circle fills with light, which breaks out at the end
    colour: '#7fa8ff',
    time: 5700,
    // Circle and glow draw together until 0.92, about 5240 ms, and burst in the last 8 percent,
    // some 456 ms. Without smoothing the circle turns at an even pace between its keys. All that
    // is keyed here fades to 0 at the end.
    parts: () => [
      part(
        'circle',
        [
          [0, 0, 0, 0.1, 0, 0],
          [0.1, 0, 0, 1.5, 60, 0.9],
          [0.8, 0, 0, 1.9, 300, 1],
          [0.92, 0, 0, 0.8, 420, 1],
          [1, 0, 0, 3, 440, 0],
        ],
        { smooth: false },
      ),
      ...rising('spark', 46, { wide: 250, high: 420, from: 240, size: 1.4, life: 0.25 }),
      part('glow', [
        [0.1, 0, 0, 0.3, 0, 0],
        [0.8, 0, 0, 1.9, 0, 0.9],
        [0.92, 0, 0, 1, 0, 1],
        [0.96, 0, 0, 6, 0, 1],
        [1, 0, 0, 7, 0, 0],
      ]),
      part('rays', [
        [0.5, 0, 0, 0.3, 0, 0],
        [0.88, 0, 0, 1.5, 120, 0.9],
        [0.96, 0, 0, 3.2, 150, 1],
        [1, 0, 0, 3.4, 155, 0],
      ]),
    ],
  },
  sun: {
    // follows the scrolled city: its place is a moment
    colour: '#ffe2a0',
    time: 2000,
    // The moment is used as a position, so it must translate evenly, hence no smoothing. At 0.25
    // both parts are at x -85 and y 0, and the rays have turned by 20 degrees. The highest point
    // is at 0.5.
    parts: () => [
      part(
        'glow',
        [
          [0, -170, 30, 2.2, 0, 0.8],
          [0.5, 0, -30, 2.6, 0, 1],
          [1, 170, 30, 2.2, 0, 0.8],
        ],
        { smooth: false },
      ),
      part(
        'rays',
        [
          [0, -170, 30, 1.6, 0, 0.5],
          [0.5, 0, -30, 1.8, 40, 0.7],
          [1, 170, 30, 1.6, 80, 0.5],
        ],
        { smooth: false },
      ),
    ],
  },
} satisfies Record<string, EffectRecipe>;
