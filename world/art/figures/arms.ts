// What heroes fight with: weapons, shields and the marks that a blow leaves in the air.
import type { Hold } from './figure.ts';
import type { Colours, Look } from './look.ts';
import { dim, disc, limb, lit, loop, mix, type Pen, path, poly } from './pen.ts';
import { emblem } from './wear.ts';

/**
 * A straight shaft from y a down to y b, with a middle point halfway: -14 and 26 give 6. The width
 * w is the same at all three points, and c replaces the leather where a weapon wants other wood.
 */
const haft = (p: Pen, L: Look, a: number, b: number, w = 4.6, c = L.leather) =>
  p.form(limb(`0,${a},${w} 0,${(a + b) / 2},${w} 0,${b},${w}`), c, { s: 3, hi: 1.6, rim: 2 });
/**
 * A collar centred on y, reaching w to each side and h up and down: y 34 with w 7 spans 29.6 to
 * 38.4. The minus sign is written into the string before w, so w has to be positive.
 */
const ring = (p: Pen, L: Look, y: number, w = 6.5, h = 4.4) =>
  p.form(loop(`-${w},${y - h} ${w},${y - h} ${w},${y + h} -${w},${y + h}`), L.trim, { s: 2, hi: 1.4, rim: 1 });
/**
 * Hangs from x, y. k stretches the length and the spread but not the knot at the top, which stays
 * 5 wide; at k 1 the tassel ends 27 below y.
 */
const tassel = (p: Pen, L: Look, x: number, y: number, k = 1) =>
  p.form(
    loop(`${x - 2},${y}! ${x + 3},${y}! ${x + 7 * k},${y + 22 * k}! ${x},${y + 27 * k} ${x - 7 * k},${y + 21 * k}!`),
    L.second,
    {
      s: 2,
      hi: 1.4,
      rim: 1,
    },
  );
const keen = (p: Pen, L: Look, d: string) => p.flat(loop(d), lit(L.steel, 0.75), 0.95); // the ground edge of a blade
// the light inside a weapon
const core = (p: Pen, L: Look, d: string, w = 4) => {
  // The wide faint stroke must come before the bright one, or it would veil it. With w 4 the halo
  // is 9 wide, so 2.5 units of it show on each side.
  p.line(path(d), L.light, w + 5, 0.35);
  p.line(path(d), lit(L.light, 0.5), w);
};

// ---- weapons: the hand is at 0,0, the head is up. hold names how it is carried (see HOLDS in figures.ts),
// other: what the second hand holds, if not the same; size: how much larger than life, so that it reads on a phone. ----
interface Weapon {
  /** Whose it is. */
  job: string;
  /**
   * The type comes from figure.ts, so a weapon can name only a way of carrying that is known
   * there.
   */
  hold: Hold;
  /**
   * Paints straight into the pen and returns nothing, so the order of the calls decides what lies
   * on top. It receives Armed rather than Look because the long staffs need reach to find the
   * ground.
   */
  draw(p: Pen, L: Armed): void;
  /**
   * In this table the bow alone has one, for its arrow.
   */
  other?(p: Pen, L: Armed): void;
  /**
   * Set to 1.12 for the bow and the three dual weapons and absent elsewhere, so whoever reads it
   * has to allow for undefined.
   */
  size?: number;
  /** How high it floats over the hand. */
  float?: number;
}
/** `reach`: how far below the hand the ground is. */
type Armed = Look & { reach: number };

/**
 * Keyed by weapon name; job may list several roles with a space between them. Up is negative y, so
 * a head sits at about -100 to -190 and a pommel at positive values. A typical draw goes from
 * shaft to head to fittings, each part hiding the joint of the ones before it. Weapons that stand
 * on the ground end their shaft at L.reach, while the others end it at a fixed number.
 */
