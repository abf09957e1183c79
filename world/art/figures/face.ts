// Faces of flesh: eyes, brows, noses, mouths and marks, in the head's measure (the face's middle line runs at x 14).
// A new shape is a new row here and a word in the lots of look.ts.

import type { Mood } from './figure.ts';
import { strands } from './hair.ts';
import type { Look } from './look.ts';
import { dim, disc, type FormLook, glare, limb, lit, loop, mix, type Pen, path, rosy, vivid } from './pen.ts';

// lines on dark skin are drawn darker still, so that a face reads at any size
const dusk = (L: Look) => Math.max(0, Math.min(1, (150 - glare(L.skin)) / 60));

// ---- eyes. w, h: how wide and open; tilt: how far the outer corner hangs; lid, low: how far the upper and the lower lid
// cover the eye; iris: its size; pupil: round, slit, star or ring; wing: length of the lash at the corner ----
interface Eye {
  /**
   * A share of the `full` width that eye() is given, not a length: 1.2 on an eye 21 wide gives
   * 25.2. The height `h` is a share of the look's eyeH in the same way. Left out or 0, each counts
   * as 1.
   */
  w?: number;
  h?: number;
  /**
   * In the head's units rather than a share. As y grows downwards, 5 hangs the outer corner and -6
   * lifts it; the far eye takes 0.8 of it.
   */
  tilt?: number;
  /**
   * Shares of the eye's height, cut from above by `lid` and from below by `low`.
   */
  lid?: number;
  low?: number;
  iris?: number;
  pupil?: string;
  wing?: number;
}

/**
 * Rows hold just what differs from `round`, whose empty row leaves every default in place and also
 * serves a look whose word isn't found here.
 */
const EYES: Record<string, Eye> = {
  round: {},
  almond: { w: 1.1, h: 0.84, tilt: -2.5, wing: 1.2 },
  fox: { w: 1.2, h: 0.7, tilt: -6, wing: 1.7, iris: 0.92 },
  doe: { w: 1.04, h: 1.1, tilt: 1, iris: 1.1, wing: 1.4 },
  droop: { w: 1.1, h: 0.86, tilt: 5, wing: 0.5 },
  drowsy: { w: 1.12, h: 0.98, lid: 0.36, tilt: 1.5 },
  merry: { w: 1.1, h: 0.96, low: 0.27, tilt: -1 },
  startled: { w: 1.06, h: 1.06, iris: 0.7 },
  cat: { w: 1.12, h: 0.94, tilt: -4, pupil: 'slit', wing: 1.3 },
  starlit: { h: 1.06, iris: 1.06, pupil: 'star' },
  ringed: { w: 1.04, h: 0.94, tilt: -1.5, pupil: 'ring' },
  hawk: { w: 1.14, h: 0.74, lid: 0.16, tilt: -3, iris: 0.86 },
  narrow: { w: 1.2, h: 0.54, tilt: -1, iris: 0.9 },
};
/**
 * rx and ry are the radii of the iris, so each pupil takes its own share of them. The star passes
 * over the colour it is given and is painted pale. A `pupil` word in EYES must have a row here, as
 * eye() has no fallback for it and the type admits any string.
 */
const PUPILS: Record<string, (p: Pen, x: number, y: number, rx: number, ry: number, c: string) => void> = {
  round: (p, x, y, rx, ry, c) => p.flat(disc(x, y, rx * 0.5, ry * 0.5), c),
  slit: (p, x, y, rx, ry, c) => p.flat(disc(x, y, rx * 0.24, ry * 0.74), c),
  ring(p, x, y, rx, ry, c) {
    p.line(disc(x, y, rx * 0.62, ry * 0.62), c, 1.8, 0.7);
    p.flat(disc(x, y, rx * 0.26, ry * 0.26), c);
  },
  star: (p, x, y, rx, ry) =>
    p.flat(
      loop(
        `${x},${y - ry * 0.66}! ${x + 1.7},${y - 1.7} ${x + rx * 0.7},${y}! ${x + 1.7},${y + 1.7} ${x},${y + ry * 0.66}! ${x - 1.7},${y + 1.7} ${x - rx * 0.7},${y}! ${x - 1.7},${y - 1.7}`,
      ),
      '#fffbe8',
      0.95,
    ),
};

