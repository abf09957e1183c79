import type { Hint } from '../../tools/tour/hints.ts';
import { recast } from './recast.ts';

/** They have a skin, whose item is in the veteran's bag. */
const SIGNS = [2202, 2303, 2101];
const skins = ['btnCard', 'listPar#4', 'btnFashion'];

export default {
  prepare: (player) => void recast(player, 2, SIGNS),
  ways: { yingxiongpifu: skins, shizhuangshengji: [...skins, 'btnright', 'btnget', '确 定', 'btnUpgrade'] },
} satisfies Hint;
