import type { Id } from '#game/kyr/netconnection/Id';
import type { EquipTpl } from '#game/resource/pattern/EquipTpl';
import { readItemTemplate } from '#game/resource/pattern/readItemTemplate';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import type { Card } from '../card/cardBase/Card.ts';
import type { Hero } from '../card/strength/Hero.ts';
import { type Gear, type Growth, growthOf } from './gearRules.ts';

/** A piece of equipment as screens show it: an item with its rows and all of its levels. */
export type Piece = Readonly<
  Item &
    Growth & {
      dwBaseID: number;
      /** 0 for one that is only shown. */
      i64ItemID: Id;
      equipInfo: EquipTpl;
      /** Who wears it, or 0. */
      cardOnlyID: Id;
    }
>;

/** Of an item in the bag, a reward, or a hero's record. */
export function pieceOf(source: Item | (Gear & { i64ItemID?: Id }), cardOnlyID: Id = 0): Piece {
  const dwBaseID = 'dwBaseId' in source ? source.dwBaseId : source.dwBaseID;
  const { i64ItemID = 0 } = source;
  const piece = {
    ...growthOf({ ...source, dwBaseID }),
    dwBaseId: dwBaseID,
    dwBaseID,
    dwCount: 1,
    i64ItemID,
    i64Id: i64ItemID,
    cardOnlyID,
  };
  readItemTemplate(piece);
  return piece as Piece;
}

const worn = new WeakMap<Hero, readonly Piece[]>();

/** What a hero wears, the player's or another's, in the order of the slots. */
export function piecesOn({ hero, OnlyID }: Card): readonly Piece[] {
  const pieces =
    worn.get(hero) ??
    hero.equips
      .filter(({ dwBaseID }) => dwBaseID)
      .map((record) => pieceOf(record, OnlyID))
      .sort((a, b) => a.equipInfo.equipType - b.equipInfo.equipType);
  worn.set(hero, pieces);
  return pieces;
}

export const pieceIn = (card: Card, slot: number): Piece | undefined =>
  piecesOn(card).find(({ equipInfo }) => equipInfo.equipType === slot);
