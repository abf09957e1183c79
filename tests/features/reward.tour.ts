/*
 * Gives the tour the taps, drags and waits that lead to windows of the reward tracks.
 */
import type { Hint } from '../../tools/tour/hints.ts';

export default {
  ways: {
    zhanling1: ['btnReward', 'btnAct'],
    zhanling2: ['drag imgLevCrystal -500,0', 'wait 1000', 'imgEpic', 'listEpic.imgBgLeft', 'btnReward'],
    zixuanlibao1: ['btnReward', '自选', 'btnChange'],
  },
} satisfies Hint;
