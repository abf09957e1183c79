/*
 * Opens the merge events in the zone and lists the taps to their pages; the last tabs have to be
 * dragged into sight before they can be tapped.
 */
import type { Hint } from '../../tools/tour/hints.ts';
import { openEvent } from '../../world/server/game/activity/index.ts';

const WINDOW = ['btnMergeActivity'];
const LAST_TABS = [...WINDOW, 'drag listTab -300,0', 'wait 1000'];

export default {
  prepare({ zone }) {
    for (const id of [387, 388, 389, 390, 391, 392]) openEvent(zone, id);
  },
  ways: {
    hefujiangli: WINDOW,
    hefuqiandao: [...WINDOW, '合服签到'],
    hefuhuikui: [...LAST_TABS, '合服累充'],
    hefumubiao: [...LAST_TABS, '合服积分'],
    hefumubiao1: [...LAST_TABS, '合服积分', 'btnRwd'],
  },
} satisfies Hint;
