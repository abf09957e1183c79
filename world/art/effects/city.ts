// The city as it lives: its ten buildings, each with the piece that moves, and what goes on between them. All of it is drawn
// around a building's ground, or in the measure of the city's own picture.

import type { Box, Point } from '../figures/figure.ts';
import { art } from '../icons/things.ts';
import type { Motion } from '../places/place.ts';
import { BUILDINGS, building, buildingPart, SITES } from '../places/places.ts';
import type { PieceName } from './art.ts';
import type { EffectRecipe, Key, Part, Piece } from './effect.ts';
import { breathing, many, part, rising, solid } from './moves.ts';

/**
 * Taken from the keys of SITES, so that a misspelt building in MORE doesn't compile.
 */
type BuildingName = keyof typeof SITES;

/** How long a piece takes to turn once, or to swing there and back, in ms. */
const TIMES: Record<Motion, number> = { glow: 3600, turn: 16_000, flicker: 1800, float: 5000, sway: 4800, pulse: 4200 };

/** How the pieces of the buildings move about their place. */
const MOTIONS: Record<Motion, (x: number, y: number) => Key[]> = {
  // Two unequal swells, 1.12 at a quarter and 1.2 at 0.7. As in the other motions, the last key
  // looks like the first, or the loop would jump.
  glow: (x, y) => [
    [0, x, y, 0.9, 0, 0.75],
    [0.25, x, y, 1.12, 8, 1],
    [0.5, x, y, 0.94, 0, 0.85],
    [0.7, x, y, 1.2, -8, 1],
    [1, x, y, 0.9, 0, 0.75],
  ],
  // 360 degrees look like 0, which hides the seam. The turn has to run evenly, so alive switches
  // the smoothing off for this motion.
  turn: (x, y) => [
    [0, x, y, 1, 0, 1],
    [1, x, y, 1, 360, 1],
  ],
  // Eight sizes lie a seventh of the loop apart. What a flame gains in height it loses in width:
  // 1.08 upright goes with 0.92 across, so it seems to keep its bulk.
  flicker: (x, y) =>
    [1, 1.08, 0.94, 1.12, 0.98, 1.05, 0.92, 1].map((size, i, { length }) => [
      i / (length - 1),
      x,
      y,
      [2 - size, size],
      0,
      1,
    ]),
  // Y grows downwards, so the piece travels from 4 below its place to 12 above it and back.
  float: (x, y) => [
    [0, x, y + 4, 1, 0, 1],
    [0.5, x, y - 12, 1, 0, 1],
    [1, x, y + 4, 1, 0, 1],
  ],
  // The turn is about the piece's own 0, 0, which alive puts in the middle of its box.
  sway: (x, y) => [
    [0, x, y, 1, -1.1, 1],
    [0.5, x, y, 1, 1.1, 1],
    [1, x, y, 1, -1.1, 1],
  ],
  // Size and opacity rise and fall together, so that the piece is brightest when it is largest.
  pulse: (x, y) => [
    [0, x, y, 0.97, 0, 0.86],
    [0.5, x, y, 1.04, 0, 1],
    [1, x, y, 0.97, 0, 0.86],
  ],
};

/**
 * Gives a whole SVG drawing a place around 0, 0, as a piece needs it; without x and y its top left
 * corner would lie on the anchor. Only the first svg tag is changed. The id is the key of the
 * piece within an effect, so two different pictures in one effect must not share a name.
 */
const piece = (name: string, box: Box, svg: string): Piece => ({
  id: `fx-${name}`,
  box,
  svg: svg.replace('<svg ', `<svg x="${box[0]}" y="${box[1]}" `),
});

/**
 * Measures of a stream of small lights or puffs that start at one point and spread as they climb.
 */
