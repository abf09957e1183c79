/*
 * Lets a player seat heroes in the slots of a crystal, where they take on a level and an outfit
 * that his top heroes lend. Requests check their conditions with need before they pay, and pay
 * before they change the state behind crystalOf. Most then end in done, whose tell lends anew and
 * sends the crystal ahead of the result. A guest's own level and gear wait in his slot until he
 * leaves. Deeds that touch heroes merely mark the player stale, and afterwards works the crystal
 * out once for however many there were.
 */
import { Hold } from '#features/card/Hold';
import { TOP_HEROES } from '#features/equip/resonance';
import { ECEquipCmd } from '#features/equipCrystal/ECEquipCmd';
import { PlanDraft } from '#features/equipCrystal/PlanDraft';
import { emptyPlan } from '#features/equipCrystal/planRules';
import { CrystalParam, limitRaisers, limitRow, mostStones, slotPrice } from '#features/levCrystal/crystalRules';
import { CrystalCode as Code, LevCrystalCmd, LimitCode, PayWith, StoneCode } from '#features/levCrystal/LevCrystalCmd';
import { bagOf } from '../bag.ts';
import {
  changeHero,
  type HeldHero,
  heroesOf,
  heroKinds,
  heroLevels,
  heroStars,
  needHero,
  raised,
} from '../card/index.ts';
import { goodsOf } from '../cardMain/levels.ts';
import { newFate } from '../fate/bag.ts';
import {
  did,
  FAILED,
  type Feature,
  FunID,
  give,
  need,
  type Player,
  parameter,
  pay,
  refuse,
  times,
} from '../kit/index.ts';
import { bagOf as runeBagOf } from '../rune/bag.ts';
import { lend, markStale, tell, tellIfStale } from './lending.ts';
import { offerOf } from './outfits.ts';
import { applyPlan, hasPlans, tellPlans, use } from './plans.ts';
import { bare, crystalLevOf, crystalOf, guestOf, guestsOf, outfitOf, type Slot, topHeroesOf } from './state.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    placedInCrystal: Plain;
  }
}

/**
 * The guests are positions in the player's list of heroes, not ids, so a veteran needs at least 18
 * heroes. There must be fewer guests than slots, because the slot after the last guest is set to
 * rest.
 */
const VETERANS = { slots: 7, stones: 12, guests: [14, 15, 16, 17], gems: [140103, 140103, 140703] };

/**
 * Clients count slots from 1. An index of 0 or one past the end finds nothing in the array and is
 * refused.
 */
const needSlot = (player: Player, index: number): Slot => need(crystalOf(player).slots[index - 1], Code.NO_SUCH_SLOT);

/**
 * Tells first, so that heroes already have what is lent to them and the client knows the new
 * crystal when the code arrives.
 */
function done(player: Player, code: number, more?: Parameters<Player['result']>[2]): void {
  tell(player);
  player.result(LevCrystalCmd.RET_OPER, code, more);
}

/**
 * Must run before lend touches the hero, since what he has at this moment is what he gets back on
 * leaving. With a bare wish and no plan he wears nothing in the slot until a plan or a single
 * change gives him something.
 */
function place(slot: Slot, hero: HeldHero): void {
  const { cardonlyid: id, lev, insqua } = hero;
  slot.guest = { id, own: { ...outfitOf(hero), lev, insqua }, planId: 0, wish: bare() };
}

function breakLimit(player: Player): void {
  const crystal = crystalOf(player);
  need(crystal.breach && crystalLevOf(player) >= parameter(CrystalParam.LIMIT_FROM), LimitCode.TOO_LOW);
  const next = need(limitRow(crystal.beyond + 1), LimitCode.TOP_LEVEL);
  const raisers = limitRaisers(heroesOf(player), ({ cardid }) => heroStars.row(cardid), parameter);
  // The heroes who count as raisers set how far the limit can go. Were each worth 5 levels, two
  // raisers would let a crystal at 9 take its tenth step and refuse one at 10.
  need(crystal.beyond < raisers.length * parameter(CrystalParam.LIMIT_LEVELS_EACH), LimitCode.CAPPED);
  pay(player, goodsOf(next.item), LimitCode.TOO_POOR);
  crystal.beyond++;
  // Telling also lends, which is how the new limit reaches the top heroes and the guests.
  tell(player);
  player.send(LevCrystalCmd.RET_LIMIT_LEV, { ret: LimitCode.DONE });
}

