/*
 * Gathers what one hero has on into a single flat list of items. Each kind of gear has its own
 * small function from card to items, and the export runs them all over the same card.
 */
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { SysRef } from '../../../SysRef.ts';
import { piecesOn } from '../../equip/pieces.ts';
import { gemsOn } from '../../gem/socketRules.ts';
import { runesOn } from '../../rune/Rune.ts';
import { itemOf } from '../backItems.ts';
import { badgesOn } from '../badge/Badge.ts';
import type { Card } from '../cardBase/Card.ts';
import { godHoodOn } from '../godHood/GodHood.ts';

/** What a hero wears, a line for each kind of thing. */
const WORN: readonly ((card: Card) => readonly Item[])[] = [
  piecesOn,
  runesOn,
  ({ Pellet }) => Pellet.map(({ itemid, itemcount }) => itemOf(itemid, itemcount)),
  ({ Fates }) => Fates.map(({ baseId, level, starlv }) => itemOf(baseId, 1, { level, starlv })),
  ({ hero }) => gemsOn(hero).map(({ id }) => itemOf(id, 1)),
  (card) => [godHoodOn(card) ?? []].flat(),
  (card) => SysRef.grimoiresManager.wornBy(card),
  badgesOn,
];

/**
 * The result follows the order of WORN. A kind that is absent must give an empty array, which
 * flatMap drops, whereas an undefined would stay in the list as an item.
 */
export const wornBy = (card: Card): Item[] => WORN.flatMap((itemsOn) => itemsOn(card));
