import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A sacred beast at a level. */
export const SALevTpl = new TplBase('mydb_shengshou_tbl', {
  id: '主键|d',
  camp: '阵营|d',
  lev: '等级|d',
  name: '圣兽名称|s',
  pic: ['资源图|d', VCus.addPost('.png')],
  /** What one worship takes: an item, which the player names where it is 0, and a currency; each with its amount. */
  reqTool: ['祭拜消耗道具|s', VCus.split2Int('_')],
  reqRes: ['祭拜消耗资源|s', VCus.split2Int('_')],
  /** So many worships fill the level. */
  reqTime: '祭拜次数|d',
  unitAttr: ['单次祭拜属性|s', VCus.cusSplitAsArr()],
  /** What the levels before it have brought. */
  totalAttr: ['总属性|s', VCus.cusSplitAsArr()],
});
export type SALevTpl = TplRow<typeof SALevTpl>;
