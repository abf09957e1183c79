// Bodies and clothes, drawn in the figure's own measure: the ground is y 0, the hero looks to the right.
// A costume is a row of blocks (top, hem, sleeve, legs, mantle); every block fits every build.

import { skinO } from './limbs.ts';
import type { Look } from './look.ts';
import { dim, disc, limb, lit, loop, mix, type Pen, path, poly, rosy } from './pen.ts';

/**
 * The blocks below take their measures from here, so one costume fits every build. Widths are
 * positive distances from the middle line, heights are negative y, with neck above shoulders above
 * waist above hips. Many path strings write a minus sign directly before a width, as in -${B.sh -
 * 6}, so even a reduced width must stay above zero.
 */
export interface Body {
  /** Half widths of shoulders, waist and hips. */
  sh: number;
  wa: number;
  hip: number;
  /** Half thickness. */
  arm: number;
  leg: number;
  /** Heights of neck, shoulders, waist and hips. */
  neck: number;
  sho: number;
  waist: number;
  hips: number;
  /** Its size. */
  head: number;
}

/**
 * Measures before rarity, age and sex are applied. bodyOf works on a copy, so these rows stay as
 * they are.
 */
const BUILDS: Record<string, Body> = {
  slim: { sh: 25, wa: 18, hip: 22, arm: 8.6, leg: 10.6, neck: -146, sho: -134, waist: -102, hips: -80, head: 1.04 },
  even: { sh: 29, wa: 22, hip: 25, arm: 9.6, leg: 12, neck: -146, sho: -133, waist: -101, hips: -79, head: 1.04 },
  broad: { sh: 43, wa: 35, hip: 33, arm: 13.4, leg: 15.4, neck: -154, sho: -137, waist: -100, hips: -74, head: 0.97 },
  giant: { sh: 55, wa: 43, hip: 38, arm: 16, leg: 18.5, neck: -170, sho: -148, waist: -104, hips: -74, head: 0.96 },
  small: { sh: 23, wa: 19, hip: 21, arm: 8.4, leg: 10.4, neck: -116, sho: -106, waist: -79, hips: -61, head: 1.02 },
  tall: { sh: 30, wa: 21, hip: 24, arm: 9.2, leg: 11.4, neck: -170, sho: -156, waist: -119, hips: -94, head: 0.98 },
};
// The build of one hero: the higher the rarity, the longer the legs; men are broader in the shoulders, women in the hips.
export function bodyOf({ build, rarity, she, age }: Look): Body {
  // The spread makes a copy. The lines below write to B, and without it each call would change the
  // shared row and heroes would grow from one drawing to the next. rarity is an index from 0 to 6;
  // beyond that the lookup gives undefined and the heights become NaN.
  const B = { ...BUILDS[build] },
    up = age === 'child' ? 2 : [5, 5, 6, 7, 11, 17, 20][rarity]!;
  // Up is negative, so subtracting lifts. All four heights move by the same amount, which
  // lengthens the legs and leaves the torso alone: an even build of rarity 6 goes from waist -101
  // and hips -79 to -121 and -99, still 22 apart.
  for (const k of ['neck', 'sho', 'waist', 'hips'] as const) B[k] -= up;
  // she is tested before age, so a girl gets the women's factors too, while a boy keeps the plain
  // measures of his build.
  const k: Partial<Body> = she
    ? { sh: 0.93, wa: 0.88, hip: 1.04, arm: 0.92, leg: 0.94 }
    : age === 'child'
      ? {}
      : { sh: 1.07, wa: 1.04, hip: 0.97, arm: 1.06, leg: 1.03 };
  // Touches just the keys listed in k; heights and head are not among them. Rounding to one
  // decimal keeps the path strings short: an arm of 9.6 times 0.92 is 8.832 and becomes 8.8.
  for (const [name, by] of Object.entries(k) as [keyof Body, number][]) B[name] = Math.round(B[name] * by * 10) / 10;
  return B;
}
/**
 * Each further argument is a crease of its own, drawn in a darker shade of the cloth it is given.
 * Callers run it within inside, after the larger areas.
 */
const folds = (p: Pen, c: string, ...s: string[]) => s.forEach((d) => p.line(path(d), dim(c, 0.42), 1.8, 0.8));

// ---- torso ----
const trunk = (B: Body) =>
  loop(
    `-6,${B.neck} -${B.sh},${B.sho - 6} -${B.sh - 1},${B.sho + 14} -${B.wa},${B.waist} -${B.wa + 2},${B.waist + 12} 4,${B.waist + 15} ${B.wa + 6},${B.waist + 12} ${B.wa + 4},${B.waist} ${B.sh + 2},${B.sho + 14} ${B.sh + 1},${B.sho - 6} 12,${B.neck}`,
  );
