/*
 * Leads the tour to the training window and, one tap further, to its break-through.
 */
import type { Hint } from '../../tools/tour/hints.ts';

export default {
  ways: { xunlian: ['btnCard', 'listPar#2', 'btnTrain'], xunlian1: ['btnCard', 'listPar#2', 'btnTrain', 'btnBreak'] },
} satisfies Hint;
