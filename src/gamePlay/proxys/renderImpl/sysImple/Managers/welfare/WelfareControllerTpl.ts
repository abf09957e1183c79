import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A tab of the frame behind the city's button `id`. */
export const WelfareControllerTpl = new TplBase(
  'mydb_qianduanpaixu_tbl',
  {
    id: '图标id|d',
    sort: '内部页签排序|d',
    tag: '入口唯一索引|s',
    /** Its button in the layout. */
    name: '入口按钮|s',
    /** The function that opens it. Only without one do the next three count. */
    funid: '功能id|d',
    level: '玩家等级限制|d',
    openDay: '开服天数限制|d',
    vip: 'VIP限制|d',
  },
  { force2Arr: true },
);
export type WelfareControllerTpl = TplRow<typeof WelfareControllerTpl>;
