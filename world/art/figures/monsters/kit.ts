// What several monsters share: eyes with moods, mouths, legs, flames, and the joints of four-legged bodies.
// All drawn in the figure's measure: feet at 0,0, up is negative, the monster looks to the right.
import type { Mood } from '../figure.ts';
import type { Colours } from '../look.ts';
import { dim, disc, type FormLook, limb, lit, loop, mix, type Pen, path, vivid } from '../pen.ts';
import type { Joint, Kit } from './kind.ts';

export const INK = '#2a1436';
export const tint = (base: string, L: Colours, t = 0.2) => mix(base, L.light, t); // a material that took on some of the camp's light

/** Where an eye is, with half its sizes. */
type Eye = [x: number, y: number, w: number, h?: number];

interface EyeLook {
  /** Button eyes, light in a dark hollow, or iris and slit. */
  kind?: 'bead' | 'glow' | 'wild';
  /** How far the lids slant when it is calm. */
  angry?: number;
  ink?: string;
  iris?: string;
}

/** The near eye comes first. */
export function eyes(
  p: Pen,
  L: Colours,
  mood: Mood,
  list: Eye[],
  { kind = 'bead', angry = 0, ink = INK, iris = L.light }: EyeLook = {},
) {
  list.forEach(([x, y, w, h = w * 1.3], i) => {
    const s = i ? -1 : 1; // towards the nose
    const stroke = kind === 'glow' ? lit(L.light, 0.6) : ink;
    const wide = Math.max(2.6, w * 0.36);
    if (mood === 'joy')
      return p.line(path(`${x - w},${y + h * 0.3} ${x},${y - h * 0.4} ${x + w},${y + h * 0.3}`), stroke, wide);
    if (mood === 'shut') return p.line(path(`${x - w},${y} ${x},${y + h * 0.4} ${x + w},${y}`), stroke, wide);
    if (mood === 'hurt')
      return p.line(`M${x - s * w},${y - h * 0.6}L${x + s * w * 0.8},${y}L${x - s * w},${y + h * 0.6}`, stroke, wide);
    const cut = mood === 'fierce' ? Math.max(0.75, angry) : angry;
    const shape = loop(
      `${x - s * w},${y - h * 0.2 * (1 + cut)} ${x - s * w * 0.5},${y - h * (0.9 - cut * 0.1)} ${x + s * w * 0.5},${y - h * (0.9 - cut * 0.9)} ${x + s * w},${y + h * (cut * 0.35 - 0.1)} ${x + s * w * 0.5},${y + h * 0.85} ${x - s * w * 0.5},${y + h * 0.8}`,
    );
    if (kind === 'glow') {
      p.line(shape, '#22143a', 6, 0.75);
      p.glow(x, y, w * 2.4, L.light, 0.7);
      p.flat(shape, lit(L.light, 0.5));
      p.flat(disc(x + w * 0.1, y + h * 0.1, w * 0.45, h * 0.45), '#fffdf0');
      return;
    }
    if (kind === 'wild') {
      p.flat(shape, '#fff6de');
      p.within(shape, () => {
        p.fade(disc(x + w * 0.2, y, w * 0.72, h * 0.9), mix(iris, INK, 0.55), vivid(lit(iris, 0.2), 0.3));
        p.flat(disc(x + w * 0.25, y, w * 0.24, h * 0.6), INK);
        p.flat(disc(x - w * 0.1, y - h * 0.35, w * 0.24), '#fff');
      });
      p.line(
        path(
          `${x - s * w * 1.1},${y - h * 0.25 * (1 + cut)} ${x - s * w * 0.5},${y - h * (0.95 - cut * 0.1)} ${x + s * w * 0.5},${y - h * (0.95 - cut * 0.9)} ${x + s * w * 1.05},${y + h * (cut * 0.35 - 0.1)}`,
        ),
        ink,
        Math.max(2.4, w * 0.3),
      );
      return;
    }
    p.flat(shape, ink);
    p.within(shape, () => p.glow(x, y + h * 0.7, w * 0.9, L.light, 0.8));
    p.flat(disc(x - w * 0.25, y - h * 0.3 + cut * h * 0.4, w * 0.32), '#fff');
  });
}

// A small mouth: smile, or a row of fangs when it bites or looks grim.
export function mouth(p: Pen, mood: Mood, x: number, y: number, w: number, { fangs = 0, ink = INK } = {}) {
  if (mood === 'fierce' || (fangs > 1 && mood === 'calm')) {
    const d = loop(
      `${x - w},${y - w * 0.15}! ${x},${y + w * 0.1} ${x + w},${y - w * 0.2}! ${x + w * 0.6},${y + w * 0.6} ${x - w * 0.6},${y + w * 0.65}`,
    );
    p.flat(d, '#4a1230');
    p.within(d, () => {
      p.flat(disc(x, y + w * 0.75, w * 0.55, w * 0.3), '#e0607a');
      for (const k of [-0.62, 0.55])
        p.flat(
          `M${x + k * w - w * 0.2},${y - w * 0.2}L${x + k * w + w * 0.2},${y - w * 0.2}L${x + k * w},${y + w * 0.42}Z`,
          '#fffaf0',
        );
    });
    return p.line(d, ink, 2);
  }
  const bow = mood === 'hurt' ? -0.35 : 0.4;
  p.line(path(`${x - w * 0.7},${y} ${x},${y + w * bow} ${x + w * 0.7},${y - w * 0.05}`), ink, 2.6);
  if (fangs)
    p.flat(`M${x + w * 0.2},${y + w * 0.25}L${x + w * 0.6},${y + w * 0.1}L${x + w * 0.48},${y + w * 0.65}Z`, '#fffaf0');
}

