/*
 * Lists, for pages of the card library, the taps that lead to each from the main screen; the
 * longer ways grow out of LIBRARY, so a change to it moves every way here.
 */
import type { Hint } from '../../tools/tour/hints.ts';

const LIBRARY = ['btnCard', 'btnLib'];
const PREVIEW = [...LIBRARY, 'cards'];
const BONDS = [...LIBRARY, 'suming'];
const HOT = [...LIBRARY, 'btnHot'];

export default {
  ways: {
    tujian: LIBRARY,
    yingxiongxinxi3: PREVIEW,
    tujian1: [...PREVIEW, 'btnLegend'],
    yingxiongxinxi1: [...PREVIEW, 'btnComment'],
    suming: BONDS,
    suming1: [...BONDS, 'btnFilter'],
    suming2: [...PREVIEW, 'suming'],
    suming3: [...BONDS, 'btndetail'],
    shuxing3: [...BONDS, 'btnAddition'],
    redu2: HOT,
    redu3: [...HOT, '阵容热度'],
    zhaohuan1: [...HOT, '推荐阵容'],
    yingxiongguanchazhu: [...HOT, '推荐阵容', 'listCard'],
  },
} satisfies Hint;
