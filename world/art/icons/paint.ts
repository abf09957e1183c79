// The brushes for items and skills: materials, light and outline. A drawing only says
// which shapes are made of what; everything here makes them look painted.
//
// All pictures are 108 × 108. Light falls from the upper left, a thin rim in the colour of
// the camp lies on the right, and each form is outlined in a deeper tone of its own.

import { camps, hex, mix, rgb } from '../colours.ts';
import type { Point } from '../figures/figure.ts';

export { mix };

/** What a form is painted with. */
export type Tones = [shine: string, light: string, body: string, shade: string, outline: string];

/** One of `materials`, a colour or a camp, or tones of its own. */
export type Material = string | Tones;

/** Of a gradient: a colour, or where it stands, from 0 to 1, and how much of it is seen. */
export type Stop = string | [place: number, colour: string, opacity?: number];

/** How a form is made solid. */
interface SolidLook {
  /** How deep its edges of light and shade reach. */
  depth?: number;
  /** The width of its outline. */
  line?: number;
  /** A colour or a gradient, if it isn't that of its material. */
  fill?: string;
}

// ---- colour

/** More (k > 1) or less (k < 1) colourful. */
export const vivid = (c: string, k: number) => {
  const v = rgb(c);
  const g = v[0] * 0.3 + v[1] * 0.59 + v[2] * 0.11;
  return hex(v.map((x) => g + (x - g) * k));
};

/** A whole material from one colour: lights lean to the lamp's side of the hue, shadows to indigo. */
export function tint(c: string): Tones {
  const [r, g, b] = rgb(c);
  const lamp = r > b * 1.15 ? '#ffdf8a' : g > r ? '#b9fff2' : '#ffc4f4';
  return [
    mix(c, '#ffffff', 0.84),
    vivid(mix(c, lamp, 0.5), 1.15),
    c,
    vivid(mix(c, '#24105e', 0.46), 1.4),
    vivid(mix(c, '#120a38', 0.74), 1.4),
  ];
}

export const materials: Record<string, Tones> = {
  steel: ['#ffffff', '#d9e6f5', '#9fb3d0', '#5c6f9b', '#2b3560'],
  iron: ['#dfe6f2', '#a3adc4', '#6c7794', '#414a6b', '#20264a'],
  gold: ['#fffbd0', '#ffdf7a', '#f3ad2f', '#b8651a', '#5f2c10'],
  silver: ['#ffffff', '#e9edfa', '#b9c1dc', '#7a83ad', '#383f6b'],
  copper: ['#ffe6c9', '#f0ab74', '#c56f3e', '#823a26', '#43191a'],
  leather: ['#f6cf9c', '#cf8e55', '#9c5a33', '#63321f', '#341712'],
  wood: ['#ffdca0', '#d69a57', '#a5672f', '#6b3a1d', '#381a10'],
  paper: ['#fffdf0', '#fbecc8', '#ecd09a', '#bd8b55', '#6b4022'],
  bone: ['#ffffff', '#f5ecd9', '#dcc9a8', '#a18a72', '#54424a'],
  stone: ['#e3e7f0', '#aab2c6', '#7b849f', '#4b5373', '#262b4a'],
  blaze: ['#fff6b0', '#ffc23c', '#f4622a', '#c22338', '#5c0f2a'],
  night: ['#9aa6d6', '#5a669c', '#3a4470', '#262c52', '#12152f'],
};

const lights: Record<string, string> = camps;
/** The five tones of a material: by name, from one colour or the light of a camp, or given as they are. */
export const tonesOf = (m: Material): Tones => (Array.isArray(m) ? m : (materials[m] ?? tint(lights[m] ?? m)));

// ---- chance and shapes

/** Seeded numbers from 0 to 1: the same seed always gives the same row of them. */
export function chance(seed: string | number): () => number {
  let a = 2166136261;
  for (const c of String(seed)) a = Math.imul(a ^ c.charCodeAt(0), 16777619);
  return () => {
    a = (a + 0x6d2b79f5) | 0;
    let t = Math.imul(a ^ (a >>> 15), 1 | a);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };
}

