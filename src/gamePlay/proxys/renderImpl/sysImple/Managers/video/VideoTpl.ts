import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A tab of the replay hall. */
export const VideoTpl = new TplBase('mydb_vedio_tbl', {
  index: '索引|d',
  desc: '页签|s',
  /** What its replays can be narrowed down to, such as "0|100|1_50": all, beyond a number, or between two. */
  con: '筛选条件|s',
  /** A `FightType`. */
  type: '战斗类型|d',
});
export type VideoTpl = TplRow<typeof VideoTpl>;
