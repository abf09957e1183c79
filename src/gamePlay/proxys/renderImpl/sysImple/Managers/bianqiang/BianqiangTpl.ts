import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A line of the strategy guide. Those with `fromM` belong to the line at that place of their tab, counted from 1. */
export const BianqiangTpl = new TplBase(
  'mydb_gonglue_tbl',
  {
    index: '页签|d',
    mIndex: '母类序号|d',
    fromM: '所属母类|d',
    itemId: '道具id|d',
    name: '标题|s',
    desc: '内容|d',
    actionId: '途径|d',
  },
  { force2Arr: true },
);
export type BianqiangTpl = TplRow<typeof BianqiangTpl>;
