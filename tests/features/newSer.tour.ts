/*
 * Opens seven activities in the zone before a tour, then gives for each of five pages the taps
 * that lead to it, in order.
 */
import type { Hint } from '../../tools/tour/hints.ts';
import { openEvent } from '../../world/server/game/activity/index.ts';

export default {
  prepare({ zone }) {
    for (const id of [300, 301, 303, 304, 305, 306, 307]) openEvent(zone, id);
  },
  ways: {
    panshengjihua: ['btnNewSer', '攀升计划'],
    kaifuhuodongzi3: ['btnNewSer', '新服竞赛'],
    kaifuhuodongzi6: ['btnNewSer', '首领试炼', 'btnRwd'],
    paihang4: ['btnNewSer', '首领试炼', 'btnRank'],
    paihang5: ['btnNewSer', '首领试炼', 'btnRank', 'btnJiangli'],
  },
} satisfies Hint;
