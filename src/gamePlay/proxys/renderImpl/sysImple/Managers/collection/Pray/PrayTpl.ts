/*
 * Binds the columns of the tribute table to typed fields and derives the row type from them.
 */
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A tribute. */
export const PrayTpl = new TplBase('mydb_Gongpin_tbl', {
  id: '编号|d',
  name: '贡品名称|s',
  quality: '品质|d',
  /** In seconds. */
  time: '供奉时间|d',
  reward: '供奉奖励|s',
  itemId: '道具id|d',
});
export type PrayTpl = TplRow<typeof PrayTpl>;