/**
 * The middle point lies at x 6 and 3 lower than the ends, so the belt sags and its front is turned
 * to the right, the way the hero looks. The colour comes from the caller, as belts may be leather,
 * cloth or trim.
 */
const belt = (p: Pen, _L: Look, B: Body, y: number, c: string, w = 5) =>
  p.form(limb(`-${B.wa + 2},${y},${w} 6,${y + 3},${w} ${B.wa + 6},${y},${w}`), c, { s: 2, hi: 1.4 });
/**
 * Placed at x 6 to match the lowest point of belt. Callers pass a y 2 below that of their belt,
 * because the belt sags there. At r 5 the plate spans 0 to 11.
 */
const buckle = (p: Pen, L: Look, y: number, r = 5) => {
  p.form(loop(`0,${y - r} ${6 + r},${y - r} ${6 + r},${y + r} 0,${y + r}`), L.trim, { s: 2, rim: 0 });
  p.gem(6, y, r * 0.45, L.accent);
};

/**
 * One signature for tops, hems and mantles, so a block can be picked by its name and called
 * without knowing which it is.
 */
type Clothes = Record<string, (p: Pen, L: Look, B: Body) => void>;

/**
 * Each top begins with trunk, which gives the silhouette, and lays everything else over it. The
 * belt comes late because it has to cross the front of the garment.
 */
