// Battlefields, 750 × 1624, seen from slightly above. The sky ends at HORIZON; below it lies ground that stays
// calm on the way from the lower left, where the player's heroes stand, to the upper right, where the enemies do.

import type { Point } from '../figures/figure.ts';
import {
  Art,
  type Attributes,
  curve,
  type Dice,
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
} from './art.ts';
import type { Hour, Region, RegionName, Scene, Standing, TimeOfDay } from './place.ts';
import { air, bush, cloud, crystal, fan, foliage, house, lantern, mountains, rock, star, tree } from './scenery.ts';
import { FLAT, Site } from './solids.ts';

/**
 * Builds one battlefield as a string of SVG. A region recipe supplies callbacks that return markup
 * for the sky, the far scenery, the ground, the standing things and the lights in front, and
 * battlefield calls them in that order and stacks the results. All of them draw from one dice in
 * the scene, so an added, removed or moved random call shifts everything drawn after it. Standing
 * things come as pairs of ground height and markup, so that they can be sorted from far to near.
 * The helpers share one perspective, in which near gives the size at a height, and one calm band
 * that plants and stones mostly keep out of.
 */
const WIDTH = 750,
  HEIGHT = 1624,
  HORIZON = 470;

/** How large things are that stand at the height y of the picture. */
const near = (y: number) => 0.42 + (0.95 * (y - HORIZON)) / (HEIGHT - HORIZON);

/** Whether a place belongs to the calm band, where the teams stand. */
const calm = (x: number, y: number) => {
  // The band is an ellipse around (375, 900), tilted so that its long axis runs from lower left to
  // upper right.
  const dx = x - 375,
    dy = y - 900;
  // The first term measures along the long axis, half length 500, and the second across it, half
  // width 330. (600, 600) gives about 0.56 + 0.00 and is inside; (600, 1200) gives about 0.04 +
  // 1.20 and is outside. The factors 0.62 and 0.78 are nearly a unit vector, so changing one
  // without the other also changes the size of the band.
  return ((0.62 * dx - 0.78 * dy) / 500) ** 2 + ((0.78 * dx + 0.62 * dy) / 330) ** 2 < 1;
};

/* ---------- time of day ---------- */

export const TIMES: Record<Hour, TimeOfDay> = {
  day: {
    sky: ['#3f7fc8', '#7fb8e4', '#c8e6ee', '#fff0cc'],
    sun: '#fff2c0',
    cloud: ['#ffffff', '#d3dcf0', '#9fb2dc'],
    grade: [1, 0.98, 0.94],
  },
  dusk: {
    sky: ['#1f2a66', '#5c62ae', '#b987b8', '#ffb98c', '#ffe6b0'],
    sun: '#ffb060',
    cloud: ['#ffe9bd', '#dda0ae', '#8f7fbc'],
    grade: [0.96, 0.84, 0.92],
  },
  night: {
    sky: ['#0c0f30', '#1c2660', '#3a4a92', '#6f7cc0'],
    sun: '#9fb8ff',
    cloud: ['#b9c6f4', '#5d6ab0', '#2f3a7c'],
    grade: [0.6, 0.68, 0.92],
  },
};

/**
 * Stars are left out when the scene's time is the very object TIMES.day; the test compares
 * identity, so a copy of that entry would get stars. The star loop takes numbers from the shared
 * dice, so in regions that use this sky the day lays out later things differently from dusk and
 * night, even with the same seed.
 */
function openSky({ art, rnd, time }: Scene) {
  let out = rect(0, 0, 750, 700, art.linear(time.sky)) + art.glow(150, 420, 460, time.sun, 0.8, 300);
  if (time !== TIMES.day)
    for (let i = 0; i < 70; i++) {
      // The power 1.5 crowds the stars towards the top: a roll of 0.5 lands at about 117, not at
      // 165. The opacity falls with y as well, down to roughly a twelfth of its value at 330, so
      // that the stars fade out before the bright lower sky.
      const y = rnd.next() ** 1.5 * 330;
      out += ellipse(rnd.range(0, 750), y, 1.2, 1.2, fade('#ffffff', rnd.range(0.3, 0.9) * (1 - y / 360)));
    }
  const [light, body, shade] = time.cloud;
  return (
    out +
    each(
      [
        [120, 420, 420, 120],
        [600, 380, 480, 150],
        [380, 460, 500, 90],
      ],
      ([x, y, w, h]) => cloud(art, rnd.int(0, 999), x + rnd.range(-60, 60), y, w, h, { light, body, shade }),
    )
  );
}

/* ---------- ground ---------- */

/** Draws something that stands on (x, y), as large as things are there. */
type Sized = (x: number, y: number, size: number) => string;

/** The ground with soft patches, and a light that lies on the calm band. */
function ground(
  { art, rnd }: Scene,
  colour: string,
  { waves = 9, patches = 26, light = '#ffe9b4', strength = 0.34, dark = '#14173a', worn = true } = {},
) {
  // The far edge is a sine around HORIZON, between 461 and 479 with the default waves of 9.
  // Scenery behind it has to reach below that range, or the sky shows through the dips. With waves
  // at 0 the edge is straight.
  const top = steps(-20, 770, 16).map((x): Point => [x, HORIZON + waves * Math.sin(x / 60 + 1)]);
  // The outline runs along the wavy edge and then down around the two bottom corners, 20 units
  // outside the picture on either side. The gradient is pale and bluish at the horizon, reaches
  // the plain colour at 0.65 and darkens towards the viewer, which gives the depth.
  let out = shape(
    line([...top, [770, HEIGHT], [-20, HEIGHT]]),
    art.linear([
      [0, mix(lit(colour, 0.35), '#b9c4e4', 0.3)],
      [0.2, lit(colour, 0.16)],
      [0.65, colour],
      [1, lit(colour, -0.5)],
    ]),
  );
  for (let i = 0; i < patches; i++) {
    // Patches shrink with distance like everything else on the ground: k is about 0.44 at the
    // upper limit of 490 and 1.37 at the bottom edge.
    const y = rnd.range(HORIZON + 20, HEIGHT),
      k = near(y);
    out += ellipse(
      rnd.range(0, 750),
      y,
      rnd.range(70, 210) * k,
      rnd.range(16, 44) * k,
      fade(lit(colour, rnd.pick([0.3, -0.3, 0.15])), 0.32),
      { filter: art.blur(9) },
    );
  }
  // The main light comes in from beyond the left edge. It is painted before the worn places and
  // the dark corners, so that those stay visible on top of it.
  out += art.glow(-60, 620, 620, light, strength * 0.8, 420);
  // under the two teams
  if (worn)
    for (const [x, y, w] of [
      [500, 742, 215],
      [248, 1052, 265],
    ])
      out += ellipse(x, y, w, w * 0.52, fade(mix(lit(colour, 0.55), light, 0.35), 0.5), { filter: art.blur(26) });
  // The dark glows come last because they must also cover the patches and the light. They weigh
  // down both lower corners and, weakly, the right end of the horizon, and leave the middle
  // bright.
  return (
    out +
    art.glow(790, 1500, 520, dark, 0.75) +
    art.glow(-40, 1640, 420, dark, 0.6) +
    art.glow(790, 520, 260, dark, 0.25)
  );
}

/** Draws things where they stand: each begins with its x and y. */
const stand = <More extends unknown[]>(
  list: [x: number, y: number, ...more: More][],
  draw: (x: number, y: number, ...more: More) => string,
) => list.map((thing): Standing => [thing[1], draw(...thing)]);

