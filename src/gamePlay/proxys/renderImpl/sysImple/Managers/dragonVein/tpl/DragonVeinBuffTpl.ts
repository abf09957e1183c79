import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A status that heroes bring to an attack or to a mine. What it asks of them is read by `demandOf`. */
export const DragonVeinBuffTpl = new TplBase('mydb_longmaibuff_tbl', {
  buffId: 'buffid|d',
  buffType: 'buff类型|d',
  actHeroNum: 'buff激活所需英雄数量|s',
  actHeroJob: 'buff激活所需英雄职业|d',
  maxHeroNum: 'buff叠加最大英雄数量|d',
});
export type DragonVeinBuffTpl = TplRow<typeof DragonVeinBuffTpl>;
