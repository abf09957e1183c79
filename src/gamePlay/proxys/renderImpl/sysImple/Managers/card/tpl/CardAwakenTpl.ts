import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A level of awakening, for the heroes of one rarity. */
export const CardAwakenTpl = new TplBase(
  'mydb_juexing_tbl',
  {
    rarity: '英雄稀有度|d',
    level: '觉醒等级|d',
    playerLevel: '玩家等级|d',
    cost: ['觉醒消耗|s', VCus.splitAsItems],
    attr: ['属性|s', VCus.cusSplitAsArr()],
    upAwkLevel: '是否提升觉醒技能等级|d',
  },
  { viceKey: 'level' },
);
export type CardAwakenTpl = TplRow<typeof CardAwakenTpl>;
