// The high city at dusk, in five layers that move past each other while the player drags it.

import { type Camp, camps } from '../colours.ts';
import type { Point } from '../figures/figure.ts';
import {
  Art,
  curve,
  dice,
  each,
  ellipse,
  fade,
  group,
  line,
  lit,
  mix,
  move,
  rect,
  shape,
  steps,
  stroke,
  times,
  trace,
  type Way,
} from './art.ts';
import type { Spot } from './place.ts';
import { air, bush, cloud, fan, foliage, type HouseLook, house, lantern, mountains, tree, walker } from './scenery.ts';
import { FLAT } from './solids.ts';

/** How wide the city is with all its buildings. */
const WIDTH = 1800;

/** Where the ten buildings stand, from far to near: the centre of their ground in the city's picture, and their size. */
export const SITES = {
  divine: [322, 650, 0.94],
  palace: [900, 676, 1],
  museum: [1372, 660, 0.94],
  forge: [165, 912, 0.95],
  summon: [672, 906, 0.95],
  crystal: [1146, 902, 0.92],
  realms: [1668, 806, 0.9],
  shops: [452, 1128, 1],
  wheel: [1010, 1136, 0.9],
  vault: [1400, 1124, 0.95],
} satisfies Record<string, Spot>;

/**
 * Because SITES is checked with satisfies and not annotated, its keys stay known one by one, so a
 * misspelt site passed to put in main fails to compile.
 */
type Site = keyof typeof SITES;

/**
 * The strip that gets painted reaches 200 past the city on both sides. The widest layers are 2100
 * wide and are seen from -150 to 1950, so 50 remains to spare at either end.
 */
const WEST = -200,
  EAST = 2000;
/** How much sky there is above the picture, and ground below it, for screens that are higher. */
const ABOVE = 206,
  BELOW = 84;

/* ---------- 1: sky ---------- */

const star = (art: Art, x: number, y: number, r: number, o: number) =>
  ellipse(x, y, r, r, fade('#f3ecff', o)) + (r === 2 ? art.glow(x, y, 13, '#cfdcff', 0.5 * o) : '');

/**
 * Later pieces cover earlier ones, so the order runs from the backdrop through stars, moon and
 * clouds to the two mountain ranges.
 */
function sky(art: Art) {
  const rnd = dice('stars');
  let out =
    rect(WEST, -ABOVE, EAST - WEST, ABOVE + 2, art.linear(['#0a0c26', '#0f1236'])) +
    rect(
      WEST,
      0,
      EAST - WEST,
      1334,
      art.linear([
        [0, '#0f1236'],
        [0.08, '#1b2459'],
        [0.16, '#39478f'],
        [0.23, '#7073b8'],
        [0.285, '#bd95c2'],
        [0.335, '#f0aba8'],
        [0.38, '#ffcf9c'],
        [0.45, '#ffe6b8'],
      ]),
    );
  // A veil that is clear over the first 45 percent and then thickens towards the right, so the
  // evening deepens away from the glow on the left.
  out += rect(
    WEST,
    -ABOVE,
    EAST - WEST,
    700 + ABOVE,
    art.linear(
      [
        [0, '#2a357a00'],
        [0.45, '#2a357a00'],
        [1, '#2f3b86cc'],
      ],
      [0, 0, 1, 0],
    ),
  );
  // The two glows on the left set where the light comes from. The shading of walls, grass and
  // shadows further down assumes the same side.
  out += art.glow(560, 480, 900, '#ff9f5e', 0.6, 330) + art.glow(520, 470, 470, '#fff0b4', 0.95, 250);
  for (let i = 0; i < 190; i++) {
    // The power of 1.5 crowds stars towards the top: a roll of 0.5 gives y = 106, not 150. The
    // other sizes end at 1.3, so a radius of exactly 2 marks the big stars, and star gives a halo
    // to those alone.
    const x = rnd.range(WEST, EAST),
      y = rnd.next() ** 1.5 * 300,
      r = rnd.chance(0.12) ? 2 : rnd.range(0.6, 1.3);
    // Stars fade towards the horizon. As y stays within 300, the first factor does not fall below
    // 0.06 and the opacity stays above zero. Left of 500 they are dimmed again, where the glow
    // would outshine them.
    const o = (1 - y / 320) * rnd.range(0.45, 1) * (x < 500 ? 0.6 : 1);
    out += star(art, x, y, r, o);
  }
  // The strip above the picture has its own dice, so changing its number of stars leaves the ones
  // below where they are.
  const high = dice('high stars');
  for (let i = 0; i < 150; i++)
    out += star(
      art,
      high.range(WEST, EAST),
      -high.next() * ABOVE,
      high.chance(0.14) ? 2 : high.range(0.6, 1.4),
      high.range(0.5, 1),
    );
  // the first moon
  out +=
    art.glow(1170, 140, 230, '#a9c4f2', 0.5) +
    group(ellipse(1170, 140, 46, 46, '#fdf3d6'), {
      mask: art.mask(ellipse(1170, 140, 46, 46, '#ffffff') + ellipse(1189, 128, 41, 41, '#000000')),
    });
  // Thin streaks of cloud as centre x, centre y, full width, half height, opacity and colour. The
  // width is halved below because an ellipse takes radii, while the height is used as it stands.
  for (const [x, y, w, h, o, c] of [
    [250, 230, 700, 9, 0.5, '#ffb9a0'],
    [640, 285, 520, 8, 0.55, '#ffd0a0'],
    [1480, 250, 620, 9, 0.4, '#e0a0c0'],
    [980, 190, 460, 7, 0.3, '#e8b0c8'],
    [1650, 130, 460, 8, 0.2, '#b0b0e0'],
    [330, 330, 640, 10, 0.6, '#ffe0b0'],
  ] as const)
    out += ellipse(x, y, w / 2, h, fade(c, o), { filter: art.blur(6) });
  // The clouds come before the mountains, so the ridges can cut across them.
  out += cloud(art, 'a', 130, 470, 640, 200, { light: '#fff0c0', body: '#eba79c', shade: '#a97fb0' });
  out += cloud(art, 'b', 1480, 490, 780, 225, { light: '#ffd0b0', body: '#9484c2', shade: '#6a68b0' });
  out += cloud(art, 'd', 1010, 500, 560, 120, { light: '#ffe9bd', body: '#dda0ae', shade: '#a988bc' });
  // The farther and higher range goes first, and the lower one with its foot 40 further down is
  // painted over it.
  out += mountains(art, 11, WEST, EAST, 620, 215, { sun: '#d9a4b4', shade: '#8d7fba', foot: '#e6b6b8' });
  return out + mountains(art, 7, WEST, EAST, 660, 135, { sun: '#b58fc0', shade: '#7873b4', foot: '#c09cc6' });
}

