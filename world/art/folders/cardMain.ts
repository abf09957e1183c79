// The page of one hero.
import type { Shelf } from '../drawing.ts';
import { golden } from '../interface/lettering.ts';
import { act, way } from './parts.ts';

export default {
  'ui/peiyang': {
    'go-potion': way('round-potion', '#f0708c'),
    'go-rebirth': way('cycle', '#6fdca0'),
    'go-rollback': way('anticlockwise-rotation', '#7cc4ff'),
    'round-share': act('share'),
    // Unlike its neighbours this calls the lettering directly, so it needs the arrow to put the
    // drawing off until it is asked for.
    img_max: () => golden('已满级', 48),
  },
} satisfies Shelf;
