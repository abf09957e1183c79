import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A day of a round of signing in. */
export const SignTpl = new TplBase('mydb_meiriqiandao_tbl', {
  index: '索引|d',
  round: '轮数|d',
  /** From 1. */
  day: '累计登陆天数|d',
  rwd: ['可领取奖励|s', VCus.splitAsObj],
  /** Who pays so many hundredths of a yuan on that day gets the reward a second time. */
  rmb: '保底充值人民币|d',
});
export type SignTpl = TplRow<typeof SignTpl>;
