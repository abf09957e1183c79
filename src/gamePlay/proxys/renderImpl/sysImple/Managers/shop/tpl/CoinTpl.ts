import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A currency, and the item that stands for it. */
export const CoinTpl = new TplBase('mydb_ziyuanmeiju_tbl', {
  id: 'ID|d',
  name: '资源说明|s',
  item: '对应物品|d',
});
export type CoinTpl = TplRow<typeof CoinTpl>;
