// The drawing kit of the places: colour, chance, SVG definitions and curves.

import { hex, rgb } from '../colours.ts';
import type { Point } from '../figures/figure.ts';
import type { Grade } from './place.ts';

/* ---------- colour ---------- */

export const GOLD = '#dec580',
  BRASS = '#b98a43';

/** A colour as the eye sees it: its lightness, and where it lies from green to red and from blue to yellow. */
type Lab = [lightness: number, green: number, blue: number];

const toLinear = (c: number) => (c > 0.04045 ? ((c + 0.055) / 1.055) ** 2.4 : c / 12.92);
const fromLinear = (c: number) => (c > 0.0031308 ? 1.055 * c ** (1 / 2.4) - 0.055 : 12.92 * c);

function toLab(colour: string): Lab {
  const [r, g, b] = rgb(colour).map((v) => toLinear(v / 255));
  const l = Math.cbrt(0.4122 * r + 0.5363 * g + 0.0514 * b);
  const m = Math.cbrt(0.2119 * r + 0.6807 * g + 0.1074 * b);
  const s = Math.cbrt(0.0883 * r + 0.2817 * g + 0.63 * b);
  return [
    0.2105 * l + 0.7936 * m - 0.0041 * s,
    1.978 * l - 2.4286 * m + 0.4506 * s,
    0.0259 * l + 0.7828 * m - 0.8087 * s,
  ];
}

function fromLab([L, a, b]: Lab) {
  const l = (L + 0.3963 * a + 0.2158 * b) ** 3,
    m = (L - 0.1056 * a - 0.0639 * b) ** 3,
    s = (L - 0.0895 * a - 1.2915 * b) ** 3;
  const light = [
    4.0767 * l - 3.3077 * m + 0.231 * s,
    -1.2684 * l + 2.6098 * m - 0.3413 * s,
    -0.0042 * l - 0.7034 * m + 1.7076 * s,
  ];
  return hex(light.map((c) => 255 * fromLinear(Math.max(0, c))));
}

/** A colour between two, mixed as the eye sees it. */
export function mix(from: string, to: string, t: number): string {
  const end = toLab(to);
  return fromLab(toLab(from).map((v, i) => v + (end[i] - v) * t) as Lab);
}

/** The colour with an opacity from 0 to 1. */
export const fade = (colour: string, opacity: number) =>
  colour.slice(0, 7) +
  Math.round(255 * Math.min(1, Math.max(0, opacity)))
    .toString(16)
    .padStart(2, '0');

/** A material in the light of dusk: 1 is full evening sun, 0 its own colour, -1 deep shadow. */
export function lit(colour: string, k = 0): string {
  const [L, a, b] = toLab(colour);
  if (k >= 0) {
    k = Math.min(1, k);
    return fromLab([L + (1 - L) * k * 0.42, a * (1 - k * 0.08) + k * 0.012, b * (1 - k * 0.12) + k * 0.034]);
  }
  k = Math.min(1, -k);
  return fromLab([L * (1 - k * 0.58) + k * 0.03, a * (1 - k * 0.45) + k * 0.012, b * (1 - k * 0.5) - k * 0.052]);
}

/* ---------- chance ---------- */

export interface Dice {
  /** From 0 to 1. */
  next(): number;
  range(from: number, to: number): number;
  /** A whole number; both ends are thrown too. */
  int(from: number, to: number): number;
  pick<T>(list: readonly T[]): T;
  chance(p: number): boolean;
}

/** A seeded generator: the same seed always throws the same. */
export function dice(seed: string | number): Dice {
  let state = 2166136261;
  for (const sign of String(seed)) state = Math.imul(state ^ sign.charCodeAt(0), 16777619);
  const next = () => {
    state = (state + 0x6d2b79f5) | 0;
    let t = Math.imul(state ^ (state >>> 15), 1 | state);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };
  return {
    next,
    range: (from, to) => from + (to - from) * next(),
    int: (from, to) => Math.floor(from + (to - from + 1) * next()),
    pick: (list) => list[Math.floor(next() * list.length)],
    chance: (p) => next() < p,
  };
}

/* ---------- curves ---------- */

/** Points along a path. */
export type Way = readonly Readonly<Point>[];

const short = (v: number) => +v.toFixed(1);

/** A path through points with straight edges. */
export const line = (points: Way, closed = true) =>
  `M${points.map(([x, y]) => `${short(x)} ${short(y)}`).join('L')}${closed ? 'Z' : ''}`;

