// The events with battles of their own, and the contests: their backgrounds, banners and small pictures.
import type { Shelf } from '../drawing.ts';
import type { Note } from '../icons/icon.ts';
import { thing } from '../icons/things.ts';
import { put, whole } from '../interface/compose.ts';
import { features } from '../interface/emblems.ts';
import { skins } from '../interface/kit.ts';
import { flat, form, oval, plate } from '../interface/paint.ts';
import { type Layer, skin } from '../interface/skin.ts';
import type { Hour, RegionName } from '../places/place.ts';
import { battlefield } from '../places/places.ts';
import { banner, scene } from './activity.ts';
import { button } from './parts.ts';

/**
 * The seed is built in. A background that needs another one, such as 9510322.jpg with its 7, has
 * to call the battlefield itself.
 */
const background = (region: RegionName, time: Hour | undefined) => () => whole(battlefield({ region, time, seed: 5 }));

/**
 * The tuple type is what lets a row be spread into the banner's arguments with 210 after it; as a
 * plain array of strings it would not pass the type check. Row 368 becomes 9510368.jpg.
 */
const CONTESTS: Record<string, [region: RegionName, time: Hour, word: string]> = {
  368: ['sky', 'night', 'clover'],
  370: ['city', 'night', 'ticket'],
  371: ['lava', 'dusk', 'sword'],
  372: ['forest', 'dusk', 'book'],
  373: ['lava', 'night', 'flag'],
  374: ['meadow', 'dusk', 'chest'],
  375: ['city', 'dusk', 'feather'],
  385: ['forest', 'night', 'compass'],
  386: ['sky', 'dusk', 'scroll'],
  401: ['meadow', 'night', 'gem'],
  402: ['sky', 'night', 'star'],
};

/** What is drawn in a square as wide as `w`. */
type Sign = (at: { x?: number; y?: number; w: number }) => Layer;

/**
 * Takes what is drawn first and where it goes later, so that one entry of SQUARES can serve both
 * the large picture and the small one.
 */
const item =
  (word: string, more: Note): Sign =>
  (at) =>
    put(thing(word, more), at);
/**
 * Emblems are treated as drawn on a square of 100 units: a width of 60 scales by 0.6, one of 160
 * by 1.6. The move stands before the scale, so x and y are in the picture's own units and don't
 * shrink with the emblem.
 */
const emblem =
  (name: keyof typeof features): Sign =>
  ({ x = 0, y = 0, w }) => [`<g transform="translate(${x} ${y}) scale(${w / 100})">`, features[name], '</g>'];

/** What waits on the squares of the board: large for its window, and on a slab of its colour for the board. */
const SQUARES: Record<string, [slab: string, sign: Sign]> = {
  mx: ['slab', emblem('gift')],
  zd: ['slab-red', item('command', { quality: 3, colour: '#ee5a50' })],
  bx: ['slab-gold', item('chest', { quality: 4 })],
  zs: ['slab', item('diamond', { quality: 4 })],
  tz: ['slab-blue', item('dice', { quality: 3, colour: '#e8b04e' })],
  sd: ['slab-blue', emblem('shop')],
};

/** Where the points of a die lie, from 1 to 6, and the die with that side up. */
const PIPS = ['e', 'ai', 'aei', 'acgi', 'acegi', 'acdfgi'];
/**
 * Shadow, body and points are painted in this order, each over the one before. Each letter of
 * `places` becomes one point, so the length of the string is the number thrown.
 */
const fallen = (places: string) =>
  skin(
    124,
    130,
    null,
    flat(oval(62, 116, 52, 12), '#080a18', 0.45),
    form(plate(10, 8, 104, 104, 20), '#f6e6c2', { depth: 8, line: 3 }),
    [...places].map((place) => {
      // The letters a to i name the cells of a grid of three by three, row by row; f is the sixth,
      // and gives 5.
      const at = 'abcdefghi'.indexOf(place);
      // The remainder is the column and the quotient the row, both shifted so that the middle cell
      // is 0. For 5 these are 1 and 0, so the point lies at 89, 59, a step of 27 to the right of
      // the middle.
      const [x, y] = [62 + ((at % 3) - 1) * 27, 59 + (Math.floor(at / 3) - 1) * 27];
      // One and four are red, as is usual on Chinese dice. The single point is also larger, 17
      // against 11.
      const isRed = places.length === 1 || places.length === 4;
      return form(oval(x, y, places.length === 1 ? 17 : 11), isRed ? '#e0483c' : '#3a4470', { depth: 2, line: 0.6 });
    }),
  );

/**
 * Later entries win where names meet, so the contests spread at the end of their folder would
 * replace a background of the same number.
 */
export default {
  icon: {
    '9510324.jpg': banner('sky', 'dusk', 'dice'),
    '9510329.jpg': background('lava', 'dusk'),
    '9510331.jpg': banner('lava', 'dusk', 'crystal'),
    '9510336.jpg': scene('forest', 'dusk', 690),
    '9510357.jpg': scene('city', 'night', 690),
    '9510322.jpg': () => whole(battlefield({ region: 'sky', time: 'dusk', seed: 7 })),
  },
  'ui/common': {
    9510316: background('sky', 'night'),
    9510332: background('city', 'night'),
    '9510369.jpg': background('lava', 'night'),
    ...Object.fromEntries(Object.entries(CONTESTS).map(([id, look]) => [`9510${id}.jpg`, banner(...look, 210)])),
  },
  'ui/chuanzhangjianglin': {
    di: skins.row,
    dian: skins['red-dot'],
    // Relies on the button's default width and colour, while its '-off' partner passes both to
    // grey its label.
    qianwang: () => button('button-blue', '前往'),
    'qianwang-off': () => button('button-blue-off', '前往', 160, '#b4b9cc'),
    // Dark lettering for the gold button; its '-off' partner has the same width and word, so only
    // the look changes when they are swapped.
    lingqu: () => button('button-gold', '领取', 160, '#201a16'),
    'lingqu-off': () => button('button-gold-off', '领取', 160, '#b4b9cc'),
  },
  'ui/qimiaomaoxian': {
    // The sign is made and placed at once. Being 60 wide from x 18, it leaves 18 on the right as
    // well, and so sits in the middle of the 96 wide slab.
    img_gezi1: () =>
      skin(96, 92, null, put('slab-gold'), item('flag', { quality: 4, seed: 2 })({ x: 18, y: 6, w: 60 })),
    img_gezi2: skins.slab,
    img_touzi: skins.die,
    ...Object.fromEntries(PIPS.map((places, i) => [`img_touzi${i + 1}`, () => fallen(places)])),
    ...Object.fromEntries(
      Object.entries(SQUARES).flatMap(([name, [slab, sign]]) => [
        [`img_${name}`, () => skin(160, 160, null, sign({ w: 160 }))],
        // the board itself shows what lies in a parcel
        [`img_${name}_1`, () => skin(96, 92, null, put(slab), name === 'mx' ? '' : sign({ x: 18, y: 8, w: 60 }))],
      ]),
    ),
  },
} satisfies Shelf;
