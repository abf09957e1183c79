/*
 * Gives the tour, for each key under `ways`, the steps that lead there. Every list begins with the
 * two steps of `TEMPLE`; longer ones are spread from it or from `ROLLBACK`, so a changed entrance
 * is put right in one place.
 */
import type { Hint } from '../../tools/tour/hints.ts';

/** The buttons of events are put away first: they lie over the house. */
const TEMPLE = ['btnActPanel', 'imgPalace'];
const ROLLBACK = [...TEMPLE, '回退', 'imgOpenCard'];

export default {
  ways: {
    yingxiongshendianzi1: TEMPLE,
    shengxingchenggong: [...TEMPLE, 'listCardStar#2', 'btnAuto', 'btnSure', 'btnUpStar', 'wait 3000'],
    yingxiongshendian3: [...TEMPLE, 'btnDetail'],
    yingxiongshendianzi2: [...TEMPLE, '献祭'],
    yingxiongshendian2: [...TEMPLE, '献祭', 'all', 'btnBack'],
    yingxiongshendianzi3: [...TEMPLE, '回退'],
    yingxiongshendianzi4: ROLLBACK,
    chushoutishi: [...ROLLBACK, 'listCard#1', 'btnSure', 'btnRecover'],
    yingxiongshendianzizhuanyi: [...TEMPLE, '转移'],
    wangzuo2: [...TEMPLE, '转移', 'btnOrigin'],
  },
} satisfies Hint;
