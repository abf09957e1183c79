// What an effect is made of: a few pieces that move over time.
import type { Box } from '../figures/figure.ts';
import type { Easel, Tones } from '../icons/paint.ts';
import type { PieceName } from './art.ts';

/** A picture, mostly in one colour, drawn around its own 0, 0. */
export interface Piece {
  id: string;
  box: Box;
  svg: string;
}

/** How a piece is drawn in the tones of any colour, and the room that it takes. */
export interface PieceRecipe {
  box: Box;
  draw(p: Easel, tones: Tones): string;
}

/** One number, or two for what is stretched. */
export type Size = number | [across: number, upright: number];

/** Where a part is at a time from 0 to 1: in pixels from the anchor, and turned by degrees. */
export type Key = [time: number, x: number, y: number, size: Size, turn: number, alpha: number];

export interface Movement {
  keys: Key[];
  /** It adds its light to what lies behind it; otherwise it covers that. */
  add: boolean;
  /** Quick first, then slower; `both` also begins slowly, and without it all is even. */
  smooth?: boolean | 'both';
  /** In a loop: it may live beyond the loop's end. */
  wrap?: boolean;
}

/** A part as a recipe writes it: a piece by its name in art.ts or things.ts, in the effect's colour or its own. */
export interface Part extends Movement {
  art: PieceName | Piece;
  colour?: string;
}

/** What a recipe may be told beside its colour: the grade of a summoning from 0 to 4, what is shown. */
export interface Options {
  rank?: number;
  word?: string;
}

/** An effect as it is written. */
export interface EffectRecipe {
  /** White, if it isn't told. */
  colour?: string;
  /** How long it takes, in ms. */
  time: number;
  loop?: boolean;
  /** Its anchor is a point on the ground. */
  ground?: boolean;
  /** Where it may show, with the radius of the corners, if not everywhere. */
  clip?: [...Box, corner: number];
  parts(options: Options): Part[];
}

/** An effect ready to be played: its parts name pieces in `art`. */
export interface Effect extends Omit<EffectRecipe, 'parts' | 'colour'> {
  name: string;
  loop: boolean;
  /** The space that it needs around its anchor. */
  box: Box;
  parts: EffectPart[];
  art: Record<string, Piece>;
}

export interface EffectPart extends Movement {
  art: string;
}

export interface EffectPose {
  x: number;
  y: number;
  across: number;
  upright: number;
  turn: number;
  alpha: number;
}
