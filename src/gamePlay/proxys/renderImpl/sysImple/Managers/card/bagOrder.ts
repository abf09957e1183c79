import type { Card } from './cardBase/Card.ts';

/** The higher comes first; each counts where those before it are equal. */
const rankOf = ({ pSLevel, Star, Level, Tpl, Cp, Sign }: Card) => [pSLevel, Star, Level, Tpl.grade, Cp, Sign];

function compare(a: readonly number[], b: readonly number[]): number {
  const i = a.findIndex((value, at) => value !== b[at]);
  return i < 0 ? 0 : b[i]! - a[i]!;
}

/** Heroes as the bag shows them: the main line-up first, then the best. */
export function inBagOrder(cards: readonly Card[]): Card[] {
  const ranks = new Map(cards.map((card) => [card, rankOf(card)]));
  const sorted = cards.toSorted((a, b) => compare(ranks.get(a)!, ranks.get(b)!));
  const team = new Set(sorted.filter(({ inTeam }) => inTeam));
  return [...team, ...sorted.filter((card) => !team.has(card))];
}
