/*
 * Gives the taps that open each window of the mines. Longer ways are built from shorter ones, so a
 * changed step carries over to those behind it.
 */
import type { Hint } from '../../tools/tour/hints.ts';

const groups = ['day 6', 'btnCross', '占一条矿脉，守住它'];
const mines = [...groups, '东城矿区'];
/**
 * The dot joins a list and a control in its row.
 */
const own = [...mines, '我的矿', 'listVacant.oper'];
const book = [...mines, '战书'];

export default {
  ways: {
    longmai: groups,
    longmai1: mines,
    longmai2: [...mines, 'btnSearch'],
    longmai3: [...mines, '战报'],
    longmai4: [...mines, 'box0'],
    longmai5: [...own, 'btnHeroBuff', 'listBuff.add1'],
    longmai6: book,
    longmai7: [...book, 'btnAct'],
    longmai8: [...own, 'btnItemBuff'],
    longmai9: [...book, 'btnTask'],
    longmai10: [...mines, '开拓者'],
    longmai11: [...mines, 'labFightStage'],
    longmai12: [...mines, 'box0', 'btnLookFmt'],
  },
} satisfies Hint;
