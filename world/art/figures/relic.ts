// A relic in a battle: its picture as an item, afloat in its own light.

import type { Piece } from '../effects/effect.ts';
import type { Note } from '../icons/icon.ts';
import { art } from '../icons/things.ts';
import type { Figure, MotionTable } from './figure.ts';
import { pen } from './pen.ts';

/** The item's picture, about 190 wide, around 0,0. */
export const relicPicture = ({ word, quality }: Note): Piece => ({
  id: `relic-${word}`,
  box: [-97, -97, 194, 194],
  svg: `<g transform="scale(1.8) translate(-54 -54)">${art.item({ word, quality })}</g>`,
});

/**
 * How far the relic floats above the root, so a picture that reaches from -97 to 97 gets a box
 * from -217 to -23.
 */
const HIGH = 120;
const still: MotionTable['face'] = [0, 'calm'];
/**
 * Tracks hold pairs of a moment, from 0 to 1, and a value. Idle ends on the values it starts with,
 * so its loop closes without a jump, and cast comes back to the same root and body pose.
 */
const MOVES: Record<string, MotionTable> = {
  idle: {
    time: 2.4,
    loop: true,
    face: still,
    bones: {
      root: { y: [0, 0, 0.5, -14, 1, 0] },
      body: { r: [0, -3, 0.5, 3, 1, -3] },
      light: { o: [0, 0.6, 0.5, 1, 1, 0.6] },
    },
  },
  cast: {
    time: 0.9,
    hit: 0.6,
    face: still,
    bones: {
      root: { y: [0, 0, 0.4, -44, 0.6, -30, 1, 0], x: [0, 0, 0.4, -16, 0.6, 36, 1, 0] },
      body: { r: [0, -3, 0.4, -20, 0.6, 16, 1, -3], sx: [0, 1, 0.6, 1.4, 1, 1], sy: [0, 1, 0.6, 1.4, 1, 1] },
      light: { sx: [0, 1, 0.6, 2.2, 1, 1], sy: [0, 1, 0.6, 2.2, 1, 1] },
    },
  },
};

export function relic({ word, quality, colour = '#ffd65c' }: Note): Figure {
  const { id, box, svg } = relicPicture({ word, quality });
  const [left, top, width, height] = box;
  const glow = pen(`${id}-light`, colour);
  glow.glow(0, -HIGH, 130, colour, 0.7);
  // Light and body hang from the root at one height but on bones of their own: the light can pulse
  // and swell while the picture rocks, and moving the root carries both. Both drawings are lifted
  // by the same 120.
  const afloat = { parent: 'root', x: 0, y: -HIGH };
  return {
    id,
    moves: MOVES,
    bones: { root: { parent: '', x: 0, y: 0 }, light: afloat, body: afloat },
    parts: [
      { name: 'light', bone: 'light', svg: glow.svg, box: glow.box },
      {
        name: 'body',
        bone: 'body',
        svg: `<g transform="translate(0 ${-HIGH})">${svg}</g>`,
        box: [left, top - HIGH, width, height],
      },
    ],
  };
}
