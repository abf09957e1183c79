// Wide lands seen from above, on which places are held: the map of the guild war and the mountain of the mines.
import type { Point } from '../figures/figure.ts';
import { Art, curve, type Dice, dice, each, ellipse, fade, move, stroke, times, trace } from './art.ts';
import { hillTown } from './city.ts';
import { cloud, crystal, house, rock, tree } from './scenery.ts';

/** A way between two points, a little bent, the same from both ends. */
const bend = ([x, y]: Point, [u, v]: Point, rnd: Dice) => {
  const by = rnd.range(-0.16, 0.16);
  return trace(
    [
      [x, y],
      [(x + u) / 2 + (v - y) * by, (y + v) / 2 - (u - x) * by],
      [u, v],
    ],
    14,
  );
};

const paths = {
  road: (d: string) =>
    stroke(d, fade('#1d2145', 0.5), 17) +
    stroke(d, '#8d7f92', 12) +
    stroke(d, '#d8c4a8', 8) +
    stroke(d, '#f4e4c4', 2, { 'stroke-dasharray': '2 13' }),
  rails: (d: string) =>
    stroke(d, fade('#0f1230', 0.55), 22) +
    stroke(d, '#6a4a3c', 17, { 'stroke-dasharray': '5 9', 'stroke-linecap': 'butt' }) +
    stroke(d, '#39406a', 11) +
    stroke(d, '#b9c4e6', 9) +
    stroke(d, '#4a4468', 6),
};

export type Growth = 'tree' | 'pine' | 'rock' | 'crystal';

const plants: Record<Growth, (art: Art, rnd: Dice, x: number, y: number, colour: string) => string> = {
  tree: (art, rnd, x, y, colour) => tree(art, rnd.int(0, 9999), x, y, rnd.range(34, 50), { colour }),
  pine: (art, rnd, x, y, colour) => tree(art, rnd.int(0, 9999), x, y, rnd.range(34, 46), { colour, kind: 'cypress' }),
  rock: (art, rnd, x, y, colour) => rock(art, rnd, x, y, rnd.range(24, 52), rnd.range(18, 44), colour),
  crystal: (art, rnd, x, y, colour) =>
    art.glow(x, y - 14, 40, colour, 0.4) +
    crystal(art, x, y, rnd.range(10, 16), rnd.range(26, 46), colour, { lean: rnd.range(-8, 8) }),
};

interface Country {
  name: string;
  width: number;
  height: number;
  /** The colours of the ground, from the upper edge to the lower. */
  ground: string[];
  /** Where the ground has a colour of its own. */
  patches?: [x: number, y: number, rx: number, ry: number, colour: string][];
  river?: Point[];
  /** From where to where the ways lead, and what they are. */
  ways?: [from: Point, to: Point][];
  way?: keyof typeof paths;
  /** Where nothing grows. */
  keep?: [x: number, y: number, radius: number][];
  /** What grows at a place, if it's free. */
  grow(x: number, y: number, rnd: Dice): [Growth, colour: string];
  /** How many places are tried. */
  count: number;
  /** Clouds before the land. */
  misty?: [x: number, y: number, w: number, h: number][];
}

/** Everything but the places. */
export function land({
  name,
  width,
  height,
  ground,
  patches = [],
  river,
  ways = [],
  way = 'road',
  keep = [],
  grow,
  count,
  misty = [],
}: Country): string {
  const art = new Art(name);
  const rnd = dice(name);
  const roads = ways.map(([a, b]) => bend(a, b, rnd));
  const soft = art.blur(46);
  const free = (x: number, y: number) =>
    keep.every(([u, v, r]) => Math.hypot(x - u, (y - v) * 1.25) > r) &&
    [...roads, ...(river ? [trace(river, 14)] : [])].every((points) =>
      points.every(([u, v]) => Math.hypot(x - u, y - v) > 30),
    );
  const things: Point[] = [];
  for (let i = 0; i < count; i++) {
    const [x, y] = [rnd.range(0, width), rnd.range(20, height)];
    if (free(x, y)) things.push([x, y]);
  }
  things.sort((a, b) => a[1] - b[1]);
  return art.svg(
    width,
    height,
    `<rect width="${width}" height="${height}" fill="${art.linear(ground)}"/>` +
      each(patches, ([x, y, rx, ry, colour]) => ellipse(x, y, rx, ry, fade(colour, 0.85), { filter: soft })) +
      times(90, () =>
        ellipse(
          rnd.range(0, width),
          rnd.range(0, height),
          rnd.range(18, 70),
          rnd.range(5, 16),
          fade(rnd.chance(0.5) ? '#ffffff' : '#14173a', 0.06),
        ),
      ) +
      (river
        ? stroke(curve(river), fade('#14173a', 0.4), 50) +
          stroke(curve(river), '#35659c', 42) +
          stroke(curve(river), '#5f9ccc', 30) +
          stroke(curve(river), fade('#d5ecff', 0.6), 2.5, { 'stroke-dasharray': '26 40' })
        : '') +
      each(roads, (points) => paths[way](curve(points.filter((_, i) => i % 3 === 0 || i === points.length - 1)))) +
      each(things, ([x, y]) => {
        const [plant, colour] = grow(x, y, rnd);
        return plants[plant](art, rnd, x, y, colour);
      }) +
      each(misty, ([x, y, w, h], i) =>
        cloud(art, `${name}${i}`, x, y, w, h, { light: '#e8dcf0', body: '#9d96c8', shade: '#6a6ba8' }),
      ),
  );
}

export type TownRank = 1 | 2 | 3 | 4;

const sizes: Record<TownRank, [width: number, height: number]> = {
  1: [120, 150],
  2: [160, 210],
  3: [200, 260],
  4: [250, 330],
};

/** The measures of a town's picture; its ground lies at the middle, 30 above the foot. */
export const townSize = (rank: TownRank) => sizes[rank];

/** A town, its ground at 0, 0. */
export function town(rank: TownRank, seed: string): string {
  const [w, h] = sizes[rank];
  const art = new Art(`town-${rank}-${seed}`);
  const few = [
    [-30, -6],
    [26, -10],
    [-2, 6],
  ];
  const body =
    rank === 1
      ? each(few, ([x, y], i) =>
          move(x, y, house(art, `${seed}${i}`, { size: 0.52, kind: i === 1 ? 'tower' : 'block' })),
        )
      : hillTown(art, `town${seed}`, 0, 0, w * 0.72, w * 0.3, {
          size: 0.26 + rank * 0.03,
          levels: rank + 1,
          rock: '#8d86b4',
          sunk: false,
        });
  return art.svg(
    w,
    h,
    ellipse(4, 4, w * 0.46, 15 + rank * 3, fade('#14173a', 0.45)) +
      art.glow(0, -w * 0.2, w * 0.5, '#ffc46a', 0.35) +
      body,
    -w / 2,
    30 - h,
  );
}