/* ---------- 2: the far quarter ---------- */

/** A hill grown over with houses, the tallest on its top. `sunk` lets its foot reach down into mist. */
export function hillTown(
  art: Art,
  seed: string | number,
  x: number,
  y: number,
  w: number,
  h: number,
  { size = 0.42, levels = 6, rock = '#6f6aa4', sunk = true } = {},
) {
  // One dice serves the whole town in sequence, so an added or dropped roll changes the houses
  // that come after it.
  const rnd = dice(seed);
  let out = '';
  for (let level = 0; level < levels; level++) {
    // t runs from 0 at the top to 1 at the foot, so levels must be at least 2, or this divides by
    // zero. With w = 520, h = 210 and 6 levels, the top ledge is 41.6 to either side and stands
    // 210 up; the lowest is 260 to either side at y. The drop carries the rock below its ledge: 66
    // at the top, where the next ledge is about 48 lower, so no gap opens.
    const t = level / (levels - 1),
      cy = y - h * (1 - t) ** 1.15,
      half = (w / 2) * (0.16 + 0.84 * t ** 0.85),
      drop = level < levels - 1 || sunk ? (h / levels) * 1.6 + half * 0.25 : 0;
    // The front rim as half a flat ellipse from left to right, bulging downwards. It is a little
    // wider and deeper than the arc the houses stand on, so they keep rock under them.
    const ledge = steps(0, 1, 12).map(
      (a): Point => [x - half * 1.06 * Math.cos(Math.PI * a), cy + half * 0.17 * Math.sin(Math.PI * a)],
    );
    out += shape(
      line([...ledge, [x + half * 1.12, cy + drop], [x - half * 1.12, cy + drop]]),
      art.linear([lit(rock, 0.45), lit(rock, -0.25)], [0, 0, 1, 0.2]),
    );
    if (level === 0) {
      // one spire rules the town, lesser ones beside it
      const spire = (dx: number, dy: number, k: number, tall: number) =>
        move(
          x + dx * size * 60,
          cy + dy,
          house(art, rnd.int(0, 9999), { size: size * k, tall, kind: 'tower', roofs: ['#3f6f98', '#4a5f9c'] }),
        );
      // The lesser spire goes first and the tall one is painted over it. The third comes only on
      // hills higher than 220, and since it uses up rolls, moving h across that limit also changes
      // the houses further down.
      out +=
        spire(rnd.pick([-0.75, 0.8]), -2, 1.15, 1.3) +
        spire(0, 2, 1.5, 1.9) +
        (h > 220 ? spire(rnd.pick([-1.1, 1.1]), 8, 1.1, 0.9) : '');
      // The top ledge holds only its spires, no row of houses.
      continue;
    }
    // A house takes about 74 times its size. A ledge 520 wide at size 0.34 gets 520 / 25.16,
    // rounded to 21. Even the narrowest ledge gets one.
    const count = Math.max(1, Math.round((half * 2) / (size * 74))),
      houses = [];
    for (let i = 0; i < count; i++) {
      // The half circle is cut into equal angles, and a house strays at most 0.2 from the middle
      // of its slot, so neighbours keep their order. Equal angles also bring them closer together
      // at both ends, as on a round hill.
      const a = (Math.PI * (i + 0.5 + rnd.range(-0.2, 0.2))) / count;
      houses.push([x - half * Math.cos(a), cy + half * 0.15 * Math.sin(a), rnd.int(0, 9999)]);
    }
    // Houses further down the picture stand nearer, so they must be painted last to overlap the
    // ones behind.
    houses.sort((p, q) => p[1] - q[1]);
    // Towards the top, houses may grow up to 1.7 times as tall; on the lowest ledge, where t is 1,
    // the factor is exactly 1.
    out += each(houses, ([hx, hy, s]) => move(hx, hy, house(art, s, { size, tall: 1 + 0.7 * (1 - t) * rnd.next() })));
  }
  return out;
}

/** Warm lights strewn over a far town. */
export function sparks(art: Art, seed: string | number, x: number, y: number, w: number, h: number, count: number) {
  // t sets both height and spread: at the top the lights keep to a quarter of the width, at the
  // foot they use all of it, which follows the outline of a hill town.
  const rnd = dice(seed);
  return times(count, () => {
    const t = rnd.next(),
      px = x + (rnd.next() - 0.5) * w * (0.25 + 0.75 * t),
      py = y - h * (1 - t),
      r = rnd.range(0.9, 1.9);
    return art.glow(px, py, r * 7, '#ffc46a', 0.75) + ellipse(px, py, r, r, '#fff1c0');
  });
}

/**
 * The side towns get more haze than the great one in the middle, which makes them look farther
 * off. The strip of mist at the end lies over the feet of them all.
 */
