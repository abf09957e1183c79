import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What a fate is and gives at one of its stars. */
export const FateUpStarTpl = new TplBase(
  'mydb_yunshishengxing_tbl',
  {
    fateID: '运势id|d',
    eff: '运势特效|d',
    star: '运势星级|d',
    reqLev: '升星条件|d',
    /** The first names the item to show, and how many copies are consumed. */
    cost: ['升星消耗|s', VCus.cusSplitAsArr()],
    attr: ['升星属性|s', VCus.cusSplitAsArr()],
  },
  { viceKey: 'star' },
);
export type FateUpStarTpl = TplRow<typeof FateUpStarTpl>;
