import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A pack of the material store. */
export const MaterialstoreTpl = new TplBase('mydb_cailiaoshop_tbl', {
  id: '序号|d',
  giftname: '礼包名称|s',
  /** Its tab, from 1. */
  shoptype: '商店类型|d',
  sort: '内部排序|d',
  /** `buynum` can be bought in each such `LimitShopType`. */
  type: '类型|d',
  buynum: '可购买次数|d',
  /** A currency and an amount, unless it is sold as the tier `moneyid`. With neither it is free. */
  moneytype: ['资源购买|s', VCus.split2Int('_')],
  moneyid: '充值编号|d',
  rwd: ['礼包奖励|s', VCus.splitAsItems],
});
export type MaterialstoreTpl = TplRow<typeof MaterialstoreTpl>;
