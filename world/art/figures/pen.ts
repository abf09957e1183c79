// The pen that every part of a hero is drawn with. It knows where the light comes from: each form gets
// its soft gradient, one step of shade on the lower right, a warm edge on the upper left, a rim in the
// camp's colour on the right and an outline in its own darker tone. The recipes only say which shape.

import { hex, mix, rgb } from '../colours.ts';
import type { Box, Matrix } from './figure.ts';
import type { Look } from './look.ts';

export { mix };

// ---- colour ----
export const vivid = (c: string, k: number) => {
  const v = rgb(c),
    m = v[0] * 0.3 + v[1] * 0.55 + v[2] * 0.15;
  return hex(v.map((n) => m + (n - m) * (1 + k)));
};
export const glare = (c: string) => rgb(c).reduce((sum, v, i) => sum + v * [0.3, 0.55, 0.15][i]!, 0); // how bright it looks, 0 to 255
export const lit = (c: string, t = 0.3) => mix(hex(rgb(c).map((v) => v * (1 + t * 0.9))), '#fff0cc', t * 0.6); // towards the lanterns
export const dim = (c: string, t = 0.4) => vivid(mix(c, '#1f1b4d', t), 0.18); // towards the night
export const rosy = (L: Look, t: number, k = 0.1) => vivid(mix(L.skin, '#8c3358', t), k); // skin is shaded with blood, not with night
const edge = (c: string) => vivid(mix(c, '#150f33', 0.64), 0.35);

// ---- chance: the same seed always gives the same hero ----
export function hash(text: string | number) {
  let h = 2166136261;
  for (const c of String(text)) h = Math.imul(h ^ c.charCodeAt(0), 16777619);
  h = Math.imul(h ^ (h >>> 16), 0x85ebca6b);
  h = Math.imul(h ^ (h >>> 13), 0xc2b2ae35);
  return (h ^ (h >>> 16)) >>> 0;
}
export function dice(seed: string | number) {
  let a = hash(seed);
  const next = () => {
    a = (a + 0x6d2b79f5) | 0;
    let t = Math.imul(a ^ (a >>> 15), 1 | a);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };
  next();
  return { range: (a: number, b: number) => a + (b - a) * next() };
}

// ---- shapes from a few points ----
// 'x,y x,y x,y!' gives a soft curve through the points; a point with ! is a corner.
type Knot = [x: number, y: number, corner?: boolean];
const points = (s: string) =>
  s
    .trim()
    .split(/\s+/)
    .map((p): Knot => {
      const [x, y] = p.split(',');
      return [parseFloat(x!), parseFloat(y!), p.endsWith('!')];
    });
