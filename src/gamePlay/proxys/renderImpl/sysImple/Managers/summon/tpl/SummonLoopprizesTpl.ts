import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** The milestones of a count of draws that begins anew: each the draws that it takes, an item and how many. */
export const SummonLoopprizesTpl = new TplBase('mydb_xunhuanjiangli_tbl', {
  index: '序号|d',
  type: '类型|d',
  resetting: '是否重置|d',
  loopRwd: ['奖励|s', VCus.splitAsInts()],
  descID: '循环奖励注释id|d',
});
export type SummonLoopprizesTpl = TplRow<typeof SummonLoopprizesTpl>;
