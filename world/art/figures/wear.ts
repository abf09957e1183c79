// What heroes wear on top of their clothes: the light of their camp, halo, cape, headgear, horns, ears and tails.
import type { Body } from './body.ts';
import type { Colours, Look } from './look.ts';
import { dim, disc, limb, lit, loop, mix, type Pen, path, poly } from './pen.ts';

// ---- the camps' lights: one small shape each, used on shields, capes and as the light that floats beside the hero ----
export function emblem(p: Pen, L: Pick<Look, 'camp' | 'light'>, x: number, y: number, k = 1) {
  // Thunder and dark take the same look but bring their own fill and stroke, as their shapes are
  // not drawn in the camp's light.
  const c = L.light,
    o = { s: 3, hi: 2, g: 0.4, line: 2 };
  p.at(
    x,
    y,
    0,
    () =>
      ({
        // The table holds functions, so nothing is drawn until the one for L.camp is picked and
        // called at the end. A new camp needs an entry here, or that call throws.
        water: () => p.form(loop('0,-17! 11,1 8,12 0,15 -8,12 -11,1'), c, o),
        fire: () => {
          p.form(loop('2,-19! 6,-8 12,-2 11,10 0,16 -11,10 -11,-1 -6,-8! -4,-3 -1,-6'), c, o);
          p.flat(loop('1,-4! 6,6 0,13 -5,6'), '#ffe7a8');
        },
        wind: () => {
          p.form(loop('-14,10! -10,-8 4,-16 16,-15! 14,0 4,12 -8,10'), c, o);
          p.line(path('-14,13 -2,2 10,-10'), lit(c, 0.8), 2.2);
        },
        thunder: () => p.form(poly('4,-18 -10,3 -1,3 -5,17 10,-5 1,-5'), '#fff07a', { ...o, stroke: '#7a4fd0' }),
        light: () => {
          // Rays stand 45 degrees apart, the even ones 19 long and the odd ones 15. The disc has
          // to come after them, because it covers their bases at 8.
          for (let i = 0; i < 8; i++) p.at(0, 0, i * 45, () => p.flat(poly(`0,-${i % 2 ? 15 : 19} 3.6,-8 -3.6,-8`), c));
          p.form(disc(0, 0, 8.5), c, o);
        },
        dark: () => p.form(loop('5,-16! -9,-12 -13,3 -4,14 11,11! 0,8 -4,-3'), '#d5f2ee', { ...o, stroke: '#353a8c' }),
        chaos: () => {
          p.form(loop('0,-17! 4,-5 16,0! 5,4 0,17! -5,4 -16,0! -4,-5'), c, o);
          p.flat(disc(0, 0, 3.6), '#fff');
        },
      })[L.camp](),
    k,
  );
}

// the light that floats beside the hero, and what it grows into with rarity
export function companion(p: Pen, L: Colours, x: number, y: number, grade: number) {
  // Light and emblem both grow with grade: at 5 the glow has a radius of 45 and the emblem a scale
  // of 1.05.
  p.glow(x, y, 30 + grade * 3, L.light, 0.8);
  if (grade > 3) {
    // This sweep and its gem come before the emblem, which therefore lies over the middle of the
    // sweep.
    p.line(`M${x - 21},${y + 5}C${x - 26},${y + 14} ${x + 18},${y + 6} ${x + 21},${y - 5}`, L.trim, 2);
    p.gem(x - 21, y + 4, 2.6, L.light);
  }
  emblem(p, L, x, y, 0.8 + grade * 0.05);
}
/**
 * Paints from back to front, first the glow, then the wings, then the halo with its points, so
 * that the ring stays whole where the wings pass it.
 */
