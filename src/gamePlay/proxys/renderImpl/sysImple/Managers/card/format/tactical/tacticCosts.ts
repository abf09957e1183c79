// What the player can afford: the red dots, the marks and the buttons all ask here.
import type { TableItem } from '#game/resource/pattern/itemLists';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { nextLevelRow, nextStarRow, type TacticEntry } from './tacticRules.ts';

export const Lack = {
  NO_STAR_LEFT: 1990,
  STAR_ITEMS: 1741,
  NO_LEVEL_LEFT: 1995,
  STAR_FIRST: 1993,
  LEVEL_PRICE: 1994,
} as const;

const holds = (items: readonly TableItem[]) =>
  items.every(({ dwBaseId, dwCount }) => MyLogicData.data!.bag.getItemCountByBaseId(dwBaseId) >= dwCount);

/** The string that says why a tactic can't be unlocked or get its next star, or 0. */
export function starObstacle(entry: TacticEntry): number {
  const next = nextStarRow(entry);
  if (!next) return Lack.NO_STAR_LEFT;
  return holds(next.upStarCost) ? 0 : Lack.STAR_ITEMS;
}

/** The same for its next level. */
export function levelObstacle(entry: TacticEntry): number {
  const next = nextLevelRow(entry);
  if (!next) return Lack.NO_LEVEL_LEFT;
  if (next.star > (entry.info?.star ?? 0)) return Lack.STAR_FIRST;
  const [coin = 0, amount = 0] = next.costRes;
  return holds(next.costItem) && MyLogicData.data!.wealth.getNumByType(coin) >= amount ? 0 : Lack.LEVEL_PRICE;
}

export const canStarUp = (entry: TacticEntry): boolean => !starObstacle(entry);
export const canLevelUp = (entry: TacticEntry): boolean => !levelObstacle(entry);
