// The little games: the runner's track, the sword tower, and what the puzzles cut, wipe and hide.
import type { Shelf } from '../drawing.ts';
import type { Point } from '../figures/figure.ts';
import { solid } from '../icons/things.ts';
import { part, put, whole } from '../interface/compose.ts';
import { across, down, flat, form, line, oval, plate, round } from '../interface/paint.ts';
import { type Layer, skin } from '../interface/skin.ts';
import { dice } from '../places/art.ts';
import type { Hour, RegionName } from '../places/place.ts';
import { battlefield } from '../places/places.ts';
import { act, mark } from './parts.ts';

/**
 * Calls `draw` with 0 up to `count` - 1 and keeps the results in that order, which is also the
 * order of painting.
 */
const times = <T>(count: number, draw: (i: number) => T) => Array.from({ length: count }, (_, i) => draw(i));
/**
 * The colour is strongest in the middle, at 0.55, and has faded to nothing at `radius`, so a glow
 * has no visible rim.
 */
const glow = (x: number, y: number, radius: number, colour: string) =>
  flat(oval(x, y, radius), round(0.5, 0.5, 0.5, [0, colour, 0.55], [1, colour, 0]));
/** Draws something so many times around a point. */
const ring = (count: number, x: number, y: number, radius: number, draw: (x: number, y: number, i: number) => string) =>
  times(count, (i) =>
    draw(x + Math.cos((i / count) * 2 * Math.PI) * radius, y + Math.sin((i / count) * 2 * Math.PI) * radius, i),
  );

// ---- the runner

/** A paved road between hedges and lamps. It repeats every 97 pixels down, so tiles meet without a seam. */
function road() {
  // Twelve rows of 97 make the height of 1164. Odd rows are shifted by half a stone, so the count
  // of rows has to stay even for the bond to go on into the next tile.
  const rnd = dice(7);
  const stones = times(12, (row) =>
    times(6, (i) => {
      // Stones are 113 wide and cut off at 92 and 658. In an odd row the first would begin at
      // 35.5; it is cut to 92 and ends at 148.5, a half stone.
      const [from, to] = [
        Math.max(92, 92 + (i - (row % 2) / 2) * 113),
        Math.min(658, 92 + (i + 1 - (row % 2) / 2) * 113),
      ];
      // Each stone gives up 3 pixels on either side for the joint. The sixth of an even row is
      // only 1 wide, from 657 to 658, and would get a negative width, so it is left out.
      return to - from > 9
        ? flat(plate(from + 3, row * 97 + 3, to - from - 6, 91, 12), rnd.pick(['#6a6298', '#635c90', '#716aa0']))
        : '';
    }),
  );
  // The bushes start one step above the picture and end on its lower edge. The one at 1164 is cut
  // in half there, and its twin at 0, with the same shift and colour, goes on with it in the next
  // tile.
  const hedge = (x: number) =>
    times(14, (i) =>
      form(oval(x + (i % 2) * 14, (i - 1) * 97, 62, 66), i % 2 ? '#2f6a5c' : '#37796a', {
        depth: 9,
        line: 3,
        shine: 0.2,
      }),
    );
  // Lamps stand 388 apart, also across the seam: 970 + 388 is 1358, which is 194 in the next tile.
  // Their glow of 170 ends within the picture, from 24 to 1140, so it isn't cut.
  const lamps = [42, 708].flatMap((x) =>
    [194, 582, 970].map((y) => [glow(x, y, 170, '#ffc765'), solid('asian-lantern', '#ff9a5a', { x, y, size: 84 })]),
  );
  // The dark line is 20 wide and the light one over it 12, which leaves a rim of 4 on both sides.
  // Both run 9 pixels past the picture, so their ends don't show at the seam.
  const kerbs = [86, 664].map((x) => [
    line(`M${x} -9L${x} 1173`, '#23244a', 20),
    line(`M${x} -9L${x} 1173`, '#8f88bd', 12),
  ]);
  // Painted from the ground up: kerbs cover the inner edge of the hedges, and the lamps come last
  // so that their glow falls on everything.
  return [flat(plate(0, 0, 750, 1164, 0), '#45426f'), stones, hedge(0), hedge(736), kerbs, lamps];
}

