// Gems and crystals: facets that are as light as they look towards the lamp.
import type { Point } from '../figures/figure.ts';
import { at, type Easel, mix, poly, type Tones, tint, turned } from './paint.ts';

const f = (n: number) => +n.toFixed(2);

/** Points at equal angles around the origin. */
export const ring = (n: number, r: number, turn: number) =>
  Array.from({ length: n }, (_, i) => at(0, 0, r, turn + (i * 360) / n));

const points = (text: string) => text.split(', ').map((point) => point.split(' ').map(Number) as Point);

export type Cut = 'round' | 'square' | 'drop' | 'hexagon' | 'leaf' | 'shield';

/** Their outlines, around the origin. */
export const cuts: Record<Cut, Point[]> = {
  round: ring(8, 44, 22.5),
  square: points('-22 -42, 22 -42, 38 -26, 38 26, 22 42, -22 42, -38 26, -38 -26'),
  drop: points('0 -50, 17 -24, 31 0, 32 20, 19 38, 0 44, -19 38, -32 20, -31 0, -17 -24'),
  hexagon: ring(6, 46, -90),
  leaf: points('0 -50, 20 -30, 30 0, 20 30, 0 50, -20 30, -30 0, -20 -30'),
  shield: points('-30 -38, 0 -44, 30 -38, 44 -18, 26 22, 0 46, -26 22, -44 -18'),
};

/** How light a facet is that looks towards (x, y): 1 towards the lamp, -1 away from it. */
const lit = (x: number, y: number) => (-x * 0.5 - y * 0.86) / (Math.hypot(x, y) || 1);
/** The tone of a facet that is so light. */
export const shadeOf = (t: Tones, l: number) =>
  l > 0
    ? mix(t[2], l > 0.6 ? t[0] : t[1], Math.min(1, l * (l > 0.6 ? 0.75 : 1.1)))
    : mix(t[2], t[3], Math.min(1, -l * 1.15));

/** A cut stone: a ring of facets around a table in which the back of the stone glitters. */
export function stone(p: Easel, outline: Point[], colour: string, { x = 54, y = 54, size = 1 } = {}) {
  const t = tint(colour);
  const n = outline.length;
  const place = (q: Point, k: number): Point => [f(x + q[0] * k * size), f(y + q[1] * k * size)];
  const mid = (a: Point, b: Point): Point => [f((a[0] + b[0]) / 2), f((a[1] + b[1]) / 2)];
  const outer = outline.map((q) => place(q, 1));
  const inner = outline.map((q) => place(q, 0.58));
  let facets = '';
  let back = '';
  for (let i = 0; i < n; i++) {
    const j = (i + 1) % n;
    const m = mid(outer[i], outer[j]);
    const k = mid(inner[i], inner[j]);
    const l = lit(m[0] - x, m[1] - y);
    facets += p.flat(shadeOf(t, l), poly([outer[i], outer[j], inner[j], inner[i]]));
    facets += p.flat(shadeOf(t, l * 0.5 + 0.3), poly([m, inner[j], inner[i]]));
    back +=
      p.flat(shadeOf(t, -l * 0.9 + (i % 2 ? 0.25 : -0.25)), poly([[x, y], inner[i], k])) +
      p.flat(shadeOf(t, -l * 0.9 + (i % 2 ? -0.3 : 0.2)), poly([[x, y], k, inner[j]]));
  }
  return (
    p.solid(colour, poly(outer), { depth: 2, line: 2.2 * Math.max(0.6, size) }) +
    facets +
    back +
    p.flat(p.blend('slant', [0, t[0], 0.75], [0.5, t[1], 0.1], [1, t[3], 0.25]), poly(inner)) +
    p.line(t[0], 0.5 + size, poly(inner), 0.8) +
    p.line(t[3], 0.5 + size * 0.5, poly(outer), 0.5)
  );
}

/** A grown crystal: three long faces and a point. */
export function prism(p: Easel, x: number, y: number, w: number, h: number, deg: number, colour: string) {
  const t = tint(colour);
  const tip = w * 0.95;
  const r = (d: string) => turned(deg, d, x, y);
  const all = poly([
    [x - w / 2, y],
    [x - w / 2, y - h + tip],
    [x - w * 0.08, y - h],
    [x + w / 2, y - h + tip * 1.15],
    [x + w / 2, y],
    [x, y + w * 0.2],
  ]);
  const a: Point = [x - w * 0.14, y - h + tip * 1.3];
  const b: Point = [x - w * 0.14, y + w * 0.14];
  const top: Point = [x - w * 0.08, y - h];
  return (
    p.solid(colour, r(all), { depth: 1.5, line: 2 }) +
    p.flat(t[1], r(poly([[x - w / 2, y], [x - w / 2, y - h + tip], a, b]))) +
    `<g fill="${p.blend('down', t[2], t[3])}">${r(poly([a, [x + w / 2, y - h + tip * 1.15], [x + w / 2, y], [x, y + w * 0.2], b]))}</g>` +
    p.flat(t[0], r(poly([top, a, [x - w / 2, y - h + tip]]))) +
    p.flat(mix(t[1], t[2], 0.5), r(poly([top, a, [x + w / 2, y - h + tip * 1.15]]))) +
    p.line('#fff', 0.9, r(`M${a.join(' ')}L${b.join(' ')}`), 0.6)
  );
}