/** A kind of thing is lent only if all top heroes have some: those without get the like of another's, and plain gems. */
export function dressTopAlike(player: Player): void {
  const heroes = topHeroesOf(player);
  // The last top hero who has any serves as the model, here and for the two kinds below. If nobody
  // has any, the list is empty and the heroes stay without.
  const equips = heroes.findLast((hero) => hero.equips.length)?.equips ?? [];
  const fates = heroes.findLast((hero) => hero.fates.length)?.fates ?? [];
  const runes = heroes.findLast((hero) => hero.amulets.length)?.amulets ?? [];
  for (const hero of heroes) {
    // Copies take fresh ids from the bag's counter, because a piece on offer is recognised by its
    // id alone when a wish is fitted.
    if (!hero.equips.length) hero.equips = equips.map((piece) => ({ ...piece, i64ItemID: bagOf(player).next++ }));
    if (!hero.fates.length)
      hero.fates = fates.map(({ baseId, level, cellIndex }) => ({ ...newFate(player, baseId, level), cellIndex }));
    if (!hero.amulets.length) hero.amulets = runes.map((rune) => ({ ...rune, onlyid: runeBagOf(player).next++ }));
    if (!hero.gemstones.some(Boolean)) hero.gemstones = [...VETERANS.gems];
  }
}

