// The events in which something is drawn: their banners, titles and backgrounds.
import type { Shelf } from '../drawing.ts';
import { solid } from '../icons/things.ts';
import { put, whole } from '../interface/compose.ts';
import { bright, golden } from '../interface/lettering.ts';
import { skin } from '../interface/skin.ts';
import { battlefield } from '../places/places.ts';
import { banner } from './activity.ts';

/**
 * The banners are set up as the shelf is built; the entries with an arrow do their work only when
 * called.
 */
export default {
  icon: {
    '9510320.jpg': banner('sky', 'night', 'card'),
    '9510327.jpg': banner('sky', 'day', 'ticket'),
    '9510344.jpg': banner('lava', 'dusk', 'diamond'),
    '9510351.jpg': banner('forest', 'dusk', 'flag'),
  },
  'ui/common': {
    '9510376.jpg': () => whole(battlefield({ region: 'sky', time: 'night', seed: 3 })),
    // The words are part of the picture, so a change of the gift or its number means drawing it
    // anew.
    img_xywts: () => bright('每次许愿都送1枚铜鸦印章', 24, '#ffe7a8'),
  },
  'ui/bowuguan': {
    // The number in the key tells these titles apart; the lettering is the same for all four.
    title_hunt382: () => golden('专属狩猎'),
    title_hunt383: () => golden('魔典狩猎'),
    title_hunt384: () => golden('纹章狩猎'),
    title_hunt405: () => golden('神格狩猎'),
  },
  'ui/huodong': {
    title_yxzf: () => golden('英雄祝福'),
    title_blessing339: () => golden('春日祝福'),
    title_blessing360: () => golden('迎新祝福'),
    title_blessing400: () => golden('晨光祝福'),
    // Reuses the common gold coin, so a change to that piece shows here too.
    img_gjsy: () => skin(64, 64, null, put('currency-gold', { w: 64 })),
  },
  'ui/dianjiang': {
    // The light is painted first and fills the picture, so that the dark figure stands out against
    // it.
    nobody: () =>
      skin(
        300,
        300,
        null,
        put('spark', { w: 300, h: 300, opacity: 0.8 }),
        solid('cowled', '#1b2048', { x: 150, y: 150, size: 230 }),
      ),
  },
} satisfies Shelf;
