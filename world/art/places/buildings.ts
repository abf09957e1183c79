// The ten buildings of the city. Each has one big sign that tells what it is for, lights that burn
// while it is open, and a small part that the game moves: the part is a picture of its own.

import { camps } from '../colours.ts';
import type { Point } from '../figures/figure.ts';
import {
  Art,
  BRASS,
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
  type Way,
} from './art.ts';
import type { Building, Standing } from './place.ts';
import { air, crystal, star } from './scenery.ts';
import { FLAT, type Painter, Site } from './solids.ts';

/**
 * Base colours shared by several buildings. The helpers below shift them with `lit`, and the wall
 * painters with `f.tone`, so highlights, shadows and outlines all follow when one of these four
 * values changes.
 */
const WALL = '#d3b3a3',
  PALE = '#e3cbb4',
  BRICK = '#a8685a',
  GILT = '#e0b45c';

/* ---------- signs and things ---------- */

/** A ring that faces the player, thick towards the right. */
function ring(art: Art, x: number, y: number, outer: number, inner: number, colour: string, depth = 12) {
  // Both circles are drawn as two half arcs, because an SVG arc whose start and end coincide draws
  // nothing. The outer one runs clockwise and the inner one against it, so the hole stays open
  // even under the default fill rule. The rear hoop relies on that, as it sets no `evenodd`.
  const hoop = (cx: number, cy: number, a: number, b: number) =>
    `M${cx - a} ${cy}a${a} ${a} 0 1 1 ${2 * a} 0a${a} ${a} 0 1 1 ${-2 * a} 0ZM${cx - b} ${cy}a${b} ${b} 0 1 0 ${2 * b} 0a${b} ${b} 0 1 0 ${-2 * b} 0Z`;
  const metal = art.linear(
    [
      [0, lit(colour, 0.85)],
      [0.4, lit(colour, 0.25)],
      [1, lit(colour, -0.45)],
    ],
    [0, 0, 1, 1],
  );
  // The rear hoop goes down first and the metal front covers most of it, leaving a rim at the
  // right and top as the thickness. A depth of 12 shifts it 12 right and 4.2 up; a depth of 0, as
  // `lockWheel` uses, puts it straight behind the front.
  return (
    shape(hoop(x + depth, y - depth * 0.35, outer, inner), lit(colour, -0.6), {
      stroke: lit(colour, -0.9),
      'stroke-width': 1.5,
    }) +
    shape(hoop(x, y, outer, inner), metal, {
      'fill-rule': 'evenodd',
      stroke: lit(colour, -0.75),
      'stroke-width': 1.6,
    }) +
    ellipse(x, y, outer - 3, outer - 3, 'none', { stroke: fade(lit(colour, 0.9), 0.6), 'stroke-width': 2 }) +
    ellipse(x, y, inner + 3, inner + 3, 'none', { stroke: fade(lit(colour, -0.8), 0.5), 'stroke-width': 2.5 })
  );
}

/** A banner that hangs from (x, y). */
function banner(x: number, y: number, w: number, h: number, colour: string) {
  // The lower edge is cut to a notch whose depth follows the width: at a width of 20 the middle of
  // the hem sits 8 above the two tips. The rod comes last so that it covers the upper ends of the
  // cloth and its trim.
  return (
    shape(`M${x - w / 2} ${y}H${x + w / 2}V${y + h}L${x} ${y + h - w * 0.4}L${x - w / 2} ${y + h}Z`, lit(colour), {
      stroke: lit(colour, -0.7),
      'stroke-width': 1.1,
    }) +
    stroke(`M${x - w / 2 + 2.5} ${y + 2}V${y + h - 5}M${x + w / 2 - 2.5} ${y + 2}V${y + h - 5}`, lit(GILT, 0.1), 1.5) +
    shape(star(x, y + h * 0.42, w * 0.3), lit(GILT, 0.4)) +
    stroke(`M${x - w / 2 - 2} ${y}H${x + w / 2 + 2}`, lit(BRASS), 3)
  );
}

/** A hero in bronze on (x, y), cape in the wind, with a raised lantern. */
function guardian(art: Art, x: number, y: number, h: number, on: boolean) {
  // Turns body fractions into picture points: the first runs right from the middle, the second up
  // from the feet. With h = 88, `p(0.2, 0.5)` lies 17.6 right and 44 up. The lantern tops out at
  // 1.22, so the whole figure stands about 107 tall, which matters when setting the picture's
  // area.
  const p = (a: number, b: number): Point => [x + a * h, y - b * h],
    metal = art.linear(
      [
        [0, lit(GILT, 0.85)],
        [0.45, lit(GILT, 0.1)],
        [1, lit(GILT, -0.6)],
      ],
      [0, 0, 1, 0.25],
    );
  // A limb is a line, so its outline is made by drawing the same curve twice: the dark one is 2.6
  // wider and shows 1.3 on either side of the lighter one.
  const edge = { stroke: lit(GILT, -0.85), 'stroke-width': 1.3, 'stroke-linejoin': 'round' },
    limb = (points: Way, w: number) =>
      stroke(curve(points), lit(GILT, -0.8), h * w + 2.6) + stroke(curve(points), lit(GILT, 0.3), h * w);
  // The order is the depth of the figure: cape, legs, raised arm, body, belt, head, crown, then
  // shield and lantern. Moving the cape later would bury the bronze. `on` changes nothing but the
  // fill of the lantern; its shine belongs to the building's moving piece.
  return (
    shape(
      curve(
        [p(-0.06, 0.72), p(0.12, 0.72), p(0.24, 0.5), p(0.42, 0.3), p(0.5, 0.08), p(0.3, 0.1), p(0.16, 0), p(0, 0.04)],
        true,
      ),
      art.linear([lit('#b8483f', 0.2), lit('#8a2f4a', -0.4)]),
      { ...edge, stroke: lit('#8a2f4a', -0.8) },
    ) +
    limb([p(0.06, 0.4), p(0.1, 0.2), p(0.13, 0.01)], 0.1) +
    limb([p(-0.04, 0.4), p(-0.1, 0.2), p(-0.11, 0.01)], 0.1) +
    limb([p(-0.1, 0.66), p(-0.22, 0.8), p(-0.25, 0.98)], 0.075) +
    shape(
      curve(
        [
          p(-0.12, 0.69),
          p(0.02, 0.73),
          p(0.15, 0.68),
          p(0.11, 0.5),
          p(0.15, 0.33),
          p(0, 0.3),
          p(-0.14, 0.34),
          p(-0.08, 0.5),
        ],
        true,
      ),
      metal,
      edge,
    ) +
    stroke(line([p(-0.09, 0.47), p(0.11, 0.47)], false), lit(BRASS, -0.5), h * 0.035) +
    ellipse(...p(0.02, 0.84), h * 0.1, h * 0.115, metal, edge) +
    shape(
      line([p(-0.1, 0.88), p(-0.13, 1), p(-0.04, 0.95), p(0.02, 1.05), p(0.08, 0.95), p(0.16, 1), p(0.13, 0.88)]),
      lit(GILT, 0.6),
      edge,
    ) +
    ellipse(...p(0.2, 0.5), h * 0.13, h * 0.16, art.linear(['#8fb4e8', '#3f5fa8']), {
      stroke: lit(GILT, 0.1),
      'stroke-width': 2.6,
    }) +
    shape(star(...p(0.2, 0.5), h * 0.08), '#fff0bd') +
    shape(
      line([p(-0.31, 1), p(-0.19, 1), p(-0.17, 1.13), p(-0.25, 1.22), p(-0.33, 1.13)]),
      on ? '#fff0bd' : '#59608c',
      edge,
    )
  );
}

/**
 * (x, y) is the foot of the pole and `h` its length. The cloth flies to the right, leaving the
 * pole between 2 and 16 below its top, and `w` sets how far it reaches.
 */
function flag(x: number, y: number, h: number, colour: string, w = 30) {
  return (
    stroke(`M${x} ${y}V${y - h}`, lit(BRASS, -0.1), 2.6) +
    shape(
      `M${x + 1} ${y - h + 2}Q${x + w * 0.4} ${y - h - 4} ${x + w} ${y - h + 7}Q${x + w * 0.5} ${y - h + 8} ${x + 1} ${y - h + 16}Z`,
      lit(colour, 0.25),
      { stroke: lit(colour, -0.7), 'stroke-width': 1 },
    ) +
    ellipse(x, y - h - 2, 2.8, 2.8, lit(GILT, 0.5))
  );
}

function flame(x: number, y: number, h: number) {
  // All points are measured from the foot (x, y) and scaled by `k`, so the three tongues share one
  // foot and nest inside each other. For h = 26 the tip points lie 26, 19.2 and 11.7 above it. The
  // brightest is the smallest and must come last, or the larger ones would hide it.
  const tongue = (k: number, fill: string) =>
    shape(
      curve(
        [
          [x, y],
          [x - h * 0.3 * k, y - h * 0.28 * k],
          [x - h * 0.16 * k, y - h * 0.62 * k],
          [x + h * 0.04 * k, y - h * k],
          [x + h * 0.14 * k, y - h * 0.62 * k],
          [x + h * 0.3 * k, y - h * 0.3 * k],
        ],
        true,
      ),
      fill,
    );
  return tongue(1, '#ff7a3d') + tongue(0.74, '#ffb446') + tongue(0.45, '#fff0b8');
}

