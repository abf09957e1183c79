import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A level of intensifying, for one slot: the price of reaching it, and all that comes back from it. */
export const EquipIntensTpl = new TplBase(
  'mydb_equipqianghua_tbl',
  {
    lev: '强化等级|d',
    pos: '装备部位|d',
    itemCost: ['强化道具消耗|s', VCus.splitAsItems],
    /** A currency and its amount. */
    srcCost: ['强化资源消耗|s', VCus.split2Int('_')],
    itemReturn: ['强化道具返还|s', VCus.splitAsItems],
    srcReturn: ['强化资源返还|s', VCus.split2Int('_')],
    attr: ['强化固定属性|s', VCus.cusCompAttr('attrArr', 'attrDic')],
  },
  { viceKey: 'pos' },
);
export type EquipIntensTpl = TplRow<typeof EquipIntensTpl>;
