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

/** Who rises stays where the player has him before his eyes. Only who is new takes the place that is due to him. */
export function inPlace(shown: readonly unknown[], ordered: readonly Card[]): Card[] {
  const places = new Map(shown.map((card, place) => [card, place]));
  const staying = ordered.filter((card) => places.has(card)).sort((a, b) => places.get(a)! - places.get(b)!);
  return ordered.map((card) => (places.has(card) ? staying.shift()! : card));
}