// x, y: the middle of the eye; full: its width
function eye(p: Pen, L: Look, x: number, y: number, full: number, mood: Mood, far = false) {
  const E = EYES[L.eyes] || EYES.round,
    dark = mix(L.lash, '#1a1028', 0.7),
    m = far ? 1 : -1, // towards the ear
    w = full * (E.w || 1),
    h = L.eyeH * (E.h || 1) * (far ? 0.96 : 1),
    tilt = (E.tilt || 0) * (far ? 0.8 : 1);
  // Multiplying by m mirrors one set of shapes for both eyes. With w at 21 and x at -5, the near
  // eye runs from 5.5 at the nose to -15.5 at the ear; the far one, 16 wide at 32.5, from 24.5 to
  // 40.5.
  const q = (a: number, b: number) => `${x + (m * a * w) / 2},${y + b}`; // a: -1 at the nose, 1 at the ear
  // Joy, shut and hurt are plain strokes that return early, so nothing below needs to handle a
  // closed eye.
  if (mood === 'joy') return p.line(path(`${q(-1, 4)} ${q(0, -6)} ${q(1, 4 + tilt * 0.4)}`), dark, 4.2);
  if (mood === 'shut') {
    p.line(path(`${q(-1, 1)} ${q(0, 6)} ${q(1, 1 + tilt * 0.5)}`), dark, 4);
    return L.she && p.line(`M${q(0.7, 4)}L${q(1.1, 7)}`, dark, 2.4);
  }
  if (mood === 'hurt') return p.line(`M${q(1, -7)}L${q(-1, 1)}L${q(1, 8)}`, dark, 4);
  // The largest lid wins instead of the sum, so a fierce mood doesn't close a drowsy eye (0.36)
  // any further. For a round eye 20 high with no lid of its own, calm gives top -10 and low 9.2;
  // fierce gives top -4.8 and low 7.6.
  const cut = Math.max(E.lid || 0, L.lid, mood === 'fierce' ? 0.26 : 0),
    top = -h / 2 + h * cut,
    low = h * (0.46 - (E.low || 0) - (mood === 'fierce' ? 0.08 : 0)),
    white = loop(
      [
        q(1, 1 + tilt),
        q(0.55, top + 1.8 + tilt * 0.45),
        q(-0.3, top),
        q(-1, 0.5 - tilt * 0.3),
        q(-0.5, low),
        q(0.45, low + tilt * 0.4),
      ].join(' '),
    );
  p.flat(white, '#fffaf0');
  // Iris, glow, pupil and shadow are kept inside the white, so the lids cover whatever of the iris
  // reaches past the opening.
  p.within(white, () => {
    // Taken from `full` and not from w, so that a wide eye doesn't stretch its iris sideways. The
    // height gives way by about half: `narrow`, at 0.54, still keeps 0.747 of it, and the cap at 1
    // stops tall eyes from drawing it out.
    const rx = full * 0.42 * (E.iris || 1),
      ry = L.eyeH * 0.48 * (E.iris || 1) * Math.min(1, 0.45 + (E.h || 1) * 0.55),
      ix = x + 1.2,
      iy = y + (top + low) * 0.36 + 1;
    p.fade(disc(ix, iy, rx, ry), mix(L.eye, '#140b2b', 0.82), vivid(lit(L.eye, 0.2), 0.35));
    p.glow(ix, iy + ry * 0.7, rx, lit(L.eye, 0.6), 0.9);
    PUPILS[E.pupil || 'round'](p, ix, iy - 0.5, rx, ry, mix(L.eye, '#140b2b', 0.88));
    // The upper lid's shadow, laid last so that it also falls across the iris and pupil.
    p.flat(`M${x - w},${y + top - 4}H${x + w}V${y + top + 4.5}H${x - w}Z`, '#3b2452', 0.3);
  });
  // Goes beyond the corner at q(1): for a `fox` look with `she` set it is 0.34 * 1.7 = 0.578, so
  // the lash ends at q(1.578).
  const wing = L.she ? 0.34 * (E.wing || 1) : 0.08,
    t = L.she ? 3.2 : 2.6; // the lash: thickest over the pupil, with a flick towards the ear
  // The outline runs along the lash's upper edge from ear to nose and back along its lower edge.
  // It comes after the white to cover that shape's upper rim.
  p.flat(
    loop(
      [
        `${q(1 + wing, (L.she ? -2.5 : 1) + tilt)}!`,
        q(0.62, top + 0.6 + tilt * 0.5 - t * 0.7),
        q(-0.2, top - t),
        q(-0.96, -tilt * 0.3 - 1.5),
        `${q(-1.06, 1.5 - tilt * 0.3)}!`,
        q(-0.3, top + 1.6),
        q(0.56, top + 3.4 + tilt * 0.5),
        `${q(1, 2.6 + tilt)}!`,
      ].join(' '),
    ),
    dark,
  );
  // A wing of exactly 1, the default, gets no lower lash.
  if (L.she && !far && (E.wing || 1) > 1)
    p.line(`M${q(0.92, low * 0.5 + tilt)}L${q(1.24, low * 0.62 + tilt)}`, dark, 1.8);
  // This fold goes by the shape's own lids; neither L.lid nor a fierce mood brings it out.
  if (E.low || E.lid)
    p.line(path(`${q(-0.6, low + 3.4)} ${q(0, low + 4.6)} ${q(0.7, low + 3 + tilt * 0.4)}`), rosy(L, 0.5), 1.5, 0.8);
  // The larger y is the lower place, so the shine stays at least 4.5 beneath the upper lid. At
  // height 20, top -10 gives -4, while a fierce top of -4.8 pushes it down to -0.3.
  const shine = Math.max(-h * 0.2, top + 4.5);
  p.flat(disc(x - full * 0.14, y + shine, full * 0.17, Math.min(full * 0.2, h * 0.2)), '#fff');
  // The smaller spark is held 2.5 above the lower lid, which matters for shapes such as `merry`,
  // whose lower lid rides high.
  p.flat(disc(x + full * 0.25, y + Math.min(h * 0.2, low - 2.5), full * 0.09), '#fff', 0.85);
}

