/*
 * Gives two tap paths, the second continuing the first.
 */
import type { Hint } from '../../tools/tour/hints.ts';

const dungeons = ['btnTrain', '金币和历练，每天去取一趟'];

export default {
  ways: {
    fuben1: dungeons,
    fuben2: [...dungeons, 'checkAuto', 'btnAuto'],
  },
} satisfies Hint;
