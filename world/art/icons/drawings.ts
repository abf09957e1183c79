// The things that players see most, drawn by hand.
import type { Point } from '../figures/figure.ts';
import type { Painting, Thing } from './icon.ts';
import { chance, circle, type Easel, glint, materials, mix, poly, rect, star, tint, turned } from './paint.ts';
import { cuts, prism, ring, shadeOf, stone } from './stones.ts';

/**
 * Draws objects as strings of SVG on a field about 108 units wide and high, with (54, 54) as its
 * middle. A painting gets the easel and the thing, asks the easel for solid, metal, flat or
 * glowing layers and joins them with +. What stands later in the string covers what came before,
 * so the order of the terms is part of the picture. The small helpers make parts that several
 * paintings share, such as coin faces, glass and glints. Where a painting can bear a sign, that
 * function takes the place of a default mark. f rounds computed coordinates to two decimals and
 * drops trailing zeros.
 */
const f = (n: number) => +n.toFixed(2);
type Spot = [x: number, y: number, size: number];
/**
 * Joins all glints of a picture into one white layer. It usually comes last, since anything
 * painted after it would cover the sparkle.
 */
const twinkle = (p: Easel, ...spots: Spot[]) => p.flat('#fff', spots.map((s) => glint(...s)).join(''));

// ---- coins

function coinFace(p: Easel, x: number, y: number, r: number, sign?: Thing['sign']) {
  // Nearly all measures are shares of r, so the same face serves the large coin (44), the one
  // before the piles (29) and the one on the bag (20).
  const t = materials.gold;
  // The field looks sunken because a dark disc of 0.78 r lies under a lighter one of 0.76 r that
  // is shifted by (0.6, 0.8), a distance of 1. With r = 44 the gap between them is 0.88, so the
  // dark edge shows at the upper left and vanishes at the lower right. Without a sign, two crossed
  // four-pointed stars fill the field.
  return (
    p.metal('gold', circle(x, y, r)) +
    p.flat(t[3], circle(x, y, r * 0.78), 0.9) +
    p.flat(p.blend('slant', mix(t[2], t[3], 0.35), t[2], t[1]), circle(x + 0.6, y + 0.8, r * 0.76)) +
    (sign
      ? p.solid('gold', sign(x, y, r * 1.08), { depth: 1, line: 1.7, fill: t[0] })
      : p.solid('gold', star(x, y, r * 0.62, r * 0.19, 4) + star(x, y, r * 0.38, r * 0.2, 4, -45), {
          depth: 1.4,
          line: 1,
        })) +
    p.flat(
      '#fff',
      `M${f(x - r * 0.86)} ${f(y - r * 0.1)}A${f(r * 0.87)} ${f(r * 0.87)} 0 0 1 ${f(x - r * 0.1)} ${f(y - r * 0.86)}L${f(x - r * 0.08)} ${f(y - r * 0.8)}A${f(r * 0.8)} ${f(r * 0.8)} 0 0 0 ${f(x - r * 0.8)} ${f(y - r * 0.08)}Z`,
      0.9,
    )
  );
}

/** A coin lying flat: top and edge. */
function coinFlat(p: Easel, x: number, y: number, r: number) {
  // The path below takes r and 2 * r as they are, without rounding, so callers should pass a short
  // number such as 25 or 26.
  const t = materials.gold;
  // The thickness of the coin. With r = 26 it is 8.84, which is why the piles in coins rise by 9
  // for each coin: a smaller step would hide part of the edge, a larger one would leave a gap.
  const h = r * 0.34;
  const ry = r * 0.42;
  // The edge is painted first: down the left side, along the lower half of an ellipse, up the
  // right side and straight back. The ellipse of the top then covers that straight line, so the
  // two can't change places.
  return (
    p.solid('gold', `M${f(x - r)} ${f(y)}v${f(h)}a${r} ${f(ry)} 0 0 0 ${2 * r} 0v${f(-h)}Z`, {
      depth: 1,
      fill: p.blend('across', t[2], t[1], t[2], t[3], t[3]),
    }) +
    p.flat(p.blend('slant', t[0], t[1], t[2]), circle(x, y, r, ry)) +
    p.line(t[3], 0.9, circle(x, y + 0.3, r * 0.72, ry * 0.72), 0.8) +
    p.line(t[0], 0.8, circle(x, y, r * 0.97, ry * 0.95), 0.8)
  );
}

// ---- vessels

/** Glass with something coloured in it; the liquid begins at `level`. */
function vessel(p: Easel, body: string, colour: string, level: number) {
  const t = tint(colour);
  // The surface is a wave of four pieces, 28 wide, in which t mirrors the curve before it, so
  // crests and troughs alternate. They reach x = 112, past the right border, and the clip cuts
  // liquid and bubbles to the body. The bubbles follow `level` but keep their x near the middle,
  // so a body has to be wide enough there below the surface.
  return (
    p.solid(colour, body, { depth: 1, line: 2.2, fill: p.blend('slant', '#f2fbff', '#b7d3ee', '#7b9bce') }) +
    p.clip(
      'glass',
      body,
      `<path d="M0 ${level}q14 -5 28 0t28 0t28 0t28 0V108H0Z" fill="${p.blend('slant', mix(t[1], t[2], 0.5), t[2], t[3])}"/>` +
        p.line(t[0], 1.6, `M0 ${level}q14 -5 28 0t28 0t28 0t28 0`, 0.9) +
        p.glow(t[1], circle(52, level + 24, 15, 10), 6, 0.9) +
        p.flat('#fff', circle(68, level + 13, 2.8) + circle(62, level + 23, 1.8) + circle(74, level + 22, 1.4), 0.7) +
        p.line(t[3], 5, body, 0.35),
    ) +
    p.line('#fff', 0.9, body, 0.25)
  );
}

/**
 * Takes x, y and size just as a sign does, so it can stand in for a missing one. The centre moves
 * down by 4 % of the size because a five-pointed star with a point at the top reaches further up
 * than down.
 */
const fiveStar = (x: number, y: number, size: number) => star(x, y + size * 0.04, size * 0.53, size * 0.25);
/**
 * Also has the parameters of a sign. The smaller star is turned by 45° against the larger, so its
 * points fall into the gaps.
 */
const swirl = (x: number, y: number, size: number) =>
  star(x, y, size * 0.5, size * 0.13, 4) + star(x, y, size * 0.28, size * 0.12, 4, -45);
