// The name of the game in gilded letters of its own, under the raven of the city on its weather vane.
import type { Point } from '../figures/figure.ts';
import { Art, each, ellipse, fade, move, shape, stroke } from './art.ts';

/* ---------- letters: parts that overlap, 100 high, standing on 0 ---------- */

/** An upright with flared ends. */
const stem = (x: number, top: number, foot: number, w: number, flare = 8) =>
  `M${x - w / 2 - flare} ${top}Q${x} ${top + 3} ${x + w / 2 + flare} ${top}Q${x + w / 2} ${top + 6} ${x + w / 2 - 1} ${top + 20}V${foot - 20}Q${x + w / 2} ${foot - 6} ${x + w / 2 + flare} ${foot}Q${x} ${foot - 3} ${x - w / 2 - flare} ${foot}Q${x - w / 2} ${foot - 6} ${x - w / 2 + 1} ${foot - 20}V${top + 20}Q${x - w / 2} ${top + 6} ${x - w / 2 - flare} ${top}Z`;

/** A slanting stroke from (x0, y0) to (x1, y1), as wide as w0 and w1 at its ends. */
const slant = (x0: number, y0: number, x1: number, y1: number, w0: number, w1: number) =>
  `M${x0 - w0 / 2} ${y0}H${x0 + w0 / 2}L${x1 + w1 / 2} ${y1}H${x1 - w1 / 2}Z`;

/** A wedge that ends a stroke. */
const wedge = (x: number, y: number, w: number, dy: number) =>
  `M${x - w} ${y}Q${x} ${y + dy * 0.3} ${x + w} ${y}Q${x + w * 0.25} ${y + dy * 0.4} ${x} ${y + dy}Q${x - w * 0.25} ${y + dy * 0.4} ${x - w} ${y}Z`;

interface Sign {
  /**
   * How far the next letter is moved on, not the exact extent: the leg of the R reaches 100 with a
   * width of 92, and runs into the gap.
   */
  width: number;
  /** How much larger than the others it stands. */
  big?: number;
  parts: () => string[];
}

/**
 * Each sign of a word needs an entry here, as word adds up the widths without a check.
 */
const LETTERS: Record<string, Sign> = {
  C: {
    width: 118,
    big: 1.17,
    parts: () => {
      // The inner ellipse lies 8 further right than the outer one, which makes the bow heavy on
      // the left, 20 thick, and thin towards the opening.
      const outer = (a: number): Point => [58 + 56 * Math.cos(a), -50 + 54 * Math.sin(a)],
        inner = (a: number): Point => [66 + 44 * Math.cos(a), -50 + 45 * Math.sin(a)];
      // Negative angles are the upper end, as y grows downward: a and d close the top of the bow,
      // b and c the foot.
      const [a, b, c, d] = [outer(-0.82), outer(0.74), inner(0.86), inner(-0.95)];
      // Runs round the outside from a to b by way of the left, and back inside from c to d. The
      // radii of the arcs must equal those in outer and inner, or the curves leave their centres.
      return [
        `M${a.join(' ')}A56 54 0 1 0 ${b.join(' ')}L${b[0] + 4} ${b[1] - 9}Q${c[0] + 2} ${c[1] + 4} ${c.join(' ')}A44 45 0 1 1 ${d.join(' ')}Q${a[0] - 9} ${a[1] + 8} ${a[0] - 4} ${a[1] + 24}L${a[0] + 7} ${a[1] - 12}Z`,
      ];
    },
  },
  O: {
    width: 108,
    // Two closed rings, 17 apart at the sides and 8 at top and foot; the even-odd rule in coat
    // keeps the inner one open.
    parts: () => ['M4 -50A50 53 0 1 0 104 -50A50 53 0 1 0 4 -50ZM21 -50A33 45 0 1 1 87 -50A33 45 0 1 1 21 -50Z'],
  },
  R: {
    width: 92,
    // The bowl is open on its left, where the stem closes it; its ends lie within the stem, so no
    // seam shows.
    parts: () => [
      stem(20, -100, 0, 17),
      'M20 -100H48C92 -100 92 -44 46 -44H26V-52H42C68 -52 68 -92 42 -92H20Z',
      'M36 -50Q50 -50 58 -36Q70 -12 100 0Q84 6 70 4Q54 2 42 -26Q36 -40 28 -44Z',
    ],
  },
  V: {
    width: 100,
    // A heavy and a light stroke meet at 2, a little below the base line, and the wedges cover
    // their flat tops.
    parts: () => [
      slant(15, -99, 51, 2, 19, 9),
      slant(86, -99, 50, 2, 8, 8),
      wedge(14, -100, 20, 14),
      wedge(87, -100, 15, 14),
    ],
  },
  A: {
    width: 102,
    // The V turned over, with a negative dy so that the wedges rise from the foot. It has no bar,
    // as the lantern hangs there.
    parts: () => [
      slant(52, -102, 15, -1, 8, 8),
      slant(50, -102, 88, -1, 9, 20),
      wedge(14, 0, 15, -14),
      wedge(88, 0, 20, -14),
    ],
  },
  N: { width: 108, parts: () => [stem(17, -100, 0, 8, 9), stem(91, -100, 0, 8, 9), slant(17, -99, 89, 1, 18, 14)] },
  E: {
    width: 90,
    parts: () => [
      stem(20, -100, 0, 17),
      'M20 -100H78L82 -76Q70 -92 50 -92H20Z',
      'M22 -55H50Q58 -56 62 -66V-36Q58 -46 50 -47H22Z',
      'M20 0H80Q88 -4 92 -28Q74 -8 48 -8H20Z',
    ],
  },
};

