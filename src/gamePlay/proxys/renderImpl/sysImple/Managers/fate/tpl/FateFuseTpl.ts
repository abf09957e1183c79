import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A recipe: two starred fates and some of an item become one fate with two attributes. */
export const FateFuseTpl = new TplBase('mydb_ronghe_tbl', {
  id: '索引|d',
  fuseID: '融合目标|d',
  fateID_1: '材料神魂1|d',
  fateID_2: '材料神魂2|d',
  /** The item and its count. */
  fuseStuff: ['融合材料|s', VCus.split2Int('_')],
});
export type FateFuseTpl = TplRow<typeof FateFuseTpl>;
