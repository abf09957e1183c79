import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What is due when a wheel has been spun `luck` times. */
export const TurnTableRwdTpl = new TplBase('mydb_zhuanpanjifen_tbl', {
  parm: 'ID|d',
  index: '奖励编号|d',
  type: '转盘类型|d',
  rwd: ['奖励道具|s', VCus.splitAsObj],
  luck: '累抽次数|d',
});
export type TurnTableRwdTpl = TplRow<typeof TurnTableRwdTpl>;
