import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** Goods of a festival, in the table of its own that it may have. The exchanges take theirs from the shops' tables. */
export const GrainRainExChangeTpl = new TplBase('mydb_jieriduihuan_tbl', {
  floor: '层数|d',
  floorSort: '内部排序|d',
  item: ['单次兑换道具及数量|s', (text: string) => VCus.splitAsItems(text)[0]],
  inventory: '库存|d',
  cost: ['单次兑换消耗|s', VCus.split2Int('_')],
  recommend: '是否推荐|d',
});
export type GrainRainExChangeTpl = TplRow<typeof GrainRainExChangeTpl>;
