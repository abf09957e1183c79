import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A level of all tactics of one quality, and what it takes to reach it. */
export const TacticalUpLevelTpl = new TplBase(
  'mydb_ZhenfaShengji_tbl',
  {
    quality: '品质|d',
    level: '等级|d',
    star: '需要星级|d',
    cardAttr: ['全英雄属性|s', VCus.cusSplitAsArr()],
    costItem: ['消耗道具|s', VCus.splitAsItems],
    /** A currency and its amount. */
    costRes: ['消耗资源|s', VCus.split2Int('_')],
  },
  { viceKey: 'level' },
);
export type TacticalUpLevelTpl = TplRow<typeof TacticalUpLevelTpl>;
