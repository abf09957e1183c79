import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** Those who meet in a season: all from a level on, up to that of the next group. */
export const DuanCompetitionGroupTpl = new TplBase('mydb_duanweifenzu_tbl', {
  groupId: '分组ID|d',
  groupName: '分组名称|s',
  groupLev: '分组等级|d',
  /** How many camps it bans. */
  campNum: '禁限阵营数量|d',
  rankType: '排行榜类型|d',
  groupRes: ['分组图片|s', VCus.addPngExt],
});
export type DuanCompetitionGroupTpl = TplRow<typeof DuanCompetitionGroupTpl>;
