import type { Hint } from '../../tools/tour/hints.ts';
import { TOWERS } from './practice.tour.ts';

/** That of water, which is open on Wednesdays. */
const tower = ['day 3', ...TOWERS, 'box0'];
const floor = [...tower, 'listTower.btnCha'];

export default {
  ways: {
    shilianzhita6: tower,
    shilianzhita1: floor,
    // a beginner alone has no chance up there
    jiesuan1: [...floor, 'btnWipe', 'item1', 'listCard#12', 'btnSave', 'wait 3000', 'btnSkip'],
  },
} satisfies Hint;
