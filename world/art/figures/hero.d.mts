/** Keys of a channel: a moment from 0 to 1, its value, the next moment … */
export type Keys = number[];

export interface MotionTable {
  /** Seconds. */
  time: number;
  loop?: boolean;
  /** The moment at which a blow lands. */
  hit?: number;
  /** A moment, the mood of the face from then on, the next moment … */
  face: (number | string)[];
  bones: Record<string, Partial<Record<'r' | 'x' | 'y' | 'sx' | 'sy' | 'o', Keys>>>;
}

export interface Part {
  name: string;
  bone: string;
  svg: string;
  box: [x: number, y: number, width: number, height: number];
  moods?: Record<string, string>;
}

export interface Figure {
  /** Parents come before their children. */
  bones: Record<string, { parent: string; x: number; y: number; r?: number; o?: number }>;
  /** From back to front. */
  parts: Part[];
  /** How high the head reaches: up is negative. */
  top: number;
  /** The motions of a monster; heroes share theirs. */
  moves?: Record<string, MotionTable>;
}

export function hero(options: Record<string, string | number | boolean>): Figure;
export function motionOf(figure: Figure, name: string): MotionTable;
export function sprite(part: Part, options?: { scale?: number; mood?: string }): string;
