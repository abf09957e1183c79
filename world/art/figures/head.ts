// Heads: skulls, masks and those who are not of flesh (faces of flesh are in face.ts). Drawn in their own measure: the middle of the skull is 0,0,
// the chin is at 47, the face looks to the right, so its middle line runs at x 14.
import type { Mood } from './figure.ts';
import type { Look } from './look.ts';
import { dim, disc, limb, lit, loop, mix, type Pen, path, rosy } from './pen.ts';

/**
 * Outlines picked by L.jaw, as x,y points. The rows share the crown points 4,-52 and 36,-42 and
 * the closing -34,-42; they differ from the temples down. The fine row also serves the spirits,
 * whatever their jaw, so a change to it shows there too.
 */
const SKULLS: Record<string, string> = {
  round: '4,-52 36,-42 50,-16 47.5,2 50,17 42,35 19,47 -8,45 -31,34 -43,14 -47,-14 -34,-42',
  fine: '4,-52 36,-42 50,-16 47,2 48.5,15 38,35 19,49 -4,43 -29,30 -42,12 -47,-14 -34,-42',
  heart: '4,-52 36,-42 50,-16 47.5,3 47,18 36,35 21,48 2,46 -25,33 -42,13 -47,-14 -34,-42',
  chubby: '4,-52 36,-42 50,-16 49,4 54,19 45,38 20,48 -8,47 -35,37 -46,18 -47,-10 -34,-42',
  square: '4,-52 36,-42 50,-18 48,4 50,22 46,41 29,50 -2,50 -27,42 -42,22 -46,-6 -46,-24 -34,-42',
  long: '4,-52 36,-42 49,-16 46,4 47,19 39,38 23,54 0,51 -24,37 -40,14 -46,-12 -34,-42',
  firm: '4,-52 36,-42 50,-18 47.5,2 49.5,20 43,38 27,49 2,49 -22,41 -40,22 -46,-6 -46,-24 -34,-42',
};

/**
 * The skull for kinds without a head of their own. hero.ts calls it with 0,0 moved to the eyes and
 * scaled by the head's size. It leaves the features out: they are a separate part, so moods can
 * change while this picture stays.
 */
export function head(p: Pen, L: Look) {
  const shade = rosy(L, 0.32),
    o = { s: 5, shade, stroke: rosy(L, 0.72, 0.2), g: 0.14 };
  // A jaw without a row gives undefined and falls back to round.
  p.form(loop(SKULLS[L.jaw] || SKULLS.round), L.skin, {
    ...o,
    inside() {
      p.flat(loop('-50,-60 60,-60 54,-10 20,-5 -20,-6 -36,8 -50,20'), shade, 0.5); // the hair's shadow
      p.glow(-15, 27, 14, rosy(L, 0.45, 0.5), 0.5);
      p.glow(42, 26, 9, rosy(L, 0.45, 0.5), 0.5);
    },
  });
  // Painted after the skull so that it lies on its edge. s and rim must follow the spread, or a
  // value from o could win over them.
  p.form(loop('-36,0 -45,-2 -49,8 -42,20 -34,18'), L.skin, { ...o, s: 3, rim: 0 }); // ear
  p.line(path('-41,4 -43,9 -39,13'), shade, 2);
}