/** A soft path through points. */
export function curve(points: Way, closed = false): string {
  const at = (i: number) =>
    closed ? points[(i + points.length) % points.length] : points[Math.min(points.length - 1, Math.max(0, i))];
  let d = `M${short(points[0][0])} ${short(points[0][1])}`;
  for (let i = 0; i < points.length - (closed ? 0 : 1); i++) {
    const [a, b, c, e] = [at(i - 1), at(i), at(i + 1), at(i + 2)];
    d += `C${short(b[0] + (c[0] - a[0]) / 6)} ${short(b[1] + (c[1] - a[1]) / 6)} ${short(c[0] - (e[0] - b[0]) / 6)} ${short(c[1] - (e[1] - b[1]) / 6)} ${short(c[0])} ${short(c[1])}`;
  }
  return d + (closed ? 'Z' : '');
}

/** Many points along the soft path through a few. */
export function trace(points: Way, each = 8): Point[] {
  const at = (i: number) => points[Math.min(points.length - 1, Math.max(0, i))];
  const out: Point[] = [];
  for (let i = 0; i < points.length - 1; i++) {
    const [a, b, c, e] = [at(i - 1), at(i), at(i + 1), at(i + 2)],
      count = Math.max(1, Math.round(Math.hypot(c[0] - b[0], c[1] - b[1]) / each));
    for (let s = 0; s < count; s++) {
      const t = s / count;
      const between = (k: 0 | 1) =>
        0.5 *
        (2 * b[k] +
          (c[k] - a[k]) * t +
          (2 * a[k] - 5 * b[k] + 4 * c[k] - e[k]) * t * t +
          (3 * b[k] - a[k] - 3 * c[k] + e[k]) * t ** 3);
      out.push([between(0), between(1)]);
    }
  }
  const [x, y] = at(points.length);
  return [...out, [x, y]];
}

/** Numbers from a to b in steps, both ends included. */
export const steps = (from: number, to: number, count: number) =>
  Array.from({ length: count + 1 }, (_, i) => from + ((to - from) * i) / count);

/** Draws something for every entry of a list. */
export const each = <const Thing>(list: readonly Thing[], draw: (thing: Thing, i: number) => string) =>
  list.map(draw).join('');

/** Draws something so many times. */
export const times = (count: number, draw: (i: number) => string) =>
  each(
    Array.from({ length: count }, (_, i) => i),
    draw,
  );

/* ---------- a picture ---------- */

/** Of a gradient: a colour, or where it stands, from 0 to 1, as well. Mere colours are spread evenly. */
type Stop = string | readonly [place: number, colour: string];

/** Collects the gradients, filters and clips of one picture under ids that no other picture has. */
export class Art {
  private readonly name: string;
  /** Names by what they stand for. */
  private readonly defs = new Map<string, string>();

  constructor(name: string) {
    this.name = name.replace(/[^a-zA-Z0-9]+/g, '-');
  }

  private define(markup: string) {
    if (!this.defs.has(markup)) this.defs.set(markup, `${this.name}-${this.defs.size}`);
    return `url(#${this.defs.get(markup)})`;
  }

  private stops(colours: readonly Stop[]) {
    return colours
      .map((c, i): Exclude<Stop, string> => (typeof c === 'string' ? [i / (colours.length - 1), c] : c))
      .map(
        ([at, colour]) =>
          `<stop offset="${+at.toFixed(3)}" stop-color="${colour.slice(0, 7)}"${colour.length > 7 ? ` stop-opacity="${+(parseInt(colour.slice(7), 16) / 255).toFixed(3)}"` : ''}/>`,
      )
      .join('');
  }

  /** Gradient from top to bottom; `to` = [x1, y1, x2, y2] turns it, in parts of the shape, or in pixels when `pixels`. */
  linear(
    colours: readonly Stop[],
    to: [x1: number, y1: number, x2: number, y2: number] = [0, 0, 0, 1],
    pixels = false,
  ): string {
    return this.define(
      `<linearGradient id="@" x1="${short(to[0] * 100) / 100}" y1="${short(to[1] * 100) / 100}" x2="${short(to[2] * 100) / 100}" y2="${short(to[3] * 100) / 100}"${pixels ? ' gradientUnits="userSpaceOnUse"' : ''}>${this.stops(colours)}</linearGradient>`,
    );
  }

  radial(colours: readonly Stop[], cx = 0.5, cy = 0.5, r = 0.5): string {
    return this.define(`<radialGradient id="@" cx="${cx}" cy="${cy}" r="${r}">${this.stops(colours)}</radialGradient>`);
  }

  /** `room` is how far it may reach around what is drawn, as a share of that: all of it takes time to paint. */
  blur(size: number, room = 0.5): string {
    const area = `x="${short(-100 * room)}%" y="${short(-100 * room)}%" width="${short(100 + 200 * room)}%" height="${short(100 + 200 * room)}%"`;
    return this.define(
      `<filter id="@" ${area} color-interpolation-filters="sRGB"><feGaussianBlur stdDeviation="${short(size)}"/></filter>`,
    );
  }

