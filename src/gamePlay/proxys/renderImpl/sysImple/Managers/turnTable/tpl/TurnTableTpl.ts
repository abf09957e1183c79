import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What a lucky wheel costs. */
export const TurnTableTpl = new TplBase('mydb_zhuanpan_tbl', {
  type: '转盘类型|d',
  /** Diamonds for new prizes. */
  cost: ['手动刷新消耗元宝|s', (text: string) => Number(text)],
  src1: ['单抽消耗|s', VCus.splitAsObj],
  src10: ['连抽消耗|s', VCus.splitAsObj],
  /** The level from which several spins go at once. */
  vip: '连抽vip等级|d',
  luckMax: '幸运值上限|d',
});
export type TurnTableTpl = TplRow<typeof TurnTableTpl>;
