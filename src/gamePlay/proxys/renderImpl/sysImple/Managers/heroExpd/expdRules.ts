import { HExpdStageType } from './HExpdStageType.ts';
import { EXPD_TOKEN, ExpdParam } from './HeroExpdCmd.ts';
import type { HExpdTpl } from './tpl/HExpdTpl.ts';

/** Where a stage lies: its level, from 1, and its place there, from 0. */
export interface Spot {
  lev: number;
  pos: number;
}

/** The stages of a floor, level by level. */
type Floor = readonly (readonly { nType: number }[])[];

/** How far a stage lies from the middle, in stages: the rows are centred on each other. */
export const offsetOf = (floor: Floor, { lev, pos }: Spot): number => pos - ((floor[lev - 1]?.length ?? 1) - 1) / 2;

/** The stage that the player has taken on a level that he has reached. */
export const takenOn = (floor: Floor, lev: number): Spot => ({
  lev,
  pos: Math.max(0, floor[lev - 1]?.findLastIndex(({ nType }) => nType !== HExpdStageType.ABANDONED) ?? 0),
});

export function mayMove(floor: Floor, level: number, to: Spot): boolean {
  const kind = floor[to.lev - 1]?.[to.pos]?.nType ?? HExpdStageType.ABANDONED;
  if (to.lev !== level + 1 || kind === HExpdStageType.ABANDONED) return false;
  return Math.abs(offsetOf(floor, to) - offsetOf(floor, takenOn(floor, level))) <= 0.5;
}

/** `chosen` tells how often each difficulty has been. */
export const isDifficultyOpen = (
  difficulty: number,
  chosen: readonly number[],
  parameter: (id: number) => number,
): boolean =>
  difficulty === 1 || (chosen[difficulty - 2] ?? 0) >= Math.max(1, parameter(ExpdParam.CHOICES[difficulty - 2]!));

/** What a foe pays. `bonus` is the percent of more tokens. */
export const spoilsOf = ({ mobRwd, eliteRwd }: HExpdTpl, kind: number, bonus: number) =>
  (kind === HExpdStageType.MOB ? mobRwd : eliteRwd).map((item) =>
    item.dwBaseId === EXPD_TOKEN ? { ...item, dwCount: Math.floor((item.dwCount * (100 + bonus)) / 100) } : item,
  );
