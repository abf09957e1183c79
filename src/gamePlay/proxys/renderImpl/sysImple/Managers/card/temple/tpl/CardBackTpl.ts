import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** What the sacrifice of a hero of some star brings. */
export const CardBackTpl = new TplBase('mydb_yingxiongxianji_tbl', {
  id: '索引|d',
  star: '英雄星级|d',
  cost1: '奖励1|s',
  cost2: '奖励2|s',
});
export type CardBackTpl = TplRow<typeof CardBackTpl>;