/* ---------- the buildings ---------- */

// area: [left, top, width, height] of the picture around the ground's centre; part: the middle and size of the
// moving piece, and how it moves; draw: the house; piece: the moving piece around (0, 0).
export const BUILDINGS = {
  palace: {
    accent: camps.light,
    area: [-230, -390, 460, 480],
    part: { x: -21, y: -337, size: 130, motion: 'glow' },
    draw(s, art) {
      const hall = '#e0c0a2',
        roof = '#3f6fae',
        columns = (xs: number[], y: number) => each(xs, (x) => s.column(x, y, 36, 8.5, 84, PALE));
      // Three slabs, each 26 narrower and shallower than the one below: 300 by 214, 274 by 188 and
      // 248 by 162. At 12 high apiece they end at 36, the height on which the hall and its columns
      // stand.
      let out = each([0, 1, 2], (i) => s.block(0, 0, i * 12, 300 - i * 26, 214 - i * 26, 12, '#b9a6a8'));
      out += s.block(0, 10, 36, 196, 112, 84, hall, {
        front: (f) => each([18, 58, 138, 178], (x) => s.window(x, -26, 15, 42, f)) + s.door(98, 40, 66, f),
        right: (f) => each([22, 56, 90], (x) => s.window(x, -26, 15, 42, f)),
      });
      // What is drawn later covers what came before, so the columns at the right go from the far
      // one (62) to the near one (-20) and the front row at -64 follows. Smaller second
      // coordinates are nearer to the player throughout.
      out +=
        s.column(108, 62, 36, 8.5, 84, PALE) +
        s.column(108, 22, 36, 8.5, 84, PALE) +
        s.column(108, -20, 36, 8.5, 84, PALE) +
        columns([-108, -66, -26, 26, 66, 108], -64);
      // The heights form a chain: the hall starts at 36 and is 84 high, so this beam lies at 120,
      // and with its own 13 the roof begins at 133. Change one of them and those above must
      // follow.
      out += s.block(0, 0, 120, 238, 150, 13, PALE, {
        front: (f) => stroke(`M6 -6.5H${f.w - 6}`, f.tone(GILT, 0.2), 3, { 'stroke-dasharray': '1 9' }),
      });
      out += s.roof(0, 0, 133, 238, 150, 58, roof, { over: 15, lift: 11, ridge: 96, ribs: 13 });
      // The upper storey starts at 170, well above the foot of the main roof at 133, and is drawn
      // after it so that it seems to grow out of the tiles. Its 36 bring the second roof to 206.
      out += s.block(0, 0, 170, 100, 70, 36, hall, {
        front: (f) => each([17, 50, 83], (x) => s.window(x, -7, 14, 24, { ...f, bars: false })),
        right: (f) => each([18, 52], (x) => s.window(x, -7, 13, 24, { ...f, bars: false })),
      });
      out += s.roof(0, 0, 206, 100, 70, 34, roof, { over: 13, lift: 9, ridge: 0, ribs: 7 });
      const [x, y] = s.at(0, 0, 236);
      return (
        out +
        s.turned(
          0,
          0,
          228,
          [
            [17, 0],
            [14, 6],
            [14, 16],
            [18, 20],
          ],
          PALE,
        ) +
        guardian(art, x, y - 10, 88, s.on) +
        each([-130, 130], (px) => {
          // The fire bowls stand at -118, in front of the steps, so they come last. The stone bowl
          // is drawn in both states, while flame and glow need the building to be open.
          const [a, b] = s.at(px, -118, 0);
          return (
            s.turned(
              px,
              -118,
              0,
              [
                [15, 0],
                [12, 4],
                [12, 22],
                [16, 26],
              ],
              PALE,
            ) + (s.on ? flame(a, b - 22, 26) + art.glow(a, b - 32, 46, '#ffb04e', 0.6) : '')
          );
        })
      );
    },
    piece: (art) =>
      art.glow(0, 0, 62, '#ffe08a', 0.95) +
      shape(star(0, 0, 44, 4, 0.1), fade('#fff6d8', 0.85)) +
      shape(star(0, 0, 22, 4, 0.2, -45), fade('#fff6d8', 0.7)),
  },

  divine: {
    accent: camps.thunder,
    area: [-170, -360, 340, 440],
    part: { x: 0, y: -292, size: 112, motion: 'turn' },
    draw(s, art) {
      // `level` gives the picture height of a point on the tower's axis. `brim` runs from left to
      // right with sweep flag 0, which takes the arc through the bottom of the ellipse, so the
      // gilt edge follows the near half of a round roof and leaves out the far half.
      const roof = '#6a4bb0',
        level = (z: number) => s.at(0, 0, z)[1],
        brim = (r: number, z: number) =>
          stroke(`M${-r} ${level(z)}A${r} ${r * FLAT} 0 0 0 ${r} ${level(z)}`, lit(GILT, 0.25), 4.2);
      // Sets things around a round wall. Angle 0 faces the player, positive angles go right, and
      // the cosine passed as `towards` falls from 1 in front to 0 at the side. At radius 42 an
      // angle of 0.3 gives x = 12.4 and 0.955. Beyond a quarter turn the thing would be on the far
      // side yet still painted in front.
      const around = (
        r: number,
        z: number,
        angles: number[],
        draw: (x: number, y: number, towards: number) => string,
      ) => each(angles, (a) => draw(r * Math.sin(a), level(z) + r * FLAT * Math.cos(a), Math.cos(a)));
      // The tower is built from the ground up so that each storey covers the top of the one below.
      // Three steps of 9 make 27, the height at which the drum begins.
      let out =
        s.dais(0, 0, 0, 128, 3, '#a99cae', { rise: 9 }) +
        s.turned(
          0,
          0,
          27,
          [
            [70, 0],
            [66, 6],
            [66, 78],
          ],
          WALL,
          { rows: 6 },
        );
      // a moon gate with the violet light of the orb behind it
      out +=
        ellipse(-8, level(30) - 4, 30, 33, lit(GILT, 0.2), { stroke: lit(GILT, -0.7), 'stroke-width': 1.4 }) +
        ellipse(
          -8,
          level(30) - 4,
          24,
          27,
          s.on
            ? art.radial([
                [0, '#f4ecff'],
                [0.45, '#b894ff'],
                [1, '#5a36b8'],
              ])
            : '#343463',
        );
      // The width shrinks as the wall turns away: at -1.05 the cosine is about 0.5 and the banner
      // 15.5 wide, at 0.85 it is 0.66 and the banner 18.2 wide.
      out += around(67, 66, [-1.05, 0.85], (x, y, k) => banner(x, y - 22, 17 * k + 7, 52, '#4b3a9c'));
      out +=
        s.turned(
          0,
          0,
          104,
          [
            [116, 0],
            [108, 3],
            [84, 13],
            [62, 28],
            [44, 50],
          ],
          roof,
          { ribs: 11, rows: 5, soft: true },
        ) + brim(115, 104);
      // Storeys overlap a little so that no gap shows. The lower roof ends at 104 + 50 = 154 and
      // this drum starts at 152; the drum ends at 184 and the upper roof starts at 182.
      out +=
        s.turned(
          0,
          0,
          152,
          [
            [42, 0],
            [42, 32],
          ],
          WALL,
        ) +
        around(42, 168, [-0.95, -0.35, 0.3, 0.95], (x, y, k) =>
          shape(star(x, y, 9 * k + 2, 4, 0.42), s.on ? '#ffe08a' : '#4b4f7c'),
        );
      out +=
        s.turned(
          0,
          0,
          182,
          [
            [72, 0],
            [66, 2],
            [46, 11],
            [28, 28],
            [14, 50],
            [7, 62],
          ],
          roof,
          { ribs: 9, rows: 5, soft: true },
        ) + brim(71, 182);
      // The lanterns hang at radius 115, just under the lower brim. The angles leave the middle
      // free: even the inner pair, at 0.62, hangs 67 to the side, clear of the moon gate.
      out += around(
        115,
        103,
        [-1.25, -0.62, 0.62, 1.25],
        (x, y) =>
          stroke(`M${x} ${y}v9`, lit(BRASS, 0), 1.6) +
          rect(x - 6, y + 9, 12, 16, s.on ? '#e3d2ff' : '#4b4f7c', { rx: 5, stroke: '#4a3a92', 'stroke-width': 1.2 }) +
          (s.on ? art.glow(x, y + 17, 26, '#b79bff', 0.7) : ''),
      );
      // the orb itself
      const [x, y] = s.at(74, -96, 0);
      // The glow is added with the stand and before the ball, so it shines around the orb without
      // washing over it.
      out +=
        s.turned(
          74,
          -96,
          0,
          [
            [24, 0],
            [12, 7],
            [9, 22],
            [19, 30],
          ],
          GILT,
        ) + (s.on ? art.glow(x, y - 48, 62, '#b79bff', 0.9) : '');
      return (
        out +
        ellipse(
          x,
          y - 48,
          24,
          24,
          s.on
            ? art.radial(
                [
                  [0, '#ffffff'],
                  [0.35, '#d6c4ff'],
                  [1, '#7d5be0'],
                ],
                0.36,
                0.32,
                0.75,
              )
            : '#4b4a7c',
          { stroke: '#3c2c86', 'stroke-width': 1.5 },
        ) +
        shape(star(x, y - 47, 13, 4, 0.25), fade('#ffffff', s.on ? 0.9 : 0.15))
      );
    },
    piece: (art) => {
      // A darker ellipse with a thinner, lighter one moved slightly up and left makes a flat line
      // look like a round metal rod. The turn is about (0, 0), so the three hoops share one
      // centre.
      const hoop = (rx: number, ry: number, turn: number, w = 5) =>
        group(
          ellipse(0, 0, rx, ry, 'none', { stroke: lit(GILT, -0.6), 'stroke-width': w }) +
            ellipse(-0.6, -0.8, rx, ry, 'none', { stroke: lit(GILT, 0.35), 'stroke-width': w * 0.55 }),
          { transform: `rotate(${turn})` },
        );
      // The two small balls at (43, -19) and (-29, 37) are both about 47 from the centre, so they
      // sit on the outer hoop and stay on its circle while the piece turns.
      return (
        art.glow(0, 0, 55, '#c9adff', 0.55) +
        hoop(47, 47, 0) +
        hoop(47, 16, 24) +
        hoop(47, 16, -52) +
        ellipse(0, 0, 12, 12, art.radial(['#ffffff', '#ffe08a', '#e79b3a'], 0.35, 0.3, 0.8)) +
        ellipse(43, -19, 5.5, 5.5, '#cfe6ff') +
        ellipse(-29, 37, 4.4, 4.4, '#ffb3c8')
      );
    },
  },

  forge: {
    accent: camps.fire,
    area: [-190, -330, 380, 420],
    part: { x: -62, y: -36, size: 100, motion: 'flicker' },
    draw(s, art) {
      const kiln = s.at(-66, -10, 0);
      // House and chimney are drawn before the kiln, which stands nearer to the player and may
      // cover their left side. The floor is 8 high, and house, kiln and anvil block all start on
      // it; the house walls add 66, which puts the roof at 74.
      let out =
        s.turned(
          0,
          0,
          0,
          [
            [136, 0],
            [136, 8],
          ],
          '#7d7186',
        ) +
        s.block(56, 34, 8, 120, 92, 66, WALL, {
          front: (f) => s.window(36, -20, 20, 32, f) + s.window(84, -20, 20, 32, f),
          right: (f) => s.window(28, -20, 18, 32, f) + s.window(66, -20, 18, 32, f),
        }) +
        s.roof(56, 34, 74, 120, 92, 50, '#a8463c', { over: 13, lift: 7, ridge: 44 });
      out += s.turned(
        84,
        52,
        98,
        [
          [15, 0],
          [13, 52],
          [18, 56],
          [18, 64],
        ],
        BRICK,
        { rows: 5 },
      );
      out += s.turned(
        -66,
        -10,
        8,
        [
          [70, 0],
          [74, 22],
          [68, 62],
          [44, 102],
          [30, 130],
          [27, 176],
          [35, 182],
          [35, 194],
        ],
        BRICK,
        { rows: 13, soft: true },
      );
      // Iron bands over the near half of the kiln. The 8 is the floor below it and 0.89 turns
      // height into picture distance, so z = 30 lies 33.8 above the kiln's foot. The radius has to
      // match the profile there: between 74 at 22 and 68 at 62 it is about 72.8, hence 73.
      out += each(
        [
          [73, 30],
          [57, 90],
        ],
        ([r, z]) =>
          stroke(
            `M${kiln[0] - r} ${kiln[1] - (z + 8) * 0.89}A${r} ${r * FLAT} 0 0 0 ${kiln[0] + r} ${kiln[1] - (z + 8) * 0.89}`,
            lit('#4a4664', 0.1),
            7,
          ),
      );
      // The foot of the kiln's mouth, from which both arches are measured. It follows the kiln,
      // but the fire in it is the moving piece, placed by fixed numbers in `part`; if the kiln
      // moves, `part` has to be moved as well.
      const [x, y] = [kiln[0] - 2, kiln[1] + 20];
      out += shape(`M${x - 35} ${y}V${y - 34}A35 35 0 0 1 ${x + 35} ${y - 34}V${y}Z`, lit('#5a5474', 0.2), {
        stroke: lit('#5a5474', -0.7),
        'stroke-width': 2,
      });
      // The opening has radius 25 inside a stone arch of 35, which leaves a frame 10 wide. The
      // gradient's centre is at 0.85 of the height, so the mouth is brightest near its floor,
      // where the flames stand.
      out += shape(
        `M${x - 25} ${y}V${y - 32}A25 25 0 0 1 ${x + 25} ${y - 32}V${y}Z`,
        s.on
          ? art.radial(
              [
                [0, '#fff2b0'],
                [0.4, '#ff9a3c'],
                [1, '#a82a1c'],
              ],
              0.5,
              0.85,
              0.8,
            )
          : '#26233f',
      );
      if (s.on)
        out += art.glow(kiln[0], kiln[1] - 190, 46, '#ff8a3c', 0.8, 26) + art.glow(x, y + 10, 90, '#ff8a3c', 0.55, 34);
      // anvil and hammer, larger than life
      const [ax, ay] = s.at(54, -92, 8);
      out += s.turned(
        54,
        -92,
        8,
        [
          [27, 0],
          [24, 22],
        ],
        '#7a5040',
      );
      const steel = art.linear([lit('#8f9ac2', 0.7), lit('#5d6690', 0), lit('#3c4270', -0.3)]);
      out +=
        shape(
          `M${ax - 48} ${ay - 58}Q${ax - 26} ${ay - 44} ${ax - 16} ${ay - 42}L${ax - 12} ${ay - 32}L${ax - 22} ${ay - 20}H${ax + 24}L${ax + 14} ${ay - 32}L${ax + 18} ${ay - 42}Q${ax + 34} ${ay - 44} ${ax + 36} ${ay - 60}Z`,
          steel,
          { stroke: '#262a52', 'stroke-width': 1.8, 'stroke-linejoin': 'round' },
        ) + stroke(`M${ax - 44} ${ay - 58}H${ax + 34}`, '#dfe8ff', 2.4);
      // The hammer is drawn upright with the end of its handle at (0, 0). The transform first
      // turns it by 24 degrees about that end and then carries it to the anvil's top, 58 above the
      // anvil's own foot. With the two steps swapped it would swing away from the anvil.
      const hammer =
        shape('M-4 0L-5 -66H5L4 0Z', lit('#8a5a3c', 0.2), { stroke: lit('#8a5a3c', -0.7), 'stroke-width': 1.4 }) +
        rect(-27, -90, 54, 31, steel, { rx: 6, stroke: '#262a52', 'stroke-width': 1.8 }) +
        rect(-12, -91.5, 24, 34, lit(GILT, 0.15), { rx: 3, stroke: lit(GILT, -0.7), 'stroke-width': 1.2 }) +
        stroke('M-23 -86H-15M15 -86H23', '#eaf0ff', 2.4);
      return out + group(hammer, { transform: `translate(${ax + 6} ${ay - 58}) rotate(24)` });
    },
    // The flames stand with their feet 26 to 28 below the middle of the piece, and the tallest
    // comes last so that it burns in front of the other two.
    piece: (art) =>
      art.glow(0, 8, 50, '#ff8a3c', 0.6) +
      flame(-11, 26, 34) +
      flame(10, 26, 40) +
      flame(0, 28, 52) +
      each(
        [
          [-20, -14, 2.2],
          [14, -30, 2.6],
          [24, -10, 1.8],
          [-6, -38, 1.8],
        ],
        ([x, y, r]) => ellipse(x, y, r, r, '#ffd98a'),
      ),
  },

  summon: {
    accent: camps.water,
    area: [-175, -330, 350, 410],
    part: { x: 0, y: -142, size: 172, motion: 'turn' },
    draw(s, art) {
      const stone = '#a9b2d2',
        rune = s.on ? '#8fe0ff' : '#4b5688',
        pillar = (x: number) => {
          // Shaft and crystal use the same spot, so they stay together when `x` changes. The
          // crystal starts 68 above the foot, within the widened cap, and is drawn after the shaft
          // to look set into it.
          const spot = s.spot(x, -34),
            [a, b] = s.at(...spot, 10);
          return (
            s.turned(
              ...spot,
              10,
              [
                [19, 0],
                [16, 8],
                [13, 64],
                [18, 72],
                [18, 79],
              ],
              stone,
              { ribs: 3 },
            ) +
            crystal(art, a, b - 68, 24, 54, '#58b8f5', s) +
            (s.on ? art.glow(a, b - 94, 50, '#6fc8ff', 0.75) : '')
          );
        };
      let out = s.dais(0, 0, 0, 130, 3, '#8f93ba', { rise: 10, tread: 19 });
      // The light goes in before the gate, so the stone ring hides its middle and a halo remains
      // outside. Ring, pool and glow share the centre (0, -142) with `part`; all of them must move
      // together.
      if (s.on)
        out +=
          art.glow(0, -142, 165, '#58b8f5', 0.55) +
          ellipse(0, -20, 76, 76 * FLAT, 'none', { stroke: fade('#9be4ff', 0.8), 'stroke-width': 2.5 });
      out += shape(
        line([
          [-66, -18],
          [-54, -62],
          [54, -62],
          [70, -18],
        ]),
        art.linear([lit(stone, 0.2), lit(stone, -0.4)]),
        { stroke: lit(stone, -0.8), 'stroke-width': 1.5 },
      );
      // The pool has radius 76, while the stone ring starts at 73 and the gilt one at 71. Both
      // rings are drawn later and cover its edge, so no gap can open between water and frame.
      out += ellipse(
        0,
        -142,
        76,
        76,
        s.on
          ? art.radial([
              [0, '#e9fbff'],
              [0.35, '#7ed0ff'],
              [0.75, '#2f6ad0'],
              [1, '#27368f'],
            ])
          : art.radial(['#3b4474', '#262b52']),
      );
      out += ring(art, 0, -142, 100, 73, stone, 13) + ring(art, 0, -142, 78, 71, GILT, 3);
      // `steps` returns both ends, and 0 and 360 are the same place on the ring. Dropping the
      // first value leaves 12 marks, 30 degrees apart, instead of 13 with two on top of each
      // other.
      for (const a of steps(0, 360, 12).slice(1)) {
        const q = (a * Math.PI) / 180,
          [x, y] = [88.5 * Math.cos(q), -142 + 88.5 * Math.sin(q)];
        // The remainder is 0 at 90, 180, 270 and 360, which get a round gem; the other eight marks
        // become small stars. The radius of 88.5 keeps them near the middle of the stone band
        // between 78 and 100.
        out +=
          a % 90
            ? shape(star(x, y, 6.5, 4, 0.4), rune)
            : ellipse(x, y, 9, 9, s.on ? '#d9f6ff' : '#4b5688', { stroke: lit(GILT, 0), 'stroke-width': 3 });
      }
      // `k` is -1 for the left wing and 1 for the right. It mirrors the outline, the root and the
      // turn, so one shape serves both sides. The gradient is not mirrored but ends in a different
      // tone, which keeps the right wing darker.
      const feather = (k: number, turn: number, long: number) =>
        group(
          shape(
            `M0 8C${k * long * 0.3} ${-long * 0.1} ${k * long * 0.8} ${-long * 0.12} ${k * long} ${-long * 0.42}C${k * long * 0.96} ${long * 0.1} ${k * long * 0.5} 26 0 22Z`,
            art.linear([lit(GILT, 0.75), lit(GILT, k > 0 ? -0.35 : 0.05)]),
            { stroke: lit(GILT, -0.75), 'stroke-width': 1.5 },
          ),
          { transform: `translate(${k * 74} -214) rotate(${turn * k})` },
        );
      // Each wing is laid from the lowest feather to the highest: the one of 62 points down by 34
      // degrees, the one of 92 rises by 20 and overlaps the rest.
      for (const k of [-1, 1]) out += feather(k, 34, 62) + feather(k, 8, 80) + feather(k, -20, 92);
      out +=
        shape(star(0, -250, 34, 4, 0.34), art.linear([lit(GILT, 0.9), lit(GILT, -0.1)]), {
          stroke: lit(GILT, -0.75),
          'stroke-width': 1.6,
        }) + ellipse(0, -250, 7, 7, rune);
      return out + pillar(-116) + pillar(116);
    },
    piece: (art) => {
      // One curved blade from the centre out to about 66, which stays inside the pool's 76 while
      // it turns. The caller sets six of them 60 degrees apart and six paler ones halfway between,
      // so the whirl has twelve arms.
      const arm = (a: number, fill: string) =>
        group(shape('M0 0C14 -24 46 -30 66 -8C46 -18 24 -12 0 0Z', fill), { transform: `rotate(${a})` });
      return (
        each(steps(0, 360, 6).slice(1), (a) => arm(a, fade('#dff7ff', 0.75)) + arm(a + 30, fade('#8bd4ff', 0.5))) +
        art.glow(0, 0, 62, '#ffffff', 0.95) +
        shape(star(0, 0, 34, 4, 0.2), '#ffffff') +
        shape(star(0, 0, 20, 4, 0.3, -45), '#fff2c0')
      );
    },
  },

  crystal: {
    accent: '#5fe3d2',
    area: [-165, -330, 330, 410],
    part: { x: 0, y: -172, size: 220, motion: 'float' },
    draw(s, art) {
      const stone = '#93a0b6',
        teal = '#3fc9c4';
      // Gives the foot's picture height together with the drawing, because the stones stand in a
      // circle and have to be sorted by depth before they are joined. A larger `y` is lower in the
      // picture and so nearer to the player.
      const shard = (a: number, h: number, w: number): Standing => {
        const x = 96 * Math.sin(a),
          y = -18 + 96 * FLAT * Math.cos(a);
        return [
          y,
          shape(
            `M${x - w} ${y}L${x - w * 0.7} ${y - h}L${x + w * 0.3} ${y - h * 1.25}L${x + w} ${y - h * 0.9}L${x + w * 1.1} ${y}Z`,
            art.linear(
              [
                [0, lit(stone, 0.6)],
                [0.5, lit(stone, 0)],
                [1, lit(stone, -0.6)],
              ],
              [0, 0, 1, 0.3],
            ),
            { stroke: lit(stone, -0.8), 'stroke-width': 1.5, 'stroke-linejoin': 'round' },
          ) +
            shape(star(x, y - h * 0.58, w * 0.62, 4, 0.35), s.on ? '#a6fff0' : '#445a78') +
            (s.on ? art.glow(x, y - h * 0.58, w * 2, '#5fe3d2', 0.6) : ''),
        ];
      };
      // Seven stones around the circle; the first step is dropped because 0 and 6.283 are the same
      // direction. Heights alternate between 44 and 56, and the turn of 0.45 keeps them off the
      // axis. Sorting puts the farthest first.
      const shards = steps(0, 6.283, 7)
        .slice(1)
        .map((a, i) => shard(a + 0.45, 44 + 12 * (i % 2), 14))
        .sort((a, b) => a[0] - b[0]);
      // With seven stones turned by 0.45, exactly three have a negative cosine and stand behind
      // the centre. They are drawn before the basin, the other four at the very end. A new count
      // or turn needs a new place for this cut.
      let out = s.dais(0, 0, 0, 130, 2, '#8e93b0', { rise: 10, tread: 16 }) + each(shards.slice(0, 3), (p) => p[1]);
      out +=
        s.turned(
          0,
          0,
          20,
          [
            [62, 0],
            [56, 10],
            [50, 12],
          ],
          GILT,
        ) + ellipse(0, -30, 48, 48 * FLAT, s.on ? art.radial(['#eafffb', '#54d8cf', '#1f6f8f']) : '#2c3c5e');
      // While open, a beam stands here: 92 wide at the basin, 168 at the top, and fading out
      // through the last two hex digits, which are the alpha. The large crystal is then the moving
      // piece. While locked no piece is added, so a still crystal has to fill the place.
      if (s.on)
        out +=
          art.glow(0, -120, 170, '#5fe3d2', 0.5) +
          shape(
            'M-46 -30L-84 -260H84L46 -30Z',
            art.linear([
              [0, '#5fe3d200'],
              [1, '#a6fff088'],
            ]),
          );
      else out += crystal(art, 0, -60, 76, 170, teal, s);
      out +=
        crystal(art, -42, -20, 30, 66, teal, { lean: -0.35, on: s.on }) +
        crystal(art, 44, -22, 28, 56, teal, { lean: 0.4, on: s.on }) +
        crystal(art, 6, -10, 24, 40, teal, { lean: 0.1, on: s.on });
      return out + each(shards.slice(3), (p) => p[1]);
    },
    // The main crystal has its foot at 84 and is 168 high, so its middle is at (0, 0), the point
    // by which the piece is placed. The two side crystals come first and are partly hidden behind
    // it.
    piece: (art) =>
      art.glow(0, 0, 108, '#8ffff0', 0.5) +
      crystal(art, -34, 58, 30, 76, '#4f9fe8', { lean: -0.18 }) +
      crystal(art, 36, 50, 28, 68, '#6a86f0', { lean: 0.2 }) +
      crystal(art, 0, 84, 72, 168, '#3fd2c8') +
      shape(star(-17, -38, 17, 4, 0.14), '#ffffff'),
  },

  wheel: {
    accent: camps.light,
    area: [-180, -330, 360, 410],
    part: { x: -22, y: -152, size: 206, motion: 'turn' },
    draw(s, art) {
      let out = s.dais(0, 0, 0, 132, 2, '#a4929c', { rise: 9, tread: 15 });
      // the striped tent behind
      const [tx, ty] = s.at(62, 52, 18),
        r = 62,
        stripes = (top: number, low: number, rt: number, rl: number) =>
          each(steps(0, 10, 10).slice(0, -1), (i) => {
            // Cuts the near half of a round tent into ten strips. `a` runs from 0 at the left edge
            // to a half turn at the right, and the sine pushes the middle strips down towards the
            // player. `p` takes its own `i` and `r`, which hide the outer ones.
            const a = (k: number) => (Math.PI * k) / 10,
              p = (i: number, r: number, y: number): Point => [tx - r * Math.cos(a(i)), y + r * FLAT * Math.sin(a(i))];
            // Even strips are red, odd ones cream. The tone falls by 0.13 per strip, from 0.55 at
            // the left to -0.62 at the right, which makes the flat pieces read as a round wall.
            return shape(
              line([p(i, rt, top), p(i + 1, rt, top), p(i + 1, rl, low), p(i, rl, low)]),
              lit(i % 2 ? '#f0dcc0' : '#c9465a', 0.55 - i * 0.13),
            );
          });
      // The same function makes wall and roof: with equal radii the strips stand upright, and from
      // radius 3 to r + 20 they form a cone that overhangs the wall by 20. The gilt line follows
      // that lower edge and hides the seam.
      out +=
        stripes(ty - 84, ty, r, r) +
        stripes(ty - 196, ty - 84, 3, r + 20) +
        stroke(
          `M${tx - r - 20} ${ty - 84}A${r + 20} ${(r + 20) * FLAT} 0 0 0 ${tx + r + 20} ${ty - 84}`,
          lit(GILT, 0.3),
          5,
        ) +
        flag(tx, ty - 194, 34, '#ffd65c');
      // the stand, then the rim; the disc itself is the moving piece
      const [x, y] = [-22, -152],
        leg = (k: number) =>
          shape(
            `M${x + k * 10} ${y}L${x + k * 74} -8H${x + k * 54}L${x - k * 2} ${y}Z`,
            lit('#8a5a3c', k < 0 ? 0.3 : -0.2),
            { stroke: lit('#8a5a3c', -0.8), 'stroke-width': 1.5 },
          );
      // Rim and dark backing are fixed, centred on the same point as `part`. The backing has
      // radius 90 and the turning disc 88, so the disc runs inside the rim, which reaches from 90
      // to 104, and never touches the bulbs.
      out +=
        leg(-1) +
        leg(1) +
        (s.on ? art.glow(x, y, 165, '#ffd65c', 0.42) : '') +
        ellipse(x + 12, y + 4, 104, 104, lit(GILT, -0.75)) +
        ellipse(x, y, 104, 104, art.linear([lit(GILT, 0.8), lit(GILT, 0), lit(GILT, -0.5)], [0, 0, 1, 1]), {
          stroke: lit(GILT, -0.8),
          'stroke-width': 1.6,
        }) +
        ellipse(x, y, 90, 90, lit('#4a2f5e', -0.4));
      // When open, `building` adds the turning disc later, on top of the finished house; drawing
      // it here too would leave a second disc behind it. The locked look gets no piece and needs
      // this still, darker one.
      if (!s.on) out += wheelDisc(art, x, y, false);
      // Sixteen bulbs, 22.5 degrees apart, at 97, the middle of the rim. The glow is limited to
      // multiples of 45, which is every second bulb, so eight halos light the wheel.
      for (const a of steps(0, 360, 16).slice(1)) {
        const q = (a * Math.PI) / 180,
          [bx, by] = [x + 97 * Math.cos(q), y + 97 * Math.sin(q)];
        out +=
          ellipse(bx, by, 4.6, 4.6, s.on ? '#fffbe0' : '#6a6a86') +
          (s.on && a % 45 === 0 ? art.glow(bx, by, 15, '#fff0a8', 0.9) : '');
      }
      // an open chest in front
      const [cx, cy] = s.at(38, -96, 18);
      out += s.block(38, -96, 18, 62, 36, 24, '#9a5f3c', {
        front: (f) =>
          stroke(`M9 0V${-f.h}M${f.w - 9} 0V${-f.h}`, f.tone(GILT, 0.2), 5) +
          shape(star(f.w / 2, -12, 8), f.tone(GILT, 0.5)),
      });
      const rnd = dice('coins');
      for (let i = 0; i < 26; i++) {
        // `t` is the place across the chest, from -28 to 28. The factor 1 - t * t heaps the coins:
        // up to 20 high in the middle and flat at the sides. The term t * 6 lowers the pile
        // slightly from left to right.
        const t = rnd.range(-1, 1),
          px = cx + t * 28,
          py = cy - 27 + t * 6 - (1 - t * t) * rnd.range(0, 20);
        out += ellipse(px, py, 6, 4.4, lit(GILT, s.on ? rnd.range(0.2, 0.95) : -0.2), {
          stroke: lit(GILT, -0.6),
          'stroke-width': 0.9,
        });
      }
      // the pointer on its top
      out +=
        shape('M-38 -274Q-22 -288 -6 -274L-22 -239Z', art.linear([lit('#e0455a', 0.5), lit('#e0455a', -0.3)]), {
          stroke: lit('#e0455a', -0.8),
          'stroke-width': 1.8,
          'stroke-linejoin': 'round',
        }) + ellipse(-22, -270, 5, 5, lit(GILT, 0.7));
      // The pointer's tip is at -239, 87 above the wheel's centre, just inside the disc's radius
      // of 88. The moving disc is laid over this drawing, so a longer pointer would vanish under
      // it.
      return out + (s.on ? art.glow(cx, cy - 36, 48, '#ffe08a', 0.7) : '');
    },
    piece: (art) => wheelDisc(art, 0, 0, true),
  },

  vault: {
    accent: BRASS,
    area: [-180, -290, 360, 370],
    part: { x: -30, y: -72, size: 130, motion: 'turn' },
    draw(s, art) {
      // A band is two strokes over the near half of the round wall: a dark one 3 wider, then a
      // light one raised by 1, so more of the dark edge shows below as a shadow.
      const iron = '#5f6a96',
        band = (r: number, z: number, w: number) =>
          stroke(
            `M${-r} ${s.at(0, 0, z)[1]}A${r} ${r * FLAT} 0 0 0 ${r} ${s.at(0, 0, z)[1]}`,
            lit(GILT, -0.45),
            w + 3,
          ) +
          stroke(
            `M${-r} ${s.at(0, 0, z)[1] - 1}A${r} ${r * FLAT} 0 0 0 ${r} ${s.at(0, 0, z)[1] - 1}`,
            lit(GILT, 0.2),
            w,
          );
      let out = s.dais(0, 0, 0, 134, 2, '#8b86a4', { rise: 9, tread: 14 });
      // Two steps of 9 put the wall at 18, and it ends at 102. The dome begins at 100, and the
      // wide band at 101 covers the joint. Bands come after both, since they would otherwise be
      // painted over.
      out +=
        s.turned(
          0,
          0,
          18,
          [
            [112, 0],
            [108, 12],
            [104, 84],
          ],
          iron,
          { rows: 5 },
        ) +
        s.turned(
          0,
          0,
          100,
          [
            [112, 0],
            [110, 14],
            [96, 44],
            [68, 70],
            [34, 84],
            [14, 88],
          ],
          iron,
          { ribs: 9, soft: true, gloss: 0.28 },
        ) +
        band(112, 101, 8) +
        band(106, 34, 5);
      out +=
        s.turned(
          0,
          0,
          186,
          [
            [20, 0],
            [16, 5],
            [14, 18],
            [20, 22],
          ],
          GILT,
        ) +
        shape(star(0, -198, 20, 4, 0.4), art.linear([lit(GILT, 0.9), lit(GILT, -0.2)]), {
          stroke: lit(GILT, -0.8),
          'stroke-width': 1.4,
        });
      // the round door
      const [x, y] = [-30, -72];
      // The door is centred on the point given in `part`, so the turning wheel lands in its
      // middle. The ring covers 55 to 72 and the plate fills the 55 inside it; keep the three
      // radii in step.
      out +=
        ellipse(x + 8, y + 3, 72, 74, lit(iron, -0.85)) +
        ring(art, x, y, 72, 55, GILT, 8) +
        ellipse(x, y, 55, 55, art.linear([lit('#7f8ab4', 0.4), lit('#4a527e', -0.3)], [0, 0, 1, 1]), {
          stroke: lit(iron, -0.9),
          'stroke-width': 2,
        });
      // Twelve bolts at 63.5, halfway between the ring's edges of 55 and 72. The extra 15 degrees
      // set them off the axes, so the first sits at 45 and none is straight above or beside the
      // wheel.
      for (const a of steps(0, 360, 12).slice(1)) {
        const q = ((a + 15) * Math.PI) / 180;
        out += ellipse(x + 63.5 * Math.cos(q), y + 63.5 * Math.sin(q), 4, 4, lit(GILT, 0.75), {
          stroke: lit(GILT, -0.7),
          'stroke-width': 1,
        });
      }
      // The wheel belongs to the house just while it is locked; in the open look it comes from
      // `piece`, so that the game can turn it without a still copy underneath.
      if (!s.on) out += lockWheel(art, x, y, false);
      // two ravens keep watch
      return (
        out +
        each([-124, 84], (right) => {
          const spot = s.spot(right, -72),
            [a, b] = s.at(...spot);
          return (
            s.turned(
              ...spot,
              0,
              [
                [23, 0],
                [18, 6],
                [18, 30],
                [24, 36],
              ],
              '#a79cae',
            ) + raven(art, a, b - 30, 72, s.on)
          );
        })
      );
    },
    piece: (art) => lockWheel(art, 0, 0, true),
  },

  shops: {
    accent: '#ffb35c',
    area: [-215, -290, 430, 370],
    part: { x: -18, y: -22, size: 330, motion: 'sway' },
    draw(s) {
      let out = s.block(0, 14, 0, 300, 132, 9, '#a394a0');
      // The columns are place, a number that sets the roof's height, tile colour, awning colour
      // and wall height. The roof number counts for 0.16: 92 gives 44 + 14.7 = 58.7.
      const shops = [
        [104, 74, '#3f8f8c', '#3f8f8c', 86],
        [2, 92, '#b8483f', '#c9465a', 62],
        [-102, 70, '#5a68b4', '#4f7fd0', 98],
      ] as const;
      // The shops run from right to left in the list, and the order matters: the right wall of a
      // shop is visible, so it has to be drawn over the neighbour on its right.
      for (const [x, roof, tiles, cloth, h] of shops) {
        const w = 94;
        // The middle shop is recognised by its place, x = 2, and gets the pale wall and the roof
        // ridge. Moving it in the list above means changing both comparisons as well.
        out +=
          s.block(x, 34, 9, w, 76, h, x === 2 ? PALE : WALL, {
            front: (f) =>
              s.door(24, 24, 42, f) +
              s.window(64, -12, 34, 30, f) +
              each([26, 68], (a) => s.window(a, -64, 15, 22, { ...f, bars: false })),
            right: (f) => each([22, 54], (a) => s.window(a, -18, 15, 28, f)),
          }) +
          s.roof(x, 34, 9 + h, w, 76, 44 + roof * 0.16, tiles, { over: 8, lift: 6, ridge: x === 2 ? 40 : 0, ribs: 7 });
        // a striped awning over the goods
        const c = (i: number) => [s.at(x - w / 2 + (i * w) / 7, -4, 60), s.at(x - w / 2 + (i * w) / 7, -38, 42)];
        // Seven strips of 94 / 7 = 13.4 each. `c` gives the upper corner on the front wall, at 34
        // - 76 / 2 = -4, and the lower corner 34 further out and 18 lower. Strip `i` needs corner
        // `i + 1`, so the steps end at 6.
        out += each(steps(0, 6, 6), (i) => {
          const [[a, b], [d, e]] = [c(i), c(i + 1)],
            k = i % 2 ? '#f4e4cc' : cloth;
          // The sloping cloth comes first, then the scallop that hangs from its lower edge, from
          // one lower corner to the other and back. Even strips take the shop's colour, so both
          // ends of the awning are coloured.
          return (
            shape(line([a, d, e, b]), lit(k, 0.45), { stroke: lit(k, -0.3), 'stroke-width': 0.6 }) +
            shape(
              `M${b[0]} ${b[1]}L${e[0]} ${e[1]}q${(b[0] - e[0]) * 0.05} 11 ${(b[0] - e[0]) / 2} ${8 + (b[1] - e[1]) / 2}T${b[0]} ${b[1]}Z`,
              lit(k, 0.1),
            )
          );
        });
      }
      // signs: potion, coin, sword
      const sign = (x: number, z: number, body: string) => {
        // A sign hangs at -48, in front of the awning's edge at -38, so it must be drawn after the
        // shops. The body is designed around (0, 0) and has to fit in a disc of radius 15.
        const [a, b] = s.at(x, -48, z);
        return move(
          a,
          b,
          stroke('M0 -19V-12', lit(BRASS, 0), 2) +
            ellipse(0, 0, 15, 15, lit('#5f3f34', 0.1), { stroke: lit(GILT, 0.2), 'stroke-width': 3 }) +
            body,
        );
      };
      out +=
        sign(-122, 84, shape('M-3 -9H3V-3L8 5Q8 10 0 10T-8 5L-3 -3Z', '#ff7a9c')) +
        sign(-20, 82, ellipse(0, 0, 8, 8, '#ffd65c') + ellipse(0, 0, 4, 4, '#c98a2c')) +
        sign(84, 82, shape('M7 -9L9 -7L-1 4L-3 2ZM-6 1L0 7L-2 8L-4 7L-8 10L-10 8L-6 5L-7 3Z', '#dfeaff'));
      // goods on the pavement
      const fruit = (x: number, colour: string) =>
        s.block(x, -70, 9, 30, 20, 13, '#a9744a') +
        each([0, 1, 2, 3, 4], (i) => {
          // The crate stands on the pavement at 9 and is 13 high, so the fruit at 25 peeps over
          // its top at 22. Every other one sits 6 further back, which makes two staggered rows.
          const [a, b] = s.at(x - 10 + i * 5, -70 + (i % 2) * 6, 25);
          return ellipse(a, b, 5.5, 5, lit(colour, 0.35 - i * 0.1), { stroke: lit(colour, -0.7), 'stroke-width': 0.8 });
        });
      out +=
        fruit(-96, '#f0753f') +
        fruit(-58, '#8fcf5a') +
        s.turned(
          118,
          -62,
          9,
          [
            [12, 0],
            [15, 13],
            [12, 27],
          ],
          '#9a6444',
          { rows: 3, soft: true },
        ) +
        s.turned(
          98,
          -74,
          9,
          [
            [10, 0],
            [13, 10],
            [10, 21],
          ],
          '#8a5a44',
          { rows: 3, soft: true },
        );
      return (
        out +
        each([-148, 146], (x) => {
          const [a, b] = s.at(x, -86, 0);
          return (
            stroke(`M${a} ${b}V${b - 112}`, lit('#7a5040', -0.5), 6) +
            stroke(`M${a - 1} ${b}V${b - 112}`, lit('#7a5040', 0.3), 3)
          );
        })
      );
    },
    piece: (art) => {
      // A straight line from (-153, -88) to (101, -21) plus a sag of 80 * t * (1 - t), which is 0
      // at both ends and 20 in the middle. The ends belong at the two posts drawn with the house,
      // so posts, `part` and these numbers depend on each other.
      const rope = (t: number): Point => [-153 + 254 * t, -88 + 67 * t + 80 * t * (1 - t)];
      return (
        stroke(curve(steps(0, 1, 8).map(rope)), '#5f4324', 2.2) +
        each(steps(0.08, 0.92, 6), (t, i) => {
          // Seven lanterns from 0.08 to 0.92 of the rope, clear of the posts. They use the same
          // `rope` function as the line itself, so they stay on it if the sag changes; the three
          // colours repeat in order.
          const [x, y] = rope(t),
            c = ['#ff8a5c', '#ffd65c', '#ff7a9c'][i % 3];
          return (
            art.glow(x, y + 14, 34, c, 0.75) +
            stroke(`M${x} ${y}v4M${x} ${y + 25}v7`, '#8a5a2c', 1.8) +
            ellipse(x, y + 14, 11, 11.5, art.radial(['#fff6d0', c, mix(c, '#b8322c', 0.5)], 0.45, 0.45, 0.7), {
              stroke: mix(c, '#7a1f2c', 0.6),
              'stroke-width': 1.2,
            })
          );
        })
      );
    },
  },

  museum: {
    accent: camps.wind,
    area: [-210, -330, 420, 410],
    part: { x: 0, y: -152, size: 130, motion: 'glow' },
    draw(s, art) {
      // Spreads three windows over whatever wall it is given: at a width of 86 they sit at 14.3,
      // 43 and 71.7. It measures by `f.w`, so the same painter serves walls of different widths.
      const wall = '#d9c2ae',
        roof = '#3f7f86',
        panes: Painter = (f) => times(3, (i) => s.window((f.w * (i + 0.5)) / 3, -20, 17, 40, f));
      let out = s.block(0, 0, 0, 310, 168, 10, '#a99cae') + s.block(0, 0, 10, 286, 146, 9, '#b3a4b0');
      // Wings first, as the round hall in the middle has to overlap both. The left wing gets no
      // windows on its right wall because the hall stands in front of it; the right wing shows
      // that wall.
      out +=
        s.block(-92, 16, 19, 86, 96, 70, wall, { front: panes }) +
        s.roof(-92, 16, 89, 86, 96, 34, roof, { over: 9, lift: 5, ridge: 0 });
      out +=
        s.block(92, 16, 19, 86, 96, 70, wall, { front: panes, right: panes }) +
        s.roof(92, 16, 89, 86, 96, 34, roof, { over: 9, lift: 5, ridge: 0 });
      out += s.turned(
        0,
        8,
        19,
        [
          [70, 0],
          [68, 6],
          [68, 96],
          [76, 100],
          [76, 108],
        ],
        wall,
        { ribs: 7 },
      );
      const [x, y] = s.at(0, 8, 127),
        glass = s.on
          ? art.radial(
              [
                [0, '#f6ffe9'],
                [0.45, '#9fe8cf'],
                [1, '#2f7f9c'],
              ],
              0.42,
              0.62,
              0.72,
            )
          : art.linear(['#3b4a72', '#2b3158']);
      // The glass rests on the hall's top, at 19 + 108 = 127. Its outline closes with the near
      // half of an ellipse instead of a straight line, so the foot bulges towards the player like
      // the round wall below it.
      out += shape(
        `M${x - 68} ${y}C${x - 70} ${y - 58} ${x - 34} ${y - 88} ${x} ${y - 90}C${x + 34} ${y - 88} ${x + 70} ${y - 58} ${x + 68} ${y}A68 ${68 * FLAT} 0 0 1 ${x - 68} ${y}Z`,
        glass,
        { stroke: '#1f4a66', 'stroke-width': 2 },
      );
      // The locked fossil goes in between glass and ribs, so the ribs cross in front of it. In the
      // open look it is the moving piece and is laid over the whole house.
      if (!s.on) out += ammonite(art, x, y - 32, 30, false);
      // `k` is the rib's place across the dome, from -1 to 1; beyond that the root has no real
      // value. The foot lies on the near edge of the ellipse: k = -0.62 gives 42 to the left and
      // 0.78 of the full bulge. All ribs meet at the top.
      const rib = (k: number) =>
        `M${x + 68 * k} ${y + 68 * FLAT * Math.sqrt(1 - k * k)}C${x + 70 * k} ${y - 50} ${x + 30 * k} ${y - 88} ${x} ${y - 90}`;
      out +=
        stroke(each([-0.98, -0.62, -0.2, 0.26, 0.68, 0.98], rib), lit(GILT, s.on ? 0.1 : -0.5), 3.4) +
        stroke(`M${x - 66} ${y - 26}Q${x} ${y + 8} ${x + 66} ${y - 26}`, lit(GILT, s.on ? 0 : -0.5), 2.6) +
        stroke(`M${x - 57} ${y - 48}Q${x - 40} ${y - 62} ${x - 22} ${y - 70}`, fade('#ffffff', s.on ? 0.8 : 0.15), 5);
      out += s.turned(
        0,
        8,
        224,
        [
          [10, 0],
          [12, 6],
          [5, 12],
          [2, 30],
        ],
        GILT,
      );
      // the portico
      out +=
        s.block(0, -66, 19, 92, 34, 62, '#d9c2ae', { front: (f) => s.door(46, 34, 50, f) }) +
        each([-40, -20, 20, 40], (px) => s.column(px, -88, 19, 6, 62, PALE)) +
        s.gable(0, -66, 81, 92, 44, 34, '#3f7f86', {
          wall: PALE,
          // The star is placed from the middle of the gable's front. The gable itself rests at 81,
          // the top of the porch block and of its columns, which all start at 19 and are 62 high.
          paint: (f) => shape(star(0, -12, 11, 5, 0.5), f.tone(GILT, 0.4)),
        });
      const urn = (px: number) =>
        s.turned(
          px,
          -92,
          0,
          [
            [16, 0],
            [13, 4],
            [13, 22],
            [16, 26],
          ],
          '#b3a4b0',
        ) +
        s.turned(
          px,
          -92,
          26,
          [
            [6, 0],
            [14, 12],
            [16, 24],
            [8, 36],
            [7, 42],
            [11, 46],
          ],
          '#c9744a',
          { rows: 4, soft: true },
        );
      return out + urn(-112) + urn(112);
    },
    piece: (art) => ammonite(art, 0, 6, 33, true),
  },

  realms: {
    accent: camps.chaos,
    area: [-190, -350, 380, 560],
    part: { x: 0, y: -150, size: 256, motion: 'pulse' },
    draw(s, art) {
      const rnd = dice('islet'),
        stone = '#8a7fb4',
        rock = '#5d5790';
      // the islet hangs in the air
      const under: Point[] = [
        [-146, 0],
        [-118, 44],
        [-84, 62],
        [-70, 112],
        [-34, 128],
        [-8, 190],
        [22, 136],
        [52, 118],
        [74, 70],
        [116, 46],
        [146, 0],
      ];
      let out = shape(line(under), art.linear([lit(rock, 0.2), lit(rock, -0.4), fade(lit(rock, -0.6), 0.9)]), {
        stroke: lit(rock, -0.8),
        'stroke-width': 1.6,
        'stroke-linejoin': 'round',
      });
      // Two facets give the rock its volume, lighter at the left and darker at the right. They
      // repeat the outer points of `under`, five on each side, so a change to the outline has to
      // be made here too.
      out +=
        shape(
          line([
            [-146, 0],
            [-118, 44],
            [-84, 62],
            [-70, 112],
            [-34, 128],
            [-46, 70],
            [-20, 40],
            [-60, 20],
          ]),
          fade(lit(rock, 0.6), 0.75),
        ) +
        shape(
          line([
            [22, 136],
            [52, 118],
            [74, 70],
            [116, 46],
            [146, 0],
            [70, 30],
            [40, 70],
          ]),
          fade(lit(rock, -0.7), 0.6),
        );
      // The grass ellipse is 148 wide on each side and the rock 146, so it covers the rock's
      // straight upper edge. It has to come after the rock and before whatever stands on it.
      out +=
        ellipse(0, 0, 148, 148 * FLAT, art.linear([lit('#3d7470', 0.3), lit('#3d7470', -0.3)], [0, 0, 1, 0.5]), {
          stroke: lit('#3d7470', -0.7),
          'stroke-width': 1.6,
        }) + s.dais(0, 0, 0, 112, 2, '#9a8fb8', { rise: 8, tread: 18 });
      if (s.on) out += art.glow(0, -150, 185, '#e2548f', 0.5);
      // two horns that hold the rift
      const horn = (k: number) => {
        // One horn for `k` = 1, its mirror image for -1. `outer` climbs from foot to tip and
        // `inner` comes back down, so joined in this order they go once around; reversing either
        // list would make the outline cross itself.
        const outer: Point[] = [
            [k * 96, -6],
            [k * 126, -90],
            [k * 112, -190],
            [k * 50, -286],
            [k * 12, -312],
          ],
          inner: Point[] = [
            [k * 40, -262],
            [k * 78, -180],
            [k * 84, -96],
            [k * 48, -6],
          ];
        // The curve is left open and closed by a plain `Z`, which gives a straight cut across the
        // foot from 48 to 96. The stone sockets drawn after the horns hide that cut.
        return (
          shape(
            `${curve([...outer, ...inner])}Z`,
            art.linear(k < 0 ? [lit(stone, 0.75), lit(stone, 0)] : [lit(stone, 0.1), lit(stone, -0.6)], [0, 0, 1, 0.2]),
            { stroke: lit(stone, -0.85), 'stroke-width': 1.8, 'stroke-linejoin': 'round' },
          ) +
          each(
            [
              [100, -60],
              [104, -112],
              [97, -164],
              [78, -212],
            ],
            ([x, y]) => shape(star(k * x, y, 10, 4, 0.36), s.on ? '#ffb3d4' : '#4f4a7c'),
          )
        );
      };
      out +=
        horn(1) +
        horn(-1) +
        each([-74, 74], (x) =>
          s.turned(
            ...s.spot(x, -12),
            14,
            [
              [36, 0],
              [32, 7],
              [31, 20],
              [34, 25],
            ],
            '#9a8fb8',
          ),
        );
      // The closed rift: a dark slit between the horns while the place is locked. The open rift
      // comes from `piece`, centred on the same (0, -150) as the glow behind the horns.
      if (!s.on) out += shape('M0 -282C52 -200 52 -96 0 -26C-52 -96 -52 -200 0 -282Z', '#2a2750');
      // Loose stones with seven uneven corners. Each corner coordinate is stretched by 0.8 to
      // 1.15, so a radius of 15 varies from 12 to 17.25 across. All of them draw from one `rnd`,
      // so adding a stone in the middle reshapes those after it.
      for (const [x, y, r] of [
        [-150, -208, 15],
        [152, -232, 18],
        [-166, -128, 9],
        [166, -150, 10],
        [120, -300, 10],
      ])
        out += shape(
          line(
            steps(0, 6.283, 7)
              .slice(1)
              .map((a) => [
                x + r * Math.cos(a) * rnd.range(0.8, 1.15),
                y + r * 0.85 * Math.sin(a) * rnd.range(0.8, 1.15),
              ]),
          ),
          art.linear([lit(stone, 0.5), lit(stone, -0.6)], [0, 0, 1, 1]),
          { stroke: lit(stone, -0.85), 'stroke-width': 1.3, 'stroke-linejoin': 'round' },
        );
      return out;
    },
    piece: (art) => {
      // An eye shape with points at the top and bottom, scaled about (0, 0). At 0.92 its upper
      // point is 123 from the middle, close to the 128 that half the piece's size allows; the 0.7
      // version forms the bright core.
      const rnd = dice('rift'),
        lens = (k: number) =>
          `M0 ${-134 * k}C${62 * k} ${-56 * k} ${62 * k} ${56 * k} 0 ${120 * k}C${-62 * k} ${56 * k} ${-62 * k} ${-56 * k} 0 ${-134 * k}Z`;
      return (
        art.glow(0, -4, 112, '#ff7ab8', 0.55) +
        shape(lens(0.92), art.linear(['#ffd0ec', '#e2548f', '#6a3fd0', '#58c8f0']), {
          stroke: '#ffe6f4',
          'stroke-width': 2.5,
        }) +
        shape(
          lens(0.7),
          art.radial(
            [
              [0, '#ffffff'],
              [0.3, '#ffb3dc'],
              [0.7, '#7a3fc8'],
              [1, '#31206e'],
            ],
            0.5,
            0.5,
            0.6,
          ),
        ) +
        times(18, () => {
          // The height is drawn first because it limits the width: in the middle a spark may be 30
          // to either side, at -80 just 6. This keeps the sparks within the narrowing ends of the
          // rift.
          const y = rnd.range(-80, 74),
            x = rnd.range(-1, 1) * (30 - Math.abs(y) * 0.3);
          return shape(star(x, y, rnd.range(2, 6), 4, 0.22), '#fff6ff');
        })
      );
    },
  },
} satisfies Record<string, Building>;

