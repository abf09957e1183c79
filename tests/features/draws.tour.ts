/*
 * Opens a set of events in the player's zone and lists, page by page, the taps that lead there.
 * prepare works on the server's state in a fixed order: the events are opened first, then the run
 * of DRAGON is looked up, its progress changed, and the player told of it.
 */
import type { Hint } from '../../tools/tour/hints.ts';
import { openEvent, progressOf, runOf, tellEvent } from '../../world/server/game/activity/index.ts';

const DRAGON = 344;
const EVENTS = [302, 314, 320, 326, 327, DRAGON, 349, 350, 351, 352, 376, 382, 384];

export default {
  prepare(player) {
    for (const id of EVENTS) openEvent(player.zone, id);
    // The loop above has opened DRAGON, which is what the `!` relies on.
    const run = runOf(player.zone, DRAGON)!;
    progressOf(player, run).recharged = 9800;
    tellEvent(player, run);
  },
  ways: {
    qunxing1: ['btnStarryPavilion'],
    shijiebosszixuanjiangli: ['btnStarryPavilion', 'imgItem'],
    julong: ['btnTreasure'],
    jilu: ['btnTreasure', 'btnLog'],
    zhenfa6: ['btnHuntProreietary'],
    huodongzi15: ['btnWishHouse'],
    fanpaihuodong1: ['btnOptionFanPai'],
    fanpaihuodong2: ['btnOptionFanPai', 'boxBigPrize'],
    fanpantishi: ['btnOptionFanPai', 'boxBigPrize', 'lisgRwd.listItem', 'btnSure', 'wait 3000', 'img0'],
    dianjiang: ['btnOptionSummon'],
    dianjiang3: ['btnOptionSummon', 'btnSelect2'],
    taqing2: ['btnOptionSummon', '召唤战令'],
    taqing3: ['btnOptionSummon', 'drag listTab -300,0', '战力比拼'],
    taqing4: ['btnOptionSummon', '英雄祝福'],
  },
} satisfies Hint;
