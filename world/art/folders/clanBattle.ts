// The map of the guild war, its cities, and what can be done with them.

import { readFileSync } from 'node:fs';
import type { Shelf } from '../drawing.ts';
import type { Point } from '../figures/figure.ts';
import { solid } from '../icons/things.ts';
import { put, whole } from '../interface/compose.ts';
import { skins } from '../interface/kit.ts';
import { night, words } from '../interface/lettering.ts';
import { flat, line, oval, plate, round } from '../interface/paint.ts';
import { brass, skin } from '../interface/skin.ts';
import { type Growth, land, type TownRank, town, townSize } from '../places/lands.ts';

/**
 * Both files are read as the module loads, and found from the module's own place, not from the
 * working directory. If one is missing, the import itself fails, before any picture is drawn.
 */
const layout = readFileSync(new URL('../../../src/gamePlay/ui/clanBattle/guildPK.xml', import.meta.url), 'utf8');
const table = readFileSync(new URL('../../tables/mydb_chengchi_tbl.csv', import.meta.url), 'utf8');

/**
 * The first element of a match is the whole text, so it is cut off and the two numbers remain. All
 * must stand on one line, with height right after width, in whole numbers; otherwise there is no
 * match and this throws.
 */
const [width, height] = layout
  .match(/"imgMap".*width="(\d+)" height="(\d+)"/)!
  .slice(1)
  .map(Number);
/**
 * A city at x="300" y="450" with the name city12 becomes 12 → [300, 450]. The attributes must
 * follow each other in exactly this order: one written otherwise is passed over without an error.
 */
const places = new Map(
  [...layout.matchAll(/"city(\d+)" x="(\d+)" y="(\d+)"/g)].map(([, id, x, y]): [number, Point] => [+id, [+x, +y]]),
);
/**
 * The line of headings is dropped, and every other row gives the roads that start at its city.
 */
const roads = table
  .trimEnd()
  .split('\n')
  .slice(1)
  .flatMap((row) => {
    // The neighbours are the seventh column. The split knows nothing of quotes, so a comma inside
    // an earlier cell would shift it.
    const [id, , , , , , neighbours] = row.split(',');
    // A road is taken only from the end with the lower number, so one listed at both ends is drawn
    // once: city 3 with 2|5 gives just the road to 5. An empty cell counts as 0 and falls out too.
    // Each city named here must also be in the layout, or a road has no end.
    return neighbours
      .split('|')
      .filter((other) => +other > +id)
      .map((other): [Point, Point] => [places.get(+id)!, places.get(+other)!]);
  });

/** The regions of the land: their middle, the colour of their ground, and what grows there. */
const regions: [x: number, y: number, colour: string, plants: [Growth, colour: string][]][] = [
  [
    620,
    620,
    '#6fa878',
    [
      ['tree', '#4f9f6c'],
      ['tree', '#d98aa4'],
      ['pine', '#3a8a64'],
    ],
  ],
  [
    1700,
    480,
    '#c09a86',
    [
      ['rock', '#c8a088'],
      ['pine', '#7f8a5c'],
    ],
  ],
  [
    2760,
    700,
    '#a4c8e0',
    [
      ['rock', '#c4d6ee'],
      ['pine', '#5f9ab0'],
    ],
  ],
  [
    480,
    1620,
    '#3f8068',
    [
      ['tree', '#3a8a64'],
      ['pine', '#4f9f6c'],
    ],
  ],
  [
    1680,
    1560,
    '#a8a070',
    [
      ['tree', '#e0b060'],
      ['tree', '#5fae7c'],
      ['rock', '#b8a890'],
    ],
  ],
  [
    2840,
    1680,
    '#84586c',
    [
      ['rock', '#7a4c5a'],
      ['rock', '#64405a'],
      ['tree', '#b87a9c'],
    ],
  ],
  [
    760,
    2560,
    '#4f8a70',
    [
      ['tree', '#5fae7c'],
      ['rock', '#4f8a70'],
    ],
  ],
  [
    1760,
    2640,
    '#55609c',
    [
      ['crystal', '#8f8af0'],
      ['tree', '#7a6ab0'],
      ['tree', '#b87a9c'],
    ],
  ],
  [
    2700,
    2560,
    '#6a5490',
    [
      ['tree', '#7a6ab0'],
      ['crystal', '#c08af0'],
    ],
  ],
];

/** It is stretched a little on the screen, which spares half of its memory. */
const REDUCED = 0.7;

/**
 * Everything is placed in the layout's own units, so that cities, roads and regions agree; the
 * whole is reduced only at the end.
 */