function far(art: Art) {
  const haze = (amount: number) => air(art, '#9585bd', amount);
  return (
    group(
      hillTown(art, 3, 1360, 640, 520, 210, { size: 0.34 }) +
        hillTown(art, 4, 90, 640, 480, 170, { size: 0.32 }) +
        hillTown(art, 8, 1850, 640, 420, 250, { size: 0.34 }),
      { filter: haze(0.6) },
    ) +
    group(hillTown(art, 21, 655, 665, 620, 385, { size: 0.46, levels: 8 }), { filter: haze(0.36) }) +
    sparks(art, 5, 655, 640, 540, 330, 46) +
    sparks(art, 6, 1360, 620, 430, 140, 16) +
    rect(WEST, 460, EAST - WEST, 240, art.linear(['#d8a9bf00', '#d8a9bfe6']))
  );
}

/* ---------- 3: middle terraces ---------- */

/** An aqueduct on tall arches from x0 to x1, its water channel at the height y. */
function aqueduct(art: Art, x0: number, x1: number, y: number, h: number, colour = '#a58fb0') {
  // The arches are stretched to fill the length exactly. From 1000 to 1340 there is room for 5.48
  // of them, so 5 are built, each 68 wide.
  const span = 62,
    count = Math.round((x1 - x0) / span),
    w = (x1 - x0) / count;
  let d = `M${x0} ${y}H${x1}V${y + h}`;
  // The outline has gone along the top and down the right end, so the arches are cut from right to
  // left on the way back. Leaving 9 on both sides of an opening makes inner piers 18 thick. A span
  // of 68 leaves an opening of 50, so the arc has a radius of 25 and its crown lies 19 below the
  // top.
  for (let i = count; i > 0; i--) {
    const a = x0 + i * w - 9,
      b = x0 + (i - 1) * w + 9;
    d += `H${a}V${y + 44}A${(a - b) / 2} ${(a - b) / 2} 0 0 0 ${b} ${y + 44}V${y + h}`;
  }
  // The same outline, darker and shifted right and up, is painted first and shows through the
  // openings as the depth of the arches.
  return (
    shape(`${d}H${x0}Z`, lit(colour, -0.75), { transform: 'translate(9 -5)' }) +
    shape(`${d}H${x0}Z`, art.linear([lit(colour, 0.5), lit(colour, 0.1), lit(colour, -0.4)]), {
      stroke: lit(colour, -0.6),
      'stroke-width': 1,
    }) +
    rect(x0 - 4, y - 8, x1 - x0 + 8, 10, lit(colour, 0.7), { rx: 2 }) +
    rect(x0, y - 12, x1 - x0 + 8, 5, '#bfe6f5')
  );
}

/**
 * The aqueducts go first, so that the rows of trees and houses cover their feet.
 */
function middle(art: Art) {
  const rnd = dice('middle');
  let out = aqueduct(art, 1000, 1340, 468, 190) + aqueduct(art, 1500, 1990, 512, 150);
  for (const [y, size, count] of [
    [590, 0.62, 24],
    [628, 0.74, 20],
  ])
    for (let i = 0; i <= count; i++) {
      // One item falls in each slot, about 92 wide in the back row and 110 in the front one, so
      // the row is uneven but has no large holes. The loop includes i = count, which carries the
      // row past EAST.
      const x = WEST + ((EAST - WEST) * (i + rnd.range(0.1, 0.9))) / count;
      // Cypress is listed twice and so comes up twice as often as the round tree.
      out += rnd.chance(0.42)
        ? tree(art, rnd.int(0, 999), x, y + rnd.range(0, 12), rnd.range(70, 105), {
            kind: rnd.pick(['round', 'cypress', 'cypress']),
            colour: rnd.pick(['#3f7a80', '#4d8a86', '#a86a8c']),
          })
        : move(x, y + rnd.range(-6, 8), house(art, rnd.int(0, 999), { size }));
    }
  // The banks of cloud are sorted from high to low in the picture. Their place in the list also
  // sets colour and seed, so a bank moved within it changes its look, and the lower ones are
  // darker and painted over the upper.
  const sea = [
    [1500, 760, 700, 130],
    [1820, 800, 600, 150],
    [1330, 830, 620, 120],
    [1700, 900, 760, 150],
    [1480, 980, 700, 150],
    [1860, 1010, 600, 150],
    [1640, 1110, 800, 170],
    [1800, 1230, 800, 170],
  ];
  // Only the buildings and trees get the haze. The mist over their feet, the deep air right of
  // 1100 and the cloud banks are painted on top in their own colours.
  return (
    group(out, { filter: air(art, '#7f76b4', 0.26) }) +
    rect(WEST, 540, EAST - WEST, 180, art.linear(['#b692bc00', '#b692bce6'])) +
    rect(1100, 718, EAST - 1100, 616, art.linear(['#b692bc', '#7f78b8', '#3d4488', '#262c62'])) +
    each(sea, ([x, y, w, h], i) =>
      cloud(art, `sea${i}`, x, y, w, h, {
        light: mix('#ffd6bc', '#8f95d8', i / 9),
        body: mix('#a98cc0', '#4a5298', i / 8),
        shade: mix('#7f78b8', '#2c3472', i / 8),
      }),
    )
  );
}

/* ---------- 4: the main terrace ---------- */

const STONE = '#74698f',
  GRASS = '#22545e',
  PINK = '#d9809c',
  GREEN = '#2f7a70',
  TEAL = '#2c6a7c';

// The front edges of the three levels, from their back left around to their back right, and the heights of their walls.
const LEVELS: Record<'upper' | 'lower' | 'square', Level> = {
  upper: {
    wall: 70,
    edge: [
      [-260, 700],
      [-80, 718],
      [120, 722],
      [220, 740],
      [325, 754],
      [430, 740],
      [560, 722],
      [690, 730],
      [780, 764],
      [900, 780],
      [1020, 764],
      [1110, 732],
      [1200, 722],
      [1290, 748],
      [1380, 764],
      [1470, 746],
      [1525, 706],
      [1520, 650],
      [1470, 605],
    ],
  },
  lower: {
    wall: 70,
    edge: [
      [-260, 965],
      [-60, 980],
      [165, 1000],
      [330, 985],
      [500, 962],
      [672, 984],
      [790, 975],
      [900, 972],
      [1010, 972],
      [1150, 984],
      [1255, 962],
      [1318, 910],
      [1305, 855],
      [1240, 800],
    ],
  },
  square: {
    wall: 160,
    edge: [
      [-260, 1212],
      [0, 1210],
      [240, 1220],
      [470, 1230],
      [760, 1226],
      [1010, 1234],
      [1220, 1224],
      [1400, 1228],
      [1560, 1202],
      [1632, 1140],
      [1606, 1075],
      [1500, 1030],
    ],
  },
};

