import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A day of a half-month gift. A gift's type gives its days. */
export const HalfMonthTpl = new TplBase(
  'mydb_banyuelibao_tbl',
  {
    giftType: '礼包类型|d',
    /** The day, from 1; also its bit among those that were claimed. */
    index: '奖励序号|d',
    /** With 1 the player chooses one of `rwd`; otherwise he gets all. */
    rwdType: '奖励类型|d',
    desc: '天数文本|s',
    rwd: ['可获奖励|s', VCus.splitAsItems],
    rwdRes: '奖励资源图|d',
  },
  { force2Arr: true },
);
export type HalfMonthTpl = TplRow<typeof HalfMonthTpl>;