// ---- brows: heights of the outer end, the bend and the inner end, where the bend is, thickness, length ----
const BROWS: Record<string, [outer: number, bend: number, inner: number, at: number, thick: number, long: number]> = {
  arc: [3, -1.5, 1, 0.45, 1, 1],
  straight: [0, -0.5, 0, 0.5, 1.1, 1],
  peak: [4, -4, 2, 0.34, 1, 1.06],
  soft: [2, -0.5, 0.5, 0.5, 0.75, 0.86],
  bushy: [1, -2, 0, 0.45, 1.7, 1],
  short: [0, -1, 0, 0.5, 1.7, 0.5],
  worried: [4, 0, -3, 0.5, 0.9, 0.92],
  swept: [-4, -1, 2, 0.4, 1.15, 1.14],
};
/**
 * outer and inner are x places, and their order alone tells the near brow from the far one. Length
 * shrinks or grows about the middle: `short` turns -18 and 4 into -12.5 and 1.5.
 */
function brow(p: Pen, L: Look, outer: number, inner: number, y: number, tilt: number, c: string) {
  const [a, b, e, at, thick, long] = BROWS[L.brow] || BROWS.arc,
    w = (L.she ? 1.7 : 2.7) * thick,
    mid = (outer + inner) / 2,
    o = mid + (outer - mid) * long,
    i = mid + (inner - mid) * long;
  // A positive tilt lifts the outer end and sinks the inner one: at 5, up 1.5 and down 4, for a
  // scowl. At -5 both turn round, for a pained look.
  p.flat(
    limb(`${o},${y + a - tilt * 0.3},.3 ${o + (i - o) * at},${y + b},${w} ${i},${y + e + tilt * 0.8},${w * 0.8}`),
    c,
  );
}

type Feature = Record<string, (p: Pen, L: Look, c: string) => void>;

/**
 * Most points lie to the right of the middle line at 14, as the head is turned towards the far
 * side.
 */
