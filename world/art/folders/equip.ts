// The slots of a hero's equipment, and the seals of an inscription.
import type { Shelf } from '../drawing.ts';
import { solid } from '../icons/things.ts';
import { put } from '../interface/compose.ts';
import { golden } from '../interface/lettering.ts';
import { down, flat, plate } from '../interface/paint.ts';
import { skin } from '../interface/skin.ts';
import { worn } from './baseUI.ts';

/**
 * The first call fixes size, ground, sign and colour, and the function it returns draws the
 * picture when called. Both coordinates and the sign follow from size, so 40 centres a sign of
 * 22.4 at 20, and 56 centres one of 31.36 at 28.
 */
const marked = (size: number, ground: string, shape: string, colour: string) => () =>
  skin(
    size,
    size,
    null,
    put(ground, { w: size, h: size }),
    solid(shape, colour, { x: size / 2, y: size / 2, size: size * 0.56 }),
  );

/**
 * The order of the four words sets their slot numbers: sword becomes img_slot0 and shoes
 * img_slot3.
 */
export default {
  'ui/zhuangbei': {
    ...Object.fromEntries(['sword', 'robe', 'helm', 'shoes'].map((word, slot) => [`img_slot${slot}`, worn(word)])),
    img_crystal: marked(40, 'round', 'crystal-cluster', '#8fd0ff'),
  },
  'ui/rongyaozhuangbei': {
    img_seal: marked(56, 'round-off', 'rune-stone', '#7d88b0'),
    img_seal_on: marked(56, 'round', 'rune-stone', '#ffd65c'),
    img_line: () => skin(4, 20, null, flat(plate(0, 0, 4, 20, 2), down([0, '#dec580'], [1, '#ffe7a8']))),
    img_max: () => golden('已满级', 48),
  },
} satisfies Shelf;