// ---- those who are not of flesh: they look out of shining eyes ----
function shining(p: Pen, c: string, mood: Mood, glow = c, q = 1) {
  // Both eyes share this height. k narrows the far eye in the calm, joy and shut shapes, while
  // fierce and hurt have fixed sizes. q acts on the calm eye alone.
  const y = 12;
  for (const [x, k] of [
    [-5, 1],
    [32, 0.86],
  ]) {
    p.glow(x, y, 19, glow, 0.75);
    if (mood === 'calm') {
      // Height takes q twice, width once, so q changes the shape as well as the size. Near eye at
      // q 0.72: 5.04 by 5.18, almost round; at q 1.12: 7.84 by 12.54, clearly taller than wide.
      p.flat(disc(x, y, 7 * k * q, 10 * q * q), c);
      p.flat(disc(x + 1.4, y + 1, 3.9 * k * q, 6 * q * q), dim(glow, 0.66)); // without a pupil they would stare
      p.flat(disc(x - 0.6, y - 2.6 * q, 1.9 * q), '#ffffff');
    } else if (mood === 'fierce')
      p.flat(
        x < 0
          ? loop(`${x - 9},${y - 8}! ${x + 9},${y - 1}! ${x + 5},${y + 8} ${x - 6},${y + 7}`)
          : loop(`${x + 8},${y - 8}! ${x - 8},${y - 1}! ${x - 4},${y + 8} ${x + 5},${y + 7}`),
        c,
      );
    else
      p.line(
        {
          joy: path(`${x - 8 * k},${y + 4} ${x},${y - 6} ${x + 8 * k},${y + 4}`),
          shut: path(`${x - 8 * k},${y} ${x},${y + 4} ${x + 8 * k},${y}`),
          hurt:
            x < 0
              ? `M${x - 7},${y - 7}L${x + 6},${y}L${x - 7},${y + 7}`
              : `M${x + 6},${y - 7}L${x - 6},${y}L${x + 6},${y + 7}`,
        }[mood],
        c,
        4.4,
      );
  }
}
/**
 * Looked up by L.mask without a fallback, so each mask word a masked figure can carry needs a row
 * here. The stone lions read the same word, but for their ornaments.
 */
const MASKS: Record<string, (p: Pen, L: Look) => void> = {
  fox(p, L) {
    p.form(loop('-46,-36! -24,-30 14,-36 44,-34 62,-50! 58,-8 52,18 36,34 18,52! -4,40 -34,26 -48,0'), '#f8efe0', {
      s: 6,
      hi: 3,
      inside() {
        p.flat(loop('14,-40! 24,-14 17,6! 8,-14'), L.second);
        p.flat(loop('-40,16! -20,26 -8,26! -22,32'), L.main);
        p.flat(loop('52,12! 40,24 30,26! 42,30'), L.main);
        p.flat(disc(18, 44, 5, 4), '#3a2440');
      },
    });
  },
  moon(p, L) {
    p.form(loop('4,-46 40,-38 52,-10 50,18 38,38 18,50 -8,45 -34,30 -46,6 -44,-24'), '#eef0f6', {
      s: 6,
      hi: 3,
      inside() {
        p.flat(loop('15,-50 70,-50 70,60 19,60 13,20'), L.main, 0.85);
        // Runs along the inner edge of the coloured half and shares its ends 15,-50 and 19,60, so
        // move the two together.
        p.line(path('15,-50 13,6 19,60'), L.trim, 2.6);
      },
    });
  },
  oni(p, L) {
    p.form(loop('-47,-30! -22,-38 15,-28! 32,-38 51,-34! 56,-8 51,22 37,42 18,50 -10,47 -37,30 -49,4'), L.light, {
      s: 7,
      hi: 3,
      inside() {
        p.flat(loop('-14,27! 4,31 18,29 32,31 46,25! 41,40 18,45 -5,41'), '#42203a');
        // These two tusks rise from y 44 to 27, while the small teeth below hang from 28 to 35.
        // All four must come after the dark mouth, or it would cover them.
        for (const x of [-4, 33]) p.flat(loop(`${x - 4},44! ${x},27! ${x + 5},45!`), '#fff8e6');
        p.flat(loop('6,28! 9,35 13,28!'), '#fff8e6');
        p.flat(loop('22,28! 25,35 28,28!'), '#fff8e6');
        p.line(path('-38,14 -26,24 -22,34'), dim(L.light, 0.5), 2.6);
      },
    });
    for (const d of ['-30,0,.4 -16,-13,5.6 7,-4,4.4', '23,-4,4 36,-13,5 50,-2,.4'])
      p.form(limb(d), L.trim, { s: 2, hi: 1.4, rim: 0 });
    // Drawn upright, then turned: -16 leans the near horn to the left and 14 the far one to the
    // right, so they spread apart.
    for (const [x, t] of [
      [-10, -16],
      [32, 14],
    ])
      p.at(x, -26, t, () => p.form(loop('-7,4! -5,-10 0,-24! 6,-10 7,4!'), L.horn, { s: 3 }));
  },
};
/**
 * Picked by camp, with fire for a camp that has no row. The skull is painted over the middle, so
 * what shows is what sticks out. The peaks count towards the figure's top, which places the
 * portrait, so a higher flame can shift or shrink it.
 */
