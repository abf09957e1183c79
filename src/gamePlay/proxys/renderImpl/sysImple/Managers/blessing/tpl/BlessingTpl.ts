import type { TplRow } from '#game/resource/pattern/TplBase';
import { TplBase } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A step in the use of blessing stones. */
export const BlessingTpl = new TplBase('mydb_zhufushi_tbl', {
  /** How many have been used in all. */
  id: '祝福石数量|d',
  attrs: ['祝福属性|s', VCus.cusSplitAsArr()],
  /** What the next step adds to the boosts. */
  attr1: ['预览加成属性|s', VCus.cusCompAttr('showAttr', 'showAttrDic')],
  upAttr: ['祝福石提升属性|s', VCus.cusSplitAsArr()],
});
export type BlessingTpl = TplRow<typeof BlessingTpl>;
