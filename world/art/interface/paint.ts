// Light, colour and shape for everything that the interface kit draws.
// One lantern hangs in the upper left: whatever is drawn with `form` is lit by it,
// so that a coin, a sword and a mail envelope look like things from the same city.

import { hex, mix, type Rgb, rgb } from '../colours.ts';

export { mix };

export const palette = { ink: '#14172b', glow: '#ffe7a8', gold: '#dec580', parchment: '#ecdcb9' };

// ---- colour ------------------------------------------------------------------------------

const clamp = (v: number, low = 0, high = 1) => Math.min(high, Math.max(low, v));

type Hsl = [hue: number, saturation: number, lightness: number];

function toHsl(colour: string): Hsl {
  const [r, g, b] = rgb(colour).map((v) => v / 255) as Rgb;
  const max = Math.max(r, g, b);
  const range = max - Math.min(r, g, b);
  const l = max - range / 2;
  if (!range) return [0, 0, l];
  const h = max === r ? (g - b) / range + 6 : max === g ? (b - r) / range + 2 : (r - g) / range + 4;
  return [(h % 6) * 60, range / (1 - Math.abs(2 * l - 1)), l];
}

function fromHsl([h, s, l]: Hsl) {
  const channel = (n: number) => {
    const k = (n + h / 30) % 12;
    return l - s * Math.min(l, 1 - l) * Math.max(-1, Math.min(k - 3, 9 - k, 1));
  };
  return hex([channel(0), channel(8), channel(4)].map((v) => v * 255));
}

const turnHue = (h: number, to: number, t: number) => (h + (((to - h + 540) % 360) - 180) * t + 360) % 360;

/** The colour as evening shadow shows it: darker, richer and a little towards indigo. */
export function dusk(colour: string, t: number) {
  const [h, s, l] = toHsl(colour);
  if (s < 0.09) return mix(colour, '#252a52', t * 0.85);
  const dark = l * (1 - 0.78 * t);
  const room = (v: number) => 1 - Math.abs(2 * v - 1); // how much colour a lightness can hold
  const richness = Math.max(s * room(l) * (dark / l) ** 0.6 * (1 + 0.5 * t), 0.16 * t);
  return fromHsl([turnHue(h, 250, 0.14 * t), clamp(richness / room(dark), 0, 0.92), dark]);
}

/** The colour as the lantern shows it: lighter and a little towards gold. */
export function lit(colour: string, t: number) {
  const [h, s, l] = toHsl(colour);
  const grey = s < 0.09;
  return fromHsl([grey ? 44 : turnHue(h, 46, 0.18 * t), grey ? 0.5 * t : s, l + (0.97 - l) * 0.8 * t]);
}

// ---- definitions -------------------------------------------------------------------------
// Gradients, clips and filters are named after their own content, so two pictures in one
// document can only ever share a name when they share the thing. `svg` adds those in use.

const shelf = new Map<string, string>();

function define(tag: string, attributes: string, content: string) {
  const text = `${tag} ${attributes} ${content}`;
  let hash = 2166136261;
  for (let i = 0; i < text.length; i++) hash = Math.imul(hash ^ text.charCodeAt(i), 16777619);
  const id = `c${(hash >>> 0).toString(36)}${text.length.toString(36)}`;
  shelf.set(id, `<${tag} id="${id}" ${attributes}>${content}</${tag}>`);
  return `url(#${id})`;
}

/** Stops are colours spread evenly, or [place, colour, opacity]. */
type Stop = string | readonly [at: number, colour: string, opacity?: number];

function stops(list: readonly Stop[]) {
  const each = list.map((stop, i) => {
    const [at, colour, alpha = 1] = typeof stop === 'string' ? [i / (list.length - 1), stop] : stop;
    return `<stop offset="${num(at)}" stop-color="${colour}" stop-opacity="${alpha}"/>`;
  });
  return each.join('');
}

export const down = (...list: Stop[]) => define('linearGradient', 'x1="0" y1="0" x2="0" y2="1"', stops(list));
export const across = (...list: Stop[]) => define('linearGradient', 'x1="0" y1="0" x2="1" y2="0"', stops(list));
export const slant = (...list: Stop[]) => define('linearGradient', 'x1="0.15" y1="0" x2="0.8" y2="1"', stops(list));
export const round = (cx: number, cy: number, r: number, ...list: Stop[]) =>
  define('radialGradient', `cx="${cx}" cy="${cy}" r="${r}"`, stops(list));
export const clip = (d: string) => define('clipPath', '', `<path d="${d}"/>`);