/** Grows things along both sides of the field, as far in as the calm band allows; few where it touches the edge. */
/** A low wall where the square ends and the houses begin. */
function parapet({ art }: Scene): string {
  // With HORIZON at 470 the wall runs from 448 to 496, so it covers the straight edge of the
  // ground and the feet of anything behind that ends at up to 496. Its shadow begins at 494, two
  // units under the wall, so no gap can open between them.
  const top = HORIZON - 22;
  // Painted from the back forwards: shadow, wall, joints, coping, then nine posts over all of it.
  // The posts start 14 units above the wall and end 2 below it, so they stand out from its front.
  return (
    rect(-10, top + 46, 770, 16, art.linear([fade('#1c1c44', 0.5), fade('#1c1c44', 0)])) +
    rect(-10, top, 770, 48, art.linear(['#8a83b2', '#5f5a8e'])) +
    stroke(`M-10 ${top + 20}L760 ${top + 20}M-10 ${top + 34}L760 ${top + 34}`, fade('#3a3a68', 0.3), 1.6) +
    rect(-10, top - 8, 770, 11, art.linear(['#b8b0d4', '#8f87b6'])) +
    each(
      steps(-4, 754, 8),
      (x) =>
        rect(x - 13, top - 14, 26, 64, art.linear(['#a8a0c8', '#6a6498'])) + rect(x - 17, top - 20, 34, 10, '#c4bcdc'),
    )
  );
}

/**
 * Each row is tried once on the left and once on the right; the right side is the left one
 * mirrored by 750 - x. The search for reach walks inwards from the edge in steps of 10 and stops
 * at the first calm place, or settles for 150. The power 1.3 keeps most things close to the edge.
 * The result isn't sorted here, since battlefield sorts all standing things together.
 */
function banks({ rnd }: Scene, count: number, draw: Sized): Standing[] {
  return steps(0, 1, count)
    .flatMap((t) =>
      [0, 1].map((side): Standing | null => {
        const y = HORIZON + 22 + (HEIGHT - HORIZON - 90) * (t + rnd.range(-0.03, 0.03)) ** 1.35,
          reach = steps(0, 150, 15).find((x) => calm(side ? 750 - x : x, y)) ?? 150,
          x = rnd.next() ** 1.3 * reach * near(y) - 6;
        // Where the band comes closer than 40 to the edge, four of five things are dropped. At y =
        // 900, x = 0 is just outside the band and x = 10 is inside, so reach is 10 and the place
        // is usually left empty. The null is filtered out below, so callers never see it.
        return reach < 40 && rnd.chance(0.8) ? null : [y, draw(side ? 750 - x : x, y, near(y) * rnd.range(0.85, 1.4))];
      }),
    )
    .filter((thing) => thing !== null);
}

/** Scatters small things over the ground, from far to near; in the calm band only now and then. */
function scatter({ rnd }: Scene, count: number, draw: Sized, loud = 0.12) {
  // The values of steps are ignored; they merely provide count entries, because a division into n
  // parts has n + 1 ends. The power 1.25 puts more of the places near the horizon, where things
  // are small and need to stand closer together.
  const places = steps(1, count, count - 1).map(
    (): Point => [rnd.range(-10, 760), HORIZON + 24 + (HEIGHT - HORIZON - 30) * rnd.next() ** 1.25],
  );
  // A place outside the band is kept without a roll; inside, it stays with the chance loud, so 1
  // keeps everything and 0 would keep the band empty. Sorting by y lets near things overlap far
  // ones. That order is final, because the result is one string and battlefield can't sort its
  // parts among the standing things.
  return each(
    places.filter(([x, y]) => !calm(x, y) || rnd.chance(loud)).sort((a, b) => a[1] - b[1]),
    ([x, y]) => draw(x, y, near(y)),
  );
}

/** Three blades of grass. */
export const tuft =
  (colour: string, rnd: Dice): Sized =>
  (x, y, k) =>
    stroke(
      `M${x - 8 * k} ${y - 16 * k}Q${x - 3 * k} ${y - 12 * k} ${x} ${y}Q${x} ${y - 12 * k} ${x + 2 * k} ${y - 21 * k}` +
        `M${x} ${y}Q${x + 4 * k} ${y - 9 * k} ${x + 10 * k} ${y - 13 * k}`,
      lit(colour, rnd.range(0, 0.6)),
      3.4 * k,
    );
/** A flower that stands on (x, y). */
const petals = (x: number, y: number, k: number, colour: string) =>
  each(steps(0, 360, 5).slice(1), (a) =>
    ellipse(0, -4.5 * k, 2.8 * k, 4 * k, colour, { transform: `translate(${x} ${y - 12 * k}) rotate(${a})` }),
  ) + ellipse(x, y - 12 * k, 2.2 * k, 2.2 * k, '#ffe9a0');

/** A slab of paving or ice: an uneven plate on the ground. */
const slab = (rnd: Dice, x: number, y: number, w: number, colour: string, more: Attributes = {}) =>
  shape(
    line(
      steps(0, 2 * Math.PI, 7)
        .slice(1)
        .map((a) => [x + w * rnd.range(0.8, 1.1) * Math.cos(a), y + w * FLAT * rnd.range(0.8, 1.1) * Math.sin(a)]),
    ),
    colour,
    { 'stroke-linejoin': 'round', ...more },
  );

/** A broken column. */
export function ruin(art: Art, x: number, y: number, r: number, h: number, colour: string, whole = false): string {
  // The column is built around the origin and moved to (x, y) only at the end. Its outline is a
  // list of radius and height pairs: a foot 1.4 times as wide as the shaft up to half a radius,
  // then a shaft that narrows slightly to 0.92 r at the height h.
  const site = new Site(art),
    body = site.turned(
      0,
      0,
      0,
      [
        [r * 1.4, 0],
        [r * 1.4, r * 0.5],
        [r, r * 0.8],
        [r * 0.92, h],
      ],
      colour,
      { ribs: 5 },
    );
  // The shadow is painted first and lies to the right, since the light comes from the left. A
  // whole column gets a widening capital set on at the height h; otherwise a jagged, lighter plate
  // at 0.87 h covers the top of the shaft, with a dark outline to show the break.
  return (
    ellipse(x + r, y, r * 2.2, r * 0.7, fade('#0f1138', 0.35)) +
    move(
      x,
      y,
      body +
        (whole
          ? site.turned(
              0,
              0,
              h,
              [
                [r * 1.4, 0],
                [r * 1.5, r * 0.7],
              ],
              colour,
            )
          : shape(
              line([
                [-r * 0.95, -h * 0.87],
                [-r * 0.4, -h * 0.87 - r * 0.9],
                [r * 0.1, -h * 0.87 - r * 0.2],
                [r * 0.5, -h * 0.87 - r * 0.7],
                [r * 0.95, -h * 0.87],
                [0, -h * 0.87 + r * 0.45],
              ]),
              lit(colour, 0.3),
              { stroke: lit(colour, -0.6), 'stroke-width': 1.2 },
            )),
    )
  );
}

/** A bare or mighty trunk that rises out of the picture. */
function trunk(art: Art, rnd: Dice, x: number, y: number, w: number, colour: string, top = -20) {
  // The points go up the left side and down the right, so closing the path joins the two roots at
  // the ground. w is a measure rather than the exact width: the trunk is about 0.76 w wide halfway
  // up and almost 2 w at the roots. With the default top of -20 the upper end lies outside the
  // picture.
  const body: Point[] = [
    [x - w * 0.95, y],
    [x - w * 0.5, y - w * 0.7],
    [x - w * 0.4, (y + top) / 2],
    [x - w * 0.46, top],
    [x + w * 0.42, top],
    [x + w * 0.36, (y + top) / 2],
    [x + w * 0.5, y - w * 0.6],
    [x + w, y + w * 0.06],
  ];
  // The gradient vector 0, 0, 1, 0 runs across the trunk instead of down it, so the left side is
  // lit and the right one dark, to match the shadow that falls to the right.
  let out =
    ellipse(x + w * 0.5, y, w * 1.5, w * 0.24, fade('#0f1138', 0.4)) +
    shape(
      `${curve(body)}Z`,
      art.linear(
        [
          [0, lit(colour, 0.35)],
          [0.35, lit(colour, -0.1)],
          [1, lit(colour, -0.7)],
        ],
        [0, 0, 1, 0],
      ),
      { stroke: lit(colour, -0.85), 'stroke-width': 2 },
    );
  for (let i = 0; i < 7; i++) {
    // The grooves start between -0.32 w and 0.3 w from the middle, inside the narrowest part of
    // the trunk, which reaches 0.4 w to the left and 0.36 w to the right. For b to have room, the
    // trunk must be taller than w + 40.
    const a = x + rnd.range(-0.32, 0.3) * w,
      b = rnd.range(top + 40, y - w);
    // Each groove bends to one side and ends straight below its start. The pick makes it either a
    // light ridge or a dark crack.
    out += stroke(
      `M${a} ${b}q${rnd.range(-6, 6)} ${w * 0.5} 0 ${w * rnd.range(0.8, 1.6)}`,
      fade(lit(colour, rnd.pick([0.5, -0.85])), 0.5),
      2.6,
    );
  }
  return out;
}