const NOSES: Feature = {
  tick: (p, _L, c) => p.line(path('20.5,22 23,24 20.5,25.5'), c, 2),
  button(p, _L, c) {
    p.line(path('17.5,24 20.5,26 23.5,23.6'), c, 2.2);
    p.flat(disc(20.5, 21.6, 2, 1.6), '#ffffff', 0.4);
  },
  dot: (p, _L, c) => p.flat(disc(20.5, 24.5, 1.7, 1.3), c),
  straight: (p, _L, c) => p.line(path('17.5,6 20,16 24,23.5 19,26'), c, 1.9, 0.9),
  hook: (p, _L, c) => p.line(path('16,5 22.5,11 25.5,21 23,25.5! 19,25'), c, 2.1),
  broad(p, _L, c) {
    p.line(path('14,23.5 15.5,26 18.5,25.6'), c, 2);
    p.line(path('21,25.6 24.5,26 26,23'), c, 2);
  },
  upturned: (p, _L, c) => p.line(path('17,14 19,19 24.5,21.5! 22,25.5 19,25.6'), c, 1.8),
};

const lips = (p: Pen, L: Look, d: string) => p.flat(loop(d), vivid(mix(L.skin, '#b3264e', 0.6), 0.2), 0.9);
/**
 * Seen in calm and shut moods; face() puts a mouth of its own in place of these for joy, fierce
 * and hurt.
 */
const MOUTHS: Feature = {
  smile: (p, _L, c) => p.line(path('10,33 17,36.5 24,32.5'), c, 2.4),
  smirk: (p, _L, c) => p.line(path('9,35 17,36 25,31.5'), c, 2.4),
  flat: (p, _L, c) => p.line('M11,34.5L22,34', c, 2.4),
  open: (p, _L, c) => laugh(p, c),
  cat: (p, _L, c) => p.line(path('10,32.5 13.5,36 17.4,33! 21,36 24.5,32'), c, 2.3),
  grin(p, _L, c) {
    const d = loop('8,31.5! 17,33.5 27,30! 24,38 13,39');
    p.flat(d, '#fffaf0');
    p.line(d, c, 2);
  },
  // The tooth goes first, so that the line of the mouth runs over its root.
  fang(p, _L, c) {
    p.flat(loop('20,33.5! 21.8,39! 24,32.6!'), '#fffaf0');
    p.line(path('10,33 17,36 25,32'), c, 2.3);
  },
  pout(p, L, c) {
    lips(p, L, '12.5,34.5! 15.5,32 17.4,33 19.4,32 22,34! 17.4,38.6');
    p.line(path('12.5,34.5 17.4,35.4 22,34'), c, 1.7);
  },
  lips(p, L, c) {
    lips(p, L, '10,33.6! 15,32.4 17.6,33.2 20,32 25,32.4! 18,39.4');
    p.line(path('10,33.4 17.4,35.8 25,32.2'), c, 1.9);
  },
  gasp: (p, _L, c) => p.flat(disc(17.5, 35, 3.2, 3.8), c),
};
/**
 * The tongue's disc reaches down to 45.5, past the mouth's lower edge near 40, and is cut by
 * drawing it within the mouth. Shared by the `open` mouth and the joyful mood.
 */
function laugh(p: Pen, c: string) {
  const d = loop('8,32! 17,33.5 26,31! 22,40 14,40.5');
  p.flat(d, '#7c2340');
  p.within(d, () => p.flat(disc(17, 41.5, 6, 4), '#ee7f83'));
  p.line(path('8,32 17,33.5 26,31'), c, 1.8);
}

