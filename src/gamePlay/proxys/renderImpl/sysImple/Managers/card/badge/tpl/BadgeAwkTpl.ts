import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A star of a badge. */
export const BadgeAwkTpl = new TplBase(
  'mydb_wenzhangjuexing_tbl',
  {
    id: '纹章id|d',
    star: '星级|d',
    /** In place of those of the star before. */
    attr: ['觉醒附加提供属性|s', VCus.cusSplitAsArr()],
    /** The copies that it takes to reach it. */
    awkCost: '觉醒消耗本体数量|d',
    expValue: '被吞提供经验|d',
  },
  { viceKey: 'star' },
);
export type BadgeAwkTpl = TplRow<typeof BadgeAwkTpl>;
