import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** The leap of a hero from five stars to nine. */
export const BaseStarZSTpl = new TplBase('mydb_cardzhisheng_tbl', {
  id: '主键|d',
  newId: '升星主键|d',
  sign: '英雄标识|d',
  star: '英雄星级|d',
  cost1: '本体英雄消耗|s',
  cost2: '阵营英雄消耗|s',
  srcCost: '消耗材料|s',
  starFixed: '攻血成长提升|s',
  level: '等级上限提升|s',
});
export type BaseStarZSTpl = TplRow<typeof BaseStarZSTpl>;
