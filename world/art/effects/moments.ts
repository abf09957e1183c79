// Short scenes of screens: a tap, a clash, dice, an egg.

import { camps } from '../colours.ts';
import type { PieceName } from './art.ts';
import type { EffectRecipe, Key } from './effect.ts';
import { breathing, flash, many, part, solid, spray, wave } from './moves.ts';

/**
 * Each entry pairs a colour and a running time with a function that builds the pieces and their
 * keys anew. Key times are shares of that running time, so changing the time stretches the whole
 * scene evenly. Flashes, waves and sprays are set by hand to the moment when something lands,
 * meets or breaks, and have to move along with it. The dice compute their keys from a formula; the
 * other scenes list theirs.
 */
const gold = '#ffc23c';

/**
 * Only 1 to 6 have a picture; for any other number the lookup gives undefined.
 */
const DICE: Record<number, PieceName> = { 1: 'die1', 2: 'die2', 3: 'die3', 4: 'die4', 5: 'die5', 6: 'die6' };

/** A die that is thrown in from the left and comes to rest on its value. */
const thrown = (value: number, x = 0, late = 0) => {
  const faces = [3, 5, 2, 6, value];
  // The first four faces share the flight, and the value takes over at 0.5, when the die has
  // landed. A delay shifts all five times but not the resting keys at 0.94 and 1, so it must stay
  // below 0.44.
  const times = [0, 0.12, 0.24, 0.36, 0.5].map((t) => t + late);
  const path = (t: number): Key => {
    const way = Math.min(1, (t - late) / 0.5);
    // The sine touches zero at 0.4 and 0.8 of the way, where the die hits the ground. The hops
    // shrink: y is -112 at 0.2 of the way, -36 at 0.6, and 40 at rest.
    const bounce = Math.abs(Math.sin(way * Math.PI * 2.5)) * (1 - way);
    return [t, x - 300 * (1 - way), 40 - 190 * bounce, 0.9 + bounce * 0.2, -540 * (1 - way), 1];
  };
  return faces.map((face, i) => {
    const end = times[i + 1] ?? 1;
    // Dividing by 4.01 keeps the last key just short of the next face's first: the first face ends
    // at about 0.1197, the second begins at 0.12.
    const steps = many(5, (j) => path(times[i] + ((end - times[i]) * j) / 4.01));
    return solid(DICE[face], i === 4 ? [path(times[i]), [0.94, x, 40, 0.9, 0, 1], [1, x, 40, 0.9, 0, 0]] : steps, {
      smooth: false,
    });
  });
};

