// What sounds are made of. Samples run from -1 to 1, RATE of them a second (see wave.ts).
import type { Sheet } from './score.ts';

export type Samples = Float32Array;

/** How something changes: its value after so many seconds. */
export type Curve = (seconds: number) => number;

/** Gives numbers from 0 to 1, always the same for the same sound. */
export type Chance = () => number;

/** Somebody who plays a note: how high, how long and how hard, from 0 to 1. */
export type Instrument = (hertz: number, seconds: number, force: number, random: Chance) => Samples;

/** Notes that begin together; a key is a number of half-tones, 60 is C4. */
export interface Note {
  beat: number;
  beats: number;
  keys: number[];
  force?: number;
}

/** Where a sound rings, see room.ts. */
export type Hall = 'room' | 'field' | 'city' | 'sky';

/** A tune, and how loud it is. */
export interface Tune {
  write(): Sheet;
  level: number;
}

/** A short sound: its sheet is written anew for each name, which decides its chances. */
export interface Noise {
  sheet(name: string): Sheet;
  level: number;
}
