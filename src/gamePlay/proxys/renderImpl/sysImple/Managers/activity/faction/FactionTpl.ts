import type { TplRow } from '#game/resource/pattern/TplBase';
import { TplBase } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A camp whose turn it can be. */
export const FactionTpl = new TplBase('mydb_fuyinkongzhi_tbl', {
  camp: '阵营|d',
  desc: '阵营描述|s',
  strID: '阵营说明|d',
  /** An item, and how many of it each hero of a winning team earns. */
  item: ['阵营奖励|s', VCus.split2Int('_')],
});
export type FactionTpl = TplRow<typeof FactionTpl>;

/** A rival who is no player. */
export const RobotTpl = new TplBase('mydb_ExpeditionRobot_tbl', {
  index: '索引|d',
  name: '机器人名字|s',
  level: '等级|d',
  head: '头像|d',
  fightScore: '战力|d',
  /** Pairs of a monster and its position. */
  fmt: ['阵容|s', (text: string) => text.split('|').map((pair) => pair.split('_').map(Number))],
});
export type RobotTpl = TplRow<typeof RobotTpl>;
