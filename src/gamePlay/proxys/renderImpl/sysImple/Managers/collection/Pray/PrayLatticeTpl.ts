import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A level of the prayer. */
export const PrayLatticeTpl = new TplBase('mydb_CangpinQiyuan_tbl', {
  lev: '祈愿等级|d',
  needNum: '需要藏品数量|d',
  prayNum: '祈愿次数|d',
  /** How many lattices can be used. */
  pos: '解锁格子|d',
  /** By how much prayers are shorter, in ten-thousandths. */
  time: '缩短时间|d',
  needStar: '藏品总星级|d',
});
export type PrayLatticeTpl = TplRow<typeof PrayLatticeTpl>;
