import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** Something that is sold for money. */
export const ReChargeTpl = new TplBase('mydb_recharge_tbl', {
  id: '编号|d',
  name: '名称|s',
  /** In yuan; the table has hundredths. */
  needMoney: ['需要金额|d', (hundredths: number) => hundredths / 100],
  colorYB: '获得代币|d',
  chargeType: '付费类型|d',
  rechargeResID: ['对应档位图片|d', VCus.addPngExt],
  firstCharge: '首充赠送元宝|d',
  yb: '常规赠送元宝|d',
  channelType: '渠道类型|d',
});
export type ReChargeTpl = TplRow<typeof ReChargeTpl>;
