import type { SkeletonData } from '../../../src/engine/skeleton/format.ts';

/** A figure or an effect before it is painted: its pictures are still SVG. */
export interface Drawing extends Omit<SkeletonData, 'pictures'> {
  sprites: Sprite[];
}

export interface Sprite {
  svg: string;
  /** Where its upper left corner lies in the figure, and how large a pixel of it is there. */
  left: number;
  top: number;
  scale: number;
}
