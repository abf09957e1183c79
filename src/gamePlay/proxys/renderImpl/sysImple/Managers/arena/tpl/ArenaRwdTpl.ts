import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A chest for so many fights in a season. */
export const ArenaRwdTpl = new TplBase('mydb_jingjichangbaoxiang_tbl', {
  id: '编号|d',
  /** An `ArenaBoxType`. */
  type: '类型|d',
  rwd: ['奖励|s', VCus.splitAsItems],
  resID: '宝箱图标|s',
  cnt: '次数|d',
});
export type ArenaRwdTpl = TplRow<typeof ArenaRwdTpl>;
