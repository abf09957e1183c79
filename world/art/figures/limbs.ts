// Arms and legs. Each is two parts that turn around a round joint: the lower part lies on top, its own outline is open there
// and light and shade go on across the joint, so that no seam shows however far it bends.
import type { Body } from './body.ts';
import type { Point } from './figure.ts';
import type { Look } from './look.ts';
import { dim, disc, type FormLook, loop, type Pen, path, poly, rosy } from './pen.ts';

export const skinO = (L: Look) => ({ shade: rosy(L, 0.34), stroke: rosy(L, 0.72), g: 0.14 });
/** A point of an outline; a third number makes it a corner. */
type Knot = [x: number, y: number, corner?: number];
const text = (list: Knot[]) => list.map((q) => `${q[0]},${q[1]}${q[2] ? '!' : ''}`).join(' ');

// a half circle around x, y that bulges towards the direction u, v
const cap = (x: number, y: number, w: number, u: number, v: number) =>
  [0, 45, 90, 135, 180].map((deg): Knot => {
    const c = Math.cos(deg / 57.2958) * w,
      s = Math.sin(deg / 57.2958) * w;
    return [x + v * c + u * s, y - u * c + v * s];
  });

interface TubeLook extends FormLook {
  open?: boolean;
  goes?: boolean;
}

// A limb from a to b: [x, y, half width]. open: it starts on top of another part; goes: another part goes on at its end.
type End = [x: number, y: number, w: number];
function tube(p: Pen, a: End, b: End, c: string, { open = false, goes = false, ...o }: TubeLook = {}) {
  const l = Math.hypot(b[0] - a[0], b[1] - a[1]) || 1,
    u = (b[0] - a[0]) / l,
    v = (b[1] - a[1]) / l,
    inner = open ? a[2] - 0.8 : a[2];
  const end = cap(...b, u, v),
    side = (s: number, k: number, w: number): Knot => [a[0] + u * k + s * v * w, a[1] + v * k - s * u * w],
    d = loop(text([...end, ...cap(a[0], a[1], inner, -u, -v)]), 0.35);
  // for light and shade: on past the end where another part goes on, and wide open above the joint
  const past = goes ? cap(b[0] + u * 22, b[1] + v * 22, b[2], u, v) : end,
    rear = open
      ? [side(-1, 0, a[2]), side(-1, -18, a[2] + 20), side(1, -18, a[2] + 20), side(1, 0, a[2])]
      : cap(...a, -u, -v);
  const body = open || goes ? loop(text([...past, ...rear]), 0.35) : d;
  const outline = open ? path(text([side(1, 0, a[2]), ...end, side(-1, 0, a[2])]), 0.35) : undefined;
  return p.form(d, c, { s: 4, body, outline, ...o, g: 0 });
}

// ---- legs: thigh from the hip at 0,0 to the knee at y = len, shin from the knee at 0,0 to the ground at y = len, foot with
// its sole at y = 0. under: the shin lies over the foot, like the shaft of a boot ----
const shoe = (p: Pen, c: string, w: number, toe = 14) =>
  p.form(
    loop(
      `-${w + 1},-18 ${w + 1},-18 ${w + toe * 0.5},-14 ${w + toe},-7 ${w + toe},-1 ${w + toe - 5},0 -${w - 1},0 -${w + 2},-4`,
    ),
    c,
    {
      s: 4,
      inside() {
        p.flat(poly('-30,-3 40,-3 40,3 -30,3'), dim(c, 0.55));
      },
    },
  );
const thigh = (p: Pen, B: Body, len: number, c: string, w = B.leg, o?: FormLook) =>
  tube(p, [0, -4, w + 2], [0, len, w], c, { goes: true, ...o });
const shin = (p: Pen, len: number, c: string, w: number, end: number, o?: FormLook) =>
  tube(p, [0, 0, w], [0, len - end, w * 0.78], c, { open: true, ...o });

interface Leg {
  under?: boolean;
  thigh(p: Pen, L: Look, B: Body, len: number): void;
  shin(p: Pen, L: Look, B: Body, len: number): void;
  foot(p: Pen, L: Look, B: Body): void;
}

