import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A reward of the hundred draws, or of the gathering of heroes. */
export const HundredTpl = new TplBase('mydb_baichouhaoli_tbl', {
  id: '索引|d',
  round: '轮数|d',
  /** Its `HundredType`. */
  type: '类型|d',
  describe: '描述文本|s',
  sort: '内部排序|d',
  rwd: ['奖励|s', VCus.splitAsItems],
  /** Days, or 0 where it goes by the time online; in the gathering, the hero. */
  condition1: '条件1|d',
  /** Seconds online; in the gathering, his copies. */
  condition2: '条件2|d',
  /** The tier that activates it. */
  rechargeId: '充值id|d',
  isPay: '是否付费|d',
});
export type HundredTpl = TplRow<typeof HundredTpl>;
