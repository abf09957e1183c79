import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What a band of places gets, by the `ArenaType`. */
export const ArenaTpl = new TplBase(
  'mydb_jingjichangjiangli_tbl',
  {
    type: '竞技场类型|d',
    /** The last place of the band. */
    id: '名次|d',
    rwd4Daily: ['每日奖励|s', VCus.splitAsItems],
    rwd4Version: ['赛季奖励|s', VCus.splitAsItems],
    rwd4Suc: '挑战成功奖励|s',
    rwd4Lose: '挑战失败奖励|s',
  },
  { force2Arr: true },
);
export type ArenaTpl = TplRow<typeof ArenaTpl>;
