import type { Hint } from '../../tools/tour/hints.ts';

/** It stands at the left of the city, under the buttons of events. */
const MUSEUM = ['btnActPanel', 'drag imgSummon -300,0', 'wait 1000', 'imgCollection'];
const PRAYER = [...MUSEUM, '祈愿', 'listPray#1'];

export default {
  ways: {
    // the first lattice is empty once its gift has been taken
    bowuguan5: [...PRAYER, 'btnConfirm', 'listPray#1'],
    bowuguan6: [...MUSEUM, 'btnFragmentBag'],
  },
} satisfies Hint;
