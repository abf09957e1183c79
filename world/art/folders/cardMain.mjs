// The page of one hero.
import { golden } from '../interface/lettering.mjs';
import { act, way } from './parts.mjs';

export default {
  'ui/peiyang': {
    'go-potion': way('round-potion', '#f0708c'),
    'go-rebirth': way('cycle', '#6fdca0'),
    'go-rollback': way('anticlockwise-rotation', '#7cc4ff'),
    'round-share': act('share'),
    // Wrapped in an arrow, so that the words are drawn only when asked for.
    img_max: () => golden('已满级', 48),
  },
};
