// Composing, melting, refining and recasting.

import { CastOper, RuneOperCode as Code, ComposeCode, RuneCmd } from '#features/rune/RuneCmd';
import { Batch, meltedOf, POINTS_A_RUNE, recipeOf } from '#features/rune/runeRules';
import type {
  pbAmulet,
  pbQueryMerageAmulet,
  pbQueryModifyAmulet,
  pbQueryReburnAmulet,
  pbQueryResolveAmulets,
} from '#game/kyr/netconnection/command';
import { changeHero, type HeldHero, heroesOf, isInCrystal } from '../card/index.ts';
import { goodsOf } from '../cardMain/levels.ts';
import {
  Coin,
  did,
  type Goods,
  need,
  needCount,
  needGoods,
  type Player,
  parameter,
  pay,
  reward,
} from '../kit/index.ts';
import { bagOf, hasPlacesFor, inBag, needInBag, takeOut } from './bag.ts';
import { refined, roll, runeKinds } from './rolls.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    composedRune: Plain;
    recastRune: Plain;
  }
}

/** What points are exchanged for. */
export const FOR_POINTS = 150005;

/**
 * A list that is too short is filled up with zeros, so an empty one becomes `[0, 0]`.
 */
const asGoods = ([id = 0, count = 0]: readonly number[]): Goods => [id, count];

export function exchange(player: Player): void {
  // Room is checked before the points are taken, so a full bag costs nothing.
  need(hasPlacesFor(player, 1), Code.BAG_FULL);
  pay(player, [Coin.RUNE_POINT, parameter(POINTS_A_RUNE)], Code.TOO_POOR);
  reward(player, [FOR_POINTS, 1]);
}

export function compose(player: Player, { amulets }: pbQueryMerageAmulet): void {
  // Without this, one rune named three times could pass for three.
  need(new Set(amulets).size === amulets.length, ComposeCode.TWICE);
  const runes = needInBag(player, amulets, ComposeCode.NO_SUCH_RUNE);
  // Takes the first two different qualities. Runes of 3, 3 and 4 leave 3 and 4, so `other` is set
  // and the mix is refused; three runes of 3 leave `other` undefined.
  const [quality = 0, other] = new Set(runes.map(({ baseid }) => runeKinds.row(baseid).quality));
  need(other === undefined, ComposeCode.MIXED);
  const { cost, rate, sucItems, failItems } = need(recipeOf(quality, runes.length), ComposeCode.NO_RECIPE);
  // Paying can still fail, so it comes before the runes are taken out.
  pay(player, asGoods(cost), ComposeCode.TOO_POOR);
  takeOut(player, runes);
  // `rate` counts in ten-thousandths: at 2500, a draw of 0.2 gives 2000 and succeeds, while 0.3
  // gives 3000 and fails.
  const isMade = player.chance.next() * 10_000 < rate;
  reward(player, isMade ? asGoods(sucItems) : failItems);
  // A composition in vain counts as a deed too, as the runes and the price are gone either way.
  did(player, 'composedRune');
  player.result(RuneCmd.RET_COM, isMade ? ComposeCode.DONE : ComposeCode.IN_VAIN);
}

export function melt(player: Player, { amuletonlyids }: pbQueryResolveAmulets): void {
  // The length is that of the list as sent. An id named twice counts twice here, but its rune is
  // melted and paid for once.
  needCount(amuletonlyids.length, Batch.MELTED, Code.FAILED);
  const runes = needInBag(player, [...new Set(amuletonlyids)], Code.NO_SUCH_RUNE);
  takeOut(player, runes);
  reward(player, goodsOf(meltedOf(runes.map(({ baseid }) => runeKinds.row(baseid)))));
  player.result(RuneCmd.RET_OPER, Code.DONE);
}

/**
 * `hero` is set only for a rune that is worn, and `tellChange` goes by that to say where the rune
 * is.
 */
interface Found {
  rune: pbAmulet;
  hero?: HeldHero;
}

