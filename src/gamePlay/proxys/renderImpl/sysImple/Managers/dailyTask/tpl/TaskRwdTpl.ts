import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A chest that so many points of activeness open. */
export const TaskRwdTpl = new TplBase('mydb_meirijiangli_tbl', {
  index: 'Index|d',
  liveless: '活跃值|d',
  rwd: '奖励道具|s',
  showItem: ['奖励展示|s', VCus.splitAsItems],
  /** Its `TaskPeriod`. */
  type: '任务类型|d',
});
export type TaskRwdTpl = TplRow<typeof TaskRwdTpl>;