/** A filter out of the twenty numbers of a colour matrix. */
export const tint = (matrix: string) =>
  define('filter', 'color-interpolation-filters="sRGB"', `<feColorMatrix values="${matrix}"/>`);

/** A whole picture out of its content, with the definitions that it uses. */
export function svg(width: number, height: number, content: string) {
  const used = new Map<string, string>();
  const collect = (text: string) => {
    for (const [, id] of text.matchAll(/url\(#(\w+)\)/g)) {
      const definition = shelf.get(id!);
      if (used.has(id!) || !definition) continue; // a picture within this one brings its own
      used.set(id!, definition);
      collect(definition);
    }
  };
  collect(content);
  const size = `width="${width}" height="${height}" viewBox="0 0 ${width} ${height}"`;
  return `<svg xmlns="http://www.w3.org/2000/svg" ${size}><defs>${[...used.values()].join('')}</defs>${content}</svg>`;
}

// ---- shapes: paths of absolute points, so that `place` can move and turn them ------------

export const num = (v: number) => String(Math.round(v * 100) / 100);
const at = (x: number, y: number) => `${num(x)} ${num(y)}`;
const curve = (...points: Point[]) => `C${points.map(([x, y]) => at(x, y)).join(' ')}`;

type Point = [x: number, y: number];

/** Points as a list, or as text: 'x y, x y, x y'. A third number is a radius or a width. */
type Points = string | readonly (readonly [x: number, y: number, more?: number])[];

const read = (points: Points) =>
  typeof points === 'string'
    ? points.split(',').map((point) => point.trim().split(' ').map(Number) as [number, number, number?])
    : points;

/** The point `length` pixels from one point towards another, at most half-way. */
function towards(
  [x, y]: readonly [number, number, number?],
  [u, v]: readonly [number, number, number?],
  length: number,
) {
  const whole = Math.hypot(u - x, v - y) || 1;
  const t = Math.min(length / whole, 0.5);
  return at(x + (u - x) * t, y + (v - y) * t);
}

/** A closed shape through corners 'x y radius'; corners without a radius take `r`. */
export function poly(corners: Points, r = 3) {
  const points = read(corners);
  const turns = points.map((p, i) => {
    const before = points.at(i - 1)!;
    const after = points[(i + 1) % points.length];
    return `${towards(p, before, p[2] ?? r)}Q${at(p[0], p[1])} ${towards(p, after, p[2] ?? r)}`;
  });
  return `M${turns.join('L')}Z`;
}

/** A lozenge about a point. */
export const diamond = (x: number, y: number, wide: number, high = wide, r = 2) =>
  poly(`${x} ${y - high}, ${x + wide} ${y}, ${x} ${y + high}, ${x - wide} ${y}`, r);

export function oval(x: number, y: number, rx: number, ry = rx) {
  const u = rx * 0.5523;
  const v = ry * 0.5523;
  return [
    `M${at(x + rx, y)}`,
    curve([x + rx, y + v], [x + u, y + ry], [x, y + ry]),
    curve([x - u, y + ry], [x - rx, y + v], [x - rx, y]),
    curve([x - rx, y - v], [x - u, y - ry], [x, y - ry]),
    curve([x + u, y - ry], [x + rx, y - v], [x + rx, y]),
    'Z',
  ].join('');
}

/** A rectangle whose corners are quarter circles; `bite` moves their curve inwards. */
function rectangle(x: number, y: number, w: number, h: number, r: number, bite: boolean) {
  const right = x + w;
  const foot = y + h;
  const k = bite ? r : r * 0.4477;
  const j = bite ? r * 0.5523 : 0;
  return [
    `M${at(x + r, y)}L${at(right - r, y)}`,
    `${curve([right - k, y + j], [right - j, y + k], [right, y + r])}L${at(right, foot - r)}`,
    `${curve([right - j, foot - k], [right - k, foot - j], [right - r, foot])}L${at(x + r, foot)}`,
    `${curve([x + k, foot - j], [x + j, foot - k], [x, foot - r])}L${at(x, y + r)}`,
    `${curve([x + j, y + k], [x + k, y + j], [x + r, y])}Z`,
  ].join('');
}

/** A plate with round corners. */
export const plate = (x: number, y: number, w: number, h: number, r = 0) =>
  rectangle(x, y, w, h, Math.min(r, w / 2, h / 2), false);
/** A plate with its corners bitten out, like a ticket. */
export const ticket = (x: number, y: number, w: number, h: number, r: number) => rectangle(x, y, w, h, r, true);

export function star(x: number, y: number, outer: number, inner: number, tips = 5, r = 3) {
  const points = Array.from({ length: tips * 2 }, (_, i): [number, number, number] => {
    const angle = (i / tips - 0.5) * Math.PI;
    const reach = i % 2 ? inner : outer;
    return [x + Math.cos(angle) * reach, y + Math.sin(angle) * reach, i % 2 ? r * 0.6 : r];
  });
  return poly(points);
}

/** A smooth way through four values, from the second to the third. */
const between = (a: number, b: number, c: number, d: number, t: number) =>
  b + 0.5 * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * b - a - 3 * c + d)));

