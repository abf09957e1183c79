import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** An opponent that no player stands behind. */
export const ArenaRobotTpl = new TplBase('mydb_racebot_tbl', {
  id: '排名|d',
  head: '头像|d',
  name: '名字|s',
  sex: '性别|d',
  lev: '等级|d',
  fightscore: '战力|d',
  card: '阵容|s',
  bodyId: '展示模型|d',
});
export type ArenaRobotTpl = TplRow<typeof ArenaRobotTpl>;