/* ---------- pieces that also stand still while a building is locked ---------- */

function wheelDisc(art: Art, x: number, y: number, on: boolean) {
  // Eight colours for eight wedges. The angle of an eighth turn is fixed below, so a longer list
  // would paint over the first wedge and a shorter one leave a gap. `tone` dulls a colour when the
  // wheel is locked.
  const colours = ['#e0554f', '#f2b04a', '#4f9fe0', '#7a5fd0', '#4fb88a', '#f2b04a', '#e06a9c', '#4f7fd0'],
    tone = (k: string) => (on ? k : lit(k, -0.5));
  return move(
    x,
    y,
    each(colours, (c, i) => {
      // Angles grow clockwise, as y points down. Wedge 0 goes from (88, 0) to (62.2, 62.2), and
      // `m` is its middle at 22.5 degrees, where the star sits at radius 62 and is turned to point
      // along it.
      const p = (a: number): Point => [88 * Math.cos(a), 88 * Math.sin(a)],
        a = (i * Math.PI) / 4,
        [x0, y0] = p(a),
        [x1, y1] = p(a + Math.PI / 4),
        m = a + Math.PI / 8;
      return (
        shape(
          `M0 0L${x0} ${y0}A88 88 0 0 1 ${x1} ${y1}Z`,
          on
            ? art.radial([
                [0, lit(c, 0.5)],
                [1, c],
              ])
            : tone(c),
          { stroke: tone('#fff0c8'), 'stroke-width': 2.6 },
        ) +
        shape(
          star(
            62 * Math.cos(m),
            62 * Math.sin(m),
            i % 2 ? 11 : 14,
            i % 2 ? 4 : 5,
            i % 2 ? 0.36 : 0.48,
            (m * 180) / Math.PI,
          ),
          tone('#fff6dc'),
        )
      );
    }) +
      ellipse(0, 0, 23, 23, art.linear([lit(GILT, on ? 0.8 : -0.2), lit(GILT, -0.4)], [0, 0, 1, 1]), {
        stroke: lit(GILT, -0.8),
        'stroke-width': 1.6,
      }) +
      shape(star(0, 0, 16, 5, 0.48), tone('#fffbe6')),
  );
}

