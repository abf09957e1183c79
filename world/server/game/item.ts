/*
 * Handles what players do with the contents of their bags. Requests name cells or item ids, which
 * are first turned into shares of held heaps; using, composing and selling then work on those.
 * Checks come before the first `takeOut` or `pay`, so that a refused request costs nothing.
 * Refusals go back through `refused`, which picks the message that the client expects for the
 * command.
 */
import { BagCmd, ChooseCode, ComposeCode, MeltCode, UseCode } from '#features/bag/BagCmd';
import { meltReturns } from '#features/bag/meltReturns';
import { SelectBoxTpl } from '#features/tips/tpl/SelectBoxTpl';
import type { stTwoVal } from '#game/kyr/netconnection/generated/messages';
import { FragmentTpl } from '#game/resource/pattern/FragmentTpl';
import { ItemType } from '#game/resource/pattern/ItemKind';
import { ItemNotice } from '#gamePlay/proxys/logicImpl/ItemNotice';
import { type Held, heldById, heldOf, takeOut } from './bag.ts';
import { freePlaces, giveHero, noteHero } from './card/index.ts';
import { contentsOf } from './contents.ts';
import { makeGlory } from './equip/glory.ts';
import {
  did,
  type Feature,
  type Goods,
  give,
  items,
  lotsOf,
  need,
  needCount,
  needRoom,
  type Player,
  pay,
  reward,
  table,
  times,
} from './kit/index.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    usedItem: Plain;
    soldItem: Plain;
    /** So many heroes, of these fragments. */
    composedHero: Plain;
  }
}

/** Some of what lies in one cell. */
type Share = readonly [held: Held, count: number];

const recipes = table(FragmentTpl);
/**
 * Looked up by the id of the box that is opened.
 */
const choices = table(SelectBoxTpl);

/** The cells that a request names, each once. */
function sharesOf(player: Player, wanted: readonly stTwoVal[], missing: number, tooFew: number): Share[] {
  // A cell named twice would have each share checked against the full heap: two shares of 4 would
  // both pass on a heap of 5.
  need(wanted.length > 0 && new Set(wanted.map(({ key }) => key)).size === wanted.length, missing);
  return wanted.map(({ key, val }) => {
    const held = need(heldById(player, key), missing);
    needCount(val, held.count, tooFew);
    return [held, val];
  });
}

/** Uses things up, and gives what was in them. */
function use(player: Player, held: Held, count: number): void {
  const { base, endtime } = held;
  // The smaller of heap and batch limit counts: 30 held with a limit of 10 allow 10. An item
  // without a limit, or with 0, is used one at a time.
  needCount(count, Math.min(held.count, items.row(base).maxCnt4Batch || 1));
  // No `endtime` means that it doesn't expire; at the exact moment of `endtime` it already has.
  need(!endtime || player.now < endtime, UseCode.EXPIRED);
  // Settled before anything is taken, so an item without contents stays in the bag.
  const contents = need(contentsOf(player, base, count));
  takeOut(player, held, count);
  player.send(ItemNotice.RET_ITEM_USE);
  reward(player, contents);
  did(player, 'usedItem', { of: base, count });
}

