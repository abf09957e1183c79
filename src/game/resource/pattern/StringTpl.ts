import { TplBase, type TplRow } from './TplBase.ts';

/** A text of the game. */
export const StringTpl = new TplBase('mydb_String_tbl', {
  id: '序号|d',
  content: '内容|s',
});
export type StringTpl = TplRow<typeof StringTpl>;
