import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A task of each day or each week. */
export const DailyTaskTpl = new TplBase('mydb_meirimubiao_tbl', {
  index: 'Index|d',
  /** The name of what it counts. */
  type: '目标类型|s',
  cnt4Cpl: '完成次数|d',
  name: '目标名称|s',
  rwd: ['奖励|s', VCus.splitAsItems],
  /** The points of activeness that it gives. */
  liveless: '活跃度|d',
  gameactionID: '面板行为|d',
  /** Its `TaskPeriod`; 2 are the tasks of the guild war. */
  panelType: '任务类型|d',
});
export type DailyTaskTpl = TplRow<typeof DailyTaskTpl>;