  filter(body: string, area = 'x="-10%" y="-10%" width="120%" height="120%"') {
    return this.define(`<filter id="@" ${area} color-interpolation-filters="sRGB">${body}</filter>`);
  }

  /** Turns the colours of what is drawn: red, green and blue each times `scale`, plus `shift`. */
  grade([r, g, b]: Grade, [r0, g0, b0]: Grade = [0, 0, 0], area?: string): string {
    return this.filter(
      `<feColorMatrix type="matrix" values="${r} 0 0 0 ${r0} 0 ${g} 0 0 ${g0} 0 0 ${b} 0 ${b0} 0 0 0 1 0"/>`,
      area,
    );
  }

  /** Thin lights along the edges of what is drawn: [dx, dy, colour, strength] each, pointing away from the lit side. */
  edges(lights: [dx: number, dy: number, colour: string, strength: number][]): string {
    const draw = ([dx, dy, colour, strength]: (typeof lights)[number], i: number) =>
      `<feOffset in="SourceAlpha" dx="${dx}" dy="${dy}" result="o${i}"/><feComposite in="SourceAlpha" in2="o${i}" operator="out"/>` +
      `<feGaussianBlur stdDeviation="0.7" result="e${i}"/><feFlood flood-color="${colour}" flood-opacity="${strength}"/>` +
      `<feComposite in2="e${i}" operator="in"/><feComposite in2="SourceAlpha" operator="in" result="light${i}"/>`;
    return this.filter(
      `${each(lights, draw)}<feMerge><feMergeNode in="SourceGraphic"/>${each(lights, (_, i) => `<feMergeNode in="light${i}"/>`)}</feMerge>`,
    );
  }

  clip(shape: string): string {
    return this.define(`<clipPath id="@">${shape}</clipPath>`);
  }

  mask(shape: string): string {
    return this.define(`<mask id="@">${shape}</mask>`);
  }

  /** A soft light: strongest in the middle, gone at the edge. */
  glow(x: number, y: number, rx: number, colour: string, strength = 0.8, ry = rx): string {
    const fill = this.radial([
      [0, fade(colour, strength)],
      [0.25, fade(colour, strength * 0.55)],
      [0.6, fade(colour, strength * 0.15)],
      [1, fade(colour, 0)],
    ]);
    return `<ellipse cx="${short(x)}" cy="${short(y)}" rx="${short(rx)}" ry="${short(ry)}" fill="${fill}"/>`;
  }

  /** The definitions, to be placed before the body that uses them. */
  toDefs(): string {
    return `<defs>${[...this.defs].map(([markup, id]) => markup.replace('id="@"', `id="${id}"`)).join('')}</defs>`;
  }

  svg(width: number, height: number, body: string, x = 0, y = 0): string {
    return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${short(x)} ${short(y)} ${width} ${height}">${this.toDefs()}${body}</svg>`;
  }
}

/** The other attributes of an element; one without a value is left out. */
export type Attributes = Record<string, string | number | null | undefined>;

// Numbers may come as they are computed: a path keeps one decimal, other attributes three.
const tidy = (text: string | number, digits: number) =>
  String(text).replace(/-?\d+\.\d{2,}/g, (v) => String(+(+v).toFixed(digits)));
const attributes = (options: Attributes) =>
  Object.entries(options)
    .map(([key, value]) => (value == null ? '' : ` ${key}="${tidy(value, 3)}"`))
    .join('');

export const shape = (d: string, fill: string, options: Attributes = {}) =>
  `<path d="${tidy(d, 1)}" fill="${fill}"${attributes(options)}/>`;
export const stroke = (d: string, colour: string, width = 1.5, options: Attributes = {}) =>
  `<path d="${tidy(d, 1)}" fill="none"${attributes({ stroke: colour, 'stroke-width': width, 'stroke-linecap': 'round', 'stroke-linejoin': 'round', ...options })}/>`;
export const ellipse = (x: number, y: number, rx: number, ry: number, fill: string, options: Attributes = {}) =>
  `<ellipse cx="${short(x)}" cy="${short(y)}" rx="${short(rx)}" ry="${short(ry)}" fill="${fill}"${attributes(options)}/>`;
export const rect = (x: number, y: number, width: number, height: number, fill: string, options: Attributes = {}) =>
  `<rect x="${short(x)}" y="${short(y)}" width="${short(width)}" height="${short(height)}" fill="${fill}"${attributes(options)}/>`;
export const group = (body: string, options: Attributes = {}) => `<g${attributes(options)}>${body}</g>`;
export const move = (x: number, y: number, body: string, scale = 1) =>
  `<g transform="translate(${short(x)} ${short(y)})${scale === 1 ? '' : ` scale(${short(scale * 100) / 100})`}">${body}</g>`;
