import type { FragmentTpl } from '#game/resource/pattern/FragmentTpl';
import { ItemKind } from '#game/resource/pattern/ItemKind';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';

/** Tables write "0" for no text. */
export const isSaid = (text: string) => text !== '' && text !== '0';

export const hasUse = ({ baseInfo }: Item) => isSaid(baseInfo!.useStr);
export const hasWays = ({ baseInfo }: Item) => isSaid(baseInfo!.getWay);

/** A hero's fragments have one recipe, those of glory equipment several, all else none. */
export const recipesOf = ({ fragTpl }: Item): readonly FragmentTpl[] => [fragTpl ?? []].flat();

export const piecesNeeded = (fragment: Item) => recipesOf(fragment)[0]?.reqNum ?? 0;

/** How many heroes a heap of fragments is enough for. */
export function timesComposable(fragment: Item): number {
  const needed = piecesNeeded(fragment);
  return needed && Math.floor((fragment.dwCount ?? 0) / needed);
}

/** Whether an item that is no fragment is of those that light a dot, at this level of the player. */
function wantsDot({ baseInfo }: Item, level: number): boolean {
  const { redDot2Use, redDotLev } = baseInfo!;
  return Boolean(redDot2Use) && level >= (redDotLev[0] ?? 0);
}

/** Whether an item has its dot now: fragments when there is enough of all that they need. */
export function isReady(item: Item, level: number, wealthOf: (type: number) => number): boolean {
  if (!ItemKind.isCardFragment(item) && !ItemKind.isGloryFragment(item)) return wantsDot(item, level);
  const recipe = recipesOf(item).findLast(({ rdTip }) => rdTip);
  if (!recipe || (item.dwCount ?? 0) < recipe.reqNum) return false;
  return ItemKind.isCardFragment(item) || recipe.reqRes.every(([type = 0, amount = 0]) => wealthOf(type) >= amount);
}
