import type { TplRow } from '#game/resource/pattern/TplBase';
import { TplBase } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What so many resonance stones give. */
export const LCStoneTpl = new TplBase('mydb_gongmingshi_tbl', {
  id: '共鸣石数量|d',
  attr: ['共鸣属性|s', VCus.cusSplitAsArr()],
  /** The same after one more. */
  nextAddAttr: ['预览加成属性|s', VCus.cusSplitAsArr()],
});
export type LCStoneTpl = TplRow<typeof LCStoneTpl>;