const SPIRIT_HAIR: Record<string, string> = {
  // each camp's spirits burn in their own way
  fire: '-38,30! -56,6 -54,-28! -64,-46 -60,-68! -44,-54 -32,-62! -34,-86 -12,-108! -10,-84 6,-74! 14,-90 32,-96! 32,-76 46,-54! 54,-60 64,-60! 54,-40 57,-8 47,28!',
  water: '-36,40! -70,44 -92,20! -66,24 -62,0 -62,-34 -40,-66 -4,-92 40,-98 66,-78 58,-56 42,-62! 54,-40 58,-8 48,30!',
  wind: '-38,30! -74,24 -104,-2! -76,0 -62,-14! -88,-28 -98,-58! -70,-42 -52,-46! -52,-78 -22,-100! -16,-78 20,-72 46,-52 57,-10 47,28!',
  thunder:
    '-38,30! -56,10! -78,6! -60,-14! -82,-40! -52,-40! -58,-78! -28,-58! -16,-104! 6,-66! 34,-100! 32,-62! 62,-74! 52,-42! 72,-26! 56,-8 47,28!',
  light:
    '-38,30! -58,20! -80,12! -58,-2! -82,-26! -56,-30! -62,-64! -34,-56! -28,-92! -4,-66! 14,-100! 24,-64! 52,-82! 48,-48! 74,-46! 57,-20! 70,2! 54,8 47,28!',
  dark: '-40,34! -60,70 -92,84! -76,54 -66,8 -60,-34 -34,-64 4,-72 16,-94 4,-108! 36,-102 40,-74 34,-62! 54,-36 60,6 74,40! 58,38 47,28!',
  chaos:
    '-38,30! -60,8 -58,-24! -88,-40! -60,-50 -46,-50! -62,-92! -30,-72 -16,-64! -2,-110! 12,-72 24,-66! 54,-98! 50,-62 48,-48! 78,-50! 60,-26 57,-4 47,28!',
};
interface Kind {
  /** Has neither hair nor skin like ours. */
  plain?: boolean;
  /** In place of those of flesh. */
  head?(p: Pen, L: Look): void;
  /**
   * Called once for each mood, and the results replace one another, so every call must draw a
   * complete face, including what does not change.
   */
  face?(p: Pen, L: Look, mood: Mood): void;
}

/**
 * hero.ts reads the row straight away, so every kind needs one, even if empty: an empty row takes
 * head() above and the features of face.ts. plain leaves out back and front hair, but marks,
 * crowns and hats are still drawn. masked is not plain: it keeps skull and hair and replaces just
 * the face.
 */
