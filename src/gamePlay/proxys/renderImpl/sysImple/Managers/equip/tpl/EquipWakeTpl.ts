/*
 * Maps the columns of the awakening table to typed fields, with `pos` as second key, since the
 * same level has a row of its own in each slot.
 */
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A level of awakening, for one slot. */
export const EquipWakeTpl = new TplBase(
  'mydb_equipjuexing_tbl',
  {
    lev: '觉醒等级|d',
    pos: '装备部位|d',
    itemCost: ['觉醒消耗|s', VCus.splitAsItems],
    itemReturn: ['觉醒返还|s', VCus.splitAsItems],
    attr: ['觉醒固定属性|s', VCus.cusCompAttr('attrArr', 'attrDic')],
  },
  { viceKey: 'pos' },
);
export type EquipWakeTpl = TplRow<typeof EquipWakeTpl>;
