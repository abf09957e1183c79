/*
 * Gives the tour two ways, the second being the first plus one button.
 */
import type { Hint } from '../../tools/tour/hints.ts';

const BEASTS = ['imgLevCrystal', '圣兽'];

export default {
  ways: { shengshou: BEASTS, shengshou1: [...BEASTS, 'btnPrevGrade'] },
} satisfies Hint;
