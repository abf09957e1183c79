import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What it costs to turn a hero of a camp and a star into another. */
export const FellowTransTpl = new TplBase('mydb_yingxiongzhuanhuan_tbl', {
  id: '索引|d',
  camp: '阵营|d',
  star: '星级|d',
  cost: ['消耗道具|s', VCus.splitAsItems],
});
export type FellowTransTpl = TplRow<typeof FellowTransTpl>;