export function face(p: Pen, L: Look, mood: Mood) {
  // The height of both eyes, from which the brows are placed too. `deep` is 0 for skin whose glare
  // is 150 or more and 1 at 90 or less; at 120 it is 0.5, which mixes the brow colour 0.375 of the
  // way to near black.
  const y = 12,
    deep = dusk(L),
    dark = mix(mix(L.lash, '#24122e', 0.5), '#14060f', deep * 0.75),
    lift = { calm: 0, joy: -3, shut: 0, hurt: 4, fierce: 3 }[mood],
    tilt = mood === 'fierce' ? 5 : mood === 'hurt' ? -5 : L.frown;
  eye(p, L, -5, y, 21, mood);
  // Narrower than the near eye, 16 against 21, because the head is turned.
  eye(p, L, 32.5, y, 16, mood, true);
  if (L.age === 'old')
    p.line(
      'M-17,28L-9,33L-4,33M28,32L34,32L39,28M0,-15L14,-14M3,-20L12,-19M3,29L6,36M31,30L30,36',
      rosy(L, 0.5),
      1.7,
      0.8,
    );
  // Brows sit 6 above the eye's upper edge. With eyeH 20, round eyes give -4, joy lifts that to
  // -5.8 and hurt lowers it to -1.6. Narrow eyes draw the brows down, but the cap at 1 keeps tall
  // ones from pushing them up.
  const b = y - (L.eyeH * Math.min(1, EYES[L.eyes]?.h || 1)) / 2 - 6 + lift * 0.6;
  brow(p, L, -18, 4, b, tilt, dark);
  brow(p, L, 41, 26, b, tilt, dark);
  const m = mix(rosy(L, 0.85), '#2a0a18', deep * 0.7);
  // On light skin the nose keeps its soft rosy tone; the darker the skin, the closer it comes to
  // the mouth's colour, by up to 0.6.
  (NOSES[L.nose] || NOSES.tick)(p, L, mix(rosy(L, 0.5), m, deep * 0.6));
  if (mood === 'joy') laugh(p, m);
  else if (mood === 'fierce') {
    const d = loop('9,36! 16,31.5 25,32! 23,38.5 12,39.5');
    p.flat(d, '#fffaf0');
    p.line(d, m, 2);
  } else if (mood === 'hurt') p.line(path('9,37 13,33 17,37 21,33 25,36'), m, 2.4);
  else (MOUTHS[L.mouth] || MOUTHS.smile)(p, L, m);
}

// ---- what makes a face one's own ----
const beard = (p: Pen, L: Look, d: string, o?: FormLook) => p.form(loop(d), L.hair, { s: 5, ...o });
/**
 * face() doesn't draw these; whoever draws the head picks one. Their places are fixed numbers
 * matched to face(), so moving an eye, the nose or the mouth there means moving the marks that
 * belong to it here.
 */
