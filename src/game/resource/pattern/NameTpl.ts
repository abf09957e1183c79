import { TplBase, type TplRow } from './TplBase.ts';

/** A piece of the names that the game proposes. */
export const NameTpl = new TplBase('mydb_playername_tbl_utf8', {
  char: '字库内容_su8|s',
  tag: '字库标志|d',
});
export type NameTpl = TplRow<typeof NameTpl>;
