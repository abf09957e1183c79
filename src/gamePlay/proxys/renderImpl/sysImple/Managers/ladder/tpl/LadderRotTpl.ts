import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A robot of the ladder. The rung on which it begins each season is also its id. */
export const LadderRotTpl = new TplBase('mydb_tiantijiqiren_tbl_utf8', {
  rank: '排名|d',
  name: '名字|s',
  head: '头像|d',
  sex: '性别|d',
  lev: '等级|d',
  body: '形象|d',
  card: '阵容1|s',
  cp: '阵容1战力|d',
  card2: '阵容2|s',
  cp2: '阵容2战力|d',
  card3: '阵容3|s',
  cp3: '阵容3战力|d',
});
export type LadderRotTpl = TplRow<typeof LadderRotTpl>;
