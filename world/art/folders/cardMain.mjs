// The page of one hero.
import { solid } from '../icons/things.mjs';
import { golden } from '../interface/lettering.mjs';
import { skin } from '../interface/skin.mjs';
import { entranceWith } from '../interface/ways.mjs';
import { act } from './parts.mjs';

const way = (sign, colour) => () => skin(96, 96, null, entranceWith(solid(sign, colour, { x: 50, y: 54, size: 80, depth: 4, line: 3 })));

export default {
  'ui/peiyang': {
    'go-potion': way('round-potion', '#f0708c'),
    'go-rebirth': way('cycle', '#6fdca0'),
    'go-rollback': way('anticlockwise-rotation', '#7cc4ff'),
    'round-share': act('share'),
    img_max: () => golden('已满级', 48),
  },
};
