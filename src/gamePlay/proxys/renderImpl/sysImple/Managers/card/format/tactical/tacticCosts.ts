// What the player can afford: the red dots, the marks and the buttons all ask here.
import type { TableItem } from '#game/resource/pattern/itemLists';
import { heldOf } from '../../../item/holdings.ts';
import { nameOf } from '../../../shop/money.ts';
import { nextLevelRow, nextStarRow, type TacticEntry } from './tacticRules.ts';

export const Lack = {
  NO_STAR_LEFT: 1990,
  STAR_ITEMS: 1741,
  NO_LEVEL_LEFT: 1995,
  STAR_FIRST: 1993,
  LEVEL_PRICE: 1994,
} as const;

/** Why something can't be done, as a string and the words that fill it. */
type Obstacle = [text: number, words?: (string | number)[]];

const shortOf = (items: readonly Pick<TableItem, 'dwBaseId' | 'dwCount'>[]): number | undefined =>
  items.find(({ dwBaseId, dwCount }) => heldOf(dwBaseId) < dwCount)?.dwBaseId;

/** What keeps a tactic from being unlocked or from its next star. */
export function starObstacle(entry: TacticEntry): Obstacle | undefined {
  const next = nextStarRow(entry);
  if (!next) return [Lack.NO_STAR_LEFT];
  const short = shortOf(next.upStarCost);
  return short ? [Lack.STAR_ITEMS, [nameOf(short)]] : undefined;
}

/** The same for its next level. */
export function levelObstacle(entry: TacticEntry): Obstacle | undefined {
  const next = nextLevelRow(entry);
  if (!next) return [Lack.NO_LEVEL_LEFT];
  if (next.star > (entry.info?.star ?? 0)) return [Lack.STAR_FIRST, [next.star]];
  const [coin = 0, amount = 0] = next.costRes;
  const short = shortOf([...next.costItem, { dwBaseId: coin, dwCount: amount }]);
  return short ? [Lack.LEVEL_PRICE, [nameOf(short)]] : undefined;
}

export const canStarUp = (entry: TacticEntry): boolean => !starObstacle(entry);
export const canLevelUp = (entry: TacticEntry): boolean => !levelObstacle(entry);
