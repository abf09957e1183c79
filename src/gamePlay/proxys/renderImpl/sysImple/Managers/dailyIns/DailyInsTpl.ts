import type { TplRow } from '#game/resource/pattern/TplBase';
import { TplBase } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A difficulty of a daily dungeon. What holds for the whole dungeon is read from its first. */
export const DailyInsTpl = new TplBase('mydb_richangfuben_tbl_utf8', {
  id: '索引|d',
  insID: '副本id|d',
  insName: '副本名称|s',
  type: '副本类型|d',
  diff: '副本难度|d',
  diffName: '难度名称|s',
  diffBg: '难度底图资源|s',
  enterLev: '进入等级|d',
  chlgCP: '挑战需求战力|d',
  freeTime: '每日免费次数|d',
  rwd: ['通关奖励|s', VCus.splitAsItems],
  price: '单次扫荡价格|d',
  res: '资源图片|s',
  tabName: '页签名称|s',
  tabIcon: '页签icon编号|s',
  labColor: '字体颜色|s',
});
export type DailyInsTpl = TplRow<typeof DailyInsTpl>;