export function aura(p: Pen, L: Colours, x: number, y: number, grade: number) {
  // 4: a shine, 5: a halo, 6: wings of light as well
  if (grade < 4) return;
  // A look with an empty accent falls back to the camp's light, so the wings' edges, the inner
  // ring and the middle point still get a colour.
  const c = L.light,
    tip = L.accent || c;
  p.glow(x, y + 24, 140, c, 0.36);
  // Three feathers a side, the longest last and so on top. For the left side m is -1, which turns
  // the angle round and makes the width factor negative: 108 degrees at 0.74 becomes -108 with a
  // width of -0.74, a true mirror image.
  if (grade > 5)
    for (const m of [-1, 1])
      for (const [t, k] of [
        [108, 0.74],
        [82, 0.96],
        [56, 1.16],
      ])
        p.at(
          x + m * 10,
          y + 70,
          m * t,
          () => {
            const d = loop('0,-8! 17,-62 8,-112 -4,-148! -17,-104 -12,-50');
            // The fade runs down the feather's own box before it is turned, so the tip at -148 is
            // nearly solid and the root almost vanishes into the glow.
            p.fade(d, lit(c, 0.5), c, { o1: 0.95, o2: 0.12 });
            p.line(d, lit(tip, 0.6), 1.8, 0.85);
          },
          k,
          m * k,
        );
  if (grade > 4) {
    const r = 82;
    p.fade(disc(x, y, r), c, c, { o1: 0.3, o2: 0 });
    // The dark ring is 7.5 wide and the trim over it 4, which leaves a dark edge of 1.75 on both
    // sides. Swapping the two would hide the trim.
    p.line(disc(x, y, r), dim(L.trim, 0.6), 7.5);
    p.line(disc(x, y, r), L.trim, 4);
    p.line(disc(x, y, r - 9), lit(tip, 0.3), 1.6, 0.8);
    // Points along the top of the ring, t in degrees from straight up; 57.3 turns degrees into
    // radians. For 34 the place is about 46 right of the centre and 68 above it. The middle one
    // has t 0, which counts as false and so gets the tip colour instead of the trim.
    for (const [t, k] of [
      [-66, 0.8],
      [-34, 1],
      [0, 1.5],
      [34, 1],
      [66, 0.8],
    ])
      p.at(
        x + r * Math.sin(t / 57.3),
        y - r * Math.cos(t / 57.3),
        t,
        () => p.form(loop('0,-20! 7,-4 0,9! -7,-4'), t ? L.trim : tip, { s: 2, hi: 1.4 }),
        k,
      );
  }
}

// ---- capes; grade 0 has none, higher ones are longer and richer. The wind takes them to the left. ----
export function cape(p: Pen, L: Look, B: Body, grade: number) {
  if (!grade) return;
  // Both lists are looked up by grade, so it has to be a whole number from 1 to 3; anything else
  // finds no entry and puts NaN into the path. end is the height of the hem, out how far the wind
  // pulls it to the left.
  const end = [0, -48, -26, -12][grade],
    out = [0, 26, 42, 58][grade],
    c = L.capeColour,
    sh = B.sh,
    mid = (B.sho + end) / 2;
  // The hem from left to right, kept as text because the outline and the trim both use it. The
  // minus signs are written in front of the numbers, so sh must be positive. With sh 30 and grade
  // 1 it runs from -56,-62 to 38,-50: the left grows with out, the right always stands 8 beyond
  // the shoulder.
  const hem = `-${sh + out},${end - 14}! -${sh + out * 0.5},${end + 4} -${sh + out * 0.1},${end - 5} -${sh * 0.4},${end + 5} ${sh * 0.4},${end - 4} ${sh + 8},${end - 2}!`;
  p.form(
    loop(
      `-8,${B.neck + 2}! -${sh + 3},${B.sho + 4} -${sh + out * 0.34},${mid} ${hem} ${sh + 5},${mid} ${sh},${B.sho + 2} 12,${B.neck + 2}!`,
    ),
    c,
    {
      s: 9,
      hi: 3,
      inside() {
        // Folds, a being the place at the shoulder and b at the hem, in shares of sh. The two left
        // ones follow the wind: at grade 3 the first goes from -0.95 to -2.45, while the right one
        // stays as it is.
        for (const [a, b] of [
          [-0.95, -1 - out / 40],
          [-0.5, -0.62 - out / 90],
          [0.55, 0.75],
        ])
          p.line(
            path(`${sh * a},${B.sho + 10} ${sh * (a * 0.6 + b * 0.4)},${mid + 6} ${sh * b},${end - 12}`),
            dim(c, 0.45),
            2.4,
            0.8,
          );
        // The band is far wider than the cape and is cut to its shape by the form. At grade 3 it
        // goes from -92, where the light is at 0, to 8.
        if (grade > 2)
          p.fade(poly(`-200,${end - 80} 200,${end - 80} 200,${end + 20} -200,${end + 20}`), L.light, L.light, {
            o1: 0,
            o2: 0.6,
          });
        // Without the ! marks the hem is one soft line. It runs along the cape's edge, so about
        // half of its width is cut off: 10 shows as 5. At grade 3 the darker 8 on top of 15 leaves
        // a trim stripe of about 3.5 further in.
        if (grade > 1) p.line(path(hem.replace(/!/g, '')), L.trim, grade > 2 ? 15 : 10);
        if (grade > 2) p.line(path(hem.replace(/!/g, '')), dim(c, 0.3), 8);
      },
    },
  );
}