const f = (n: number) => Math.round(n * 10) / 10;
function curve(list: readonly Knot[], closed: boolean, k = 0.36) {
  const n = list.length,
    at = (i: number) => list[closed ? (i + n) % n : Math.max(0, Math.min(n - 1, i))]!;
  const handle = (i: number, to: number, sign: number) => {
    const p = at(i),
      q = at(to),
      len = Math.hypot(q[0] - p[0], q[1] - p[1]) * k;
    const a = p[2] ? p : at(i - 1),
      b = p[2] ? q : at(i + 1);
    const dx = b[0] - a[0],
      dy = b[1] - a[1];
    const l = Math.hypot(dx, dy) || 1,
      s = p[2] ? 1 : sign;
    return `${f(p[0] + (dx / l) * len * s)},${f(p[1] + (dy / l) * len * s)}`;
  };
  let d = `M${f(at(0)[0])},${f(at(0)[1])}`;
  for (let i = 0; i < (closed ? n : n - 1); i++)
    d += `C${handle(i, i + 1, 1)} ${handle(i + 1, i, -1)} ${f(at(i + 1)[0])},${f(at(i + 1)[1])}`;
  return d + (closed ? 'Z' : '');
}
export const loop = (s: string, k?: number) => curve(points(s), true, k);
export const path = (s: string, k?: number) => curve(points(s), false, k);
// 'x,y,w x,y,w': a limb, strand or ribbon of half-width w along a line; w 0 ends in a tip.
export function limb(s: string) {
  const p = s
      .trim()
      .split(/\s+/)
      .map((q) => q.split(',').map(parseFloat) as [x: number, y: number, w: number]),
    left: Knot[] = [],
    right: Knot[] = [];
  p.forEach(([x, y, w], i) => {
    const a = p[Math.max(0, i - 1)]!,
      b = p[Math.min(p.length - 1, i + 1)]!,
      l = Math.hypot(b[0] - a[0], b[1] - a[1]) || 1;
    const nx = (-(b[1] - a[1]) / l) * w,
      ny = ((b[0] - a[0]) / l) * w,
      end = w < 0.6;
    left.push([x + nx, y + ny, end]);
    if (!end) right.unshift([x - nx, y - ny, false]);
  });
  return curve([...left, ...right], true, 0.34);
}
export function disc(x: number, y: number, rx: number, ry = rx) {
  const a = rx * 0.552,
    b = ry * 0.552,
    c = (...v: number[]) => `C${[0, 2, 4].map((i) => `${f(x + v[i]!)},${f(y + v[i + 1]!)}`).join(' ')}`;
  return `M${f(x - rx)},${f(y)}${c(-rx, -b, -a, -ry, 0, -ry)}${c(a, -ry, rx, -b, rx, 0)}${c(rx, b, a, ry, 0, ry)}${c(-a, ry, -rx, b, -rx, 0)}Z`;
}
// The same path in fewer signs: steps instead of places, and no mark where a minus parts two numbers.
const SIZE: Record<string, number> = { M: 2, L: 2, C: 6, H: 1, V: 1, Z: 0 };
function brief(d: string) {
  let at = [0, 0],
    start = at,
    out = '',
    sign = '',
    last = '',
    c = '',
    i = 0;
  const here = [0, 0];
  for (const [token] of d.matchAll(/[A-Za-z]|-?\d*\.?\d+/g)) {
    if (token >= 'A') {
      if (SIZE[token] === undefined) return d;
      c = token;
      sign = c.toLowerCase();
      i = 0;
      if (c === 'Z') {
        out += last = 'z';
        at = start;
      }
      continue;
    }
    const axis = c === 'V' ? 1 : i % 2,
      v = Math.round(Number(token) * 10),
      step = v - at[axis]!;
    here[axis] = v;
    const first = !i && sign !== last;
    if (first) out += last = sign;
    const whole = Math.trunc(step / 10),
      text = step % 10 ? `${step < 0 ? '-' : ''}${whole ? Math.abs(whole) : ''}.${Math.abs(step % 10)}` : whole;
    out += first || step < 0 ? text : ` ${text}`;
    if (++i === SIZE[c]) {
      at = c === 'H' ? [v, at[1]] : c === 'V' ? [at[0], v] : [...here];
      i = 0;
      if (c === 'M') {
        start = at;
        c = 'L'; // what follows a start without a sign of its own are lines
        sign = 'l';
      }
    }
  }
  return out;
}
export const poly = (s: string) => `M${s.trim().split(/\s+/).join('L')}Z`;

// ---- the pen ----

/** How a solid form looks. */
export interface FormLook {
  /** Depth of the shade. */
  s?: number;
  /** Widths of the outline, and of the two edges of light: the rim on the right, the warm one on the upper left. */
  line?: number;
  rim?: number;
  hi?: number;
  /** How much its colour changes from light to shade. */
  g?: number;
  shade?: string;
  stroke?: string;
  /** Drawn on top, but only seen within the form. */
  inside?(): void;
  /** The form that light and shade are reckoned from, if it goes on where this one ends. */
  body?: string;
  /** The outline, if it is open somewhere. */
  outline?: string;
}

