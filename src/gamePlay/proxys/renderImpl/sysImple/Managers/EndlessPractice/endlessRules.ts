import type { TableItem } from '#game/resource/pattern/itemLists';
import { EndlessRwdTpl } from './tpl/EndlessRwdTpl.ts';
import { EndlessTpl } from './tpl/EndlessTpl.ts';

/** The page looks ahead to the next multiple of this. */
const PREVIEW_STEP = 5;

export const allWaves = (): readonly EndlessTpl[] => EndlessTpl.all;
export const allBrackets = (): readonly EndlessRwdTpl[] => EndlessRwdTpl.all;

export const waveRow = (wave: number): EndlessTpl | undefined => allWaves().find((row) => row.wave === wave);

export const rewardWaves = (step: number): EndlessTpl[] => allWaves().filter(({ wave }) => wave % step === 0);

export const nextFirstPrize = (top: number): readonly TableItem[] =>
  waveRow(PREVIEW_STEP * (Math.floor(top / PREVIEW_STEP) + 1))?.firstRwd ?? [];

export const rankPrize = (rank: number): readonly TableItem[] =>
  (rank > 0 && allBrackets().find(({ id }) => id >= rank)?.rwd) || [];

/** The daily rewards of the waves `from` to `to`, each item once. */
export function dailyPrizes(from: number, to: number): { dwBaseId: number; dwCount: number }[] {
  const sums = new Map<number, number>();
  for (const { wave, rwd } of allWaves()) {
    if (wave < from || wave > to) continue;
    for (const { dwBaseId, dwCount } of rwd) sums.set(dwBaseId, (sums.get(dwBaseId) ?? 0) + dwCount);
  }
  return [...sums].map(([dwBaseId, dwCount]) => ({ dwBaseId, dwCount }));
}