export const LEGS: Record<string, Leg> = {
  boots: {
    under: true,
    thigh: (p, L, B, len) => thigh(p, B, len, L.pants),
    foot: (p, L, B) => shoe(p, L.leather, B.leg * 0.86),
    shin(p, L, B, len) {
      const w = B.leg,
        k = Math.max(w * 0.55, len - 33);
      shin(p, len, L.pants, w, 16);
      p.form(
        loop(`-${w + 1},${k} ${w + 1},${k} ${w * 0.88},${len - 12} 0,${len - 9} -${w * 0.9},${len - 12}`),
        L.leather,
        { s: 4 },
      );
      tube(p, [-w - 1, k, 4], [w + 1, k, 4], L.trim, { s: 2, hi: 1, rim: 1 });
    },
  },
  wraps: {
    thigh: (p, L, B, len) => thigh(p, B, len, L.pants, B.leg + 1.5),
    foot: (p, L, B) => shoe(p, dim(L.leather, 0.1), B.leg * 0.76, 10),
    shin(p, L, B, len) {
      const w = B.leg;
      tube(p, [0, 2, w * 0.84], [0, len - 8, w * 0.7], '#d9cbb0', {
        inside() {
          for (let y = 6; y < len; y += 6) p.line(`M-20,${y + 3}L20,${y - 2}`, '#a08a78', 1.4);
        },
      });
      tube(p, [0, 0, w + 1.5], [0, 4, w], L.pants, { open: true });
    },
  },
  greaves: {
    under: true,
    thigh: (p, L, B, len) => thigh(p, B, len, L.pants),
    foot(p, L, B) {
      const w = B.leg;
      shoe(p, L.steel, w * 0.84);
      p.line(path(`${w * 0.4},-15 ${w + 5},-9 ${w + 7},-2`), dim(L.steel, 0.45), 1.6);
    },
    shin(p, L, B, len) {
      const w = B.leg;
      shin(p, len, L.pants, w, 14);
      p.form(loop(`-${w},3 ${w + 1},3 ${w * 0.84},${len - 11} -${w * 0.86},${len - 11}`), L.steel, {
        s: 5,
        inside() {
          p.line(`M2,0L2,${len - 8}`, dim(L.steel, 0.4), 1.6);
        },
      });
      p.form(loop(`-${w + 1},1! 1,-10! ${w + 4},1! 1,11!`), L.trim, { s: 3 });
    },
  },
  bare: {
    thigh: (p, L, B, len) => thigh(p, B, len, L.skin, B.leg - 0.5, skinO(L)),
    shin: (p, L, B, len) => shin(p, len, L.skin, B.leg - 0.5, 10, skinO(L)),
    foot(p, L, B) {
      const w = B.leg;
      shoe(p, L.leather, w * 0.74, 10);
      tube(p, [-w * 0.8, -20, 3], [w * 0.8, -20, 3], L.trim, { s: 1, rim: 0, hi: 1 });
    },
  },
};

// ---- arms: upper from the shoulder at 0,0 to the elbow e, fore from the elbow to the hand h ----
const fist = (p: Pen, L: Look, x: number, y: number, r: number, c = L.skin) => {
  const own = c === L.skin,
    o = own ? skinO(L) : {},
    q = (a: number, b: number) => `${x + a * r},${y + b * r}`,
    line = own ? rosy(L, 0.55) : dim(c, 0.5);
  p.form(loop([q(-1, -0.5), q(0, -1.02), q(0.95, -0.6), q(1.05, 0.45), q(0.1, 1), q(-0.95, 0.6)].join(' ')), c, {
    s: 3,
    ...o,
  });
  p.line(`M${q(0.3, -0.28)}L${q(0.98, -0.2)}M${q(0.3, 0.3)}L${q(0.95, 0.36)}`, line, 1.5);
};
const upper = (p: Pen, w: number, e: Point, c: string, o?: FormLook) =>
  tube(p, [0, 0, w + 1.5], [...e, w], c, { goes: true, ...o });
