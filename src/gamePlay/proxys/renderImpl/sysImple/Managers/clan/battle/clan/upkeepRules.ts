import type { CBCityTpl } from '../tpl/CBCityTpl.ts';
import { CBMainTainTpl } from '../tpl/CBMainTainTpl.ts';

export const UpkeepKind = { STATE: 1, MILESTONE: 2 } as const;

/** What a guild's cities take of its supplies each day. */
export interface Upkeep {
  /** 0 without a city. */
  item: number;
  total: number;
}

/** A mark on the bar of supplies. */
export interface Milestone extends CBMainTainTpl {
  buffLev: number;
  totalGoods: number;
}

const rows = () => CBMainTainTpl.all;

export const upkeepOf = (cities: readonly Pick<CBCityTpl, 'maintain'>[]): Upkeep => ({
  item: cities.at(-1)?.maintain[0] ?? 0,
  total: cities.reduce((sum, { maintain }) => sum + (maintain[1] ?? 0), 0),
});

/** The best first. */
export const upkeepStates = (): CBMainTainTpl[] => rows().filter(({ buffType }) => buffType === UpkeepKind.STATE);

/** The upkeep itself, and each buff that more supplies bring. */
export function milestonesAbove(total: number): Milestone[] {
  const [paid] = upkeepStates();
  return rows()
    .filter(({ buffId, buffType }) => buffId === paid?.buffId || buffType === UpkeepKind.MILESTONE)
    .map((row) => ({ ...row, buffLev: 1, totalGoods: total + row.goods }));
}

/** How full the bar is. Its marks stand evenly, however far apart their amounts are. */
export function progressOf(supplies: number, marks: readonly number[]): number {
  const next = marks.findIndex((mark) => supplies < mark);
  if (next < 0) return 1;
  const from = marks[next - 1] ?? 0;
  return (next + (supplies - from) / (marks[next]! - from)) / marks.length;
}
