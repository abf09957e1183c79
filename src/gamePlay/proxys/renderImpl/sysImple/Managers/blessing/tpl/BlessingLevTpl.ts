import type { TplRow } from '#game/resource/pattern/TplBase';
import { TplBase } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A level of the blessing. */
export const BlessingLevTpl = new TplBase('mydb_zhufudengji_tbl', {
  level: '祝福等级|d',
  reqExp: '所需祝福经验|d',
  attrs: ['祝福加成属性|s', VCus.cusSplitAsArr()],
  /** What the next level adds. */
  attr1: ['预览加成属性|s', VCus.cusCompAttr('showAttr', 'showAttrDic')],
});
export type BlessingLevTpl = TplRow<typeof BlessingLevTpl>;