export const TOP: Clothes = {
  wrap(p, L, B) {
    // a jacket crossed over the chest, with a wide sash
    p.form(trunk(B), L.main, {
      inside() {
        // The bare neck goes first; the two broad borders then cover its edges and make the
        // neckline. The first border runs from the left of the neck to the right of the waist.
        p.flat(loop(`-8,${B.neck} 14,${B.neck} 8,${B.sho + 12}!`), L.skin);
        p.line(path(`-10,${B.neck - 2} -4,${B.sho + 2} ${B.wa + 2},${B.waist}`), L.second, 7);
        p.line(path(`16,${B.neck - 2} 13,${B.sho + 4} 4,${B.sho + 14}`), L.second, 7);
        folds(
          p,
          L.main,
          `-${B.sh - 6},${B.sho + 10} -${B.wa - 6},${B.waist - 4}`,
          `${B.sh - 6},${B.sho + 12} ${B.wa},${B.waist - 4}`,
        );
      },
    });
    belt(p, L, B, B.waist + 6, L.second, 8);
    // A thin cord along the middle of the sash, then a knot on it. The cord is 1 above the sash's
    // own line, and both sag to the front by 3.
    p.line(path(`-${B.wa},${B.waist + 5} 6,${B.waist + 8} ${B.wa + 4},${B.waist + 5}`), L.trim, 2.4);
    p.form(loop(`4,${B.waist + 3} 14,${B.waist + 3} 13,${B.waist + 13} 5,${B.waist + 13}`), L.trim, { s: 2, rim: 0 });
  },
  coat(p, L, B) {
    // broad lapels, a row of buttons
    p.form(trunk(B), L.main, {
      inside() {
        p.flat(loop(`-4,${B.neck} 14,${B.neck} 13,${B.waist} 5,${B.waist}`), L.second);
        folds(p, L.main, `-${B.sh - 8},${B.sho + 14} -${B.wa - 5},${B.waist}`);
      },
    });
    // The lapels are separate shapes over the front panel, a little darker than the coat. Both end
    // 6 above the waist, at x 7 and 11, so the panel narrows to a gap of 4 between them.
    p.form(loop(`-8,${B.neck}! -18,${B.sho} -12,${B.sho + 13}! 7,${B.waist - 6}! 0,${B.sho + 4}`), dim(L.main, 0.12), {
      s: 3,
      rim: 0,
    });
    p.form(loop(`15,${B.neck}! 23,${B.sho} 20,${B.sho + 11}! 11,${B.waist - 6}! 12,${B.sho + 4}`), dim(L.main, 0.12), {
      s: 3,
    });
    belt(p, L, B, B.waist + 5, L.leather);
    buckle(p, L, B.waist + 7);
  },
  // The trunk is cloth here and the steel is a second shape on it. The steel ends at the waist + 6
  // in front while the trunk goes on to + 15, so cloth shows below, and the belt at + 8 covers the
  // lower edge of the metal.
  plate(p, L, B) {
    // a breastplate with a ridge and the camp's stone
    p.form(trunk(B), dim(L.second, 0.2));
    p.form(
      loop(
        `-${B.sh + 1},${B.sho - 7} -${B.sh},${B.sho + 18} -${B.wa - 1},${B.waist - 2} 7,${B.waist + 6}! ${B.wa + 5},${B.waist - 3} ${B.sh + 3},${B.sho + 17} ${B.sh + 2},${B.sho - 7} 8,${B.sho - 2}`,
      ),
      L.steel,
      {
        s: 7,
        hi: 3,
        // The ridge is at x 7 rather than 0, since the chest is turned to the right. The colour is
        // laid on the side beyond the ridge, then the ridge line and the trim follow over it.
        inside() {
          p.fade(poly(`7,${B.neck} 60,${B.neck} 60,${B.hips} 7,${B.hips}`), L.main, L.main, { o1: 0.32, o2: 0.1 });
          p.line(path(`7,${B.neck} 9,${B.sho + 14} 7,${B.hips}`), dim(L.steel, 0.45), 2);
          p.line(
            path(`-${B.sh},${B.sho + 15} -8,${B.sho + 24} 7,${B.sho + 27} 20,${B.sho + 24} ${B.sh + 2},${B.sho + 15}`),
            L.trim,
            3.2,
          );
        },
      },
    );
    p.gem(8, B.sho + 10, 5, L.accent);
    belt(p, L, B, B.waist + 8, L.leather, 5);
    buckle(p, L, B.waist + 10, 5);
  },
  scale(p, L, B) {
    // rows of lacquered scales
    p.form(trunk(B), L.main, {
      inside() {
        // Five rows from top to bottom, 9 apart, with scales 11 high, so each row covers the tips
        // of the one above by 2. Odd rows shift by 5, half a scale, like roof tiles: for shoulders
        // of 30 they start at -29 instead of -34. The loop starts and ends beyond the shoulders to
        // leave no gaps at the sides.
        for (let r = 0; r < 5; r++)
          for (let x = -B.sh - 4 + (r % 2) * 5; x < B.sh + 8; x += 10) {
            const y = B.sho - 4 + r * 9,
              d = loop(`${x - 5},${y}! ${x + 5},${y}! ${x + 5},${y + 7} ${x},${y + 11} ${x - 5},${y + 7}`);
            p.flat(d, r % 2 ? L.main : dim(L.main, 0.1));
            p.line(d, dim(L.main, 0.5), 1.3);
          }
        // Darkens the side turned away, over the finished scales. Before the loop it would be
        // painted over.
        p.fade(poly(`4,${B.neck} 60,${B.neck} 60,${B.hips} 10,${B.hips}`), dim(L.main, 0.6), dim(L.main, 0.6), {
          o1: 0.34,
          o2: 0.34,
        });
      },
    });
    p.line(path(`-${B.sh - 4},${B.sho - 8} -6,${B.sho + 4} 12,${B.sho + 4} ${B.sh - 2},${B.sho - 8}`), L.trim, 4);
    belt(p, L, B, B.waist + 6, L.second, 6.5);
    buckle(p, L, B.waist + 8, 5.5);
  },
  straps(p, L, B) {
    // dark cloth under crossed leather
    p.form(trunk(B), L.main, {
      inside() {
        p.line(path(`-${B.sh},${B.sho - 4} ${B.wa + 4},${B.waist + 4}`), L.leather, 7);
        p.line(path(`${B.sh},${B.sho - 4} -${B.wa},${B.waist + 4}`), L.leather, 7);
        // A thin shine along the upper edge of the first strap, drawn after both. The stud that
        // follows covers the place where the straps cross.
        p.line(path(`-${B.sh - 2},${B.sho - 6} ${B.wa + 6},${B.waist + 1}`), lit(L.leather, 0.4), 1.2);
      },
    });
    p.form(disc(3, B.sho + 17, 5.5), L.trim, { s: 2, rim: 0 });
    belt(p, L, B, B.waist + 5, L.leather, 4);
    belt(p, L, B, B.waist + 14, dim(L.leather, 0.2), 3.4);
    // A pouch at the rear hip. It comes after both belts so that it hangs in front of them.
    p.form(
      loop(
        `-${B.wa},${B.waist + 8} -${B.wa - 10},${B.waist + 9} -${B.wa - 10},${B.waist + 21} -${B.wa + 2},${B.waist + 20}`,
      ),
      L.leather,
      {
        s: 3,
        rim: 0,
      },
    );
  },
  stole(p, L, B) {
    // a plain robe with a broad embroidered band
    p.form(trunk(B), L.main, {
      inside() {
        folds(
          p,
          L.main,
          `-${B.sh - 7},${B.sho + 12} -${B.wa - 4},${B.waist}`,
          `${B.sh - 4},${B.sho + 12} ${B.wa + 1},${B.waist}`,
        );
      },
    });
    // The band goes round the neck and falls in front to 6 below the hips, lower than the trunk
    // itself. The belt is drawn after it and ties it in at the waist.
    p.form(
      loop(
        `-16,${B.neck + 1} 5,${B.sho + 12} 24,${B.neck + 1} 26,${B.sho - 2} 14,${B.sho + 18} 13,${B.hips + 6}! -1,${B.hips + 6}! -1,${B.sho + 18} -18,${B.sho - 1}`,
      ),
      L.second,
      { s: 2, rim: 0, stroke: dim(L.trim, 0.3), line: 2.6 },
    );
    p.gem(6, B.sho + 18, 4.6, L.accent);
    belt(p, L, B, B.waist + 6, L.trim, 3);
  },
  bare(p, L, B) {
    // skin, a band of cloth, a string of beads
    p.form(trunk(B), L.skin, {
      ...skinO(L),
      // Has to stand after the spread of skinO: the later property wins, so this painting is used
      // whatever that object brings along.
      inside() {
        // Women get a band of cloth from 2 below the shoulders to 7 above the waist; otherwise the
        // lines of chest and belly are drawn, in a tone of the skin.
        if (L.she) p.flat(poly(`-60,${B.sho + 2} 60,${B.sho + 2} 60,${B.waist - 7} -60,${B.waist - 7}`), L.main);
        else {
          p.line(
            path(
              `-${B.wa - 3},${B.sho + 19} 0,${B.sho + 22} 7,${B.sho + 17} 15,${B.sho + 21} ${B.wa + 2},${B.sho + 18}`,
            ),
            rosy(L, 0.4),
            2.2,
          );
          p.line(path(`7,${B.sho + 26} 7,${B.waist}`), rosy(L, 0.4), 2);
        }
      },
    });
    // Seven beads, 7 apart, from x -17 to 25. The power of 1.7 bends the row into a hanging curve:
    // the middle bead is 6 below the shoulder line and the outer ones, about 11.7 higher, end
    // above it. For i 0 the test is false, so that bead alone takes the trim colour.
    for (let i = -3; i < 4; i++)
      p.form(disc(4 + i * 7, B.sho + 6 - Math.abs(i) ** 1.7 * 1.8, 4.2), i ? L.second : L.trim, {
        s: 2,
        rim: 0,
        hi: 1,
        line: 1.6,
      });
    belt(p, L, B, B.waist + 8, L.leather, 7);
    buckle(p, L, B.waist + 10, 6);
  },
};

