import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A function that runs only at certain times. */
export const OnlineActTpl = new TplBase('mydb_huodong_tbl', {
  id: '功能ID|d',
  name: '功能名称|s',
  sortID: '活动预告排序|d',
  week: '周几开启|s',
  startTime: '活动开始日期|s',
  endTime: '活动结束日期|s',
  openTime: '活动时间|s',
  /** For how many seconds before its start it is announced. */
  noticeTime: '活动提前预告时间|d',
  action: '行为ID|d',
});
export type OnlineActTpl = TplRow<typeof OnlineActTpl>;
