import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A prize that the draws of an event can be made towards. */
export const OptionSummonTpl = new TplBase(
  'mydb_zixuanzhaohuan_tbl',
  {
    /** The event. */
    funId: '功能id|d',
    /** A hero at its star, or an item. */
    cardId: '保底英雄|d',
    /** The battle that shows a hero off, or how many there are of an item. */
    preview: '预览序号|d',
    /** Within so many draws it comes. */
    inevtime: '保底次数|d',
    /** The periods in which it is offered; 0 for all. */
    seqId: ['期数|s', VCus.split2Int('|')],
    defCard: '是否默认选中|d',
    sort: '内部排序|d',
    /** It is offered after this day of the zone. */
    unlockDay: '解锁天数|d',
    campType: '类型|d',
  },
  { force2Arr: true },
);
export type OptionSummonTpl = TplRow<typeof OptionSummonTpl>;
