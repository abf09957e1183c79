/*
 * Opens a set of events on the server and gives the tour the steps to their tabs. The ways are
 * built from shared pieces: open the window, drag the strip of tabs, wait, then tap a tab.
 */
import type { Hint } from '../../tools/tour/hints.ts';
import { openEvent } from '../../world/server/game/activity/index.ts';

const WINDOW = ['btnWonderful'];
/**
 * Pulls the strip 600 to the left and waits a second; repeated three times for the tabs at its
 * end.
 */
const FURTHER = ['drag listTab.lHalf#4 -600,0', 'wait 1000'];
const LAST_TABS = [...WINDOW, ...FURTHER, ...FURTHER, ...FURTHER];

export default {
  prepare({ zone }) {
    // Their tabs are there only while the events run. The weekend event is not among them, so its
    // way moves to day 6 instead.
    for (const id of [308, 312, 319, 321, 323, 325, 328, 333, 364]) openEvent(zone, id);
  },
  ways: {
    xuanshangjiangli: [...WINDOW, 'drag listTab -300,0', 'wait 1000', '悬赏大赛', 'btnRwd'],
    zhoumofuli: ['day 6', ...WINDOW, 'drag listTab -200,0', 'wait 1000', '周末福利'],
    huodongzi4: [...WINDOW, ...FURTHER, '征战笔记'],
    huodongzi6: [...LAST_TABS, '公会集结'],
    chongzhi1: [...LAST_TABS, '充值重置'],
  },
} satisfies Hint;
