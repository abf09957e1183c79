import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** Where an announcement is shown. */
export const NoticePlace = { BOTH: 1, BANNER: 2, CHAT: 3 } as const;

/** An announcement. `NoticeDef` says how its text is written. */
export const NoticeTpl = new TplBase('mydb_gonggao_tbl', {
  id: '编号|d',
  type: '公告位置|d',
  content: '公告文字|s',
  /** In the banner the lowest comes first. */
  sort: '优先级|d',
});
export type NoticeTpl = TplRow<typeof NoticeTpl>;
