import type { TplRow } from '#game/resource/pattern/TplBase';
import { TplBase } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A grade of the blessing. */
export const BlessingGradeTpl = new TplBase('mydb_zhufujinjie_tbl', {
  grade: '祝福阶级|d',
  reqStar: '总星级需求|d',
  /** So many stones may be used at it. */
  stoneCnt: '可使用祝福石数量|d',
  attrs: ['进阶属性|s', VCus.cusSplitAsArr()],
  /** What the next grade adds to the boosts. */
  attr1: ['预览加成属性|s', VCus.cusCompAttr('showAttr', 'showAttrDic')],
  /** By so many ten-thousandths it boosts all that the blessing gives. */
  upAttr: ['祝福阶级提升属性|s', VCus.cusSplitAsArr()],
});
export type BlessingGradeTpl = TplRow<typeof BlessingGradeTpl>;
