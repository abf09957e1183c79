import { splitAsPair } from '#game/resource/pattern/attrLists';
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** What a training item does for an attribute that has come so far towards its cap. */
export const TrainTpl = new TplBase(
  'mydb_xunlian_tbl',
  {
    id: '道具ID|d',
    /** From this percentage of the cap on. */
    section: '属性区间|d',
    sectionName: '区间名|s',
    attrUp: '属性提升|s',
    /** It is the item to use in this section. */
    rec: '是否推荐|d',
  },
  {
    force2Arr: true,
    // the least and the most, for each trained attribute
    postCus: ({ attrUp }) => ({ attr: splitAsPair(attrUp).map(({ type, value }) => ({ val: type, val1: value })) }),
  },
);
export type TrainTpl = TplRow<typeof TrainTpl>;
