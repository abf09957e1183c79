// The banners of a new server's events, and of the offers for first payments.
import type { Shelf } from '../drawing.ts';
import { banner } from './activity.ts';

/**
 * Each banner is told by its place, its hour and its sign. Where the first two repeat, the sign
 * has to differ: `9500304.jpg` and `bg_shouchong3.png` both show the sky at night, one with a
 * trophy, the other with a crown. The ending belongs to the key.
 */
export default {
  icon: {
    '9500150.jpg': banner('forest', 'dusk', 'bag'),
    '9500300.jpg': banner('city', 'day', 'gift'),
    '9500301.jpg': banner('ice', 'dusk', 'diamond'),
    '9500303.jpg': banner('meadow', 'day', 'lantern'),
    '9500304.jpg': banner('sky', 'night', 'trophy'),
    '9503041.jpg': banner('desert', 'dusk', 'sword'),
    '9500305.jpg': banner('sky', 'day', 'flag'),
    '9500306.jpg': banner('lava', 'night', 'mask'),
    '9500307.jpg': banner('forest', 'night', 'crown'),
    '9500362.jpg': banner('ice', 'night', 'chest'),
    'bg_shouchong1.png': banner('lava', 'dusk', 'gift'),
    'bg_shouchong2.png': banner('meadow', 'dusk', 'chest'),
    'bg_shouchong3.png': banner('sky', 'night', 'crown'),
    'bg_meiri1.png': banner('meadow', 'day', 'bag'),
    'bg_meiri2.png': banner('desert', 'dusk', 'treasure'),
  },
} satisfies Shelf;