/** A word out of the letters: each with its place, and the width of all. */
function word(text: string, gap = 9) {
  let x = 0;
  const letters = [...text].map((sign) => {
    // The entry is spread last, so its own big replaces the 1.
    const letter = { x, big: 1, ...LETTERS[sign] };
    x += letter.width + gap;
    return letter;
  });
  // Each letter added a gap behind it, so the last one is taken off again. CORVANE comes to 781 -
  // 9 = 772.
  return { letters, width: x - gap };
}

/** The raven landing on the arrow of its vane, a lantern in its beak; about 210 wide, its ring around (0, 0). */
function emblem(art: Art) {
  // With the stroke painted first, the fill hides its inner half, so 3 of the 6 show as an outline
  // and the shape keeps its size.
  const gold = art.linear([
      [0, '#fff4c8'],
      [0.45, '#f0c067'],
      [1, '#a8642c'],
    ]),
    dark = { stroke: '#2a1c3a', 'stroke-width': 6, 'stroke-linejoin': 'round', 'paint-order': 'stroke' };
  const plume = art.linear([
      [0, '#5f6ab0'],
      [0.45, '#2c3268'],
      [1, '#14173a'],
    ]),
    rim = { stroke: '#ffe2a0', 'stroke-width': 4.5, 'stroke-linejoin': 'round', 'paint-order': 'stroke' };
  const body =
    'M-82 -22C-70 -33 -60 -39 -48 -42C-36 -52 -18 -50 -10 -36C2 -24 26 -10 48 2L104 22L92 26L100 36L76 32C48 32 26 32 10 28C-14 26 -34 14 -40 -8L-46 -10L-44 -18L-54 -22C-64 -22 -74 -20 -82 -22Z';
  const wing =
    'M-8 -32C-6 -66 14 -96 62 -116C58 -104 56 -98 52 -91C64 -95 76 -97 90 -97C80 -84 74 -78 66 -71C78 -73 88 -72 98 -69C86 -57 78 -52 68 -47C78 -46 86 -43 94 -38C74 -26 40 -10 12 -8C-2 -10 -8 -20 -8 -32Z';
  // The far wing, with darker colours of its own and drawn before the body, so that it falls back.
  const behind =
    'M-22 -36C-40 -62 -42 -90 -24 -122C-20 -112 -18 -106 -15 -99C-8 -110 0 -118 10 -124C10 -112 10 -104 8 -96C4 -70 2 -50 2 -30Z';
  // Order makes the depth: the dark ring lies under the gold one and shows 2.5 on either side, the
  // legs go over the arrow but under the body, and the glow of the lantern comes last.
  return (
    art.glow(0, -16, 135, '#ffcf7a', 0.55) +
    ellipse(0, -20, 74, 74, 'none', { stroke: '#2a1c3a', 'stroke-width': 10 }) +
    ellipse(0, -20, 74, 74, 'none', { stroke: gold, 'stroke-width': 5 }) +
    shape(behind, art.linear(['#3a4280', '#1c2048']), rim) +
    shape('M-112 42L-86 28V37H86L78 24H102L118 42L102 60H78L86 47H-86V56Z', gold, dark) +
    shape('M-5 47H5L9 84H-9Z', gold, dark) +
    stroke('M2 26V40M16 28V40', '#ffe2a0', 5) +
    shape(body, plume, rim) +
    shape(wing, plume, rim) +
    stroke(
      'M4 -34C16 -60 34 -80 52 -91M12 -26C30 -46 48 -60 66 -71M20 -18C38 -30 52 -40 68 -47M-40 -8C-34 0 -28 6 -20 10',
      '#8fa0e8',
      2.2,
    ) +
    ellipse(-36, -35, 4.4, 4.4, '#ffe7a8') +
    ellipse(-36, -35, 2, 2, '#14172b') +
    stroke('M-80 -20V-6', '#8a5a2c', 3) +
    shape('M-91 -5H-69L-65 17L-74 26H-86L-95 17Z', art.linear(['#ffb650', '#fff6d0']), {
      stroke: '#5f3a1c',
      'stroke-width': 3,
    }) +
    art.glow(-80, 9, 52, '#ffd27a', 0.95)
  );
}

