import type { TplRow } from '#game/resource/pattern/TplBase';
import { TplBase } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What so many runes of a quality are composed to. */
export const RuneComTpl = new TplBase('mydb_fuwenhecheng_tbl', {
  index: '索引|d',
  quality: '符文品质|d',
  cnt: '符文数量|d',
  /** An item and its count. */
  sucItems: ['成功获得|s', VCus.split2Int('_')],
  /** In ten-thousandths. */
  rate: '成功率|d',
  /** A currency and its amount. */
  cost: ['合成消耗|s', VCus.split2Int('_')],
  failItems: '失败获得|s',
});
export type RuneComTpl = TplRow<typeof RuneComTpl>;
