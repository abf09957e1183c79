import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** The odds of a slot of a wheel, in hundredths of a percent. */
export const TurnTablePreTpl = new TplBase('mydb_zhuanpanjiangliyulan_tbl', {
  index: 'ID|d',
  type: '转盘类型|d',
  probability: '概率|d',
  name: '物品名称|s',
});
export type TurnTablePreTpl = TplRow<typeof TurnTablePreTpl>;
