import { splitAsItems } from '#game/resource/pattern/itemLists';
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** Something that the host of the game offers: a reminder, or a reward for a favour. */
export const PfActTpl = new TplBase('mydb_wechat_tbl', {
  id: 'ID|d',
  fun: '功能|d',
  index: '类型|d',
  title: '说明文本|s',
  funID: '功能ID|d',
  paramStr: '字符串参数|s',
  rwd: ['奖励|s', (text: string) => splitAsItems(text)],
  appID: 'gameid|d',
  maxVal: '完成的最大值|d',
  desc: '备注|s',
});
export type PfActTpl = TplRow<typeof PfActTpl>;
