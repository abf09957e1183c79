import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import type { FragmentTpl } from './tpl/FragmentTpl.ts';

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
