import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** The `limitCnt` of a pack that can be bought again and again. */
export const UNLIMITED = -1;

/** A gift pack. It is bought as the tier of the same number: for `resNum` of the currency `resType`, or else for money. */
export const RmbTpl = new TplBase(
  'mydb_rmblibao_tbl',
  {
    rechargeId: '充值编号|d',
    costRes: ['消耗资源购买|s', VCus.split2Int('_')],
    limitCnt: '可购买次数|d',
    rwd: ['奖励道具|s', VCus.splitAsItems],
    items1: ['选择道具奖池1|s', VCus.splitAsItems],
    items2: ['选择道具奖池2|s', VCus.splitAsItems],
    items3: ['选择道具奖池3|s', VCus.splitAsItems],
    name: '礼包名称|s',
    sort: '排序|d',
  },
  { postCus: ({ costRes: [type, amount] }) => ({ resType: type || 0, resNum: (type && amount) || 0 }) },
);
export type RmbTpl = TplRow<typeof RmbTpl>;