// ---- headgear, in the head's measure. back is drawn behind the head; top: it covers the hair's crown ----
const band = '-50,-14,5 -20,-27,5 14,-30,5 50,-20,5';
/**
 * Every member is optional and `none` has no members at all, so look whether back or draw is there
 * before calling it.
 */
interface Hat {
  /** Drawn behind the head. */
  back?(p: Pen, L: Look): void;
  draw?(p: Pen, L: Look): void;
  /** There is no room for horns or ears beside it. */
  top?: boolean;
  /** No hair is seen behind it. */
  hides?: boolean;
}

/**
 * Heights grow downwards, so the tops of the hats have the largest minus numbers. Within a hat
 * each shape covers the ones before it, which makes the order of the calls part of the drawing.
 */
export const HATS: Record<string, Hat> = {
  none: {},
  band: {
    draw(p, L) {
      // The two loose ends come before the band, which hides where they start. Their last width of
      // 0 makes them end in a tip.
      p.form(limb('-50,-12,5 -78,-4,6 -96,-14,0'), L.second, { s: 2 });
      p.form(limb('-50,-12,5 -70,8,6 -84,22,0'), L.second, { s: 2 });
      p.form(limb(band), L.second, { s: 3 });
      p.gem(17, -30, 5, L.accent);
    },
  },
  diadem: {
    draw(p, L) {
      p.line(path('-54,-18 -20,-32 16,-34 54,-26'), dim(L.trim, 0.6), 6);
      p.line(path('-54,-18 -20,-32 16,-34 54,-26'), L.trim, 3.4);
      // With a ! on all four points the sides come out straight, which makes a cut stone's setting
      // and not a drop.
      p.form(loop('17,-48! 24,-34! 17,-22! 10,-34!'), L.trim, { s: 2 });
      p.gem(17, -35, 4.4, L.accent);
    },
  },
  crown: {
    draw(p, L) {
      p.form(loop('-34,-46! -42,-82! -20,-66 -6,-94! 10,-70 30,-90! 32,-64 52,-74! 46,-42! 6,-52'), L.trim, {
        s: 6,
        hi: 3,
      });
      // Laid over the crown's lower edge, so that the points seem to rise out of a ring.
      p.form(limb('-35,-46,4.5 6,-54,4.5 47,-43,4.5'), dim(L.trim, 0.12), { s: 2 });
      p.gem(8, -66, 5.4, L.accent);
      p.gem(-22, -60, 3.4, L.accent);
      p.gem(34, -62, 3.4, L.accent);
    },
  },
  straw: {
    top: true,
    draw(p, L) {
      p.form(loop('-92,-14! -40,-54 -4,-92! 44,-58 94,-26! 50,-24 0,-22 -50,-12'), '#d9b36c', {
        s: 8,
        hi: 3,
        inside() {
          // Each straw starts at the peak and goes 10 past its point near the brim; the form cuts
          // off what sticks out, so the ends follow the brim exactly.
          for (const [a, b] of [
            [-60, -18],
            [-30, -26],
            [0, -28],
            [32, -30],
            [62, -28],
          ])
            p.line(`M-4,-92L${a},${b + 10}`, '#9c7438', 1.8, 0.8);
          p.line(path('-60,-34 0,-46 62,-44'), '#9c7438', 2, 0.7);
        },
      });
      p.line(path('-44,-10 -36,20 0,52'), L.second, 3);
      p.form(disc(-4, -90, 5), L.second, { s: 2 });
    },
  },
  witch: {
    top: true,
    draw(p, L) {
      p.form(loop('-84,-22! -40,-38 4,-40 52,-44 88,-36! 60,-22 4,-18 -50,-8'), L.main, { s: 6, hi: 2.4 });
      p.form(loop('-44,-32! -36,-66 -30,-98 -66,-122! -16,-124 16,-96 46,-42! 0,-30'), L.main, { s: 9, hi: 3 });
      // The band covers the seam where the cone stands on the brim, so it has to follow both.
      p.form(limb('-43,-36,7 2,-36,7 45,-46,7'), L.second, { s: 3 });
      p.form(loop('4,-46! 20,-46! 20,-28! 4,-28!'), L.trim, { s: 2, rim: 0 });
      p.gem(-66, -120, 5, L.accent);
    },
  },
  hood: {
    top: true,
    hides: true,
    back(p, L) {
      p.form(loop('-40,-66 10,-78 54,-50 62,0 52,50 -10,58 -58,52 -72,20 -64,-30'), dim(L.main, 0.25), { s: 6 });
    },
    draw(p, L) {
      // The outline goes up and over the outside from -52,54 to 50,44 and then back along the
      // inside, which leaves the face open.
      p.form(
        loop(
          '-52,54! -76,20 -70,-34 -50,-66 -34,-88! -4,-80 36,-74 60,-40 62,4 50,44! 54,6 46,-24 20,-36 -14,-34 -36,-14 -42,18',
        ),
        L.main,
        {
          s: 8,
          hi: 3,
          inside() {
            // The same points as the inner edge above, in the opposite order. If the opening
            // changes, change both. Half of the width falls outside the form, so about 3 shows.
            p.line(path('-52,54 -42,18 -36,-14 -14,-34 20,-36 46,-24 54,6 50,44'), L.trim, 6);
          },
        },
      );
    },
  },
  helm: {
    top: true,
    hides: true,
    draw(p, L) {
      // The plume comes first, so the helm covers its root.
      p.form(loop('-14,-66! -34,-98 -74,-104 -102,-76! -84,-80 -88,-60! -64,-70 -40,-58'), L.second, { s: 6 });
      p.form(
        loop(
          '-52,34! -60,-6 -52,-46 -20,-68 16,-70 48,-50 58,-12 55,26! 47,14 44,-14! 22,-22 17,-4! 11,-22 -20,-18! -30,12',
        ),
        L.steel,
        {
          s: 7,
          hi: 3.4,
          inside() {
            p.line(path('17,-4 12,-40 -12,-70'), L.trim, 7);
            // Follows the lower edge but leaves out the spike at 17,-4, which has the ridge line
            // above it instead.
            p.line(path('-30,12 -20,-18 11,-22 22,-22 44,-14 47,14'), L.trim, 4.5);
          },
        },
      );
      p.gem(13, -34, 5, L.accent);
    },
  },
  official: {
    top: true,
    draw(p, L) {
      // Both side wings start inside the cap's outline and are drawn before it, so their inner
      // ends are hidden.
      p.form(limb('-40,-48,4 -70,-52,5 -100,-40,8'), dim(L.main, 0.3), { s: 3 });
      p.form(limb('44,-54,4 70,-60,5 96,-52,7'), dim(L.main, 0.3), { s: 3 });
      p.form(loop('-46,-22! -50,-58 -30,-70! -28,-92 10,-98 30,-86! 34,-72 52,-60 50,-32! 0,-38'), dim(L.main, 0.18), {
        s: 7,
        hi: 3,
      });
      p.form(limb('-47,-26,5 2,-38,5 51,-34,5'), L.trim, { s: 2 });
      p.gem(16, -58, 5.4, L.accent);
    },
  },
  flower: {
    draw(p, L) {
      for (const [x, y, k] of [
        [-42, -44, 1],
        [-24, -60, 0.7],
      ])
        p.at(
          x,
          y,
          12,
          () => {
            // Five petals, 72 degrees apart, all start at 0,0; the gem afterwards hides the point
            // where they meet.
            for (let i = 0; i < 5; i++)
              p.at(0, 0, i * 72, () =>
                p.form(loop('0,0! 10,-10 0,-21 -10,-10'), mix(L.second, L.light, 0.25), { s: 2, rim: 0 }),
              );
            p.gem(0, 0, 5, L.trim);
          },
          k,
        );
      p.form(loop('-56,-34! -76,-34 -82,-18! -66,-20'), '#5d9a5a', { s: 3 });
    },
  },
  feather: {
    draw(p, L) {
      p.form(loop('-40,-40! -68,-76 -62,-116! -34,-98 -26,-56!'), L.second, {
        s: 5,
        inside() {
          p.line(path('-36,-46 -50,-80 -60,-110'), dim(L.second, 0.4), 2);
        },
      });
      p.form(loop('-46,-34! -84,-52 -96,-86! -60,-76 -36,-48!'), L.main, { s: 5 });
      p.form(limb(band), L.leather, { s: 3 });
      p.gem(-38, -26, 6, L.accent);
    },
  },
  mitre: {
    top: true,
    draw(p, L) {
      p.form(loop('-46,-24! -50,-70 2,-122! 50,-76 50,-34! 2,-40'), L.main, {
        s: 8,
        hi: 3,
        inside() {
          // The stripes run past the mitre at both ends and are cut to its shape. The thin trim
          // lines lie 8.6 from the middle of the broad one, just outside its half-width of 7.5.
          p.line('M5,-130L6,-30', L.second, 15);
          p.line('M-3.6,-130L-2.4,-30M13.6,-130L14.6,-30', L.trim, 2);
        },
      });
      p.form(limb('-47,-26,6 2,-39,6 51,-36,6'), L.trim, { s: 2 });
      emblem(p, L, 6, -72, 0.8);
    },
  },
  pin: {
    draw(p, L) {
      p.line('M-76,-78L-30,-46M-80,-56L-34,-36', dim(L.trim, 0.6), 7);
      p.line('M-76,-78L-30,-46M-80,-56L-34,-36', L.trim, 4);
      for (const [x, y, r] of [
        [-78, -80, 9],
        [-82, -57, 7],
      ]) {
        p.form(disc(x, y, r), L.trim, { s: 2 });
        p.gem(x, y, r * 0.5, L.accent);
      }
      // The two threads end at -26 and -34, and the gems drawn next cover those ends.
      p.line('M-84,-50L-84,-26M-78,-52L-78,-34', L.trim, 1.8);
      p.gem(-84, -24, 4, L.accent);
      p.gem(-78, -32, 3, L.accent);
    },
  },
  // friends who like to sit up there
  sparrow: {
    draw(p, L) {
      // Tail, body, beak and wing are laid in this order, so that the body hides the tail's root
      // and the wing lies on the body.
      p.form(loop('-22,-76! -46,-84 -54,-76! -40,-70'), dim(L.light, 0.35), { s: 2 });
      p.form(loop('-28,-76 -20,-94 -2,-106 14,-98 16,-82 4,-66 -16,-64'), mix(L.light, '#8a6a58', 0.3), {
        s: 5,
        hi: 2.4,
        inside() {
          p.flat(disc(8, -74, 14, 13), '#fff0d6');
        },
      });
      p.form(loop('13,-96! 25,-91! 14,-87!'), '#f0a83f', { s: 1, rim: 0 });
      p.form(loop('-24,-82! -14,-90 -2,-82 -8,-72!'), dim(L.light, 0.3), { s: 2, rim: 0 });
      p.flat(disc(6, -94, 2.8), '#2a1830');
      p.flat(disc(5.2, -95, 1), '#fff');
    },
  },
  frog: {
    // Takes no look, as its own colours are fixed; the camp shows just in the rim that the pen
    // adds.
    draw(p) {
      const c = '#7cbb5a';
      p.form(loop('-34,-60 -30,-78 -8,-88 16,-84 28,-66 22,-56 -4,-62 -28,-54'), c, {
        s: 5,
        hi: 2.4,
        inside() {
          p.flat(disc(6, -62, 18, 9), '#dcebb0');
        },
      });
      // White and pupil are each moved 1 further to the right than what lies below them, so both
      // eyes look that way.
      for (const x of [-8, 14]) {
        p.form(disc(x, -88, 8.4), c, { s: 2 });
        p.flat(disc(x + 1, -88, 5), '#fff');
        p.flat(disc(x + 2, -88, 3), '#2a1830');
      }
      p.line(path('-6,-74 6,-70 20,-75'), '#3f6a35', 2.2);
    },
  },
  kitten: {
    draw(p, L) {
      const c = L.fur;
      p.form(limb('-34,-64,5 -56,-70,5 -62,-90,4.4'), c, { s: 2 });
      p.form(loop('-42,-60 -40,-80 -16,-88 10,-84 22,-64 16,-54 -10,-64 -34,-52'), c, { s: 5 });
      // The paws go over the body, and the head after them over both.
      for (const x of [6, 24]) p.form(disc(x, -56, 6.4, 7.4), c, { s: 2, rim: 0 });
      p.form(loop('-4,-94! -2,-112! 10,-102 20,-102 32,-110! 33,-92! 30,-74 14,-68 0,-76'), c, { s: 4, hi: 2.2 });
      // The middle point is the lower one, so the lids bend down and the eyes are closed.
      p.line(path('3,-86 7,-83 11,-86'), '#3a2440', 2);
      p.line(path('20,-86 24,-83 27,-86'), '#3a2440', 2);
      p.flat(disc(16, -80, 2.2, 1.6), '#d9707a');
    },
  },
};
// horns and ears of those who are not (quite) human; each may have a back
export const CROWNS: Record<string, Pick<Hat, 'back' | 'draw'>> = {
  fox: {
    back(p, L) {
      // `ear` is a const further down. That works because it is first needed when back is called,
      // after the whole module has loaded; calling it while this table is being built would throw.
      ear(p, L, 36, -46, 20, 0.9);
      ear(p, L, -36, -44, -22, 1.1);
    },
  },
  cat: {
    back(p, L) {
      ear(p, L, 36, -42, 26, 0.72);
      ear(p, L, -36, -40, -28, 0.86);
    },
  },
  rabbit: {
    back(p, L) {
      for (const [x, t, k] of [
        [28, 14, 0.92],
        [-22, -14, 1],
      ])
        p.at(
          x,
          -50,
          t,
          () =>
            p.form(loop('-12,10 -17,-40 -4,-84 8,-82 17,-40 12,10'), L.hair, {
              s: 5,
              inside() {
                p.flat(loop('-5,10 -8,-36 0,-70 8,-36 6,10'), '#e7a3a3', 0.8);
              },
            }),
          k,
        );
    },
  },
  ram: {
    draw(p, L) {
      for (const [x, m] of [
        [50, -1],
        [-46, 1],
      ]) {
        // Places a point at a steps from x, in the direction of m, so that a negative a leads
        // outwards on both sides: -24 gives 74 on the right and -70 on the left.
        const q = (a: number, b: number, w: number) => `${x + a * m},${b},${w}`;
        p.form(
          limb(
            [q(6, -42, 12), q(-24, -52, 12), q(-42, -28, 10.5), q(-34, -2, 8), q(-14, -2, 5), q(-12, -14, 0)].join(' '),
          ),
          L.horn,
          {
            s: 5,
            inside() {
              // Grooves across the horn, longer than it is thick and cut to its shape. The first
              // on the left goes from -52,-59 to -47,-39.
              for (const [a, b] of [
                [-6, -50],
                [-22, -50],
                [-34, -40],
                [-39, -24],
                [-34, -8],
              ])
                p.line(`M${x + a * m},${b - 9}L${x + (a + 5) * m},${b + 11}`, dim(L.horn, 0.4), 2, 0.7);
            },
          },
        );
      }
    },
  },
  oni: {
    draw(p, L) {
      for (const [x, m] of [
        [34, 1],
        [-14, -1],
      ])
        p.form(
          loop(
            `${x - 11},-46! ${x - 7 + m * 3},-68 ${x + m * 16},-96! ${x + 9 + m * 5},-70 ${x + 12},-44! ${x + 1},-38`,
          ),
          L.horn,
          {
            s: 4,
            // The ring is 44 wide, more than the horn at that height, and the form trims it to
            // fit.
            inside() {
              p.line(`M${x - 20},-58L${x + 24},-56`, dim(L.horn, 0.35), 2.4);
            },
          },
        );
    },
  },
  antlers: {
    back(p, L) {
      for (const [x, m, k] of [
        [30, 1, 0.86],
        [-26, -1, 1],
      ])
        p.at(
          x,
          -48,
          0,
          () => {
            p.form(limb('16,-34,4 6,-52,4 10,-68,0'), L.horn, { s: 2 });
            p.form(limb('26,-44,4 44,-46,3.4 54,-60,0'), L.horn, { s: 2 });
            // The main beam comes last and covers the roots of both branches. The last argument of
            // `at`, m times k, mirrors the whole antler for the left side.
            p.form(limb('0,8,6.5 4,-16,6 22,-40,5 26,-64,4 20,-86,0'), L.horn, { s: 3 });
          },
          k,
          m * k,
        );
    },
  },
};
/**
 * The ear stands on x,y, is turned there by t degrees and then scaled by k. Its base reaches 12
 * below that point, so a turned ear still joins the head.
 */
