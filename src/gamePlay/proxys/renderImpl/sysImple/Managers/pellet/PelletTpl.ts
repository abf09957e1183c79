import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A potion for the heroes of a star: what each gives, and how many one may drink. */
export const PelletTpl = new TplBase('mydb_moyao_tbl', {
  id: '索引|d',
  star: '英雄星级|d',
  itemID: '魔药ID|d',
  attrs: ['魔药属性|s', VCus.cusSplitAsArr()],
  maxCount: '可使用次数上限|d',
});
export type PelletTpl = TplRow<typeof PelletTpl>;
