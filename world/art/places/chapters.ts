// The picture of a chapter: an island of its region with a path and the stops on it. Outside it is transparent,
// so that many chapters can lie on one large map and a tap finds the right one.

import type { Point } from '../figures/figure.ts';
import {
  Art,
  curve,
  dice,
  each,
  ellipse,
  fade,
  GOLD,
  group,
  line,
  lit,
  mix,
  move,
  shape,
  steps,
  stroke,
  trace,
} from './art.ts';
import { ruin } from './battlefields.ts';
import { BUILDINGS } from './buildings.ts';
import { hillTown } from './city.ts';
import type { Land, Plant, RegionName } from './place.ts';
import { cloud, crystal, house, rock, star, tree } from './scenery.ts';
import { FLAT, Site } from './solids.ts';

/**
 * The size of one chapter's picture. The island's centre (320, 268) and its radii stand as plain
 * numbers further down, so a change here alone would not move or scale the land.
 */
const [WIDTH, HEIGHT] = [640, 660];

/**
 * The colours are bound once, when LANDS is built, while scene and spot come with each planting.
 * 'round' is listed twice, so about two trees in three are round. The draws come from the scene's
 * shared dice, so one draw more or less here changes whatever is placed afterwards.
 */
const trees =
  (...colours: string[]): Plant =>
  ({ art, rnd }, x, y) =>
    tree(art, rnd.int(0, 9999), x, y, rnd.range(42, 66), {
      colour: rnd.pick(colours),
      kind: rnd.pick(['round', 'round', 'cypress']),
    });
const stones =
  (colour: string): Plant =>
  ({ art, rnd }, x, y) =>
    rock(art, rnd, x, y, rnd.range(26, 54), rnd.range(22, 60), colour);
const gems =
  (...colours: string[]): Plant =>
  ({ art, rnd }, x, y) => {
    // Height and colour are drawn first because glow and crystal share them: at h = 50 the glow
    // sits 20 above the foot with radius 35, and the crystal gets 16 as its width.
    const h = rnd.range(30, 74),
      c = rnd.pick(colours);
    return (
      art.glow(x, y - h * 0.4, h * 0.7, c, 0.4) + crystal(art, x, y, h * 0.32, h, c, { lean: rnd.range(-0.2, 0.2) })
    );
  };
/**
 * Called without colours, roofs.length is 0 and the spread adds nothing, so house gets no roofs
 * option at all instead of an empty list to pick from.
 */
const homes =
  (...roofs: string[]): Plant =>
  ({ art, rnd }, x, y) =>
    move(x, y, house(art, rnd.int(0, 9999), { size: 0.5, ...(roofs.length && { roofs }) }));
const columns =
  (colour: string): Plant =>
  ({ art, rnd }, x, y) =>
    ruin(art, x, y, rnd.range(6, 9), rnd.range(28, 70), colour, rnd.chance(0.4));
const pools =
  (colours: [light: string, deep: string]): Plant =>
  ({ art, rnd }, x, y) => {
    const w = rnd.range(26, 46);
    // The darkened ellipse lies beneath, 3 wider and 2 lower than the water, so it shows as a bank
    // that is thickest at the front.
    return (
      ellipse(x, y + 2, w + 3, (w + 3) * FLAT, lit(colours[1], -0.6)) + ellipse(x, y, w, w * FLAT, art.linear(colours))
    );
  };

