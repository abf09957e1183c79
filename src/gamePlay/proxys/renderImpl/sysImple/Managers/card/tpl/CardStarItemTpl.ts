import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** An item that stands for a hero when others rise in star. */
export const CardStarItemTpl = new TplBase('mydb_yingxiongka_tbl', {
  id: '道具id|d',
  name: '英雄名称|s',
  star: '星级|d',
  camp: '阵营|d',
  type: '类型|d',
  tx: '最高稀有度|d',
});
export type CardStarItemTpl = TplRow<typeof CardStarItemTpl>;
