import { TplTable } from '#game/resource/pattern/TplTable';
import type { SummonLoopprizesTpl } from './tpl/SummonLoopprizesTpl.ts';
import type { SummonProTpl } from './tpl/SummonProTpl.ts';
import type { SummonTpl } from './tpl/SummonTpl.ts';

export const summonRowOf = (type: number): SummonTpl | undefined =>
  TplTable.getTbl<SummonTpl>('mydb_choujiangkongzhi_tbl').peek(type);

export const getLoopprizesTpl = (type: number): SummonLoopprizesTpl | undefined =>
  TplTable.getTbl<SummonLoopprizesTpl>('mydb_xunhuanjiangli_tbl').all.find((row) => row.type === type);

/** All that the draws of a `RateType` can bring, in the order of the table. */
export const ratesOf = (type: number): readonly SummonProTpl[] =>
  TplTable.getTbl<SummonProTpl>('mydb_zhaohuanzhanshigailv_tbl').getTplInfo(0, { type }, true).list ?? [];

export const percentOf = ({ oppo }: Pick<SummonProTpl, 'oppo'>): number => oppo / 10_000;