const f = (n: number) => +n.toFixed(2);
export const at = (cx: number, cy: number, r: number, deg: number): Point => [
  f(cx + r * Math.cos((deg * Math.PI) / 180)),
  f(cy + r * Math.sin((deg * Math.PI) / 180)),
];
export const poly = (points: Point[]) => `M${points.map((p) => p.join(' ')).join('L')}Z`;
export const circle = (x: number, y: number, r: number, ry = r) =>
  `M${f(x - r)} ${f(y)}a${r} ${ry} 0 1 0 ${f(2 * r)} 0a${r} ${ry} 0 1 0 ${f(-2 * r)} 0Z`;
export const rect = (x: number, y: number, w: number, h: number, r = 0) => {
  const corner = (dx: number, dy: number) => `a${r} ${r} 0 0 1 ${dx} ${dy}`;
  return `M${x + r} ${y}h${w - 2 * r}${corner(r, r)}v${h - 2 * r}${corner(-r, r)}h${2 * r - w}${corner(-r, -r)}v${2 * r - h}${corner(r, -r)}Z`;
};
export const star = (x: number, y: number, r: number, inner: number, n = 5, turn = -90) =>
  poly(Array.from({ length: 2 * n }, (_, i) => at(x, y, i % 2 ? inner : r, turn + (i * 180) / n)));

/** The four-pointed glint of polished things. */
export const glint = (x: number, y: number, r: number) => {
  const to = (dx: number, dy: number, ex: number, ey: number) =>
    `Q${f(x + dx * r * 0.12)} ${f(y + dy * r * 0.12)} ${f(x + ex * r)} ${f(y + ey * r)}`;
  return `M${f(x)} ${f(y - r)}${to(1, -1, 1, 0)}${to(1, 1, 0, 1)}${to(-1, 1, -1, 0)}${to(-1, -1, 0, -1)}Z`;
};

/** Paths turned about a point; the light stays where it is. */
export const turned = (deg: number, d: string, x = 54, y = 54) =>
  `<path transform="rotate(${deg} ${x} ${y})" fill-rule="evenodd" d="${d}"/>`;

/** A finished part, smaller or larger about the middle of the picture, then moved. */
export const scaled = (k: number, body: string, x = 0, y = 0) =>
  `<g transform="translate(${f(54 - 54 * k + x)} ${f(54 - 54 * k + y)}) scale(${k})">${body}</g>`;

const shapes = (s: string) => (s.startsWith('<') ? s : `<path d="${s}"/>`);

// ---- the easel

/**
 * Collects the gradients and filters of one picture. `id` keeps them apart from those of
 * other pictures in the same document.
 */
