import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** The present of a day of the weekend. The rows are those of Saturday, Sunday and Monday, in this order. */
export const WeekWelfareTpl = new TplBase('mydb_zhoumofuli_tbl', {
  type: '类型|d',
  rwd: ['福利奖励|s', VCus.splitAsItems],
});
export type WeekWelfareTpl = TplRow<typeof WeekWelfareTpl>;
