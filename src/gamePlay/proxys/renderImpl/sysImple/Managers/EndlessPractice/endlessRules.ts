/*
 * Answers questions about the waves and prizes of the endless trial from its two tables. Where no
 * row fits, a single prize is an empty list.
 */
import { type Amount, eachOnce, type TableItem } from '#game/resource/pattern/itemLists';
import { EndlessRwdTpl } from './tpl/EndlessRwdTpl.ts';
import { EndlessTpl } from './tpl/EndlessTpl.ts';

/** The page looks ahead to the next multiple of this. */
const PREVIEW_STEP = 5;

export const allWaves = (): readonly EndlessTpl[] => EndlessTpl.all;
export const allBrackets = (): readonly EndlessRwdTpl[] => EndlessRwdTpl.all;

export const waveRow = (wave: number): EndlessTpl | undefined => allWaves().find((row) => row.wave === wave);

export const rewardWaves = (step: number): EndlessTpl[] => allWaves().filter(({ wave }) => wave % step === 0);

/**
 * A best wave of 7 gives 5 * (1 + 1) = 10, and so does 5: a multiple already reached is passed
 * over.
 */
export const nextFirstPrize = (top: number): readonly TableItem[] =>
  waveRow(PREVIEW_STEP * (Math.floor(top / PREVIEW_STEP) + 1))?.firstRwd ?? [];

/**
 * The first row whose `id` is not below the rank wins, so the rows must ascend: with ids 1, 3 and
 * 10, rank 4 gets row 10.
 */
export const rankPrize = (rank: number): readonly TableItem[] =>
  (rank > 0 && allBrackets().find(({ id }) => id >= rank)?.rwd) || [];

/** The daily rewards of the waves `from` to `to`. */
export const dailyPrizes = (from: number, to: number): Amount[] =>
  eachOnce(allWaves().flatMap(({ wave, rwd }) => (wave < from || wave > to ? [] : rwd)));
