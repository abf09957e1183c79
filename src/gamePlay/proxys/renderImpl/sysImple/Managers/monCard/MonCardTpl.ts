import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { splitAsInt } from '#game/resource/pattern/textLists';
import { VCus } from '#game/resource/pattern/VCus';

/** A month card. */
export const MonCardTpl = new TplBase('mydb_leichongyueka_tbl', {
  type: '种类|d',
  /** What has to be paid for it to become active, in hundredths of a yuan. */
  money: '累充金额|d',
  days: '持续天数|d',
  /** What it gives a day. */
  rwds: ['可领奖励|s', (text: string) => splitAsInt(text, '_') as [item: number, count: number]],
  name: '特权卡名称|s',
  /** The picture that says that it has become active. */
  tipRes: ['提醒界面|s', VCus.addPngExt],
  /** For so many days its rewards gather; 0 for any number. */
  maxCumulative: '累计最大天数|d',
  gameAction: '跳转id|d',
});
export type MonCardTpl = TplRow<typeof MonCardTpl>;
