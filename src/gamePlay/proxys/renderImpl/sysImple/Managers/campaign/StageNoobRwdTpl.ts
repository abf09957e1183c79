import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A prize for newcomers. They are claimed in the order of the table. */
export const StageNoobRwdTpl = new TplBase('mydb_zhengzhanxinshou_tbl', {
  id: '序号|d',
  reqStage: '需求关卡数|d',
  rwd: ['奖励|s', VCus.splitAsItems],
  desc: '描述文字|s',
});
export type StageNoobRwdTpl = TplRow<typeof StageNoobRwdTpl>;