/** Makes heroes of fragments: those that are asked for, as long as there are places for them. */
function compose(player: Player, wanted: readonly stTwoVal[]): void {
  // All batches are checked before the first is composed, so one bad cell refuses the whole
  // request.
  const batches = sharesOf(player, wanted, ComposeCode.NO_PIECES, ComposeCode.TOO_FEW).map(([held, pieces]) => {
    need(items.row(held.base).type === ItemType.CARD_FRAGMENT, ComposeCode.NO_RECIPE);
    const recipe = need(recipes.get(held.base), ComposeCode.NO_RECIPE);
    // Only whole heroes: at 10 pieces each, 30 pieces ask for 3 and 25 are refused.
    need(pieces % recipe.reqNum === 0, ComposeCode.TOO_FEW);
    return { held, recipe, asked: pieces / recipe.reqNum };
  });
  need(freePlaces(player) > 0, ComposeCode.HEROES_FULL);
  const made = new Map<number, number>();
  for (const { held, recipe, asked } of batches) {
    // Places are counted anew for each batch. If two batches ask for 3 each and 4 places are free,
    // the first makes 3 and the second 1; only the pieces of heroes really made are taken.
    const count = Math.min(asked, freePlaces(player));
    if (!count) break;
    takeOut(player, held, count * recipe.reqNum);
    for (let i = 0; i < count; i++) {
      // A product is a pair of card id and weight; one without a weight counts as 1.
      const [cardid = 0] = player.chance.pick(recipe.products, ([, weight = 1]) => weight);
      giveHero(player, cardid);
      noteHero(player, cardid);
      made.set(cardid, (made.get(cardid) ?? 0) + 1);
    }
    did(player, 'composedHero', { of: held.base, count });
  }
  const heros = [...made].map(([itemid, itemcount]) => ({ itemid, itemcount }));
  player.send(BagCmd.RET_FRAG_COMP, { thecode: ComposeCode.DONE, heros, iscard: true });
}

/**
 * What comes back is worked out for all shares, and room for it is checked, before the first heap
 * is touched.
 */
function sell(player: Player, shares: readonly Share[]): void {
  const returns = shares.map(([{ base, grown }, count]) => {
    const baseInfo = items.row(base);
    need(baseInfo.canMelt, MeltCode.NOT_FOUND);
    return times([...meltReturns({ dwBaseId: base, baseInfo, ...grown })], count);
  });
  needRoom(player, returns, MeltCode.BAG_FULL);
  for (const [held, count] of shares) takeOut(player, held, count, { quietly: true });
  // Runs after the taking, so `count` is what is left in the heap: only the ids of emptied heaps
  // are listed.
  player.send(BagCmd.MSG_MELT_RESULT, { items: shares.flatMap(([{ id, count }]) => (count ? [] : id)) });
  player.send(BagCmd.RET_MELT);
  reward(player, returns);
  for (const [{ base }, count] of shares) did(player, 'soldItem', { of: base, count });
}

/** So many of an item, from its oldest heaps on. */
function oldest(player: Player, base: number, count: number): Share[] {
  const heaps = heldOf(player, base);
  const all = heaps.reduce((sum, heap) => sum + heap.count, 0);
  // The wanted number is checked against all heaps together, so the loop below can fill it
  // completely.
  needCount(count, all, MeltCode.NOT_FOUND);
  let left = count;
  // Heaps of 3, 5 and 4 with 6 wanted give shares of 3 and 3; the third heap is left out, as no
  // share of 0 may reach `sell`.
  return heaps.flatMap((heap): Share[] => {
    const share = Math.min(left, heap.count);
    left -= share;
    return share ? [[heap, share]] : [];
  });
}

const sellCells = (player: Player, wanted: readonly stTwoVal[]) =>
  sell(player, sharesOf(player, wanted, MeltCode.NOT_FOUND, MeltCode.NOT_FOUND));