/**
 * It stands on the same road as the track. The circle is centred across it: 115 and half of 520
 * make 375, the middle of 750.
 */
const court = () =>
  skin(
    750,
    1164,
    null,
    road(),
    glow(375, 520, 380, '#ff5a5a'),
    put('rune-circle', { x: 115, y: 270, w: 520, opacity: 0.7 }),
  );

/**
 * The veil goes first, because the posts cover its sides: it spans 20 to 160, and the posts reach
 * in to 26 and from 154.
 */
const gate = () =>
  skin(
    180,
    240,
    null,
    flat(plate(20, 50, 140, 184, 0), down([0, '#2a4aa8', 0.9], [1, '#7fc8ff', 0.45])),
    [8, 154].map((x) => form(plate(x, 40, 18, 196, 4), '#c8503f', { depth: 4, line: 2.5 })),
    form(plate(6, 56, 168, 14, 3), '#e0b060', { depth: 3, line: 2.5 }),
    form('M3 20Q30 28 44 8L136 8Q150 28 177 20L166 48L14 48Z', '#4a6ab8', { depth: 5, line: 2.5 }),
  );

// ---- the tower

const floor = (wall: string, light: string) => () =>
  skin(
    262,
    163,
    null,
    form(plate(2, 1, 258, 161, 3), wall, { depth: 4, line: 2.5 }),
    flat(plate(18, 10, 226, 136, 22), down('#171b36', '#34325e')),
    glow(131, 84, 76, light),
    flat(plate(18, 134, 226, 12, 0), '#5d5788'),
    times(4, (i) =>
      line(`M3 ${34 + i * 32}L17 ${34 + i * 32}M245 ${34 + i * 32}L259 ${34 + i * 32}`, '#14172b', 2, 0.45),
    ),
  );

const base = () =>
  skin(326, 110, null, form(plate(4, 66, 318, 40, 6), '#5d5788'), form(plate(18, 38, 290, 32, 6), '#7f79ae'));

/**
 * The ridges fan out from under the knob: the outermost on the left runs from 119, 80 down to 65,
 * 140.
 */
const roof = () =>
  skin(
    310,
    148,
    null,
    form('M5 116Q100 104 155 24Q210 104 305 116L286 145L24 145Z', '#4a78d0', { depth: 8 }),
    [-90, -45, 0, 45, 90].map((dx) =>
      line(`M${155 + dx * 0.4} ${62 + Math.abs(dx) * 0.2}L${155 + dx} 140`, '#23346e', 2.5, 0.6),
    ),
    form(oval(155, 19, 14), '#f3c14f', { depth: 3 }),
  );

/**
 * The wall is painted over the teeth from 18 down, so just their upper 15 pixels stand out. The
 * last tooth ends at 276, within the 280.
 */
const battlement = () =>
  skin(
    280,
    58,
    null,
    times(5, (i) => form(plate(4 + i * 59, 3, 36, 30, 4), '#a0566a', { depth: 3 })),
    form(plate(3, 18, 274, 38, 4), '#b0647a'),
  );

// ---- the puzzles

const mooncake = () => [
  ring(16, 200, 200, 142, (x, y) => form(oval(x, y, 34), '#d08a3c')),
  form(oval(200, 200, 150), '#e0a04c', { depth: 10 }),
  line(oval(200, 200, 116), '#a8642a', 6),
  solid('lotus-flower', '#f6c878', { x: 200, y: 196, size: 170 }),
];

/**
 * A curve with one control point gets halfway to it, so the outermost stripe, with its control at
 * 494.5, passes through 347 and stays inside the rind, which ends at 372.
 */