/** The six heroes of the highest levels lend the least of these to whoever sits in a slot. */
export const levCrystal: Feature = {
  after: ['card', 'equip', 'fate', 'format', 'gem', 'rune'],
  funcId: FunID.LEV_CRYSTAL,
  closed: Code.CLOSED,
  enter(player) {
    // Has to come before the plans: it lends, and lending can add newly lent things to the wishes
    // that tellPlans reads.
    tell(player);
    if (hasPlans(player)) tellPlans(player);
  },
  afterwards: tellIfStale,
  deeds: { strengthChanged: markStale, gotHero: markStale, lostHeroes: markStale, reachedLevel: markStale },

  requests: {
    [LevCrystalCmd.REQ_CRYSTAL_INFO]: tell,
    [LevCrystalCmd.REQ_BREAK_LEV](player) {
      const crystal = crystalOf(player);
      const level = crystalLevOf(player);
      need(!crystal.breach, Code.BROKEN_ALREADY);
      need(level >= parameter(CrystalParam.BREAK_FROM), Code.TOO_LOW_TO_BREAK);
      crystal.breach = true;
      done(player, Code.BROKEN);
    },
    [LevCrystalCmd.REQ_UPGRADE_LEV](player) {
      const crystal = crystalOf(player);
      need(crystal.breach, Code.NOT_BROKEN);
      const next = need(heroLevels.get(crystalLevOf(player) + 1), Code.TOP_LEVEL);
      // The price of one level for one hero, paid for as many heroes as there are at the top.
      pay(player, times(goodsOf(next.cost2), TOP_HEROES), Code.TOO_POOR_TO_RISE);
      // Lending only ever raises maxLev, so the level bought here survives the tell that follows.
      crystal.maxLev = next.id;
      done(player, Code.RISEN);
    },
    [LevCrystalCmd.REQ_OPEN_SLOT](player, { fromType }) {
      const { slots } = crystalOf(player);
      need(slots.length < parameter(CrystalParam.SLOTS), Code.ALL_SLOTS_OPEN);
      if (fromType === PayWith.ITEM)
        pay(
          player,
          [parameter(CrystalParam.SLOT_ITEM), slotPrice('item', slots.length, parameter)],
          Code.ITEMS_SHORT_TO_OPEN,
        );
      else
        pay(
          player,
          [parameter(CrystalParam.SLOT_COIN), slotPrice('coin', slots.length, parameter)],
          Code.TOO_POOR_TO_OPEN,
        );
      // The price above depends on how many slots were open before this one. A freeAt of 0 lies in
      // the past, so the slot can be used at once.
      slots.push({ freeAt: 0 });
      done(player, Code.OPENED);
    },
    [LevCrystalCmd.REQ_ADD_CARD](player, { cellIndex, cardonlyid }) {
      const slot = needSlot(player, cellIndex);
      const hero = needHero(player, cardonlyid, Code.NO_SUCH_HERO);
      need(!slot.guest, Code.SLOT_TAKEN);
      need(slot.freeAt <= player.now, Code.SLOT_RESTS);
      need(!guestOf(player, cardonlyid), Code.IS_PLACED);
      // A top hero is one of the lenders, so he can't borrow as well.
      need(!topHeroesOf(player).includes(hero), Code.IS_TOP);
      // Read before lending, which brings a guest up to the crystal's level. A hero of 120 in a
      // crystal of 200 is lent 200, while parm3 still reports 120.
      const ownLevel = hero.lev;
      place(slot, hero);
      lend(player);
      did(player, 'placedInCrystal');
      done(player, Code.PLACED, { parm1: cardonlyid, parm2: hero.lev, parm3: ownLevel });
    },
    [LevCrystalCmd.REQ_REMOVE_CARD](player, { cellIndex }) {
      const slot = needSlot(player, cellIndex);
      const { id, own } = need(slot.guest, Code.SLOT_EMPTY);
      // The guest has to be gone before done lends again, or he would be treated as a member and
      // be lent everything once more. As he no longer is one, that same lending also sets his
      // stones and raised limit back to 0, unless he now belongs to the top.
      delete slot.guest;
      slot.freeAt = Math.floor(player.now) + parameter(CrystalParam.REST_SECONDS);
      changeHero(player, needHero(player, id), own);
      done(player, Code.REMOVED);
    },
    [LevCrystalCmd.REQ_RESET_SLOT_CD](player, { fromType, index }) {
      const slot = needSlot(player, index);
      // A slot had to be ready when its guest sat down, so this also refuses to charge for an
      // occupied one.
      need(slot.freeAt > player.now, Code.SLOT_IS_READY);
      if (fromType === PayWith.ITEM)
        pay(
          player,
          [parameter(CrystalParam.RESET_ITEM), parameter(CrystalParam.RESET_ITEMS)],
          Code.ITEMS_SHORT_TO_RESET,
        );
      else
        pay(player, [parameter(CrystalParam.RESET_COIN), parameter(CrystalParam.RESET_COINS)], Code.TOO_POOR_TO_RESET);
      slot.freeAt = 0;
      done(player, Code.DONE);
    },
    // this world's crystal has no bonus to raise, and makes no pills
    [LevCrystalCmd.REQ_UPGRADE_BUFF]: () => refuse(Code.NO_BONUS),
    [LevCrystalCmd.REQ_MAKE_STUFF]: () => refuse(Code.TOO_MANY_PILLS),
    [LevCrystalCmd.REQ_GET_STUFF]: () => refuse(Code.NO_PILLS),
    [LevCrystalCmd.REQ_USE_STONE](player) {
      const crystal = crystalOf(player);
      need(crystal.stones < mostStones(), StoneCode.ALL_USED);
      pay(player, [parameter(CrystalParam.STONE), 1], StoneCode.NONE_HELD);
      crystal.stones++;
      // Puts the new count on the heroes without sending the whole crystal; the result carries the
      // count in parm1. Stones work only while the top is complete.
      lend(player);
      player.result(LevCrystalCmd.REQ_USE_STONE, StoneCode.USED, { parm1: crystal.stones });
    },
    [LevCrystalCmd.REQ_LIMIT_LEV]: breakLimit,
    [LevCrystalCmd.REQ_CRYSTAL_PLAN]: (player, { infos }) =>
      tellPlans(
        player,
        infos.map(({ page }) => page),
      ),
    [ECEquipCmd.REQ_ECRYSTAL_USE]: use,
  },
  // Answers in the form that fits the request: the limit has its own message and its own code for
  // a plain failure, stones and plans answer under their own command, and everything else shares
  // RET_OPER.
  refused(player, code, cmd) {
    if (cmd === LevCrystalCmd.REQ_LIMIT_LEV) player.send(cmd, { ret: code === FAILED ? LimitCode.FAILED : code });
    else if (cmd === LevCrystalCmd.REQ_USE_STONE || cmd === ECEquipCmd.REQ_ECRYSTAL_USE) player.result(cmd, code);
    else player.result(LevCrystalCmd.RET_OPER, code);
  },

  holds: (player, { cardonlyid }) => (guestOf(player, cardonlyid) ? Hold.IN_CRYSTAL : Hold.NONE),
  standing: { crystalLev: (player) => Math.max(crystalLevOf(player), crystalOf(player).maxLev) },

  veteran(player) {
    const crystal = crystalOf(player);
    crystal.stones = VETERANS.stones;
    crystal.slots = Array.from({ length: VETERANS.slots }, () => ({ freeAt: 0 }));
    for (const [i, nth] of VETERANS.guests.entries()) place(crystal.slots[i]!, heroesOf(player)[nth]!);
    did(player, 'placedInCrystal', { count: VETERANS.guests.length });
    // The first slot without a guest, the fifth, is left with half of the usual rest still to run.
    crystal.slots[VETERANS.guests.length]!.freeAt = Math.floor(player.now) + parameter(CrystalParam.REST_SECONDS) / 2;
    give(player, [
      [parameter(CrystalParam.STONE), 20],
      [parameter(CrystalParam.SLOT_ITEM), 120],
    ]);
    // The order matters from here on: the offer is made from what the top heroes wear, the plan
    // from the offer, and only the last step puts it on the guests.
    dressTopAlike(player);
    const { plan } = new PlanDraft({ ...emptyPlan(1), szname: '守夜班' }, offerOf(topHeroesOf(player)));
    // The first guest is left out, so he sits in his slot without a plan.
    applyPlan(player, plan, guestsOf(player).slice(1));
    lend(player);
  },
  wishes: {
    '英雄/共鸣英雄等级': {
      hint: '六位共鸣英雄的等级，例如 340',
      grant(player, level = 0) {
        need(heroLevels.get(level));
        for (const hero of topHeroesOf(player)) {
          const { sign, star } = heroStars.row(hero.cardid);
          // Only the card, the level and insqua are taken over, so the hero keeps what he wears.
          const { cardid, lev, insqua } = raised(heroKinds.row(sign), level, star);
          changeHero(player, hero, { cardid, lev, insqua });
        }
      },
    },
  },
};
