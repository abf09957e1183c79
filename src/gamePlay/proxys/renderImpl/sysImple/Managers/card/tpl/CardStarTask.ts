import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** One of the tasks through which some stars lead to the next. */
export const CardStarTask = new TplBase('mydb_shengxingrenwu_tbl', {
  id: '任务ID|d',
  itemCost1: '道具目标1|s',
  itemCost2: '道具目标2|s',
  cardCost1: '本体英雄目标|s',
  cardCost2: '阵营英雄目标|s',
  levMax: '英雄等级上限|s',
  desc: '升星任务说明|s',
  rwd1: '奖励1|s',
  rwd2: '奖励2|s',
  lev: '共鸣需求等级提升|d',
  per: ['任务系数|s', VCus.cusCompAttr('perAttr', 'perDic')],
});
export type CardStarTask = TplRow<typeof CardStarTask>;