const fore = (p: Pen, w: number, e: Point, h: Point, c: string, o?: FormLook) =>
  tube(p, [...e, w], [...h, w * 0.78], c, { open: true, ...o });
const part = (e: Point, h: Point, t: number): Point => [e[0] + (h[0] - e[0]) * t, e[1] + (h[1] - e[1]) * t];
const band = (p: Pen, e: Point, h: Point, t: number, w: number, c: string) =>
  p.at(...part(e, h, t), Math.atan2(h[1] - e[1], h[0] - e[0]) * 57.2958 - 90, () =>
    p.form(loop(`-${w},-4 ${w},-4 ${w + 1},5 -${w + 1},5`), c, { s: 2, rim: 1.5 }),
  );

interface Sleeve {
  upper(p: Pen, L: Look, B: Body, elbow: Point): void;
  fore(p: Pen, L: Look, B: Body, elbow: Point, hand: Point): void;
}

export const SLEEVE: Record<string, Sleeve> = {
  tight: {
    upper: (p, L, B, e) => upper(p, B.arm, e, L.main),
    fore(p, L, B, e, h) {
      fore(p, B.arm, e, h, L.main);
      fist(p, L, ...h, B.arm * 1.06);
      band(p, e, h, 0.62, B.arm, L.second);
    },
  },
  wide: {
    upper: (p, L, B, e) => upper(p, B.arm + 1, e, L.main),
    fore(p, L, B, e, h) {
      // a bell that opens towards the hand and hangs down from it
      const w = B.arm,
        [x, y] = h,
        l = Math.hypot(x - e[0], y - e[1]) || 1,
        u = (x - e[0]) / l,
        v = (y - e[1]) / l,
        r = w + 1;
      const bell: Knot[] = [
        [e[0] + v * r, e[1] - u * r],
        [x + w * 0.7, y - w - 1, 1],
        [x + w, y + 6],
        [x + 2, y + 28, 1],
        [x - 14, y + 23],
        [e[0] - v * r, e[1] + u * r],
      ];
      fist(p, L, x, y + 1, w);
      p.form(loop(text([...bell, ...cap(...e, r - 0.8, -u, -v).slice(1, 4)])), L.main, {
        s: 6,
        g: 0.14,
        hi: 0,
        outline: path(text(bell)),
        inside() {
          p.line(path(`${x + w},${y - w} ${x + w + 1},${y + 6} ${x + 2},${y + 29}`), L.second, 9);
          p.line(path(`${x + w - 5},${y - w} ${x + w - 5},${y + 6} ${x - 4},${y + 27}`), L.trim, 2);
        },
      });
      fist(p, L, x + w * 0.75, y + 1, w * 0.95);
    },
  },
  puff: {
    upper(p, L, B, e) {
      const w = B.arm;
      upper(p, w * 0.85, e, L.second);
      p.form(disc(e[0] * 0.3, e[1] * 0.22, w * 1.5, w * 1.42), L.main, { s: 5 });
    },
    fore(p, L, B, e, h) {
      fore(p, B.arm * 0.85, e, h, L.second);
      fist(p, L, ...h, B.arm * 1.04);
    },
  },
  steel: {
    upper: (p, L, B, e) => upper(p, B.arm, e, L.pants),
    fore(p, L, B, e, h) {
      const w = B.arm;
      tube(p, [...e, w + 2], [...h, w + 0.5], L.steel, { hi: 2.4 });
      fist(p, L, ...h, w * 1.12, L.steel);
      p.form(disc(...e, w * 0.8), L.trim, { s: 2, rim: 1.4 });
    },
  },
  bare: {
    upper: (p, L, B, e) => upper(p, B.arm, e, L.skin, skinO(L)),
    fore(p, L, B, e, h) {
      const w = B.arm;
      fore(p, w, e, h, L.skin, skinO(L));
      tube(p, [...part(e, h, 0.42), w + 0.4], [...part(e, h, 0.74), w - 0.4], L.leather, { s: 3 });
      fist(p, L, ...h, w * 1.08);
    },
  },
};