export const MARKS: Record<string, (p: Pen, L: Look) => void> = {
  none() {},
  freckles(p, L) {
    for (const [x, y] of [
      [-17, 25],
      [-11, 28],
      [-5, 25],
      [33, 26],
      [38, 28],
      [43, 25],
    ])
      p.flat(disc(x, y, 1.5), rosy(L, 0.5), 0.8);
  },
  scar(p, L) {
    p.line('M-14,-8L0,30M-12,4L-4,1M-8,16L0,13', rosy(L, 0.55), 2.4);
  },
  paint(p, L) {
    p.flat(loop('-24,22! -8,25 -4,29! -12,31 -26,28!'), L.light, 0.9);
    p.flat(loop('30,27! 40,24 47,21! 46,27 38,30!'), L.light, 0.9);
    p.flat(loop('15,-24! 20,-14 15,-4! 10,-14'), L.light, 0.9);
  },
  mole(p, L) {
    p.flat(disc(30, 35, 1.9), mix(rosy(L, 0.8), '#2a0a18', 0.4));
  },
  shadow(p, L) {
    // painted lids
    p.flat(loop('-22,6! -14,-5 0,-8 9,0! 0,-3 -12,1'), L.light, 0.6);
    p.flat(loop('45,5! 40,-5 30,-7 24,0! 31,-3 39,0'), L.light, 0.6);
  },
  tears(p, L) {
    for (const [x, y, r] of [
      [-5, 31, 2.6],
      [-5, 38, 1.8],
      [34, 30, 2.2],
      [34, 36, 1.6],
    ])
      p.gem(x, y, r, L.accent);
  },
  // The strip is drawn around 0, 0 and set on the nose by p.at.
  plaster(p) {
    p.at(18, 19, -8, () => {
      p.form(loop('-11,-3.6 11,-3.6 11,3.6 -11,3.6'), '#f1dcae', { s: 1, rim: 0, hi: 0, line: 1.6 });
      p.line('M-3,-3L-3,3M3,-3L3,3', '#c9a26b', 1.3);
    });
  },
  whiskers(p, L) {
    p.line('M-14,27L-30,25M-13,32L-28,35M36,26L49,23M36,31L48,33', mix(rosy(L, 0.7), '#2a0a18', dusk(L) * 0.5), 2.2);
  },
  monocle(p, L) {
    p.flat(disc(33, 12, 12.5, 14), '#cfe8ff', 0.2);
    p.line(disc(33, 12, 12.5, 14), dim(L.trim, 0.45), 4.6);
    p.line(disc(33, 12, 12.5, 14), L.trim, 2.4);
    p.line(path('43,20 49,34 44,50'), L.trim, 1.6);
  },
  claw(p, L) {
    p.line('M28,20L42,30M26,26L39,36M33,16L46,25', rosy(L, 0.6), 2.2);
  },
  sideburns(p, L) {
    beard(p, L, '-45,2! -34,12 -24,27 -6,35! -8,46 -26,45 -42,26', { s: 3, hi: 1.4, rim: 0 });
    beard(p, L, '50,4! 45,20 34,33! 36,44 47,32 52,18', { s: 3, hi: 1.4, rim: 0 });
  },
  star(p, L) {
    p.gem(15, -11, 4, L.accent);
  },
  // The strap comes first so that the patch covers its middle. The patch lies over the near eye,
  // the one at -5.
  patch(p) {
    p.line(path('-46,-8 -10,2 30,-16 48,-26'), '#33283f', 4);
    p.form(loop('-18,2 6,0 9,16 -4,26 -18,18'), '#40324c', { s: 4, rim: 0 });
  },
  glasses(p, L) {
    for (const [x, r] of [
      [-5, 15],
      [33, 12.5],
    ]) {
      // The centres follow the eyes that face() places at -5 and 32.5, at height 12; the far glass
      // is narrower, as its eye is.
      p.flat(disc(x, 12, r, 14), '#cfe8ff', 0.16);
      // The same ring twice: the dim one is 4.4 wide, the bright one over it 2.2, which leaves a
      // dark edge of 1.1 on either side. The monocle does likewise.
      p.line(disc(x, 12, r, 14), dim(L.trim, 0.45), 4.4);
      p.line(disc(x, 12, r, 14), L.trim, 2.2);
    }
    p.line('M10,10L20,10M-20,9L-44,3', L.trim, 2.4);
  },
  stubble(p, L) {
    // One colour at both ends; just the opacity changes, from 0.08 to 0.42.
    p.fade(loop('-38,20 -12,30 8,27 30,28 48,20 42,37 26,48 2,48 -22,40'), L.hair, L.hair, { o1: 0.08, o2: 0.42 });
  },
  moustache(p, L) {
    beard(p, L, '17,26! 30,29 44,40! 30,40 18,33! 6,40 -14,41! 2,30', { s: 2, hi: 1.4, rim: 0 });
  },
  goatee(p, L) {
    beard(p, L, '-6,38! 6,43 17,40 28,42 38,35! 36,50 26,60 18,72! 8,60 -2,52', { s: 4 });
    // The moustache goes over the chin piece, its ends reaching down to meet it.
    beard(p, L, '17,27! 29,29 38,36! 28,36 18,32! 8,36 -6,37! 4,29', { s: 0, hi: 1.4, rim: 0 });
  },
  beard(p, L) {
    // The upper edge passes below the eyes and nose, but the shape covers the mouth's place, so
    // `inside` paints an opening there, the same for all moods, and then the strands.
    beard(p, L, '-46,2! -34,18 -14,27 4,29 18,25 32,28 44,20 50,4! 55,34 42,60 20,74! 4,64 -10,68! -26,56 -40,40', {
      inside() {
        p.flat(loop('7,35! 17,33 27,34! 21,41 12,41'), '#6b2338');
        strands(p, L, '-16,34 -10,56', '34,34 30,54', '10,48 14,62');
      },
    });
  },
  whitebeard(p, L) {
    beard(
      p,
      L,
      '-46,2! -36,18 -14,27 4,29 18,25 32,28 44,20 50,4! 56,40 44,76 34,104 16,128! 10,112 0,118! -8,96 -24,70 -40,40',
      {
        s: 8,
        inside() {
          p.flat(loop('8,35! 17,33 26,34! 21,40 12,40'), '#6b2338');
          strands(p, L, '-18,36 -6,76 6,104', '34,36 32,70 22,100', '12,50 14,92');
        },
      },
    );
  },
};
