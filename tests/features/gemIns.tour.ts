/*
 * Maps five way names to lists of steps, four of which extend the shared path by one step.
 */
import type { Hint } from '../../tools/tour/hints.ts';

const DUNGEON = ['btnCard', 'listPar#1', '宝石', 'btnGem'];

export default {
  ways: {
    guanfuxuanshang: DUNGEON,
    guanfuxuanshang1: [...DUNGEON, 'listStar#1'],
    guanfuxuanshang2: [...DUNGEON, 'btnSweep'],
    guanfuxuanshang3: [...DUNGEON, 'imgStage'],
    guanfuxuanshang4: [...DUNGEON, 'box4'],
  },
} satisfies Hint;
