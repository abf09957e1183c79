import { TplBase, type TplRow } from './TplBase.ts';

/** What the player reads when the server has answered a request: the key is "3.63.2" for code 2 of "3.63". */
export const OperTipTpl = new TplBase('mydb_tishipiaozi_tbl', {
  id: '消息号|s',
  descID: '提示文字|d',
  mode: '提示位置|d',
});
export type OperTipTpl = TplRow<typeof OperTipTpl>;