/** One large sign of each land, standing on (0, 0). */
const LANDMARKS = {
  windmill({ art }) {
    const site = new Site(art),
      sail = (a: number) =>
        `<g transform="rotate(${a})">${stroke('M0 0V-62', '#6a4a44', 4)}${shape('M3 -14H19V-60H3Z', art.linear(['#fff6e0', '#e0c8b0']), { stroke: '#8a6a5c', 'stroke-width': 1.4 })}${stroke('M3 -26H19M3 -37H19M3 -48H19', '#b89a84', 1.2)}</g>`;
    // The roof starts at 84, the height where the wall's profile ends, and its first radius of 31
    // juts out over the wall's 23 as eaves. Change the two together. The sails stand 90 degrees
    // apart, and the gold hub comes last to cover the point where they meet.
    return (
      site.turned(
        0,
        0,
        0,
        [
          [34, 0],
          [31, 20],
          [23, 84],
        ],
        '#e0c4b0',
        { rows: 6 },
      ) +
      site.turned(
        0,
        0,
        84,
        [
          [31, 0],
          [26, 10],
          [14, 32],
          [0, 48],
        ],
        '#b8483f',
        { ribs: 7 },
      ) +
      site.window(-2, -20, 14, 26, { tone: lit }) +
      move(-8, -88, each([20, 110, 200, 290], sail) + ellipse(0, 0, 6, 6, GOLD))
    );
  },
  // The seed is the fixed word 'elder', not a roll of the dice, so the tree is the same in every
  // forest chapter. Negative y is up, so the four lights hang in the crown.
  elder: ({ art }) =>
    tree(art, 'elder', 0, 0, 190, { colour: '#5fa66c' }) +
    each(
      [
        [-48, -96],
        [30, -74],
        [52, -112],
        [-12, -136],
      ],
      ([x, y]) => art.glow(x, y, 22, '#e9ff9a', 0.9) + ellipse(x, y, 3, 3, '#fffdf0'),
    ),
  // The whole outline is painted in the shaded colour first, then the left face over it. What
  // stays visible on the right is the dark side, in keeping with the shadow pushed to the right.
  pyramid: ({ art }) =>
    ellipse(34, 0, 110, 22, fade('#3a1f48', 0.35)) +
    shape('M-96 -6L0 -132L92 -2L6 22Z', art.linear(['#c98a6c', '#8a5668'], [0, 0, 1, 0])) +
    shape('M-96 -6L0 -132L6 22Z', art.linear(['#ffe0a4', '#e6ac78'])) +
    stroke('M-80 -24L5 0M-64 -46L4 -24M-48 -68L3 -48M-32 -90L2 -72', fade('#a86a54', 0.5), 2) +
    shape('M-18 -108L0 -132L17 -108L1 -101Z', '#fff0b0', { stroke: '#b9783c', 'stroke-width': 1.4 }) +
    art.glow(0, -118, 44, '#ffe08a', 0.8),
  glacier: ({ art }) =>
    art.glow(0, -70, 120, '#8fe0ff', 0.5) +
    crystal(art, -38, -6, 44, 104, '#8f9cf0', { lean: -0.2 }) +
    crystal(art, 40, -8, 40, 92, '#8fe0f0', { lean: 0.24 }) +
    crystal(art, 0, 6, 62, 168, '#6fc4f0'),
  volcano: ({ art }) =>
    ellipse(24, 0, 116, 24, fade('#140c20', 0.4)) +
    shape(
      'M-104 0C-56 -28 -40 -84 -30 -122L30 -122C40 -84 60 -30 104 0Q0 34 -104 0Z',
      art.linear(['#a8605c', '#5a3450', '#3a2040'], [0, 0, 1, 0.5]),
      { stroke: '#2a1430', 'stroke-width': 2 },
    ) +
    ellipse(0, -122, 30, 9, '#ffd070', { stroke: '#5a2a38', 'stroke-width': 3 }) +
    stroke('M-10 -116Q-20 -80 -8 -56T-30 -4M14 -116Q22 -90 12 -70T38 -14', '#ff7a3c', 7) +
    stroke('M-10 -116Q-20 -80 -8 -56T-30 -4M14 -116Q22 -90 12 -70T38 -14', '#ffe08a', 2.6) +
    art.glow(0, -126, 74, '#ff9a4a', 0.9),
  // The big toadstool is last in the list so that it overlaps the two small ones. The factor k
  // scales drawing and glow alike: at 1.15 the glow's centre is 103.5 above the foot, still on the
  // cap.
  toadstool: ({ art }) =>
    each(
      [
        [-34, 4, 0.62, '#7fe0d0'],
        [36, 8, 0.5, '#c8a0ff'],
        [0, 0, 1.15, '#a4ffb0'],
      ],
      ([x, y, k, c]) =>
        art.glow(x, y - 90 * k, 96 * k, c, 0.55) +
        move(
          x,
          y,
          shape(
            'M-13 0C-8 -30 -8 -60 -10 -84H12C10 -60 12 -30 17 0Q2 8 -13 0Z',
            art.linear(['#f4f0dc', '#a8b4a0'], [0, 0, 1, 0]),
            { stroke: '#4a6a60', 'stroke-width': 1.6 },
          ) +
            shape(
              'M-62 -76C-54 -134 54 -136 64 -76Q0 -52 -62 -76Z',
              art.linear([lit(c, 0.5), lit(c, -0.3)], [0, 0, 1, 1]),
              { stroke: lit(c, -0.8), 'stroke-width': 2 },
            ) +
            each(
              [
                [-30, -92, 8],
                [2, -106, 10],
                [32, -90, 7],
              ],
              ([a, b, r]) => ellipse(a, b, r, r * 0.8, '#fffde6'),
            ),
          k,
        ),
    ),
  shrine({ art }) {
    // Eight posts, 0.785 (about 45 degrees) apart, are sorted by their y on the picture, from the
    // back to the front. The drawing below relies on this order when it splits them into two
    // halves.
    const site = new Site(art),
      posts = steps(0, 7, 7)
        .map((i): Point => [46 * Math.cos(i * 0.785 + 0.4), 46 * Math.sin(i * 0.785 + 0.4)])
        .sort((a, b) => site.at(...a)[1] - site.at(...b)[1]);
    // The four rear posts are drawn before the star and the four front ones after it, so the star
    // hangs inside the ring. The heights build on each other: two steps of 7 make 14, where the
    // columns start, and 14 + 66 = 80 is where the roof sits.
    return (
      site.dais(0, 0, 0, 68, 2, '#e0d0dc', { rise: 7, tread: 8 }) +
      each(posts.slice(0, 4), (p) => site.column(...p, 14, 5, 66, '#fff0e4')) +
      art.glow(0, -40, 44, '#ffe9a8', 0.9) +
      shape(star(0, -40, 17, 4, 0.3), '#fffbe6') +
      each(posts.slice(4), (p) => site.column(...p, 14, 5, 66, '#fff0e4')) +
      site.turned(
        0,
        0,
        80,
        [
          [58, 0],
          [56, 10],
          [44, 30],
          [22, 44],
          [4, 50],
          [2, 64],
        ],
        '#7f9fe0',
        { ribs: 8, soft: true },
      )
    );
  },
  quarter: ({ art }) =>
    hillTown(art, 'quarter', 0, -10, 165, 62, { size: 0.33, levels: 4, rock: '#6f6898', sunk: false }),
  rift: ({ art }) => ellipse(0, 2, 46, 16, '#2a1450') + move(0, -84, BUILDINGS.realms.piece(art), 0.72),
} satisfies Record<string, Land['landmark']>;

