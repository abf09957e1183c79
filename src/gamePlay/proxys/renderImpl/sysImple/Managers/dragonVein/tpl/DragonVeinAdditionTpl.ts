import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What can be bought for a mine of one's own. */
export const DragonVeinAdditionTpl = new TplBase('mydb_longmaijiacheng_tbl', {
  id: '索引|d',
  attr: '提升英雄属性|s',
  EfficiencyMult: '提升采集效率倍数|d',
  item: ['加成激活消耗|s', VCus.split2Int('_')],
  icon: ['加成图标|d', VCus.addPngExt],
  desc: '加成文字说明|s',
  name: '加成名称|s',
});
export type DragonVeinAdditionTpl = TplRow<typeof DragonVeinAdditionTpl>;
