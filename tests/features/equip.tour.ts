/*
 * Maps names to lists of steps for a tour: ways spell out the taps, waits and drags, mostly by
 * extending a few shared beginnings, and avoid lists controls under such names.
 */
import type { Hint } from '../../tools/tour/hints.ts';

const page = ['btnCard', 'wait 700', 'listPar#1', 'btnEquip'];
/**
 * Spreading copies the steps, so zhuangbei4 comes to btnCard, wait 700, listPar#1, btnEquip,
 * EquipBox0, btnChange. A step changed in page changes every way built on it.
 */
const tip = [...page, 'EquipBox0'];
const glory = [...page, '荣耀装备', 'listLeft#1'];

export default {
  ways: {
    zhuangbei3: ['drag imgSummon 300,0', 'wait 1000', 'imgCombine', '鞋子', 'btnAll'],
    zhuangbei1: page,
    zhuangbei5: tip,
    zhuangbei4: [...tip, 'btnChange'],
    zhuangbei6: [...tip, 'btnInter'],
    zhuangbei8: [...tip, 'btnInter', 'btnUp', 'btnClose', 'btnInherit', 'btnSelectInherit'],
    rongyao: [...glory, 'btnTabStrengthen', 'btnPreview'],
    rongyao1: [...page, 'btnMaster'],
    rongyao2: [...glory, 'btnTabStrengthen'],
    rongyao3: [...glory, 'btnTabInscription'],
    rongyao5: [...glory, 'btnTabUpgrade'],
    rongyao6: [...glory, 'btnInherit', 'btnSelectInherit'],
    rongyao7: ['btnBag', '特殊', 'wait 700', '260', 'btnUse'],
  },
  // the ways lead through the slots of a hero that is dressed
  avoid: {
    zhuangbei1: ['btnDropAll', 'btnGrolyDrop'],
    zhuangbei4: ['drop'],
    zhuangbei5: ['btnOff'],
    rongyao4: ['btnDrop'],
    rongyao9: ['btnResolve'],
  },
} satisfies Hint;
