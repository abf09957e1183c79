import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** Who guards a mine that nobody holds. */
export const DragonVeinRobotTpl = new TplBase('mydb_longmaijiqiren_tbl', {
  id: 'ID|d',
  name: '名字|s',
  head: '头像|d',
  lev: '等级|d',
  body: '形象|d',
  cp: '战力|d',
  /** Pairs of a monster and its position. */
  fmt: ['阵容|s', (text: string) => text.split('|').map((pair) => pair.split('_').map(Number))],
});
export type DragonVeinRobotTpl = TplRow<typeof DragonVeinRobotTpl>;