function lockWheel(art: Art, x: number, y: number, on: boolean) {
  const metal = art.linear([lit(GILT, on ? 0.75 : 0), lit(GILT, -0.35)], [0, 0, 1, 1]),
    edge = { stroke: lit(GILT, -0.8), 'stroke-width': 1.6 };
  // Everything is drawn around (0, 0) and then moved, which lets `rotate` swing the six spokes
  // about the hub. They reach from 7 to 47; hand ring, hub and keyhole follow so that they cover
  // the inner ends.
  return move(
    x,
    y,
    (on ? art.glow(0, 0, 64, '#ffd98a', 0.5) : '') +
      each(steps(0, 360, 6).slice(1), (a) =>
        rect(-5, -47, 10, 40, metal, {
          rx: 4,
          stroke: lit(GILT, -0.8),
          'stroke-width': 1.4,
          transform: `rotate(${a})`,
        }),
      ) +
      ring(art, 0, 0, 36, 27, GILT, 0) +
      ellipse(0, 0, 20, 20, metal, edge) +
      shape('M0 -11A7 7 0 0 1 4 1.500L7 12H-7L-4 1.500A7 7 0 0 1 0 -11Z', on ? '#fff6c8' : '#2b2a4a', {
        stroke: '#6a4320',
        'stroke-width': 1.4,
      }),
  );
}

