import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** The skill of a page, from some sum of its astrals' levels on. */
export const XingguangSkillTpl = new TplBase('mydb_xingpanjineng_tbl', {
  id: '唯一索引|d',
  page: '星座页|d',
  lev: '同页星座总等级|d',
  skill: ['核心星座技能及等级|s', VCus.split2Int('_')],
});
export type XingguangSkillTpl = TplRow<typeof XingguangSkillTpl>;
