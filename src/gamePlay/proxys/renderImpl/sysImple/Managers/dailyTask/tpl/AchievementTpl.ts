import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A step of a chain of achievements. */
export const AchievementTpl = new TplBase('mydb_chengjiu_tbl', {
  index: '索引|d',
  /** Its chain. */
  showType: '显示类型|d',
  order: '顺序|d',
  type: '功能类型|d',
  cnt4Cpl: '完成次数|d',
  name: '目标名称|s',
  rwd: ['奖励|s', VCus.splitAsItems],
  gameactionID: '面板行为|d',
  /** 1 stands in the window of tasks; others are conditions of other features. */
  panelType: '任务类型|d',
  funID: '功能编号|d',
});
export type AchievementTpl = TplRow<typeof AchievementTpl>;