/**
 * One step of the terrace. The far side of its ground is not kept here but handed to level as
 * back, because it depends on the step above.
 */
interface Level {
  /** The height of its wall. */
  wall: number;
  /**
   * Runs from left to right and may turn back at its right end, as upper does from 1525 to 1470.
   * Stretches where x does not grow count as the rear and get no wall.
   */
  edge: Point[];
}

/** A level: its ground, a railing along the edge, and the wall below, each stretch in its own light. `back` closes it behind, `dim` darkens it. */
function level(art: Art, seed: string, { edge, wall }: Level, back: Point[], dim = 0) {
  // top and low are the highest and lowest y of the ground. The shading of the turf and the
  // scatter of tufts both stretch between them.
  const rnd = dice(seed),
    rim = trace(edge, 12),
    [top, low] = [Math.min(...back.map((p) => p[1])), Math.max(...edge.map((p) => p[1]))];
  // Keeps the points whose next neighbour lies further right. The last point has no neighbour, so
  // its comparison is false and it drops out. The 2 lifts the rock slightly behind the wall, so no
  // gap shows.
  const bare = rim.filter((p, i) => rim[i + 1]?.[0] > p[0]).map(([x, y]): Point => [x, y + wall - 2]); // the rock that carries it
  // The lower side goes back from right to left to close the outline. Its depth repeats every 5
  // points, between 90 and 226, and its sideways shift every 7, so the ragged pattern returns only
  // after 35 points.
  let cliff = shape(
    line([...bare, ...bare.map(([x, y], i): Point => [x - 6 * (i % 7), y + 90 + 34 * (i % 5)]).reverse()]),
    art.linear([lit('#4f4a80', 0.1), lit('#4f4a80', -0.4), fade('#3d3f78', 0.2)]),
  );
  for (let i = 0; i < rim.length - 1; i++) {
    // Dividing by FLAT undoes the flattening of the ground, so the direction of the wall is
    // measured as seen from above.
    const [a, b] = [rim[i], rim[i + 1]],
      dx = b[0] - a[0],
      dy = (b[1] - a[1]) / FLAT,
      long = Math.hypot(dx, dy);
    // Stretches that turn back face away from the viewer. Skipping them also keeps out two equal
    // points, whose length of 0 would break the division below.
    if (dx <= 0) continue;
    // Walls that run down to the right face the light. Before dim and the fall-off to the right, a
    // level stretch gets 0.44 and a sun of 0.30, one falling at 45 degrees 0.60, and one rising at
    // 45 degrees -0.47. The break at 0.1 is a jump from -0.01 to -0.19, which sets lit sides
    // sharply apart from shaded ones.
    const k = (0.66 * dy) / long + (0.44 * dx) / long,
      sun = (k > 0.1 ? k * 0.9 - 0.1 : k * 1.1 - 0.3) - dim - a[0] / 9000;
    // A slanted piece of wall whose top and bottom follow the edge. It reaches 0.9 past its right
    // end so that no seam shows against the next piece.
    const strip = (from: number, to: number, fill: string) =>
      shape(
        line([
          [a[0], a[1] + from],
          [b[0] + 0.9, b[1] + from],
          [b[0] + 0.9, b[1] + to],
          [a[0], a[1] + to],
        ]),
        fill,
      );
    cliff += strip(0, wall, art.linear([lit(STONE, sun - 0.35), lit(STONE, sun), lit(STONE, sun - 0.5)]));
    // Courses of stone 14 high: a wall of 70 gets 4 rows and one of 160 gets 11. About a third of
    // the joints are drawn, lighter or darker than the wall.
    for (let r = 0; r < wall / 14 - 1; r++)
      if (rnd.chance(0.34))
        cliff += stroke(
          `M${a[0] + rnd.range(1, 5)} ${a[1] + 14 + r * 14}l${dx * 0.7} ${(b[1] - a[1]) * 0.7}`,
          fade(lit(STONE, sun + rnd.pick([0.4, -0.45])), 0.45),
          4,
        );
  }
  // Every tenth point, starting with the fifth, may hold a lit niche, provided the next point is
  // more than 6 further right; steep or receding stretches get none. Niches are 36 high in a wall
  // of 70 and 64 in a wall of 160.
  const niche = rim.filter((p, i) => i % 10 === 5 && rim[i + 1]?.[0] > p[0] + 6),
    tall = wall * (wall > 100 ? 0.4 : 0.52),
    half = tall * 0.3;
  for (const [x, y] of niche) {
    // The sill lies 62 below the edge for a wall of 70. For higher walls the cap of 84 holds it at
    // 76, so the niches stay near the top. Growing the arch by m widens it and raises its crown
    // but leaves the sill in place, which gives the frame.
    const low = y + Math.min(wall, 84) - 8,
      arch = (m: number) =>
        `M${x - half - m} ${low}v${half - tall}a${half + m} ${half + m} 0 0 1 ${2 * (half + m)} 0V${low}Z`;
    cliff +=
      shape(arch(4), lit(STONE, 0.2 - dim)) +
      shape(arch(0), art.linear(['#7a3f3c', '#e8924a', '#ffd890'])) +
      art.glow(x, low - tall * 0.35, tall * 1.5, '#ff9f4a', 0.5);
  }
  // Creepers hang over the edge in clumps that get smaller as they go down, one more than the
  // number rolled. Starting at 3 means there is a point before i to compare with.
  for (let i = 3; i < rim.length; i += rnd.int(4, 12))
    if (rim[i][0] > rim[i - 1][0])
      for (let k = 0, n = rnd.int(1, 3); k <= n; k++)
        cliff += foliage(
          art,
          rnd,
          rim[i][0] + rnd.range(-8, 8),
          rim[i][1] + 6 + k * 11,
          15 - k * 3,
          9 - k,
          lit(GREEN, -dim),
          4,
        );
  // The edge goes from left to right, so back must be listed from right to left, or the outline
  // crosses itself. It is copied before reversing because reverse would turn the caller's list
  // around.
  const ground = line([...rim, ...back]),
    foot = trace([...back].reverse(), 10);
  let hedge = '';
  for (let i = 0; i < foot.length; i += rnd.int(2, 7))
    hedge += foliage(
      art,
      rnd,
      foot[i][0],
      foot[i][1] + 2,
      rnd.range(15, 30),
      rnd.range(10, 19),
      lit(rnd.pick([GREEN, TEAL, GREEN, '#3d6f8c']), -dim),
      5,
    );
  let turf =
    shape(
      ground,
      art.linear([lit(GRASS, 0.3 - dim), lit(GRASS, 0.05 - dim), lit(GRASS, -0.3 - dim)], [0, top, 0, low], true),
    ) +
    ellipse(
      250,
      (top + low) / 2,
      900,
      170,
      art.radial([
        [0, '#ffd08a55'],
        [1, '#ffd08a00'],
      ]),
    );
  // Tufts are strewn over the full width, beyond the ground as well; the clip below cuts off the
  // rest. The factor for x stays above zero up to EAST, so no tuft is darker than its grass.
  for (let i = 0; i < 260; i++) {
    // tufts, lighter where the sun comes from
    const x = rnd.range(WEST, EAST),
      y = rnd.range(top + 10, low - 10);
    turf += stroke(
      `M${x} ${y}q2 -5 1 -8m1 8q4 -4 6 -6`,
      fade(lit(GRASS, rnd.range(0, 0.7) * (1 - x / 2600)), 0.6),
      1.6,
    );
  }
  // The posts are collected in one path, so a single stroke draws them all.
  let posts = '';
  trace(edge, 13).forEach(([x, y]) => {
    posts += `M${x} ${y - 2}v-15`;
  });
  // The edge raised by the given amount, left open at its ends: near 0 it is the kerb, near 18 the
  // handrail.
  const along = (up: number) =>
    line(
      rim.map(([x, y]) => [x, y - up]),
      false,
    );
  // The gradient is laid over the city from 0 to 1800, not over a single shape, so the highlight
  // fades evenly from left to right on all three levels.
  const shine = (from: number, to: number) => art.linear([lit(STONE, from), lit(STONE, to)], [0, 0, 1800, 0], true);
  // The railing comes last and stands in front of turf and hedge. The posts end 17 above the edge,
  // inside the handrail painted after them, which hides their tips.
  return (
    cliff +
    group(turf, { 'clip-path': art.clip(`<path d="${ground}"/>`) }) +
    hedge +
    stroke(along(0), lit(STONE, -0.45 - dim), 9) +
    stroke(along(2), shine(0.8, 0.2), 4.5) +
    stroke(posts, lit(STONE, 0.1 - dim), 3.4) +
    stroke(along(18), lit(STONE, -0.35 - dim), 6) +
    stroke(along(19.5), shine(1, 0.35), 2.8)
  );
}

