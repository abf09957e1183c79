import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What so many days with a payment bring. */
export const WealLeapTpl = new TplBase('mydb_jitianhaoli_tbl', {
  id: '索引|d',
  round: '轮数|d',
  days: '累计充值天数|d',
  name: '奖励名称|s',
  /** From how many hundredths of a yuan a day counts. */
  yb: '最少充值金额|d',
  rwd: ['累充奖励|s', VCus.splitAsItems],
  actionID: '跳转id|d',
});
export type WealLeapTpl = TplRow<typeof WealLeapTpl>;