/** All paths are SVG's, mostly from `loop`, `path`, `limb` and `disc`. */
export interface Pen {
  /** A solid form. */
  form(d: string, colour: string, look?: FormLook): Pen;
  flat(d: string, colour: string, opacity?: number): Pen;
  line(d: string, colour: string, width?: number, opacity?: number): Pen;
  /** A heap of round curls with one common outline. */
  cloud(list: readonly (readonly [x: number, y: number, r: number])[], colour: string, look?: { rim?: number }): Pen;
  /** A colour that fades along a direction, for bands and veils. */
  fade(d: string, from: string, to: string, way?: { o1?: number; o2?: number; x?: number; y?: number }): Pen;
  glow(x: number, y: number, r: number, colour: string, opacity?: number): Pen;
  /** Everything drawn inside stays within the path. */
  within(d: string, draw: () => void): Pen;
  /** Everything drawn inside has its 0, 0 there, is turned, and is `k` times as large, `kx` times as wide. */
  at(x: number, y: number, degrees: number, draw: () => void, k?: number, kx?: number): Pen;
  /** Everything drawn inside leans sideways by `k` for each step up or down, so that feet stay flat on the ground. */
  lean(x: number, y: number, k: number, draw: () => void): Pen;
  /** The small accent of every hero: a stone with the camp's light in it. */
  gem(x: number, y: number, r: number, colour: string): Pen;
  readonly svg: string;
  readonly empty: boolean;
  /** The room that all of it takes. */
  readonly box: Box;
}

