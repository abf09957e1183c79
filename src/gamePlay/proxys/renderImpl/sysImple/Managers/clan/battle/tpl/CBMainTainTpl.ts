import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A state of a guild's upkeep, or what supplies beyond it bring. */
export const CBMainTainTpl = new TplBase('mydb_weihu_tbl', {
  buffId: 'BUFFID|d',
  /** An `UpkeepKind`. */
  buffType: 'buff类型|d',
  /** How much of the upkeep has to be paid for this state, in ten-thousandths. */
  rate: '维护比例|d',
  /** The supplies that it takes on top of the upkeep. */
  goods: '额外物资数量|d',
});
export type CBMainTainTpl = TplRow<typeof CBMainTainTpl>;
