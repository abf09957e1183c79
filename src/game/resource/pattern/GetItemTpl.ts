import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A way to get items: an action of the game, and the function that has to be open for it. */
export const GetItemTpl = new TplBase('mydb_huoqutujing_tbl', {
  id: '行为id|d',
  desc: '获取途径|s',
  funid: '功能id|d',
  showBtn: '是否可跳转|d',
});
export type GetItemTpl = TplRow<typeof GetItemTpl>;