function ammonite(art: Art, x: number, y: number, r: number, on: boolean) {
  // A spiral of 61 points. The angle grows by 15.2, about 2.4 turns, and the radius as t to the
  // power 1.15, which widens the gaps outwards: halfway it is 0.47 r. It ends at 1.05 r, inside
  // the shell's 1.1 r.
  const turn = steps(0, 1, 60).map((t): Point => {
    const a = t * 15.2 + 0.6,
      k = r * 1.05 * t ** 1.15;
    return [x + k * Math.cos(a), y + k * Math.sin(a)];
  });
  return (
    (on ? art.glow(x, y, r * 1.9, '#fff0b8', 0.85) : '') +
    ellipse(x, y, r * 1.12, r * 1.1, on ? art.radial(['#ffe9b0', '#e8a850', '#a8603a'], 0.4, 0.35, 0.8) : '#3b3f66', {
      stroke: on ? '#7a3f2c' : '#262a4c',
      'stroke-width': 1.8,
    }) +
    stroke(curve(turn), on ? '#7a3f2c' : '#262a4c', 2.6)
  );
}

/** The bird of the city, in bronze. */
function raven(art: Art, x: number, y: number, h: number, on: boolean) {
  // The same kind of body fractions as in `guardian`: right of the middle and up from the feet, in
  // units of `h`. The outline starts at the beak, so the bird looks left.
  const p = (a: number, b: number): Point => [x + a * h, y - b * h],
    c = '#4a4f86';
  // The eye is drawn after the body, at 0.1 left and 0.83 up, matching the head in the outline.
  // When open it is larger, light and glowing; the body itself does not change.
  return (
    shape(
      curve(
        [
          p(-0.42, 0.86),
          p(-0.2, 0.95),
          p(0.02, 0.9),
          p(0.12, 0.7),
          p(0.28, 0.42),
          p(0.4, 0),
          p(0.22, 0.1),
          p(0.08, 0.02),
          p(-0.1, 0.04),
          p(-0.2, 0.3),
          p(-0.14, 0.58),
          p(-0.2, 0.76),
        ],
        true,
      ),
      art.linear([lit(c, 0.55), lit(c, -0.1), lit(c, -0.6)], [0, 0, 1, 0.5]),
      { stroke: lit(c, -0.9), 'stroke-width': 1.5, 'stroke-linejoin': 'round' },
    ) +
    stroke(curve([p(0.02, 0.66), p(0.1, 0.4), p(0.26, 0.12)]), fade(lit(c, 0.7), 0.6), 1.8) +
    ellipse(x - h * 0.1, y - h * 0.83, on ? 3.4 : 2.4, on ? 3.4 : 2.4, on ? '#ffd98a' : '#262a4c') +
    (on ? art.glow(x - h * 0.1, y - h * 0.83, 11, '#ffd98a', 0.9) : '')
  );
}

