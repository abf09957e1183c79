import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What the places from `id` to `index` get when a championship ends. Both championships' tables read alike. */
export const ChapionRwdTpl = new TplBase({
  id: 'id|d',
  rank: '顺序|d',
  rwd: ['奖励内容|s', VCus.splitAsItems],
  desc: '奖励描述|s',
  index: '排名|d',
});
export type ChapionRwdTpl = TplRow<typeof ChapionRwdTpl>;

export type PrizeTable = 'mydb_guanjunsaijiangli_tbl' | 'mydb_kuafuguanjunsaijiangli_tbl';
