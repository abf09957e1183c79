/*
 * Prepares a tour of the festival windows: the listed events are opened in the player's zone, and
 * `ways` gives for a window the taps that lead to it.
 */
import type { Hint } from '../../tools/tour/hints.ts';
import { openEvent } from '../../world/server/game/activity/index.ts';

const EVENTS = [
  329, 330, 338, 339, 340, 341, 342, 343, 346, 347, 348, 353, 354, 355, 356, 358, 359, 360, 361, 367, 393, 394, 395,
  396, 397, 398, 399, 400, 403, 404,
];

export default {
  prepare(player) {
    for (const id of EVENTS) openEvent(player.zone, id);
  },
  ways: {
    huodongzi9: ['btnGoddess'],
    taqing1: ['btnYuanxiao'],
    huodongzi13: ['btnYuanxiao', '汤圆兑换'],
    fuyin3: ['btnFaction', '结晶兑换'],
    taofazengli: ['btnYuanxiao', '灯谜赠礼'],
    taofazengli1: ['btnYuanxiao', '灯谜赠礼', 'btnPreview'],
    taofazengli2: ['btnYuanxiao', '灯谜赠礼', 'ctn1'],
    zhizhendingzhi: ['btnMostPerfect'],
    zhizhendingzhijiangli: ['btnMostPerfect', 'add'],
    zhuanguitemai: ['btnCounterSale'],
  },
} satisfies Hint;
