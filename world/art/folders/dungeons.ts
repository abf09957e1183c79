// Expeditions, dungeons, small games, and pictures that stand alone in icon/.
import type { Shelf } from '../drawing.ts';
import { solid } from '../icons/things.ts';
import { part, put, whole } from '../interface/compose.ts';
import { skins } from '../interface/kit.ts';
import { across, flat, line, oval, plate, round } from '../interface/paint.ts';
import { skin } from '../interface/skin.ts';
import type { Hour, RegionName } from '../places/place.ts';
import { battlefield, logo } from '../places/places.ts';
import { act, button, mark } from './parts.ts';

/** A stop on the way: a lit stone with a sign over it. */
const stop = (sign: string, colour: string) => () =>
  skin(
    120,
    132,
    null,
    put('spot', { x: 4, y: 84 }),
    flat(oval(60, 62, 54), round(0.5, 0.5, 0.5, [0, colour, 0.55], [1, colour, 0])),
    solid(sign, colour, { x: 60, y: 62, size: 84, depth: 4, line: 2.6 }),
  );

/**
 * The outline is laid over the same frame, and the size stays the same, so swapping the two
 * pictures moves nothing. When not chosen, an empty string adds nothing.
 */
const buff = (frame: string, chosen: boolean) => () =>
  skin(220, 320, null, put(`choice-${frame}`), chosen ? line(plate(4, 4, 212, 312, 22), '#ffe7a8', 6) : '');

/**
 * No seed is passed, so the choice of one is left to the battlefield.
 */
const background = (region: RegionName, time: Hour | undefined) => () => whole(battlefield({ region, time }));

/** The game's sign on a square, for sharing. */
const gameIcon = () => {
  // A full screen is put together first, and a square of 256 is cut out of it, from x 247 to 503
  // and y 300 to 556. The sign runs from x 255 to 495, which leaves 8 on both sides; moving the
  // one means moving the other.
  const scene = whole(battlefield({ region: 'city', time: 'night' }));
  return part(
    256,
    256,
    { x: 247, y: 300 },
    skin(750, 1624, null, put(scene), put(whole(logo()), { x: 255, y: 374, w: 240 })),
  );
};

/**
 * The order gives the numbers: the first colour is img_ys1. Each runs from itself to itself, so
 * the bar is of one even colour.
 */
const wave = ['#f2683f', '#58cc8c', '#4fb6f0'];

/**
 * Frames are numbered from 1, and the chosen one has _1 after that: violet is img_buffdi2 and
 * img_buffdi2_1.
 */
export default {
  'ui/yuanzheng': {
    img_putong: stop('crossed-swords', '#c3cbe0'),
    img_jingying: stop('horned-skull', '#c08aff'),
    img_boss: stop('crowned-skull', '#ff7a6a'),
    img_box: stop('locked-chest', '#ffc94d'),
    img_chuansong: stop('magic-portal', '#7fb8ff'),
    img_fuhuo: stop('angel-wings', '#fff0b8'),
    img_jiuguan: stop('beer-stein', '#f4b45c'),
    img_shangdian: stop('shop', '#7fe0a0'),
    img_wenquan: stop('water-fountain', '#8fe0ff'),
    img_xbuff: stop('magic-swirl', '#ff9fd8'),
    // Not made by `stop`, since the flag needs a taller picture, with its spot lower at 110, and
    // no glow. The flag stands at x 66, 6 right of the middle.
    img_wanjia: () =>
      skin(
        120,
        160,
        null,
        put('spot', { x: 4, y: 110 }),
        solid('flying-flag', '#ffd985', { x: 66, y: 78, size: 100, depth: 4, line: 2.6 }),
      ),
    ...Object.fromEntries(
      ['blue', 'violet', 'gold'].flatMap((frame, i) => [
        [`img_buffdi${i + 1}`, buff(frame, false)],
        [`img_buffdi${i + 1}_1`, buff(frame, true)],
      ]),
    ),
  },
  'ui/guanfuxuanshang': {
    // Both are 140 wide, so the two can stand for each other without a shift.
    sbtn_lq: () => button('button-red', '困难', 140),
    sbtn_lq2: () => button('button-blue', '普通', 140),
  },
  'ui/dianbing': {
    sbtn_zt: skins['round-pause'],
    sbtn_ks: act('play-button'),
    ...Object.fromEntries(
      wave.map((colour, i) => [
        `img_ys${i + 1}`,
        () => skin(48, 24, [0, 10, 0, 10], flat(plate(0, 0, 48, 24, 8), across(colour, colour))),
      ]),
    ),
  },
  'ui/mini': {
    // The tick goes from 18, 31 down to 27, 40 and up to 43, 21, and so stays inside the ring with
    // its radius of 25.
    zhaodao: () => skin(60, 60, null, line(oval(30, 30, 25), '#ffd985', 5), line('M18 31L27 40L43 21', '#6fce6c', 6)),
  },
  icon: {
    200110: skins['star-gold'],
    200111: skins['star-violet'],
    200118: mark('crowned-skull', '#ff7a6a', 124),
    20022: background('sky', 'dusk'),
    'bg_share.jpg': background('city', 'dusk'),
    gameicon: gameIcon,
    gameicon2: gameIcon,
    'img_bg.jpg': () => skin(64, 64, null, flat(plate(0, 0, 64, 64), '#0d1022')),
    // An empty picture of 4 by 4. It is a different entry from 'img_bg.jpg', which is dark all
    // over: the ending is part of the key.
    img_bg: () => skin(4, 4, null, ''),
    img_jindduguang: skins.spark,
  },
} satisfies Shelf;
