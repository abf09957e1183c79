/*
 * Names, for each talent and grimoire screen, the taps that lead there; longer ways spread shorter
 * ones, so a change to TAB alters all of them.
 */
import type { Hint } from '../../tools/tour/hints.ts';

const TAB = ['btnCard', 'listPar#2', 'btnTalent'];
const LEARNED = [...TAB, 'btnStudy', 'listTalent#2'];
const BOOK = [...TAB, '魔典', 'boxGrimoires0'];

export default {
  ways: {
    tianfu0: TAB,
    tianfu1: [...TAB, 'EquipBox1'],
    tianfu3: [...TAB, 'btnStudy'],
    tianfu4: [...LEARNED, 'btnUpStar'],
    tianfu5: [...LEARNED, 'btnUpLevel'],
    tianfu6: LEARNED,
    tianfu7: [...TAB, 'EquipBox0'],
    modianxiangqing: BOOK,
    modianchuandai: [...BOOK, 'btnChange'],
    modianshengji: [...BOOK, 'btnUpLevel'],
    modianshengji1: [...BOOK, 'btnUpLevel', 'boxCopies'],
    modianchongzhi: [...BOOK, 'btnReset'],
  },
} satisfies Hint;
