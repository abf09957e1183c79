import type { Board } from './boards.ts';
import type { RankEntry } from './RankEntry.ts';

/** A ranking that a game mode keeps itself, with a message of its own. The leaderboard offers it behind those of the table. */
export interface ModeRanking {
  board(): Board;
  /** It is always there if this is left out. */
  isOpen?(): boolean;
  /** Has the list given to `RankManager.showList`, at once or when it comes. */
  ask(): void;
  /** The player's own entry, where the list may end before him. */
  own?(): RankEntry | undefined;
  /** Who stands in the list without being a player, and what a tap on him shows. */
  robotOf?(entry: RankEntry): { name: string; head: number } | undefined;
  showRobot?(entry: RankEntry): void;
}

const rankings = new Map<number, ModeRanking>();

export function addRanking(type: number, ranking: ModeRanking): void {
  rankings.set(type, ranking);
}

export const modeRankingOf = (type: number): ModeRanking | undefined => rankings.get(type);

/** Those of the table always are. */
export const isOpen = (type: number): boolean => rankings.get(type)?.isOpen?.() ?? true;

export const modeBoards = (): Board[] =>
  [...rankings].filter(([type]) => isOpen(type)).map(([, ranking]) => ranking.board());