const gloss = (p: Easel, d: string, opacity = 0.85) => p.flat('#fff', d, opacity);

// ---- chests: box, bands and lock of the five grades

const grades = [
  { box: '#a5672f', band: 'iron', gem: '#8eafc7' },
  { box: '#3f78c9', band: 'silver', gem: '#6fe3ff' },
  { box: '#7b45c4', band: 'gold', gem: '#ff8de0' },
  { box: '#c93a3f', band: 'gold', gem: '#5ff0c0' },
  { box: '#f3ead8', band: 'gold', gem: '#ff5fa8' },
];

/**
 * The grade is an index into grades, from 0 to 4, and isn't checked. Grade 0 counts as false below
 * and gets a painted keyhole instead of a stone; 1 and 2 get a round stone, 3 and 4 a slightly
 * larger leaf cut.
 */
function lock(p: Easel, grade: number) {
  const { band, gem } = grades[grade];
  return (
    p.metal(band, 'M40 44h28v20c0 9 -7 13 -14 17c-7 -4 -14 -8 -14 -17Z', { depth: 2 }) +
    (grade
      ? stone(p, grade > 2 ? cuts.leaf : cuts.round, gem, { y: 60, size: grade > 2 ? 0.26 : 0.23 })
      : p.flat(materials.iron[4], `${circle(54, 58, 4)}M52 59h4l2 11h-8Z`))
  );
}

/**
 * The type allows any string as a key, so the compiler doesn't hold the names to a list. Whoever
 * renames a painting has to look for the places that ask for it by name.
 */