/** A brush stroke through points 'x y width': thin at its ends, if their widths say so. */
export function brush(way: Points, steps = 8) {
  const points = read(way) as readonly (readonly [x: number, y: number, width: number])[];
  const last = points.length - 1;
  const line = Array.from({ length: last * steps + 1 }, (_, i) => {
    const from = Math.min(Math.floor(i / steps), last - 1);
    const [a, b, c, d] = [from - 1, from, from + 1, from + 2].map((n) => points[clamp(n, 0, last)]);
    const value = (k: 0 | 1 | 2) => between(a[k], b[k], c[k], d[k], i / steps - from);
    return [value(0), value(1), value(2)] as const;
  });
  const side = (sign: number) =>
    line.map(([x, y, width], i): Point => {
      const [x1, y1] = line[Math.max(0, i - 1)];
      const [x2, y2] = line[Math.min(line.length - 1, i + 1)];
      const out = (sign * width) / 2 / (Math.hypot(x2 - x1, y2 - y1) || 1);
      return [x - (y2 - y1) * out, y + (x2 - x1) * out];
    });
  return poly([...side(1), ...side(-1).reverse()], 2);
}

/** The same shape elsewhere: mirrored, scaled and turned about (50, 50), then moved. The light stays where it is. */
export interface Placement {
  x?: number;
  y?: number;
  scale?: number;
  /** Degrees. */
  turn?: number;
  flip?: boolean;
}

export function place(d: string, { x = 0, y = 0, scale = 1, turn = 0, flip = false }: Placement) {
  const c = Math.cos((turn * Math.PI) / 180) * scale;
  const s = Math.sin((turn * Math.PI) / 180) * scale;
  return d.replace(/(-?[\d.]+) (-?[\d.]+)/g, (_, px, py) => {
    const u = flip ? 50 - Number(px) : Number(px) - 50;
    const v = Number(py) - 50;
    return at(50 + u * c - v * s + x, 50 + u * s + v * c + y);
  });
}

// ---- the lantern's light -----------------------------------------------------------------

/** `depth` is the width of the shaded side, `line` that of the outline, `rim` the colour of the light on the right. */
interface Light {
  depth?: number;
  line?: number;
  shine?: number;
  rim?: string;
  outline?: string;
}

/**
 * A solid thing of one colour: outline in its own dark tone, a shaded side at the lower right,
 * a lit side with a soft gradient, a highlight along the upper left and, where wanted, a rim light
 * on the right. `depth` is the width of the shaded side: small for thin things, negative for hollows.
 */
export function form(
  d: string,
  colour: string,
  { depth = 5, line: edge = 3, shine = 0.6, rim, outline = dusk(colour, 0.72) }: Light = {},
) {
  const moved = (x: number, y: number, markup: string) => `<g transform="translate(${num(x)} ${num(y)})">${markup}</g>`;
  const light = slant(lit(colour, 0.5), colour, dusk(colour, 0.1));
  return [
    edge ? flat(d, outline) + line(d, outline, edge * 2) : '',
    `<g clip-path="${clip(d)}">`,
    flat(d, dusk(colour, 0.34)),
    moved(-depth * 0.6, -depth, flat(d, light)),
    rim ? moved(edge * -0.45, edge * -0.2, line(d, rim, num(edge * 1.2), 0.85)) : '',
    shine ? moved(edge * 0.4, edge * 0.45, line(d, lit(colour, 0.95), num(edge * 0.9), shine)) : '',
    '</g>',
  ].join('');
}

/** A flat accent without an outline: a window, an eye, a shadow. */
export const flat = (d: string, fill: string, opacity: number | string = 1) =>
  `<path d="${d}" fill="${fill}" opacity="${opacity}"/>`;

/** An open line; `d` may be any path. */
export const line = (d: string, colour: string, width: number | string, opacity: number | string = 1) =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" opacity="${opacity}"/>`;
