import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A grade of heroes: what it takes to advance to it, and what it does for their attributes. */
export const CardQuaTpl = new TplBase('mydb_yingxiongjinjie_tbl', {
  grade: '英雄阶数|d',
  level: '进阶所需等级|d',
  star: '进阶所需星数|d',
  costWealth: ['进阶消耗资源|s', VCus.cusCompAttr('cost', 'costDic')],
  costItem: ['进阶消耗道具|s', VCus.cusCompAttr('cost1', 'cost1Dic')],
  per: ['进阶系数|s', VCus.cusCompAttr('perAttr', 'perDic')],
  attr: ['固定属性|s', VCus.cusCompAttr('attrArr', 'attrDic')],
  costWealth1: ['消耗资源总计|s', VCus.cusCompAttr('totalCostWealth', 'totalWealthDic')],
  costItem1: ['消耗道具总计|s', VCus.cusCompAttr('totalCostItem', 'totalItemDic')],
});
export type CardQuaTpl = TplRow<typeof CardQuaTpl>;
