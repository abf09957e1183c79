import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A task of a plan. */
export const PanshengjihuaTpl = new TplBase('mydb_panshengjihua_tbl', {
  id: '索引|d',
  actID: '功能活动id|d',
  /** The day of the event from which it is there, from 1. */
  day: '天数|d',
  /** Its `PlanTaskType`. */
  type: '任务分类|d',
  sortID: '任务页签内排序|d',
  title: '任务页签内名称|s',
  reqNum: '任务需求条件|d',
  /** What is counted: a deed, perhaps with its kind as in "paid_2", or something that is looked at, such as "level". */
  reqType: '任务需求枚举|s',
  /** What a purchase costs, in diamonds. */
  reqYB: '任务需求条件2|d',
  times: '任务可完成次数|d',
  rwd: ['任务奖励|s', VCus.splitAsItems],
  actionID: '任务跳转目标|d',
  reqVIP: 'Vip等级限制|d',
  /** Not 0 for a purchase. */
  giftID: '礼包id|d',
});
export type PanshengjihuaTpl = TplRow<typeof PanshengjihuaTpl>;
