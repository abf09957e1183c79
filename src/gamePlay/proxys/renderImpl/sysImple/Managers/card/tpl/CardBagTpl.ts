import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** One purchase of more places for heroes. */
export const CardBagTpl = new TplBase('mydb_yingxiongbeibao_tbl', {
  id: '元宝开启次数|d',
  grid: '开启格子|d',
  cost: '元宝消耗|d',
});
export type CardBagTpl = TplRow<typeof CardBagTpl>;