function map() {
  const drawing = land({
    name: 'war',
    width,
    height,
    ground: ['#5c7a9a', '#5b8c80', '#6a7f86', '#5a5f92'],
    patches: regions.map(([x, y, colour]) => [x, y, 520, 440, colour]),
    river: [
      [-20, 1120],
      [420, 1170],
      [900, 1130],
      [1400, 1170],
      [1900, 1140],
      [2400, 1180],
      [2900, 1130],
      [3380, 1180],
    ],
    ways: roads,
    keep: [...places.values()].map(([x, y]) => [x, y + 10, 112]),
    count: 2200,
    grow(x, y, rnd) {
      // The point is shifted at random, by up to 160 each way, before its region is sought. Plants
      // near a border so come from both sides of it, and no hard line shows.
      const [u, v] = [x + rnd.range(-160, 160), y + rnd.range(-160, 160)];
      // The nearest middle decides. The point 1100, 550 is about 485 from the first region and 604
      // from the second, so it takes the first one's plants; shifted to 1260, it takes the
      // second's. At equal distances the earlier region wins.
      const distances = regions.map(([x, y]) => Math.hypot(u - x, v - y));
      return rnd.pick(regions[distances.indexOf(Math.min(...distances))][3]);
    },
    misty: [
      [120, 240, 620, 150],
      [3200, 260, 560, 150],
      [3220, 2940, 620, 160],
      [140, 2920, 560, 150],
    ],
  });
  // Rounded, since a picture needs whole pixels: a width of 1001 becomes 701.
  const [w, h] = [Math.round(width * REDUCED), Math.round(height * REDUCED)];
  return skin(w, h, null, put(whole(drawing), { w, h }));
}

/** The kinds of cities by the numbers of their pictures, and how large each is. */
const towns: [n: number, rank: TownRank][] = [
  [6, 1],
  [7, 1],
  [5, 2],
  [8, 3],
  [4, 3],
  [2, 4],
];
/**
 * The number only goes into the name given to the town, while the rank sets its size; so 6 and 7,
 * both of rank 1, have names of their own.
 */
const small = (n: number, rank: TownRank) => () => {
  const [w, h] = townSize(rank);
  // The town is made 80 high with its proportions kept, and centred. A town of 200 by 160 becomes
  // 100 wide from x -14; what lies outside the 72 wide picture is cut off, 4 of it above and 4
  // below.
  return skin(72, 72, null, put(whole(town(rank, `war${n}`)), { x: 36 - (40 * w) / h, y: -4, w: (80 * w) / h, h: 80 }));
};

/** In the order of the options' numbers. */
const options: [word: string, sign: string, colour: string][] = [
  ['标记', 'flag-objective', '#3a5bb0'],
  ['详情', 'scroll-unfurled', '#3a5bb0'],
  ['反攻', 'sword-clash', '#8a4cc4'],
  ['集火', 'hourglass', '#b8702c'],
  ['进攻', 'crossed-swords', '#c4403c'],
  ['宣战', 'trumpet-flag', '#c4403c'],
  ['驻守', 'shield', '#2f8f62'],
  ['守军', 'visored-helm', '#3a5bb0'],
];
/**
 * Three discs lie on one another, with radii of 39, 37 and 33: what stays visible is a dark edge
 * of 2 and a brass ring of 4 around the coloured middle.
 */
const option =
  ([word, sign, colour]: [word: string, sign: string, colour: string]) =>
  () =>
    skin(
      78,
      78,
      null,
      flat(oval(39, 39, 39), night),
      flat(oval(39, 39, 37), brass()),
      flat(oval(39, 39, 33), round(0.5, 0.3, 0.75, [0, colour, 1], [1, night, 1])),
      solid(sign, '#fff0c4', { x: 39, y: 29, size: 36 }),
      words(word, { x: 39, y: 57, size: 21, fill: '#ffffff', edges: [[night, 5]] }),
    );

/**
 * The dark disc is there so that the small sign can be told from whatever lies behind it.
 */
const tally = (sign: string, colour: string) => () =>
  skin(24, 24, null, flat(oval(12, 12, 12), night, 0.8), solid(sign, colour, { x: 12, y: 12, size: 19 }));

/**
 * Options are numbered by their place in the list, so moving one changes its picture's name: 进攻,
 * the fifth, is img_anniu (5). Towns carry their own numbers, and their order is free.
 */
export default {
  'map/300': { '300.jpg': map },
  'ui/guildPK': {
    ...Object.fromEntries(options.map((one, i) => [`img_anniu (${i + 1})`, option(one)])),
    ...Object.fromEntries(towns.map(([n, rank]) => [`img_city1 (${n})`, () => whole(town(rank, `war${n}`))])),
    ...Object.fromEntries(towns.map(([n, rank]) => [`img_city2 (${n})`, small(n, rank)])),
    ...Object.fromEntries(['own', 'other', 'foe', 'free'].map((holder) => [holder, skins[`holder-${holder}`]])),
    teams: tally('visored-helm', '#8fd0ff'),
    kills: tally('crossed-swords', '#ff9a8a'),
    // The outline comes second and on the same plate, so the fill doesn't cover it.
    scroll: () =>
      skin(132, 32, null, flat(plate(1, 1, 130, 30, 8), '#f4dfa6'), line(plate(1, 1, 130, 30, 8), '#80582c', 2)),
    // Just an outline, so its middle stays clear.
    chosen: () => skin(96, 96, null, line(plate(3, 3, 90, 90, 14), '#ffe7a8', 5)),
  },
} satisfies Shelf;
