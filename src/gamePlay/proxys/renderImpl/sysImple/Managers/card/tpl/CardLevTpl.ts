import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A level of heroes: what it takes to reach it from the one before, and from the first. */
export const CardLevTpl = new TplBase('mydb_yingxiongshengji_tbl', {
  id: '英雄等级|d',
  insqua: '升级所需阶数|d',
  star: '升级所需星级|d',
  cost: ['升级消耗资源|s', VCus.cusCompAttr('cost2', 'costDic')],
  task: '是否挂接任务|d',
  tCost: ['消耗总计|s', VCus.cusCompAttr('totalCost', 'cost1Dic')],
});
export type CardLevTpl = TplRow<typeof CardLevTpl>;
