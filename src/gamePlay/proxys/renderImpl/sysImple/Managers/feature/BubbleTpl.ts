import { DAY } from '#game/kyr/render/sysTools/durations';
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { splitAsInt } from '#game/resource/pattern/textLists';
import { VCus } from '#game/resource/pattern/VCus';

/** "2024_1_1": the number of that day; 0 without one. */
function firstDay(text: string): number {
  const [year, month = 1, day = 1] = splitAsInt(text.split('|')[0]!, '_');
  return year ? Date.UTC(year, month - 1, day) / (DAY * 1000) : 0;
}

/** A bubble around what a player says in the chat. */
export const BubbleTpl = new TplBase('mydb_qipaokuang_tbl', {
  id: '气泡框ID|d',
  /** Gives it. */
  item: '道具|d',
  name: '气泡框名称|s',
  namePic: ['气泡框图片|s', VCus.addPngExt],
  desc: '头像框说明|s',
  expireT: '头像框时长|d',
  action: '跳转面板|d',
  attr: '附加属性|s',
  autoWear: '是否自动穿戴|d',
  /** From which day on it can be got; 0 always. */
  time: ['开启时间|s', firstDay],
  /** Up to six lights: "1016|1017". */
  eff: '气泡框特效|s',
  minWidth: '最小宽度|d',
  fontColor: '文本色号|s',
});
export type BubbleTpl = TplRow<typeof BubbleTpl>;
