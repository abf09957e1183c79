// The land through which heroes walk while nobody plays: three layers that pass at their own speeds and repeat without a
// seam, each over the one before. `ground` is walked on, `far` is the sky with its mountains, `middle` stands before them.
import type { Point } from '../figures/figure.ts';
import { Art, dice, each, ellipse, fade, group, line, lit, mix, move, rect, shape, steps } from './art.ts';
import { REGIONS, TIMES, tuft } from './battlefields.ts';
import { LANDS } from './chapters.ts';
import type { Land, RegionName, Scene } from './place.ts';
import { cloud, fan, mountains, rock } from './scenery.ts';

/** After this width a layer begins anew; neighbours overlap by `LAP`. */
const WIDTH = 1000,
  LAP = 3;

const HEIGHTS = { ground: 1160, far: 480, middle: 240 };

export type RoadLayer = keyof typeof HEIGHTS;

/** Skies that no time of day has. */
const SKIES: Partial<Record<RegionName, string[]>> = {
  forest: ['#123a48', '#2f7a74', '#b4dc98', '#fbf4b0'],
  ice: ['#1a3a80', '#3f86cc', '#a8e0f4', '#e8fbff'],
  lava: ['#2a1030', '#7a2438', '#e2603c', '#ffc070'],
  swamp: ['#0f2a38', '#24544f', '#5f9a78', '#b4d8a0'],
  abyss: ['#0b0820', '#2f1860', '#8a3a96', '#e88ac0'],
};

/** Where grass grows; elsewhere lie pebbles. */
const GREEN = new Set<RegionName>(['meadow', 'forest', 'swamp', 'sky']);

/** Draws each thing at its x, and what may reach over an edge on the other side as well. */
const around = <More extends unknown[]>(
  list: [x: number, ...more: More][],
  draw: (...more: More) => string,
  reach = 260,
) =>
  each(list, ([x, ...more]) => {
    const body = draw(...more);
    return (
      move(x, 0, body) +
      (x < reach ? move(x + WIDTH, 0, body) : '') +
      (x > WIDTH - reach ? move(x - WIDTH, 0, body) : '')
    );
  });

interface Stretch extends Pick<Scene, 'art' | 'rnd' | 'time'> {
  region: RegionName;
  land: Land;
}

const draw: Record<RoadLayer, (stretch: Stretch) => string> = {
  ground({ art, rnd, land, region }) {
    const { ground } = land,
      height = HEIGHTS.ground,
      near = (y: number) => 0.45 + (0.95 * y) / height;
    // the hills of the middle layer reach over the top of this one, and would cut off what lies there
    const anywhere = (count: number) =>
      steps(1, count, count - 1)
        .map((): Point => [rnd.range(0, WIDTH), 50 + (height - 60) * rnd.next() ** 1.2])
        .sort((a, b) => a[1] - b[1]);
    const blade = tuft(lit(ground, -0.12), rnd);
    const pebble = (y: number, k: number) =>
      ellipse(0, y, 9 * k, 5 * k, lit(ground, rnd.range(-0.4, 0.5)), {
        stroke: lit(ground, -0.6),
        'stroke-width': 0.8,
      });
    return (
      rect(
        0,
        0,
        WIDTH + LAP,
        height,
        art.linear([
          [0, mix(lit(ground, 0.35), '#b9c4e4', 0.25)],
          [0.15, lit(ground, 0.18)],
          [0.6, ground],
          [1, lit(ground, -0.55)],
        ]),
      ) +
      group(
        around(anywhere(36), (y) =>
          ellipse(
            0,
            y,
            rnd.range(70, 190) * near(y),
            rnd.range(12, 34) * near(y),
            fade(lit(ground, rnd.pick([0.4, -0.35, 0.2])), 0.34),
          ),
        ),
        { filter: art.blur(8) },
      ) +
      around(anywhere(170), (y) => (GREEN.has(region) ? blade(0, y, near(y)) : pebble(y, near(y))), 40) +
      around(anywhere(9), (y) => rock(art, rnd, 0, y, 44 * near(y), 28 * near(y), mix(land.cliff, ground, 0.4)), 60) +
      around(
        steps(30, 960, 9).map((x) => [x, height - rnd.range(0, 70)]),
        (y) => fan(art, rnd, 0, y, rnd.range(90, 130), lit(mix(ground, land.cliff, rnd.range(0, 0.5)), -0.35)),
        150,
      )
    );
  },
  middle({ art, rnd, land }) {
    const height = HEIGHTS.middle,
      foot = height - 14;
    const hill = steps(-40, WIDTH + 40, 54).map(
      (x): Point => [
        x,
        foot - 12 + 8 * Math.sin((x * 2 * Math.PI * 3) / WIDTH) + 5 * Math.sin((x * 2 * Math.PI * 7) / WIDTH),
      ],
    );
    return (
      around(
        steps(30, 950, 11).map((x) => [x + rnd.range(-20, 20)]),
        () => move(0, foot - rnd.range(2, 10), rnd.pick(land.things)({ art, rnd }, 0, 0), rnd.range(1.2, 1.7)),
      ) + shape(line([...hill, [WIDTH + 40, height], [-40, height]]), lit(mix(land.ground, '#b9c4e4', 0.12), 0.25))
    );
  },
  far({ art, rnd, land, time, region }) {
    const height = HEIGHTS.far,
      sky = SKIES[region] ?? time.sky,
      haze = sky.at(-2)!,
      c = mix(land.cliff, haze, 0.45);
    const [light, body, shade] = time.cloud;
    const clouds: [x: number, w: number, h: number][] = [
      [60, 400, 60],
      [360, 460, 76],
      [700, 420, 54],
    ];
    return (
      rect(0, 0, WIDTH + LAP, height, art.linear(sky)) +
      around(
        steps(1, 70, 69).map((): Point => [rnd.range(0, WIDTH), rnd.next() ** 1.6 * 260]),
        (y) =>
          time === TIMES.day ? '' : ellipse(0, y, 1.3, 1.3, fade('#ffffff', rnd.range(0.3, 0.9) * (1 - y / 300))),
        4,
      ) +
      around(
        [
          [210, 300, 70],
          [640, 240, 50],
          [900, 330, 60],
        ],
        (y, h) => cloud(art, rnd.int(0, 999), 0, y, h * 4.4, h, { light, body, shade }),
        200,
      ) +
      around(
        [[140], [420], [690], [900]],
        () =>
          mountains(art, rnd.int(0, 999), -90, 90, height, 230, {
            sun: lit(mix(c, haze, 0.3), 0.3),
            shade: c,
            foot: mix(land.ground, haze, 0.4),
          }),
        400,
      ) +
      around(clouds, (w, h) => cloud(art, rnd.int(0, 999), 0, height - 2, w, h, { light, body, shade }))
    );
  },
};

/** One layer of a region's road. */
export function road(region: RegionName, layer: RoadLayer): string {
  const art = new Art(`road-${region}-${layer}`),
    time = TIMES[REGIONS[region].time];
  return art.svg(
    WIDTH + LAP,
    HEIGHTS[layer],
    draw[layer]({ art, rnd: dice(`${region}-${layer}`), land: LANDS[region], time, region }),
  );
}
