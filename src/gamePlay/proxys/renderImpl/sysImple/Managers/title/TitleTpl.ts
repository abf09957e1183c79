/*
 * Declares the columns of the title table and how each is read; the row type is derived from them,
 * so both change together.
 */
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A title that players can wear. */
export const TitleTpl = new TplBase('mydb_title_tbl', {
  id: '称号ID|d',
  name: '称号名称|s',
  order: '称号排序|d',
  titleRes: ['称号图片|d', VCus.addPngExt],
  eff: '称号特效|d',
  attr: '称号属性|s',
  desc: '称号说明|s',
  appendDesc: '附加说明|s',
  gameActionID: '行为ID|d',
  rankType: '排行榜称号类型|d',
  showB4Av: '获得前显示|d',
  dontInList: '是否屏蔽显示|d',
  openDay: '活动时间|d',
  goldAddition: '时长累计金币加成|d',
  expAddition: '时长累计英雄经验加成|d',
  type: '称号类型|d',
  typeName: '类型名称|s',
});
/**
 * Has the table's name, so one import brings both value and type.
 */
export type TitleTpl = TplRow<typeof TitleTpl>;
