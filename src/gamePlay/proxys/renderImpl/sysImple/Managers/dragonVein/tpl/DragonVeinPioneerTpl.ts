import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';
import { yieldOf } from './yieldOf.ts';

/** Somebody who gathers for the player by the minute, for at most `maxValue` seconds, or with -1 without end. */
export const DragonVeinPioneerTpl = new TplBase(
  'mydb_kaituozhe_tbl',
  {
    id: '索引|d',
    name: '开拓者名称|s',
    collectEfficiency: ['龙玉采集效率|s', VCus.split('|')],
    maxValue: '龙玉累计上限|d',
    privilege: '开拓者激活所需特权|d',
  },
  { postCus: yieldOf },
);
export type DragonVeinPioneerTpl = TplRow<typeof DragonVeinPioneerTpl>;