/**
 * One kind is picked from things for each planting with equal chance, so repeating an entry raises
 * its share: with homes() twice among three, about two thirds of a city's things are houses. The
 * Record type makes the compiler demand an entry for each region.
 */
export const LANDS: Record<RegionName, Land> = {
  meadow: {
    ground: '#6dbb74',
    cliff: '#8f84ac',
    landmark: LANDMARKS.windmill,
    things: [trees('#4f9f6c', '#d98aa4', '#6fae62'), trees('#4f9f6c'), homes()],
  },
  forest: {
    ground: '#3f8a68',
    cliff: '#6f7a94',
    landmark: LANDMARKS.elder,
    things: [trees('#2f7a60', '#3a8a64', '#28687a'), trees('#2f7a60', '#4a9a60'), trees('#3a8a64'), stones('#64867c')],
  },
  desert: {
    ground: '#e0a870',
    cliff: '#b07a70',
    landmark: LANDMARKS.pyramid,
    things: [columns('#ecd0ac'), stones('#d0a080'), stones('#d8ac84'), homes('#b8483f', '#c98a4c')],
  },
  ice: {
    ground: '#a9d8ee',
    cliff: '#5f8cc0',
    landmark: LANDMARKS.glacier,
    things: [gems('#6fc4f0', '#8f9cf0', '#8fe0f0'), stones('#cfe6f6'), trees('#5f9ab0')],
  },
  lava: {
    ground: '#7a5064',
    cliff: '#4a2f4c',
    landmark: LANDMARKS.volcano,
    things: [stones('#7a4c5a'), stones('#64405a'), pools(['#ffe08a', '#f0602c'])],
  },
  swamp: {
    ground: '#5f8f6c',
    cliff: '#4a5f70',
    landmark: LANDMARKS.toadstool,
    things: [pools(['#a4dcae', '#2f7a80']), trees('#4a7a64', '#5f8a5c'), trees('#4a7a64'), stones('#6a8078')],
  },
  sky: {
    ground: '#8cc89a',
    cliff: '#a594c0',
    landmark: LANDMARKS.shrine,
    things: [columns('#f4e4dc'), trees('#e29ab0', '#6fb88c'), trees('#e8b0a0')],
  },
  city: {
    ground: '#7f78a4',
    cliff: '#5f5a8c',
    landmark: LANDMARKS.quarter,
    things: [homes(), homes(), trees('#c0809c', '#3f7a7c')],
  },
  abyss: {
    ground: '#6a4f98',
    cliff: '#2f1c58',
    landmark: LANDMARKS.rift,
    things: [gems('#d85aa8', '#8f6af0'), stones('#6a4f98'), gems('#8f6af0')],
  },
};

