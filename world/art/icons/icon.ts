// What the tables say of a picture that they name by a number.
import type { Camp } from '../colours.ts';
import type { Easel } from './paint.ts';
import type { Cut } from './stones.ts';

/** The words of a note such as "word:sword quality:4", with what the row says anyway. Each kind reads what it needs. */
export interface Note {
  /** What is drawn: a word of words.ts, a Chinese name, or a shape of the set. */
  word?: string;
  /** What sort of thing it is, when `word` doesn't say it: a drawing, or a kind of icons.ts. */
  kind?: string;
  /** 0 to 6: how precious it looks. */
  quality?: number;
  camp?: Camp;
  colour?: string;
  /** Decides what the words leave open, such as the colour of a ribbon. */
  seed?: number;
  /** A skill that works by itself; its rim, 0 to 2. */
  passive?: boolean;
  rank?: number;
  /** An item that is a hero, by his model. */
  hero?: number;
  model?: number;
  /** How a gem is cut. */
  cut?: Cut;
  /** How rich a chest is, 0 to 4. */
  grade?: number;
  /** What is written on it. */
  name?: string;
  text?: string;
  look?: 'shout' | 'banner' | 'status';
}

/** How the model is drawn that a portrait shows. */
export interface Sitter {
  draw: 'hero' | 'monster' | 'relic';
  options: Record<string, string | number | boolean>;
}

export interface Icon {
  draw: 'item' | 'skill' | 'status' | 'title' | 'frame' | 'head' | 'bust' | 'cast' | 'words';
  options: Note;
  figure?: Sitter;
}

/** What a drawing shows of its row. */
export interface Thing extends Required<Pick<Note, 'cut' | 'grade'>> {
  colour: string;
  quality: number;
  seed: number;
  /** What stands on a coin, a cover or a flag: a shape about (x, y). */
  sign?: (x: number, y: number, size: number) => string;
}

/** A thing that is drawn by hand: SVG, 108 × 108. */
export type Painting = (p: Easel, thing: Thing) => string;
