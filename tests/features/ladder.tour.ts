import type { Hint } from '../../tools/tour/hints.ts';

/** To the hub's second list, whose gate stands at the right of the city. */
export const EPIC = ['drag imgLevCrystal -500,0', 'wait 1000', 'imgEpic'];

const ladder = [...EPIC, '一级一级，爬到天上去'];

export default {
  ways: {
    kuafujingji: ladder,
    kuafujingji2: [...ladder, 'btnReport', '大神战报'],
    kuafujingji3: [...ladder, 'btnReport', '大神战报', 'listReport.btnLook'],
    kuafujingji4: [...ladder, 'btnRank'],
    kuafujingji5: [...ladder, 'box0'],
  },
} satisfies Hint;
