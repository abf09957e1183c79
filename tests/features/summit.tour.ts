import type { Hint } from '../../tools/tour/hints.ts';
import { EPIC } from './ladder.tour.ts';

const hall = [...EPIC, '最强的几支队伍在此相见'];
const records = [...hall, 'btnRecord', '大神风采'];
/** One of his own heroes makes room for a lent one. */
const skills = [...hall, 'btnFormat', 'listCard#10', 'listCard#1', 'btnSave'];

export default {
  ways: {
    dianfengliansaidating: hall,
    dianfengliansaiduizhen: [...hall, 'btnMoni'],
    dianfengliansaihero: [...hall, 'btnLimit'],
    dianfengzhizhanskillchose: skills,
    dianfengzhizhanzhanbao: records,
    dianfengliansaijianbao: [...records, 'listReport.btnLook'],
  },
} satisfies Hint;