/* ---------- pictures ---------- */

/** A building; `on: false` is its locked look, `part: false` leaves out the moving piece. */
export function building(id: keyof typeof BUILDINGS, { on = true, part = true } = {}): string {
  // Typing the entry as `Building` gives `draw` and `piece` one common signature, whichever
  // building was asked for. The table itself keeps its exact keys through `satisfies`, so `id` is
  // checked against the real names.
  const { accent, area, part: at, draw, piece }: Building = BUILDINGS[id];
  const art = new Art(`${id}-${on ? 'on' : 'off'}`);
  const [x, y, w, h] = area;
  // The edge light is put on the house alone, before the piece is added, so the piece keeps its
  // own look wherever it is moved. An open house has its accent colour in that light, a locked one
  // a dull blue.
  const house = group(draw(new Site(art, { on }), art), {
    filter: art.edges([
      [-2.2, 1.5, on ? accent : '#6a74a8', 0.6],
      [2.2, 1.5, '#fff0c8', 0.55],
    ]),
  });
  // The piece is added after the house and so lies in front of it. A locked building ignores
  // `part` and never gets one, which is why several `draw` functions paint a still version when
  // `s.on` is false. The haze goes over the finished group.
  const whole = on
    ? house + (part ? move(at.x, at.y, piece(art)) : '')
    : group(house, { filter: air(art, '#2b3158', 0.5) });
  // `x` and `y` are the negative left and top of the area, so that (0, 0) stays at the centre of
  // the ground. The palace covers -230 to 230 across and -390 to 90 down.
  return art.svg(w, h, whole, x, y);
}

/** The moving piece alone, its middle in the middle of the picture. */
export function buildingPart(id: keyof typeof BUILDINGS): string {
  const art = new Art(`${id}-part`),
    {
      part: { size },
      piece,
    } = BUILDINGS[id];
  // A square around (0, 0): a size of 130 runs from -65 to 65. Placed with its middle on `part.x`
  // and `part.y`, it fits a house drawn with `part: false`. What a piece draws beyond half its
  // size falls outside this picture.
  return art.svg(size, size, piece(art), -size / 2, -size / 2);
}
