import type { Hint } from '../../tools/tour/hints.ts';

export default {
  ways: { zhandou1: ['btnAutoHuting'] },
} satisfies Hint;