/** What players do with the things in their bags: use them, choose from them, make heroes of them, sell them. */
export const item: Feature = {
  requests: {
    // Always a single one, whatever the size of the heap.
    [ItemNotice.REQ_ITEM_USE]: (player, { i64id }) => use(player, need(heldById(player, i64id)), 1),
    [ItemNotice.REQ_BATCH_USE](player, { nItemID, nItemNum }) {
      const held = need(heldById(player, nItemID));
      const { type } = items.row(held.base);
      // The whole number of pieces goes to `compose`, so it must be a multiple of what the recipe
      // needs.
      if (type === ItemType.CARD_FRAGMENT) compose(player, [{ key: nItemID, val: nItemNum }]);
      // here the number is no count, but the piece that is wanted
      else if (type === ItemType.GLORY_FRAGMENT) makeGlory(player, held, nItemNum);
      else use(player, held, nItemNum);
    },
    [BagCmd.REQ_FRAG_COM]: (player, { itemonlyids }) => compose(player, itemonlyids),
    [BagCmd.REQ_CHOOSE](player, { dwBaseID, items: wanted }) {
      const offered = need(choices.get(dwBaseID), ChooseCode.WRONG).items;
      const count = wanted.reduce((sum, { itemcount }) => sum + itemcount, 0);
      // Here `itemid` is a position in the box's list, not the id of an item. A position that
      // isn't there refuses the whole choice.
      const prize = lotsOf(
        wanted.map(({ itemid, itemcount }) => times(need(offered[itemid], ChooseCode.WRONG), itemcount)),
      );
      need(count > 0, ChooseCode.WRONG);
      const heroes = prize.filter(({ itemid }) => items.get(itemid)?.type === ItemType.CARD);
      // Heroes are checked by themselves first, so that a lack of places for them gets its own
      // code and not that of a full bag.
      needRoom(player, heroes, ChooseCode.HEROES_FULL);
      needRoom(player, prize, ChooseCode.BAG_FULL);
      // One box is paid for each thing chosen: 2 of one and 1 of another cost 3 boxes.
      pay(player, [dwBaseID, count], ChooseCode.TOO_FEW);
      reward(player, prize);
      player.result(BagCmd.REQ_CHOOSE, ChooseCode.DONE);
      did(player, 'usedItem', { of: dwBaseID, count });
    },
    [BagCmd.REQ_MELT]: (player, { itemid, delnum }) => sell(player, oldest(player, itemid, delnum)),
    [BagCmd.REQ_MELT_EQUIP]: (player, { itemonyids }) => sellCells(player, itemonyids),
    [BagCmd.REQ_SELL_ITEM](player, { itemOnlyIds }) {
      sellCells(
        player,
        itemOnlyIds.map((key) => ({ key, val: heldById(player, key)?.count ?? 0 })),
      );
    },
  },
  refused(player, code, cmd) {
    // A batch use may have been a composing, so it counts as one here; the code then decides
    // whether the composing message fits.
    const isCompose = cmd === BagCmd.REQ_FRAG_COM || cmd === ItemNotice.REQ_BATCH_USE;
    const isSale = cmd === BagCmd.REQ_MELT || cmd === BagCmd.REQ_MELT_EQUIP || cmd === BagCmd.REQ_SELL_ITEM;
    if (code === UseCode.EXPIRED) player.result(BagCmd.RET_BAG_OPERATION, code);
    else if (isCompose && Object.values<number>(ComposeCode).includes(code)) {
      player.send(BagCmd.RET_FRAG_COMP, { thecode: code });
    } else player.result(isSale ? BagCmd.RET_MELT : cmd, code);
  },

  /** Fragments of every third hero: too few, enough for one, enough for several. And something for each tab. */
  veteran(player) {
    const ofType = (type: number) => items.all.filter((row) => row.type === type);
    const fragments = ofType(ItemType.CARD_FRAGMENT).filter(({ cardID }, i) => i % 3 === 0 || !cardID);
    const enoughFor = [0.4, 1.2, 0.7, 0.1, 2.5];
    // The factors take turns: for recipes of 10 pieces, five fragments in a row come to 4, 12, 7,
    // 1 and 25. Equipment is given only if it can be melted.
    const goods: Goods = [
      fragments.map(({ id }, i): Goods => [id, Math.ceil(recipes.row(id).reqNum * enoughFor[i % enoughFor.length]!)]),
      ofType(ItemType.EQUIP).flatMap(({ id, canMelt }): Goods[] => (canMelt ? [[id, 1]] : [])),
      [ItemType.RELIC, ItemType.COLLECTION].flatMap(ofType).map(({ id }): Goods => [id, 2]),
    ];
    give(player, goods);
  },
};
