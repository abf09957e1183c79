import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A wave of the endless trial. One with pools begins with a choice: a buff out of each. */
export const EndlessTpl = new TplBase('mydb_wujinshilian_tbl', {
  wave: '波数|d',
  insID: '副本id|d',
  firstRwd: ['首通奖励|s', VCus.splitAsItems],
  rwd: ['每日奖励|s', VCus.splitAsItems],
  buff1: '增益buff池1|s',
  buff2: '增益buff池2|s',
  buff3: '增益buff池3|s',
});
export type EndlessTpl = TplRow<typeof EndlessTpl>;
