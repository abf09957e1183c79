import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A level of the spirit that a hero of thirteen stars can possess. */
export const PossessSpiritTpl = new TplBase(
  'mydb_fuling_tbl',
  {
    cardID: '英雄id|d',
    pSLevel: '赋灵等级|d',
    cost: ['本体英雄消耗|s', VCus.split2Int('_')],
    baseDesc: ['攻血成长提升|s', VCus.split(':')],
    spDesc: '固定属性提升|s',
    reqCrystal: '需求共鸣等级|d',
  },
  { viceKey: 'pSLevel' },
);
export type PossessSpiritTpl = TplRow<typeof PossessSpiritTpl>;