/** The path across a chapter's island, in its picture. */
function pathOf(region: RegionName, seed: number): Point[] {
  // The path has dice of its own, so changes to how the land is drawn leave it where it is. The
  // side mirrors the whole path left or right.
  const rnd = dice(`path${region}${seed}`),
    side = rnd.chance(0.5) ? 1 : -1;
  // The path climbs from y 398 to 136, swinging a little over one full wave that narrows by 30
  // percent towards the top. With side 1 it starts near x 459 (320 + 178 * 0.78) and ends near
  // 437, each shifted by up to 16.
  return trace(
    steps(0, 1, 5).map((t) => [
      320 + side * 178 * Math.sin(t * 6.6 + 0.9) * (1 - 0.3 * t) + rnd.range(-16, 16),
      398 - 262 * t,
    ]),
    3,
  );
}

/** A stop, burning; the last is the chapter's lord. */
function stop(art: Art, [x, y]: Point, last: boolean) {
  const r = last ? 23 : 15,
    gem = '#ffd65c';
  // Painted from the ground up: shadow, glow, a dark disc 4 lower that serves as the edge, the
  // gold face and the gem. The crown on its posts comes after them, so it stands in front of the
  // disc.
  return (
    ellipse(x + 3, y + 5, r * 1.15, r * 0.62, fade('#14173a', 0.45)) +
    art.glow(x, y, r * 3.1, gem, 0.55, r * 2.2) +
    ellipse(x, y + 4, r, r * 0.62, lit(GOLD, -0.6)) +
    ellipse(x, y, r, r * 0.62, art.linear([lit(GOLD, 0.6), lit(GOLD, -0.2)]), {
      stroke: lit(GOLD, -0.75),
      'stroke-width': 1.4,
    }) +
    ellipse(x, y, r * 0.66, r * 0.4, art.radial([lit(gem, 0.7), gem, lit(gem, -0.4)], 0.4, 0.35, 0.75), {
      stroke: lit(gem, -0.7),
      'stroke-width': 1.2,
    }) +
    (last
      ? move(
          x,
          y - 2,
          stroke('M-13 0V-30M13 0V-30', lit(GOLD, -0.5), 7) +
            stroke('M-13 0V-30M13 0V-30', lit(GOLD, 0.2), 4) +
            shape('M-24 -28Q0 -48 24 -28L20 -40L10 -46L0 -58L-10 -46L-20 -40Z', lit('#d9485a', 0.1), {
              stroke: '#3a1f48',
              'stroke-width': 1.6,
              'stroke-linejoin': 'round',
            }) +
            shape(star(0, -40, 6), '#fff0bd'),
        )
      : '')
  );
}

/**
 * Something standing on the island. x and y are its foot, and y also decides what covers what when
 * everything is drawn.
 */
interface Thing {
  x: number;
  y: number;
  /** How much of the ground around it stays free. */
  room: number;
  /**
   * Already moved to x and y, since it is joined into the picture as it is.
   */
  svg: string;
}

