import type { Hint } from '../../tools/tour/hints.ts';

const potions = ['btnCard', 'listPar#1', 'btnPellet'];

export default {
  ways: { yingxiongyangcheng: potions, yangchengdanshiyong: [...potions, 'listItem#1'] },
} satisfies Hint;
