import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** How far the heroes of a rarity can be trained at a stage. */
export const TrainMaxTpl = new TplBase(
  'mydb_xunlianshangxian_tbl',
  { star: '训练段数|d', tx: '英雄稀有度|d', attr: ['属性上限|s', VCus.cusSplitAsArr()] },
  { viceKey: 'tx' },
);
export type TrainMaxTpl = TplRow<typeof TrainMaxTpl>;
