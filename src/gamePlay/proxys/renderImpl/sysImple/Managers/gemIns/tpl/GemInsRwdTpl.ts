import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What so many stars of a chapter bring. */
export const GemInsRwdTpl = new TplBase('mydb_baoshijiangli_tbl', {
  id: '索引|d',
  difficulty: '难度|d',
  chapter: '章节|d',
  star: '星级|d',
  rwd: ['奖励|s', VCus.splitAsItems],
});
export type GemInsRwdTpl = TplRow<typeof GemInsRwdTpl>;
