import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** How an event shows itself. One with a negative id mirrors that of the positive. */
export const ActivityControlTpl = new TplBase('mydb_huodongqianduan_tbl', {
  id: '活动id|d',
  /** Its button in the city; 0 for none. */
  buttonID: '主界面图标id|d',
  name: '活动名称|s',
  /** 0 or 1: a tab of its own; 2: the right half of the tab at the place `tabSort`. */
  actTabType: '活动页签类型|d',
  tabSort: '排序条目|d',
  tabRes: ['页签资源|d', VCus.addPngExt],
  /** Its banner. */
  picRes: ['资源图片|d', VCus.addJpgExt],
  orther: '万能字段1|s',
  desc: '活动内容描述|d',
  level: '前端用开启等级|d',
  /** Whether its tab shows the time that is left. */
  tabTime: '是否页签显示时间|d',
  /** What its tab counts: "0_" and an item, or "1_" and a currency. */
  costTime: '外置显示计数|s',
  orther2: '万能字段2|s',
  orther3: '万能字段3|s',
});
export type ActivityControlTpl = TplRow<typeof ActivityControlTpl>;
