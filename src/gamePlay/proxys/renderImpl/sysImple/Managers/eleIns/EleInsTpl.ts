/*
 * Describes the table of floors: which element each belongs to, the power recommended for it, and
 * its rewards for the first clearing and for sweeps.
 */
import type { TplRow } from '#game/resource/pattern/TplBase';
import { TplBase } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A floor of the elemental realm. */
export const EleInsTpl = new TplBase('mydb_yuansuguanqia_tbl', {
  id: '索引|d',
  insID: '关卡编号|d',
  name: '关卡层数|s',
  type: '副本类型|d',
  recCp: '推荐战力|d',
  firstRwd: ['首通奖励|s', VCus.splitAsItems],
  wipeRwd: ['扫荡奖励|s', VCus.splitAsItems],
  res: '关卡底图|s',
});
export type EleInsTpl = TplRow<typeof EleInsTpl>;
