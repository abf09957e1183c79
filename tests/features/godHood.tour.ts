/*
 * Gives six ways their steps, which all begin with the same tip, once prepare has called
 * lendToFirst for the first hero's MagicCrystal.
 */
import type { Hint } from '../../tools/tour/hints.ts';
import { lendToFirst } from './recast.ts';

const tip = ['btnCard', 'listPar#2', 'boxGodHood'];

export default {
  prepare: (player) => lendToFirst(player, 'MagicCrystal', Boolean),
  ways: {
    shenge1: tip,
    shengechuandai: [...tip, 'btnChange'],
    shengeshengji: [...tip, 'btnUpLevel'],
    shengegaizao: [...tip, 'btnRemould'],
    shengeshengjie: [...tip, 'btnUpClass'],
    shengeshengjie1: [...tip, 'btnUpClass', 'imgCost'],
  },
} satisfies Hint;
