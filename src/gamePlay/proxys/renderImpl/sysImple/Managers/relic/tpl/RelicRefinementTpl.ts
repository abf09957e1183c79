import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** The entries that a relic can be given. Its lists are pairs, an entry's number and something about it. */
export const RelicRefinementTpl = new TplBase('mydb_shenqicuilian_tbl', {
  sign: '神器标识|d',
  name: '神器名称|s',
  openRefinement: ['淬炼条目开启详情|s', VCus.splitAsInts()],
  openRefinementCond: ['淬炼条目开启条件|s', VCus.splitAsInts()],
  refinementType: ['淬炼条目属性详情|s', VCus.splitAsInts()],
  refinementCostArr: ['淬炼条目消耗详情|s', VCus.splitAsInts()],
  refinementBaseCost: '淬炼基础消耗道具数量|d',
});
export type RelicRefinementTpl = TplRow<typeof RelicRefinementTpl>;

export const getRefinementTpl = (sign: number): RelicRefinementTpl | undefined => RelicRefinementTpl.peek(sign);
