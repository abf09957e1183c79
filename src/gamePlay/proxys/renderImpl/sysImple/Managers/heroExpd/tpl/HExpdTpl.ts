import type { TplRow } from '#game/resource/pattern/TplBase';
import { TplBase } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A level of a floor of the expedition, at one of its difficulties. */
export const HExpdTpl = new TplBase('mydb_Expedition_tbl', {
  id: '关卡id|d',
  insID: '副本id|d',
  floor: '层|d',
  lev: '级|d',
  dif: '难度|d',
  infoStr: '关卡信息|s',
  mobRwd: ['普通奖励|s', VCus.splitAsItems],
  eliteRwd: ['精英奖励|s', VCus.splitAsItems],
  mobRwdLoop: '循环活动普通奖励|s',
  eliteRwdLoop: '循环活动精英奖励|s',
  floorRes: '地块资源|s',
  wipeRwd: ['扫荡奖励|s', VCus.splitAsItems],
});
export type HExpdTpl = TplRow<typeof HExpdTpl>;