/** The foot of a level's wall between two points, as the back of the level below. */
const footOf = ({ edge, wall }: Level, from: number, to: number) =>
  trace(edge, 12)
    .filter((p, i, all) => p[0] >= from && p[0] <= to && (i === 0 || p[0] > all[i - 1][0]))
    .map(([x, y]): Point => [x, y + wall])
    .reverse();

/** A round of paving on which a building stands, with its shadow and the light that falls out of its door. */
function plaza(art: Art, x: number, y: number, r: number) {
  // The same disc twice, the lighter one 3 higher, so the dark one shows below it as the rim of a
  // slab.
  let out =
    ellipse(x, y, r, r * FLAT, lit(STONE, -0.5)) +
    ellipse(x, y - 3, r, r * FLAT, art.linear([lit(STONE, 0.4), lit(STONE, -0.15)], [0, 0, 1, 0.4]));
  for (const k of [0.86, 0.62])
    out += ellipse(x, y - 3, r * k, r * k * FLAT, 'none', { stroke: fade(lit(STONE, -0.6), 0.4), 'stroke-width': 1.6 });
  // The joints run from the inner ring to the outer rim. Angle 0 is dropped because it is the same
  // joint as the full turn and would come out twice as dark.
  for (const a of steps(0, 2 * Math.PI, 18).slice(1))
    out += stroke(
      `M${x + r * 0.62 * Math.cos(a)} ${y - 3 + r * 0.62 * FLAT * Math.sin(a)}L${x + r * Math.cos(a)} ${y - 3 + r * FLAT * Math.sin(a)}`,
      fade(lit(STONE, -0.6), 0.3),
      1.4,
    );
  // The shadow stretches to the right, up to 1.5 radii from the centre, away from the evening
  // light. The glow from the door lies at the front left.
  return (
    out +
    shape(
      `M${x - r * 0.3} ${y + r * 0.1}Q${x + r * 0.6} ${y + r * 0.4} ${x + r * 1.5} ${y + r * 0.14}Q${x + r * 1.2} ${y - r * 0.26} ${x + r * 0.4} ${y - r * 0.2}Z`,
      fade('#0f1138', 0.5),
      { filter: art.blur(8) },
    ) +
    art.glow(x - r * 0.35, y + r * 0.34, r * 1.1, '#ffb05a', 0.5, r * 0.42)
  );
}

