// The heads of the limited shop and of the material store, one a tab.
import type { Shelf } from '../drawing.ts';
import { banner } from './activity.ts';

const HEIGHT = 190;

export default {
  'ui/xiangou': {
    'img_xiangou1.jpg': banner('city', 'dusk', 'lantern', HEIGHT),
    'img_xiangou2.jpg': banner('meadow', 'day', 'chest', HEIGHT),
    'img_xiangou3.jpg': banner('sky', 'night', 'seal', HEIGHT),
  },
  'ui/cailiao': {
    'img_cailiao1.jpg': banner('meadow', 'dusk', 'potion', HEIGHT),
    'img_cailiao2.jpg': banner('city', 'day', 'sword', HEIGHT),
    'img_cailiao3.jpg': banner('sky', 'dusk', 'scroll', HEIGHT),
  },
} satisfies Shelf;
