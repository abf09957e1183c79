import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A slot of a page of the star chart. */
export const XingpanyeTpl = new TplBase('mydb_xingpanye_tbl', {
  id: '唯一索引|d',
  page: '星盘页|d',
  sort: '内部排序|d',
  /** Its picture while it is locked, empty and filled. */
  icon: ['星盘上锁图标|d', VCus.addPngExt],
  icon1: ['星盘加号图标|d', VCus.addPngExt],
  icon2: ['星盘高亮图标|d', VCus.addPngExt],
  /** It is open from the start. */
  lock: '槽位是否默认解锁|d',
  type: '槽位属性|d',
  cardTx: '解锁槽位所需5星英雄梯度|d',
  cardCnt: '所需英雄数量|d',
  cost: ['解锁槽位所需道具及其数量|s', VCus.splitAsItems],
  desc: '解锁文本|s',
});
export type XingpanyeTpl = TplRow<typeof XingpanyeTpl>;
