import { SummonLoopprizesTpl } from './tpl/SummonLoopprizesTpl.ts';
import { SummonProTpl } from './tpl/SummonProTpl.ts';
import { SummonTpl } from './tpl/SummonTpl.ts';

export const summonRowOf = (type: number): SummonTpl | undefined => SummonTpl.peek(type);

export const getLoopprizesTpl = (type: number): SummonLoopprizesTpl | undefined =>
  SummonLoopprizesTpl.all.find((row) => row.type === type);

/** All that the draws of a `RateType` can bring, in the order of the table. */
export const ratesOf = (type: number): readonly SummonProTpl[] => SummonProTpl.where({ type });

export const percentOf = ({ oppo }: Pick<SummonProTpl, 'oppo'>): number => oppo / 10_000;
