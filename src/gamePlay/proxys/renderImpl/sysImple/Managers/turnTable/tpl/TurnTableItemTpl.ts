import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** The prizes that a slot of a wheel may hold. */
export const TurnTableItemTpl = new TplBase('mydb_zhuanpanwupin_tbl', {
  id: 'ID|d',
  type: '转盘类型|d',
  items: ['格子道具奖池|s', VCus.splitAsItems],
  /** The player chooses among them. */
  isSelect: '是否自选|d',
  /** Once it is won, the slot is out until the next refresh. */
  isLimit: '是否限量|d',
});
export type TurnTableItemTpl = TplRow<typeof TurnTableItemTpl>;
