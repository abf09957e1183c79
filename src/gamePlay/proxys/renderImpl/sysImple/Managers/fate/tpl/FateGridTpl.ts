import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** One slot of a hero, for a fate or for anything else that it wears, and what opens it. */
export const FateGridTpl = new TplBase(
  'mydb_opengrids_tbl',
  {
    id: '索引ID|d',
    /** Its place among the slots of its system, from 0. */
    gid: '格子索引|d',
    /** A `SlotSystem`. */
    type: '类型|d',
    lev: '需要等级|d',
    star: '需要星级|d',
    openDay: '开启预告|s',
    /** For a talent the level of the spirit that is needed; for a grimoire or a badge the kind that fits. */
    pos: '万能值|d',
    /** It opens on the day after this one of the server. */
    srcOpenDay: '开服时间|d',
    reqVip: 'VIP特权枚举|d',
  },
  // the day of the server from which it is open; a level stands behind it, which nothing compares
  { postCus: ({ openDay }) => ({ day: Number.parseInt(openDay, 10) || 0 }) },
);
export type FateGridTpl = TplRow<typeof FateGridTpl>;
