/*
 * Carries out the operations on glory pieces and makes such pieces of fragments. `operate` turns
 * ids into owned pieces, checks them all and only then calls the entry of `OPERATIONS` for the
 * option, whose return value is the code of success. The three ways of raising share one body,
 * built by `raising` from a step function and its codes. `makeGlory` stands apart and starts from
 * a cell of fragments in the bag.
 */
import { GloryCode, GloryMakingCode, GloryOption } from '#features/equip/EquipSynCmd';
import { type Gear, isGlory, slotOf } from '#features/equip/gearRules';
import {
  inscribing,
  isRaised,
  REBORN,
  refundOfRebirth,
  refundOfResolve,
  type Step,
  strengthening,
  upgrading,
} from '#features/equip/growthRules';
import { gloryPieceOf } from '#features/equip/synthesis/synthesisRules';
import type { Id } from '#game/kyr/netconnection/Id';
import { FragmentTpl } from '#game/resource/pattern/FragmentTpl';
import { ItemType } from '#game/resource/pattern/ItemKind';
import { ItemNotice } from '#gamePlay/proxys/logicImpl/ItemNotice';
import { type Held, takeOut } from '../bag.ts';
import { did, type Goods, items, need, needRoom, type Player, pay, reward, standingOf, table } from '../kit/index.ts';
import { bequeath, goodsIn, type Owned, ownedPiece } from './pieces.ts';

/** Gets the pieces that were named, at least one, and gives its code of success. */
type Operation = (player: Player, pieces: readonly [Owned, ...Owned[]]) => number;

/**
 * Builds an operation on the first named piece; further ones are ignored. A `stepOf` that gives
 * nothing means that the piece can go no further, which is told with `atTop`.
 */
const raising =
  (stepOf: (gear: Gear) => Step | undefined, done: number, atTop: number, tooEarly: number): Operation =>
  (player, [piece]) => {
    need(piece.wearer, GloryCode.NOT_WORN);
    const step = need(stepOf(piece.gear), atTop);
    need(step.level <= standingOf(player, 'level'), tooEarly);
    // Items and coin are charged together here, so a lack of either gives the same code.
    pay(player, goodsIn(step), GloryCode.ITEMS_SHORT);
    piece.change(step.grown);
    did(player, 'raisedGlory');
    return done;
  };

const OPERATIONS: Readonly<Record<number, Operation | undefined>> = {
  [GloryOption.UPGRADE]: raising(upgrading, GloryCode.UPGRADED, GloryCode.TOP_LEVEL, GloryCode.TOO_EARLY_TO_UPGRADE),
  [GloryOption.STRENGTHEN]: raising(
    strengthening,
    GloryCode.STRENGTHENED,
    GloryCode.TOP_STRENGTH,
    GloryCode.TOO_EARLY_TO_STRENGTHEN,
  ),
  [GloryOption.GLYPH]: raising(
    inscribing,
    GloryCode.INSCRIBED,
    GloryCode.TOP_INSCRIPTION,
    GloryCode.TOO_EARLY_TO_INSCRIBE,
  ),
  [GloryOption.REBORN](player, [piece]) {
    need(isRaised(piece.gear), GloryCode.NOTHING_TO_UNDO);
    piece.change(REBORN);
    // `gear` still holds the levels from before the change, and the refund depends on that.
    reward(player, goodsIn(refundOfRebirth(piece.gear)));
    return GloryCode.REBORN;
  },
  [GloryOption.RESOLVE](player, pieces) {
    // The pieces are gone before the refund is reckoned, but their `gear` was read beforehand and
    // outlives them.
    for (const piece of pieces) piece.destroy();
    reward(player, refundOfResolve(pieces.map(({ gear }) => gear)));
    return GloryCode.RESOLVED;
  },
  [GloryOption.INHERIT](_player, [source, named]) {
    // The second id is the heir. The type promises only one piece, so a request with a single id
    // is refused here.
    const heir = need(named, GloryCode.NO_PIECE);
    need(slotOf(heir.gear) === slotOf(source.gear), GloryCode.WRONG_SLOT);
    bequeath(source, heir);
    return GloryCode.INHERITED;
  },
};

export function operate(player: Player, option: number, ids: readonly Id[]): number {
  const operation = need(OPERATIONS[option]);
  // Ids 5 and 5 make a set of one against a list of two. Let through, a piece named twice would
  // have its gear counted twice in the refund of a resolve.
  need(new Set(ids).size === ids.length, GloryCode.NO_PIECE);
  // One id that is not his refuses the whole request before anything has changed.
  const pieces = ids.map((id) => need(ownedPiece(player, id), GloryCode.NO_PIECE));
  need(
    pieces.every(({ gear }) => isGlory(gear)),
    GloryCode.WRONG_SLOT,
  );
  // An empty list passes the checks above and is stopped here.
  return operation(player, [need(pieces[0], GloryCode.NO_PIECE), ...pieces.slice(1)]);
}

const recipes = table(FragmentTpl);

/** Makes one piece of fragments: the player names which. */
export function makeGlory(player: Player, fragments: Held, product: number): void {
  const { reqNum, reqRes } = need(recipes.rows(fragments.base).find((recipe) => gloryPieceOf(recipe) === product));
  need(fragments.count >= reqNum, GloryMakingCode.TOO_FEW);
  // Room is asked for while the fragments still lie in the bag. Paying comes next and can also
  // refuse, so they are taken only after it.
  needRoom(player, [product, 1], GloryMakingCode.BAG_FULL);
  pay(
    player,
    reqRes.map(([type = 0, amount = 0]): Goods => [type, amount]),
    GloryMakingCode.TOO_POOR,
  );
  takeOut(player, fragments, reqNum);
  player.send(ItemNotice.RET_ITEM_USE);
  reward(player, [product, 1]);
}

/** All that fragments can become. */
export const madeOfFragments = (): Goods =>
  recipes.all
    .filter(({ id }) => items.row(id).type === ItemType.GLORY_FRAGMENT)
    .map((recipe): Goods => [gloryPieceOf(recipe), 1]);