const melon = () => [
  form(oval(200, 200, 172), '#58b866', { depth: 14 }),
  [-190, -110, -38, 38, 110, 190].map((dx) => line(`M200 34Q${200 + dx * 1.55} 200 200 366`, '#256a40', 13, 0.8)),
  form(oval(200, 32, 12, 9), '#8a6a3a', { depth: 2 }),
];

/**
 * Takes the drawing as a function, so that the same one serves here and, twice over, in `halved`.
 */
const uncut = (draw: () => Layer) => () => skin(400, 400, null, draw());

/** Its two halves, apart, each with the filling along its cut. */
const halved = (draw: () => Layer, filling: string) => () =>
  skin(
    400,
    400,
    null,
    [-1, 1].map((side) => {
      // For -1 the window is the left 200 pixels, for 1 the right. Both lie in one picture, so
      // their ids have to differ.
      const half = `<clipPath id="half${side}"><rect x="${100 + side * 100}" width="200" height="400"/></clipPath>`;
      // Each side draws the whole thing with the filling across the cut and shows its half. Moved
      // 20 outwards, the melon still ends at 392 of 400; a much wider gap would cut it off.
      const body = [draw(), form(oval(200, 200, 44, 166), filling, { depth: -4 })];
      return [half, `<g transform="translate(${side * 20} 0)"><g clip-path="url(#half${side})">`, body, '</g></g>'];
    }),
  );

/**
 * The caps come last but for the tassel, to hide where the cords, the paper and the ribs end.
 */
const lantern = () =>
  skin(
    600,
    600,
    null,
    glow(300, 300, 300, '#ffb040'),
    line('M300 10L300 110M300 480L300 530', '#80582c', 8),
    form(oval(300, 300, 220, 185), '#f2683f', { depth: 16 }),
    glow(300, 300, 170, '#fff0a0'),
    [70, 150].map((rx) => line(oval(300, 300, rx, 183), '#b8402c', 4, 0.6)),
    [96, 470].map((y) => form(plate(220, y, 160, 36, 8), '#f3c14f')),
    form('M288 524L312 524L326 594L274 594Z', '#e04a3c'),
  );

const mirror = () =>
  skin(
    600,
    600,
    null,
    ring(12, 300, 300, 226, (x, y) => form(oval(x, y, 48), '#b98a43')),
    form(oval(300, 300, 236), '#d2a862', { depth: 10 }),
    form(oval(300, 300, 196), '#34448e', { depth: -8 }),
    solid('moon', '#ffe7a8', { x: 300, y: 300, size: 210 }),
  );

/** What has to be wiped off. Its edge is hard: each pixel that counts can be seen. */
const stain = (size: number, colour: string, fleck: string) => () => {
  // `size` is also what the dice start from, so another size means other flecks, not just a larger
  // stain.
  const [rnd, middle] = [dice(size), size / 2];
  // The blots make the outline uneven. At size 300 they lie 98 from the middle and are at most 50
  // in radius, so they end 2 pixels before the edge.
  const blots = ring(11, middle, middle, middle - 52, (x, y, i) => flat(oval(x, y, 40 + (i % 3) * 5), colour));
  const flecks = times(40, (i) =>
    flat(oval(rnd.int(60, size - 60), rnd.int(60, size - 60), 3 + (i % 5) * 2), fleck, 0.6),
  );
  return skin(size, size, null, flat(oval(middle, middle, middle - 40), colour), blots, flecks);
};

/** Its bristles are what erases. */
const brush = () =>
  skin(
    100,
    160,
    null,
    form(plate(38, 60, 24, 97, 11), '#b0703c'),
    form(plate(3, 3, 94, 47, 6), '#f0dca0'),
    times(8, (i) => line(`M${15 + i * 10} 7L${15 + i * 10} 46`, '#b89a5a', 2)),
    flat(plate(1, 44, 98, 24, 6), across('#80582c', [0.4, '#f4dfa6'], '#80582c')),
  );

