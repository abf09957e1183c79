import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A ranking. */
export const RankTpl = new TplBase(
  'mydb_paihangbang_tbl',
  {
    id: '排行榜类型|d',
    sort: 'Index|d',
    show: '是否显示在排行榜界面|d',
    /** Its `RankGroup`. */
    index: '排行榜总类型|d',
    name: '名称|s',
    resTime: '刷新时间|s',
    /** The value that it takes to be listed. */
    limit: '上榜条件|d',
    num: '入榜人数|d',
    pic: '列表展示图|s',
    crossType: '跨服类型|d',
    optionRes: '按钮页签|s',
    titleRes: '排行榜标题|s',
    strId: '排行榜描述|d',
  },
  { postCus: ({ id }) => ({ type: id }) },
);
export type RankTpl = TplRow<typeof RankTpl>;
