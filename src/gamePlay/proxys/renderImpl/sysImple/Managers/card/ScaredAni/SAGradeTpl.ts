import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A grade of a sacred beast, and what it takes to reach it. */
export const SAGradeTpl = new TplBase('mydb_shengshoushengjie_tbl', {
  id: '主键|d',
  camp: '阵营|d',
  grade: '阶数|d',
  reqLev: '升阶等级要求|d',
  reqTool: ['升阶消耗道具|s', VCus.split2Int('_')],
  /** Heroes: their camp, their star, and how many. */
  reqCard: ['消耗卡牌|s', VCus.split2Int('_')],
  /** In ten-thousandths of what the level gives. */
  perAttr: ['属性提升|s', VCus.cusSplitAsArr()],
  fixAttr: ['固定属性|s', VCus.cusSplitAsArr()],
});
export type SAGradeTpl = TplRow<typeof SAGradeTpl>;
