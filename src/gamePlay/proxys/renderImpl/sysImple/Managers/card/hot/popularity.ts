/*
 * Turns rows of the popularity table into entries with cards, sorted by heat, and numbers them.
 */
import { Card } from '../cardBase/Card.ts';
import { HotTpl } from './HotTpl.ts';

export interface Popular {
  cards: Card[];
  hot: number;
}

export interface Ranked extends Popular {
  rank: number;
}

/** The heroes or the line-ups, the most popular first. */
export const byPopularity = (type: number): Popular[] =>
  HotTpl.all
    .filter((row) => row.type === type)
    .sort((a, b) => b.hot - a.hot)
    .map(({ card, hot }) => ({ hot, cards: card.map(([cardid]) => new Card({ cardid })) }));

/**
 * The rank is the position, so two entries with the same heat still get different ranks, such as 3
 * and 4.
 */
export const ranked = (entries: readonly Popular[]): Ranked[] => entries.map((entry, i) => ({ ...entry, rank: i + 1 }));