// ---- what hangs from the belt, below the torso; the wind comes from the right ----
const skirt = (B: Body, end: number, out: number, sway = 1) => {
  // a bell: narrow at the belt, hollow sides, a waving hem
  const y = B.waist + 4,
    l = -B.hip - out * (1 + 0.35 * sway),
    r = B.hip + out * 0.75 + 4,
    w = r - l,
    mid = y + (end - y) * 0.5;
  // The left edge gets out * (1 + 0.35 * sway) and the right one just 0.75 * out + 4, so the cloth
  // leans to the left. For hips of 25 and out 18 the hem runs from -49.3 to 42.5. The points
  // between lie at fixed fractions of that width, in turn lower and higher, which makes the waves.
  return loop(
    `-${B.wa},${y}! -${B.hip + out * 0.3},${mid} ${l},${end - 7}! ${l + w * 0.2},${end + 2} ${l + w * 0.38},${end - 4} ${l + w * 0.58},${end + 3} ${l + w * 0.8},${end - 3} ${r},${end - 7}! ${B.hip + out * 0.16 + 3},${mid} ${B.wa + 5},${y}!`,
  );
};
const border = (p: Pen, B: Body, end: number, out: number, c: string, w: number, up = 4) => {
  // Repeats the hem of skirt for a stroke along it. The 1.35 is skirt's factor at sway 1, so the
  // border fits only skirts with that default. The fractions 0.2 to 0.8 have to stay equal in
  // both, and up lifts the line above the edge.
  const l = -B.hip - out * 1.35,
    r = B.hip + out * 0.75 + 4,
    k = r - l;
  p.line(
    path(
      `${l - 4},${end - 8 - up} ${l + k * 0.2},${end + 1 - up} ${l + k * 0.38},${end - 5 - up} ${l + k * 0.58},${end + 2 - up} ${l + k * 0.8},${end - 4 - up} ${r + 4},${end - 8 - up}`,
    ),
    c,
    w,
  );
};
/**
 * Hems start about 4 below the waist, under the belt of the top, and measure their length from the
 * hips or, for the robe, from the ground.
 */
