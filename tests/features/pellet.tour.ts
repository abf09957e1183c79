/*
 * Leads to the potions by three shared taps, and to one of them by a fourth.
 */
import type { Hint } from '../../tools/tour/hints.ts';

const potions = ['btnCard', 'listPar#2', 'btnPellet'];

export default {
  ways: { yingxiongyangcheng: potions, yangchengdanshiyong: [...potions, 'listItem#2'] },
} satisfies Hint;
