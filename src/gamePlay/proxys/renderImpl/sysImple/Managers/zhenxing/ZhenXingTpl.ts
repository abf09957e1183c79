import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A shape in which a line-up can stand. Its id is that of the basic tactic with the same cells. */
export const ZhenXingTpl = new TplBase('mydb_zhenxing_tbl', {
  id: '主键|d',
  name: '阵型名称|s',
  iconRes: ['阵型图标|d', VCus.addPngExt],
  pos: ['站位编号|s', VCus.split2Int('_')],
  openLev: '开启等级|d',
});
export type ZhenXingTpl = TplRow<typeof ZhenXingTpl>;
