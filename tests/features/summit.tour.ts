import type { Hint } from '../../tools/tour/hints.ts';
import { EPIC } from './ladder.tour.ts';

const hall = [...EPIC, '最强的几支队伍在此相见'];
const records = [...hall, 'btnRecord', '大神风采'];
/** Three of his own heroes make room for lent ones; of four of those, at least one isn't like one who stays. */
const skills = [
  ...hall,
  'btnFormat',
  ...Array(3).fill('boxDragProxy'),
  'listCard#1',
  'listCard#2',
  'listCard#3',
  'listCard#4',
  'btnSave',
];

export default {
  ways: {
    dianfengliansaidating: hall,
    dianfengliansaiduizhen: [...hall, 'btnMoni'],
    dianfengliansaihero: [...hall, 'btnLimit'],
    dianfengzhizhanskillchose: skills,
    dianfengzhizhanskill: [...skills, 'listSkill.btnChoose'],
    dianfengzhizhanzhanbao: records,
    dianfengliansaijianbao: [...records, 'listReport.btnLook'],
  },
} satisfies Hint;
