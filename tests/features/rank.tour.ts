/*
 * Gives the taps that lead to a ranking and to its rewards.
 */
import type { Hint } from '../../tools/tour/hints.ts';

const RANKING = ['btnRank', 'listRank'];

export default {
  ways: {
    paihang: RANKING,
    paihangjiangli: [...RANKING, 'btnReward'],
    paihangjiangli1: [...RANKING, 'btnReward', 'listRwd.scaBtnLook'],
  },
} satisfies Hint;
