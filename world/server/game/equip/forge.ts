/*
 * Raises, resets and merges normal pieces of equipment. `forge` finds the piece, picks a branch by
 * `etype` and works out a step, which `raise` checks, charges and writes; rebirth and inheritance
 * change the piece directly. `synthesise` turns a wish into a batch, takes the gold and the
 * pieces, then hands out products and refunds. In each path the checks stand before the first
 * change to a piece.
 */
import { EquipSynCmd, ForgeCode, Forging, MergeCode } from '#features/equip/EquipSynCmd';
import { isNormal, NORMAL_SLOTS, slotOf } from '#features/equip/gearRules';
import { awakening, intensifying, isRaised, REBORN, refundOfRebirth, type Step } from '#features/equip/growthRules';
import { type Batch, batchOf, recipesOf } from '#features/equip/synthesis/synthesisRules';
import type { pbEquipForgingQuery, pbMerageEquip } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { heldOf, takeOut } from '../bag.ts';
import {
  Coin,
  countOf,
  did,
  FunID,
  type Goods,
  need,
  needCount,
  needGoods,
  needOpen,
  type Player,
  pay,
  refuse,
  reward,
  standingOf,
} from '../kit/index.ts';
import { bequeath, gearIn, goodsIn, type Owned, ownedPiece } from './pieces.ts';

const { CANNOT } = ForgeCode;

function needNormal(player: Player, id: Id): Owned {
  const piece = need(ownedPiece(player, id), CANNOT);
  need(isNormal(piece.gear), CANNOT);
  return piece;
}

function raise(player: Player, piece: Owned, funcId: number, step: Step): void {
  needOpen(player, funcId, CANNOT);
  need(step.level <= standingOf(player, 'level'), CANNOT);
  // The bill that `pay` takes holds these same items beside the coin. Asking for them first keeps
  // the two refusals apart: once the items are there, only the coin can still be short.
  needGoods(player, [...step.items], ForgeCode.ITEMS_SHORT);
  pay(player, goodsIn(step), ForgeCode.TOO_POOR);
  piece.change(step.grown);
}

export function forge(player: Player, { etype, oldItemOnlyId, tarItemOnlyId }: pbEquipForgingQuery): void {
  const piece = needNormal(player, oldItemOnlyId);
  // A snapshot: `change` writes new growth elsewhere and leaves this object as it was. The gain in
  // levels and the refund of a rebirth are both worked out from it after the change.
  const { gear } = piece;
  const done = (code: number, parm1 = 0) => player.result(EquipSynCmd.REQ_INTEN, code, { parm1 });

  if (etype === Forging.ET_QIANGHUA || etype === Forging.ET_QIANGHUA_10) {
    const step = need(intensifying(gear, etype === Forging.ET_QIANGHUA ? 1 : 10, standingOf(player, 'level')), CANNOT);
    raise(player, piece, FunID.EQUIP_INTEN, step);
    done(ForgeCode.INTENSIFIED, step.grown.swlev);
    // From level 12 to 20 this counts 8; a piece without `swlev` counts from 0.
    did(player, 'intensifiedEquipment', { count: step.grown.swlev! - (gear.swlev ?? 0) });
  } else if (etype === Forging.ET_JUEXING) {
    const step = need(awakening(gear), CANNOT);
    raise(player, piece, FunID.EQUIP_WAKE, step);
    done(ForgeCode.AWAKENED, step.grown.swhislev);
  } else if (etype === Forging.ET_CHONGSHENG) {
    need(isRaised(gear), CANNOT);
    piece.change(REBORN);
    reward(player, goodsIn(refundOfRebirth(gear)));
    done(ForgeCode.REBORN);
  } else if (etype === Forging.ET_JICHENG) {
    const heir = needNormal(player, tarItemOnlyId);
    // The two pieces swap levels, so the heir may be raised itself, but it must be another piece
    // of the same slot.
    need(isRaised(gear) && tarItemOnlyId !== oldItemOnlyId && slotOf(heir.gear) === slotOf(gear), CANNOT);
    bequeath(piece, heir);
    done(ForgeCode.INHERITED);
  } else refuse(CANNOT);
}

function single(player: Player, { equippos, srcequipid, targetnum }: pbMerageEquip): Batch {
  const recipe = need(
    recipesOf(equippos).find(({ reqID }) => reqID === srcequipid),
    MergeCode.NO_RECIPE,
  );
  // No upper bound is needed here: the plain pieces held limit the number below.
  needCount(targetnum, Infinity, MergeCode.WRONG_COUNT);
  const plain = heldOf(player, srcequipid).filter((held) => !isRaised(gearIn(held)));
  // With 2 wanted and a `reqCnt` of 3, 6 plain pieces must be there. The batch is then told of
  // those 6 and not of all that is held.
  need(plain.length >= targetnum * recipe.reqCnt, MergeCode.TOO_FEW);
  return batchOf([recipe], () => targetnum * recipe.reqCnt);
}

/** Plain pieces go first. Only a whole chain comes to raised ones, and gives back all that was put into them. */
export function synthesise(player: Player, wish: pbMerageEquip): void {
  need(NORMAL_SLOTS.includes(wish.equippos), MergeCode.WRONG_SLOT);
  const batch = wish.isbatch ? batchOf(recipesOf(wish.equippos), (id) => countOf(player, id)) : single(player, wish);
  need(batch.made, MergeCode.TOO_FEW);
  pay(player, [Coin.GOLD, batch.gold], MergeCode.NO_GOLD);
  // `isRaised` counts as 0 or 1, so plain pieces sort to the front. Of two plain and two raised
  // ones, a `dwCount` of 3 takes both plain and one raised.
  const cells = batch.used.flatMap(({ dwBaseId, dwCount }) =>
    heldOf(player, dwBaseId)
      .sort((a, b) => Number(isRaised(gearIn(a))) - Number(isRaised(gearIn(b))))
      .slice(0, dwCount),
  );
  for (const held of cells) takeOut(player, held, 1);
  reward(player, [batch.gained, cells.map((held) => goodsIn(refundOfRebirth(gearIn(held))))]);
  player.send(EquipSynCmd.RET_MERAGE_EQUIP, { thecode: MergeCode.DONE });
  did(player, 'synthesisedEquipment', { count: batch.made });
}

/** All that synthesis can make. */
export const synthesised = (): Goods => NORMAL_SLOTS.flatMap(recipesOf).map(({ product }): Goods => [product, 1]);
