/*
 * Tells the tour how to reach the screens of the events. First prepare opens the events in the
 * player's zone, then each entry in ways names a screen and lists the steps to it in order, by
 * button name or by label. A step may also be a wait, as for the match.
 */
import type { Hint } from '../../tools/tour/hints.ts';
import { openEvent } from '../../world/server/game/activity/index.ts';

/**
 * Of these, 322 and 329 are also played in bosses.test.ts.
 */
const EVENTS = [316, 322, 324, 329, 331, 332, 336, 357, 368, 369, 373];

export default {
  prepare(player) {
    for (const id of EVENTS) openEvent(player.zone, id);
  },
  ways: {
    tiaozhan: ['btnChlgBook'],
    tiaozhan1: ['btnChlgBook', 'btnRecord'],
    tiaozhan3: ['btnChlgBook', 'imgSkill'],
    chuanzhangjianglin: ['btnCaptain'],
    shijiebosszhu: ['btnWorldBoss'],
    shijiebosszadanpaihang: ['btnWorldBoss', '砸蛋排行', 'btnJiangli'],
    maoxianzi7: ['btnAdventure'],
    maoxianzi1: ['btnAdventure', 'img5'],
    maoxianzi2: ['btnAdventure', 'img3'],
    maoxianzi3: ['btnAdventure', 'btnRwd'],
    maoxianzi4: ['btnAdventure', 'img8'],
    maoxianzi5: ['btnAdventure', 'btnStoreEvent'],
    maoxianrenwu: ['btnAdventure', 'btnTask'],
    qimiaomaoxianpaihang: ['btnAdventure', 'btnRank'],
    qimiaomaoxianpaihangjiangli: ['btnAdventure', 'btnRank', 'btnJiangli'],
    huodongzi10: ['btnGrainRain', '讨伐'],
    huodongzi11: ['btnGrainRain', '讨伐', 'btnReport'],
    zhanbujingsai: ['btnLimitRank'],
    fuyin: ['btnFaction'],
    fuyin1: ['btnFaction', 'btnMatch', 'wait 4500'],
  },
} satisfies Hint;
