import { WearCode } from '#features/equip/EquipSynCmd';
import { isGlory, isNormal, levelToWear, slotOf } from '#features/equip/gearRules';
import { isHeir, legacyOf } from '#features/equip/growthRules';
import type { stItem } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { heldById, removeCell } from '../bag.ts';
import { changeHero, type HeldHero, isInCrystal, needHero } from '../card/index.ts';
import { did, type Goods, need, needRoom, type Player, standingOf } from '../kit/index.ts';
import { gearIn, putBack, recordOf } from './pieces.ts';

function needWearer(player: Player, id: number): HeldHero {
  const hero = needHero(player, id, WearCode.NO_HERO);
  need(!isInCrystal(player, hero), WearCode.IN_CRYSTAL);
  return hero;
}

const bequeathed = (piece: stItem, other?: stItem): stItem => (other ? { ...piece, ...legacyOf(other) } : piece);

/** Puts on pieces from the bag, each in the place of what was there, whose levels it may take over. Gives what came off. */
export function wear(player: Player, heroId: number, ids: readonly Id[]): stItem[] {
  const hero = needWearer(player, heroId);
  need(ids.length, WearCode.NO_ITEM);
  const cells = ids.map((id) => need(heldById(player, id), WearCode.NO_ITEM));
  const pieces = cells.map((held) => recordOf(held.id, gearIn(held)));
  const slots = new Set(pieces.map(slotOf));
  need(slots.size === pieces.length && pieces.every((piece) => isNormal(piece) || isGlory(piece)), WearCode.WRONG_SLOT);
  need(
    pieces.every((piece) => levelToWear(piece) <= standingOf(player, 'level')),
    WearCode.LOW_LEVEL,
  );

  const replaced = hero.equips.filter((piece) => slots.has(slotOf(piece)));
  const kept = hero.equips.filter((piece) => !slots.has(slotOf(piece)));
  const heirOf = (old: stItem) => pieces.find((piece) => isHeir(piece, old));
  const forerunnerOf = (piece: stItem) => replaced.find((old) => isHeir(piece, old));
  const worn = pieces.map((piece) => bequeathed(piece, forerunnerOf(piece)));
  for (const held of cells) removeCell(player, held);
  for (const piece of replaced) putBack(player, bequeathed(piece, heirOf(piece)));
  changeHero(player, hero, { equips: [...kept, ...worn] });
  did(player, 'woreEquipment', { count: pieces.length });
  return replaced;
}

/** Takes off those that he still wears: one may just have come off by hand. */
export function takeOff(player: Player, heroId: number, ids: readonly Id[]): void {
  const hero = needWearer(player, heroId);
  const pieces = hero.equips.filter(({ i64ItemID }) => ids.includes(i64ItemID));
  need(pieces.length, WearCode.TAKEN_OFF);
  const goods = pieces.map(({ dwBaseID }): Goods => [dwBaseID, 1]);
  needRoom(player, goods, WearCode.BAG_FULL);
  for (const piece of pieces) putBack(player, piece);
  changeHero(player, hero, { equips: hero.equips.filter((piece) => !pieces.includes(piece)) });
}

/** Of a hero that is reborn or gone. A mail would forget their levels, so they go into the bag even when it is full. */
export function strip(player: Player, hero: HeldHero): stItem[] {
  const pieces = hero.equips.splice(0);
  for (const piece of pieces) putBack(player, piece);
  return pieces;
}