export const HEM: Clothes = {
  tunic(p, L, B) {
    // Shared by the skirt, its creases and its border. If they used different ends, the border
    // would leave the hem.
    const e = B.hips + 30;
    p.form(skirt(B, e, 9), L.main, {
      s: 7,
      inside() {
        folds(p, L.main, `-9,${B.waist + 14} -17,${e - 12}`, `15,${B.waist + 14} 21,${e - 12}`);
        border(p, B, e, 9, L.trim, 6, 1);
      },
    });
    p.form(
      loop(
        `-${B.wa - 2},${B.waist + 8}! -${B.wa + 6},${B.waist + 30} -${B.wa + 18},${B.hips + 38}! -${B.wa + 2},${B.hips + 36}! -${B.wa - 8},${B.waist + 10}!`,
      ),
      L.second,
      { s: 3 },
    );
  },
  robe(p, L, B) {
    p.form(skirt(B, -8, 17, 0), dim(L.main, 0.4), { s: 0, rim: 0 });
    p.form(skirt(B, -5, 18), L.main, {
      s: 9,
      inside() {
        folds(p, L.main, `-12,${B.waist + 16} -28,-22`, `-3,${B.waist + 34} -9,-22`, `20,${B.waist + 18} 33,-22`);
        // Two borders on the same hem: the broad one is 13 wide and centred on the edge, the thin
        // one lies 10 higher, 3.5 above the upper side of the first.
        border(p, B, -5, 18, L.second, 13, 0);
        border(p, B, -5, 18, L.trim, 2.6, 10);
      },
    });
    p.form(loop(`0,${B.waist + 8}! 14,${B.waist + 8}! 18,-44 19,-24! 7,-14! -7,-24! -4,-44`), L.second, {
      s: 3,
      rim: 0,
      stroke: dim(L.trim, 0.35),
      inside() {
        p.line(path('-8,-32 6,-23 20,-32'), L.trim, 2.6);
      },
    });
    p.gem(6, -38, 2.8, L.accent);
  },
  tails(p, L, B) {
    p.form(skirt(B, B.hips + 12, 2), L.pants, { s: 4 });
    for (const s of [-1, 1]) {
      // Mirrors a point by s and then moves it 3 to the right, so the tails part around x 3, the
      // front of the turned body: x 3 becomes 0 on the left and 6 on the right. The left tail
      // reaches 26 beyond the hip and the right one 15, since the wind pushes both to the left.
      const q = (x: number, y: number) => `${s * x + 3},${y}`,
        d = [
          `${q(3, B.waist + 6)}!`,
          `${q(B.wa + 2, B.waist + 6)}!`,
          q(B.hip + 8, B.hips + 22),
          `${q(B.hip + (s < 0 ? 26 : 15), B.hips + 52)}!`,
          q(B.hip, B.hips + 49),
          `${q(10, B.hips + 40)}!`,
          q(7, B.hips + 10),
        ].join(' ');
      p.form(loop(d), L.main, {
        s: 6,
        inside() {
          p.line(
            path(
              [
                q(3, B.waist + 6),
                q(7, B.hips + 10),
                `${q(10, B.hips + 40)}!`,
                q(B.hip, B.hips + 49),
                q(B.hip + 26, B.hips + 52),
              ].join(' '),
            ),
            L.trim,
            5,
          );
        },
      });
    }
  },
  plates(p, L, B) {
    // hanging plates of armour over cloth
    p.form(skirt(B, B.hips + 28, 7), L.main, { s: 6 });
    // Position, tilt and half width of each plate. The middle one is last and overlaps the inner
    // edges of the two at the sides.
    for (const [x, t, w] of [
      [-B.hip + 2, 15, 11],
      [B.hip + 2, -12, 10],
      [4, 0, 13],
    ])
      p.at(x, B.waist + 8, t, () => {
        p.form(loop(`-${w * 0.8},0 ${w * 0.8},0 ${w},25 0,35! -${w},25`), L.steel, {
          s: 4,
          inside() {
            p.line(path(`-${w},11 0,14 ${w},11`), dim(L.steel, 0.5), 1.6);
            p.line(path(`-${w},23 0,33 ${w},23`), L.trim, 5);
          },
        });
      });
  },
  petals(p, L, B) {
    // pointed panels over a short skirt
    const y = B.waist + 4,
      e = B.hips + 24;
    p.form(skirt(B, e, 10), lit(L.second, 0.1), { s: 6 });
    // The outer panels come first and the two near the middle after them, so the front ones lie on
    // top. The lighter skirt drawn before fills the gaps between the points.
    for (const [x, t, k] of [
      [-13, 33, 1],
      [20, -30, 0.95],
      [-5, 12, 1.12],
      [12, -11, 1.08],
    ])
      p.at(
        x,
        y,
        t,
        () =>
          p.form(loop('-7,0! -13,22 -14,40! 0,53! 14,40! 13,22 7,0!'), L.main, {
            s: 5,
            inside() {
              p.line('M-16,37L0,50L16,37', L.trim, 4.4);
            },
          }),
        k,
      );
  },
  tabard(p, L, B) {
    // short sides, a long front cloth
    p.form(skirt(B, B.hips + 22, 7), dim(L.main, 0.18), { s: 5 });
    // The long cloth reaches 58 below the hips, against 22 for the skirt behind it. The trim line
    // inside repeats its pointed lower edge about 7 higher, so the two belong together.
    p.form(
      loop(
        `-5,${B.waist + 9}! 17,${B.waist + 9}! 20,${B.hips + 30} 19,${B.hips + 50}! 6,${B.hips + 58}! -9,${B.hips + 49}! -7,${B.hips + 30}`,
      ),
      L.second,
      {
        s: 4,
        stroke: dim(L.trim, 0.3),
        line: 2.6,
        inside() {
          p.line(`M-12,${B.hips + 43}L6,${B.hips + 51}L22,${B.hips + 43}`, L.trim, 3);
        },
      },
    );
    p.gem(6, B.hips + 28, 3.4, L.accent);
  },
  fur(p, L, B) {
    // The hem jumps between deep and shallow points to look torn. All of them hang from hip and
    // waist measures, so the number of tufts is the same for each build.
    p.form(
      loop(
        `-${B.wa},${B.waist + 4}! -${B.hip + 4},${B.hips + 10} -${B.hip + 15},${B.hips + 28}! -${B.hip + 1},${B.hips + 24} -${B.hip - 5},${B.hips + 37}! -6,${B.hips + 25} 0,${B.hips + 40}! 9,${B.hips + 27} 16,${B.hips + 38}! 20,${B.hips + 24} ${B.hip + 12},${B.hips + 30}! ${B.hip + 6},${B.hips + 8} ${B.wa + 6},${B.waist + 4}!`,
      ),
      L.leather,
      {
        s: 7,
        inside() {
          p.line(path(`-${B.hip + 10},${B.hips + 6} 0,${B.hips + 12} ${B.hip + 14},${B.hips + 6}`), L.trim, 3);
        },
      },
    );
    p.form(
      loop(
        `-${B.wa},${B.waist + 8}! -${B.wa + 14},${B.waist + 36} -${B.wa + 24},${B.waist + 52}! -${B.wa + 8},${B.waist + 50}! -${B.wa - 8},${B.waist + 10}!`,
      ),
      L.second,
      { s: 3 },
    );
  },
  wisp(p, L, B) {
    const y = B.waist + 4;
    // A tail of mist instead of a skirt: it narrows, swings left to -50 and curls back. The
    // heights count from the waist and not from the ground, so it ends 92 below y whatever the
    // length of the legs.
    p.form(
      loop(
        `-${B.wa + 1},${y}! -${B.hip + 9},${y + 28} -${B.hip - 2},${y + 52} -10,${y + 64} -34,${y + 70} -50,${y + 56}! -46,${y + 88} -4,${y + 92} 20,${y + 70} ${B.hip + 10},${y + 34} ${B.wa + 5},${y}!`,
      ),
      L.main,
      {
        s: 8,
        inside() {
          p.fade(poly(`-90,${y + 20} 90,${y + 20} 90,${y + 96} -90,${y + 96}`), L.light, lit(L.light, 0.6), { o1: 0 });
        },
      },
    );
  },
};

