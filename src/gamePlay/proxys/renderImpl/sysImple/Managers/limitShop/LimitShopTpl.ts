import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A pack of the limited shop. */
export const LimitShopTpl = new TplBase('mydb_xiangoushop_tbl', {
  id: '序号|d',
  /** A `LimitShopType`. */
  type: '类型|d',
  giftName: '礼包名称|s',
  rwd: ['奖励道具|s', VCus.splitAsItems],
  /** The tier that buys it; below 0 it is free. */
  rechargeID: '充值档位|d',
  limitCnt: '限购次数|d',
  vipBuylev: 'VIP限购等级|d',
  vipShowlev: 'VIP可见等级|d',
  /** The packs of the day that it stands for. The one that names any is the bundle, and only that has what follows. */
  relevGift: ['关联礼包|s', (text: string) => text.split('|').map(Number).filter(Boolean)],
  originPrice: '原价|s',
  currPrice: '现价|s',
  /** The tier that pays for ten days of it. */
  tenRechargeID: '每日十天连续充值档位|d',
});
export type LimitShopTpl = TplRow<typeof LimitShopTpl>;