/**
 * Three strokes share one curve. The lowest is 7 wider and leaves a kerb of 3.5 on both sides. The
 * last has dashes 1.6 long and nearly as wide as the road, which read as joints across it; blunt
 * ends keep them thin.
 */
function road(points: Way, width: number) {
  const d = curve(points);
  return (
    stroke(d, lit(STONE, -0.55), width + 7) +
    stroke(d, lit(STONE, 0.06), width) +
    stroke(d, fade(lit(STONE, -0.5), 0.35), width * 0.94, { 'stroke-dasharray': '1.6 17', 'stroke-linecap': 'butt' })
  );
}

/**
 * Steps are about 9 apart: from 770 to 858 there are 10 of them, 8.8 apart. Each is painted 9.6
 * high, so here the next one overlaps it and no ground shows through. The width grows downwards,
 * with the default from 96 to 120 at the foot.
 */
function stairs(x: number, top: number, bottom: number, w: number, grow = 1.25) {
  const count = Math.round((bottom - top) / 9);
  let out = '';
  for (let i = 0; i < count; i++) {
    const y = top + ((bottom - top) * i) / count,
      half = (w / 2) * (1 + ((grow - 1) * i) / count);
    out +=
      rect(x - half, y, half * 2, 4.6, lit(STONE, 0.75 - (0.3 * i) / count)) +
      rect(x - half, y + 4.6, half * 2, 5, lit(STONE, -0.45));
  }
  // The cheek walls, with s = -1 for the left and 1 for the right. They are painted after the
  // steps, and the left one is brighter because it is nearer the light.
  const side = (s: number) =>
    shape(
      line([
        [x + (s * w) / 2, top - 12],
        [x + s * (w / 2 + 13), top - 12],
        [x + s * ((w * grow) / 2 + 13), bottom - 6],
        [x + s * ((w * grow) / 2 + 13), bottom + 8],
        [x + (s * w * grow) / 2, bottom + 8],
      ]),
      lit(STONE, s < 0 ? 0.5 : 0.05),
      { stroke: lit(STONE, -0.5), 'stroke-width': 1 },
    );
  return out + side(-1) + side(1);
}

/** Water that comes out of a wall at y0 and is mist at y1. */
function waterfall(art: Art, seed: string | number, x: number, y0: number, y1: number, w: number) {
  // The colours are fixed to the heights y0 and y1 and end fully clear, so the water has no
  // visible lower edge. A fall of width 42 is 17.6 to either side at the top and 22.9 at the
  // bottom, with a slight ripple between.
  const rnd = dice(seed),
    fall = art.linear(
      [
        [0, '#e6f8ff'],
        [0.12, '#a4d8f0'],
        [0.6, '#8fb4e4cc'],
        [1, '#cfd8ff00'],
      ],
      [0, y0, 0, y1],
      true,
    ),
    wide = (t: number) => (w / 2) * (0.84 + 0.3 * t + 0.05 * Math.sin(t * 17));
  // One side of the water from top to bottom, left for k = -1 and right for 1. It starts 6 below
  // y0, inside the dark opening, which is wider than the water.
  const bank = (k: number) => steps(0, 1, 12).map((t): Point => [x + k * wide(t), y0 + 6 * (1 - t) + (y1 - y0) * t]);
  let out =
    shape(
      `M${x - w * 0.62} ${y0 + 16}V${y0 - 4}A${w * 0.62} ${w * 0.6} 0 0 1 ${x + w * 0.62} ${y0 - 4}V${y0 + 16}Z`,
      lit(STONE, -0.9),
      { stroke: lit(STONE, 0.35), 'stroke-width': 5 },
    ) + shape(line([...bank(-1), ...bank(1).reverse()]), fall);
  // A width of 42 gets 25 streaks. They start in the upper 70 percent and are at most 30 percent
  // long, so they overrun the end by 8 at most, and the lower ones are nearly clear. The fall must
  // be at least 40 high, or the range of lengths is upside down.
  for (let i = 0; i < w / 1.7; i++) {
    const a = x + rnd.range(-0.42, 0.42) * w,
      t = rnd.next(),
      b = y0 + 8 + t * (y1 - y0) * 0.7;
    out += stroke(
      `M${a} ${b}v${rnd.range(12, (y1 - y0) * 0.3)}`,
      fade('#f4fdff', rnd.range(0.25, 0.85) * (1 - t)),
      rnd.range(1, 3),
    );
  }
  return out + ellipse(x, y0 + 8, w * 0.5, 6, '#f4fdff') + art.glow(x, y1 - 40, w * 2, '#e6ecff', 0.5, w);
}

/** Flat stones that float in the air, the way to the islet. */
const stepping = (...list: Point[]) =>
  each(
    list,
    ([x, y]) =>
      shape(`M${x - 16} ${y}L${x - 6} ${y + 15}H${x + 5}L${x + 16} ${y}Z`, lit(STONE, -0.4)) +
      ellipse(x, y, 17, 17 * FLAT, lit(STONE, 0.45), { stroke: lit(STONE, -0.5), 'stroke-width': 1.2 }),
  );

