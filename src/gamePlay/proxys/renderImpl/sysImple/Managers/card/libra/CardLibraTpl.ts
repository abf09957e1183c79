/*
 * Declares the table of heroes in the library and the lookup of its rows.
 */
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A kind of hero, as the library shows it. */
export const CardLibraTpl = new TplBase('mydb_HeroMap_tbl', {
  sign: '英雄标识|d',
  name: '英雄名称|s',
  id: '英雄id|d',
  star: '展示星级id|d',
  lev: '展示等级|d',
  grade: '展示阶数|d',
  camp: '所属阵营|d',
  desc: '人物志|s',
  yb: '奖励元宝|d',
  group: '分组|d',
  tx: '稀有度|d',
  order: '排列顺序|d',
  icon: ['展示资源|d', VCus.addPngExt],
});
export type CardLibraTpl = TplRow<typeof CardLibraTpl>;

/**
 * The key is the hero's sign, not a card's id. Callers must be ready for undefined.
 */
export const libraRowOf = (sign: number) => CardLibraTpl.peek(sign);
