import type { Hint } from '../../tools/tour/hints.ts';

const CRYSTAL = ['imgLevCrystal', '共鸣'];
const BLESSING = ['imgLevCrystal', '祝福'];

export default {
  ways: {
    wangzuo1: CRYSTAL,
    wangzuo3: [...CRYSTAL, 'listSlot#0'],
    wangzuo4: [...CRYSTAL, 'listSlot#4'],
    wangzuo5: [...CRYSTAL, 'btnStone'],
    wangzuo6: [...CRYSTAL, 'listSlot#5', 'listCard#0', 'btnConfirm'],
    kaiqitishi: [...CRYSTAL, 'btnAddSlot'],
    zhufu1: BLESSING,
    yinglingdian: ['imgLevCrystal', '英灵殿'],
    yinglingdian1: ['imgLevCrystal', '英灵殿', 'listCard#0'],
  },
} satisfies Hint;
