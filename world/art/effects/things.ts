// Pieces that are things rather than light: dice, cards, an egg, lanterns, swords. Drawn like those in art.ts.
import type { Point } from '../figures/figure.ts';
import { circle, type Easel, mix, poly, rect, type Tones } from '../icons/paint.ts';
import type { PieceRecipe } from './effect.ts';

/**
 * Pip centres for each face, counted in steps from the middle of the die. die multiplies them by
 * 25, so [-1, -1] lands at -25, -25. The keys run from 1 to 6 and there is no fallback: for
 * another value the lookup gives undefined and the map call in draw throws.
 */
const PIPS: Record<number, Point[]> = {
  1: [[0, 0]],
  2: [
    [-1, -1],
    [1, 1],
  ],
  3: [
    [-1, -1],
    [0, 0],
    [1, 1],
  ],
  4: [
    [-1, -1],
    [1, -1],
    [-1, 1],
    [1, 1],
  ],
  5: [
    [-1, -1],
    [1, -1],
    [0, 0],
    [-1, 1],
    [1, 1],
  ],
  6: [
    [-1, -1],
    [1, -1],
    [-1, 0],
    [1, 0],
    [-1, 1],
    [1, 1],
  ],
};

const die = (value: number): PieceRecipe => ({
  box: [-56, -56, 112, 112],
  // The body comes first so that the pips lie on it. Faces 1 and 4 get red pips, and the single
  // pip of 1 has radius 15 instead of 10. A corner pip reaches 25 + 10 = 35, inside the body's
  // half width of 48. Joining with an empty string keeps commas out of the markup.
  draw: (p) =>
    p.solid('paper', rect(-48, -48, 96, 96, 20), { depth: 8, line: 3 }) +
    PIPS[value]
      .map(([x, y]) =>
        p.solid(value === 1 || value === 4 ? '#e0483c' : '#3a4470', circle(x * 25, y * 25, value === 1 ? 15 : 10), {
          depth: 2,
          line: 0.6,
        }),
      )
      .join(''),
});

const EGG = 'M0 -74C34 -74 56 -26 56 12C56 48 32 68 0 68C-32 68 -56 48 -56 12C-56 -26 -34 -74 0 -74Z';
/**
 * The zigzag crack as bare points, without a leading M, so that eggTop and eggLow can each build a
 * closed outline from it. Both use the same points, so the broken edges fit together. It runs from
 * -58 to 58, a little wider than the egg's 56, and thus cuts right through.
 */
const BREAK = '-58 6L-38 -8L-22 10L-4 -10L14 8L32 -8L58 6';
/**
 * The bands are drawn out to 60 on both sides, past the egg's half width of 56, and the clip with
 * the same EGG outline trims them to the shell. The white spot comes last, over the bands.
 */
const shell = (p: Easel, t: Tones) =>
  p.solid('paper', EGG, { depth: 8, line: 3, fill: p.blend('slant', '#fffdf0', mix(t[1], '#fffdf0', 0.6), t[2]) }) +
  p.clip('egg', EGG, p.line(t[3], 7, 'M-60 -18Q-30 -36 0 -18T60 -18M-60 30Q-30 12 0 30T60 30', 0.55)) +
  p.flat('#fff', circle(-22, -34, 8, 15), 0.8);
const half = (name: string, edge: string): PieceRecipe => ({
  box: [-66, -84, 132, 162],
  // Paints the whole shell and keeps what lies within edge. Its box equals that of the whole egg,
  // so two halves put at the same place line up with no offset.
  draw: (p, t) => p.clip(name, edge, shell(p, t)),
});