const tufts = (x: number, y: number, rx: number, ry: number, n = 11) => {
  let d = '';
  for (let i = 0; i < n; i++) {
    // Each turn of the loop adds an outer point at angle a and an inner one at b. b lies 3.6 /
    // 6.283, about 57 percent, of the way to the next tip, so the tufts lean to one side. The
    // outer points go to 1.16 and 1.22 of the radii, so the fur is larger than rx and ry say.
    const a = (i / n) * 6.283 + 1.2,
      b = a + 3.6 / n;
    d += ` ${x + rx * 1.16 * Math.cos(a)},${y + ry * 1.22 * Math.sin(a)}! ${x + rx * 0.9 * Math.cos(b)},${y + ry * 0.88 * Math.sin(b)}`;
  }
  return loop(d);
};
// ---- over the shoulders, above the arms ----
export const MANTLE: Clothes = {
  // Paints nothing, but gives costumes without a mantle, such as scholar, a name that can be
  // looked up like the others.
  none() {},
  collar(p, L, B) {
    p.form(
      loop(
        `-20,${B.neck + 10} -24,${B.neck - 12}! 0,${B.neck - 2} 24,${B.neck - 14}! 25,${B.neck + 9} 5,${B.neck + 15}`,
      ),
      L.second,
      {
        s: 4,
        stroke: dim(L.trim, 0.3),
        line: 2.6,
      },
    );
  },
  scarf(p, L, B) {
    // The loose end is drawn before the scarf itself, so its start is hidden under the wrap. Its
    // width falls to 0 at the tip, and it flies to the left with the wind.
    p.form(
      limb(`-16,${B.neck + 6},6 -36,${B.neck + 18},8 -58,${B.neck + 12},8 -78,${B.neck + 26},0`),
      dim(L.second, 0.15),
      { s: 4 },
    );
    p.form(limb(`-${B.sh - 4},${B.neck + 4},8 4,${B.neck + 12},9.5 ${B.sh - 1},${B.neck + 3},8`), L.second, {
      s: 5,
      inside() {
        folds(p, L.second, `-16,${B.neck + 6} 2,${B.neck + 9} 20,${B.neck + 2}`);
      },
    });
  },
  pauldrons(p, L, B) {
    // The right shoulder comes first with the smaller 0.86, the left one after it with 1.08. The
    // sign of x also picks the tilt, 12 or -12. The collar piece is drawn after the loop and
    // covers the inner edges.
    for (const [x, k] of [
      [B.sh + 1, 0.86],
      [-B.sh, 1.08],
    ])
      p.at(
        x,
        B.sho - 4,
        x < 0 ? -12 : 12,
        () => {
          p.form(loop('-17,11 -16,-7 0,-15 16,-7 17,11 0,15'), L.steel, {
            s: 5,
            hi: 2.6,
            inside() {
              p.line(path('-18,9 0,13 18,9'), L.trim, 5.5);
            },
          });
          p.gem(-1, -3, 3.6, L.accent);
        },
        k,
      );
    p.form(limb(`-18,${B.neck + 5},6 4,${B.neck + 12},7 24,${B.neck + 4},6`), L.steel, { s: 3 });
  },
  fur(p, L, B) {
    // Two overlapping tufts whose places and widths grow with the shoulders. The left one is wider
    // and higher and is painted over the other; the clasp follows, near the point where they meet.
    for (const [x, y, rx, ry] of [
      [B.sh * 0.62, B.sho - 3, B.sh * 0.62, 13],
      [-B.sh * 0.5, B.sho - 1, B.sh * 0.78, 16],
    ])
      p.form(tufts(x, y, rx, ry), L.fur, { s: 5 });
    p.form(disc(4, B.sho + 8, 6), L.trim, { s: 2, rim: 0 });
    p.gem(4, B.sho + 8, 3, L.accent);
  },
  cape(p, L, B) {
    const d = loop(
      `-12,${B.neck}! -${B.sh + 12},${B.sho + 6} -${B.sh + 15},${B.sho + 24}! -10,${B.sho + 18} 6,${B.sho + 23}! 20,${B.sho + 17} ${B.sh + 13},${B.sho + 20}! ${B.sh + 8},${B.sho} 17,${B.neck}!`,
    );
    p.form(d, L.second, {
      s: 6,
      inside() {
        // Follows the lower edge of d with each point 2 higher, so the trim sits on the cloth and
        // not beside it. Change one and the other has to change as well.
        p.line(
          path(
            `-${B.sh + 15},${B.sho + 22} -10,${B.sho + 16} 6,${B.sho + 21} 20,${B.sho + 15} ${B.sh + 13},${B.sho + 18}`,
          ),
          L.trim,
          4.4,
        );
      },
    });
    p.gem(5, B.neck + 11, 5, L.accent);
  },
  shawl(p, L, B) {
    // A single band from the right shoulder across the chest, over the left shoulder and down the
    // back. The last width is 0, so it ends in a point 72 below the shoulders.
    p.form(
      limb(
        `${B.sh + 6},${B.sho + 10},5 ${B.sh - 2},${B.sho - 4},6 4,${B.sho + 8},6 -${B.sh - 2},${B.sho - 3},6 -${B.sh + 12},${B.sho + 18},6 -${B.sh + 10},${B.sho + 48},6 -${B.sh + 26},${B.sho + 72},0`,
      ),
      lit(L.second, 0.1),
      { s: 3 },
    );
  },
  leaves(p, L, B) {
    // Two leaves per side, the outer ones tilted about twice as far as the inner. x is a share of
    // the shoulder width, so they spread on broad builds, while the heights are fixed steps. The
    // cord drawn afterwards covers their upper ends.
    for (const [x, y, t] of [
      [B.sh * 0.9, 4, -62],
      [-B.sh * 0.95, 5, 64],
      [B.sh * 0.5, 8, -30],
      [-B.sh * 0.5, 9, 32],
    ])
      p.at(x, B.sho - 12 + y, t, () =>
        p.form(loop('0,-8! 9,4 7,16 0,25! -7,16 -9,4'), mix(L.second, '#6fae5a', 0.55), {
          s: 3,
          inside() {
            p.line('M0,-6L0,22', '#e9f2c0', 1.4, 0.7);
          },
        }),
      );
    p.form(limb(`-${B.sh * 0.7},${B.neck + 5},4 4,${B.neck + 12},5 ${B.sh * 0.75},${B.neck + 4},4`), L.second, {
      s: 2,
    });
    p.gem(5, B.neck + 13, 4.4, L.accent);
  },
};