/** Leaves that frame the lower corners. */
const corners = ({ art, rnd, toned }: Scene, colours: string[], size = 120) =>
  toned(
    each(
      [
        [-10, 1640],
        [70, 1650],
        [150, 1664],
        [700, 1650],
        [764, 1630],
        [620, 1668],
      ],
      ([x, y]) => fan(art, rnd, x, y, size * rnd.range(0.9, 1.25), rnd.pick(colours)),
    ),
  );

/** Small lights in the air. */
const motes = ({ art, rnd }: Scene, count: number, colour: string, from = 420) =>
  times(count, () => {
    // The start of the height range is left to the caller: the default 420 keeps the lights around
    // and below the horizon, while regions with sparks or snow pass smaller values to fill the sky
    // too.
    const x = rnd.range(0, 750),
      y = rnd.range(from, 1560),
      r = rnd.range(1.2, 2.6);
    // The coloured halo is six times as wide as the pale core painted over it.
    return art.glow(x, y, r * 6, colour, 0.75) + ellipse(x, y, r, r, '#fffdf0');
  });

/* ---------- regions ---------- */

export const REGIONS: Record<RegionName, Region> = {
  meadow: {
    time: 'day',
    behind: openSky,
    // The layers go from far to near: mountains, two ridges, three houses, a row of bushes. The
    // ridges reach down to 520, well below the wavy edge of the ground, which is painted later and
    // hides their lower ends.
    far: (s) =>
      mountains(s.art, s.rnd.int(0, 99), -40, 800, 500, 150, { sun: '#b9cde4', shade: '#86a4cf', foot: '#cfe4e4' }) +
      each(
        [
          ['#8fc4a8', 452],
          ['#6fb08c', 470],
        ],
        ([c, y]) =>
          shape(
            `${curve([
              [-20, 520],
              [-20, y],
              [120, y - 26],
              [290, y + 6],
              [450, y - 30],
              [620, y + 4],
              [780, y - 22],
              [780, 520],
            ])}Z`,
            s.art.linear([lit(c, 0.35), c]),
          ),
      ) +
      each(
        [
          [540, 462, 4, 0.72, 'wing'],
          [612, 470, 9, 0.62, 'block'],
          [660, 476, 12, 0.6, 'dome'],
        ],
        ([x, y, seed, size, kind]) => move(x, y, house(s.art, seed, { size, kind })),
      ) +
      each(steps(-10, 760, 22), (x) =>
        foliage(s.art, s.rnd, x, 476, 24, 15, s.rnd.pick(['#5da47c', '#6fb08c', '#8fbf80']), 5),
      ),
    // The flowers use 0.05 instead of the usual 0.12, so about one in twenty of those that fall
    // into the calm band remains, and the figures don't stand in a bed of bright dots. They are a
    // separate scatter, so they lie over all the grass.
    ground: (s) =>
      ground(s, '#58a866', { light: '#fff3a4', strength: 0.5, dark: '#1f4a6c' }) +
      scatter(s, 260, tuft('#4f9a62', s.rnd)) +
      scatter(s, 110, (x, y, k) => petals(x, y, k, s.rnd.pick(['#ffffff', '#ffb3c4', '#ffe08a', '#b9c8ff'])), 0.05),
    // The trees have fixed places that frame the field, and the seed moves only what banks adds
    // between them. The order of the lists doesn't matter for overlaps, as battlefield sorts by y.
    things: (s) => [
      ...stand(
        [
          [40, 566, 190, '#4f9f6c'],
          [132, 528, 130, '#7fb468'],
          [716, 540, 150, '#d98aa4'],
          [-6, 716, 230, '#5da86c'],
          [742, 1190, 330, '#5da86c'],
          [664, 1262, 190, '#d98aa4'],
        ],
        (x, y, size, colour) => tree(s.art, x, x, y, size, { colour }),
      ),
      ...banks(s, 15, (x, y, k) =>
        s.rnd.chance(0.3)
          ? rock(s.art, s.rnd, x, y, 52 * k, 36 * k, '#a9b0b8')
          : bush(
              s.art,
              x,
              x,
              y,
              38 * k,
              s.rnd.pick(['#4f9f6c', '#5aa66c', '#6fae62']),
              s.rnd.pick(['#ffd0dc', '#fff0a8', undefined]),
            ),
      ),
    ],
    // The lights in front are not tinted by battlefield. The leaves in the corners therefore tint
    // themselves through toned, while the motes keep their full brightness.
    glow: (s) => corners(s, ['#3f8a68', '#4f9f6c', '#357a70']) + motes(s, 16, '#fff6b8'),
  },
  forest: {
    time: 'dusk',
    grade: [1, 1, 0.96],
    // The colours are fixed here and don't follow the scene's time, so another hour changes the
    // tinted layers but not this backdrop. Seventeen pale thin trunks come first and thirteen
    // darker, thicker ones over them, which reads as depth. Their feet at 486 lie below the edge
    // of the ground and are covered by it.
    behind: (s) =>
      rect(0, 0, 750, 700, s.art.linear(['#123a48', '#2f7a74', '#b4dc98', '#fbf4b0'])) +
      s.art.glow(230, 400, 420, '#fff6b0', 0.9) +
      each(
        [
          ['#9fcca0', 0.3, 16],
          ['#5a9a88', 0.5, 12],
        ],
        ([c, k, count]) =>
          each(steps(0, 1, count), (t) => trunk(s.art, s.rnd, 780 * t - 10 + s.rnd.range(-18, 18), 486, 52 * k, c)),
      ) +
      each(steps(-10, 760, 18), (x) =>
        foliage(s.art, s.rnd, x, 480, 32, 22, s.rnd.pick(['#4f9a7c', '#6fae7c', '#3f8478']), 6),
      ),
    // The spots of light are scattered with a chance of 1, so all 26 stay, also in the calm band:
    // they are flat and faint and can't hide a figure. The grass comes after them and grows over
    // them.
    ground: (s) =>
      ground(s, '#46906a', { light: '#f4f49a', strength: 0.6, dark: '#0f2a44' }) +
      scatter(s, 26, (x, y, k) => ellipse(x, y, 62 * k, 17 * k, fade('#f4ffa8', 0.2), { filter: s.art.blur(5) }), 1) +
      scatter(s, 240, tuft('#3f8a64', s.rnd)),
    things: (s) => [
      ...stand(
        [
          [24, 640, 104],
          [196, 514, 50],
          [732, 592, 92],
          [566, 504, 40],
          [752, 1330, 130],
        ],
        (x, y, w) => trunk(s.art, s.rnd, x, y, w, '#6f6260'),
      ),
      ...stand(
        [
          [112, 652, 1.2],
          [138, 676, 0.8],
          [664, 600, 1],
          [668, 1260, 1.7],
          [628, 1296, 1],
          [40, 760, 1.1],
        ],
        (x, y, k) => {
          // The size decides the colour: 1.2, 1.7 and 1.1 come out red, while 0.8 and 1 come out
          // turquoise. Resizing one across 1.05 recolours it together with its glow.
          const c = k > 1.05 ? '#ff8f70' : '#7fe0d0';
          // The glow lies behind, then come the stem, the cap, whose lower rim overlaps the top of
          // the stem, and three pale dots on the cap. All measures are multiples of k from the
          // foot at (x, y), so the whole thing grows from the ground upwards.
          return (
            s.art.glow(x, y - 28 * k, 60 * k, c, 0.6) +
            shape(`M${x - 7 * k} ${y}L${x - 5 * k} ${y - 26 * k}H${x + 5 * k}L${x + 7 * k} ${y}Z`, '#f0e6d0') +
            shape(
              `M${x - 28 * k} ${y - 22 * k}Q${x - 24 * k} ${y - 54 * k} ${x} ${y - 54 * k}T${x + 28 * k} ${y - 22 * k}Q${x} ${y - 13 * k} ${x - 28 * k} ${y - 22 * k}Z`,
              s.art.linear([lit(c, 0.6), lit(c, -0.2)]),
              { stroke: lit(c, -0.7), 'stroke-width': 1.4 },
            ) +
            each(
              [
                [-12, 34],
                [3, 43],
                [14, 32],
              ],
              ([a, b]) => ellipse(x + a * k, y - b * k, 4 * k, 3.4 * k, '#fff4e0'),
            )
          );
        },
      ),
      ...banks(s, 18, (x, y, k) =>
        s.rnd.chance(0.25)
          ? rock(s.art, s.rnd, x, y, 60 * k, 40 * k, '#64867c')
          : fan(s.art, s.rnd, x, y, 54 * k, s.rnd.pick(['#3a8a68', '#2f7468', '#5a9a5c'])),
      ),
    ],
    // The canopy along the top edge is tinted like the ground, but the four shafts of light are
    // not. The first shaft runs from 40–100 at the top to 230–430 at the bottom; each next one
    // starts further right and widens more. One blur on the group softens them together.
    glow: (s) =>
      s.toned(
        each(steps(-20, 770, 9), (x, i) =>
          foliage(s.art, s.rnd, x, 16 + 26 * (i % 2), 96, 66, s.rnd.pick(['#2f6f5c', '#3a8060', '#2a5f64']), 16),
        ),
      ) +
      group(
        each([0, 1, 2, 3], (i) =>
          shape(
            `M${40 + i * 120} 60L${100 + i * 130} 60L${430 + i * 150} 960H${230 + i * 140}Z`,
            fade('#fff6a8', 0.15),
          ),
        ),
        { filter: s.art.blur(14) },
      ) +
      corners(s, ['#1f5a54', '#28685c', '#1f4a58'], 140) +
      motes(s, 34, '#e0ff9a'),
  },
  desert: {
    time: 'dusk',
    grade: [1, 0.94, 0.94],
    behind: openSky,
    // Each pyramid is a full dark triangle with a lighter one over it, which stops a little right
    // of the middle. For x = 560 and w = 270 the base runs from 425 to 695 and the lit face ends
    // at about 582. The dune comes after them and buries their bases at 490.
    far: (s) =>
      each(
        [
          [560, 270, 210],
          [700, 200, 150],
        ],
        ([x, w, h]) =>
          shape(
            line([
              [x - w / 2, 490],
              [x, 490 - h],
              [x + w / 2, 490],
            ]),
            '#a8708c',
          ) +
          shape(
            line([
              [x - w / 2, 490],
              [x, 490 - h],
              [x + w * 0.08, 490],
            ]),
            '#f0b08c',
          ),
      ) +
      shape(
        `${curve([
          [-20, 540],
          [-20, 430],
          [110, 412],
          [300, 470],
          [470, 440],
          [640, 474],
          [790, 446],
          [790, 540],
        ])}Z`,
        s.art.linear(['#f8c890', '#d9946c']),
      ),
    ground: (s) =>
      ground(s, '#d99a66', { light: '#ffe9a8', strength: 0.55, dark: '#5a3458', patches: 12 }) +
      each(steps(0, 1, 22), (t, i) => {
        // The power 1.25 packs the ripples closer towards the horizon: the middle one lies at
        // about 972 instead of 1060. k then scales their length and thickness by the same
        // perspective.
        const y = 510 + 1100 * t ** 1.25,
          k = near(y),
          x = s.rnd.range(-60, 560);
        // Light and dark ripples alternate, so that they read as crests and hollows rather than as
        // lines of one colour.
        return stroke(
          curve([
            [x, y],
            [x + 90 * k, y - 12 * k],
            [x + 190 * k, y + 4 * k],
            [x + 320 * k, y - 8 * k],
          ]),
          fade(i % 2 ? '#fff0c4' : '#a8683f', 0.3),
          4 * k,
        );
      }) +
      scatter(
        s,
        60,
        (x, y, k) =>
          ellipse(x, y, 8 * k, 4.6 * k, lit('#c08a60', s.rnd.range(-0.3, 0.5)), {
            stroke: '#8a5a48',
            'stroke-width': 0.8,
          }),
        0.2,
      ),
    // The fallen beam has no foot of its own; its number 571 is merely its place in the painting
    // order, one more than the left column's 570, so that it lies over the tops of both whole
    // columns. Moving a column nearer means raising that number too. The type argument is spelled
    // out because the rows differ in length: whole is left off for broken columns.
    things: (s) => [
      ...stand<[radius: number, height: number, whole?: boolean]>(
        [
          [54, 570, 26, 230, true],
          [176, 534, 20, 150, true],
          [700, 566, 26, 150],
          [620, 522, 15, 76],
          [12, 752, 40, 170],
          [716, 1240, 54, 330],
          [626, 1330, 40, 120],
        ],
        (x, y, r, h, whole) => ruin(s.art, x, y, r, h, '#e0c09c', whole),
      ),
      [
        571,
        shape('M4 350L204 384L200 414L2 382Z', lit('#e0c09c', 0.15), { stroke: '#7a5a50', 'stroke-width': 2 }) +
          stroke('M14 366L194 398', lit('#e0c09c', -0.35), 3),
      ],
      ...stand(
        [
          [250, 520, 0.66],
          [744, 726, 1],
          [18, 900, 1.1],
          [560, 1440, 1.5],
        ],
        (x, y, k) =>
          move(
            x,
            y,
            ellipse(12, 0, 34, 8, fade('#3a1f48', 0.35)) +
              stroke('M0 0V-92M0 -34Q-30 -34 -30 -64M0 -48Q28 -48 28 -76', '#2a4a4c', 25) +
              stroke('M0 0V-92M0 -34Q-30 -34 -30 -64M0 -48Q28 -48 28 -76', '#5d9a70', 20) +
              stroke('M-5 -6V-90M-33 -60V-64M24 -62V-74', '#b4e09c', 3.4) +
              petals(0, -84, 1.5, '#ff8fa8'),
            k,
          ),
      ),
      ...banks(s, 12, (x, y, k) =>
        s.rnd.chance(0.6)
          ? rock(s.art, s.rnd, x, y, 64 * k, 38 * k, '#d0a080')
          : fan(s.art, s.rnd, x, y, 38 * k, s.rnd.pick(['#a89a5c', '#8f9a64'])),
      ),
    ],
    // The leaves are smaller than the usual 120, so that the corners of this region look sparser.
    glow: (s) => corners(s, ['#8a7a4c', '#6f7a58', '#a8804c'], 100) + motes(s, 16, '#fff0c0'),
  },
  ice: {
    time: 'night',
    grade: [0.95, 1, 1],
    behind: (s) =>
      rect(0, 0, 750, 700, s.art.linear(['#0f2a5c', '#2a6aa8', '#8fd4ee', '#e9fbff'])) +
      s.art.glow(330, 430, 360, '#f0ffff', 0.95, 260) +
      each(
        [
          [0.2, '#a9def2', 300],
          [0.5, '#5fa8d8', 190],
          [0.85, '#2f6aa8', 80],
        ],
        ([k, c, gap]) =>
          each([-1, 1], (side) =>
            shape(
              line(
                [
                  [375 + side * 460, -20],
                  [375 + side * gap * 0.9, -20],
                  [375 + side * (gap * 1.1), 90],
                  [375 + side * gap * 0.82, 210],
                  [375 + side * (gap * 1.02 + 20), 330],
                  [375 + side * gap * 0.86, 420],
                  [375 + side * (gap + 40), 500],
                  [375 + side * 460, 500],
                ].map(([x, y]) => [x + side * 60 * (1 - k), y]),
              ),
              s.art.linear([lit(c, side < 0 ? -0.5 : -0.15), lit(c, side < 0 ? -0.1 : 0.3)]),
            ),
          ),
      ) +
      each(steps(0, 750, 17), (x) => {
        // The width follows from the length: an icicle of 100 is 17 units to each side of its tip,
        // so long and short ones have the same shape.
        const l = s.rnd.range(50, 210),
          w = l * 0.17;
        // All of them hang from -10, above the picture, so the flat upper edge isn't seen. The
        // second, narrower shape shares the left edge and the tip and makes a bright left side.
        return (
          shape(`M${x - w} -10L${x} ${l}L${x + w} -10Z`, s.art.linear(['#3f7ab8', '#bfeaff'])) +
          shape(`M${x - w} -10L${x} ${l}L${x - w * 0.2} -10Z`, fade('#eafaff', 0.5))
        );
      }),
    // Plates and cracks lie flat, so they are let into the calm band more often than grass, with
    // chances of 0.4 and 0.3. The cracks are drawn last and run across the plates.
    ground: (s) =>
      ground(s, '#78b8de', { light: '#f4ffff', strength: 0.6, dark: '#173a84', patches: 18 }) +
      scatter(
        s,
        36,
        (x, y, k) =>
          slab(s.rnd, x, y, 70 * k, fade('#d9f6ff', 0.22), { stroke: fade('#ffffff', 0.5), 'stroke-width': 1.6 }),
        0.4,
      ) +
      scatter(
        s,
        30,
        (x, y, k) =>
          stroke(
            `M${x} ${y}l${44 * k} ${9 * k}l${20 * k} ${-12 * k}m${-20 * k} ${12 * k}l${16 * k} ${18 * k}`,
            fade('#f4fdff', 0.55),
            2,
          ),
        0.3,
      ),
    // The lean changes its sign at the middle of the picture, so that the crystals of the two
    // sides mirror each other. The glow is centred at 0.4 of the height, behind the body of the
    // crystal and not at its foot.
    things: (s) => [
      ...stand(
        [
          [30, 604, 80, 290, '#6fc4f0'],
          [112, 584, 50, 160, '#8f9cf0'],
          [170, 560, 32, 84, '#8fe0f0'],
          [716, 590, 76, 230, '#6fb0f0'],
          [640, 566, 38, 100, '#9fb0ff'],
          [16, 790, 66, 170, '#8f9cf0'],
          [724, 1250, 116, 370, '#6fc4f0'],
          [634, 1310, 62, 160, '#9f9cf0'],
        ],
        (x, y, w, h, c) =>
          ellipse(x + w * 0.3, y, w, w * 0.26, fade('#143a78', 0.35)) +
          s.art.glow(x, y - h * 0.4, h * 0.7, c, 0.4) +
          crystal(s.art, x, y, w, h, c, { lean: x < 375 ? 0.16 : -0.16 }),
      ),
      ...banks(s, 15, (x, y, k) =>
        s.rnd.chance(0.45)
          ? crystal(s.art, x, y, 22 * k, s.rnd.range(44, 90) * k, s.rnd.pick(['#8fe0f0', '#8f9cf0', '#6fc4f0']), {
              lean: x < 375 ? 0.2 : -0.2,
            })
          : foliage(s.art, s.rnd, x, y, 50 * k, 22 * k, '#cfeafa', 0),
      ),
    ],
    // The motes start at 120, so they also drift in front of the sky. The two blocks of ice in the
    // lower corners are untinted, like everything here that isn't passed through toned.
    glow: (s) =>
      motes(s, 40, '#dff8ff', 120) +
      shape('M0 1624V1500L60 1560L110 1520L170 1600L230 1590L250 1624Z', s.art.linear(['#5f9ad0', '#1f3f80'])) +
      shape('M750 1624V1470L700 1540L640 1530L600 1600L540 1624Z', s.art.linear(['#5f9ad0', '#1f3f80'])),
  },
  lava: {
    time: 'dusk',
    grade: [1, 0.94, 0.96],
    // Each stream of lava is the same path stroked twice, 9 wide in orange and then 4 wide in
    // yellow, which leaves a glowing rim of 2.5 on both sides. The two path strings have to stay
    // equal. The row of mountains comes last and hides the foot of the volcano.
    behind: (s) =>
      rect(0, 0, 750, 700, s.art.linear(['#1a1030', '#4a1f48', '#a83f3f', '#ff8a3c', '#ffd070'])) +
      shape('M150 500L300 232L340 246L392 238L420 230L610 500Z', s.art.linear(['#5a2f4c', '#2f1f3c'])) +
      shape('M150 500L300 232L340 246L330 330L290 400L300 500Z', fade('#b0584c', 0.7)) +
      s.art.glow(356, 226, 210, '#ffb04a', 1, 150) +
      stroke('M338 246L346 300L326 350L350 410L334 500M384 240L392 310L420 370L410 420L450 500', '#ff7a3c', 9) +
      stroke('M338 246L346 300L326 350L350 410L334 500M384 240L392 310L420 370L410 420L450 500', '#ffe08a', 4) +
      cloud(s.art, 3, 330, 196, 460, 130, { light: '#ffb070', body: '#7a3f58', shade: '#3a2048' }) +
      cloud(s.art, 4, 90, 130, 360, 90, { light: '#e0805c', body: '#5a2f54', shade: '#2a1840' }) +
      mountains(s.art, 5, -40, 800, 500, 96, { sun: '#8a3f4c', shade: '#3f2040', foot: '#a84a40' }),
    // Each lake begins and ends beyond the edge of the picture, so its closing line isn't seen.
    // The second point tells the side: 90 puts the glow at x = 10, 690 puts it at 720; the third
    // point gives its height, 680 + 60 = 740 for the left lake. The dark copy with a stroke of 18
    // leaves a crust around the lava, and the last five plates are painted over it so that they
    // seem to float.
    ground: (s) =>
      ground(s, '#64465c', { light: '#ffb07a', strength: 0.5, dark: '#140c20', patches: 14 }) +
      scatter(
        s,
        44,
        (x, y, k) =>
          slab(s.rnd, x, y, 54 * k, fade(lit('#5c4256', s.rnd.range(-0.2, 0.35)), 0.5), {
            stroke: fade('#ff8a4c', 0.4),
            'stroke-width': 2,
          }),
        0.4,
      ) +
      each(
        [
          [
            [-20, 560],
            [90, 590],
            [60, 680],
            [130, 760],
            [40, 850],
            [-20, 880],
          ],
          [
            [770, 1060],
            [690, 1110],
            [712, 1200],
            [620, 1290],
            [660, 1400],
            [540, 1520],
            [560, 1640],
            [770, 1640],
          ],
        ],
        (p) =>
          s.art.glow(p[1][0] > 300 ? 720 : 10, p[2][1] + 60, 260, '#ff7a3c', 0.7) +
          shape(`${curve(p)}Z`, '#3a1830', { stroke: '#3a1830', 'stroke-width': 18, 'stroke-linejoin': 'round' }) +
          shape(`${curve(p)}Z`, s.art.linear(['#ffe08a', '#ff9a3c', '#e0482c']), {
            stroke: '#ffe09a',
            'stroke-width': 3.4,
          }),
      ) +
      each(
        [
          [30, 640, 30],
          [70, 730, 40],
          [700, 1250, 40],
          [640, 1450, 60],
          [700, 1540, 44],
        ],
        ([x, y, w]) => slab(s.rnd, x, y, w, '#5a3048', { stroke: '#ffc46a', 'stroke-width': 2.4 }),
      ),
    things: (s) => [
      ...stand(
        [
          [36, 556, 130, 170],
          [136, 528, 80, 84],
          [712, 566, 130, 190],
          [616, 522, 70, 60],
          [168, 800, 80, 54],
          [584, 1250, 110, 90],
        ],
        (x, y, w, h) => rock(s.art, s.rnd, x, y, w, h, '#7a4c60'),
      ),
      ...banks(s, 11, (x, y, k) =>
        rock(s.art, s.rnd, x, y, s.rnd.range(50, 90) * k, s.rnd.range(40, 90) * k, s.rnd.pick(['#6a465a', '#7a4c5a'])),
      ),
    ],
    // There are more motes here than in the other regions and they start at 160, so that sparks
    // fly in front of the volcano as well.
    glow: (s) => corners(s, ['#2f1a34', '#3f2040', '#54283c'], 96) + motes(s, 54, '#ff9a4a', 160),
  },
  swamp: {
    time: 'night',
    grade: [0.92, 1, 0.94],
    // The moon is a plain disc over its own glow and is painted before the trunks, so that trees
    // can pass in front of it.
    behind: (s) =>
      rect(0, 0, 750, 700, s.art.linear(['#0f2438', '#1f4f58', '#6aa47c', '#d4e498'])) +
      s.art.glow(520, 210, 260, '#e9f4b0', 0.7) +
      ellipse(520, 210, 58, 58, '#f9f9d0') +
      each(
        [
          ['#7fb494', 0.5, 9],
          ['#3f7470', 0.8, 6],
        ],
        ([c, k, count]) =>
          each(steps(0, 1, count), (t) => {
            const x = 780 * t + s.rnd.range(-30, 30),
              w = 26 * k;
            // The trunk ends at 160, inside the picture, so the branches matter here. They leave
            // it at the fixed heights 220, 260 and 330 and only their thickness follows w; a lower
            // top would leave branches in the air.
            return (
              trunk(s.art, s.rnd, x, 490, w, c, 160) +
              stroke(`M${x} 260q-30 -40 -64 -52M${x} 220q36 -34 60 -70M${x} 330q30 -16 52 -50`, lit(c, -0.2), w * 0.42)
            );
          }),
      ) +
      each(steps(-10, 760, 16), (x) => foliage(s.art, s.rnd, x, 484, 34, 18, s.rnd.pick(['#4f8a74', '#3f7470']), 5)),
    // The dark bank is 9 wider and 7 higher than the water and sits 6 lower, so it shows 1 unit
    // above the pond and 13 below it, like a rim seen from above. Of the three leaves on each
    // pond, the test a > 0.4 gives a flower to the one at 0.55.
    ground: (s) =>
      ground(s, '#4f8c6c', { light: '#dcff8a', strength: 0.55, dark: '#0c2444' }) +
      each(
        [
          [50, 640, 170, 52],
          [690, 548, 130, 32],
          [690, 1190, 190, 92],
          [10, 890, 90, 44],
          [470, 1560, 300, 90],
        ],
        ([x, y, w, h]) =>
          ellipse(x, y + 6, w + 9, h + 7, '#2a4a48') +
          ellipse(x, y, w, h, s.art.linear(['#a4dcae', '#2f7a80', '#1a4460'])) +
          stroke(
            `M${x - w * 0.5} ${y - h * 0.3}h${w * 0.5}M${x} ${y + h * 0.1}h${w * 0.5}`,
            fade('#e9ffd8', 0.5),
            2.4,
          ) +
          each(
            [
              [-0.4, 0.3],
              [0.3, -0.35],
              [0.55, 0.35],
            ],
            ([a, b]) =>
              ellipse(x + a * w, y + b * h, w * 0.15, w * 0.07, '#6ab070', { stroke: '#28584c', 'stroke-width': 1.4 }) +
              (a > 0.4 ? petals(x + a * w, y + b * h + 6, 1.3, '#ffb3d0') : ''),
          ),
      ) +
      scatter(s, 230, tuft('#4f8a60', s.rnd)),
    // The hanging moss has the number 641, so that it is painted after both large trunks, at 600
    // and 640, whose branches it hangs from. The reeds are six blades spread from t = -1 to 1, the
    // outer ones shorter. A head sits exactly on its blade's tip: for t = 1 that is 12 + 16 = 28 k
    // to the side and 78 - 22 = 56 k up, so both formulas must change together.
    things: (s) => [
      [
        600,
        trunk(s.art, s.rnd, 20, 600, 84, '#5a605c') +
          stroke('M30 330Q120 280 190 300M120 292Q150 250 144 210M26 410Q90 400 118 440', '#444f52', 17),
      ],
      [
        640,
        trunk(s.art, s.rnd, 738, 640, 76, '#545a5e', 60) +
          stroke('M726 380Q640 350 596 376M650 356Q620 310 634 268', '#40484e', 15),
      ],
      [
        641,
        each(
          [
            [96, 330],
            [160, 296],
            [620, 372],
          ],
          ([x, y]) => stroke(`M${x} ${y}q-4 40 2 76m16 -74q4 26 -2 52m14 -56q2 40 -2 64`, '#6f9f70', 5),
        ),
      ],
      ...banks(s, 17, (x, y, k) =>
        s.rnd.chance(0.3)
          ? rock(s.art, s.rnd, x, y, 56 * k, 36 * k, '#6a8078')
          : each(
              steps(-1, 1, 5),
              (t) =>
                stroke(
                  `M${x + t * 12 * k} ${y}q${t * 4 * k} ${-40 * k} ${t * 16 * k} ${-78 * k + Math.abs(t) * 22 * k}`,
                  lit('#5a9468', -t * 0.3),
                  4 * k,
                ) +
                (s.rnd.chance(0.5)
                  ? ellipse(x + t * 28 * k, y - 78 * k + Math.abs(t) * 22 * k, 4.4 * k, 12 * k, '#8a5f48')
                  : ''),
            ),
      ),
    ],
    // The wisps are a small bright core in a halo about ten times as wide. The mist is four flat
    // ellipses blurred as one group, and it lies over the ground and the things because this layer
    // comes last.
    glow: (s) =>
      each(
        [
          [110, 590, 30],
          [650, 640, 26],
          [700, 1090, 40],
          [40, 850, 26],
        ],
        ([x, y, r]) => s.art.glow(x, y, r * 3.4, '#a4ffb0', 0.75) + ellipse(x, y, r * 0.32, r * 0.4, '#f4ffe0'),
      ) +
      group(
        each(
          [
            [200, 520, 420, 30],
            [600, 610, 360, 26],
            [120, 800, 300, 30],
            [700, 1020, 300, 34],
          ],
          ([x, y, w, h]) => ellipse(x, y, w, h, fade('#d4f0c0', 0.2)),
        ),
        { filter: s.art.blur(16) },
      ) +
      corners(s, ['#1f4a48', '#285a50', '#2f4a5c'], 130) +
      motes(s, 22, '#c8ff9a'),
  },
  sky: {
    time: 'dusk',
    grade: [1, 0.95, 0.96],
    // The ground of this region is an island and leaves sky visible below it, so the backdrop
    // covers the full height of 1624. openSky then paints its own sky over the upper 700. The
    // cloud colours at the end of the gradient match the clouds, which alternate between the left
    // and the right side down the picture.
    behind: (s) =>
      rect(0, 0, 750, 1624, s.art.linear([...s.time.sky, s.time.cloud[1], s.time.cloud[2]])) +
      openSky(s) +
      each([500, 640, 800, 1000, 1250, 1500], (y, i) =>
        cloud(s.art, `s${i}`, i % 2 ? 700 : 40, y + 60, 460, 120, {
          light: s.time.cloud[0],
          body: s.time.cloud[1],
          shade: s.time.cloud[2],
        }),
      ),
    // The rock hangs down from a flat top at y, and the green ellipse hides that straight edge.
    // Tree and house stand on y and scale with the island: a width of 150 gives a tree of 75 and a
    // house of size 0.45.
    far: (s) =>
      each(
        [
          [90, 330, 150],
          [640, 270, 120],
          [420, 400, 70],
        ],
        ([x, y, w]) =>
          shape(
            line([
              [x - w / 2, y],
              [x - w * 0.3, y + w * 0.34],
              [x - w * 0.06, y + w * 0.66],
              [x + w * 0.14, y + w * 0.3],
              [x + w * 0.34, y + w * 0.32],
              [x + w / 2, y],
            ]),
            s.art.linear(['#b98fb8', '#7a74b4']),
          ) +
          ellipse(x, y, w / 2, w * 0.1, '#8fc8a0') +
          tree(s.art, x, x - w * 0.1, y, w * 0.5, { colour: '#6fb88c' }) +
          move(x + w * 0.24, y, house(s.art, x, { size: w / 330, kind: 'dome' })),
      ),
    ground: (s) => {
      // The rim goes clockwise from the upper left and is closed by the second argument of curve.
      // It slightly passes the sides of the picture at -8 and 758. Things on this island have
      // fixed places or come from no clip of their own, so a smaller rim could leave them in the
      // air.
      const rim: Point[] = [
          [150, 500],
          [330, 476],
          [520, 470],
          [680, 500],
          [746, 600],
          [736, 760],
          [758, 900],
          [716, 1080],
          [640, 1240],
          [540, 1390],
          [360, 1480],
          [170, 1480],
          [40, 1400],
          [0, 1240],
          [10, 1060],
          [-8, 900],
          [24, 720],
          [60, 580],
        ],
        top = curve(rim, true);
      // Two copies of the outline, pushed down by 62 and 32, form the thickness of the island and
      // must come before the top. ground fills the picture down to its lower edge, so the clip is
      // what cuts it to the island, along with grass and flowers. The strokes follow last, outside
      // the clip, and cover the cut edge.
      return (
        s.art.glow(420, 1500, 420, '#3a3f80', 0.6, 170) +
        shape(top, '#55508c', { transform: 'translate(0 62)' }) +
        shape(top, s.art.linear(['#8f86b4', '#7a6fa4']), { transform: 'translate(0 32)' }) +
        group(
          ground(s, '#72b886', { light: '#fff0a4', strength: 0.6, dark: '#2f5a84' }) +
            scatter(s, 190, tuft('#5fa474', s.rnd)) +
            scatter(s, 70, (x, y, k) => petals(x, y, k, s.rnd.pick(['#ffffff', '#ffd0dc', '#ffe9a0'])), 0.06),
          { 'clip-path': s.art.clip(`<path d="${top}"/>`) },
        ) +
        stroke(top, '#f4f4c0', 5) +
        stroke(top, '#6f9a8c', 2)
      );
    },
    // The arch has the number 575, one more than the front column's 574, so that it lies on both
    // whole columns. banks isn't used here, because its places along the edges of the picture know
    // nothing of the island's rim.
    things: (s) => [
      ...stand<[radius: number, height: number, whole?: boolean]>(
        [
          [116, 574, 22, 210, true],
          [228, 530, 17, 168, true],
          [684, 626, 22, 110],
          [648, 1170, 32, 190],
          [40, 770, 26, 110],
        ],
        (x, y, r, h, whole) => ruin(s.art, x, y, r, h, '#f0dcd4', whole),
      ),
      [
        575,
        shape('M86 382Q158 300 256 384L242 398Q162 334 104 400Z', '#fff0e0', { stroke: '#8f7ca4', 'stroke-width': 2 }),
      ],
      ...stand(
        [
          [44, 700, 210, '#e29ab0'],
          [668, 548, 140, '#e8a890'],
          [706, 980, 170, '#e29ab0'],
        ],
        (x, y, size, colour) => tree(s.art, x, x, y, size, { colour }),
      ),
      ...stand(
        [
          [560, 1330, 56],
          [96, 1400, 50],
          [470, 1420, 44],
        ],
        (x, y, size) => bush(s.art, x, x, y, size, '#5fa87c', '#ffffff'),
      ),
    ],
    // These two clouds rise from below the bottom edge and pass in front of the island, so that it
    // seems to float among clouds. They take the colours of the hour themselves, as this layer
    // isn't tinted.
    glow: (s) =>
      cloud(s.art, 'n1', 60, 1640, 460, 150, {
        light: s.time.cloud[0],
        body: s.time.cloud[1],
        shade: s.time.cloud[2],
        solid: true,
      }) +
      cloud(s.art, 'n2', 690, 1650, 560, 210, {
        light: s.time.cloud[0],
        body: s.time.cloud[1],
        shade: s.time.cloud[2],
        solid: true,
      }) +
      motes(s, 22, '#fff6c8'),
  },
  city: {
    time: 'night',
    grade: [0.88, 0.86, 1],
    // Twelve small houses in haze form the far row, six large ones the near row. The near ones
    // stand at 494, and the parapet, painted later with the ground, reaches down to 496 and hides
    // their feet.
    behind: (s) =>
      openSky(s) +
      group(
        each(steps(0, 1, 11), (t) =>
          move(-20 + 800 * t, 420, house(s.art, s.rnd.int(0, 999), { size: 0.7, tall: 1.5 })),
        ),
        { filter: air(s.art, '#5a64ac', 0.45) },
      ) +
      each(steps(0, 1, 5), (t) => move(-10 + 780 * t, 494, house(s.art, s.rnd.int(0, 999), { size: 1.65, tall: 1.1 }))),
    // waves is 0 because the square is paved and the parapet needs a straight edge. The long
    // joints open from 44 units apart at y = 500 to 124 at 1640, as if they ran towards one point.
    // The ornament is centred on (375, 900) like the calm band, and rings and star share the
    // factors 1.16 and 0.68, so they lie in the same plane.
    ground: (s) =>
      ground(s, '#77709c', { light: '#ffd08a', strength: 0.6, dark: '#10122e', patches: 10, worn: false, waves: 0 }) +
      each(steps(0, 1, 15), (t) => {
        // The cross joints move apart towards the viewer: the first is at 500, the middle one at
        // about 900 and the last at 1630, just below the picture.
        const y = HORIZON + 30 + 1130 * t ** 1.5;
        return stroke(`M-10 ${y}Q375 ${y + 16} 760 ${y}`, fade('#3a3a68', 0.4), 1.4 + 2 * t);
      }) +
      each(steps(-14, 14, 28), (i) =>
        stroke(`M${375 + i * 44} ${HORIZON + 30}L${375 + i * 124} 1640`, fade('#3a3a68', 0.26), 1.8),
      ) +
      parapet(s) +
      group(
        each([230, 176, 168, 60], (r, i) =>
          ellipse(0, 0, r * 1.16, r * 0.68, 'none', { stroke: fade('#f0d49a', 0.3), 'stroke-width': i % 2 ? 3 : 7 }),
        ) + shape(star(0, 0, 150, 8, 0.4), fade('#f0d49a', 0.16), { transform: 'scale(1.16 .68)' }),
        { transform: 'translate(375 900)' },
      ),
    // The glow of a lantern is drawn in the same piece as the lantern, so the two keep together
    // when things are sorted. The crates are built at one size around the origin and then moved
    // and scaled by k, so their details shrink with them.
    things: (s) => [
      ...stand(
        [
          [96, 590, 150],
          [668, 574, 140],
          [52, 830, 210],
          [684, 1230, 300],
        ],
        (x, y, h) => s.art.glow(x, y, h * 1.1, '#ffb95a', 0.4, h * 0.45) + lantern(s.art, x, y, h),
      ),
      ...stand(
        [
          [18, 660, 210, '#c0809c'],
          [744, 650, 200, '#3f8484'],
          [756, 1400, 300, '#c0809c'],
        ],
        (x, y, size, colour) => tree(s.art, x, x, y, size, { colour }),
      ),
      ...banks(s, 10, (x, y, k) =>
        s.rnd.chance(0.5)
          ? bush(s.art, x, x, y, 40 * k, s.rnd.pick(['#3a6f80', '#3f7a70']), s.rnd.pick(['#ffb3c4', '#ffe0a0']))
          : move(
              x,
              y,
              new Site(s.art).block(0, 0, 0, 44, 34, 30, '#9a6f5c', {
                // Draws both diagonals of the front. Heights are negative because y points down,
                // so -4 lies just above the lower edge and 4 - h just below the upper one.
                front: (f) =>
                  stroke(`M2 -4L${f.w - 2} ${4 - f.h}M2 ${4 - f.h}L${f.w - 2} -4`, f.tone('#9a6f5c', -0.5), 3),
              }),
              k,
            ),
      ),
    ],
    glow: (s) =>
      stroke(curve(steps(0, 1, 10).map((t) => [750 * t, 96 + 480 * t * (1 - t)])), '#3a2f4c', 2.4) +
      each(steps(0, 1, 8), (t) => {
        // The lamps use the same formula as the string above, so both have to change together. It
        // hangs from 96 at the sides to 216 in the middle; at t = 0.25 the lamp hangs at y = 186.
        // Rounding t * 8 gives back the whole number of the lamp, here 2, which picks the third
        // colour.
        const x = 750 * t,
          y = 96 + 480 * t * (1 - t),
          c = ['#ff9a5c', '#ffd36a', '#ff7a9c'][Math.round(t * 8) % 3];
        return (
          s.art.glow(x, y + 20, 60, c, 0.7) +
          ellipse(x, y + 20, 16, 18, s.art.radial(['#fff8dc', c, mix(c, '#b8322c', 0.5)], 0.45, 0.45, 0.7))
        );
      }) +
      corners(s, ['#2a4a6c', '#3a3f78', '#28406a'], 110) +
      motes(s, 20, '#ffd98a'),
  },
  abyss: {
    time: 'night',
    grade: [1, 0.94, 1],
    // The backdrop has the full height because the ground is an island here too. The disc stays
    // dark up to 0.78 of its radius, about 103 of 132, and turns into a bright ring from there.
    // The floating stones come last and may pass in front of it.
    behind: (s) =>
      rect(0, 0, 750, 1624, s.art.linear(['#0b0820', '#23124c', '#6a2a80', '#2a1450', '#0c081e'])) +
      times(90, () =>
        ellipse(s.rnd.range(0, 750), s.rnd.range(0, 1624), 1.2, 1.2, fade('#ffd0ff', s.rnd.range(0.2, 0.8))),
      ) +
      s.art.glow(400, 250, 420, '#e2548f', 0.85, 300) +
      ellipse(
        400,
        250,
        132,
        132,
        s.art.radial([
          [0, '#140a2c'],
          [0.78, '#140a2c'],
          [0.9, '#ff8fc4'],
          [1, '#ffe6f4'],
        ]),
      ) +
      s.art.glow(330, 180, 130, '#ffe6f4', 0.6) +
      times(16, () => {
        const x = s.rnd.range(0, 750),
          y = s.rnd.range(120, 460),
          w = s.rnd.range(14, 52);
        return shape(
          line([
            [x - w, y],
            [x - w * 0.3, y - w * 0.36],
            [x + w * 0.7, y - w * 0.24],
            [x + w, y + w * 0.1],
            [x + w * 0.2, y + w * 0.9],
            [x - w * 0.4, y + w * 0.6],
          ]),
          s.art.linear(['#8a5ab0', '#2a1850']),
        );
      }),
    ground: (s) => {
      // The corners are joined by line and not by curve, which gives this island a hard, broken
      // edge.
      const top = line([
        [30, 560],
        [170, 500],
        [330, 516],
        [470, 478],
        [640, 506],
        [742, 590],
        [722, 730],
        [760, 880],
        [710, 1060],
        [734, 1200],
        [620, 1330],
        [550, 1470],
        [370, 1450],
        [240, 1530],
        [70, 1450],
        [4, 1300],
        [20, 1130],
        [-14, 960],
        [18, 800],
        [0, 680],
      ]);
      // Built like a slab: two copies pushed down by 84 and 40 make its side, then the ground is
      // clipped to the top. The rings and the star are inside the clipped group, so they are cut
      // at the edge as well, and the bright stroke comes last to cover the cut.
      return (
        shape(top, '#1a0f38', { transform: 'translate(0 84)' }) +
        shape(top, s.art.linear(['#5a3a80', '#2f1c58']), { transform: 'translate(0 40)' }) +
        group(
          ground(s, '#644e90', { light: '#ffb8e4', strength: 0.5, dark: '#140a2c', patches: 16, worn: false }) +
            scatter(
              s,
              44,
              (x, y, k) =>
                slab(s.rnd, x, y, 58 * k, fade(lit('#6a5298', s.rnd.range(-0.1, 0.4)), 0.4), {
                  stroke: fade('#2a1850', 0.6),
                  'stroke-width': 2.4,
                }),
              0.5,
            ) +
            group(
              each([240, 180, 76], (r) =>
                ellipse(0, 0, r * 1.16, r * 0.68, 'none', { stroke: fade('#ff8fd0', 0.4), 'stroke-width': 4 }),
              ) +
                shape(star(0, 0, 176, 5, 0.45), 'none', {
                  stroke: fade('#ff8fd0', 0.34),
                  'stroke-width': 4,
                  transform: 'scale(1.16 .68)',
                }),
              { transform: 'translate(375 900)' },
            ),
          { 'clip-path': s.art.clip(`<path d="${top}"/>`) },
        ) +
        stroke(top, '#d48af0', 4)
      );
    },
    things: (s) => [
      ...stand(
        [
          [60, 624, 56, 250],
          [136, 572, 36, 120],
          [704, 620, 62, 220],
          [628, 540, 32, 84],
          [34, 830, 44, 140],
          [690, 1230, 84, 290],
          [604, 1300, 46, 126],
        ],
        (x, y, w, h) => {
          // The height picks the colour: multiples of 20 such as 120, 220 and 140 turn pink,
          // others such as 250 or 84 violet. Changing a height can therefore recolour the crystal.
          const c = h % 20 ? '#8f6af0' : '#d85aa8';
          return (
            s.art.glow(x, y - h * 0.4, h * 0.8, c, 0.45) + crystal(s.art, x, y, w, h, c, { lean: x < 375 ? 0.2 : -0.2 })
          );
        },
      ),
      ...stand(
        [
          [220, 540, 60, 44],
          [560, 520, 50, 36],
          [80, 1430, 110, 70],
          [520, 1430, 90, 60],
        ],
        (x, y, w, h) => rock(s.art, s.rnd, x, y, w, h, '#6a4f98'),
      ),
    ],
    // The motes start at 60 and so cross the dark disc too. The spikes at the lower corners take
    // the place of the leaves that other regions have there, and they keep their own colours.
    glow: (s) =>
      motes(s, 50, '#ff9ad8', 60) +
      shape('M0 1624V1520L50 1440L70 1550L130 1490L150 1590L210 1624Z', s.art.linear(['#5a3080', '#140a2c'])) +
      shape('M750 1624V1480L706 1400L690 1540L630 1490L620 1600L560 1624Z', s.art.linear(['#5a3080', '#140a2c'])),
  },
};

