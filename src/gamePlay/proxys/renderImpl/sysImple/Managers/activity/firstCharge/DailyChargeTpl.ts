/*
 * Defines the table of daily payment tiers, with the parser for each column.
 */
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A tier of the day's first charge. */
export const DailyChargeTpl = new TplBase('mydb_meirishouchong_tbl', {
  index: '序号|d',
  grade: '档位|d',
  type: '类型|d',
  rwd: ['奖励|s', VCus.splitAsItems],
  res: ['页签资源|s', VCus.addPngExt],
  /** In yuan. */
  reqMoney: ['需求金额|d', (fen: number) => fen / 100],
  desc: '页签文字|s',
  actionId: '跳转id|d',
});
/**
 * The type shares its name with the table, so one import serves for both the rows' type and the
 * lookups.
 */
export type DailyChargeTpl = TplRow<typeof DailyChargeTpl>;
