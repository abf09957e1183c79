// The summoning altar, and the hall of wishes behind it.
import type { Shelf } from '../drawing.ts';
import { put, whole } from '../interface/compose.ts';
import { line } from '../interface/paint.ts';
import { skin } from '../interface/skin.ts';
import { battlefield, building } from '../places/places.ts';
import { mark, way } from './parts.ts';

export default {
  'ui/zhaohuan': {
    'isles.jpg': () => whole(battlefield({ region: 'sky', time: 'night', seed: 5 })),
    altar: () => skin(525, 615, null, put(whole(building('summon')), { w: 525, h: 615 })),
    // how far the points have come, around their button
    ring: () => skin(100, 100, null, line('M50 4A46 46 0 1 1 49.99 4Z', '#7fe6ff', 6)),
    bulk: mark('stack', '#ffd65c', 36),
  },
  'ui/xianzhi': {
    'go-star': way('falling-star', '#ffd65c'),
    unknown: mark('hood', '#5a649c', 220),
  },
} satisfies Shelf;
