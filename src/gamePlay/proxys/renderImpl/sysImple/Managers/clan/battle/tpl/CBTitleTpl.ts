import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A title that a country can grant. */
export const CBTitleTpl = new TplBase('mydb_fenghao_tbl', {
  titleType: '封号类型|d',
  titleName: '封号名称|s',
  icon: ['封号图片|s', VCus.addPngExt],
  /** That of the country's capital. */
  cityType: '城池类型|d',
  /** Its seats; with 0 all members hold it. */
  titleNum: '封号数量|d',
  /** What its holder gets more of the idle rewards, in ten-thousandths. */
  extraGold: '时长累计金币加成|d',
  extraExp: '时长累计英雄经验加成|d',
});
export type CBTitleTpl = TplRow<typeof CBTitleTpl>;