export function pen(id: string, rimColour: string): Pen {
  let out = '',
    defs = '',
    count = 0,
    m: Matrix = [1, 0, 0, 1, 0, 0],
    turn = 0;
  const box: Box = [1e9, 1e9, -1e9, -1e9],
    made = new Map<string, string>();
  const def = (key: string, make: (name: string) => string) => {
    if (!made.has(key)) {
      const name = `${id}${(count++).toString(36)}`;
      made.set(key, name);
      const text = make(name); // may itself define what it needs
      defs += text;
    }
    return `url(#${made.get(key)})`;
  };
  const extent = (d: string) => {
    const a = (d.match(/-?[\d.]+,-?[\d.]+/g) || []).map((q) => q.split(',').map(Number) as [number, number]),
      x = a.map((q) => q[0]),
      y = a.map((q) => q[1]);
    return [Math.min(...x), Math.min(...y), Math.max(...x), Math.max(...y)] as const;
  };
  const reach = (d: string, extra = 2) => {
    // grows the box by a path of absolute commands
    const a = d.match(/-?[\d.]+,-?[\d.]+/g) || [];
    for (const q of a) {
      const [x, y] = q.split(',').map(Number) as [number, number],
        X = m[0] * x + m[2] * y + m[4],
        Y = m[1] * x + m[3] * y + m[5];
      box[0] = Math.min(box[0], X - extra);
      box[1] = Math.min(box[1], Y - extra);
      box[2] = Math.max(box[2], X + extra);
      box[3] = Math.max(box[3], Y + extra);
    }
  };
  const toward = (x: number, y: number) => {
    const c = Math.cos(-turn),
      s = Math.sin(-turn);
    return [x * c - y * s, x * s + y * c] as const;
  };
  // a path that is used more than once is written once
  let lastPath: string | undefined; // a form asks for the same path several times in a row
  let lastBrief = '';
  const short = (d: string) => {
    if (d !== lastPath) [lastPath, lastBrief] = [d, brief(d)];
    return lastBrief;
  };
  const shape = (d: string) => `${clip(d).slice(4, -1)}d`;
  const clip = (d: string) => def(`c${d}`, (n) => `<clipPath id="${n}"><path id="${n}d" d="${short(d)}"/></clipPath>`);
  const moved = (d: string, x: number, y: number, fill: string, o: number) => {
    // what lies outside the same form moved a little: drawn inside the form it is an edge of light or shade
    const [a, b] = toward(x, y);
    const around = def(`i${d}`, (n) => {
      const e = extent(d).map((v, i) => Math.round(v + (i < 2 ? -14 : 14)));
      return `<path id="${n}" fill-rule="evenodd" d="M${e[0]} ${e[1]}H${e[2]}V${e[3]}H${e[0]}zM${short(d).slice(1)}"/>`;
    }).slice(4, -1);
    return `<use href="${around}" x="${f(a)}" y="${f(b)}" fill="${fill}" fill-opacity="${o}"/>`;
  };
  const p: Pen = {
    form(
      d,
      c,
      {
        s = 6,
        line = 2.2,
        rim = 3,
        hi = 2.6,
        g = 0.32,
        shade = dim(c, 0.42),
        stroke = edge(c),
        inside,
        body = d,
        outline,
      } = {},
    ) {
      const [gx, gy] = toward(0.35, 0.5);
      const fill = g
        ? def(
            `g${c}${g}${f(turn)}`,
            (n) =>
              `<linearGradient id="${n}" x1="${f(0.5 - gx)}" y1="${f(0.5 - gy)}" x2="${f(0.5 + gx)}" y2="${f(0.5 + gy)}"><stop offset="0" stop-color="${lit(c, g)}"/><stop offset=".5" stop-color="${c}"/><stop offset="1" stop-color="${dim(c, g)}"/></linearGradient>`,
          )
        : c;
      out += `<use href="${shape(d)}" fill="${fill}"/><g clip-path="${clip(d)}">`;
      if (s) out += moved(body, -s, -s * 0.6, shade, 0.68);
      if (inside) inside();
      if (hi) out += moved(body, hi, hi, mix(lit(c, 0.5), '#ffe7a8', 0.45), 0.72);
      if (rim) {
        // only where the form turns away on its right half
        const e = extent(d),
          [ux, uy] = toward(1, 0),
          cx = (e[0] + e[2]) / 2,
          cy = (e[1] + e[3]) / 2,
          h = (Math.abs(ux) * (e[2] - e[0])) / 2 + (Math.abs(uy) * (e[3] - e[1])) / 2;
        out += moved(
          body,
          -rim,
          -rim * 0.1,
          def(
            `e${d}`,
            (n) =>
              `<linearGradient id="${n}" gradientUnits="userSpaceOnUse" x1="${f(cx + ux * h * 0.1)}" y1="${f(cy + uy * h * 0.1)}" x2="${f(cx + ux * h * 0.75)}" y2="${f(cy + uy * h * 0.75)}"><stop offset="0" stop-color="${rimColour}" stop-opacity="0"/><stop offset="1" stop-color="${lit(rimColour, 0.2)}"/></linearGradient>`,
          ),
          0.95,
        );
      }
      out += '</g>';
      if (line)
        out += `${outline ? `<path d="${brief(outline)}"` : `<use href="${shape(d)}"`} fill="none" stroke="${stroke}" stroke-width="${line}"/>`;
      reach(d, line);
      return p;
    },
    flat(d, c, o = 1) {
      out += `<path d="${brief(d)}" fill="${c}"${o < 1 ? ` fill-opacity="${o}"` : ''}/>`;
      reach(d, 0);
      return p;
    },
    line(d, c, w = 2, o = 1) {
      out += `<path d="${brief(d)}" fill="none" stroke="${c}" stroke-width="${w}"${o < 1 ? ` stroke-opacity="${o}"` : ''}/>`;
      reach(d, w / 2);
      return p;
    },
    cloud(list, c, { rim = 1 } = {}) {
      const arc = (x: number, y: number, r: number, a: number, b: number) =>
        `M${f(x + r * Math.cos(a))},${f(y + r * Math.sin(a))}A${f(r)} ${f(r)} 0 0 1 ${f(x + r * Math.cos(b))},${f(y + r * Math.sin(b))}`;
      for (const [x, y, r] of list) out += `<circle cx="${f(x)}" cy="${f(y)}" r="${f(r + 2)}" fill="${edge(c)}"/>`;
      const right = Math.max(...list.map((q) => q[0] + q[2])),
        low = Math.max(...list.map((q) => q[1] + q[2]));
      for (const [x, y, r] of list) {
        // darker towards the lower right of the whole heap
        const t = Math.max(0, 1 - Math.hypot(right - x, low - y) / 130) * 0.3;
        out += `<circle cx="${f(x)}" cy="${f(y)}" r="${f(r)}" fill="${dim(c, t)}"/>`;
        out += `<path d="${arc(x, y, r * 0.96, -0.2, 1.9)}" fill="none" stroke="${dim(c, 0.42)}" stroke-width="${f(r * 0.16)}" stroke-opacity=".8"/><path d="${arc(x, y, r * 0.62, 3.3, 4.6)}" fill="none" stroke="${lit(c, 0.7)}" stroke-width="${f(r * 0.16)}" stroke-opacity=".6"/>`;
        if (rim && x + r > right - 14)
          out += `<path d="${arc(x, y, r * 0.94, -0.8, 0.6)}" fill="none" stroke="${rimColour}" stroke-width="2"/>`;
        reach(disc(x, y, r), 2);
      }
      return p;
    },
    fade(d, a, b, { o1 = 1, o2 = 1, x = 0, y = 1 } = {}) {
      const fill = def(
        `f${a}${b}${o1}${o2}${x}${y}`,
        (n) =>
          `<linearGradient id="${n}" x1="0" y1="0" x2="${x}" y2="${y}"><stop offset="0" stop-color="${a}" stop-opacity="${o1}"/><stop offset="1" stop-color="${b}" stop-opacity="${o2}"/></linearGradient>`,
      );
      out += `<path d="${brief(d)}" fill="${fill}"/>`;
      reach(d, 0);
      return p;
    },
    glow(x, y, r, c, o = 0.7) {
      const fill = def(
        `r${c}`,
        (n) =>
          `<radialGradient id="${n}"><stop offset="0" stop-color="${c}"/><stop offset=".35" stop-color="${c}" stop-opacity=".45"/><stop offset="1" stop-color="${c}" stop-opacity="0"/></radialGradient>`,
      );
      out += `<circle cx="${f(x)}" cy="${f(y)}" r="${f(r)}" fill="${fill}" fill-opacity="${o}"/>`;
      reach(disc(x, y, r), 0);
      return p;
    },
    within(d, draw) {
      out += `<g clip-path="${clip(d)}">`;
      const keep: Box = [...box];
      draw();
      box.splice(0, 4, ...keep);
      out += '</g>';
      return p;
    },
    at(x, y, deg, draw, k = 1, kx = k) {
      const was = m,
        wasTurn = turn,
        r = (deg * Math.PI) / 180,
        c = Math.cos(r),
        s = Math.sin(r),
        n: Matrix = [c * kx, s * kx, -s * k, c * k, x, y];
      m = [
        m[0] * n[0] + m[2] * n[1],
        m[1] * n[0] + m[3] * n[1],
        m[0] * n[2] + m[2] * n[3],
        m[1] * n[2] + m[3] * n[3],
        m[0] * x + m[2] * y + m[4],
        m[1] * x + m[3] * y + m[5],
      ];
      turn += r;
      out += `<g transform="translate(${f(x)} ${f(y)})${deg ? ` rotate(${f(deg)})` : ''}${k !== 1 || kx !== 1 ? ` scale(${f(kx * 100) / 100} ${f(k * 100) / 100})` : ''}">`;
      draw();
      out += '</g>';
      m = was;
      turn = wasTurn;
      return p;
    },
    lean(x, y, k, draw) {
      const was = m;
      m = [m[0], m[1], m[2] + m[0] * k, m[3] + m[1] * k, m[0] * x + m[2] * y + m[4], m[1] * x + m[3] * y + m[5]];
      out += `<g transform="matrix(1 0 ${Math.round(k * 1000) / 1000} 1 ${f(x)} ${f(y)})">`;
      draw();
      out += '</g>';
      m = was;
      return p;
    },
    gem(x, y, r, c) {
      p.glow(x, y, r * 2.6, c, 0.55);
      out += `<circle cx="${f(x)}" cy="${f(y)}" r="${f(r)}" fill="${mix(c, '#ffffff', 0.1)}" stroke="${edge(c)}" stroke-width="1.6"/><circle cx="${f(x - r * 0.3)}" cy="${f(y - r * 0.35)}" r="${f(r * 0.36)}" fill="#fff" opacity=".9"/>`;
      return p;
    },
    get svg() {
      const text = (defs ? `<defs>${defs}</defs>` : '') + out;
      return (
        text && `<g stroke-linecap="round" stroke-linejoin="round">${text.replace(/([ "(-])0\.(\d)/g, '$1.$2')}</g>`
      );
    },
    get empty() {
      return !out;
    },
    get box(): Box {
      return box[0] > 1e8 ? [0, 0, 0, 0] : [f(box[0]), f(box[1]), f(box[2] - box[0]), f(box[3] - box[1])];
    },
  };
  return p;
}
