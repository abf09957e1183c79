import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A day of a tier of the first charge. */
export const FirstChargeTpl = new TplBase('mydb_shouchong_tbl', {
  index: '索引|d',
  /** The tier, from 1. */
  type: '累充类型|d',
  /** From 0; also its bit among those that were claimed. */
  day: '累计登陆天数|d',
  desc: '显示文本|s',
  /** What the tier asks for, in hundredths of a yuan. The server knows it by this. */
  rmb: '达标需求人民币|d',
  rwd: ['奖励|s', VCus.splitAsItems],
  videoId: '预览序号|d',
  bg: ['背景|s', VCus.addPngExt],
});
export type FirstChargeTpl = TplRow<typeof FirstChargeTpl>;