// A costume is a row of blocks. jobs: who may wear it.
interface Costume {
  /**
   * A key of TOP.
   */
  top: string;
  /**
   * A key of HEM.
   */
  hem: string;
  sleeve: string;
  legs: string;
  /**
   * A key of MANTLE, with none for bare shoulders.
   */
  mantle: string;
  /**
   * Roles with a space between them, in the same words as job in WEAPONS.
   */
  jobs: string;
  /** Only worn by women (f) or men (m). */
  who?: string;
}

/**
 * The block names are plain strings, so the compiler accepts a misspelt one and the mistake shows
 * only when the block is looked up. The same word can mean different blocks: hunter has fur as hem
 * and as mantle, two separate drawings. dancer and monk are the two with who; the rest leave it
 * undefined.
 */
export const COSTUMES: Record<string, Costume> = {
  warden: { top: 'plate', hem: 'plates', sleeve: 'steel', legs: 'greaves', mantle: 'pauldrons', jobs: 'guard' },
  banner: { top: 'scale', hem: 'tabard', sleeve: 'tight', legs: 'greaves', mantle: 'pauldrons', jobs: 'guard attack' },
  captain: { top: 'coat', hem: 'tails', sleeve: 'tight', legs: 'boots', mantle: 'collar', jobs: 'attack control' },
  wanderer: { top: 'wrap', hem: 'tunic', sleeve: 'tight', legs: 'wraps', mantle: 'scarf', jobs: 'attack assassin' },
  hunter: { top: 'bare', hem: 'fur', sleeve: 'bare', legs: 'boots', mantle: 'fur', jobs: 'attack guard' },
  shadow: { top: 'straps', hem: 'tabard', sleeve: 'bare', legs: 'wraps', mantle: 'scarf', jobs: 'assassin' },
  roofer: { top: 'straps', hem: 'tails', sleeve: 'tight', legs: 'boots', mantle: 'cape', jobs: 'assassin' },
  scholar: { top: 'wrap', hem: 'robe', sleeve: 'wide', legs: 'boots', mantle: 'none', jobs: 'control priest' },
  stargazer: { top: 'coat', hem: 'robe', sleeve: 'wide', legs: 'boots', mantle: 'cape', jobs: 'control' },
  dancer: {
    top: 'wrap',
    hem: 'petals',
    sleeve: 'puff',
    legs: 'bare',
    mantle: 'shawl',
    jobs: 'control priest assassin',
    who: 'f',
  },
  vesper: { top: 'stole', hem: 'robe', sleeve: 'wide', legs: 'boots', mantle: 'collar', jobs: 'priest' },
  gardener: { top: 'stole', hem: 'petals', sleeve: 'puff', legs: 'boots', mantle: 'leaves', jobs: 'priest control' },
  monk: { top: 'bare', hem: 'robe', sleeve: 'bare', legs: 'wraps', mantle: 'shawl', jobs: 'priest guard', who: 'm' },
};
