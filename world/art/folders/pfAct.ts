// What the hosts reward: a sign for each favour, the banner of sharing, and the card of the service.
import type { Shelf } from '../drawing.ts';
import { thing } from '../icons/things.ts';
import { put, whole } from '../interface/compose.ts';
import { golden, words } from '../interface/lettering.ts';
import { flat, plate } from '../interface/paint.ts';
import { skin } from '../interface/skin.ts';
import { battlefield } from '../places/places.ts';
import { banner } from './activity.ts';
import { inLight, way } from './parts.ts';

const LINES = ['掌灯人，辛苦了。', '遇到任何难处，', '请联系您所用的平台，', '会有专人为你提灯。'];

const serviceCard = () =>
  skin(
    564,
    736,
    null,
    put(whole(battlefield({ region: 'city', time: 'night' })), { y: -120, w: 564, h: 1221 }),
    flat(plate(32, 360, 500, 340, 16), '#10132a', 0.82),
    put(golden('贵宾专席', 48), { x: 176, y: 384 }),
    ...LINES.map((text, i) => words(text, { x: 282, y: 500 + 48 * i, size: 28, fill: '#f4f4f4' })),
  );

/** As on the way that leads there, only larger. */
const favour = (word: string) => () => skin(200, 200, null, put(thing(word, { quality: 3 }), { w: 200 }));

export default {
  'ui/pfAct': {
    img_zhuomian: favour('house'),
    img_changyong: favour('star'),
    img_guanzhu: favour('bell'),
    img_quanzi: favour('tea'),
    btn_meiri: inLight(way('share', '#7fe0a0')),
    'kefu.jpg': serviceCard,
  },
  'ui/common': { 'bg_fenxiang.jpg': banner('sky', 'dusk', 'lantern') },
} satisfies Shelf;