/** Emblem and name, drawn around (0, 0), about 640 wide and 300 high. */
function drawLogo(art: Art) {
  const { letters, width } = word('CORVANE'),
    left = -width / 2;
  // The colours run from -104 to 4, the height of a whole letter, so parts of different heights
  // match where they overlap. The quick turn from light to dark between 0.52 and 0.56 looks like
  // polished metal.
  const gold = art.linear(
    [
      [0, '#fffbe4'],
      [0.3, '#ffe39a'],
      [0.52, '#f2b65a'],
      [0.56, '#b9702f'],
      [0.75, '#e8a850'],
      [1, '#fff0b8'],
    ],
    [0, -104, 0, 4],
    true,
  );
  // Lays the whole word once in one fill. Dividing thick by big keeps the border even after
  // scaling, and the shift keeps a larger letter centred on -50: for the C, -50 * 1.17 + 8.5 =
  // -50. A thick of 0 adds no stroke.
  const coat = (fill: string, thick = 0) =>
    each(letters, ({ x, big, parts }) =>
      each(parts(), (d) =>
        shape(d, fill, {
          'fill-rule': 'evenodd',
          ...(thick && { stroke: fill, 'stroke-width': thick / big, 'stroke-linejoin': 'round' }),
          transform: `translate(${left + x} ${(big - 1) * 50}) scale(${big})`,
        }),
      ),
    );
  // Bound to the word: letter 4 is the A and letter 1 the O, and 51 and 54 are their middles. This
  // gives x 119 and -205.
  const lantern = left + letters[4].x + 51,
    heart = left + letters[1].x + 54;
  // An ornament beside the emblem, mirrored by a k of -1. It starts at 128, clear of the vane's
  // arrow, which ends near 109.
  const line = (k: number) =>
    shape(
      `M${k * 128} -152Q${k * 230} -160 ${k * 330} -138Q${k * 230} -150 ${k * 128} -145Z`,
      art.linear(['#fff0b8', '#c98a3c']),
      { stroke: '#2a1c3a', 'stroke-width': 4, 'paint-order': 'stroke' },
    );
  // The coats go from wide to narrow, so each leaves a rim of the one below. Each covers all
  // letters before the next begins, so no dark border falls on a neighbour's gold.
  return (
    ellipse(0, -60, width * 0.58, 120, fade('#15163c', 0.6), { filter: art.blur(34) }) +
    line(1) +
    line(-1) +
    move(0, -190, emblem(art), 0.92) +
    coat('#14122e', 20) +
    coat('#8a4a24', 9) +
    coat('#ffedb8', 4.5) +
    coat(gold) +
    shape('M0 -17L7 -3L0 14L-7 -3Z', '#fff8dc', {
      transform: `translate(${lantern} -28)`,
      stroke: '#8a4a24',
      'stroke-width': 2.5,
    }) +
    art.glow(lantern, -30, 34, '#ffe39a', 0.9) +
    shape('M0 -19L5 -5L19 0L5 5L0 19L-5 5L-19 0L-5 -5Z', '#bfe4ff', {
      transform: `translate(${heart} -50)`,
      stroke: '#3f6fc8',
      'stroke-width': 2,
    }) +
    art.glow(heart, -50, 40, '#8fd0ff', 0.75)
  );
}

/** The name with room for the dusk behind it to fade. */
export function logo(): string {
  const art = new Art('logo');
  // The view spans -500 to 500 across and -340 to 170 down, so (0, 0) is the middle of the base
  // line.
  return art.svg(1000, 510, drawLogo(art), -500, -340);
}
