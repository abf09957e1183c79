// Turns a flat one-colour shape of the icon set (512 × 512) into a painted object.
import type { Point } from '../figures/figure.ts';
import { type Easel, type Material, mix, poly, tonesOf } from './paint.ts';

const f = (n: number) => +n.toFixed(1);
/** How many numbers belong to a letter of a path. */
const sizes: Record<string, number> = { L: 2, T: 2, Q: 4, S: 4, C: 6, H: 1, V: 1, M: 2, A: 7 };

// The two flags of an arc may stand without a space between them.
const flags = /((?:[-+.\d]+[\s,]+){3})([01])[\s,]*([01])[\s,]*/g;

type Edges = [left: number, top: number, right: number, bottom: number];

/** Splits a path into closed pieces with absolute coordinates, and measures it. */
function pieces(d: string) {
  const parts: string[] = [];
  const box: Edges = [1e9, 1e9, -1e9, -1e9];
  let cur = '';
  let x = 0;
  let y = 0;
  let sx = 0;
  let sy = 0;
  const close = () => {
    if (cur) parts.push(`${cur}Z`);
    cur = '';
  };
  for (const [, letter, rest] of d.matchAll(/([a-zA-Z])([^a-zA-Z]*)/g)) {
    let c = letter.toUpperCase();
    const near = letter !== c;
    if (c === 'Z') {
      close();
      x = sx;
      y = sy;
      continue;
    }
    const n =
      (c === 'A' ? rest.replace(flags, '$1$2 $3 ') : rest).match(/[-+]?(?:\d+\.?\d*|\.\d+)/g)?.map(Number) ?? [];
    for (let i = 0; i < n.length; i += sizes[c]) {
      const a = n.slice(i, i + sizes[c]);
      const ox = near ? x : 0;
      const oy = near ? y : 0;
      if (c === 'M') {
        close();
        x = sx = a[0] + ox;
        y = sy = a[1] + oy;
        cur = `M${f(x)} ${f(y)}`;
        c = 'L';
      } else {
        cur ||= `M${f(x)} ${f(y)}`;
        if (c === 'H') {
          x = a[0] + ox;
          cur += `H${f(x)}`;
        } else if (c === 'V') {
          y = a[0] + oy;
          cur += `V${f(y)}`;
        } else {
          const curve = c === 'A' ? a.slice(0, 5) : a.slice(0, -2).map((v, k) => f(v + (k % 2 ? oy : ox)));
          x = a.at(-2)! + ox;
          y = a.at(-1)! + oy;
          cur += c + [...curve, f(x), f(y)].join(' ');
        }
      }
      box[0] = Math.min(box[0], x);
      box[1] = Math.min(box[1], y);
      box[2] = Math.max(box[2], x);
      box[3] = Math.max(box[3], y);
    }
  }
  close();
  return { parts, box };
}

const fitted = ([l, t, r, b]: Edges, x: number, y: number, size: number) => {
  const k = size / Math.max(r - l, b - t);
  return { k, place: `translate(${f(x - ((l + r) / 2) * k)} ${f(y - ((t + b) / 2) * k)}) scale(${k.toFixed(4)})` };
};

/** A shape as a mark on something else: one path, `size` wide or high, centred on (x, y). */
export const emblem = (d: string, x: number, y: number, size: number) =>
  `<path transform="${fitted(pieces(d).box, x, y, size).place}" d="${d}"/>`;

const sides: Record<string, Point> = {
  n: [0, -1],
  ne: [1, -1],
  e: [1, 0],
  se: [1, 1],
  s: [0, 1],
  sw: [-1, 1],
  w: [-1, 0],
  nw: [-1, -1],
};

/** The part of the picture that lies towards a side: "sw45" is the lower left 45 %. */
function part(side: string) {
  const [, name, percent] = side.match(/([a-z]+)(\d+)/)!;
  const [dx, dy] = sides[name];
  const l = Math.hypot(dx, dy);
  const from = ((49 * (Math.abs(dx) + Math.abs(dy))) / l) * (1 - Number(percent) / 50);
  const u = [dx / l, dy / l];
  const v = [-u[1], u[0]];
  return poly(
    [
      [from, -99],
      [99, -99],
      [99, 99],
      [from, 99],
    ].map(([a, b]): Point => [f(54 + a * u[0] + b * v[0]), f(54 + a * u[1] + b * v[1])]),
  );
}

/** What a shape is made of. * stands for the row's own colour. */
export interface Alloy {
  material: Material;
  /** What shows through its gaps, if it isn't the deep tone of the material. */
  inlay?: string;
  /** Another material and the side where it begins, such as "wood:sw45". */
  second?: string;
}

interface Casting extends Alloy {
  own?: string;
  size?: number;
  /** These replace what the material would give. */
  fill?: string;
  gap?: string;
  depth?: number;
}

/** Casts a shape in materials. */
export function cast(p: Easel, d: string, { material, inlay, second, own = '', size = 100, ...light }: Casting) {
  const { parts, box } = pieces(d);
  const { k, place } = fitted(box, 54, 54, size);
  const is = (m: Material) => (m === '*' ? own : m);
  const hull = `<g transform="${place}">${parts.map((s) => `<path d="${s}"/>`).join('')}</g>`;
  const shape = `<path transform="${place}" d="${d}"/>`;
  const depth = light.depth ?? (parts.length < 3 ? 5 : parts.length < 8 ? 3.6 : 2.6);
  const coat = (m: Material) => {
    if (light.fill) return p.solid(m, shape, { depth, line: 0.3, fill: light.fill });
    if (typeof m === 'string' && /^(steel|iron|gold|silver|copper)$/.test(m))
      return p.metal(m, shape, { depth, line: 0.5 });
    const t = tonesOf(m);
    const fill =
      m === 'blaze'
        ? p.ball([0.5, 0.78, 0.8], t[0], t[1], t[2], t[3])
        : p.ball(
            [0.28, 0.2, 0.95],
            [0, mix(t[0], t[1], 0.55)],
            [0.3, mix(t[1], t[2], 0.45)],
            [0.62, t[2]],
            [1, mix(t[2], t[3], 0.85)],
          );
    return p.solid(m, shape, { depth, line: 0.5, fill });
  };
  const t = tonesOf(is(material));
  const gap = inlay && tonesOf(is(inlay));
  return (
    `<g fill="${light.gap ?? t[4]}" stroke="${t[4]}" stroke-width="${f(4.6 / k)}" stroke-linejoin="round">${hull}</g>` +
    (gap ? `<g fill="${p.blend('slant', gap[1], gap[2], gap[3])}">${hull}</g>` : '') +
    coat(is(material)) +
    (second ? p.clip('second', part(second.split(':')[1]), coat(is(second.split(':')[0]))) : '')
  );
}