// A flame in the camp's light, its foot at x,y.
export function blaze(p: Pen, L: Colours, x: number, y: number, k = 1, deg = 0, c = L.light) {
  p.glow(x, y - 14 * k, 34 * k, c, 0.75);
  p.at(
    x,
    y,
    deg,
    () => {
      p.form(loop('3,-40! 9,-22 16,-10 13,3 0,7 -13,3 -16,-9 -8,-20! -5,-14 -2,-26'), c, {
        s: 3,
        hi: 2,
        g: 0.45,
        line: 2,
      });
      p.flat(loop('2,-21! 8,-6 6,2 0,4 -7,2 -6,-7'), mix(lit(c, 0.8), '#fff7d8', 0.6));
    },
    k,
  );
}

// ---- four legs ----
// near and far hind leg, near and far fore leg; top: the height of the joints
export const four = (hind: number, fore: number, top: number, far = 13): Record<string, Joint> => ({
  legB: ['hips', hind + far, top],
  legB2: ['hips', fore + far, top],
  legF: ['hips', hind, top],
  legF2: ['hips', fore, top],
});
interface LegLook {
  foot?: 'paw' | 'hoof' | 'claw';
  /** Its colour, if the foot has one of its own. */
  sole?: string;
  /** How far back the knee is. */
  bend?: number;
}

/** One leg down to the ground. */
function leg(p: Pen, c: string, x: number, top: number, w: number, { foot = 'paw', sole = c, bend = 5 }: LegLook = {}) {
  p.form(limb(`${x},${top - w * 0.4},${w * 1.3} ${x - bend},${top * 0.5},${w} ${x},-6,${w * 0.82}`), c, {
    s: w * 0.5,
    hi: 2,
  });
  if (foot === 'hoof')
    return p.form(loop(`${x - w * 0.8},-${w * 1.1}! ${x + w * 0.9},-${w * 1.1}! ${x + w * 1.3},0! ${x - w},0!`), sole, {
      s: 3,
      hi: 1.4,
    });
  p.form(
    loop(
      `${x - w},-${w * 0.9} ${x + w * 0.5},-${w * 1.3} ${x + w * 1.9},-${w * 0.7} ${x + w * 1.8},0! ${x - w * 0.9},0!`,
    ),
    sole,
    {
      s: 3,
      hi: 1.6,
    },
  );
  if (foot === 'claw')
    for (const k of [0.6, 1.3, 2])
      p.form(
        loop(`${x + w * (k - 0.3)},-${w * 0.5}! ${x + w * (k + 0.25)},-${w * 0.5}! ${x + w * (k + 0.3)},1!`),
        '#f3e6c8',
        {
          s: 1,
          hi: 0,
          rim: 0,
          line: 1.4,
        },
      );
}
// All four as parts: call it before the body with 'far' and after it with 'near'.
export function legs(part: Kit['part'], B: Kit['B'], side: 'far' | 'near', c: string, w: number, o?: LegLook) {
  const pair = side === 'far' ? ['legB', 'legB2'] : ['legF', 'legF2'];
  for (const bone of pair)
    part(bone, bone, (p) =>
      leg(p, side === 'far' ? dim(c, 0.3) : c, B[bone][1], B[bone][2], w, {
        ...o,
        ...(o?.sole && side === 'far' && { sole: dim(o.sole, 0.3) }),
        bend: bone.endsWith('2') ? 2 : (o?.bend ?? 7),
      }),
    );
}

// ---- small ornaments ----
export const rivets = (p: Pen, c: string, ...list: [x: number, y: number, r?: number][]) =>
  list.forEach(([x, y, r = 2.4]) => p.form(disc(x, y, r), c, { s: 1, hi: 0.8, rim: 0, line: 1.2 }));
export const seams = (p: Pen, c: string, ...list: string[]) =>
  list.forEach((d) => p.line(path(d), dim(c, 0.45), 2, 0.75));
export const spikes = (p: Pen, c: string, list: [x: number, y: number, deg: number, k?: number][], o?: FormLook) =>
  list.forEach(([x, y, deg, k = 1]) =>
    p.at(x, y, deg, () => p.form(loop('-7,3! -4,-12 0,-26! 4,-12 7,3!'), c, { s: 2.5, hi: 1.6, ...o }), k),
  );
export const feather = (p: Pen, c: string, x: number, y: number, deg: number, long: number, w: number, o?: FormLook) =>
  p.at(x, y, deg, () =>
    p.form(
      loop(
        `0,4! ${w},-${long * 0.35} ${w * 0.8},-${long * 0.75} 0,-${long}! -${w * 0.8},-${long * 0.7} -${w},-${long * 0.3}`,
      ),
      c,
      {
        s: 3,
        hi: 1.8,
        ...o,
      },
    ),
  );
