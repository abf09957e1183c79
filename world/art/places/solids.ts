// Houses as solids. A Site is a small space with the ground's centre as its origin: x to the right,
// y away from the viewer, z up. It is seen from slightly above and lit by the evening sun from the upper left.
import type { Point } from '../figures/figure.ts';
import {
  type Art,
  curve,
  each,
  ellipse,
  fade,
  GOLD,
  group,
  line,
  lit,
  mix,
  shape,
  steps,
  stroke,
  trace,
  type Way,
} from './art.ts';

const TILT = (27 * Math.PI) / 180;
export const FLAT = Math.sin(TILT); // how much a circle on the ground is squeezed
const TALL = Math.cos(TILT);
const FRAME = '#e8cfa0';
const WOOD = '#7a4a34';
const SUN = [-0.66, -0.44, 0.61]; // right, away, up

/** A colour as it is seen in the light of a face, lighter or darker by `more`. */
type Tone = (colour: string, more?: number) => string;

/** A face of a solid, for whoever paints on it. */
interface Face {
  w: number;
  h: number;
  tone: Tone;
}
export type Painter = (face: Face) => string;

export class Site {
  readonly art: Art;
  /** Whether the lights burn. */
  readonly on: boolean;
  private readonly cos: number;
  private readonly sin: number;

  /** `turn` in degrees: below 0 the front looks to the left, into the sun. */
  constructor(art: Art, { turn = -30, on = true } = {}) {
    this.art = art;
    this.on = on;
    this.cos = Math.cos((turn * Math.PI) / 180);
    this.sin = Math.sin((turn * Math.PI) / 180);
  }

  at(x: number, y: number, z = 0): Point {
    return [x * this.cos - y * this.sin, -(x * this.sin + y * this.cos) * FLAT - z * TALL];
  }

  /** The ground point that lies so far to the right of the centre, and so far away, as the player sees it. */
  spot(right: number, away: number): Point {
    return [right * this.cos + away * this.sin, away * this.cos - right * this.sin];
  }

  /** How much sun a face takes whose normal is given, from -1 to 1. */
  private sunOn(nx: number, ny: number, nz = 0) {
    const k = (nx * this.cos - ny * this.sin) * SUN[0] + (nx * this.sin + ny * this.cos) * SUN[1] + nz * SUN[2];
    return k > 0.1 ? k * 0.95 - 0.1 : k * 1.1 - 0.3;
  }

  /** An upright wall from one ground point to another, its outside to the right of the way. `draw` paints on it, upwards from (0, 0). */
  private wall([x0, y0]: Point, [x1, y1]: Point, z: number, h: number, colour: string, draw?: Painter) {
    const long = Math.hypot(x1 - x0, y1 - y0),
      a = this.at(x0, y0, z),
      b = this.at(x1, y1, z);
    if (b[0] <= a[0]) return '';
    const k = this.sunOn((y1 - y0) / long, -(x1 - x0) / long);
    const transform = `matrix(${[(b[0] - a[0]) / long, (b[1] - a[1]) / long, 0, TALL, ...a].join(' ')})`;
    const fill = this.art.linear([
      [0, lit(colour, k - 0.55)],
      [0.22, lit(colour, k)],
      [0.7, lit(colour, k + 0.05)],
      [1, lit(colour, k - 0.3)],
    ]);
    const tone: Tone = (c, more = 0) => lit(c, k * 0.85 + more);
    const face = shape(`M0 0H${long}V${-h}H0Z`, fill, {
      stroke: lit(colour, k - 0.75),
      'stroke-width': 1.4,
      'stroke-linejoin': 'round',
    });
    return group(face + (draw ? draw({ w: long, h, tone }) : ''), { transform });
  }

  /** A block with its footprint's centre at (x, y); `top` is a colour of its own. */
  block(
    x: number,
    y: number,
    z: number,
    w: number,
    d: number,
    h: number,
    colour: string,
    paint: { front?: Painter; left?: Painter; right?: Painter; top?: string } = {},
  ): string {
    const [l, r, f, b] = [x - w / 2, x + w / 2, y - d / 2, y + d / 2];
    const top = [this.at(l, f, z + h), this.at(r, f, z + h), this.at(r, b, z + h), this.at(l, b, z + h)];
    return (
      this.wall([l, b], [l, f], z, h, colour, paint.left) +
      this.wall([r, f], [r, b], z, h, colour, paint.right) +
      this.wall([l, f], [r, f], z, h, colour, paint.front) +
      shape(line(top), lit(paint.top ?? colour, 0.5), {
        stroke: lit(colour, -0.2),
        'stroke-width': 1.2,
        'stroke-linejoin': 'round',
      })
    );
  }

