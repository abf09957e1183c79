import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A godhood that copies of itself turn into another. */
export const GodHoodClassTpl = new TplBase('mydb_shengeshengjie_tbl', {
  id: '神格id|d',
  classid: '升阶神格id|d',
  cost: ['升阶消耗|s', VCus.cusSplitAsArr()],
  text: '升阶文本|s',
});
export type GodHoodClassTpl = TplRow<typeof GodHoodClassTpl>;