/** In the bag, or else on the hero; what one in the crystal wears is only lent. */
function needRune(player: Player, id: number, heroId: number): Found {
  // A rune found in the bag settles it, and `heroId` isn't looked at then.
  const rune = inBag(player, id);
  if (rune) return { rune };
  const hero = need(
    heroesOf(player).find(({ cardonlyid }) => cardonlyid === heroId),
    Code.NO_SUCH_RUNE,
  );
  need(!isInCrystal(player, hero), Code.FAILED);
  return {
    hero,
    rune: need(
      hero.amulets.find(({ onlyid }) => onlyid === id),
      Code.NO_SUCH_RUNE,
    ),
  };
}

/**
 * The rune was changed in place, within the hero or the bag, so `changeHero` gets no new values.
 * The count of casts is that of the quality the rune has now, which after refining is that of its
 * new kind.
 */
function tellChange(player: Player, { rune, hero }: Found): void {
  if (hero) changeHero(player, hero);
  player.send(RuneCmd.RET_OPER, {
    inbag: Number(!hero),
    cardonlyid: hero?.cardonlyid,
    amuletonlyid: rune.onlyid,
    target: rune,
    rebornnum: bagOf(player).casts[runeKinds.row(rune.baseid).quality],
  });
  player.result(RuneCmd.RET_OPER, Code.DONE);
}

export function refine(player: Player, { onlyId, cardonlyId }: pbQueryModifyAmulet): void {
  const found = needRune(player, onlyId, cardonlyId);
  const { rune } = found;
  const kind = runeKinds.row(rune.baseid);
  need(kind.refineId, Code.FAILED);
  // A second entry in `dattrs` is a recast that still waits to be saved or discarded. Refining
  // carries on only the first, so the choice has to be made before.
  need(rune.dattrs.length === 1, Code.UNSAVED);
  pay(player, goodsOf(kind.refineCost), Code.ITEMS_SHORT);
  rune.baseid = kind.refineId;
  // `refined` wants the kind as it was before, since it looks up the next one through `refineId`
  // itself. That is why `kind` is read before `baseid` changes.
  rune.dattrs = [refined(rune.dattrs[0]!, kind, player.chance)];
  tellChange(player, found);
}

function rollAgain(player: Player, rune: pbAmulet, withItem: boolean): void {
  const kind = runeKinds.row(rune.baseid);
  const { castCostSrc, castCostItem, superCost, superCnt, quality } = kind;
  need(castCostSrc.length && (superCnt || !withItem), Code.FAILED);
  need(rune.dattrs.length === 1, Code.UNSAVED);
  // Checked by itself only for the sake of the code: who lacks the basic price is too poor, who
  // lacks any of the rest is short of items. The whole is then paid at once.
  needGoods(player, goodsOf(castCostSrc), Code.TOO_POOR);
  pay(player, goodsOf([...castCostSrc, ...castCostItem, ...(withItem ? superCost : [])]), Code.ITEMS_SHORT);
  const { casts } = bagOf(player);
  const count = casts[quality] ?? 0;
  // With a `superCnt` of 10, ten ordinary casts raise the count from 0 to 10, and the next one is
  // lucky and sets it back to 0. All runes of one quality share the count, and casts with the
  // lucky item leave it as it is.
  const isDue = superCnt > 0 && count >= superCnt;
  if (!withItem) casts[quality] = isDue ? 0 : count + 1;
  // The new roll stands second, behind the one still in force, until `recast` keeps one of the
  // two.
  rune.dattrs.push(roll(kind, player.chance, withItem || isDue));
  did(player, 'recastRune');
}

export function recast(player: Player, { optype, amuletonlyid, cardonlyid }: pbQueryReburnAmulet): void {
  const found = needRune(player, amuletonlyid, cardonlyid);
  const { rune } = found;
  // Saving and discarding cost nothing and need a roll that waits. Whatever else is asked for is a
  // new cast, lucky or ordinary.
  if (optype === CastOper.SAVE || optype === CastOper.DISCARD) {
    need(rune.dattrs.length > 1, Code.FAILED);
    rune.dattrs = [rune.dattrs[optype === CastOper.SAVE ? 1 : 0]!];
  } else rollAgain(player, rune, optype === CastOper.LUCKY);
  tellChange(player, found);
}
