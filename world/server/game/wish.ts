/*
 * Serves two requests: draws from the wish pools, and the change of one hero into another of his
 * camp. A change takes two steps: `roll` is paid for and stores an outcome, then `save` swaps the
 * heroes or `cancel` drops the outcome. The record of `pendingOf` links these steps and holds one
 * outcome at a time. While it waits, `holds` reports its hero as transforming, and losing that
 * hero clears it.
 */
import { Hold } from '#features/card/Hold';
import { SummonCode } from '#features/summon/SummonCmd';
import { isCampWish, isStarWish, SummonType } from '#features/summon/SummonType';
import { NO_HINDRANCE, transPriceOf } from '#features/wish/transRules';
import { STAR_SUMMON_DAY, TRANS_KIND, TransAction, TransCode, WishCmd, WishItem } from '#features/wish/WishCmd';
import type { stSingleExchangeHero } from '#game/kyr/netconnection/command';
import { giveHero, type HeldHero, heroKinds, heroStars, needFree, needHero, takeHeroes } from './card/index.ts';
import {
  Coin,
  did,
  FAILED,
  type Feature,
  FunID,
  give,
  isOpen,
  kept,
  need,
  needOpen,
  type Player,
  parameter,
  pay,
} from './kit/index.ts';
import { draw, heroOf, poolOf, summons } from './summon/index.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    /** He has kept the outcome, which `of` is. */
    transformedHero: Plain;
  }
}

const HELD = {
  [Hold.LOCKED]: TransCode.LOCKED,
  [Hold.IN_TEAM]: TransCode.IN_TEAM,
  [Hold.IN_CRYSTAL]: TransCode.IN_CRYSTAL,
  [Hold.IN_VALHALLA]: TransCode.IN_VALHALLA,
};

/** Both are 0 while no outcome waits. */
const NOTHING: Pick<stSingleExchangeHero, 'newcardid' | 'srccardonlyid'> = { newcardid: 0, srccardonlyid: 0 };
/**
 * The spread gives each record an object of its own, since `tellPending` writes into it and
 * NOTHING has to stay at 0.
 */
const pendingOf = kept('wish', () => ({ ...NOTHING }));

/**
 * Stores a change and sends the result. Without a second argument the record is assigned to
 * itself, so it is only sent.
 */
function tellPending(player: Player, changed = pendingOf(player)): void {
  const pending = Object.assign(pendingOf(player), changed);
  player.send(WishCmd.MSG_TRANS, { exchangeInfos: pending.newcardid ? [{ type: TRANS_KIND, ...pending }] : [] });
}

/** Another hero of his camp, each as likely as in the star summon. */
function roll(player: Player, hero: HeldHero): void {
  const { srccardonlyid } = pendingOf(player);
  // One waiting outcome blocks a roll for any hero until it is saved or cancelled. The code tells
  // whether it is this hero's or another's.
  need(!srccardonlyid, srccardonlyid === hero.cardonlyid ? TransCode.ALREADY_PENDING : TransCode.OTHER_PENDING);
  const { sign, star } = heroStars.row(hero.cardid);
  const { camp } = heroKinds.row(sign);
  const price = need(transPriceOf(camp, star), TransCode.NOT_ELIGIBLE);
  // Eligibility and holds are checked before `pay`, so a refusal here costs nothing.
  needFree(player, hero, HELD);
  pay(player, price, TransCode.NO_ITEMS);
  // Comparing `sign` rather than the card id leaves out the hero himself at whatever star.
  const others = poolOf(summons.row(SummonType.RES_WISH_WATER + camp)).filter((rate) => heroOf(rate)!.sign !== sign);
  const outcome = heroOf(player.chance.pick(others, ({ oppo }) => oppo))!;
  tellPending(player, { newcardid: outcome.id, srccardonlyid: hero.cardonlyid });
}

function needPending(player: Player, { cardonlyid }: HeldHero): number {
  const { srccardonlyid, newcardid } = pendingOf(player);
  // An outcome can be saved or cancelled only through the hero for whom it was rolled.
  need(srccardonlyid === cardonlyid, TransCode.NOTHING_PENDING);
  return newcardid;
}

