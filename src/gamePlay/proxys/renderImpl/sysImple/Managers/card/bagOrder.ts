import type { Card } from './cardBase/Card.ts';

/** The higher comes first; each counts where those before it are equal. */
const rankOf = ({ pSLevel, Star, Level, Tpl, Cp, Sign }: Card) => [pSLevel, Star, Level, Tpl.grade, Cp, Sign];

function compare(a: readonly number[], b: readonly number[]): number {
  for (let i = 0; i < a.length; i++) if (a[i] !== b[i]) return b[i]! - a[i]!;
  return 0;
}

/** Heroes as the bag shows them: the main line-up first, then the best. */
export function inBagOrder(cards: readonly Card[]): Card[] {
  const ranked = cards.map((card) => ({ card, inTeam: card.inTeam, rank: rankOf(card) }));
  ranked.sort((a, b) => Number(b.inTeam) - Number(a.inTeam) || compare(a.rank, b.rank));
  return ranked.map(({ card }) => card);
}
