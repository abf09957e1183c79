/** A piece in one colour; the SVG is drawn around its own 0, 0. */
export interface Piece {
  id: string;
  box: [x: number, y: number, width: number, height: number];
  svg: string;
}

export interface EffectPart {
  art: string;
  add: boolean;
}

export interface Effect {
  name: string;
  /** How long it takes, in ms. */
  time: number;
  loop: boolean;
  box: [x: number, y: number, width: number, height: number];
  /** Where it may show, with the radius of the corners, if not everywhere. */
  clip?: [x: number, y: number, width: number, height: number, corner: number];
  parts: EffectPart[];
  art: Record<string, Piece>;
}

export interface EffectPose {
  x: number;
  y: number;
  across: number;
  upright: number;
  turn: number;
  alpha: number;
}

export const effects: string[];
export function effect(name: string, options?: { colour?: string; rank?: number }): Effect;
export function pose(part: EffectPart, moment: number): EffectPose | undefined;
/** The whole picture at a moment from 0 to 1, as SVG content around the anchor. */
export function moment(effect: Effect, moment: number): string;
