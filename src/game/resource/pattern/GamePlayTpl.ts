/*
 * Declares numbered parameters, each a number with its description, none converted.
 */
import { TplBase, type TplRow } from './TplBase.ts';

/** A global parameter. */
export const GamePlayTpl = new TplBase('mydb_quanju_tbl', {
  id: '编号|d',
  value: '值|d',
  desc: '说明|s',
});
export type GamePlayTpl = TplRow<typeof GamePlayTpl>;
