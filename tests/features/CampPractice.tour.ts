import type { Hint } from '../../tools/tour/hints.ts';
import { TRIALS } from './EndlessPractice.tour.ts';

const trial = [...TRIALS, 'btnCamp'];
/** Only heroes of its camp may come, so the line-up is empty at first. */
const fighting = [...trial, 'btnCha', 'btnAuto', 'btnSave', 'listBuff.btnChoose', 'wait 1000'];

export default {
  ways: {
    fubenshilian7: trial,
    fubenshilian8: [...trial, 'btnNotice'],
    fubenshilian9: fighting,
    fubenshilian10: [...trial, 'btnRwd'],
    fubenshilian11: [...fighting, 'btnExit', 'btnConfirm'],
    zidongzhandou: [...trial, 'btnAuto', 'btnAuto', 'btnSave'],
  },
} satisfies Hint;
