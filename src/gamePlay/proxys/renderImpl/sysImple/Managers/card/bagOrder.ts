import type { Card } from './cardBase/Card.ts';

/** The higher comes first; each counts where those before it are equal. */
const KEYS: readonly ((card: Card) => number)[] = [
  ({ pSLevel }) => pSLevel,
  ({ Star }) => Star,
  ({ Level }) => Level,
  ({ Tpl }) => Tpl.grade,
  ({ Cp }) => Cp,
  ({ Sign }) => Sign,
];

function compare(a: Card, b: Card): number {
  for (const key of KEYS) {
    const difference = key(b) - key(a);
    if (difference) return difference;
  }
  return 0;
}

/** Heroes as the bag shows them: the main line-up first, then the best. */
export function inBagOrder(cards: readonly Card[]): Card[] {
  const sorted = cards.toSorted(compare);
  const team = new Set(sorted.filter(({ inTeam }) => inTeam));
  return [...team, ...sorted.filter((card) => !team.has(card))];
}