  /** A body of rotation: `profile` lists [radius, height] from the bottom up. `rows` draws rings of tiles or courses on it. */
  turned(
    x: number,
    y: number,
    z: number,
    profile: Way,
    colour: string,
    { rows = 0, ribs = 0, gloss = 0, soft = false } = {},
  ): string {
    if (soft) profile = trace(profile, 4);
    const [cx, cy] = this.at(x, y, z);
    const left: Point[] = [];
    const right: Point[] = [];
    const last = profile.length - 1;
    profile.forEach(([r, h], i) => {
      const [r0, h0] = profile[Math.max(0, i - 1)],
        [r1, h1] = profile[Math.min(last, i + 1)];
      const slope = Math.max(-1, Math.min(1, ((-(r1 - r0) / Math.max(0.01, h1 - h0)) * FLAT) / TALL));
      const side = r * Math.sqrt(1 - slope * slope),
        py = cy - r * slope * FLAT - h * TALL;
      left.push([cx - side, py]);
      right.unshift([cx + side, py]);
    });
    const [rb] = profile[0],
      [rt, ht] = profile[last],
      wide = Math.max(...profile.map((p) => p[0]));
    const d = `M${cx + rb} ${cy}A${rb} ${rb * FLAT} 0 0 1 ${cx - rb} ${cy}${line([...left, ...right]).replace('M', 'L')}`;
    const round = this.art.linear(
      [
        [0, lit(colour, 0.3)],
        [0.2, lit(colour, 0.85)],
        [0.45, lit(colour, 0.3)],
        [0.75, lit(colour, -0.5)],
        [0.93, lit(colour, -0.62)],
        [1, lit(colour, -0.3)],
      ],
      [cx - wide, 0, cx + wide, 0],
      true,
    );
    let out = shape(d, round, { stroke: lit(colour, -0.8), 'stroke-width': 1.4, 'stroke-linejoin': 'round' });
    const ring = (t: number) => {
      // a point of the profile at a share of its height
      const h = ht * t,
        i = Math.max(
          1,
          profile.findIndex((p) => p[1] >= h - 0.001),
        ),
        [r0, h0] = profile[i - 1],
        [r1, h1] = profile[i];
      return [r0 + (r1 - r0) * Math.min(1, Math.max(0, h - h0) / Math.max(0.01, h1 - h0)), h];
    };
    for (let i = 1; i < rows; i++) {
      const [r, h] = ring(i / rows),
        py = cy - h * TALL;
      out += stroke(
        `M${cx - r * 0.97} ${py}A${r} ${r * FLAT} 0 0 0 ${cx + r * 0.97} ${py}`,
        fade(lit(colour, -0.9), 0.35),
        1.1,
      );
    }
    for (let i = 0; i < ribs; i++) {
      const a = (Math.PI * (i + 0.5)) / ribs;
      out += stroke(
        curve(
          steps(0, 1, 6).map((t) => {
            const [r, h] = ring(t);
            return [cx - r * Math.cos(a), cy + r * FLAT * Math.sin(a) - h * TALL];
          }),
        ),
        fade(lit(colour, -0.9), 0.4),
        1.2,
      );
    }
    if (gloss)
      out += ellipse(cx - wide * 0.42, cy - ht * 0.62 * TALL, wide * 0.13, ht * 0.2, fade('#fff6dc', gloss), {
        transform: `rotate(14 ${cx - wide * 0.42} ${cy - ht * 0.62 * TALL})`,
      });
    if (rt > 1)
      out += ellipse(cx, cy - ht * TALL, rt, rt * FLAT, lit(colour, 0.42), {
        stroke: lit(colour, -0.3),
        'stroke-width': 1,
      });
    return out;
  }