export const moments = {
  tap: {
    colour: '#ffe7a8',
    time: 420,
    // A key holds time, x, y, size, turn in degrees and opacity; negative y is up.
    parts: () => [
      part('ring', [
        [0, 0, 0, 0.06, 0, 0.9],
        [0.9, 0, 0, 0.36, 0, 0],
      ]),
      part('mote', [
        [0, 0, 0, 1.2, 0, 1],
        [0.6, 0, 0, 2.2, 0, 0],
      ]),
      ...spray('spark', 5, 0.05, 44, { add: true, size: 0.6, fall: 8 }),
    ],
  },
  bloom: {
    // something turned out well
    colour: gold,
    time: 700,
    parts: () => [
      flash(0, 1.3),
      wave(0.04, 0.2, 1.3),
      wave(0.16, 0.2, 1.5),
      ...spray('spark', 14, 0.06, 150, { add: true, size: 1.3 }),
    ],
  },
  fanfare: {
    // somebody rare has come: light breaks out behind him, and it rains stars
    colour: gold,
    time: 2200,
    parts: () => [
      part('glow', [
        [0, 0, 0, 6, 0, 1],
        [0.3, 0, 0, 2.6, 0, 0.5],
        [1, 0, 0, 2.2, 0, 0],
      ]),
      part('rays', [
        [0, 0, 0, 1.2, 0, 1],
        [0.3, 0, 0, 2.6, 30, 0.8],
        [1, 0, 0, 3, 70, 0],
      ]),
      wave(0.04, 0.4, 3.4),
      wave(0.3, 0.4, 3.4),
      ...spray('spark', 22, 0.06, 330, { add: true, size: 1.5 }),
      ...spray('star', 16, 0.3, 320, { size: 0.6, fall: 110 }),
    ],
  },
  versus: {
    colour: gold,
    time: 1600,
    // Position and width take the sign of the side, so the lances come from opposite corners and
    // face each other. They fade out at 0.28, while the flash from 0.19 covers their meeting.
    parts: () => [
      ...[-1, 1].map((side) =>
        part(
          'lance',
          [
            [0, side * 460, side * 60, [side * -1.6, 1.6], -10, 0],
            [0.1, side * 250, side * 32, [side * -1.8, 1.6], -10, 1],
            [0.2, side * 60, side * 8, [side * -1.4, 1.4], -10, 1],
            [0.28, side * 20, 0, [side * -0.6, 0.4], -10, 0],
          ],
          { colour: side < 0 ? camps.water : camps.fire },
        ),
      ),
      flash(0.19, 2.4),
      wave(0.2, 0.3, 2.2),
      ...spray('spark', 16, 0.22, 250, { add: true, size: 1.5 }),
    ],
  },
  clash: {
    colour: gold,
    time: 1200,
    // The swords mirror each other and strike at 0.3, spring back a little, and hold between the
    // equal keys at 0.36 and 0.78.
    parts: () => [
      ...[-1, 1].map((side) =>
        solid('sword', [
          [0, side * 260, 90, [side * 1.5, 1.5], side * 60, 0],
          [0.2, side * 70, 60, [side * 1.3, 1.3], side * 10, 1],
          [0.3, side * 52, 60, [side * 1.3, 1.3], side * -42, 1],
          [0.36, side * 58, 60, [side * 1.3, 1.3], side * -38, 1],
          [0.78, side * 58, 60, [side * 1.3, 1.3], side * -38, 1],
          [1, side * 220, 60, [side * 1.5, 1.5], side * -10, 0],
        ]),
      ),
      flash(0.28, 1.9),
      wave(0.3, 0.3, 2),
      ...spray('spark', 14, 0.3, 210, { add: true, size: 1.4, up: 30 }),
    ],
  },
  dice: {
    colour: gold,
    time: 2000,
    parts: ({ rank = 6 }) => [...thrown(rank), flash(0.52, 1.2), ...spray('spark', 10, 0.52, 130, { add: true })],
  },
  wildDice: {
    colour: '#ff7ac0',
    time: 2000,
    // The second die lands at 0.58 instead of 0.5, so the burst waits until 0.6.
    parts: () => [
      ...thrown(6, -62),
      ...thrown(6, 62, 0.08),
      flash(0.6, 1.8),
      wave(0.6, 0.3, 2),
      ...spray('star', 10, 0.6, 190, { size: 0.5 }),
    ],
  },
  egg: {
    colour: gold,
    time: 2400,
    loop: true,
    // First and last keys are alike, so the loop closes without a jump.
    parts: () => [
      breathing('glow', 0, 0, [0.9, 0.4], [1.1, 0.7]),
      solid('egg', [
        [0, 0, 0, 1, 0, 1],
        [0.6, 0, 0, 1, 0, 1],
        [0.66, -2, 0, 1, -7, 1],
        [0.74, 2, 0, 1, 7, 1],
        [0.82, -1, 0, 1, -4, 1],
        [0.9, 0, 0, 1, 0, 1],
        [1, 0, 0, 1, 0, 1],
      ]),
    ],
  },
  hatch: {
    colour: gold,
    time: 1400,
    // Both halves begin at 0.24 with the whole egg's place and size, and the egg vanishes by 0.25,
    // so the swap leaves no gap.
    parts: () => [
      solid('egg', [
        [0, 0, 0, 1, 0, 1],
        [0.06, -4, 0, 1.02, -9, 1],
        [0.12, 4, 0, 1.02, 9, 1],
        [0.18, -4, 0, 1.04, -9, 1],
        [0.24, 0, 0, 1.1, 0, 1],
        [0.25, 0, 0, 1.1, 0, 0],
      ]),
      part('rays', [
        [0.22, 0, 0, 0.3, 0, 0],
        [0.36, 0, 0, 1.3, 30, 1],
        [0.8, 0, 0, 1.3, 70, 0.8],
        [1, 0, 0, 1, 80, 0],
      ]),
      flash(0.24, 2.2),
      solid('eggLow', [
        [0.24, 0, 0, 1.1, 0, 1],
        [0.4, 0, 16, 1, -4, 1],
        [0.8, 0, 16, 1, -4, 1],
        [1, 0, 30, 1, -4, 0],
      ]),
      solid('eggTop', [
        [0.24, 0, 0, 1.1, 0, 1],
        [0.45, 70, -130, 1, 80, 1],
        [0.8, 130, 60, 0.9, 220, 0],
      ]),
      ...spray('star', 8, 0.26, 170, { size: 0.5, up: 40, fall: 90 }),
      ...spray('spark', 12, 0.26, 190, { add: true, size: 1.3 }),
    ],
  },
  whirl: {
    // gears that are set going
    colour: gold,
    time: 1400,
    // Each row is x, y, size, first and last angle. Every gear makes two full turns, the smaller
    // ones backwards, with nine tenths done by 0.7: the first reaches 648 of 720 degrees, then
    // slows.
    parts: () => [
      ...[
        [-34, 12, 1, 0, 720],
        [42, -26, 0.72, 18, -702],
        [46, 54, 0.5, 8, -712],
      ].map(([x, y, size, from, to]) =>
        solid('gear', [
          [0, x, y, size, from, 1],
          [0.7, x, y, size, from + (to - from) * 0.9, 1],
          [1, x, y, size, to, 1],
        ]),
      ),
      flash(0.62, 1.8),
      wave(0.62, 0.3, 1.8),
      ...spray('spark', 14, 0.62, 170, { add: true, size: 1.3 }),
    ],
  },
} satisfies Record<string, EffectRecipe>;