export function easel(id: string, rim = '#9fd8ff') {
  const defs = new Map<string, string>();
  const ref = (key: string, make: (name: string) => string) => {
    const name = `${id}-${key.replace(/\W+/g, '_')}`;
    if (!defs.has(name)) defs.set(name, make(name));
    return `url(#${name})`;
  };

  /**
   * Gradients; mere colours are evenly spaced. `blend` runs down, across, on the slant (as the light falls) or back,
   * `ball` spreads from a point.
   */
  const stopList = (stops: Stop[]) =>
    stops
      .map((s, i): Exclude<Stop, string> => (Array.isArray(s) ? s : [f(i / (stops.length - 1)), s]))
      .map(
        ([place, colour, opacity = 1]) => `<stop offset="${place}" stop-color="${colour}" stop-opacity="${opacity}"/>`,
      )
      .join('');
  const blend = (way: 'down' | 'across' | 'slant' | 'back', ...stops: Stop[]) =>
    ref(`b${way}${stops.join()}`, (name) => {
      const [x1, y1, x2, y2] = {
        down: [0, 0, 0, 1],
        across: [0, 0, 1, 0],
        slant: [0.1, 0, 0.8, 1],
        back: [0.8, 0, 0.3, 1],
      }[way];
      return `<linearGradient id="${name}" x1="${x1}" y1="${y1}" x2="${x2}" y2="${y2}">${stopList(stops)}</linearGradient>`;
    });
  const ball = ([x, y, r]: [x: number, y: number, radius: number], ...stops: Stop[]) =>
    ref(
      `r${[x, y, r]}${stops.join()}`,
      (name) => `<radialGradient id="${name}" cx="${x}" cy="${y}" r="${r}">${stopList(stops)}</radialGradient>`,
    );

  const soft = (r: number) =>
    ref(
      `s${r}`,
      (name) =>
        `<filter id="${name}" x="-.6" y="-.6" width="2.2" height="2.2"><feGaussianBlur stdDeviation="${r}"/></filter>`,
    );

  // What lies inside a form but outside the same form moved by (x, y): a crescent of light or shade.
  const crescent = (n: number, x: number, y: number, blur: number, colour: string, opacity: number) => {
    const [r, g, b] = rgb(colour).map((v) => f(v / 255));
    return (
      `<feOffset in="SourceAlpha" dx="${f(x)}" dy="${f(y)}" result="o${n}"/>` +
      (blur ? `<feGaussianBlur in="o${n}" stdDeviation="${f(blur)}" result="o${n}"/>` : '') +
      `<feComposite in="SourceAlpha" in2="o${n}" operator="out"/>` +
      `<feColorMatrix values="0 0 0 0 ${r} 0 0 0 0 ${g} 0 0 0 0 ${b} 0 0 0 ${opacity} 0" result="c${n}"/>`
    );
  };

  // Small parts need more room around them, large ones would only be slower for it.
  const form = (tones: Tones, depth: number) =>
    ref(`f${tones.join('')}${depth}`, (name) => {
      const room = depth > 2.5 ? 0.12 : 0.3;
      const box = `x="${-room}" y="${-room}" width="${1 + 2 * room}" height="${1 + 2 * room}"`;
      return (
        `<filter id="${name}" ${box} color-interpolation-filters="sRGB">` +
        crescent(1, -depth, -depth * 1.2, depth * 0.45, tones[3], 0.9) +
        crescent(2, 0.8, 1, 0, tones[0], 0.85) +
        crescent(3, -1, -0.1, 0, rim, 0.7) +
        '<feMerge><feMergeNode in="SourceGraphic"/><feMergeNode in="c1"/><feMergeNode in="c2"/><feMergeNode in="c3"/></feMerge></filter>'
      );
    });

  return {
    ref,
    blend,
    ball,
    soft,

    /** A solid form: path text or elements, made of a material or any colour. */
    solid(material: Material, body: string, { depth = 3, line = 1.7, fill }: SolidLook = {}) {
      const t = tonesOf(material);
      const parts = shapes(body);
      return (
        `<g fill="${t[4]}" stroke="${t[4]}" stroke-width="${2 * line}" stroke-linejoin="round">${parts}</g>` +
        `<g filter="${form(t, depth)}"><g fill="${fill ?? blend('slant', t[1], t[2], mix(t[2], t[3], 0.55))}">${parts}</g></g>`
      );
    },

    /** Polished metal: as solid, with the reflection of a horizon in it. */
    metal(material: Material, body: string, look: SolidLook = {}) {
      const t = tonesOf(material);
      return this.solid(material, body, {
        ...look,
        fill: blend(
          'slant',
          [0, t[1]],
          [0.3, t[0]],
          [0.46, t[1]],
          [0.54, t[2]],
          [0.78, mix(t[2], t[3], 0.6)],
          [1, t[2]],
        ),
      });
    },

    /** A flat mark on a form. */
    flat: (colour: string, body: string, opacity = 1) =>
      `<g fill="${colour}"${opacity < 1 ? ` opacity="${opacity}"` : ''}>${shapes(body)}</g>`,
    line: (colour: string, width: number, body: string, opacity = 1) =>
      `<g fill="none" stroke="${colour}" stroke-width="${width}" ` +
      `stroke-linecap="round" stroke-linejoin="round"${opacity < 1 ? ` opacity="${opacity}"` : ''}>${shapes(body)}</g>`,
    glow: (colour: string, body: string, r = 3, opacity = 0.8) =>
      `<g fill="${colour}" opacity="${opacity}" filter="${soft(r)}">${shapes(body)}</g>`,
    clip: (key: string, shape: string, body: string) =>
      `<g clip-path="${ref(`c${key}`, (name) => `<clipPath id="${name}">${shapes(shape)}</clipPath>`)}">${body}</g>`,
    finish: (body: string) => `<defs>${[...defs.values()].join('')}</defs>${body}`,
  };
}

/** What a drawing is painted with; whatever it gives is SVG. */
export type Easel = ReturnType<typeof easel>;

/** A whole picture, which can also stand inside another one. */
export const page = (w: number, h: number, body: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${w}" height="${h}" viewBox="0 0 ${w} ${h}">${body}</svg>`;

/** A number that names a picture, for the ids of its gradients. */
export const nameOf = (row: unknown) => `i${Math.floor(chance(JSON.stringify(row))() * 4e9).toString(36)}`;
