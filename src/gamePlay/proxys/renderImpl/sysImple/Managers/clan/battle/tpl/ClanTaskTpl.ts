import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A task of the war's season. */
export const ClanTaskTpl = new TplBase('mydb_gonghuimubiao_tbl', {
  /** Also its bit among the claimed ones. */
  index: 'Index|d',
  /** The name of what it counts. */
  type: '目标类型|s',
  cnt4Cpl: '完成次数|d',
  name: '目标名称|s',
  rwd: ['奖励|s', VCus.splitAsItems],
});
export type ClanTaskTpl = TplRow<typeof ClanTaskTpl>;
