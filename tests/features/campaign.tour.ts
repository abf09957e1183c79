import type { Hint } from '../../tools/tour/hints.ts';

export default {
  ways: {
    zhandou1: ['btnAutoHuting'],
    zhandou8: ['btnAutoHuting', 'wait 2000', 'imgTreasure'],
    zhandou: ['btnAutoHuting', 'wait 2000', 'btnChlg', 'btnSave'],
  },
} satisfies Hint;