export const WEAPONS: Record<string, Weapon> = {
  greatsword: {
    job: 'attack',
    hold: 'shoulder',
    // Grip and pommel first, then the blade from -22 up to -172. The guard comes after both
    // because it covers the gap between the top of the grip at -14 and the foot of the blade. The
    // gem is last, on the guard.
    draw(p, L) {
      haft(p, L, -14, 26, 5);
      p.form(disc(0, 31, 8), L.trim, { s: 3 });
      p.form(loop('-15,-22! -17,-70 -24,-118! -20,-140 0,-172! 20,-140 24,-118! 17,-70 15,-22!'), L.steel, {
        s: 0,
        hi: 3.4,
        // The dark half starts exactly at x 0 and runs out to 40, beyond the blade's 24, so the
        // shading meets in a straight ridge. It relies on form keeping what inside paints within
        // the outline. The line of light follows, over the ridge.
        inside() {
          p.flat(poly('0,-180 40,-180 40,0 0,0'), dim(L.steel, 0.34), 0.8);
          core(p, L, '0,-132 0,-80 0,-30', 5);
          p.line('M-30,-118L-9,-104M30,-118L9,-104', dim(L.steel, 0.5), 2);
        },
      });
      p.form(loop('-32,-38! -28,-18 0,-10 28,-18 32,-38! 20,-26 0,-31 -20,-26'), L.trim, { s: 4, hi: 2.4 });
      p.gem(0, -20, 6.5, L.accent);
    },
  },
  cleaver: {
    job: 'attack',
    hold: 'shoulder',
    draw(p, L) {
      haft(p, L, -14, 30, 5);
      // The ring at the end is one circle stroked twice. The dark stroke of 8 shows 1.8 units on
      // either side of the bright one of 4.4, which gives the metal an edge.
      p.line(disc(0, 40, 8), dim(L.trim, 0.6), 8);
      p.line(disc(0, 40, 8), L.trim, 4.4);
      tassel(p, L, 0, 48, 1.1);
      p.form(loop('-12,-20! -18,-80 -14,-134! 2,-146 18,-142 24,-160! 46,-140 44,-92 32,-50 14,-20!'), L.steel, {
        s: 5,
        hi: 3.4,
        inside() {
          keen(p, L, '24,-170 70,-140 50,-50 10,-10 24,-50 33,-92 34,-136');
          // Three holes along the back of the blade. The smaller bright disc lies in the dark one,
          // leaving a rim of 2.2, so the holes seem lit from within.
          for (const y of [-124, -102, -80]) {
            p.flat(disc(-4, y, 4.6), dim(L.steel, 0.7));
            p.flat(disc(-4, y, 2.4), L.light);
          }
        },
      });
      p.form(loop('-20,-26! 0,-30 20,-26! 18,-12 -18,-12'), L.trim, { s: 3 });
    },
  },
  axe: {
    job: 'attack',
    hold: 'shoulder',
    // The shaft runs up to -146, past the middle of the head at -114, so that it shows above the
    // blades and can carry the small tip drawn after the rings.
    draw(p, L) {
      haft(p, L, -146, 36, 5);
      ring(p, L, 34, 7);
      ring(p, L, -82, 7.5);
      p.form(loop('0,-166! 8,-146 0,-138 -8,-146'), L.trim, { s: 2 });
      // One outline serves both blades. m is the side and k the size; the last two arguments of
      // the call are k and m times k, so the first pass hands over 0.78 and -0.78 and the second
      // 1.12 twice. The blades are therefore unequal on purpose of these numbers, not through the
      // outline.
      for (const [m, k] of [
        [-1, 0.78],
        [1, 1.12],
      ])
        p.at(
          0,
          -114,
          0,
          () =>
            p.form(loop('4,-17! 22,-22 42,-46! 57,-16 55,18 36,46! 24,22 4,17!'), L.steel, {
              s: m < 0 ? 0 : 5,
              hi: 3,
              inside() {
                keen(p, L, '40,-56 80,-50 70,60 30,56 46,20 47,-14');
                p.line(path('10,-10 24,-8 28,0 24,8 10,10'), L.light, 3);
              },
            }),
          k,
          m * k,
        );
      // Boss and gem come after the loop, so they lie over the shaft and the inner ends of both
      // blades.
      p.form(disc(0, -114, 13), L.trim, { s: 4, hi: 2 });
      p.gem(0, -114, 6.5, L.accent);
    },
  },
  maul: {
    job: 'attack guard',
    hold: 'shoulder',
    draw(p, L) {
      haft(p, L, -100, 36, 5.4);
      ring(p, L, 34, 7.5);
      p.form(loop('-46,-148! 0,-156 46,-148! 50,-120 46,-90! 0,-84 -46,-90! -50,-120'), L.steel, {
        s: 9,
        hi: 3.6,
        // The bands run from -170 to -70, longer than the head, so they always meet its curved
        // upper and lower edges. Under each stroke of 7 lies a dark one of 11, which leaves 2
        // units of shadow on each side.
        inside() {
          for (const x of [-33, 33]) {
            p.line(`M${x},-170L${x},-70`, dim(L.trim, 0.5), 11);
            p.line(`M${x},-170L${x},-70`, L.trim, 7);
          }
          p.line('M-24,-120L24,-120M0,-150L0,-90', dim(L.steel, 0.35), 2);
        },
      });
      p.form(loop('0,-142! 18,-120! 0,-98! -18,-120!'), L.trim, { s: 3 });
      p.gem(0, -120, 7.5, L.accent);
    },
  },
  scythe: {
    job: 'attack',
    hold: 'shoulder',
    // The blade grows to one side only, from -10 out to 100. Its inner end wraps round the shaft
    // near -136, where the disc and the gem then cover the joint.
    draw(p, L) {
      haft(p, L, -140, 50, 4.6);
      ring(p, L, 48, 6.5);
      ring(p, L, -112, 7);
      tassel(p, L, -4, -106, 0.9);
      p.form(loop('-10,-128! -8,-152 20,-166 64,-152 100,-104! 66,-126 36,-128 10,-118!'), L.steel, {
        s: 0,
        hi: 3,
        // The ground edge goes first and the line of light second, so the light stays bright where
        // the two come close.
        inside() {
          keen(p, L, '-4,-112 36,-118 70,-116 110,-90 70,-136 36,-138 8,-126');
          core(p, L, '8,-144 34,-150 62,-142', 3);
        },
      });
      p.form(disc(-1, -136, 11), L.trim, { s: 3 });
      p.gem(-1, -136, 5.5, L.accent);
    },
  },
  anchor: {
    job: 'attack guard',
    hold: 'shoulder',
    // The anchor is carried upside down: its arms are at the top, near -180, and its ring hangs
    // below the hand at 42. The steel shank comes first, so that the leather grip can overlap it
    // from -50 to -20 and the arms can cross over its upper end.
    draw(p, L) {
      p.form(limb('0,-20,6 0,-90,7 0,-170,9'), L.steel, { s: 4, hi: 2.4 });
      haft(p, L, -50, 34, 5);
      ring(p, L, -50, 8);
      p.line(disc(0, 42, 9), dim(L.steel, 0.6), 9);
      p.line(disc(0, 42, 9), L.steel, 5);
      p.form(limb('-56,-118,5 -47,-150,10 -24,-173,13 0,-180,14 24,-173,13 47,-150,10 56,-118,5'), L.steel, {
        s: 6,
        hi: 3,
        inside() {
          core(p, L, '-34,-164 0,-178 34,-164', 3.4);
        },
      });
      // Multiplying each x by m turns one set of numbers into a left and a right fluke, at -60 and
      // 60. The heights are shared, so both sides stay level.
      for (const m of [-1, 1])
        p.form(loop(`${m * 60},-92! ${m * 80},-130! ${m * 56},-126 ${m * 36},-136!`), L.trim, { s: 3, hi: 2 });
      p.form(limb('-28,-92,6 0,-92,6.5 28,-92,6'), L.trim, { s: 3 });
      p.gem(0, -179, 6, L.accent);
    },
  },
  glaive: {
    job: 'attack guard',
    hold: 'ready',
    // The shaft reaches 84 both up and down, which puts the hand at its middle. The tassel is
    // drawn before the blade and the collar, so its upper end disappears under the collar.
    draw(p, L) {
      haft(p, L, -84, 84, 4.4);
      ring(p, L, 82, 6);
      tassel(p, L, -6, -80, 1.1);
      p.form(loop('-7,-88! -14,-124 -6,-164 28,-192! 36,-156 28,-116 10,-88!'), L.steel, {
        s: 0,
        hi: 3,
        inside() {
          keen(p, L, '30,-200 60,-160 34,-84 8,-84 20,-118 25,-156');
          core(p, L, '2,-104 0,-130 8,-156', 3);
        },
      });
      p.form(loop('-20,-102! 0,-92 18,-100! 12,-82 -10,-80'), L.trim, { s: 3 });
      p.gem(1, -90, 4.6, L.accent);
    },
  },
  spear: {
    job: 'attack guard',
    hold: 'ready',
    // The plume comes before the blade and the crosspiece after it: the crosspiece spans -124 to
    // -102 and so hides both the foot of the blade at -108 and the top of the plume.
    draw(p, L) {
      haft(p, L, -104, 84, 4.2);
      ring(p, L, 82, 5.6);
      p.form(loop('0,-108! 17,-98 24,-78! 12,-84 0,-72! -12,-84 -24,-76! -17,-98'), L.second, { s: 3 });
      p.form(loop('0,-184! 17,-142 8,-108! -8,-108! -17,-142'), L.steel, {
        s: 0,
        hi: 3,
        inside() {
          p.flat(poly('0,-190 30,-190 30,-90 0,-90'), dim(L.steel, 0.35), 0.75);
          core(p, L, '0,-156 0,-120', 3);
        },
      });
      p.form(loop('-22,-124! -8,-112 8,-112 22,-124! 16,-102 -16,-102'), L.trim, { s: 3 });
    },
  },
  bow: {
    job: 'attack assassin',
    hold: 'bow',
    size: 1.12,
    // The string goes first, as a faint wide stroke under a thin pale one. Its ends at -28, -104
    // and -28, 104 meet the bow near its tips, where the gems painted later cover them.
    draw(p, L) {
      const wood = mix(L.leather, L.light, 0.42);
      p.line('M-28,-104L-28,104', L.accent, 5, 0.3);
      p.line('M-28,-104L-28,104', '#fffbe8', 2.2);
      p.form(
        limb('-44,-112,2.4 -30,-106,5 -14,-84,8.6 5,-44,9.6 1,0,7.6 5,44,9.6 -14,84,8.6 -30,106,5 -44,112,2.4'),
        wood,
        { s: 4, hi: 3 },
      );
      // Here m flips the heights instead of the sides, so the fittings of the upper and the lower
      // arm mirror each other about the hand at y 0.
      for (const m of [-1, 1]) {
        p.form(loop(`3,${m * 18}! 19,${m * 36} 12,${m * 72}! -8,${m * 92} -1,${m * 56}`), L.trim, { s: 3, hi: 2.4 });
        p.gem(-30, m * 105, 4, L.accent);
      }
      p.form(loop('-7,-14 9,-14 9,14 -7,14'), L.second, { s: 2 });
    },
    // Drawn around its own origin, not in place on the string: the arrow runs from its tip at -98
    // to the feathers at 42. The dark stroke of 6 leaves an outline of 1.5 on both sides of the
    // light one of 3.
    other(p, L) {
      // the arrow in the near hand
      p.line('M0,-72L0,34', dim(L.leather, 0.5), 6);
      p.line('M0,-72L0,34', lit(L.leather, 0.5), 3);
      p.form(loop('0,-98! 10,-72! 0,-78! -10,-72!'), lit(L.accent, 0.3), { s: 2, hi: 1.6, rim: 0 });
      for (const m of [-1, 1])
        p.form(loop(`0,14! ${m * 10},24! ${m * 10},42! 0,34!`), L.second, { s: 1, hi: 1, rim: 0, line: 1.8 });
    },
  },
  daggers: {
    job: 'assassin',
    hold: 'dual',
    size: 1.12,
    // Draws a single dagger. There is no other here, so the second hand holds the same one. The
    // lower points of the guard are painted over the foot of the blade and the top of the grip.
    draw(p, L) {
      haft(p, L, -7, 12, 4.4);
      p.form(disc(0, 16, 5.4), L.trim, { s: 2 });
      p.form(loop('-9,-14! -13,-50 6,-92! 14,-50 9,-14!'), L.steel, {
        s: 0,
        hi: 2.6,
        inside() {
          p.flat(loop('4,-100 30,-100 30,0 1,0 4,-50'), dim(L.steel, 0.34), 0.75);
          core(p, L, '1,-60 0,-26', 2.6);
        },
      });
      p.form(loop('-19,-22! 0,-14 19,-22! 13,-8 -13,-8'), L.trim, { s: 3 });
      p.gem(0, -13, 3.8, L.accent);
    },
  },
  sickles: {
    job: 'assassin',
    hold: 'dual',
    size: 1.12,
    // The blade hooks to the right as far as 68. The disc at -38 comes last but for its gem,
    // because it hides where the blade's foot crosses the top of the shaft.
    draw(p, L) {
      haft(p, L, -36, 16, 4.2);
      ring(p, L, 15, 5.8);
      p.form(loop('-7,-34! -12,-60 8,-86 44,-84 68,-52! 44,-66 20,-62 9,-34!'), L.steel, {
        s: 0,
        hi: 2.6,
        inside() {
          keen(p, L, '4,-30 12,-56 24,-70 46,-74 76,-44 60,-30');
        },
      });
      p.form(disc(0, -38, 7.5), L.trim, { s: 2 });
      p.gem(0, -38, 4, L.accent);
    },
  },
  moons: {
    job: 'assassin',
    hold: 'dual',
    size: 1.12,
    draw(p, L) {
      // a crescent blade around the fist
      p.form(loop('-44,-4! -40,-36 0,-54 40,-36 44,-4! 28,-24 0,-32 -28,-24'), L.steel, {
        s: 0,
        hi: 2.6,
        // The sharp edge is a stroke along the outer curve, not a filled shape as in keen. It is 9
        // wide and centred on the rim, so about half of it falls on the blade. Its points must
        // follow if the outline moves.
        inside() {
          p.line(path('-44,-10 -38,-38 0,-54 38,-38 44,-10'), lit(L.steel, 0.75), 9);
        },
      });
      // The bar runs down from both horns and passes 2 below the origin, which is where the fist
      // closes on it.
      p.form(limb('-27,-20,3.4 -14,2,4.6 14,2,4.6 27,-20,3.4'), L.trim, { s: 2, hi: 1.4 });
      p.gem(0, -41, 4, L.accent);
    },
  },
  orb: {
    job: 'control',
    hold: 'cast',
    float: 4,
    // The band r is painted after the ball and so passes in front of it. Its ends at -42 and 42
    // lie outside the ball's radius of 25, and two small discs cap them. Both strokes read the
    // same r, which keeps the dark edge even.
    draw(p, L) {
      p.glow(0, -38, 58, L.light, 0.85);
      const r = '-42,-26 -26,-8 18,-16 42,-50';
      p.form(disc(0, -38, 25), L.light, {
        s: 7,
        g: 0.5,
        hi: 3,
        inside() {
          p.glow(-5, -46, 24, '#ffffff', 0.8);
          p.line(path('-24,-32 -8,-46 8,-32 24,-44'), '#ffffff', 3, 0.6);
          p.line(path('-22,-22 -4,-30 8,-20 22,-28'), '#ffffff', 2, 0.4);
        },
      });
      p.line(path(r), dim(L.trim, 0.55), 7.5);
      p.line(path(r), L.trim, 4.4);
      p.form(disc(42, -50, 6), L.trim, { s: 2, rim: 0 });
      p.form(disc(-42, -26, 5), L.trim, { s: 2, rim: 0 });
    },
  },
  tome: {
    job: 'control priest',
    hold: 'cast',
    float: 2,
    // The cover comes first and the two pages on top, meeting in the fold from 0, -49 to 0, -6.
    // The right page is a darker cream, which sets the halves apart. The emblem sits at -74, above
    // the open book.
    draw(p, L) {
      p.glow(0, -34, 58, L.light, 0.65);
      p.form(loop('-42,-54! 0,-44! 42,-54! 42,-10! 0,0! -42,-10!'), L.main, { s: 5 });
      p.form(loop('-37,-58! -18,-62 0,-49! 0,-6! -18,-17 -37,-13!'), '#fbf1da', { s: 4, rim: 0 });
      p.form(loop('37,-58! 18,-62 0,-49! 0,-6! 18,-17 37,-13!'), '#ecdcb9', { s: 4, rim: 0 });
      // Each pass draws one line of writing per page. It slants down towards the fold, as the
      // paper does: for y -47 it goes from -50 at the outside to -45 near the middle.
      for (const y of [-47, -38, -29]) {
        p.line(`M-30,${y - 3}L-9,${y + 2}`, '#a8875d', 2.2, 0.8);
        p.line(`M30,${y - 3}L9,${y + 2}`, '#a8875d', 2.2, 0.8);
      }
      emblem(p, L, 0, -74, 0.7);
    },
  },
  fan: {
    job: 'control',
    hold: 'wave',
    draw(p, L) {
      const r = 62,
        at = (i: number, q: number) => {
          // Rib i stands at -158 + 22.6 * i degrees. Rib 0 is at -158, rib 3 at -90.2, almost
          // straight up, and rib 6 at -22.4, so the fan opens evenly to both sides. Math.cos wants
          // radians, hence the factor.
          const a = ((-158 + i * 22.6) * Math.PI) / 180;
          return `${q * Math.cos(a)},${q * Math.sin(a)}`;
        },
        arc = (q: number) => [0, 1, 2, 3, 4, 5, 6].map((i) => at(i, q)).join(' ');
      // i % 6 is 0 for the first and the last rib alone, so just these two corners get the mark;
      // the five points between them go in without it.
      p.form(loop(`0,4! ${[0, 1, 2, 3, 4, 5, 6].map((i) => at(i, r) + (i % 6 ? '' : '!')).join(' ')}`), L.second, {
        s: 4,
        hi: 2.6,
        inside() {
          // A stroke of 19 on radius 55 covers about 45 to 65, which colours the paper up to its
          // edge at 62. The thin trim at 44 runs along the inner side of that band.
          p.line(path(arc(55)), L.main, 19);
          p.line(path(arc(44)), L.trim, 2.6);
          // Starts at 1 and stops at 5 because ribs 0 and 6 are the straight sides of the outline
          // already. The lines go to 66, past the edge, so that no rib ends short of it.
          for (let i = 1; i < 6; i++) p.line(`M0,0L${at(i, 66)}`, dim(L.second, 0.45), 1.6, 0.8);
        },
      });
      p.gem(0, 0, 5.4, L.accent);
      tassel(p, L, -3, 8, 1);
    },
  },
  lute: {
    job: 'control priest',
    hold: 'lute',
    // The neck comes before the body, which then covers its lower end: the neck goes down to -44
    // and the body begins at -58.
    draw(p, L) {
      // the hand is on the strings
      const wood = mix(L.leather, '#f0b060', 0.62);
      p.form(limb('0,-44,7 0,-98,6 -14,-118,6'), dim(L.leather, 0.1), { s: 3 });
      for (const y of [-112, -101, -90]) p.line(`M-15,${y}L13,${y + 1}`, L.trim, 4.4);
      p.form(loop('0,-58! 19,-38 40,2 28,36 0,46 -28,36 -40,2 -19,-38'), wood, {
        s: 8,
        hi: 3,
        inside() {
          p.flat(disc(0, 28, 18, 5), dim(wood, 0.5));
          p.line(path('-23,-10 -12,2 -23,14'), dim(wood, 0.4), 3.4);
          p.line(path('23,-10 12,2 23,14'), dim(wood, 0.4), 3.4);
          // Last of what is painted inside, so the strings lie over the dark oval at 28, where
          // they end, and spread from 8 to 12 units apart on the way down.
          p.line('M-4,-100L-6,28M0,-100L0,28M4,-100L6,28', '#fffbe8', 1.4, 0.95);
        },
      });
      p.gem(0, -42, 5, L.accent);
    },
  },
  brush: {
    job: 'control',
    hold: 'sweep',
    draw(p, L) {
      // a painter's brush as tall as its owner
      haft(p, L, -88, L.reach, 5.4, mix(L.leather, L.main, 0.35));
      ring(p, L, L.reach - 4, 7.5);
      ring(p, L, -86, 10, 8);
      p.glow(4, -136, 50, L.light, 0.6);
      p.form(loop('-11,-94! -24,-122 -14,-146 12,-184! 16,-160 25,-130 11,-94!'), '#f6ead0', {
        s: 5,
        hi: 3,
        inside() {
          // The same colour is passed for both ends of the fade, so the hue stays put. The area
          // stops at -112, which leaves the roots of the bristles in their own colour. The dark
          // hairs come afterwards and stay visible.
          p.fade(poly('-40,-190 40,-190 40,-112 -40,-112'), L.light, L.light, { o2: 0 });
          p.line(path('-6,-100 -10,-126 2,-156'), '#a98a68', 1.8, 0.6);
          p.line(path('6,-100 10,-130 8,-160'), '#a98a68', 1.8, 0.6);
        },
      });
    },
  },
  umbrella: {
    job: 'control assassin',
    hold: 'sweep',
    draw(p, L) {
      haft(p, L, -110, L.reach, 3.8);
      const d = '0,-148! 36,-130 74,-84! 56,-88 42,-76! 22,-86 0,-74! -22,-86 -42,-76! -56,-88 -74,-84! -36,-130';
      p.form(loop(d), L.second, {
        s: 8,
        hi: 3,
        inside() {
          p.line(path('-62,-98 -30,-108 0,-102 30,-108 62,-98'), L.main, 8);
          // Each rib starts at the tip, 0, -148, bends at 0.7 of its x and ends at the hem: for 42
          // it passes 29.4, -112 and reaches 42, -74. The three ends match the scallops of the
          // outline, so they have to move with it.
          for (const x of [-42, 0, 42]) p.line(path(`0,-148 ${x * 0.7},-112 ${x},-74`), dim(L.second, 0.4), 1.8, 0.8);
        },
      });
      ring(p, L, -146, 5.5);
      tassel(p, L, 66, -84, 0.9);
      tassel(p, L, -68, -84, 0.7);
    },
  },
  lantern: {
    job: 'priest control',
    hold: 'planted',
    draw(p, L) {
      // a lantern on a crook
      haft(p, L, -104, L.reach, 4.6);
      p.line(path('0,-100 6,-134 34,-140 44,-118'), dim(L.leather, 0.55), 12);
      p.line(path('0,-100 6,-134 34,-140 44,-118'), L.leather, 8);
      ring(p, L, -98, 7);
      // The light hangs to the side, around x 44, under the end of the crook. Its glow is painted
      // before the glass and therefore lies behind it.
      p.glow(44, -84, 66, L.light, 0.95);
      p.form(loop('31,-108! 57,-108! 67,-84 57,-60! 31,-60! 21,-84'), L.light, {
        s: 5,
        g: 0.5,
        hi: 2.4,
        inside() {
          p.glow(44, -82, 25, '#ffffff', 0.95);
          p.line('M44,-110L44,-58M33,-110L28,-84L33,-58M55,-110L60,-84L55,-58', dim(L.light, 0.35), 1.8, 0.7);
        },
      });
      // The two bars overlap the flat upper and lower edges of the glass, at -108 and -60, so they
      // must come after it.
      p.form(limb('29,-110,5 59,-110,5'), L.trim, { s: 2, hi: 1.4 });
      p.form(limb('31,-58,4.4 57,-58,4.4'), L.trim, { s: 2, hi: 1.4 });
      tassel(p, L, 43, -53, 0.9);
    },
  },
  sunstaff: {
    job: 'priest',
    hold: 'planted',
    draw(p, L) {
      // an open ring with a floating stone
      haft(p, L, -92, L.reach, 4.6, lit(L.leather, 0.12));
      ring(p, L, -92, 8, 5);
      const r = '-5,-96 -34,-116 -29,-156 0,-166 29,-156 34,-116 5,-96';
      p.glow(0, -130, 62, L.light, 0.8);
      // r is an open curve whose two ends meet at the collar near -96. Stroking it with 13 and
      // then 8.4 leaves 2.3 units of dark edge on each side; the stone is centred in it at -130,
      // the same point as the glow.
      p.line(path(r), dim(L.trim, 0.6), 13);
      p.line(path(r), L.trim, 8.4);
      p.line(path('-29,-122 -25,-150 -4,-161'), lit(L.trim, 0.8), 2.4);
      p.form(loop('0,-152! 14,-130! 0,-108! -14,-130!'), L.light, { s: 4, hi: 2.4, g: 0.5 });
      for (const x of [-35, 35]) p.form(disc(x, -120, 6), L.trim, { s: 2, rim: 0 });
      p.form(loop('0,-188! 9,-168! 0,-160! -9,-168!'), L.trim, { s: 2 });
    },
  },
  lotus: {
    job: 'priest',
    hold: 'planted',
    draw(p, L) {
      haft(p, L, -96, L.reach, 4.4);
      ring(p, L, -94, 6.6);
      p.glow(0, -128, 62, L.light, 0.75);
      // From the outer pairs to the middle, so that later petals overlap earlier ones and the
      // tallest stands in front. t is 0 for the last entry alone, and 0 counts as false: that
      // petal takes the pure light colour, the others a paler mix.
      for (const [t, k] of [
        [-66, 1.05],
        [66, 1.05],
        [-36, 1.25],
        [36, 1.25],
        [0, 1.4],
      ])
        p.at(
          0,
          -100,
          t,
          () =>
            p.form(loop('0,-44! 13,-22 8,0 -8,0 -13,-22'), t ? mix(L.light, '#fff6e4', 0.55) : L.light, {
              s: 4,
              hi: 2.4,
            }),
          k,
        );
      p.gem(0, -104, 6, L.trim);
      tassel(p, L, 9, -92, 1);
    },
  },
  mace: {
    job: 'guard',
    hold: 'wall',
    draw(p, L) {
      haft(p, L, -48, 16, 4.8);
      ring(p, L, 15, 6.5);
      // The flanges come before the disc of the head, which then covers their roots. The upright
      // one is last of the three and lies over the two slanting ones.
      for (const t of [-62, 62, 0])
        p.at(0, -66, t, () => p.form(loop('-8,-8! -11,-28 0,-40! 11,-28 8,-8!'), L.steel, { s: 3 }));
      p.form(disc(0, -66, 19), L.steel, { s: 6, hi: 3 });
      p.form(disc(0, -66, 9), L.trim, { s: 2 });
      p.gem(0, -66, 5, L.accent);
      ring(p, L, -46, 8);
    },
  },
  shortsword: {
    job: 'guard',
    hold: 'wall',
    draw(p, L) {
      haft(p, L, -8, 14, 4.6);
      p.form(disc(0, 18, 6), L.trim, { s: 2 });
      p.form(loop('-12,-18! -13,-80 0,-108! 13,-80 12,-18!'), L.steel, {
        s: 0,
        hi: 2.6,
        // As on the greatsword, the dark half begins at x 0 to form a ridge. The area is wider and
        // longer than the blade, so the shape of the blade can change without touching it.
        inside() {
          p.flat(poly('0,-120 30,-120 30,0 0,0'), dim(L.steel, 0.34), 0.75);
          core(p, L, '0,-80 0,-30', 3);
        },
      });
      p.form(loop('-24,-26! 0,-17 24,-26! 18,-9 -18,-9'), L.trim, { s: 3 });
      p.gem(0, -16, 4.6, L.accent);
    },
  },
};