export const KINDS: Record<string, Kind> = {
  human: {},
  beast: {},
  horned: {},
  masked: {
    face(p, L, mood) {
      MASKS[L.mask](p, L);
      // Eye holes go over the mask and under the shining eyes. Their centres, -5 and 33 at height
      // 12, must keep to those in shining(), which are -5 and 32.
      for (const [x, a, k] of [
        [-5, 12, 1],
        [33, -12, 0.85],
      ])
        p.at(x, 12, a, () => p.flat(loop('-13,-1! -5,-8 6,-8 13,1! 5,8 -6,7'), '#2a1836'), k);
      shining(p, lit(L.light, 0.5), mood, L.light, 0.72);
    },
  },
  stone: {
    plain: true,
    head(p, L) {
      // the stone lions that guard the city's gates, some of them walk; moss grows on those who sat long
      const mane = mix(L.skin, L.main, 0.22);
      // The mask word chooses the ornaments: fox gets these spikes and moss, oni spikes alone,
      // moon a sprout and moss. They come before the mane, which hides their roots. The middle one
      // is enlarged 1.35 times, so its tip reaches -72 - 32 * 1.35 = -115.2.
      if (L.mask !== 'moon')
        for (const [x, y, t, k] of [
          [30, -66, 26, 1],
          [12, -72, 4, 1.35],
          [-6, -70, -18, 0.95],
        ])
          p.at(x, y, t, () => p.form(loop('-8,10! -11,-14 0,-32! 11,-14 8,10!'), L.light, { s: 4, g: 0.4 }), k);
      // Circles as x, y and size, from the lower left over the crown to the lower right. The gap
      // under the chin is left open, and the face painted later covers the inner edge.
      p.cloud(
        [
          [-44, 38, 14],
          [-57, 18, 15],
          [-62, -6, 16],
          [-56, -30, 17],
          [-38, -50, 18],
          [-14, -62, 18],
          [12, -64, 18],
          [36, -55, 17],
          [54, -36, 16],
          [61, -12, 14],
          [60, 12, 12],
          [50, 34, 11],
        ],
        mane,
      );
      if (L.mask === 'moon') {
        p.form(limb('4,-76,4 6,-92,3.4 0,-102,3'), '#7a5a3c', { s: 2 });
        // Both leaves point up before they are turned, -52 to the left and 58 to the right, about
        // the upper end of the stem.
        for (const [x, y, t] of [
          [0, -102, -52],
          [4, -95, 58],
        ])
          p.at(x, y, t, () =>
            p.form(loop('0,3! 11,-10 0,-30! -11,-10'), '#7fbf62', {
              s: 3,
              inside() {
                p.line('M0,2L0,-22', '#d5ecaa', 1.6);
              },
            }),
          );
      }
      if (L.mask !== 'oni')
        p.form(
          loop('-52,-44! -36,-70 -6,-82 20,-76! 12,-62 2,-66! -6,-50 -16,-58! -26,-42 -34,-50! -42,-36!'),
          '#7aa866',
          { s: 4 },
        );
      p.form(loop('-42,-14 -26,-38 14,-46 44,-34 52,-4 50,26 36,44 14,49 -16,45 -38,26'), L.skin, {
        s: 7,
        hi: 3,
        inside() {
          // The same cracks twice: a wide faint stroke as a glow, then a narrow bright one on top.
          // Change both paths together.
          p.line('M-44,8L-32,12L-30,24L-20,30M40,-46L34,-34L40,-26', L.light, 6, 0.3);
          p.line('M-44,8L-32,12L-30,24L-20,30M40,-46L34,-34L40,-26', lit(L.light, 0.5), 2.4);
        },
      });
      // The forelock comes after the face, to cover its upper edge where it meets the mane.
      p.cloud(
        [
          [-36, -26, 11],
          [-22, -38, 12],
          [-3, -43, 13],
          [18, -42, 13],
          [36, -33, 11],
          [47, -19, 9],
        ],
        lit(mane, 0.12),
      );
    },
    face(p, L, mood) {
      const deep = dim(L.skin, 0.7),
        t = { calm: 0, fierce: 14, hurt: -12, joy: -6, shut: 0 }[mood],
        pale = lit(L.skin, 0.45);
      for (const [x, k] of [
        [-5, 1],
        [32, 0.84],
      ])
        p.flat(disc(x, 9, 15 * k, 15), deep, 0.85);
      shining(p, lit(L.light, 0.6), mood, L.light, 1.12);
      // The open mouth must precede the muzzle, which covers its upper part, so it shows just
      // below the muzzle's lower edge, down to y 50. The fangs come last and are seen in every
      // mood.
      if (mood === 'joy' || mood === 'fierce') {
        const d = loop('0,34! 18,38 36,33! 32,47 18,50 4,47');
        p.flat(d, '#5a2340');
        p.line(d, deep, 2);
      }
      p.form(loop('-8,25 2,17 18,19 33,17 43,24 42,35 31,40 18,37 4,41 -7,35'), pale, { s: 4, rim: 2 });
      // The segments of no length are whisker dots; in SVG they show only with round or square
      // line caps. The nose follows, to cover the top of the middle line.
      p.line('M18,25L18,34M3,31L3,31M8,28L8,28M29,31L29,31M34,28L34,28', deep, 2.6);
      p.form(loop('8,16! 18,13 29,16! 24,25 18,27 12,25'), mix(L.main, deep, 0.3), { s: 2, rim: 0 });
      for (const x of [3, 31]) p.flat(loop(`${x},38! ${x + 3},47! ${x + 6},38!`), '#fffaf0');
      p.at(-6, -12, t, () =>
        p.cloud(
          [
            [-12, 4, 7],
            [11, 4, 7],
            [0, 0, 10],
          ],
          pale,
          { rim: 0 },
        ),
      );
      p.at(34, -12, -t, () =>
        p.cloud(
          [
            [-10, 4, 6],
            [9, 4, 6],
            [0, 0, 8.6],
          ],
          pale,
          { rim: 0 },
        ),
      );
    },
  },
  spirit: {
    plain: true,
    head(p, L) {
      const c = L.skin;
      // Back to front: glow, flames, skull, then a paler fringe over the brow. The fringe belongs
      // here because plain kinds get no front hair.
      p.glow(0, -6, 92, L.light, 0.45);
      p.form(loop(SPIRIT_HAIR[L.camp] || SPIRIT_HAIR.fire), L.light, { s: 8, hi: 3, g: 0.4 });
      p.form(loop(SKULLS.fine), c, { s: 5, shade: mix(c, L.light, 0.6), stroke: dim(L.light, 0.35) });
      p.form(
        loop(
          '-42,10! -48,-14 -38,-42 -4,-54 30,-48 48,-26 50,-2! 40,-20 30,-28! 24,-14 14,-8! 10,-18 4,-24! -8,-8 -22,-2! -26,-12 -26,-16! -36,-4',
        ),
        mix(L.light, '#ffffff', 0.18),
        { s: 4, g: 0.4 },
      );
    },
    face(p, L, mood) {
      // Calm and fierce eyes are filled shapes in white; the other moods are thin strokes and take
      // a dark tone instead. The glow stays the same.
      shining(p, mood === 'calm' || mood === 'fierce' ? '#ffffff' : dim(L.light, 0.5), mood, L.light);
      p.line(path('11,32 17,35 23,31'), dim(L.light, 0.5), 2.6);
      p.glow(-14, 28, 9, L.light, 0.6);
      p.glow(40, 27, 7, L.light, 0.6);
    },
  },
  lantern: {
    plain: true,
    head(p, L) {
      // the lantern folk of the high city: paper, ribs and a flame behind the face
      const c = mix(L.light, '#ff8a3c', L.camp === 'fire' ? 0 : 0.16),
        o = { s: 3, hi: 1.8 };
      p.glow(2, 0, 110, L.light, 0.75);
      // The handle is stroked twice, 8 wide in dark and 4.4 in trim, which leaves a rim of 1.8 on
      // either side. Its ends at -58 vanish under the lid, which spans -60 to -45.
      p.line(path('-12,-58 -12,-84 16,-84 16,-58'), dim(L.trim, 0.55), 8);
      p.line(path('-12,-58 -12,-84 16,-84 16,-58'), L.trim, 4.4);
      p.form(loop('-34,-48! 38,-48! 58,-30 62,0 58,28 38,46! -34,46! -54,28 -60,0 -54,-30'), c, {
        s: 9,
        hi: 3,
        g: 0.3,
        inside() {
          p.glow(8, 6, 62, '#fff3c8', 1);
          // Each rib sags by 5 in the middle. The wide gap between -18 and 30 keeps the eyes free
          // of them, and the flame must come first to shine from behind.
          for (const y of [-34, -18, 30]) p.line(path(`-66,${y} 4,${y + 5} 68,${y}`), dim(c, 0.34), 2, 0.6);
        },
      });
      p.form(loop('-42,-60! 46,-60! 40,-45! -36,-45!'), dim(L.leather, 0.3), o);
      p.form(limb('-40,-47,3.4 44,-47,3.4'), L.trim, { s: 1, hi: 1 });
      p.form(loop('-34,43! 38,43! 32,54! -28,54!'), dim(L.leather, 0.3), o);
      p.line('M-44,-52L-66,-40L-66,4', L.trim, 2.4);
      p.form(loop('-70,2! -62,2! -58,30! -74,30!'), L.second, o);
    },
    face(p, L, mood) {
      const ink = '#4a2038';
      // Calm eyes are drawn here, so changes to the calm branch of shining() do not reach the
      // lanterns; the other moods do go through it. Cheeks and mouth stand outside the choice and
      // stay the same in all moods.
      if (mood === 'calm')
        for (const [x, k] of [
          [-7, 1],
          [31, 0.86],
        ]) {
          p.flat(disc(x, 8, 8 * k, 12), ink);
          p.flat(disc(x - 2, 3.6, 3), '#fff');
        }
      else shining(p, ink, mood, L.light);
      p.flat(disc(-18, 24, 8, 4.5), L.light, 0.75);
      p.flat(disc(41, 23, 6, 4), L.light, 0.75);
      p.line(path('6,25 13,30 20,25'), ink, 3);
    },
  },
};