/** The terrace with all that stands on it but the ten buildings: the game shows those by themselves. */
function main(art: Art) {
  // A site moved in SITES takes its paving with it, but the roads, lamps and people around it have
  // places of their own and stay behind.
  const put = (...names: Site[]) =>
    each(names, (name) => plaza(art, SITES[name][0], SITES[name][1], name === 'palace' ? 185 : 128));
  // The seed comes from x, so moving a plant sideways also changes its shape, and two of the same
  // kind at one x share a seed. Houses and mist below work alike.
  const green = (
    ...list: [x: number, y: number, size: number, kind?: 'round' | 'cypress' | 'bush', colour?: string][]
  ) =>
    each(list, ([x, y, size, kind, colour], i) =>
      kind === 'bush'
        ? bush(art, `b${x}`, x, y, size, colour ?? GREEN, i % 2 ? '#ffb3a8' : '#ffe08a')
        : tree(art, `t${x}`, x, y, size, { kind, colour: colour ?? GREEN }),
    );
  const lamps = (...list: [x: number, y: number, h?: number][]) =>
    each(list, ([x, y, h = 70]) => lantern(art, x, y, h));
  const folk = (...list: [x: number, y: number, camp: Camp][]) =>
    each(list, ([x, y, camp], i) => walker(art, x, y, 27, camps[camp], ['#3b4274', '#6a3f5c', '#2f5a6a'][i % 3]));
  const homes = (...list: [x: number, y: number, size: number, kind: HouseLook['kind']][]) =>
    each(list, ([x, y, size, kind]) => move(x, y, house(art, `h${x}`, { size, kind })));
  const mist = (...list: [x: number, y: number, w: number, h: number][]) =>
    each(list, ([x, y, w, h]) =>
      cloud(art, `mist${x}`, x, y, w, h, { light: '#d8bcd8', body: '#8f80c0', shade: '#6a68b0' }),
    );
  const { upper, lower, square } = LEVELS;
  // Painted from back to front: a level, what stands on it, then the next level over its foot. The
  // upper edge at 754 with its wall of 70 ends at 824, where the lower ground begins. Stairs and
  // waterfall have fixed numbers fitted to these walls, such as 770 to 858 for an edge at 780 and
  // a foot at 850, so they must be moved along with an edge.
  return (
    level(art, 'a', upper, [
      [1470, 600],
      [-260, 600],
    ]) +
    homes(
      [20, 650, 0.9, 'wing'],
      [500, 640, 0.85, 'block'],
      [575, 650, 0.8, 'tower'],
      [1130, 640, 0.85, 'dome'],
      [1200, 650, 0.9, 'block'],
    ) +
    road(
      [
        [-200, 690],
        [330, 685],
        [620, 690],
        [900, 712],
        [1180, 690],
        [1380, 690],
      ],
      30,
    ) +
    green(
      [110, 672, 120, 'round', PINK],
      [165, 690, 84, 'cypress'],
      [470, 690, 96, 'cypress'],
      [640, 680, 110],
      [1118, 700, 84, 'cypress'],
      [1262, 670, 90, 'cypress'],
    ) +
    put('divine', 'museum') +
    art.glow(895, 560, 380, '#ffc98a', 0.4, 300) +
    put('palace') +
    art.glow(860, 742, 190, '#ffc070', 0.5, 60) +
    lamps([560, 712], [1190, 712], [50, 712]) +
    folk([600, 704, 'wind'], [1165, 708, 'fire'], [80, 706, 'water']) +
    waterfall(art, 1, 1446, 782, 1000, 42) +
    mist([1300, 930, 300, 80], [1440, 960, 360, 96], [1560, 930, 300, 84], [1500, 1010, 420, 110]) +
    stepping([1508, 752], [1536, 772], [1564, 790]) +
    level(art, 'b', lower, footOf(upper, -260, 1240), 0.12) +
    road(
      [
        [165, 935],
        [420, 925],
        [672, 920],
        [870, 915],
        [1146, 915],
      ],
      30,
    ) +
    road(
      [
        [905, 820],
        [900, 895],
        [848, 930],
        [838, 985],
      ],
      74,
    ) +
    stairs(905, 770, 858, 96) +
    green(
      [400, 890, 130, 'round', PINK],
      [340, 925, 56, 'bush'],
      [470, 915, 90, 'cypress', TEAL],
      [1010, 880, 100, 'cypress', TEAL],
    ) +
    put('forge', 'summon', 'crystal') +
    lamps([505, 948], [812, 900], [985, 940]) +
    folk([868, 925, 'light'], [890, 932, 'dark'], [440, 940, 'thunder'], [1000, 925, 'chaos']) +
    level(art, 'c', square, [[1500, 1030], ...footOf(lower, -260, 1290)], 0.24) +
    road(
      [
        [-200, 1160],
        [120, 1160],
        [470, 1150],
        [760, 1165],
        [1010, 1150],
        [1400, 1140],
      ],
      34,
    ) +
    road(
      [
        [838, 1010],
        [832, 1085],
        [790, 1135],
        [740, 1160],
      ],
      70,
    ) +
    stairs(838, 966, 1052, 88) +
    green(
      [150, 1130, 150, 'round', TEAL],
      [60, 1185, 64, 'bush'],
      [690, 1100, 110, 'round', PINK],
      [1215, 1130, 130, 'round', GREEN],
      [1555, 1120, 120, 'round', PINK],
      [1580, 1160, 56, 'bush'],
    ) +
    put('shops', 'vault', 'wheel') +
    lamps([715, 1195, 84], [880, 1120, 78], [1225, 1195, 84], [230, 1190, 84]) +
    folk([790, 1150, 'fire'], [765, 1185, 'water'], [818, 1172, 'wind'], [1245, 1180, 'light'], [270, 1185, 'chaos'])
  );
}

/* ---------- 5: near ---------- */

/** A branch with leaves that hangs into the picture, a paper lantern at its end. */
function branch(art: Art, seed: string | number, x: number, y: number, long: number, side: number) {
  // The place at t along the branch, from 0 at its root to 1 at its tip; side is 1 to the right
  // and -1 to the left. With a length of 190, the tip hangs 55 below the root.
  const rnd = dice(seed),
    at = (t: number): Point => [x + side * long * t, y + long * 0.34 * t * t + 10 * Math.sin(t * 5)],
    leaf = '#1f3f5c';
  let out = stroke(curve(steps(0, 1, 6).map(at)), '#1a1c3c', 8);
  for (let i = 0; i < 15; i++) {
    const [a, b] = at(rnd.range(0.02, 1));
    out += foliage(
      art,
      rnd,
      a,
      b + rnd.range(-12, 14),
      rnd.range(20, 36),
      rnd.range(13, 22),
      rnd.pick([leaf, '#26506a', '#3a3f78']),
      8,
    );
  }
  return (
    out +
    each([0.42, 0.86], (t, i) => {
      // The cords are 34 and 52 long. The globe is centred 17 below the cord's end and is 19 high
      // to either side, so it overlaps the cord by 2, and the tassel starts at its lowest point.
      const [a, b] = at(t),
        c = ['#ff9a5c', '#ffd36a'][i],
        l = 34 + i * 18;
      return (
        stroke(`M${a} ${b}v${l}`, '#5f4324', 2) +
        art.glow(a, b + l + 17, 70, c, 0.7) +
        ellipse(a, b + l + 17, 17, 19, art.radial(['#fff8dc', c, mix(c, '#b8322c', 0.5)], 0.45, 0.45, 0.7), {
          stroke: mix(c, '#7a1f2c', 0.6),
          'stroke-width': 1.5,
        }) +
        stroke(`M${a} ${b + l + 36}v12`, '#c9464a', 3)
      );
    })
  );
}

