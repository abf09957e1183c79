import type { TplRow } from '#game/resource/pattern/TplBase';
import { TplBase } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A boss of a crusade at one of its levels. */
export const CrusadeTpl = new TplBase(
  'mydb_kuafumoshilu_tbl',
  {
    actType: '活动id|d',
    type: 'BOSS类型|d',
    lev: 'BOSS等级|d',
    insId: '副本编号|d',
    maxHp: 'BOSS血量|f',
    id: 'BOSSID|d',
    name: 'BOSS名称|s',
    model: 'BOSS形象ID|d',
  },
  { force2Arr: true },
);
export type CrusadeTpl = TplRow<typeof CrusadeTpl>;

/** What the damage that a player has done in a crusade brings him. */
export const CrusadeRwdTpl = new TplBase(
  'mydb_gerenmoshilu_tbl',
  {
    id: '活动id|d',
    /** The periods in which it counts; -1 for all. */
    seqId: ['期数|s', VCus.split2Int('|')],
    dmg: ['累计数值|s', (text: string) => Number(text)],
    rwd: ['奖励|s', VCus.splitAsItems],
  },
  { force2Arr: true },
);
export type CrusadeRwdTpl = TplRow<typeof CrusadeRwdTpl>;

export const bossAmong = (rows: readonly CrusadeTpl[], type: number, level: number): CrusadeTpl | undefined =>
  rows.find((row) => row.type === type && row.lev === Math.max(1, level));

export const prizesIn = (rows: readonly CrusadeRwdTpl[], period: number): CrusadeRwdTpl[] =>
  rows.filter(({ seqId }) => seqId.includes(period) || seqId.includes(-1));
