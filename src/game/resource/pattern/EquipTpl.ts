/*
 * Declares the equipment table, one record to a key. Fields with a converter, such as attr or
 * resolve, get -1 from placeOf, while plain ones such as cp get the place of their column in the
 * pack.
 */
import { TplBase, type TplRow } from './TplBase.ts';
import { VCus } from './VCus.ts';

/** What an item of equipment gives, and what becomes of it. */
export const EquipTpl = new TplBase('mydb_item_equip_tbl', {
  id: '物品编号|d',
  name: ['名称|s', VCus.splitNameWith_],
  attr: ['属性|s', VCus.cusSplitAsArr()],
  type: '装备类型|d',
  order: '阶数|d',
  equipType: '装备部位|d',
  typeName: '部位名称|s',
  quality: '品质|d',
  suitID: '套装ID|d',
  equipStar: '星级|d',
  equipDesc: '装备下方显示文字|s',
  equipSyn: ['装备合成|s', VCus.split2Int('_')],
  cp: '评分|d',
  crystalLev: '共鸣等级|d',
  upLevelCost: ['装备升级消耗|s', VCus.splitAsItems],
  upLevelId: '装备升级后ID|d',
  resolve: ['装备分解返还|s', VCus.splitAsItems],
  level: '装备等级|d',
  graded: '装备梯度|d',
  reqLevel: '需求等级|d',
});
export type EquipTpl = TplRow<typeof EquipTpl>;
