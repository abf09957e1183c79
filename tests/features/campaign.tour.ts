import type { Hint } from '../../tools/tour/hints.ts';

export default {
  ways: { zhandou1: ['btnAutoHuting'], zhandou: ['btnAutoHuting', 'wait 2000', 'btnChlg', 'btnSave'] },
} satisfies Hint;
