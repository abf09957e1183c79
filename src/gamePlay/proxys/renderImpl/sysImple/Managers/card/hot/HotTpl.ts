import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

export const HotType = { HERO: 1, LINE_UP: 2 } as const;

/** How popular a hero or a line-up is said to be. */
export const HotTpl = new TplBase('mydb_redu_tbl', {
  index: '序号|d',
  type: '类型|d',
  card: ['英雄阵容|s', VCus.splitAsInts()],
  hot: '热度|d',
  job: '职业|d',
  camp: '阵营|d',
});
export type HotTpl = TplRow<typeof HotTpl>;
