import { Fashiontpl } from '#game/resource/pattern/Fashiontpl';
import type { TableItem } from '#game/resource/pattern/itemLists';
import { countOf, items, kept, type Player, table } from '../kit/index.ts';

export const skins = table(Fashiontpl);

/** The level of each skin that is activated, and by sign the one that is worn. */
export const fresh = () => ({ levels: {} as Record<number, number>, worn: {} as Record<number, number> });
export const ownOf = kept('fashion', fresh);

export const hasFashion = (player: Player, skinId: number): boolean => skinId in ownOf(player).levels;

/** Whether a skin among these goods is the player's already, activated or in the bag. A second one has no use, so none is sold. */
export const hasSkinAmong = (player: Player, goods: readonly Pick<TableItem, 'dwBaseId'>[]): boolean =>
  goods.some(({ dwBaseId }) => {
    const skin = skins.get(items.get(dwBaseId)?.fashion ?? 0);
    return skin !== undefined && (hasFashion(player, skin.id) || countOf(player, dwBaseId) > 0);
  });