/**
 * The shift by ABOVE lets the heights count from the top of the extra sky, which is where this
 * layer begins. The branches grow inwards, two from the left and two from the right.
 */
const leaves = (art: Art) =>
  move(
    0,
    -ABOVE,
    branch(art, 1, 418, -8, 190, 1) +
      branch(art, 2, 1420, -6, 190, -1) +
      branch(art, 3, -60, 10, 230, 1) +
      branch(art, 4, 1880, 0, 240, -1),
  );

function near(art: Art) {
  const rnd = dice('near');
  let out = '';
  // The line the plants grow on. A smaller y is higher, so the two subtracted bells are mounds at
  // 500 and 1300; at x = 500 the line rises to about 1238 from a mean of 1296.
  const height = (x: number) =>
    1296 + 16 * Math.sin(x / 97) - 44 * Math.exp(-(((x - 500) / 70) ** 2)) - 44 * Math.exp(-(((x - 1300) / 70) ** 2));
  // The solid ground starts at 1333, one unit inside the fading strip, so no seam shows, and it
  // ends at 1418, the lower end of this layer.
  out +=
    rect(WEST, 1180, EAST - WEST, 154, art.linear(['#14173a00', '#14173acc', '#10122e'])) +
    rect(WEST, 1333, EAST - WEST, BELOW + 1, '#10122e');
  // Three rows from back to front, lower and darker each time, so the nearest leaves are almost a
  // silhouette.
  for (const [dy, colour] of [
    [14, '#2f6276'],
    [44, '#25486a'],
    [78, '#1c2c55'],
  ] as const)
    for (let x = WEST; x < EAST; x += rnd.range(38, 74)) {
      out += fan(
        art,
        rnd,
        x,
        height(x) + dy + rnd.range(-4, 12),
        rnd.range(52, 84),
        rnd.chance(0.2) ? '#4a4585' : colour,
      );
      // Flowers grow in the back row alone, and the rows in front then cover their stems. In the
      // other rows the first test fails and no roll is used.
      if (dy < 30 && rnd.chance(0.3)) {
        const fx = x + rnd.range(-16, 16),
          fy = height(x) - rnd.range(34, 58),
          c = rnd.pick(['#ff9fb4', '#ffd98a', '#a9c8ff']);
        // Each petal is drawn above the origin, turned by its angle and then moved to the flower,
        // as SVG applies the rightmost transform first. Angle 0 is dropped because it would repeat
        // the petal at 360.
        out +=
          stroke(`M${fx} ${fy}q3 26 -2 60`, '#2f6276', 2) +
          art.glow(fx, fy, 20, c, 0.5) +
          each(steps(0, 360, 5).slice(1), (a) =>
            ellipse(0, -6, 3.6, 5.6, lit(c, 0.2), { transform: `translate(${fx} ${fy}) rotate(${a})` }),
          ) +
          ellipse(fx, fy, 2.6, 2.6, '#fff6d0');
      }
    }
  for (let i = 0; i < 26; i++) {
    const x = rnd.range(WEST, EAST),
      y = rnd.range(1130, 1290);
    out += art.glow(x, y, 11, '#ffe9a0', 0.8) + ellipse(x, y, 1.7, 1.7, '#fffbe0');
  }
  return out;
}

/* ---------- the picture ---------- */

interface CityLayer {
  /**
   * Measured against the 1800 of the city: the sky at 1180 moves least, and the layers of 2100
   * move more than the main terrace.
   */
  width: number;
  /**
   * The top and bottom of the visible strip, in the heights of the city's picture.
   */
  from: number;
  to: number;
  /**
   * Returns the markup in the city's own coordinates, not shifted by from, so the same numbers
   * mean the same place in every layer.
   */
  draw(art: Art): string;
}

/**
 * The layers from far to near, and from where to where each is seen. A wider one moves faster; all fit together when the city
 * stands in the middle.
 */
export const LAYERS: Record<'sky' | 'far' | 'middle' | 'main' | 'near' | 'leaves', CityLayer> = {
  sky: { width: 1180, from: -ABOVE, to: 740, draw: sky },
  far: { width: 1400, from: 90, to: 740, draw: far },
  middle: { width: 1600, from: 440, to: 1334, draw: middle },
  main: { width: 1800, from: 440, to: 1334, draw: main },
  near: { width: 2100, from: 1130, to: 1334 + BELOW, draw: near },
  leaves: { width: 2100, from: -ABOVE, to: 20, draw: leaves },
};

/** One layer, as wide as it has to be for its speed; the main one without its buildings. */
export function cityLayer(name: keyof typeof LAYERS): string {
  const { width, from, to, draw } = LAYERS[name],
    art = new Art(`city-${name}`);
  // The left edge is chosen so that x = 900 is the middle of every layer: 310 for the sky, 0 for
  // the main terrace, -150 for the nearest. The drawing is an argument and so is finished before
  // svg runs, when art has been through all its gradients, masks and clips.
  return art.svg(width, to - from, draw(art), (WIDTH - width) / 2, from);
}
