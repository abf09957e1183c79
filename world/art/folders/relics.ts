// Relics, the star chart and the museum.
import type { Camp } from '../colours.ts';
import type { Drawing, Shelf } from '../drawing.ts';
import { deed, solid } from '../icons/things.ts';
import { put } from '../interface/compose.ts';
import { flat, line, plate, round } from '../interface/paint.ts';
import { skin } from '../interface/skin.ts';

/**
 * Draws the relic grounds, the slots and signs of the star chart, and a censer. The entries are
 * functions, so a picture is made only when its entry is called. For the chart, one size rule
 * feeds the slot, the sign and the plus alike, so they stay centred on each other.
 */
const QUALITIES = ['#4a86c8', '#8a5cc8', '#d08a3a', '#d8505a'];

const ground = (colour: string) => () =>
  skin(
    208,
    232,
    null,
    flat(plate(2, 2, 204, 228, 14), round(0.5, 0.35, 0.8, colour, '#262b4d')),
    put('rim-0', { w: 208, h: 232 }),
  );

/** By type, from 1: the word and the light of an astral. The last is the core. */
const ASTRALS: [word: string, camp: Camp][] = [
  ['fish', 'water'],
  ['fire', 'fire'],
  ['feather', 'wind'],
  ['bell', 'thunder'],
  ['moon', 'dark'],
  ['crow', 'light'],
];
const sizeOf = (isCore: boolean) => (isCore ? 188 : 116);
/**
 * The same margin serves both axes: a 48 wide lock in a slot of 116 starts at (116 - 48) / 2 = 34.
 */
const centred = (what: string | Drawing, size: number, w: number, opacity = 1) =>
  put(what, { x: (size - w) / 2, y: (size - w) / 2, w, h: w, opacity });
const slot = (isCore: boolean, ...on: string[]) =>
  skin(
    sizeOf(isCore),
    sizeOf(isCore),
    null,
    put(isCore ? 'star-slot-great' : 'star-slot', { w: sizeOf(isCore) }),
    ...on,
  );

/**
 * Each astral gives two pictures: the empty slot with a faint sign and a plus, and the bare sign.
 * The fish is 11 and 101, the crow 16 and 106. The core is known by being last, so an astral added
 * after the crow would take its great slot.
 */
const astrals = ASTRALS.flatMap(([word, camp], i) => {
  const isCore = i === ASTRALS.length - 1;
  const size = sizeOf(isCore);
  const sign = (opacity: number) =>
    centred(deed(word, { camp, passive: true, rank: isCore ? 2 : 1 }), size, size * 0.58, opacity);
  return [
    [11 + i, () => slot(isCore, sign(0.3), centred('round-plus', size, 40))],
    [101 + i, () => skin(size, size, null, sign(1))],
  ];
});

/**
 * Mirrored about x = 375, the middle of the 750 wide picture.
 */
const CROW =
  'M375 316L246 236L136 152L92 308L206 400L375 316L504 236L614 152L658 308L544 400L375 316M375 118V496L270 602M375 496L480 602';

export default {
  'ui/shenqi': Object.fromEntries(QUALITIES.map((colour, i) => [`bg${i}`, ground(colour)])),
  'ui/xingpan': {
    1: () => slot(false, centred('lock', 116, 48)),
    2: () => slot(true, centred('lock', 188, 64)),
    3: () => slot(false),
    4: () => slot(true),
    ...Object.fromEntries(astrals),
    lines: () => skin(750, 672, null, line(CROW, '#7d9bff', 10, 0.25), line(CROW, '#dfe8ff', 2.5)),
  },
  'ui/bowuguan': {
    censer: () => skin(220, 220, null, solid('incense', '#dec580', { x: 110, y: 110, size: 200, depth: 8, line: 4 })),
  },
} satisfies Shelf;
