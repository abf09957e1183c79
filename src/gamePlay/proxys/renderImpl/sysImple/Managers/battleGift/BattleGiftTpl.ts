import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { splitAsInt } from '#game/resource/pattern/textLists';
import { VCus } from '#game/resource/pattern/VCus';

/** From the draw `count` on, one costs `value` of the currency `type`. */
const stepsOf = (text: string) =>
  text
    .split('|')
    .map((step) => splitAsInt(step, '_'))
    .flatMap(([type, value = 0, count = 0]) => (type ? [{ type, value, count }] : []));

/** The grand prize, or the pool to choose from, of the event `funID` from the round `round` on. */
export const BattleGiftTpl = new TplBase('mydb_taofazengli_tbl', {
  id: '序号|d',
  funID: '功能id|d',
  round: '轮数|d',
  /** A `PrizeType`. */
  type: '奖励类型|d',
  count: '数量|d',
  cost: ['抽奖消耗|s', stepsOf],
  rwd: ['奖池|s', VCus.splitAsItems],
  /** Of the hero who can be won in these rounds; 0 for none. */
  cardStar: '星级|d',
});
export type BattleGiftTpl = TplRow<typeof BattleGiftTpl>;
