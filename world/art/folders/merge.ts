// The posters and banners of the events of a merge.
import type { Shelf } from '../drawing.ts';
import { banner, poster } from './activity.ts';

export default {
  icon: {
    '9500387.jpg': poster('city', 'night', 'gift'),
    '9500388.jpg': banner('city', 'dusk', 'lantern'),
    '9500389.jpg': banner('meadow', 'dusk', 'scroll'),
    '9500390.jpg': banner('desert', 'day', 'bag'),
    '9500391.jpg': poster('sky', 'night', 'medal'),
    '9500392.jpg': poster('ice', 'dusk', 'chest'),
  },
} satisfies Shelf;
