import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A milestone of a ranking. Once anybody has reached it, everybody on his server may claim its reward. */
export const RankAchTpl = new TplBase('mydb_paihangbangchengjiu_tbl', {
  id: '索引|d',
  rankType: '排行榜类型|d',
  desc: '成就描述|s',
  cond: '达成条件|d',
  reward: ['达成奖励|s', VCus.splitAsItems],
});
export type RankAchTpl = TplRow<typeof RankAchTpl>;
