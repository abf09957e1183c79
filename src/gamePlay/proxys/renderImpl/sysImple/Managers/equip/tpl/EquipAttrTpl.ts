import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** How much of what intensifying and awakening give a piece gets, in ten-thousandths. */
export const EquipAttrTpl = new TplBase('mydb_equipshuxing_tbl', {
  id: '装备ID|d',
  intens: ['强化加成比例|s', VCus.cusCompAttr('intenArr', 'intenDic')],
  wake: ['觉醒加成比例|s', VCus.cusCompAttr('wakeArr', 'wakeDic')],
});
export type EquipAttrTpl = TplRow<typeof EquipAttrTpl>;
