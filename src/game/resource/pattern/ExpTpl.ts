/*
 * Registers the table of player levels on import; funs alone is converted, the other columns stay
 * as read.
 */
import { TplBase, type TplRow } from './TplBase.ts';
import { VCus } from './VCus.ts';

/** A level of the player. */
export const ExpTpl = new TplBase('mydb_exp_tbl', {
  index: '索引|d',
  level: '等级|d',
  lvlUpExp: '升级所需经验|d',
  upLevRwd: '升级奖励|s',
  guideID: '触发引导id|d',
  funs: ['功能预告|s', VCus.split2Int('|')],
});
export type ExpTpl = TplRow<typeof ExpTpl>;
