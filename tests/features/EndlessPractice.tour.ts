import type { Hint } from '../../tools/tour/hints.ts';

/** The hall of both trials, with the endless one in front. */
export const TRIALS = ['btnTrain', '能走多远，就拿多少'];
const blessings = [...TRIALS, 'btnCha', 'btnSave'];

export default {
  ways: {
    fubenshilian: TRIALS,
    fubenshilian5: blessings,
    fubenshilian1: [...blessings, 'listBuff.btnChoose', 'wait 3000'],
  },
} satisfies Hint;
