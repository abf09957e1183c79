import type { Id } from '#game/kyr/netconnection/Id';
import { ItemType } from '#game/resource/pattern/ItemKind';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { AttrProviders } from '../card/AttrProviders.ts';
import { bagCards, getCard } from '../card/bagQueries.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { isInCrystal } from '../card/cardBase/holds.ts';
import { powerOf, sumAttrs, withMeta } from '../card/strength/strength.ts';
import { type Gear, GLORY_SLOTS, levelToWear, NORMAL_SLOTS, scoreOf, slotOf } from './gearRules.ts';
import { isHeir, legacyOf } from './growthRules.ts';
import { equipment } from './masterRules.ts';
import { type Piece, pieceIn, pieceOf, piecesOn } from './pieces.ts';

/** The bag's pieces by slot, the best first. It is sorted when somebody first asks after a change. */
let sorted: Map<number, Piece[]> | undefined;

/** Who is about to get a piece of the bag, as the server has yet to say: the next hero is dressed in others. */
const promised = new Map<Id, Id>();

const isFreeFor = (heroId: Id, { i64ItemID }: Piece) => (promised.get(i64ItemID) ?? heroId) === heroId;

/** Of equal pieces the one that was raised further comes first: heroes hand theirs on by way of the bag. */
export const bestFirst = (pieces: readonly Piece[]): Piece[] =>
  pieces
    .map((piece) => ({ piece, score: scoreOf(piece) }))
    .sort((a, b) => b.score - a.score || byLevels(a.piece, b.piece))
    .map(({ piece }) => piece);

const byLevels = (a: Piece, b: Piece): number =>
  b.swhislev - a.swhislev ||
  b.swlev - a.swlev ||
  b.gloryupgradelv - a.gloryupgradelv ||
  Number(a.i64ItemID) - Number(b.i64ItemID);

function shelves(): ReadonlyMap<number, readonly Piece[]> {
  if (sorted) return sorted;
  sorted = new Map();
  const items = MyLogicData.data?.bag.getItemsByType(ItemType.EQUIP) ?? [];
  for (const piece of bestFirst(items.flatMap((item) => (item.equipInfo ? pieceOf(item) : [])))) {
    const { equipType } = piece.equipInfo;
    if (!sorted.get(equipType)?.push(piece)) sorted.set(equipType, [piece]);
  }
  return sorted;
}

/** The best in the bag that the player may use, if it beats what the hero has there. */
function bestFor(card: Card, slot: number): Piece | undefined {
  const best = Wardrobe.inBag(slot).find(
    (piece) => isFreeFor(card.OnlyID, piece) && levelToWear(piece) <= MyLogicData.getLevel(),
  );
  const worn = pieceIn(card, slot);
  return best && scoreOf(best) > (worn ? scoreOf(worn) : 0) ? best : undefined;
}

/** What a hero would wear with these put on. */
function outfitWith(card: Card, pieces: readonly Piece[]): Piece[] {
  const replaced = (old: Piece) => pieces.some((piece) => slotOf(piece) === slotOf(old));
  const worn = pieces.map((piece) => {
    const old = pieceIn(card, slotOf(piece));
    return old && isHeir(piece, old) ? { ...piece, ...legacyOf(old) } : piece;
  });
  return [...piecesOn(card).filter((old) => !replaced(old)), ...worn];
}

/** How strong a hero would be with these put on: suits and masters count. */
function powerWith(card: Card, pieces: readonly Piece[]): number {
  const attrsIn = (equips: readonly Gear[]) => equipment.attrs({ ...card.hero, equips }, AttrProviders.getOwned());
  const lost = attrsIn(piecesOn(card)).map(({ type, value }) => ({ type, value: -value }));
  return powerOf(withMeta(sumAttrs([card.Attrs, attrsIn(outfitWith(card, pieces)), lost])));
}

/** Those that make him strongest, and none if any would weaken him. */
function strongestOf(card: Card, pieces: readonly Piece[]): Piece[] {
  // a bit for each of them
  const choices = Array.from({ length: 2 ** pieces.length }, (_, bits) =>
    pieces.filter((_piece, i) => bits & (1 << i)),
  );
  const rated = choices.map((few) => ({ few, power: powerWith(card, few) }));
  return rated.reduce((best, one) => (one.power > best.power ? one : best)).few;
}

/**
 * All of the player's pieces. It keeps no books of its own, but reads the bag and the heroes as they are, so it doesn't
 * matter which of the two the server tells of first.
 */
export const Wardrobe = {
  bagChanged(): void {
    sorted = undefined;
  },

  /** Keeps pieces for a hero, until the function that it gives is called. */
  promise(pieces: readonly Piece[], heroId: Id): () => void {
    for (const { i64ItemID } of pieces) promised.set(i64ItemID, heroId);
    return () => {
      for (const { i64ItemID } of pieces) promised.delete(i64ItemID);
    };
  },

  /** The best first. */
  inBag: (slot: number): readonly Piece[] => shelves().get(slot) ?? [],

  /** The same without what another hero is about to get. */
  freeFor: (heroId: Id, slot: number): readonly Piece[] =>
    Wardrobe.inBag(slot).filter((piece) => isFreeFor(heroId, piece)),

  /** What heroes in the crystal show is only lent to them. */
  worn: (): Piece[] =>
    bagCards().flatMap((card) => (card.hero.equips.length && !isInCrystal(card) ? piecesOn(card) : [])),

  /** A piece that is on its way between the bag and a hero counts once. */
  all(): Piece[] {
    const pieces = [...[...shelves().values()].flat(), ...Wardrobe.worn()];
    return [...new Map(pieces.map((piece) => [piece.i64ItemID, piece])).values()];
  },

  /** A piece as it is now. For one that a hero has exchanged since it is what he wears in its place. */
  latest({ i64ItemID, cardOnlyID, equipInfo }: Piece): Piece | undefined {
    const wearer = getCard(cardOnlyID);
    const worn = wearer && pieceIn(wearer, equipInfo.equipType);
    return worn ?? Wardrobe.all().find((piece) => piece.i64ItemID === i64ItemID);
  },

  /**
   * The better pieces for these slots. Where all of them together would cost a hero a suit or a master worth more, the rest
   * waits in the bag until there are enough of its own.
   */
  candidatesFor(card: Card, slots: readonly number[]): Piece[] {
    const better = isInCrystal(card) ? [] : slots.flatMap((slot) => bestFor(card, slot) ?? []);
    return !better.length || powerWith(card, better) >= card.Cp ? better : strongestOf(card, better);
  },

  betterFor: (card: Card, slot: number): Piece | undefined =>
    Wardrobe.candidatesFor(card, GLORY_SLOTS.includes(slot) ? GLORY_SLOTS : NORMAL_SLOTS).find(
      (piece) => slotOf(piece) === slot,
    ),
};
