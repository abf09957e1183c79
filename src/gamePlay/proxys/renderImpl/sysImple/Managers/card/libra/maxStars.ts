import type { Answers } from '#game/kyr/netconnection/command';

/** The server's log of all kinds of heroes that the player has ever had. */
export const COLLECTION_LOG = '3.127';

const maxStars = new Map<number, number>();

export function noteMaxStars({ log }: Answers[typeof COLLECTION_LOG]): void {
  for (const { cardBelongType, maxStarLv } of log) maxStars.set(cardBelongType, maxStarLv);
}

/** The highest star that a hero of this kind has ever had; 0 if the player never had one. */
export const getMaxStar = (sign: number): number => maxStars.get(sign) ?? 0;