interface Rise {
  /**
   * The whole climb in pixels; 0.3 of it is done in the first 0.2 of the time.
   */
  high: number;
  /**
   * The full spread at the top, half of it to each side of the start.
   */
  wide: number;
  /**
   * The scale that the others are taken from: a piece begins at 0.4 of it and ends at 1.5.
   */
  size: number;
  /**
   * Needed here, as the recipe of a building is white.
   */
  colour: string;
  add?: boolean;
  /**
   * Opacity at the brightest key only; the start and the end are invisible.
   */
  alpha?: number;
}

const rise = (
  art: PieceName,
  n: number,
  x: number,
  y: number,
  { high, wide, size, colour, add = true, alpha = 1 }: Rise,
) =>
  many(
    n,
    (_, k, r) => {
      // Drawn once for each piece, so that its keys lie on one path. With wide at 70, an r() of
      // 0.9 gives 28 pixels to the right at the top and 11.2 at the middle key.
      const side = (r() - 0.5) * wide;
      return part(
        art,
        [
          [k, x, y, size * 0.4, 0, 0],
          [k + 0.2, x + side * 0.4, y - high * 0.3, size * 0.8, 30, alpha],
          [k + 0.65, x + side, y - high, size * 1.5, 60, 0],
        ],
        { colour, add, wrap: true },
      );
    },
    art + n,
  );

/** What else there is to see of a building while it is open. */
const MORE: Partial<Record<BuildingName, () => Part[]>> = {
  // The haze covers at half opacity, high above the ground; the sparks add their light and start
  // lower down.
  forge: () => [
    ...rise('haze', 4, -76, -262, { high: 90, wide: 70, size: 0.2, colour: '#b9b4d8', add: false, alpha: 0.5 }),
    ...rise('spark', 5, -62, -50, { high: 80, wide: 70, size: 0.7, colour: '#ffb04e' }),
  ],
  // The glow comes first so that the motes are drawn over it.
  crystal: () => [
    breathing('glow', 0, -130, [1.1, 0.15], [1.5, 0.4], { colour: '#5fe3d2' }),
    ...rise('mote', 7, 0, -40, { high: 190, wide: 190, size: 1, colour: '#a9fff0' }),
  ],
  summon: () => [breathing('glow', 0, -142, [1.2, 0.06], [1.7, 0.26], { colour: '#5aa7f0' })],
  divine: () => rise('mote', 5, 0, -60, { high: 190, wide: 200, size: 0.9, colour: '#c9a8ff' }),
  wheel: () => rise('spark', 6, 20, -20, { high: 60, wide: 80, size: 0.5, colour: '#ffe08a' }),
  // The opacity of the glow stays between 0.06 and 0.26, which leaves the house behind it visible.
  realms: () => [
    breathing('glow', 0, -150, [1.2, 0.06], [1.7, 0.26], { colour: '#e07ad8' }),
    ...rise('mote', 8, 0, -70, { high: 210, wide: 150, size: 1, colour: '#ffc0f4' }),
  ],
  museum: () => [breathing('glow', 0, -152, [0.4, 0.1], [0.7, 0.4], { colour: '#ffe08a' })],
};

/**
 * Draws both pictures of a building as soon as it is called; parts then only reuses them. The
 * getters of city call it at each reading, and they are enumerable, so spreading city into the
 * list of effects.ts would draw all the buildings at once. That is why find looks there
 * separately.
 */
function alive(id: BuildingName): EffectRecipe {
  const { area, part: own } = BUILDINGS[id];
  const { x, y, size, motion } = own;
  // Asked for without its moving part, which is laid over it as a piece of its own and would
  // otherwise be seen twice.
  const house = piece(`building-${id}`, area, building(id, { part: false }));
  // Centred on 0, 0, so that it turns and grows about its middle: a size of 60 gives a box from
  // -30 to 30. Its place on the house comes from the keys.
  const moving = piece(`building-${id}-part`, [-size / 2, -size / 2, size, size], buildingPart(id));
  return {
    colour: '#ffffff',
    time: TIMES[motion],
    loop: true,
    // Later parts are drawn over earlier ones: house, moving part, then the extras. A building
    // without an entry in MORE adds nothing.
    parts: () => [
      solid(house, [
        [0, 0, 0, 1, 0, 1],
        [1, 0, 0, 1, 0, 1],
      ]),
      solid(moving, MOTIONS[motion](x, y), { smooth: motion === 'turn' ? false : 'both' }),
      ...(MORE[id]?.() ?? []),
    ],
  };
}

