// The banners of the events that come again and again: 9500000 and the number of the event.
import type { Shelf } from '../drawing.ts';
import { banner, poster } from './activity.ts';

/**
 * Pairs file names in the icon folder with pictures that banner or poster builds from three words:
 * a ground, a time of day and an object. The last entry is the one poster. Through satisfies, the
 * compiler checks the table against Shelf without widening its type.
 */
export default {
  icon: {
    '9500149.jpg': banner('sky', 'night', 'ticket'),
    '9500155.jpg': banner('meadow', 'dusk', 'gift'),
    '9500308.jpg': banner('desert', 'day', 'coins'),
    '9500310.jpg': banner('ice', 'night', 'diamond'),
    '9500312.jpg': banner('city', 'dusk', 'scroll'),
    '9500313.jpg': banner('forest', 'day', 'book'),
    '9500319.jpg': banner('desert', 'dusk', 'map'),
    '9500321.jpg': banner('meadow', 'day', 'hourglass'),
    '9500323.jpg': banner('sky', 'day', 'medal'),
    '9500325.jpg': banner('city', 'day', 'flag'),
    '9500328.jpg': banner('lava', 'dusk', 'treasure'),
    '9500364.jpg': banner('swamp', 'night', 'orb'),
    '9500333.jpg': poster('sky', 'dusk', 'diamond'),
  },
} satisfies Shelf;
