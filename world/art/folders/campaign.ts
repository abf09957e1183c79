// The idle scene's chest and buttons.
import type { Shelf } from '../drawing.ts';
import type { Note } from '../icons/icon.ts';
import { thing } from '../icons/things.ts';
import { put } from '../interface/compose.ts';
import { down, flat, oval } from '../interface/paint.ts';
import { skin } from '../interface/skin.ts';

/**
 * One size serves for both the picture and the thing, so it is drawn across the full width.
 */
const sized = (size: number, word: string, more: Note) => () =>
  skin(size, size, null, put(thing(word, more), { w: size }));
/**
 * A thing 44 wide from x 14 leaves 14 on the right too, so it is centred on the 72 wide button.
 */
const round = (word: string, more: Note) => () =>
  skin(72, 72, null, put('round'), put(thing(word, more), { x: 14, y: 12, w: 44 }));

export default {
  'ui/zhandou': {
    chest: sized(168, 'chest', { quality: 6, seed: 2 }),
    hourglass: sized(132, 'hourglass', { quality: 3 }),
    flask: sized(48, 'flask', { quality: 3, colour: '#f0b43c' }),
    lore: sized(48, 'star', { quality: 3 }),
    quick: round('hourglass', { quality: 3 }),
    stronger: round('sword', { quality: 4 }),
    // The radius of 44 around 46 leaves 2 clear on each side.
    gauge: () => skin(92, 92, null, flat(oval(46, 46, 44), down('#b6f59a', '#4fb85c'))),
  },
} satisfies Shelf;