/** Where the street lamps burn in the city's picture. */
const LAMPS: Point[] = [
  [560, 634],
  [1190, 634],
  [50, 634],
  [505, 870],
  [812, 822],
  [985, 862],
  [715, 1102],
  [880, 1034],
  [1225, 1102],
  [230, 1097],
];

/**
 * Its own colour is fixed in the path; the colour of an effect doesn't reach a piece that is given
 * as a drawing.
 */
const BIRD: Piece = {
  id: 'fx-bird',
  box: [-16, -12, 32, 24],
  svg: '<path d="M-15 -5Q-8 -11 0 1Q8 -11 15 -5Q8 -6 1.5 6L0 4L-1.5 6Q-8 -6 -15 -5Z" fill="#2b2a5c"/>',
};
/**
 * Steps in one flight. An even number lets the last key have the same wings as the first.
 */
const FLAPS = 36;

/** As large as an item's picture. */
const CHEST = piece('chest', [-54, -54, 108, 108], art.item({ word: 'chest', grade: 3, quality: 4 }));

/**
 * Unlike the buildings, these recipes are plain properties, and the chest is drawn once, when the
 * module loads.
 */
const town: Record<string, EffectRecipe> = {
  /** A chest that would like to be opened. */
  cityChest: {
    colour: '#ffc23c',
    time: 2400,
    loop: true,
    // The hop takes the first 0.3 of the loop, 720 ms; between the two equal keys at the end the
    // chest rests.
    parts: () => [
      breathing('glow', 0, 10, [0.6, 0.3], [0.85, 0.6]),
      solid(CHEST, [
        [0, 0, 0, 1, 0, 1],
        [0.06, 0, 2, [1.05, 0.94], 0, 1],
        [0.12, 0, -12, [0.97, 1.05], -4, 1],
        [0.18, 0, -4, 1, 4, 1],
        [0.24, 0, 1, [1.04, 0.96], 0, 1],
        [0.3, 0, 0, 1, 0, 1],
        [1, 0, 0, 1, 0, 1],
      ]),
      ...rising('spark', 6, { wide: 50, high: 100, from: 24, size: 0.9, endless: true }),
    ],
  },
  /** Lamps that flicker, and the water that falls out of the wall. */
  cityStreets: {
    colour: '#ffb85a',
    time: 6000,
    loop: true,
    parts: () => [
      ...many(LAMPS.length, (i, _, r) => {
        const [x, y] = LAMPS[i];
        // The first of the seven brightnesses is repeated as the eighth key, which closes the
        // loop. A value of 0.5 gives size 0.52 and opacity 0.3, so a lamp grows as it brightens.
        const flames = Array.from({ length: 7 }, () => 0.35 + r() * 0.4);
        return part(
          'glow',
          [...flames, flames[0]].map((alpha, at, { length }) => [
            at / (length - 1),
            x,
            y,
            0.42 + alpha * 0.2,
            0,
            alpha * 0.6,
          ]),
          { smooth: 'both' },
        );
      }),
      ...many(9, (_i, k, r) => {
        const x = 1446 + (r() - 0.5) * 30;
        // Brought back below 1, since k and its random delay may pass the end together: 0.95 and
        // 0.08 become 0.03.
        const start = (k + r() * 0.1) % 1;
        return part(
          'glow',
          [
            [start, x, 800, [0.03, 0.1], 0, 0],
            [start + 0.06, x, 850, [0.03, 0.26], 0, 0.9],
            [start + 0.16, x, 960, [0.05, 0.3], 0, 0],
          ],
          { colour: '#d6f2ff', smooth: false, wrap: true },
        );
      }),
      breathing('haze', 1446, 985, [0.45, 0.25], [0.62, 0.5], { colour: '#e6ecff' }),
    ],
  },
  /** Crows on their way round the towers. */
  cityBirds: {
    colour: '#ffd98a',
    time: 18_000,
    loop: true,
    parts: () =>
      many(7, (i, _, r) => {
        const y = 190 + r() * 120;
        // Each bird sets out 0.03 later and flies for 0.8. The seventh lands at 0.98, inside the
        // loop, so no wrap is needed.
        const from = 0.03 * i;
        return solid(
          BIRD,
          Array.from({ length: FLAPS + 1 }, (_, flap) => {
            const k = flap / FLAPS;
            const size = 0.55 + (i % 3) * 0.12;
            // Unseen at the first two and the last two keys, so that a bird fades in and out
            // instead of popping up.
            const seen = k < 0.04 || k > 0.96 ? 0 : 1;
            // An arc 70 high in the middle of the flight, with a ripple of 10 that i shifts from
            // bird to bird.
            const height = y - 70 * Math.sin(k * Math.PI) + 10 * Math.sin(k * 17 + i);
            // Every second key turns the wings over at 0.35 of their height. A key comes every 400
            // ms, so one beat takes 800 ms.
            return [from + k * 0.8, 300 + k * 1250, height, [size, size * (flap % 2 ? -0.35 : 1)], -6 + k * 12, seen];
          }),
          { smooth: 'both' },
        );
      }),
  },
  /** Windows that twinkle on the far hill. */
  cityFar: {
    colour: '#ffd98a',
    time: 6000,
    loop: true,
    parts: () =>
      many(14, (_, k, r) => {
        // Chosen once for all three keys: a window twinkles on the spot, for a tenth of the loop.
        const [x, y] = [420 + r() * 480, 330 + r() * 270];
        return part(
          'spark',
          [
            [k, x, y, 0.2, 0, 0],
            [k + 0.04, x, y, 0.45, 20, 1],
            [k + 0.1, x, y, 0.2, 40, 0],
          ],
          { wrap: true },
        );
      }),
  },
  /** Fireflies over the leaves at the player's feet. */
  cityNear: {
    colour: '#ffe9a0',
    time: 12_000,
    loop: true,
    parts: () =>
      many(22, (i, k, r) => {
        // Steps of 96 spread the fireflies across the width; chance only shifts each one within
        // its own stretch.
        const [x, y] = [-120 + i * 96 + r() * 60, 1140 + r() * 120];
        // Gives a new offset at each call, up to 55 either way. All are taken from the same x and
        // y, so a firefly strays but never drifts off.
        const reach = () => (r() - 0.5) * 110;
        return part(
          'mote',
          [
            [k, x, y, 0.3, 0, 0],
            [k + 0.15, x + reach(), y + reach() * 0.4, 0.65, 0, 1],
            [k + 0.3, x + reach(), y + reach() * 0.4, 0.4, 0, 0.35],
            [k + 0.45, x + reach(), y + reach() * 0.4, 0.65, 0, 1],
            [k + 0.6, x + reach(), y + reach() * 0.4, 0.3, 0, 0],
          ],
          { smooth: 'both', wrap: true },
        );
      }),
  },
};

/**
 * Turns forge into cityForge. A site called chest, streets, birds, far or near would replace the
 * entry of town with that name.
 */
const name = (id: BuildingName) => `city${id[0].toUpperCase()}${id.slice(1)}`;

/** Told when they are asked for: a building takes a while to draw. */
export const city = Object.defineProperties(
  { ...town },
  Object.fromEntries(
    (Object.keys(SITES) as BuildingName[]).map((id) => [name(id), { enumerable: true, get: () => alive(id) }]),
  ),
);