/**
 * Shields are drawn around their centre at 0, 0. They get a plain Look, with no reach, because
 * nothing in them depends on the ground.
 */
export const SHIELDS: Record<string, (p: Pen, L: Look) => void> = {
  // One outline d makes both the rim in the trim colour and the field in the main colour, so a
  // change to it reshapes the two together. The emblem is painted inside the same call as the
  // field, after its second half.
  gate(p, L) {
    const d = loop('-34,-46! 0,-54 34,-46! 36,0 28,34 0,56! -28,34 -36,0');
    p.form(d, L.trim, { s: 6, hi: 3 });
    p.at(
      0,
      0,
      0,
      () => {
        p.form(d, L.main, {
          s: 5,
          inside() {
            p.flat(poly('0,-70 50,-70 50,70 0,70'), L.second, 0.9);
          },
        });
        emblem(p, L, 0, -2, 1.5);
      },
      0.8,
    );
  },
  round(p, L) {
    // The discs shrink from 43 to 35, which leaves 8 units of the first as a rim.
    p.form(disc(0, 0, 43), L.trim, { s: 7, hi: 3 });
    p.form(disc(0, 0, 35), L.main, {
      s: 6,
      inside() {
        // Four blades at 45, 135, 225 and 315 degrees. All start from the centre, where the boss
        // of radius 15 later hides their points.
        for (let i = 0; i < 4; i++)
          p.at(0, 0, 45 + i * 90, () => p.flat(loop('0,0! 12,-40 0,-44 -12,-40'), L.second, 0.85));
      },
    });
    p.form(disc(0, 0, 15), L.trim, { s: 4 });
    p.gem(0, 0, 7, L.accent);
  },
  tower(p, L) {
    const d = loop('-30,-62! 30,-62! 33,0 30,58! -30,58! -33,0');
    p.form(d, L.steel, {
      s: 7,
      hi: 3,
      inside() {
        p.line('M-40,-38L40,-38M-40,36L40,36', L.trim, 8);
        for (const x of [-20, 0, 20]) for (const y of [-38, 36]) p.flat(disc(x, y, 2.4), dim(L.trim, 0.5));
        // Fills the space between the two bars: they lie at -38 and 36 and are 8 wide, so their
        // inner edges are at -34 and 32. Move a bar and these numbers have to follow, as do the
        // rivets, which repeat the bars' heights.
        p.fade(poly('-50,-34 50,-34 50,32 -50,32'), L.main, L.main, { o1: 0.9, o2: 0.9 });
      },
    });
    emblem(p, L, 0, -1, 1.5);
  },
};