  /** A curved hip roof with lifted corners over a block; `ridge` is the length of its ridge, 0 makes a tent. */
  roof(
    x: number,
    y: number,
    z: number,
    w: number,
    d: number,
    h: number,
    colour: string,
    { over = 12, lift = 7, ridge = Math.max(0, w - d), ribs = 9 } = {},
  ) {
    const W = w / 2 + over,
      D = d / 2 + over;
    // s runs along the eave from -1 to 1, t from the eave to the ridge
    const point = (side: number, s: number, t: number) => {
      const up = h * t ** 1.7 + lift * Math.abs(s) ** 3 * (1 - t) ** 2;
      const a = W + (ridge / 2 - W) * t,
        b = D * (1 - t),
        [px, py] = [
          [s * a, -b],
          [a, s * b],
          [-s * a, b],
          [-a, -s * b],
        ][side];
      return this.at(x + px, y + py, z + up);
    };
    const faces = [0, 1, 2, 3]
      .map((side) => ({
        side,
        normal: [
          [0, -1],
          [1, 0],
          [0, 1],
          [-1, 0],
        ][side],
      }))
      .map((f) => ({ ...f, depth: f.normal[0] * this.sin + f.normal[1] * this.cos }))
      .sort((a, b) => b.depth - a.depth);
    let out = '';
    for (const { side, normal, depth } of faces) {
      const k = this.sunOn(normal[0] * 0.72, normal[1] * 0.72, 0.69),
        eave = steps(-1, 1, 12).map((s) => point(side, s, 0));
      const up = steps(0, 1, 8).map((t) => point(side, 1, t)),
        down = steps(1, 0, 8).map((t) => point(side, -1, t));
      const fill = this.art.linear([lit(colour, k + 0.12), lit(colour, k - 0.12), lit(colour, k - 0.3)]);
      out += shape(line([...eave, ...up, ...down]), fill, {
        stroke: lit(colour, -0.85),
        'stroke-width': 1.3,
        'stroke-linejoin': 'round',
      });
      if (depth > 0) continue;
      for (const s of steps(-1, 1, ribs + 1).slice(1, -1))
        out += stroke(curve(steps(0, 0.97, 5).map((t) => point(side, s, t))), fade(lit(colour, k - 0.85), 0.5), 1.3);
      for (const t of [0.22, 0.45, 0.7])
        out += stroke(curve(steps(-1, 1, 8).map((s) => point(side, s, t))), fade(lit(colour, k - 0.8), 0.25), 1);
      out +=
        stroke(curve(eave), lit(GOLD, k - 0.45), 4.2) +
        stroke(curve(eave.map(([px, py]) => [px, py - 1])), lit(GOLD, k + 0.25), 1.8);
    }
    out += each([0, 1, 3], (side) => stroke(curve(steps(0, 1, 8).map((t) => point(side, 1, t))), lit(GOLD, 0.15), 2.6)); // the hips
    const [a, b] = [this.at(x - ridge / 2, y, z + h), this.at(x + ridge / 2, y, z + h)];
    if (ridge > 2)
      out +=
        stroke(line([a, b], false), lit(GOLD, -0.3), 5) +
        stroke(
          line(
            [
              [a[0], a[1] - 1.2],
              [b[0], b[1] - 1.2],
            ],
            false,
          ),
          lit(GOLD, 0.4),
          2.2,
        );
    return out;
  }

  /** A roof with a gable to the front; `paint` draws on the gable, upwards from the middle of its foot. */
  gable(
    x: number,
    y: number,
    z: number,
    w: number,
    d: number,
    h: number,
    colour: string,
    { wall = '#c9b0a0', paint }: { wall?: string; paint?: Painter } = {},
  ): string {
    const over = 8;
    const W = w / 2 + over,
      f = y - d / 2 - over,
      b = y + d / 2 + over;
    const [fl, fr, ft, bl, br, bt] = [
      this.at(x - W, f, z),
      this.at(x + W, f, z),
      this.at(x, f, z + h),
      this.at(x - W, b, z),
      this.at(x + W, b, z),
      this.at(x, b, z + h),
    ];
    const slope = Math.hypot(W, h),
      left = this.sunOn(-h / slope, 0, W / slope),
      right = this.sunOn(h / slope, 0, W / slope),
      front = this.sunOn(0, -1);
    const tiles = (a: Point, b: Point, c: Point, e: Point, k: number) =>
      shape(line([a, b, c, e]), this.art.linear([lit(colour, k + 0.1), lit(colour, k - 0.25)]), {
        stroke: lit(colour, k - 0.8),
        'stroke-width': 1.3,
        'stroke-linejoin': 'round',
      }) +
      each(steps(0, 1, 9).slice(1, -1), (t) =>
        stroke(
          line(
            [
              [a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t],
              [e[0] + (c[0] - e[0]) * t, e[1] + (c[1] - e[1]) * t],
            ],
            false,
          ),
          fade(lit(colour, k - 0.8), 0.45),
          1.3,
        ),
      );
    const middle = [(fl[0] + fr[0]) / 2, (fl[1] + fr[1]) / 2];
    const transform = `matrix(${[(fr[0] - fl[0]) / (2 * W), (fr[1] - fl[1]) / (2 * W), 0, TALL, ...middle].join(' ')})`;
    const tone: Tone = (c, more = 0) => lit(c, front * 0.85 + more);
    return (
      tiles(fl, bl, bt, ft, left) +
      tiles(fr, br, bt, ft, right) +
      group(
        shape(`M${-W} 0L0 ${-h}L${W} 0Z`, tone(wall, -0.1), { stroke: tone(wall, -0.7), 'stroke-width': 1.2 }) +
          (paint ? paint({ w: 2 * W, h, tone }) : ''),
        { transform },
      ) +
      stroke(line([fl, ft, fr], false), lit(GOLD, -0.3), 6) +
      stroke(
        line(
          [fl, ft, fr].map(([a, b]) => [a, b - 1.5]),
          false,
        ),
        lit(GOLD, 0.45),
        2.6,
      ) +
      stroke(line([ft, bt], false), lit(GOLD, 0.1), 3.4)
    );
  }