const ear = (p: Pen, L: Look, x: number, y: number, t: number, k: number) =>
  p.at(
    x,
    y,
    t,
    () =>
      p.form(loop('-24,12! -16,-24 0,-50! 18,-22 24,12!'), L.hair, {
        s: 6,
        inside() {
          // Mixed from the hair, so it suits any colour of it. It goes down to 14, past the ear's
          // base at 12, and is cut off there.
          p.flat(loop('-11,14! -8,-12 1,-32! 11,-12 13,14!'), mix(L.hair, '#f6cfc0', 0.72));
        },
      }),
    k,
  );

/**
 * All heights are reckoned from the hips, so a tail moves with the body's build.
 */
export const TAILS: Record<string, (p: Pen, L: Look, hips: number) => void> = {
  fox: (p, L, y) =>
    p.form(limb(`-10,${y},7 -42,${y + 22},12 -74,${y + 4},19 -84,${y - 34},15 -70,${y - 62},0`), L.hair, {
      s: 8,
      inside() {
        // A patch much larger than the tail's end, cut to its shape. Its wavy lower side, between
        // y - 22 and y - 34, is the part that shows, as the border of the pale tip.
        p.flat(
          loop(
            `-110,${y - 26}! -94,${y - 34} -88,${y - 22} -76,${y - 34} -66,${y - 24} -50,${y - 34}! -50,${y - 80} -110,${y - 80}`,
          ),
          '#fbf1df',
        );
      },
    }),
  // The last width is 4, not 0, so this tail ends blunt and not in a tip like the fox's.
  cat: (p, L, y) =>
    p.form(limb(`-10,${y},5 -40,${y + 20},5.4 -66,${y + 6},5.6 -66,${y - 22},5.6 -82,${y - 36},4`), L.hair, { s: 4 }),
  rabbit: (p, L, y) =>
    p.cloud(
      [
        [-32, y + 4, 12],
        [-40, y - 4, 11],
      ],
      L.hair,
    ),
};
