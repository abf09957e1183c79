// What the places are made of. Each picture is drawn with an Art, which keeps its gradients and filters, as SVG markup.
import type { Box, Point } from '../figures/figure.ts';
import type { Art, Dice } from './art.ts';
import type { Site } from './solids.ts';

/** How the moving piece of a house moves, see effects/city.ts. */
export type Motion = 'glow' | 'turn' | 'flicker' | 'float' | 'sway' | 'pulse';

/** A house of the city; all measures count from the middle of its ground. */
export interface Building {
  /** The light of its edges while it is open. */
  accent: string;
  /** The picture's own room. */
  area: Box;
  /** The piece that moves: its middle, the side of its picture, and how it moves. */
  part: { x: number; y: number; size: number; motion: Motion };
  draw(site: Site, art: Art): string;
  /** The moving piece around 0, 0. */
  piece(art: Art): string;
}

/** The lands of the world; each has a battlefield, a road, and what its chapters look like. */
export type RegionName = 'meadow' | 'forest' | 'desert' | 'ice' | 'lava' | 'swamp' | 'sky' | 'city' | 'abyss';
export type Hour = 'day' | 'dusk' | 'night';

/** How much is left of red, green and blue. */
export type Grade = [red: number, green: number, blue: number];

export interface TimeOfDay {
  /** From above to the horizon. */
  sky: string[];
  sun: string;
  /** In the light, in between, in the shade. */
  cloud: [string, string, string];
  grade: Grade;
}

/** What is handed to whoever draws a part of a battlefield. */
export interface Scene {
  art: Art;
  rnd: Dice;
  time: TimeOfDay;
  /** Gives the colours of the time of day. */
  toned(markup: string): string;
}

/** What stands on the ground: how far down, and what it looks like. */
export type Standing = [foot: number, markup: string];

/** A battlefield's land. All but `behind` and `glow` takes the colours of the time of day. */
export interface Region {
  time: Hour;
  /** In place of the colours of that time. */
  grade?: Grade;
  /** The sky or the cave. */
  behind(scene: Scene): string;
  /** What stands on the horizon. */
  far?(scene: Scene): string;
  ground(scene: Scene): string;
  /** What stands on the ground; who is nearer hides who is further away. */
  things(scene: Scene): Standing[];
  /** What lies over all. */
  glow(scene: Scene): string;
}

/** Something that grows or stands on (x, y). */
export type Plant = (scene: Pick<Scene, 'art' | 'rnd'>, x: number, y: number) => string;

/** A chapter's land as its map shows it. */
export interface Land {
  ground: string;
  cliff: string;
  /** A large sign on the widest free place, about 150 high. */
  landmark(scene: Pick<Scene, 'art'>): string;
  /** What grows there; what is named more often is found more often. */
  things: Plant[];
}

/** Where something stands, and its size. */
export type Spot = [...Point, size: number];
