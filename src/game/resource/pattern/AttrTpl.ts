import { TplBase, type TplRow } from './TplBase.ts';

/** An attribute: how it is called, shown and reckoned. */
export const AttrTpl = new TplBase('mydb_shuxingmeiju_tbl', {
  type: '属性枚举值|d',
  name: '属性名称|s',
  icon: '属性图标|d',
  isPercent: '是否百分比|d',
  rank: '排序|d',
  level: '属性等级|d',
  vFun: '属性公式|s',
  cpFun: '战力公式|s',
  show: '是否显示|d',
  desc: '属性介绍|s',
  disType: '属性类型|d',
  showName: '面板名称|s',
});
export type AttrTpl = TplRow<typeof AttrTpl>;
