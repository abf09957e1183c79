import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A prize for having passed a stage. */
export const StageRwdTpl = new TplBase('mydb_zhengzhanjieduan_tbl', {
  id: '序号|d',
  reqStage: '需求关卡数|d',
  rwdInfo: ['奖励|s', VCus.splitAsItems],
});
export type StageRwdTpl = TplRow<typeof StageRwdTpl>;
