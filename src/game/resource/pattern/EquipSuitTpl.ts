import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What so many pieces of a suit give together. */
export const EquipSuitTpl = new TplBase('mydb_item_equiptz_tbl', {
  index: '索引ID|d',
  suitID: '套装ID|d',
  name: '套装名称|s',
  desc: '套装描述|s',
  process: '套装收集进度|d',
  attr: ['套装属性|s', VCus.cusSplitAsArr()],
});
export type EquipSuitTpl = TplRow<typeof EquipSuitTpl>;