  /** A column with a base and a capital. */
  column(x: number, y: number, z: number, r: number, h: number, colour: string): string {
    return this.turned(
      x,
      y,
      z,
      [
        [r * 1.35, 0],
        [r * 1.35, 5],
        [r, 8],
        [r * 0.86, h - 9],
        [r * 1.3, h - 5],
        [r * 1.3, h],
      ],
      colour,
      { ribs: 3 },
    );
  }

  /** Round steps, wider below. */
  dais(
    x: number,
    y: number,
    z: number,
    r: number,
    count: number,
    colour: string,
    { rise = 9, tread = 14 } = {},
  ): string {
    return each(steps(0, count - 1, Math.max(1, count - 1)).slice(0, count), (i) =>
      this.turned(
        x,
        y,
        z + i * rise,
        [
          [r - i * tread, 0],
          [r - i * tread, rise],
        ],
        colour,
      ),
    );
  }

  /* ---------- parts of walls, painted in a wall's own measure ---------- */

  /** A window with a round head, standing on y; warm while the lights burn. */
  window(x: number, y: number, w: number, h: number, { tone, bars = true }: { tone: Tone; bars?: boolean }): string {
    const arch = (m: number) =>
      `M${x - w / 2 - m} ${y + m}V${y - h + w / 2}A${w / 2 + m} ${w / 2 + m} 0 0 1 ${x + w / 2 + m} ${y - h + w / 2}V${y + m}Z`;
    const pane = this.on
      ? this.art.linear([mix('#ffcf70', '#ff9a4a', 0.35), '#ffcf70', '#fff1c4'])
      : this.art.linear(['#2b3052', '#3b4470']);
    return (
      shape(arch(3), tone(FRAME), { stroke: tone(FRAME, -0.7), 'stroke-width': 1 }) +
      shape(arch(0), pane) +
      (bars
        ? stroke(`M${x} ${y}V${y - h}M${x - w / 2} ${y - h * 0.48}H${x + w / 2}`, this.on ? '#a5602c' : '#1d2138', 1.6)
        : '')
    );
  }

  door(x: number, w: number, h: number, { tone }: { tone: Tone }): string {
    const arch = (m: number) =>
      `M${x - w / 2 - m} 0V${-h + w / 2}A${w / 2 + m} ${w / 2 + m} 0 0 1 ${x + w / 2 + m} ${-h + w / 2}V0Z`;
    return (
      shape(arch(5), tone(FRAME), { stroke: tone(FRAME, -0.7), 'stroke-width': 1.2 }) +
      shape(
        arch(0),
        this.on ? this.art.linear([mix('#ffb95a', '#c4502a', 0.4), '#ffb95a', '#fff0c0']) : tone(WOOD, -0.5),
      ) +
      group(
        shape(`M${x - w / 2} 0V${-h + w * 0.4}L${x - w / 6} ${-h + w * 0.36}V0Z`, tone(WOOD, -0.3)) +
          shape(`M${x + w / 2} 0V${-h + w * 0.4}L${x + w / 6} ${-h + w * 0.36}V0Z`, tone(WOOD, -0.5)),
      )
    );
  }
}