export const things = {
  die1: die(1),
  die2: die(2),
  die3: die(3),
  die4: die(4),
  die5: die(5),
  die6: die(6),
  egg: { box: [-66, -84, 132, 162], draw: shell },
  eggTop: half('top', `M${BREAK}L70 -90H-70Z`),
  eggLow: half('low', `M${BREAK}L70 90H-70Z`),

  card: {
    // as large as the face that it is the back of
    box: [-72, -120, 144, 240],
    // Three nested frames, each 8 units further in: 128, 112 and 96 wide. The lantern in the
    // middle is laid over its own glow, and its ribs come last, on top of the glass.
    draw: (p, t) =>
      p.metal('gold', rect(-64, -112, 128, 224, 14), { depth: 3, line: 2.6 }) +
      p.flat(p.blend('slant', mix(t[2], '#3a2a7a', 0.35), '#241a52'), rect(-56, -104, 112, 208, 8)) +
      p.line(t[1], 2, rect(-48, -96, 96, 192, 6), 0.7) +
      p.glow(t[1], circle(0, 0, 34), 10, 0.7) +
      p.metal('gold', 'M-13 -46H13L18 -38H-18ZM-18 38H18L13 46H-13Z', { depth: 2, line: 1.6 }) +
      p.solid(t[1], 'M-20 -36H20C32 -18 32 18 20 36H-20C-32 18 -32 -18 -20 -36Z', {
        depth: 4,
        line: 2,
        fill: p.ball([0.5, 0.5, 0.6], '#fffdf0', t[1], t[2]),
      }) +
      p.line(t[3], 2, 'M0 -36V36M-12 -36Q-18 0 -12 36M12 -36Q18 0 12 36', 0.6),
  },

  chest: {
    // open, and full
    box: [-94, -104, 188, 182],
    // Painted from back to front: lid, dark inside, glow, treasure, then the front of the box. The
    // front must come after the coins, since they reach down to about -3 while the box starts at
    // -16 and hides their lower parts.
    draw: (p, t) =>
      p.solid('wood', 'M-80 -22L-72 -74Q0 -102 72 -74L80 -22Z', { depth: 5, line: 2.6 }) +
      p.metal('gold', 'M-80 -22L-72 -74L-58 -79L-64 -22ZM80 -22L72 -74L58 -79L64 -22Z', { depth: 2, line: 1.8 }) +
      p.flat('#2a1620', 'M-68 -22L-62 -66Q0 -88 62 -66L68 -22Z') +
      p.glow(t[1], circle(0, -30, 50, 22), 12, 0.9) +
      p.metal('gold', `${circle(-34, -24, 20)}${circle(30, -24, 21)}${circle(-4, -34, 24)}`, { depth: 4, line: 2 }) +
      p.solid('#5fd0ff', 'M14 -58L30 -50L26 -32L14 -24L2 -32L-2 -50Z', { depth: 4, line: 2 }) +
      p.solid('wood', rect(-82, -16, 164, 84, 8), { depth: 7, line: 2.8 }) +
      p.metal('gold', `${rect(-84, -20, 168, 14, 5)}${rect(-66, -6, 16, 72, 2)}${rect(50, -6, 16, 72, 2)}`, {
        depth: 3,
        line: 2,
      }) +
      p.metal('gold', rect(-17, -14, 34, 40, 8), { depth: 4, line: 2.2 }) +
      p.flat('#3a2414', circle(0, 2, 5) + rect(-2.5, 3, 5, 11, 2)),
  },
  lorry: {
    // out of a mine, heaped with gems
    box: [-94, -104, 188, 182],
    // The gems go in before the tub, whose iron rim, from -34 to -20, covers their flat lower
    // ends. The wheels reach down to 52 + 20 = 72, within the box that ends at 78.
    draw: (p, t) =>
      p.glow(t[1], circle(0, -44, 60, 30), 12, 0.9) +
      p.solid('#e0609c', 'M-66 -26L-52 -62H-22L-8 -26Z', { depth: 5, line: 2.2 }) +
      p.solid('#58cc8c', 'M12 -26L26 -64H54L68 -26Z', { depth: 5, line: 2.2 }) +
      p.solid('#5fd0ff', 'M-32 -24L-24 -76L0 -94L24 -76L32 -24Z', { depth: 7, line: 2.4 }) +
      p.line('#ffffff', 2, 'M-24 -76L0 -66L24 -76M0 -66V-24', 0.7) +
      p.solid('wood', 'M-80 -26H80L60 44H-60Z', { depth: 7, line: 2.8 }) +
      p.metal('iron', `${rect(-86, -34, 172, 14, 5)}M-56 -20H-40L-32 44H-46ZM56 -20H40L32 44H46Z`, {
        depth: 3,
        line: 2.2,
      }) +
      p.metal('iron', `${circle(-36, 52, 20)}${circle(36, 52, 20)}`, { depth: 4, line: 2.4 }) +
      p.metal('gold', `${circle(-36, 52, 7)}${circle(36, 52, 7)}`, { depth: 2, line: 1.6 }),
  },
  urn: {
    box: [-70, -92, 140, 180],
    // The handles come first so that the body covers their ends. The body's outline is written
    // twice, as shape and as clip, and both must change together, or the painted bands no longer
    // end at the edge of the pot.
    draw: (p, t) =>
      p.line('#8a4f3a', 9, 'M-30 -56Q-66 -52 -52 -14M30 -56Q66 -52 52 -14') +
      p.solid('#d68a58', 'M-28 -80H28L20 -60Q64 -34 52 20Q42 62 24 76H-24Q-42 62 -52 20Q-64 -34 -20 -60Z', {
        depth: 8,
        line: 2.8,
      }) +
      p.clip(
        'urn',
        'M-28 -80H28L20 -60Q64 -34 52 20Q42 62 24 76H-24Q-42 62 -52 20Q-64 -34 -20 -60Z',
        p.line('#5c2f34', 5, 'M-60 -30H60M-60 22H60', 0.75) +
          p.line('#ffe6b0', 5, 'M-60 8L-45 -16L-30 8L-15 -16L0 8L15 -16L30 8L45 -16L60 8', 0.95),
      ) +
      p.metal('gold', rect(-32, -86, 64, 12, 5), { depth: 2, line: 2 }) +
      p.glow(t[1], circle(0, 48, 20, 8), 8, 0.5),
  },

  orb: {
    box: [-62, -62, 124, 124],
    draw: (p, t) =>
      p.solid(t[2], circle(0, 0, 46), {
        depth: 8,
        line: 2.4,
        fill: p.ball([0.4, 0.35, 0.75], '#ffffff', t[0], t[1], t[2], t[3]),
      }) +
      p.line('#fff', 3, 'M-26 22Q0 40 26 20', 0.5) +
      p.flat('#fff', circle(-16, -20, 12, 8), 0.9),
  },

  lantern: {
    box: [-40, -52, 80, 104],
    draw: (p, t) =>
      p.glow(t[1], circle(0, 0, 26), 9, 0.8) +
      p.solid(t[2], 'M-13 -24H13C26 -12 26 14 13 26H-13C-26 14 -26 -12 -13 -24Z', {
        depth: 4,
        line: 1.6,
        fill: p.ball([0.5, 0.6, 0.6], '#fffdf0', t[0], t[1], t[2]),
      }) +
      p.metal('gold', rect(-11, -30, 22, 7, 2) + rect(-11, 25, 22, 6, 2), { depth: 1, line: 1.4 }) +
      p.line('#e0483c', 2.4, 'M0 32V44'),
  },

  sword: {
    box: [-26, -150, 52, 200],
    // The origin lies at the guard, not in the middle: the blade rises to -144 and the pommel ends
    // at 46. draw takes no tones, so the sword keeps the colours named here.
    draw: (p) =>
      p.metal('steel', 'M-11 0L-12 -112L0 -144L12 -112L11 0Z', { depth: 3, line: 2.4 }) +
      p.line('#fff', 2, 'M0 -130V-4', 0.7) +
      p.metal('gold', rect(-23, -4, 46, 11, 5), { depth: 2, line: 2 }) +
      p.solid('leather', rect(-5, 7, 10, 28, 3), { depth: 2, line: 2 }) +
      p.metal('gold', circle(0, 39, 7), { depth: 2, line: 2 }),
  },

  /** The glowing edge of a cell of 116 by 116. */
  rim: {
    box: [-76, -76, 152, 152],
    // One outline is stroked three times, from wide to narrow: 10 blurred, then 4, then 1.6 in
    // white. The widest reaches 58 + 5 = 63, which leaves 13 units of the box for the blur.
    draw: (p, t) =>
      `<g filter="${p.soft(5)}">${p.line(t[2], 10, rect(-58, -58, 116, 116, 16), 0.9)}</g>` +
      p.line(t[1], 4, rect(-58, -58, 116, 116, 16)) +
      p.line('#fff', 1.6, rect(-58, -58, 116, 116, 16), 0.9),
  },

  /** A link between two: as long as the game believes it to be. */
  chain: {
    box: [-4, -22, 162, 44],
    // Seven half waves of 22 make 154, the width of the glow. The two strands use opposite signs
    // for odd and even steps, so they cross at 0, 22, 44 and so on. A new length means changing
    // both lists, the glow, the arrowhead and the box.
    draw: (p, t) =>
      p.glow(t[1], rect(0, -5, 154, 10, 5), 6, 0.8) +
      p.line(t[1], 4.5, `M0 0${[0, 1, 2, 3, 4, 5, 6].map((i) => `q11 ${i % 2 ? 16 : -16} 22 0`).join('')}`) +
      p.line('#fff', 2, `M0 0${[0, 1, 2, 3, 4, 5, 6].map((i) => `q11 ${i % 2 ? -16 : 16} 22 0`).join('')}`, 0.9) +
      p.flat(
        '#fff',
        poly([
          [146, -8],
          [156, 0],
          [146, 8],
        ]),
      ),
  },
} satisfies Record<string, PieceRecipe>;