export interface Field {
  region?: RegionName;
  /** The region's own time, if it isn't said. */
  time?: Hour;
  /** Moves clouds, plants and stones. */
  seed?: string | number;
}

export function battlefield({ region = 'meadow', time, seed = 1 }: Field = {}): string {
  // The hour that is asked for wins over the region's own. The name given to Art holds region,
  // hour and seed, so fields that differ in one of them get different names.
  const place = REGIONS[region],
    name = time ?? place.time,
    art = new Art(`field-${region}-${name}-${seed}`);
  // A region's own grade was chosen for its own hour, so it counts only then, whether that hour
  // was passed or left out. The forest at dusk uses 1, 1, 0.96, but at night it takes the general
  // 0.6, 0.68, 0.92. The meadow has no grade and falls back to the table even by day.
  const tint = name === place.time && place.grade ? place.grade : TIMES[name].grade;
  // The filter area is given in picture units. By default SVG measures it from the bounds of the
  // filtered group, which would differ between the large layer and the leaves in the corners.
  const tone = art.grade(
    tint,
    undefined,
    `filterUnits="userSpaceOnUse" x="0" y="0" width="${WIDTH}" height="${HEIGHT}"`,
  );
  const toned = (markup: string) => group(markup, { filter: tone }); // in the colours of the time of day
  // The hour isn't part of the dice's seed, so a region whose callbacks draw the same numbers at
  // each hour keeps its layout when the hour changes. time must be the entry of TIMES itself,
  // since openSky compares it by identity.
  const scene = { art, rnd: dice(`${region}${seed}`), time: TIMES[name], toned };
  // These calls must keep their order, as they share the dice: calling ground before behind would
  // change the whole layout for a given seed. A region without far contributes an empty string and
  // no rolls.
  const behind = place.behind(scene),
    far = place.far?.(scene) ?? '',
    ground = place.ground(scene);
  // The number in front of each thing is its height on the ground, and a larger one means nearer,
  // so it is painted later and overlaps the rest. Equal numbers keep the order of the region's
  // list, because the sort is stable.
  const things = each(
    place.things(scene).sort((a, b) => a[0] - b[0]),
    ([, markup]) => markup,
  );
  // One tint covers far scenery, ground and things together. The backdrop stays outside it because
  // its colours are already those of the sky, and the lights stay outside so that they shine; glow
  // callbacks wrap single parts in toned where these should match the ground.
  return art.svg(WIDTH, HEIGHT, behind + toned(far + ground + things) + place.glow(scene));
}
