// How the pieces of an effect move: the words that effects are written in. Times run from 0 to 1.
import { at, chance } from '../icons/paint.ts';
import type { PieceName } from './art.ts';
import type { Key, Part, Size } from './effect.ts';

type Art = Part['art'];
/** What a part may say beside its piece and its keys. */
type More = Partial<Omit<Part, 'art' | 'keys'>>;

/** A piece that adds its light to what lies behind it. */
export const part = (art: Art, keys: Key[], more?: More): Part => ({ art, keys, add: true, ...more });
/** A piece that covers what lies behind it. */
export const solid = (art: Art, keys: Key[], more?: More): Part => part(art, keys, { add: false, ...more });
/** The same thing n times, each told its number, its share of the whole and its own chance. */
export const many = <Thing>(
  n: number,
  make: (index: number, share: number, random: () => number) => Thing,
  seed = 'fx',
): Thing[] => {
  const r = chance(seed + n);
  return Array.from({ length: n }, (_, i) => make(i, i / n, r));
};
/** A short light at the anchor. */
export const flash = (t: number, size: number, art: PieceName = 'glow', colour?: string) =>
  part(
    art,
    [
      [t, 0, 0, size * 0.3, 0, 0],
      [t + 0.06, 0, 0, size, 0, 1],
      [t + 0.3, 0, 0, size * 1.2, 20, 0],
    ],
    { colour },
  );
/** A ring that spreads; `flat` below 1 lays it on the ground. */
export const wave = (t: number, from: number, to: number, flat = 1) =>
  part('ring', [
    [t, 0, 0, [from, from * flat], 0, 0.9],
    [t + 0.35, 0, 0, [to, to * flat], 0, 0],
  ]);
interface Spray {
  size?: number;
  /** How far they leap, and how far they fall. */
  up?: number;
  fall?: number;
  /** Decides their chances, if not their piece. */
  seed?: string;
  add?: boolean;
  colour?: string;
}

/** Bits that fly apart from a point and fall. */
export const spray = (
  art: PieceName,
  n: number,
  t: number,
  reach: number,
  { size = 1, up = 0, fall = 30, seed = art, add = false, colour }: Spray = {},
) =>
  many(
    n,
    (_i, k, r) => {
      const [x, y] = at(0, 0, reach * (0.55 + 0.45 * r()), k * 360 + r() * 30);
      const s = size * (0.6 + r() * 0.7);
      const end = Math.min(1, t + 0.4 + r() * 0.2);
      return part(
        art,
        [
          [t, x * 0.15, y * 0.15, s * 0.5, r() * 90, 0],
          [t + 0.05, x * 0.35, y * 0.35 - up * 0.4, s, r() * 180, 1],
          [(t + end) / 2, x * 0.85, y * 0.85 - up, s, r() * 300, 1],
          [end, x, y - up + fall, s * 0.4, r() * 420, 0],
        ],
        { add, colour },
      );
    },
    seed,
  );
interface Rising {
  /** How far to either side they begin, how high they rise, and how far below the anchor they begin. */
  wide?: number;
  high?: number;
  from?: number;
  size?: number;
  /** How far they stray on their way. */
  sway?: number;
  /** How much of the effect's time each of them lasts. */
  life?: number;
  /** Without a beginning and an end, for loops. */
  endless?: boolean;
  add?: boolean;
  colour?: string;
}

/** Things that rise around someone, one after the other, for effects that loop or linger. */
export const rising = (
  art: PieceName,
  n: number,
  {
    wide = 60,
    high = 120,
    size = 1,
    from = 50,
    add = true,
    sway = 10,
    colour,
    life = 0.5,
    endless = false,
  }: Rising = {},
) =>
  many(
    n,
    (i, k, r) => {
      const x = (((i * 0.618 + 0.3) % 1) * 2 - 1) * wide;
      const t = endless ? k : k * (1 - life);
      const s = size * (0.7 + r() * 0.6);
      const top = from - high * (0.7 + r() * 0.3);
      return part(
        art,
        [
          [t, x, from, s * 0.3, 0, 0],
          [t + life * 0.25, x + sway * r(), from + (top - from) * 0.3, s, r() * 20 - 10, 1],
          [t + life * 0.7, x - sway * r(), from + (top - from) * 0.75, s, r() * 20 - 10, 1],
          [t + life, x, top, s * 0.6, 0, 0],
        ],
        { add, colour, wrap: endless },
      );
    },
    art,
  );
/** Turns evenly, once in a loop if it goes through 360 degrees. */
export const turning = (art: Art, size: Size, degrees: number, alpha: number) =>
  part(
    art,
    [
      [0, 0, 0, size, 0, alpha],
      [1, 0, 0, size, degrees, alpha],
    ],
    { smooth: false },
  );
type State = [size: Size, alpha: number];

/** Swells and fades between two states, and floats up a little with `lift`. */
export const breathing = (
  art: Art,
  x: number,
  y: number,
  [small, dim]: State,
  [large, bright]: State,
  { lift = 0, ...more }: More & { lift?: number } = {},
) =>
  part(
    art,
    [
      [0, x, y, small, 0, dim],
      [0.5, x, y - lift, large, 0, bright],
      [1, x, y, small, 0, dim],
    ],
    { smooth: 'both', ...more },
  );