/** A chapter's island with so many stops; without them it's the land alone. */
export function chapterMap({ region, stops = 0, seed }: { region: RegionName; stops?: number; seed: number }): string {
  // The number of stops goes into the name given to Art but not into the dice, so a region and
  // seed keep the same land however many stops it carries. Plants share these dice through scene,
  // so the order of the draws below shapes the result.
  const art = new Art(`chapter-${region}-${seed}-${stops}`),
    rnd = dice(`land${region}${seed}`),
    land = LANDS[region],
    scene = { art, rnd };
  const way = pathOf(region, seed);
  // Waves per turn, height and a random start. The first must be a whole number, or the rim would
  // not meet itself after a full turn. Together the heights add up to 0.117, which keeps k between
  // 0.853 and 1.087 and the rim between x 9 and 631.
  const waves = [
    [2, 0.05],
    [3, 0.045],
    [5, 0.022],
  ].map(([often, high]) => [often, high, rnd.range(0, 6)]);
  // The first angle is dropped because 0 and a full turn are the same point.
  const rim = steps(0, 2 * Math.PI, 96)
    .slice(1)
    .map((a): Point => {
      const k = waves.reduce((sum, [often, high, from]) => sum + high * Math.sin(often * a + from), 0.97);
      return [320 + 286 * k * Math.cos(a), 268 + 196 * k * Math.sin(a)];
    });
  // The test uses a plain ellipse, not the wavy rim. A larger margin shrinks it and a negative one
  // widens it: 78 leaves half-axes of 184 and about 129.
  const top = line(rim),
    inside = ([x, y]: Point, margin: number) =>
      ((x - 320) / (262 - margin)) ** 2 + ((y - 268) / (176 - margin * 0.6)) ** 2 < 1;
  // the rock below: it hangs deepest in the middle, its left faces in the light
  let out = '';
  // The front half of the rim, sorted from left to right so that pick can turn a share from 0 to 1
  // into a point along it.
  const front = rim.filter(([, y]) => y > 262).sort((p, q) => p[0] - q[0]),
    pick = (t: number) => front[Math.round(t * (front.length - 1))];
  const roots = steps(0, 1, 10).map((t, i): Point => {
    const [x, y] = pick(t);
    // Points are drawn a fifth of the way to the middle, and odd ones hang deeper than even ones,
    // which gives the jagged edge. Before the random factor, i = 5 hangs 148 * 1.12, about 166,
    // and i = 4 only about 94. Both ends drop just 6, so the rock tapers off at the sides.
    return [
      x + (320 - x) * 0.2,
      y + (i % 10 ? (44 + 104 * Math.sin(Math.PI * t)) * (i % 2 ? 1.12 : 0.66) * rnd.range(0.86, 1.12) : 6),
    ];
  });
  out += shape(
    line([...front, ...roots.slice().reverse()]),
    art.linear([lit(land.cliff, 0.2), lit(land.cliff, -0.3), lit(land.cliff, -0.8)]),
    { stroke: lit(land.cliff, -0.8), 'stroke-width': 2, 'stroke-linejoin': 'round' },
  );
  roots.forEach((r, i) => {
    // Only odd roots get a face, so roots[i - 1] exists and bare rock stays between the faces.
    // Their brightness falls from 0.63 at i = 1 to 0.07 at i = 9.
    if (i % 2)
      out += shape(
        line([pick((i - 0.8) / 10), pick(i / 10), r, roots[i - 1]]),
        art.linear([fade(lit(land.cliff, 0.7 - i * 0.07), 0.75), fade(lit(land.cliff, 0), 0.1)]),
      );
  });
  out +=
    shape(top, art.linear([lit(land.ground, 0.4), land.ground, lit(land.ground, -0.35)], [0, 0, 0.6, 1]), {
      stroke: lit(land.ground, -0.6),
      'stroke-width': 3,
    }) +
    stroke(
      line(
        front.map(([x, y]) => [x, y - 3]),
        false,
      ),
      fade(lit(land.ground, 0.8), 0.7),
      3,
    );
  // Both glows reach past the land; the clip keeps them off the transparent surroundings.
  out += group(art.glow(150, 170, 260, '#ffeeb0', 0.55, 170) + art.glow(520, 430, 240, '#1d2450', 0.45, 150), {
    'clip-path': art.clip(`<path d="${top}"/>`),
  });
  // Every eighth point is enough for a smooth curve. The last one is added in any case, so that
  // the road reaches the final stop.
  const road = curve(way.filter((_p, i) => i % 8 === 0 || i === way.length - 1));
  out +=
    stroke(road, fade(lit(land.ground, -0.7), 0.4), 19, { transform: 'translate(1 3)' }) +
    stroke(road, mix(lit(land.ground, 0.6), '#f0dcb4', 0.6), 15) +
    stroke(road, fade('#7a5a4c', 0.45), 3, { 'stroke-dasharray': '1 11' });
  // Ninety tries, not ninety tufts: spots outside the ellipse are skipped.
  for (let i = 0; i < 90; i++) {
    const [x, y] = [rnd.range(40, 600), rnd.range(90, 450)];
    if (inside([x, y], -4))
      out += stroke(`M${x} ${y}q1 -5 -2 -8m3 8q4 -3 5 -7`, fade(lit(land.ground, rnd.pick([0.6, -0.5])), 0.55), 1.8);
  }

  // the landmark takes the widest free place, then things grow where they neither stand on the path nor hide it
  const fromPath = (x: number, y: number) =>
    Math.min(...way.map(([px, py]) => Math.hypot(px - x, (py - y) * (py < y ? 1 : 1.7))));
  // Candidate feet for the landmark on a grid of 20 by 15. Points near the centre pass the test,
  // so the list isn't empty and the first entry below can be read without a check.
  const free = steps(110, 530, 21)
    .flatMap((x) => steps(225, 360, 9).map((y): Point => [x, y]))
    .filter((p) => inside(p, 78));
  // fromPath stretches the height difference by 1.7 for path points lower in the picture than the
  // place. Things grow upwards, so standing behind the path covers it less than standing in front.
  const [lx, ly] = free.sort((p, q) => fromPath(...q) - fromPath(...p))[0];
  // The landmark goes in first, so its room of 96 holds back whatever is planted later.
  const things: Thing[] = [{ x: lx, y: ly, room: 96, svg: move(lx, ly, land.landmark(scene)) }];
  // True if something up to 62 tall and 26 to either side, standing here, would cover a point of
  // the path behind it.
  const hides = (x: number, y: number) => way.some(([px, py]) => Math.abs(px - x) < 26 && py < y && y - py < 62);
  // The tries are capped because a crowded island may have no place left. The landmark counts
  // towards the 34, so at most 33 plants join it.
  for (let i = 0; i < 160 && things.length < 34; i++) {
    const [x, y] = [rnd.range(50, 590), rnd.range(100, 440)],
      apart = (t: Thing) => Math.hypot(t.x - x, (t.y - y) * 1.6) > t.room;
    // A place 30 above a path point counts as 51 away from it and may pass, while one 30 below
    // counts as 30 and fails. Between things, only the room of the one already standing matters:
    // 42 sideways, or a little over 26 in height.
    if (inside([x, y], 8) && fromPath(x, y) > 36 && !hides(x, y) && things.every(apart))
      things.push({ x, y, room: 42, svg: rnd.pick(land.things)(scene, x, y) });
  }
  for (let i = 0; i < stops; i++) {
    const [x, y] = way[Math.round((i / (stops - 1)) * (way.length - 1))];
    // Stops join after the planting, so nothing is measured against them and their room can be 0.
    things.push({ x, y, room: 0, svg: stop(art, [x, y], i === stops - 1) });
  }
  // Sorted by foot, so what stands lower in the picture is painted over what is behind it, stops
  // included.
  out += each(
    things.sort((a, b) => a.y - b.y),
    (thing) => thing.svg,
  );

  const puff = { light: '#fff0dc', body: '#c9b4d8', shade: '#8f86c4' };
  // The two clouds are painted last, over the hanging rock.
  return art.svg(
    WIDTH,
    HEIGHT,
    out + cloud(art, `${seed}a`, 132, 520, 230, 56, puff) + cloud(art, `${seed}b`, 500, 540, 250, 62, puff),
  );
}

/** The clouds over which the chapters float. */
export function cloudSea(height = 1900): string {
  // The seed is fixed, so the same height gives the same sea on each call.
  const art = new Art('cloud-sea'),
    rnd = dice('sea'),
    width = 1500;
  // Rows are about 146 apart: a height of 1900 is divided into 13 steps. The share t sets both a
  // row's height and its colours, from blue at the top to rose below, and lower rows are painted
  // over higher ones.
  return art.svg(
    width,
    height,
    shape(`M0 0H${width}V${height}H0Z`, art.linear(['#252b62', '#4a4f94', '#7a6fae', '#a786b4'])) +
      each(steps(0, 1, Math.round(height / 146)), (t, row) =>
        each(steps(0, width, 5), (x) =>
          cloud(
            art,
            rnd.int(0, 9999),
            x + rnd.range(-120, 120),
            150 + t * height + rnd.range(-20, 20),
            rnd.range(330, 460),
            rnd.range(70, 110),
            {
              light: mix('#8f94d0', '#f0c4c0', t),
              body: mix('#5a60a8', '#b48cb8', t),
              shade: mix('#3a4088', '#8074b0', t),
              rows: 2 + (row % 2),
            },
          ),
        ),
      ),
  );
}