// what a blow leaves in the air for a moment
export const TRAILS: Record<string, (p: Pen, L: Colours, x: number, y: number) => void> = {
  arc(p, L, x, y) {
    // Turns an angle and a radius into a point around x + 30, y - 4; dividing by 57.3 is close
    // enough to radians. 0 degrees points right and negative angles point up. With x and y 0, q(0,
    // 150) gives 180, -4. The crescent goes out along radius 158 and comes back along smaller
    // ones; it is thickest at -15 degrees, where 158 - 112 = 46.
    const q = (deg: number, r: number) => `${x + 30 + r * Math.cos(deg / 57.3)},${y - 4 + r * Math.sin(deg / 57.3)}`,
      out = [-104, -75, -45, -15, 12, 34],
      d = loop(
        [
          `${q(-104, 150)}!`,
          ...out.slice(1, -1).map((a) => q(a, 158)),
          `${q(34, 150)}!`,
          q(12, 122),
          q(-15, 112),
          q(-45, 118),
          q(-75, 134),
        ].join(' '),
      );
    p.fade(d, L.light, lit(L.light, 0.8), { o1: 0, o2: 0.85, x: 0.7 });
    // The white edge leaves out the first angle, so it starts at -75 degrees and the tail of the
    // sweep stays soft. Radius 157 keeps it just within the outer rim at 158.
    p.line(
      path(
        out
          .slice(1)
          .map((a) => q(a, 157))
          .join(' '),
      ),
      '#ffffff',
      2.6,
      0.8,
    );
  },
  thrust(p, L, x, y) {
    // Each entry is a shift in height, a half width and a length. The streak is widest at 0.7 of
    // its length: the main one runs from x + 30 to x + 220 and is 18 thick at x + 163. Two shorter
    // ones go beside it.
    for (const [dy, w, l] of [
      [0, 9, 190],
      [-16, 4, 120],
      [15, 4, 140],
    ])
      p.fade(
        loop(
          `${x + 30},${y + dy}! ${x + 30 + l * 0.7},${y + dy - w} ${x + 30 + l},${y + dy}! ${x + 30 + l * 0.7},${y + dy + w}`,
        ),
        L.light,
        '#ffffff',
        { o1: 0, o2: 0.95, x: 1, y: 0 },
      );
  },
  cross(p, L, x, y) {
    for (const t of [-38, 34])
      p.at(x + 92, y - 6, t, () => {
        p.fade(loop('-92,0! -20,-13 92,0! -20,5'), L.light, '#ffffff', { o1: 0.1, o2: 0.95, x: 1, y: 0 });
      });
    // Comes after both streaks and is centred where they cross, so the light covers the crossing.
    p.glow(x + 92, y - 6, 40, L.light, 0.8);
  },
  burst(p, L, x, y) {
    p.glow(x + 128, y, 84, L.light, 0.9);
    p.line(disc(x + 128, y, 44, 50), lit(L.light, 0.5), 3, 0.7);
    // The smaller star goes first and the larger lies on it. r moves the four tips only: for 74
    // they are 74 up and down and 59.2 to the sides, while the inner corners stay at 4 and 9,
    // which keeps the rays thin at any size.
    for (const [t, r] of [
      [45, 38],
      [0, 74],
    ])
      p.at(x + 128, y, t, () =>
        p.flat(
          loop(`0,-${r}! 4,-9 9,-4 ${r * 0.8},0! 9,4 4,9 0,${r}! -4,9 -9,4 -${r * 0.8},0! -9,-4 -4,-9`),
          '#fffbe8',
          0.95,
        ),
      );
  },
};
