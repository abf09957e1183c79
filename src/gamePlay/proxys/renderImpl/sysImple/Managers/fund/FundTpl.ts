import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What a fund pays at one step. What holds for the whole round is read from its first row. */
export const FundTpl = new TplBase('mydb_jijin_tbl', {
  type: '基金类型|d',
  rechargeId: '充值档位id|d',
  round: '阶段|d',
  /** By which it is claimed; of a fund that pays daily also its day. */
  sort: '阶段奖励排序|d',
  condi: '奖励领取条件|d',
  desc: '文字|s',
  itemRwd: ['道具奖励|s', VCus.splitAsItems],
  resBg: ['背景图|d', VCus.addJpgExt],
  /** The numbers of its headline. */
  key1: '首位数值展示|d',
  key2: '次位数值展示|d',
  /** With `isPirce` the tier `pirceCharge` is sold until the day `pirceDay`, beside the usual price `orPirce`. */
  orPirce: '原价|d',
  isPirce: '是否存在折扣|d',
  pirceDay: '折扣持续时间天|d',
  pirceCharge: '折扣档位|d',
  funID: '功能开启|d',
});
export type FundTpl = TplRow<typeof FundTpl>;
