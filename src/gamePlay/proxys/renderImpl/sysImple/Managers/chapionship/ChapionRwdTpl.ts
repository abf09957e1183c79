import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

const columns = {
  id: 'id|d',
  rank: '顺序|d',
  rwd: ['奖励内容|s', VCus.splitAsItems],
  desc: '奖励描述|s',
  index: '排名|d',
} as const;

/** What the places from `id` to `index` get when a server's championship ends. */
export const ChapionRwdTpl = new TplBase('mydb_guanjunsaijiangli_tbl', columns);
export type ChapionRwdTpl = TplRow<typeof ChapionRwdTpl>;

/** The same for the championship across the servers. */
export const CsChapionRwdTpl = new TplBase('mydb_kuafuguanjunsaijiangli_tbl', columns);
