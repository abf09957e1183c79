import { type Gear, type Growth, growthOf } from '#features/equip/gearRules';
import { type Bill, legacyOf } from '#features/equip/growthRules';
import type { stItem } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { type Held, heldById, putIn, removeCell, tellCell } from '../bag.ts';
import { changeHero, type HeldHero, heroesOf, isInCrystal } from '../card/index.ts';
import type { Goods, Player } from '../kit/index.ts';

const UNUSED = {
  btLocation: 0,
  btTableID: 0,
  btIndex: 0,
  buyedtype: 0,
  btbinding: 0,
  endtime: 0,
  nparm: 0,
  swskillinfo: 0,
  swrefinepreview: 0,
};

/**
 * A piece as a hero's record has it. What is spread comes last: fields that follow a spread cost Node 20 a hidden class for
 * every single object, and residents wear thousands of pieces.
 */
export const recordOf = (id: Id, gear: Gear): stItem => ({
  i64ItemID: id,
  dwBaseID: gear.dwBaseID,
  dwCount: 1,
  ...growthOf(gear),
  ...UNUSED,
});

export const gearIn = ({ base, grown }: Held): Gear => ({ dwBaseID: base, ...grown });

/** Back into the bag, as the very piece that it was. Whether there is room is the caller's to ask. */
export const putBack = (player: Player, piece: stItem): void =>
  putIn(player, { id: piece.i64ItemID, base: piece.dwBaseID, count: 1, grown: growthOf(piece) });

export const goodsIn = ({ items, coin }: Bill): Goods => [[...items], coin ? [coin[0], coin[1]] : []];

/** One of a player's pieces, wherever it is. */
export interface Owned {
  gear: Gear;
  wearer?: HeldHero;
  change(grown: Partial<Growth>): void;
  destroy(): void;
}

/** What a hero in the crystal shows is only lent to it: the piece is that of its lender. */
export function ownedPiece(player: Player, id: Id): Owned | undefined {
  const held = heldById(player, id);
  if (held) {
    return {
      gear: gearIn(held),
      change: (grown) => tellCell(player, Object.assign(held, { grown: { ...held.grown, ...grown } })),
      destroy: () => removeCell(player, held),
    };
  }
  const isIt = ({ i64ItemID }: stItem) => i64ItemID === id;
  const wearer = heroesOf(player).find((hero) => hero.equips.some(isIt) && !isInCrystal(player, hero));
  if (!wearer) return undefined;
  return {
    gear: wearer.equips.find(isIt)!,
    wearer,
    change: (grown) =>
      changeHero(player, wearer, {
        equips: wearer.equips.map((piece) => (isIt(piece) ? { ...piece, ...grown } : piece)),
      }),
    destroy: () => changeHero(player, wearer, { equips: wearer.equips.filter((piece) => !isIt(piece)) }),
  };
}

/** The heir takes over the other's levels and leaves its own behind, so that nothing is lost. */
export function bequeath(source: Owned, heir: Owned): void {
  heir.change(legacyOf(source.gear));
  source.change(legacyOf(heir.gear));
}
