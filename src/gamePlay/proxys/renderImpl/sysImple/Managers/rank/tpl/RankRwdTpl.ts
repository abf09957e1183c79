import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What the places of a ranking get, from the one after the row before up to `rank`. */
export const RankRwdTpl = new TplBase(
  'mydb_paihangbangjiangli_tbl',
  {
    type: '排行榜类型|d',
    rank: '排名|d',
    rwd: ['奖励|s', VCus.splitAsItems],
    show: '前端显示|s',
    /** On top of `rwd`, for who has paid `money` during the event. */
    rwd2: ['进阶奖励|s', VCus.splitAsItems],
    money: '充值金额|d',
  },
  { force2Arr: true },
);
export type RankRwdTpl = TplRow<typeof RankRwdTpl>;
