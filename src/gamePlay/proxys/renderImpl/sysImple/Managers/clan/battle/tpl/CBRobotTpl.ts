import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A team of a city's own garrison. */
export const CBRobotTpl = new TplBase('mydb_chengchirobot_tbl', {
  index: '索引|d',
  name: '机器人名字|s',
  level: '等级|d',
  head: '头像|d',
  fightScore: '战力|d',
  /** Pairs of a monster and its position. */
  fmt: ['阵容|s', VCus.splitAsInts()],
});
export type CBRobotTpl = TplRow<typeof CBRobotTpl>;