/** The new hero has the old one's level and grade. */
function save(player: Player, hero: HeldHero): void {
  const newcardid = needPending(player, hero);
  // Compares the star that the hero has now with that of the outcome. If they differ, the outcome
  // can still be cancelled.
  need(heroStars.row(hero.cardid).star === heroStars.row(newcardid).star, TransCode.NOT_ELIGIBLE);
  needFree(player, hero, HELD, NO_HINDRANCE);
  // Losing the hero clears the record through `lostHeroes` below, so `newcardid` has to be read
  // before this.
  takeHeroes(player, [hero]);
  giveHero(player, newcardid, { lev: hero.lev, insqua: hero.insqua });
  did(player, 'transformedHero', { of: newcardid });
}

/**
 * The hero stays as he is, and the price of the roll isn't given back.
 */
function cancel(player: Player, hero: HeldHero): void {
  needPending(player, hero);
  tellPending(player, NOTHING);
}

const ACTIONS: Readonly<Record<number, typeof roll>> = {
  [TransAction.ROLL]: roll,
  [TransAction.SAVE]: save,
  [TransAction.CANCEL]: cancel,
};

/** The wish hall: draws of one camp, and heroes who become others. */
export const wish: Feature = {
  after: ['card'],
  // Passes on the player alone, so that no further argument can land in `changed`.
  enter: (player) => tellPending(player),

  requests: {
    [WishCmd.REQ_SUMMON](player, { choukatype: type, counttype }) {
      need(isCampWish(type) || (isStarWish(type) && counttype === SummonType.ONE), SummonCode.NO_SUCH_KIND);
      // Star draws open with their function or from a certain day of the zone, whichever comes
      // first. Camp draws need neither.
      const hasStars = isOpen(player, FunID.WISH_INTEGRAL) || player.zone.day >= parameter(STAR_SUMMON_DAY);
      need(isCampWish(type) || hasStars, SummonCode.CLOSED);
      const drawn = draw(player, summons.row(type), { counttype, b_useitem: true });
      player.result(WishCmd.RET_SUMMON, SummonCode.DRAWN, { parm1: type, parm2: counttype, ...drawn });
    },
    [WishCmd.REQ_TRANS](player, { cardonlyid, action }) {
      needOpen(player, FunID.WISHING, TransCode.CLOSED);
      // Read before the action, because `save` and `cancel` empty the record. After a roll this is
      // still 0, and the answer takes the new id from the record instead.
      const { newcardid } = pendingOf(player);
      need(ACTIONS[action], TransCode.NO_SUCH_ACTION)(player, needHero(player, cardonlyid, TransCode.NO_SUCH_HERO));
      player.send(WishCmd.RET_TRANS, {
        exchangeType: TRANS_KIND,
        thecode: TransCode.DONE,
        action,
        cardonlyiddel: action === TransAction.SAVE ? cardonlyid : 0,
        newcardid: newcardid || pendingOf(player).newcardid,
      });
    },
  },
  refused(player, code, cmd) {
    if (cmd === WishCmd.REQ_SUMMON) player.result(cmd, code);
    else player.send(WishCmd.RET_TRANS, { thecode: code === FAILED ? TransCode.FAILED : code });
  },

  deeds: {
    /** Whether he was transformed or went another way, nothing waits for him any more. */
    lostHeroes(player, { heroes }) {
      // While nothing waits the stored id is 0, which matches no hero, so other losses send no
      // message.
      if (heroes.some(({ cardonlyid }) => cardonlyid === pendingOf(player).srccardonlyid)) tellPending(player, NOTHING);
    },
  },

  // Other features see this hold too: the star chart, for one, has a code of its own for refusing
  // such a hero.
  holds: (player, { cardonlyid }) => (pendingOf(player).srccardonlyid === cardonlyid ? Hold.TRANSFORMING : Hold.NONE),

  veteran(player) {
    give(player, [
      [WishItem.TOKEN, 36],
      [WishItem.SHADE, 800],
      [WishItem.FLAME, 120],
      [Coin.WISH_POINT, 2400],
    ]);
  },
};
