// What a row of the tables beside this file says of a kind of monster.
import type { Camp } from '../../colours.ts';
import type { Mood, Point } from '../figure.ts';
import type { Colours } from '../look.ts';
import type { Pen } from '../pen.ts';

/** Where a bone hangs and turns, and how far it is turned at rest. */
export type Joint = [parent: string, x: number, y: number, turn?: number];

/** What a kind draws with; its parts lie over each other as they are drawn. */
export interface Kit {
  part(name: string, bone: string, make: (p: Pen) => void): void;
  /** The part that shows moods: it is drawn once for each. */
  face(bone: string, make: (p: Pen, mood: Mood) => void): void;
  /** The bones of its row. */
  B: Record<string, Joint>;
}

export interface MonsterKind {
  name: string;
  land: 'city' | 'forest' | 'snow' | 'volcano' | 'sea' | 'desert' | 'ruins';
  /** Its camp, if it isn't that of its land. */
  camp?: Camp;
  rarity?: number;
  /** How it moves, see motion.ts. */
  gait: 'hop' | 'float' | 'beast' | 'walk';
  /** Beside root, hips, torso and head, which all have. */
  bones: Record<string, Joint>;
  /** The middle of the head. */
  eyes: Point;
  /** How large the head is; 1 is a hero's. */
  face: number;
  tall: number;
  /** Half of its shadow's width, for the large ones. */
  wide?: number;
  /** How high it floats. */
  high?: number;
  /** Where the light of its camp floats. */
  light?: Point;
  /** What is seen when its blow lands, if not what its gait brings. */
  trail?: string;
  wings?: 'front' | 'side';
  /** How far the legs swing; 1 is a horse. */
  stride?: number;
  /** How far the body can sink. */
  sink?: number;
  melts?: boolean;
  rooted?: boolean;
  draw(kit: Kit, L: Colours): void;
}
