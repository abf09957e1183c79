import type { stDailyInsData } from '#game/kyr/netconnection/command';
import type { DailyInsTpl } from './DailyInsTpl.ts';

/** A dungeon as it stands for a player today. */
export interface Dungeon {
  first: DailyInsTpl;
  rows: DailyInsTpl[];
  passed: number;
  /** The entries that are left: free ones, and those that he may buy. */
  free: number;
  buyable: number;
}

export function dungeonsOf(
  all: readonly DailyInsTpl[],
  progress: readonly stDailyInsData[],
  mayBuy: number,
): Dungeon[] {
  return all
    .filter(({ diff }) => diff === 1)
    .map((first) => {
      const { nLevel = 0, nFree = 0, nBuy = 0 } = progress.find(({ nType }) => nType === first.type) ?? {};
      const rows = all.filter(({ type }) => type === first.type);
      return {
        first,
        rows,
        passed: nLevel,
        free: Math.max(0, first.freeTime - nFree),
        buyable: Math.max(0, mayBuy - nBuy),
      };
    });
}

/** What sweeping the rest of a day comes to: the free entries, or without any all that can be bought. */
export function sweepOf({ rows, passed, free, buyable }: Dungeon): { count: number; price: number } {
  if (!passed) return { count: 0, price: 0 };
  return free ? { count: free, price: 0 } : { count: buyable, price: buyable * (rows[passed - 1]?.price ?? 0) };
}

export const invites = ({ first, free }: Dungeon, level: number, power: number): boolean =>
  free > 0 && level >= first.enterLev && power >= first.chlgCP;
