// The events with battles of their own, and the contests: their backgrounds, banners and small pictures.
import { solid } from '../icons/things.mjs';
import { put, whole } from '../interface/compose.mjs';
import { skins } from '../interface/kit.mjs';
import { skin } from '../interface/skin.mjs';
import { battlefield } from '../places/places.mjs';
import { banner, poster, scene } from './activity.mjs';
import { button, mark } from './parts.mjs';

/**
 * The seed is fixed, so these backgrounds differ by region and time alone.
 */
const background = (region, time) => () => whole(battlefield({ region, time, seed: 5 }));

/**
 * The keys are the last three digits of a picture's number: 368 becomes 9510368.jpg, a banner made
 * with 'sky', 'night', 'clover' and 210. The order inside a row matters, since it is spread into
 * the banner's arguments.
 */
const CONTESTS = {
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

/**
 * The contests are spread in last, so a row there would replace an entry of the same name written
 * above it. 369 has no row, and keeps its background.
 */
export default {
  icon: {
    '9510324.jpg': banner('sky', 'dusk', 'dice'),
    '9510329.jpg': poster('lava', 'dusk', 'flag'),
    '9510331.jpg': banner('lava', 'dusk', 'crystal'),
    '9510336.jpg': scene('forest', 'dusk', 690),
    '9510357.jpg': scene('city', 'night', 690),
    '9510322.jpg': scene('sky', 'dusk', 880),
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
    // Width and colour are left to the button's own defaults.
    qianwang: () => button('button-blue', '前往'),
    // The dark lettering is the fourth argument, so the 160 before it has to be given too.
    lingqu: () => button('button-gold', '领取', 160, '#201a16'),
  },
  'ui/qimiaomaoxian': {
    // The spot comes first, so that the pawn is painted over it. It runs from x 4 to 92, which
    // puts its middle at 48, right under the pawn.
    img_qizi: () =>
      skin(
        96,
        120,
        null,
        put('spot', { x: 4, y: 82, w: 88 }),
        solid('chess-pawn', '#ff7a6a', { x: 48, y: 56, size: 104, depth: 4, line: 3 }),
      ),
    img_touzi: mark('perspective-dice-six-faces-three', '#fff0cc', 160),
  },
};
