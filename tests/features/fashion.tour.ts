import type { Hint } from '../../tools/tour/hints.ts';

const skins = ['btnCard', 'listPar#6', 'btnFashion'];

export default {
  ways: { yingxiongpifu: skins, shizhuangshengji: [...skins, 'btnright', 'btnget', '确 定', 'btnUpgrade'] },
} satisfies Hint;
