import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** Something that a draw can bring, and how often in a million it does. */
export const SummonProTpl = new TplBase('mydb_zhaohuanzhanshigailv_tbl', {
  index: '索引|d',
  type: '抽卡类型|d',
  itemID: '道具ID|d',
  patch: '是否碎片|d',
  star: '星级|d',
  sort: '顺序|d',
  camp: '阵营|d',
  name: '道具名称|s',
  oppo: '展示概率|d',
  allOppo: 'X星总概率|d',
  oppoDesc: '概率文本|s',
  count: '道具数量|d',
});
export type SummonProTpl = TplRow<typeof SummonProTpl>;