export const drawings: Record<string, Painting> = {
  coin: (p, { sign }) => coinFace(p, 54, 54, 44, sign),

  coins(p) {
    let s = '';
    // Two piles, given by the x and y of their lowest coin and the number of coins. They grow from
    // the bottom, so that a coin covers the top of the one below it, and odd and even coins shift
    // by 1.5 and -1 to make the pile uneven. In the first pile the lowest coin lies at (33, 74)
    // and the highest at (35.5, 47).
    for (const [x, y, n] of [
      [34, 74, 4],
      [76, 80, 4],
    ])
      for (let i = 0; i < n; i++) s += coinFlat(p, x + (i % 2 ? 1.5 : -1), y - i * 9, 26);
    // The flat coin lies in front of the piles and the upright one in front of everything, so both
    // are added after the loop.
    return s + coinFlat(p, 52, 88, 25) + coinFace(p, 58, 40, 29) + twinkle(p, [38, 24, 9], [92, 62, 7]);
  },

  diamond(p, { colour }) {
    const t = tint(colour);
    const o = 'M26 16L82 16L102 42L54 100L6 42Z';
    // Paints one facet. The light runs from 1 at the upper left to -0.75 at the lower right.
    const cut = (light: number, ...corners: Point[]) => p.flat(shadeOf(t, light), poly(corners));
    // The nine triangles share their corners and fill the outline without a gap. A corner that
    // moves has to move in the outline, in all triangles that touch it and in the white line over
    // the edges.
    return (
      p.solid(colour, o, { line: 2.4 }) +
      cut(0.5, [26, 16], [6, 42], [32, 42]) +
      cut(1, [26, 16], [32, 42], [54, 16]) +
      cut(0.35, [54, 16], [32, 42], [76, 42]) +
      cut(0.75, [54, 16], [76, 42], [82, 16]) +
      cut(-0.1, [82, 16], [76, 42], [102, 42]) +
      cut(0.15, [6, 42], [32, 42], [54, 100]) +
      cut(0.62, [32, 42], [54, 42], [54, 100]) +
      cut(-0.15, [54, 42], [76, 42], [54, 100]) +
      cut(-0.75, [76, 42], [102, 42], [54, 100]) +
      p.line('#fff', 1.1, 'M6 42H102M26 16L32 42L54 100L76 42L82 16M32 42L54 16L76 42', 0.55) +
      gloss(p, 'M12 40L28 19H36L20 40Z', 0.5) +
      twinkle(p, [30, 27, 13], [84, 66, 8])
    );
  },

  gem: (p, { colour, cut }) => stone(p, cuts[cut], colour) + twinkle(p, [32, 27, 12]),

  crystal(p, { colour }) {
    // Painted from back to front: the two that lean outwards, the large one between them, then two
    // small ones before its foot.
    return (
      prism(p, 32, 88, 20, 46, -24, colour) +
      prism(p, 78, 88, 19, 42, 26, colour) +
      prism(p, 55, 92, 29, 84, 2, colour) +
      prism(p, 40, 96, 17, 34, -8, colour) +
      prism(p, 70, 97, 15, 28, 12, colour) +
      twinkle(p, [42, 26, 10], [84, 46, 7])
    );
  },

  potion(p, { colour }) {
    const body =
      'M44 22h20v14c0 6 4 8 10 12c11 7 17 16 17 27c0 18 -16 27 -37 27s-37 -9 -37 -27c0 -11 6 -20 17 -27c6 -4 10 -6 10 -12Z';
    // The cork ends at y = 23 and the mouth of the glass begins at 22. The gold ring from 19 to 28
    // hides that joint, so it has to follow both.
    return (
      p.solid('wood', rect(43, 5, 22, 18, 3), { depth: 2 }) +
      vessel(p, body, colour, 58) +
      p.metal('gold', rect(39, 19, 30, 9, 4.5), { depth: 2 }) +
      gloss(p, 'M25 77c0 -12 7 -20 15 -25c4 -2 6 1 3 4c-6 6 -10 13 -9 22c0 6 -9 6 -9 -1Z')
    );
  },

  flask(p, { colour, sign }) {
    const body = 'M42 20h24v15l24 44c6 12 0 22 -13 22H31c-13 0 -19 -10 -13 -22l24 -44Z';
    // The star is called just like a sign, so one expression serves both cases. At y = 76 the mark
    // lies well below the surface of the liquid, which begins at 52.
    const mark = (sign ?? fiveStar)(54, 76, 37);
    // The collar reaches from y = 10 to 23 and closes the mouth at 20. The glow of the mark comes
    // before the mark itself, so that it shows as a rim of light and doesn't blur the metal.
    return (
      vessel(p, body, colour, 52) +
      p.metal('gold', rect(36, 10, 36, 13, 5), { depth: 2 }) +
      p.glow('#fff', mark, 3, 0.6) +
      p.metal('gold', mark, { depth: 2 }) +
      gloss(p, 'M26 80l19 -36c3 -4 7 -2 5 2l-15 34c-3 8 -12 6 -9 0Z', 0.75)
    );
  },

  /** A splinter of a hero: the one whose face it shows, or a crowned shadow. */
  shard(p, { colour, sign }) {
    const t = tint(colour);
    // The outline of the splinter, and below it the window in it. Both have seven corners in the
    // same order, and the bevels are built from pairs of them: the first one joins corners 1 and 2
    // of the outline with corners 2 and 1 of the window. The strings repeat the numbers, so a
    // change here has to be made there too.
    const o = 'M36 6L74 10L98 42L86 84L48 103L14 78L9 36Z';
    const i = 'M41 18L70 21L86 46L77 77L49 90L25 71L21 39Z';
    // The upper and left bevels are lightened and the right and lower ones darkened, which makes
    // the window look set in. The shoulders of the shadow reach down to y = 100 while the window
    // ends at 90, so the clip is what keeps them inside. A sign replaces both the shadow and its
    // crown.
    return (
      p.solid(colour, o, { line: 2.4, fill: p.blend('slant', t[0], t[1], t[2], t[3]) }) +
      p.flat('#fff', 'M36 6L74 10L70 21L41 18Z', 0.5) +
      p.flat('#fff', 'M36 6L41 18L21 39L9 36Z', 0.3) +
      p.flat(t[3], 'M98 42L86 84L77 77L86 46Z' + 'M86 84L48 103L49 90L77 77Z', 0.45) +
      p.flat(p.blend('slant', mix(t[2], t[3], 0.6), t[4]), i) +
      p.clip(
        'face',
        i,
        p.glow(t[1], circle(54, 48, 24), 7, 0.75) +
          (sign
            ? p.metal('gold', sign(54, 53, 50))
            : p.solid(
                t[1],
                'M18 100c0 -20 12 -28 25 -30v-6c-7 -5 -10 -12 -10 -20c0 -13 9 -20 21 -20s21 7 21 20c0 8 -3 15 -10 20v6c13 2 25 10 25 30Z',
                { depth: 4 },
              ) + p.metal('gold', 'M31 41l-4 -19l13 8l14 -13l14 13l13 -8l-4 19c-13 -5 -33 -5 -46 0Z', { depth: 1.5 })),
      ) +
      p.line(t[0], 1.4, i, 0.8) +
      gloss(p, 'M12 42L40 8L50 9L20 46Z', 0.4) +
      twinkle(p, [24, 26, 10])
    );
  },

  /** On its lock stands what is in it, if that is one kind of thing. */
  chest(p, { grade, sign }) {
    const g = grades[grade];
    const t = tint(g.box);
    const lid = 'M12 54C12 26 24 14 54 14S96 26 96 54Z';
    const box = 'M14 54h80l-4 40c0 4 -3 6 -6 6H24c-3 0 -6 -2 -6 -6Z';
    // With x = 24 the strap covers about 20 to 35. The matrix further down turns x into 108 - x,
    // which puts its twin at 73 to 88, so one path serves both sides.
    const strap = (x: number) =>
      p.metal(g.band, `M${x} 19c-3 9 -4 22 -4 35l2 46h11l-1 -46c0 -13 1 -27 3 -37Z`, { depth: 2 });
    // Box and lid meet at y = 54, and the band from 48 to 59 hides the seam and crosses the
    // straps, so it comes after them. Higher grades add to the lower: from 2 on there are a metal
    // foot and a crown, from 3 on also a glow behind and glints in front. A sign on its round
    // plate takes the place of the lock.
    return (
      (grade > 2 ? p.glow(g.gem, circle(54, 54, 42), 8, 0.55) : '') +
      p.solid(g.box, box, { depth: 4, line: 2.4 }) +
      p.line(t[3], 1.4, 'M18 69H90M20 84H88', 0.55) +
      p.solid(g.box, lid, { depth: 4, line: 2.4 }) +
      p.line(t[3], 1.4, 'M17 38C32 32 76 32 91 38', 0.55) +
      p.line(t[0], 1.6, 'M22 33C30 22 42 19 54 19', 0.55) +
      strap(24) +
      `<g transform="matrix(-1 0 0 1 108 0)">${strap(24)}</g>` +
      p.metal(g.band, rect(8, 48, 92, 11, 4), { depth: 2 }) +
      (grade > 1
        ? p.metal(g.band, 'M15 86H93L92 95C92 99 88 102 84 102H24C20 102 16 99 16 95Z', { depth: 2 }) +
          p.metal(g.band, 'M42 18l-7 -14l11 5l8 -9l8 9l11 -5l-7 14Z', { depth: 1.5 })
        : '') +
      (sign
        ? p.metal(g.band, circle(54, 64, 24), { depth: 2.5 }) +
          p.flat(t[4], circle(54, 64, 19.5)) +
          p.metal('gold', sign(54, 64, 30), { depth: 1.5, line: 1.2 })
        : lock(p, grade)) +
      (grade > 2 ? twinkle(p, [24, 26, 9], [88, 76, 7]) : '')
    );
  },

  scroll(p, { colour, sign }) {
    const r = (d: string) => turned(-10, d);
    const t = materials.paper;
    // The sign isn't turned with the paper, so it stays upright on the slanting sheet. Of each rod
    // the gold comes first: it is 86 wide and the paper roll over it 70, so 8 of gold stick out at
    // either end. The seal follows the ribbon to hide where it begins.
    return (
      p.solid('paper', r('M24 20H84V88H24Z'), { depth: 4 }) +
      (sign ? p.flat(t[4], sign(42, 54, 27), 0.85) : p.line(t[3], 2.4, r('M36 38h36M36 47h36M36 56h26'), 0.75)) +
      [16, 80]
        .map(
          (y) =>
            p.solid('gold', r(rect(11, y + 2.5, 86, 9, 4)), { depth: 2 }) +
            p.solid('paper', r(rect(19, y, 70, 14, 6)), { depth: 3 }),
        )
        .join('') +
      p.solid(colour, r('M60 62l-7 24l9 -4l5 8l5 -24Z'), { depth: 2 }) +
      p.solid(colour, r(star(66, 62, 14, 11.5, 10)), { depth: 3 }) +
      p.metal('gold', r(star(66, 62, 7.5, 3.4)), { depth: 1, line: 1 })
    );
  },

  ticket(p, { colour, sign }) {
    // The arcs bite a half circle of radius 9 out of both short sides. The coloured field further
    // down has flatter arcs of radius 14 in the same places, so that a gold border remains around
    // the notches.
    const shape = 'M10 32h88v13a9 9 0 0 0 0 18v13H10v-13a9 9 0 0 0 0 -18Z';
    const t = tint(colour);
    const r = (d: string) => turned(-20, d);
    // The darker ticket behind is the same shape, shifted and turned less. The default star turns
    // with the ticket, but a sign stays upright, so its place is given as (46.5, 56), close to
    // where the turn takes the star.
    return (
      p.solid(mix(colour, '#2a2f4a', 0.35), `<g transform="translate(3 9)">${turned(2, shape)}</g>`, { depth: 4 }) +
      p.metal('gold', r(shape), { depth: 2, line: 2.2 }) +
      p.solid(colour, r('M15 37h78v5a14 14 0 0 0 0 24v5H15v-5a14 14 0 0 0 0 -24Z'), { depth: 3, line: 0.8 }) +
      p.line(t[0], 1.8, r('M74 40v3M74 47v3M74 54v3M74 61v3M74 67v2'), 0.8) +
      p.metal('gold', sign?.(46.5, 56, 29) ?? r(star(46, 54, 15, 6.8)), { depth: 2 }) +
      gloss(p, r('M18 39h40l-10 6H18Z'), 0.35)
    );
  },

  key(p, { colour }) {
    const r = (d: string) => turned(42, d);
    // The stone is placed by itself and doesn't pass through r. Its place is the centre of the
    // key's head, (54, 22), turned by 42° about (54, 54): 54 + 32 · sin 42° = 75.4 and 54 - 32 ·
    // cos 42° = 30.2. Another angle needs new numbers here.
    return (
      p.metal('gold', r('M48 42h12v52a6 6 0 0 1 -12 0Z M58 70h17v8h-6v5h6v10h-17Z')) +
      p.metal(
        'gold',
        r(circle(54, 22, 25) + circle(54, 22, 12)) +
          r(rect(42, 44, 24, 8, 4)) +
          r(circle(54, -4, 5) + circle(29, 22, 5) + circle(79, 22, 5)),
      ) +
      stone(p, cuts.round, colour, { x: 75.4, y: 30.2, size: 0.31 }) +
      twinkle(p, [62, 20, 8])
    );
  },

  rune(p, { colour, seed, sign: mark }) {
    const o = 'M34 10Q54 2 76 11Q92 30 95 56Q92 84 74 98Q52 106 32 97Q14 80 13 52Q16 26 34 10Z';
    const t = tint(colour);
    const n = chance(`rune${seed}`);
    // Open lines that are stroked, not filled. The seed picks by position, so a sign added,
    // removed or moved gives existing runes another one.
    const signs = [
      'M54 28V82M54 30L72 44L54 58',
      'M40 82V28L68 82V28',
      'M54 28V82M38 40L54 54L70 40',
      'M42 28L66 54L42 82M66 28L42 54',
      'M54 28L72 54L54 82L36 54ZM54 82V92',
      'M40 30V80M68 30V80M40 46L68 62',
      'M54 28V82M38 30L54 46L70 30M38 62L54 78L70 62',
    ];
    // A draw of 0.5 gives floor(3.5), the sign at index 3. The draw is made even when a mark is
    // given, and then goes unused.
    const sign = signs[Math.floor(n() * signs.length)];
    // Either way the sign looks carved and lit: a broad dark groove, a blurred glow, the colour,
    // then white. The lines get thinner from 11 to 6 to 2.2, so the lower layers show at the
    // sides. The stroke of 30 counts in the mark's own units: with a transform such as emblem in
    // cast.ts writes, a shape 512 wide drawn at 58 shrinks it to about 3.4.
    return (
      p.solid('stone', o, { depth: 6, line: 2.4 }) +
      p.line(materials.stone[3], 2, 'M22 46l10 6l-4 9M84 30l-8 5M70 96l-3 -9M30 88l7 -4', 0.55) +
      (mark
        ? p.flat(
            materials.stone[4],
            `<g stroke="${materials.stone[4]}" stroke-width="30">${mark(54, 54, 58)}</g>`,
            0.5,
          ) +
          p.glow(colour, mark(54, 54, 60), 3.5, 1) +
          p.flat(t[1], mark(54, 54, 58)) +
          p.flat('#fff', mark(54, 54, 58), 0.45)
        : p.line(materials.stone[4], 11, sign, 0.55) +
          p.glow(colour, `<path fill="none" stroke="${colour}" stroke-width="10" d="${sign}"/>`, 3.5, 1) +
          p.line(t[1], 6, sign) +
          p.line('#fff', 2.2, sign))
    );
  },

  badge(p, { colour, seed, sign }) {
    const n = chance(`badge${seed}`);
    // The first draw picks a shield, an octagon or a hexagon, each with the scale of its coloured
    // plate. The corners from ring lie around zero and are moved to the middle by 54. This draw
    // has to stay before the one for the mark, or the same seed would give another badge.
    const [outline, inner] = (
      [
        ['M54 6L92 18V52C92 78 76 92 54 102C32 92 16 78 16 52V18Z', 0.8],
        [poly(ring(8, 50, 22.5).map(([x, y]) => [x + 54, y + 54])), 0.78],
        [poly(ring(6, 51, -90).map(([x, y]) => [x + 54, y + 54])), 0.76],
      ] as const
    )[Math.floor(n() * 3)];
    // Shifts the middle to zero before scaling and back after it, so the plate shrinks towards
    // (54, 54). The top of the shield goes from y = 6 to 54 - 48 · 0.8 = 15.6 and leaves a rim of
    // gold.
    const small = `<path transform="translate(54 54) scale(${inner}) translate(-54 -54)" d="${outline}"/>`;
    // The second draw is made just when there is no sign, and picks one of four marks.
    const mark =
      sign?.(54, 53, 46) ??
      [
        star(54, 54, 25, 11),
        star(54, 54, 28, 9, 4),
        'M54 26L62 34V60H70V67H58V82H50V67H38V60H46V34Z',
        'M54 80C30 64 32 38 50 28C46 42 58 44 58 32C76 44 78 66 54 80Z',
      ][Math.floor(n() * 4)];
    return (
      p.metal('gold', outline, { line: 2.4 }) +
      p.solid(colour, small, { depth: 5, line: 1.2 }) +
      p.metal('gold', mark, { depth: 2.4 }) +
      gloss(p, 'M28 34Q40 22 58 22Q38 30 30 50Z', 0.4)
    );
  },

  feather(p, { colour }) {
    const t = tint(colour);
    // Both halves end with the same curve from (26, 86) to (88, 8), so they meet without a gap.
    // The shaft is painted along it afterwards and covers the seam.
    const left = 'M88 8C50 6 24 28 20 56L30 52L22 64C20 72 22 80 26 86C44 66 66 36 88 8Z';
    const right =
      'M88 8C98 30 92 44 84 54L74 52L78 60C72 68 64 74 56 78L48 73L50 81C42 85 34 87 26 86C44 66 66 36 88 8Z';
    return (
      p.solid(colour, right, { depth: 5, line: 2.4, fill: p.blend('slant', t[2], t[2], t[3]) }) +
      p.solid(colour, left, { depth: 2, line: 2.4, fill: p.blend('slant', t[0], t[1], t[2]) }) +
      p.line(
        t[3],
        1.5,
        'M42 66L30 60M52 52L36 44M62 40L48 30M72 28L60 20M44 66L58 72M54 54L70 58M64 40L80 44M74 28L88 30',
        0.45,
      ) +
      p.metal('gold', 'M87 9C64 32 42 62 26 88L14 104L20 103L31 90C46 66 66 36 87 9Z', { depth: 1, line: 1.3 }) +
      p.metal('gold', circle(27, 87, 5), { depth: 1.5 }) +
      twinkle(p, [34, 30, 10])
    );
  },

  dust(p, { colour, seed }) {
    const n = chance(`dust${seed}`);
    const t = tint(colour);
    const heap = 'M8 90C16 84 24 66 38 62C44 50 56 46 64 58C80 58 88 80 100 90C90 102 18 102 8 90Z';
    let s = '';
    // Grains 0, 6, 12 and so on are glints, 8 of the 46, and the others small discs. Both kinds
    // take three draws: x, y and size. Changing that number would move all the grains after it.
    for (let i = 0; i < 46; i++) {
      const x = 18 + n() * 72;
      const y = 64 + n() * 32;
      s += p.flat(
        [t[0], t[1], '#ffe7a8', '#fff'][i % 4],
        i % 6 ? circle(f(x), f(y), f(0.7 + n() * 1.3)) : glint(x, y, 4 + n() * 3),
        0.9,
      );
    }
    // The grains are strewn over a rectangle from (18, 64) to (90, 96), whose corners lie outside
    // the heap, so the clip has to trim them. The stars come later and float above it.
    return (
      p.glow(colour, circle(54, 60, 34, 30), 9, 0.75) +
      p.solid(colour, heap, { depth: 6, line: 2.2 }) +
      p.clip('heap', heap, s) +
      p.metal('gold', star(54, 34, 22, 10, 5, -80), { depth: 2.4 }) +
      p.solid(t[1], star(22, 46, 10, 4.6, 5, -100) + star(86, 42, 12, 5.5, 5, -70), { depth: 2 }) +
      twinkle(p, [32, 18, 8], [76, 18, 6])
    );
  },

  book(p, { colour, sign }) {
    const r = (d: string) => turned(-9, d);
    const t = tint(colour);
    // Layered like a real book: back cover, pages, front cover, then the metal. Sign and stone
    // don't turn with the cover. They sit at (58, 45), about where a turn of -9° takes the centre
    // of the ornament, (59, 46).
    return (
      p.solid(colour, r('M18 16h68q6 0 6 6v70q0 6 -6 6H24q-10 0 -10 -10V20Z'), { line: 2.4 }) +
      p.solid('paper', r('M22 82h66v11H24q-6 0 -6 -5t4 -6Z'), { depth: 2, line: 1 }) +
      p.line(materials.paper[3], 0.9, r('M24 86H87M24 89.5H87'), 0.7) +
      p.solid(colour, r('M22 10h66q4 0 4 4v64q0 4 -4 4H22q-8 0 -8 6V18q0 -8 8 -8Z'), { depth: 4 }) +
      p.line(t[3], 2, r('M26 12V81'), 0.8) +
      p.metal('gold', r('M92 10v17L75 10ZM92 82V65L75 82ZM26 10h14L26 24ZM26 82h14L26 68Z'), {
        depth: 1.5,
        line: 1.2,
      }) +
      (sign
        ? p.metal('gold', turned(-9, circle(59, 46, 27) + circle(59, 46, 24)), { depth: 1, line: 0.8 }) +
          p.metal('gold', sign(58, 45, 36), { depth: 2, line: 1.2 })
        : p.metal('gold', r(star(59, 46, 23, 15, 8)), { depth: 2 }) +
          stone(p, cuts.round, '#4fd8ff', { x: 58, y: 45, size: 0.27 }))
    );
  },

  ring(p, { colour }) {
    // With evenodd the inner ellipse becomes a hole. Its centre lies 1 lower than that of the
    // outer one, so the band is 11.5 thick at the top, under the setting, and 9.5 at the bottom.
    return (
      p.metal('gold', `<path fill-rule="evenodd" d="${circle(54, 68, 36, 33)}${circle(54, 69, 25, 22.5)}"/>`, {
        line: 2.2,
      }) +
      p.metal('gold', 'M32 34L40 46H68L76 34L70 30H38Z', { depth: 2 }) +
      stone(p, cuts.round, colour, { y: 26, size: 0.54 }) +
      gloss(p, 'M21 64C23 52 30 45 36 43L38 46C30 50 26 56 25 66Z') +
      twinkle(p, [36, 14, 9])
    );
  },

  heart(p, { colour }) {
    const o =
        'M54 98C30 80 8 62 8 38C8 20 21 10 34 10C44 10 51 16 54 23C57 16 64 10 74 10C87 10 100 20 100 38C100 62 78 80 54 98Z',
      t = tint(colour);
    return (
      p.solid(colour, o, { depth: 7, line: 2.4 }) +
      p.glow(t[1], circle(38, 40, 16, 14), 7, 0.75) +
      gloss(p, 'M18 40C17 27 25 19 34 19C40 19 40 24 35 25C28 27 25 32 25 41C25 47 19 47 18 40Z') +
      gloss(p, circle(26, 53, 3.4)) +
      twinkle(p, [80, 30, 10])
    );
  },

  medal(p, { colour, sign }) {
    // The ribbons reach down to y = 54 and the star begins at 31, so it hides their ends. The
    // field is sunk as in coinFace, by a lighter disc slightly shifted on a darker one.
    return (
      p.solid(colour, 'M18 10L38 4L62 44L44 54ZM90 10L70 4L46 44L64 54Z', { depth: 3 }) +
      p.metal('gold', star(54, 68, 37, 32, 16), { line: 2.2 }) +
      p.flat(materials.gold[3], circle(54, 68, 25)) +
      p.flat(p.blend('slant', materials.gold[3], materials.gold[2]), circle(54.4, 68.6, 24)) +
      p.metal('gold', sign?.(54, 68, 34) ?? star(54, 68, 20, 9.2), { depth: 2, line: 1.2 }) +
      twinkle(p, [32, 50, 8])
    );
  },

  bag(p, { colour, sign }) {
    // The neck ends at y = 30 and the belly begins at 32; the gold band from 27 to 36 closes the
    // gap. The sign is handed on to the coin.
    return (
      p.solid(colour, 'M34 30C28 20 26 12 30 8C38 12 44 6 54 6S70 12 78 8C82 12 80 20 74 30Z', { depth: 4 }) +
      p.solid(colour, 'M36 32H72C92 46 100 62 98 80C96 96 80 102 54 102S12 96 10 80C8 62 16 46 36 32Z', {
        depth: 7,
        line: 2.4,
      }) +
      p.line(tint(colour)[3], 2, 'M40 40C34 50 30 58 30 68M68 40C74 50 78 58 78 66M54 40V48', 0.5) +
      p.metal('gold', rect(30, 27, 48, 9, 4.5), { depth: 2 }) +
      coinFace(p, 54, 70, 20, sign)
    );
  },

  // The blend runs from pale yellow through the colour to a mix with 60 % orange, so the bolt
  // looks hot in any colour.
  bolt: (p, { colour }) =>
    p.glow(colour, circle(54, 54, 34), 9, 0.6) +
    p.solid(colour, 'M72 2L16 62L46 60L34 106L94 42L62 46Z', {
      depth: 5,
      line: 2.6,
      fill: p.blend('slant', '#fffbd0', colour, mix(colour, '#f2683f', 0.6)),
    }) +
    gloss(p, 'M64 14L27 56L35 55L67 17Z', 0.7),

  hourglass(p, { colour }) {
    const glass = 'M28 18H80C80 38 66 44 60 54C66 64 80 70 80 90H28C28 70 42 64 48 54C42 44 28 38 28 18Z';
    const t = tint(colour);
    // The sand is one path: the rest above, the thread through the neck and the heap below. It is
    // drawn wider than the glass, and the clip gives it its sides. The end plates, 8 to 22 and 86
    // to 100, cover the ends of the glass at 18 and 90, and the posts leave just its width free,
    // from 28 to 80.
    return (
      p.solid('#8fb4dc', glass, { depth: 3, fill: p.blend('slant', '#eef8ff', '#a9c4e8', '#6d89c0') }) +
      p.clip(
        'glass',
        glass,
        `<g fill="${p.blend('slant', t[1], t[2], t[3])}"><path d="M20 34Q54 40 88 34L60 55V70H58Q80 78 84 92H24Q28 78 51 70V55Z"/></g>`,
      ) +
      gloss(
        p,
        'M33 24c0 10 6 15 11 19l-3 2c-8 -5 -12 -12 -12 -21ZM33 86c0 -8 4 -14 10 -18l-2 -2c-7 5 -11 12 -11 20Z',
        0.7,
      ) +
      [8, 86].map((y) => p.metal('gold', rect(18, y, 72, 14, 6))).join('') +
      [21, 80].map((x) => p.metal('gold', rect(x, 20, 7, 68, 3), { depth: 1.5 })).join('')
    );
  },

  lantern(p, { colour }) {
    const t = tint(colour);
    const glass = 'M28 42Q54 36 80 42L84 80Q54 88 24 80Z';
    // The handle is one curve stroked twice. The dark line of 7 under the gold one of 3.4 leaves
    // an outline of 1.8 on either side. Roof and foot come last, over the upper and lower edges of
    // the glass.
    return (
      p.line(materials.gold[4], 7, 'M38 20C38 2 70 2 70 20') +
      p.line(materials.gold[1], 3.4, 'M38 20C38 2 70 2 70 20') +
      p.glow(colour, circle(54, 62, 38), 9, 0.7) +
      p.solid(colour, glass, {
        depth: 3,
        fill: p.ball([0.5, 0.55, 0.65], [0, '#ffffff'], [0.35, '#fff3c0'], [0.75, t[2]], [1, t[3]]),
      }) +
      p.flat('#fff', 'M54 46C64 58 66 64 62 71C58 76 50 76 46 71C42 64 50 60 54 46Z', 0.9) +
      p.metal('gold', 'M40 42h5l-2 40h-6ZM63 42h5l3 40h-6Z', { depth: 1 }) +
      p.metal('gold', 'M18 42C28 36 34 30 40 18H68C74 30 80 36 90 42C76 48 32 48 18 42Z') +
      p.metal('gold', 'M20 78Q54 86 88 78L82 94Q54 102 26 94Z')
    );
  },

  // The pale facets on the upper and left points are fixed numbers that meet in the star's centre,
  // (54, 57). They don't follow if its radii change.
  star: (p, { colour }) =>
    p.glow(colour, circle(54, 56, 34), 9, 0.6) +
    p.solid(colour, star(54, 57, 50, 24), { depth: 6, line: 2.6 }) +
    p.flat(tint(colour)[0], 'M54 10L66 42L54 57L42 42ZM7 42L42 42L54 57L36 62Z', 0.45) +
    twinkle(p, [34, 34, 11]),

  gift(p, { colour }) {
    // The ribbon on the box goes under the lid, which has a piece of its own. The loops of the bow
    // are holes made by evenodd, and the knot covers the place where they meet.
    return (
      p.solid(colour, rect(16, 48, 76, 52, 6), { depth: 5, line: 2.4 }) +
      p.metal('gold', 'M46 48H62V100H46Z', { depth: 2 }) +
      p.solid(colour, rect(10, 32, 88, 20, 6), { depth: 4, line: 2.4 }) +
      p.metal('gold', 'M45 32H63V52H45Z', { depth: 2 }) +
      p.metal(
        'gold',
        `<path fill-rule="evenodd" d="M54 32C40 34 20 30 20 18C20 4 42 6 54 28C66 6 88 4 88 18C88 30 68 34 54 32ZM48 28C42 18 28 12 28 19C28 25 40 28 48 28ZM60 28C66 18 80 12 80 19C80 25 68 28 60 28Z"/>`,
        { depth: 2, line: 2 },
      ) +
      p.metal('gold', circle(54, 29, 8), { depth: 2 }) +
      gloss(p, 'M16 37h22v5H16Z', 0.4) +
      twinkle(p, [26, 66, 9])
    );
  },

  ingot(p) {
    // A bar is 56 wide, from 4 to 60 in its own coordinates. Shifted by -4 and 48, the lower two
    // fill the width from 0 to 108, and the third, shifted by 22, is centred at 54 above them.
    const bar = (x: number, y: number) =>
      `<g transform="translate(${x} ${y})">${p.metal('gold', 'M4 34L14 8H50L60 34Z', { depth: 2, line: 2.2 }) + p.flat(materials.gold[0], 'M14 8H50L46 13H18Z', 0.8) + p.line(materials.gold[3], 1.6, 'M22 20H42V28H20Z', 0.6)}</g>`;
    return bar(-4, 62) + bar(48, 62) + bar(22, 32) + twinkle(p, [42, 36, 10], [88, 64, 7]);
  },

  egg(p, { colour }) {
    const o = 'M54 6C76 6 92 40 92 66C92 90 76 102 54 102S16 90 16 66C16 40 32 6 54 6Z';
    // Zigzag, dots and the shadow at the right run past the shell and are cut to it by the clip.
    return (
      p.solid('#f7ead0', o, { depth: 8, line: 2.4 }) +
      p.clip(
        'egg',
        o,
        p.flat(
          colour,
          'M10 62L24 52L36 64L54 52L72 64L84 52L98 62V76L84 68L72 80L54 68L36 80L24 68L10 76Z' +
            circle(40, 32, 7) +
            circle(66, 26, 5) +
            circle(74, 42, 6) +
            circle(52, 92, 7) +
            circle(30, 92, 4),
          0.85,
        ) + p.glow('#2a1a5a', 'M110 20V110H30C80 104 96 70 90 20Z', 6, 0.3),
      ) +
      gloss(p, 'M32 46C34 32 40 22 46 20C50 20 48 25 45 29C41 35 40 40 39 48C38 53 32 52 32 46Z')
    );
  },

  orb(p, { colour, sign }) {
    const t = tint(colour);
    // The ball reaches down to y = 90 and the stand begins at 84, so the ball is painted after it
    // and seems to rest in it. The sign is drawn twice, blurred at 50 and sharp at 48, which makes
    // it shine from within.
    return (
      p.metal('gold', 'M24 84Q54 98 84 84L92 102Q54 110 16 102Z', { line: 2.2 }) +
      p.glow(colour, circle(54, 48, 40), 7, 0.6) +
      p.solid(colour, circle(54, 48, 42), {
        depth: 7,
        line: 2.4,
        fill: p.ball([0.42, 0.4, 0.62], t[1], t[2], t[3], t[4]),
      }) +
      p.glow(t[0], (sign ?? swirl)(54, 50, 50), 3, 0.7) +
      p.flat(t[0], (sign ?? swirl)(54, 50, 48), 0.95) +
      gloss(p, 'M22 42C24 26 36 14 50 13C56 13 55 18 50 19C40 21 32 30 30 42C29 48 21 48 22 42Z', 0.8)
    );
  },

  card(p, { colour, sign }) {
    const r = (d: string) => turned(8, d);
    const t = tint(colour);
    // The front card is centred on (56, 53). That is so close to the pivot that the turn hardly
    // moves it, so an upright sign can use the same point.
    return (
      p.solid(mix(colour, '#2a2f4a', 0.3), turned(-8, rect(20, 10, 62, 86, 8)), { depth: 4 }) +
      p.metal('gold', r(rect(24, 8, 64, 90, 8)), { depth: 2, line: 2.2 }) +
      p.solid(colour, r(rect(29, 13, 54, 80, 5)), { depth: 5, line: 0.8 }) +
      p.line(t[1], 1.4, r('M56 20L78 53L56 86L34 53Z'), 0.7) +
      p.metal('gold', (sign ?? fiveStar)(56, 53, sign ? 42 : 36), { depth: 2, line: 2 })
    );
  },

  mystery(p, { colour }) {
    // Hook and dot form one path, so the metal treats them as a single shape.
    return (
      p.solid(colour, rect(10, 10, 88, 88, 20), { depth: 7, line: 2.4 }) +
      p.metal(
        'gold',
        `M32 42C32 16 78 14 78 42C78 58 62 56 62 68H46C46 48 60 52 60 42C60 34 48 34 48 44Z${circle(54, 82, 9)}`,
        {
          depth: 3,
          line: 2.2,
        },
      ) +
      twinkle(p, [26, 26, 10])
    );
  },

  mooncake(p) {
    // Twelve discs, 30° apart, on a circle of radius 35 make the scalloped edge; the first lies at
    // (89, 56). The disc added later fills the middle.
    const petals = Array.from({ length: 12 }, (_, i) =>
      circle(54 + 35 * Math.cos((i * Math.PI) / 6), 56 + 35 * Math.sin((i * Math.PI) / 6), 12),
    );
    // The petal has its foot at (54, 54), the point about which turned rotates, so six turns of
    // 60° make a closed flower.
    const bloom = Array.from({ length: 6 }, (_, i) => turned(i * 60, 'M54 54C44 44 46 32 54 28C62 32 64 44 54 54Z'));
    // The dark base lies 3 lower than the equally large top and shows beneath it as the side of
    // the cake.
    return (
      p.solid('#b5672a', petals.join('') + circle(54, 56, 38), { depth: 5, line: 2.4 }) +
      p.solid('#e8a648', circle(54, 53, 38), { depth: 4, line: 1.4 }) +
      p.line('#a85c22', 2.2, circle(54, 53, 31), 0.8) +
      p.solid('#f9d488', bloom.join(''), { depth: 1.5, line: 1.6 }) +
      p.flat('#c87a30', circle(54, 54, 5)) +
      gloss(p, 'M21 46C24 31 34 21 47 19C51 19 50 22 46 23C36 26 29 34 26 46C25 50 20 50 21 46Z', 0.55)
    );
  },

  /** Sweet dumplings in their soup. */
  tangyuan(p) {
    const ball = (x: number, y: number) =>
      p.solid('#fbf1dc', circle(x, y, 14), { depth: 4, line: 1.8 }) + gloss(p, circle(x - 5, y - 5, 3), 0.9);
    // The rim and the soup are flat ellipses over the bowl. The dumplings follow from back to
    // front, y = 32, 42, 42 and 48, so that the nearer ones cover those behind.
    return (
      p.solid('#3f78c9', 'M8 48H100C100 76 84 92 70 94V100H38V94C24 92 8 76 8 48Z', { depth: 6, line: 2.4 }) +
      p.line('#f3c14f', 2.6, 'M14 64Q54 82 94 64', 0.9) +
      p.solid('#8fb8ee', circle(54, 48, 47, 15), { depth: 1, line: 2 }) +
      p.flat('#f6dca0', circle(54, 49, 41, 11)) +
      ball(54, 32) +
      ball(33, 42) +
      ball(75, 42) +
      ball(54, 48) +
      p.line('#ffffff', 3, 'M36 20C30 14 40 10 35 3M72 20C66 14 76 10 71 3', 0.55)
    );
  },

  kite(p, { colour }) {
    const sail = 'M60 6L98 40L60 78L22 40Z';
    // The tail comes first, so that the sail covers its beginning. Two opposite quarters of the
    // sail turn yellow; they meet at (60, 40), where the sticks cross.
    return (
      p.line('#f3dca4', 3, 'M58 78C40 86 60 94 42 100C30 104 20 98 10 102') +
      p.solid(colour, sail, { depth: 5, line: 2.4 }) +
      p.clip('kite', sail, p.flat('#ffd76a', 'M60 6L98 40H60Z' + 'M60 78L22 40H60Z', 0.9)) +
      p.line('#5a3526', 2.4, 'M60 8V76M24 40H96', 0.85) +
      p.solid('#58b8f0', 'M50 82l-12 -3l3 12ZM50 82l11 5l-3 -12Z', { depth: 1, line: 1.4 }) +
      p.solid('#ffd76a', 'M32 101l-11 -6l-1 12ZM32 101l10 -7l2 11Z', { depth: 1, line: 1.4 }) +
      gloss(p, 'M31 40L56 16L57 22L38 40Z', 0.45)
    );
  },

  /** The burst in the sky, not what it came from. */
  firework(p) {
    const burst = (x: number, y: number, r: number, colour: string, n = 12) =>
      p.glow(colour, circle(x, y, r * 0.7), 6, 0.55) +
      Array.from({ length: n }, (_, i) => {
        // A point of ray i: d is its distance as a share of r, and a shifts it sideways as a share
        // of the step to the next ray.
        const ray = (d: number, a = 0): Point => [
          x + r * d * Math.cos(((i + a) * 2 * Math.PI) / n),
          y + r * d * Math.sin(((i + a) * 2 * Math.PI) / n),
        ];
        // A ray is a slim kite from 0.3 r to r, widest at 0.78 r. With 12 rays the step is 30°, so
        // 0.17 makes 5.1° to either side and neighbours don't touch.
        return p.solid(colour, poly([ray(0.3), ray(0.78, -0.17), ray(1), ray(0.78, 0.17)]), { depth: 1, line: 1.6 });
      }).join('') +
      p.flat('#fff', star(x, y, r * 0.3, r * 0.11, 4));
    // The largest burst comes after the two smaller ones and lies over their sparks where they
    // meet.
    return (
      burst(76, 76, 25, '#58c8ff', 9) +
      burst(26, 80, 19, '#8fe07a', 8) +
      burst(48, 40, 37, '#ff7a52') +
      twinkle(p, [90, 28, 9], [12, 34, 7])
    );
  },

  // All of it is drawn upright and then tilted by 14° as a group, so the coordinates here are
  // those before the tilt. The strap covers the upper end of the insole, and the gold band follows
  // its lower edge.
  slipper(p) {
    // the left one, from above
    return `<g transform="rotate(14 54 54)">${
      p.solid(
        'leather',
        'M56 4C76 4 82 26 79 50C77 68 80 84 73 96C66 106 44 106 38 96C31 84 34 66 31 48C28 22 36 4 56 4Z',
        {
          depth: 4,
          line: 2.4,
        },
      ) +
      p.flat('#f3d9b8', 'M38 56H73C72 70 74 82 68 92C62 98 48 98 43 92C38 82 40 70 38 56Z') +
      p.solid('#d9434a', 'M56 4C76 4 82 26 80 54Q56 68 30 52C27 22 36 4 56 4Z', { depth: 6, line: 2.4 }) +
      p.metal('gold', 'M80 48L80 57Q56 71 30 55L30 46Q56 62 80 48Z', { depth: 1.5, line: 1.8 }) +
      p.metal('gold', star(55, 32, 13, 6), { depth: 2, line: 1.6 })
    }</g>`;
  },
  clover(p) {
    // A heart-shaped leaf that points up, its tip at (54, 52) near the pivot, so that the four
    // turns let the tips meet in the middle.
    const leaf = 'M54 52C34 48 26 34 34 25C41 17 51 20 54 29C57 20 67 17 74 25C82 34 74 48 54 52Z';
    // The stalk comes first and vanishes under the leaves. The veins get a pass of their own, so
    // that no leaf can cover the vein of its neighbour.
    return (
      p.solid('#3a9a4a', 'M52 54C56 72 52 88 38 100L46 104C60 92 64 74 58 54Z', { depth: 2, line: 2 }) +
      [45, 135, 225, 315].map((turn) => p.solid('#5ac858', turned(turn, leaf), { depth: 3, line: 2.2 })).join('') +
      [45, 135, 225, 315].map((turn) => p.line('#e2ffd0', 1.8, turned(turn, 'M54 50V32'), 0.7)).join('') +
      twinkle(p, [30, 26, 9])
    );
  },
};
