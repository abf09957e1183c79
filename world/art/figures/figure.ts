// What a figure is made of: joints that turn, and the pictures that hang on them.
// All places are in the figure's own measure: feet at 0, 0, up is negative, a hero stands 300 units tall.
import type { Colours, Look } from './look.ts';

export type Box = [x: number, y: number, width: number, height: number];
export type Point = [x: number, y: number];

/** A joint: where it is at rest, and how far it is turned there, in degrees clockwise. */
interface Bone {
  parent: string;
  x: number;
  y: number;
  r?: number;
  /** How much is seen of what hangs on it, if not all. */
  o?: number;
}

/** Parents come before their children. */
export type Bones = Record<string, Bone>;

/** F is near, B is far. */
export type Side = 'F' | 'B';

export type Hold = 'shoulder' | 'ready' | 'dual' | 'planted' | 'sweep' | 'cast' | 'wave' | 'bow' | 'lute' | 'wall';

export type Mood = 'calm' | 'joy' | 'shut' | 'hurt' | 'fierce';

/** A picture that hangs on a bone. */
export interface Part {
  name: string;
  bone: string;
  svg: string;
  box: Box;
  /** The other faces. */
  moods?: Partial<Record<Mood, string>>;
}

/** Degrees clockwise, shifts, scales, and how much is seen: all on top of the bone's rest. */
export type Channel = 'r' | 'x' | 'y' | 'sx' | 'sy' | 'o';

/** Keys of a channel: a moment from 0 to 1, its value, the next moment … It is smooth between them. */
export type Keys = number[];

/** A motion as it is played. */
export interface MotionTable {
  /** Seconds. */
  time: number;
  loop?: boolean;
  /** The moment at which a blow lands. */
  hit?: number;
  /** A moment, the mood of the face from then on, the next moment … */
  face: (number | Mood)[];
  bones: Record<string, Partial<Record<Channel, Keys>>>;
}

/**
 * Where a limb points at a moment: 0 hangs down, 90 points forwards. Its upper and its lower piece, then the lean of what
 * the hand holds, clockwise from upright. What isn't told is as at rest.
 */
export type Stroke = [moment: number, upper?: number, lower?: number, lean?: number];

/** A motion as it is written for heroes, whose limbs differ in length and in how they are held. */
export interface Motion extends MotionTable {
  legs?: Record<Side, Stroke[]>;
  /** `free` and `armed` are whichever hands are so. */
  arms?: Partial<Record<Side | 'free' | 'armed', Stroke[]>>;
}

export interface Figure {
  /** Starts the names of all gradients and clips in its pictures. */
  id: string;
  bones: Bones;
  /** From back to front. */
  parts: Part[];
  /** How high the head reaches, with its hat. */
  top?: number;
  /** The motions of a monster or a relic; heroes share theirs. */
  moves?: Record<string, MotionTable>;
}

/** A hero, with what his motions go by. */
export interface Hero extends Person {
  look: Look;
  /** How he carries his weapon. */
  hold: Hold;
  /** How far what he holds leans: in the near hand, in the far one. */
  leans: Record<Side, number>;
  /** How long his steps are; 1 is usual. */
  stride: number;
}

/** a, b, c, d, e and f of an SVG matrix. */
export type Matrix = [number, number, number, number, number, number];

/** A figure at a moment of a motion. */
export interface Pose {
  bones: Record<string, Matrix>;
  opacity: Record<string, number>;
  mood: Mood;
}

/** Somebody with a face, who can be portrayed. */
export interface Person extends Figure {
  look: Colours;
  /** The middle of the head, and how large it is. */
  eyes: Point;
  scale: number;
  top: number;
}
