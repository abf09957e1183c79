// The festivals: each has a land and a time of day of its own, for its window, its banners and its summons.
import type { Shelf } from '../drawing.ts';
import { whole } from '../interface/compose.ts';
import { skin } from '../interface/skin.ts';
import { painted } from '../places/painted.ts';
import type { Hour, RegionName } from '../places/place.ts';
import { battlefield } from '../places/places.ts';
import { banner, poster } from './activity.ts';

/**
 * Pairs a land with an hour, so that what belongs to one festival is drawn in the same place. A
 * pair is spread into the leading arguments of backdrop, board, banner or stageOf, so the region
 * must stay first. As a tuple it has a fixed length, which TypeScript needs before it accepts such
 * a spread. The shelf below then ties each picture's file name to one of these calls.
 */
type Setting = [region: RegionName, time: Hour];

const SPRING: Setting = ['meadow', 'day'];
const RAIN: Setting = ['forest', 'day'];
/**
 * Shares the meadow with SPRING; the hour alone tells the two apart.
 */
const BUDS: Setting = ['meadow', 'dusk'];
const MOON: Setting = ['desert', 'night'];
const NEW_HERO: Setting = ['abyss', 'dusk'];
const LANTERNS: Setting = ['city', 'night'];
const MORNING: Setting = ['sky', 'day'];
/**
 * Shares the city with LANTERNS, but at dusk instead of at night.
 */
const COUNTER: Setting = ['city', 'dusk'];

/** A place, dimmed so that a page can be read on it. */
const dimmed = (region: RegionName, time: Hour, width: number, height: number, dark: number) => () => {
  // Half the difference in height centres the picture: one 1200 tall behind a board of 1060 starts
  // at -70, losing as much above as below. The dark sheet must follow the picture, since SVG
  // paints later shapes over earlier ones.
  const picture = painted(battlefield({ region, time, seed: 5 }), width, (tall) => (height - tall) / 2);
  return skin(
    width,
    height,
    null,
    picture,
    `<rect width="${width}" height="${height}" fill="#0c0e1d" opacity="${dark}"/>`,
  );
};

/** Behind a window, by the number of its button in the city. */
const backdrop = (region: RegionName, time: Hour) => dimmed(region, time, 750, 1480, 0.62);
/** Behind the ring of a draw in rounds. */
const board = (region: RegionName, time: Hour) => dimmed(region, time, 708, 1060, 0.35);
/**
 * Takes no size and no darkness, and its seed differs from the one in dimmed, so a stage is not
 * just a brighter backdrop.
 */
const stageOf = (region: RegionName, time: Hour) => () => whole(battlefield({ region, time, seed: 3 }));

/**
 * Banners and the poster that name their region and hour outright, such as lava at dusk, keep
 * their look when a festival's setting changes.
 */
export default {
  icon: {
    '9521021.jpg': backdrop(...SPRING),
    '9520341.jpg': banner(...SPRING, 'kite'),
    '9520343.jpg': banner(...SPRING, 'flower'),

    '9521023.jpg': backdrop(...RAIN),
    '9520338.jpg': board(...RAIN),
    '9520346.jpg': banner(...RAIN, 'umbrella'),
    '9520347.jpg': banner(...RAIN, 'tea'),
    '9520348.jpg': banner(...RAIN, 'leaf'),
    '9521028.jpg': backdrop(...BUDS),
    '9520353.jpg': banner(...BUDS, 'wheat'),

    '9521025.jpg': backdrop(...MOON),
    '9520354.jpg': banner(...MOON, 'moon'),
    '9520355.jpg': banner(...MOON, 'mooncake'),
    '9520356.jpg': banner(...MOON, 'telescope'),

    '9521026.jpg': backdrop(...NEW_HERO),
    '9520359.jpg': banner(...NEW_HERO, 'mask'),

    '9521046.jpg': backdrop(...LANTERNS),
    '9520393.jpg': board(...LANTERNS),
    '9520394.jpg': banner(...LANTERNS, 'lantern'),
    '9520395.jpg': banner(...LANTERNS, 'firework'),
    '9520396.jpg': banner(...LANTERNS, 'tangyuan'),

    '9521047.jpg': backdrop(...MORNING),
    '9520398.jpg': banner(...MORNING, 'sun'),

    '9521048.jpg': backdrop(...COUNTER),
    '9520403.jpg': banner('lava', 'dusk', 'orb'),
    '9520404.jpg': banner(...COUNTER, 'crystal'),

    '9520329.jpg': banner('ice', 'dusk', 'crystal'),
    '9520330.jpg': banner('sky', 'dusk', 'wings'),
    '9520367.jpg': poster('ice', 'night', 'gift'),
  },
  'ui/common': {
    '9520340.jpg': stageOf(...SPRING),
    '9520358.jpg': stageOf(...NEW_HERO),
    '9520397.jpg': stageOf(...MORNING),
  },
} satisfies Shelf;