/**
 * The order counts: `search` gives the first thing to the first point, and so on. With more points
 * than things it would fail. The keys are also the names of the pictures in `ui/mini`.
 */
const THINGS: Record<string, [sign: string, colour: string]> = {
  key: ['key', '#f3c14f'],
  bell: ['ringing-bell', '#e0a04c'],
  teapot: ['teapot', '#7fc8c0'],
  fan: ['handheld-fan', '#f08aa0'],
  candle: ['candle-light', '#ffe7a8'],
};
const CLUTTER = [
  'barrel',
  'wooden-crate',
  'flower-pot',
  'basket',
  'mushroom',
  'broom',
  'drum',
  'umbrella',
  'stone-pile',
  'boots',
  'scroll-unfurled',
  'amphora',
];
const TINTS = ['#b0703c', '#c8905a', '#8fb0d8', '#c8786a', '#9ab87a'];

/** A place with things among clutter. Their points are those of mydb_minigames_tbl, where the picture lies at 40, 250. */
const search = (region: RegionName, time: Hour | undefined, points: Point[]) => () => {
  // The dice start from the number of points, so adding one shuffles the clutter too.
  const rnd = dice(points.length);
  const things = points.map(([x, y], i: number) => solid(...Object.values(THINGS)[i], { x, y, size: 62 }));
  // Six columns by four rows, each place nudged a little, then dropped if within 78 of a thing, so
  // that none is covered. In the meadow the place at 430, 946 always goes, being too near 420,
  // 930. The index after the filter counts anew, so the kinds follow each other without gaps.
  const clutter = times(24, (i) => [
    100 + (i % 6) * 110 + rnd.int(-22, 22),
    610 + Math.floor(i / 6) * 112 + rnd.int(-24, 24),
  ])
    .filter(([x, y]) => points.every(([px, py]) => Math.hypot(px - x, py - y) > 78))
    .map(([x, y], i) => solid(CLUTTER[i % CLUTTER.length], rnd.pick(TINTS), { x, y, size: rnd.int(56, 76) }));
  // Points are given on the whole screen of 750 by 1624, and the cut takes 40, 250 off: 640, 920
  // ends up at 600, 670. The things are painted over the clutter.
  return part(
    670,
    760,
    { x: 40, y: 250 },
    skin(750, 1624, null, put(whole(battlefield({ region, time }))), clutter, things),
  );
};

/**
 * `floor`, `stain`, `search` and their like return recipes and are called here; `road` returns
 * bare layers, so the track wraps it in a skin.
 */
export default {
  'ui/dianbing': { 'track.jpg': () => skin(750, 1164, null, road()), 'court.jpg': court, gate },
  'ui/zhangjian': {
    youfangtalou: floor('#6a86c8', '#7fb8ff'),
    di_gezi: floor('#a0566a', '#ff8a5a'),
    base,
    roof,
    battlement,
  },
  'ui/mini': {
    again: act('clockwise-rotation'),
    hint: act('light-bulb'),
    mooncake: uncut(mooncake),
    mooncake_cut: halved(mooncake, '#7a3428'),
    melon: uncut(melon),
    melon_cut: halved(melon, '#f0565a'),
    lantern,
    mirror,
    soot: stain(300, '#35303c', '#5d5668'),
    frost: stain(360, '#dcecf8', '#a8cce8'),
    brush,
    ...Object.fromEntries(Object.entries(THINGS).map(([name, thing]) => [name, mark(...thing)])),
  },
  'ui/common': {
    'search_meadow.jpg': search('meadow', 'day', [
      [150, 850],
      [590, 640],
      [420, 930],
    ]),
    'search_city.jpg': search('city', 'night', [
      [640, 920],
      [120, 470],
      [300, 760],
      [560, 560],
      [110, 950],
    ]),
  },
} satisfies Shelf;
