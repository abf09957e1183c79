// The rules of bets and brackets, the same in both championships.
import { Phase, Stage, WinSide } from './ChapionShipCmd.ts';

/** The slider of a bet has so many steps, if there are as many coins. */
const BET_STEPS = 10;
/** What the betting bar leaves to a side that nobody backs. */
const LEAST_WIDTH = 45;

export const isRunning = (stage = 0): boolean => stage >= Stage.SELECTION && stage < Stage.OVER;

export const locksTeams = (phase: number): boolean => phase === Phase.BET || phase === Phase.FIGHT;

export const isDecided = (match?: { winside: number } | null): boolean =>
  match?.winside === WinSide.LEFT || match?.winside === WinSide.RIGHT;

/** Whether a side has won; nothing while the match is open. */
export const hasWon = (match: { winside: number }, side: number): boolean | undefined =>
  isDecided(match) ? match.winside === side : undefined;

/** What a bet wins or loses. The ratio is in ten-thousandths. */
export const payoutOf = (stake: number, ratio: number): number => Math.ceil((stake * ratio) / 10_000);

export const betSteps = (most: number, owned: number): number => Math.max(1, Math.min(BET_STEPS, most, owned));

export const stakeAt = (step: number, most: number, owned: number): number =>
  Math.floor((step * Math.min(most, owned)) / betSteps(most, owned));

/** The left side's share of the betting bar. */
export function splitOf(left: number, right: number, width: number): number {
  if (!left && !right) return width / 2;
  return Math.min(Math.max((left / (left + right)) * width, LEAST_WIDTH), width - LEAST_WIDTH);
}

/** How many of a match's battles each side has won so far. */
export const scoreOf = (battles: readonly { fightindex: unknown; winside: number }[]): number[] =>
  [WinSide.LEFT, WinSide.RIGHT].map((side) => battles.filter((one) => one.fightindex && one.winside === side).length);

interface Match<Player> {
  winside: number;
  leftSide: Player;
  rightSide: Player;
}

export const winnerOf = <Player>(match?: Match<Player>): Player | undefined =>
  isDecided(match) ? (match!.winside === WinSide.LEFT ? match!.leftSide : match!.rightSide) : undefined;

/** All matches of a knockout among so many players. One that isn't listed yet is foreseen once both who meet in it are known. */
export function bracketOf<Player>(listed: readonly Match<Player>[], players: number): (Match<Player> | undefined)[] {
  return Array.from({ length: players - 1 }, (_, slot) => {
    const first = 2 * slot - players;
    const [leftSide, rightSide] = [winnerOf(listed[first]), winnerOf(listed[first + 1])];
    return listed[slot] ?? (leftSide && rightSide ? { winside: WinSide.FORESEEN, leftSide, rightSide } : undefined);
  });
}

/** The first and the last place of each row of prizes. */
export const placesOf = (rows: readonly { id: number; index: number }[]): { key1: number; key2: number }[] =>
  rows.map(({ id, index }, i) => ({ key1: i && id !== index ? rows[i - 1]!.index + 1 : index, key2: index }));
