import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A rung of the ladder of diviners, from 0. */
export const DivinationTpl = new TplBase('mydb_zhanbujuese_tbl', {
  id: '索引|d',
  /** Of climbing, in ten thousand. */
  sucRate: '成功率|d',
  res: '占卜图片|s',
  /** Each a currency and its amount: for a divination here, and for luck that leads here, if any does. */
  costDiv: ['占卜花费|s', VCus.split2Int('_')],
  costFate: ['改命消耗|s', VCus.split2Int('_')],
  /** What can be drawn, with its weight. */
  jackpot: ['神魂奖池|s', VCus.splitAsInts()],
});
export type DivinationTpl = TplRow<typeof DivinationTpl>;
