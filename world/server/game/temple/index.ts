/*
 * Gives heroes up for goods, moves one hero's level and grade to another, and passes rollbacks on
 * to the functions that plan and carry them out. The request table leads each command to a
 * function that makes its checks first and changes the player afterwards. Refunds are worked out
 * from the level a hero has at that moment, so they have to be reckoned before the hero is changed
 * or taken. Transfers share the level cap and the list of shed things with rollbacks.
 */
import { CardCmd } from '#features/card/CardCmd';
import { starCapOf } from '#features/card/cardMain/levelRules';
import { spentOn } from '#features/card/cardMain/refundRules';
import { Hold } from '#features/card/Hold';
import { cardIdOf } from '#features/card/heroTables';
import { toHero } from '#features/card/strength/Hero';
import { GP_ROLLBACK_ITEM, MoveCode, MovePreviewCode, SacrificeCode, TempleCmd } from '#features/card/temple/TempleCmd';
import { BY_ALTAR, NUM_BACK, rewardsOfSacrifice } from '#features/card/temple/templeRules';
import {
  changeHero,
  giveHero,
  type HeldHero,
  heroStars,
  isInCrystal,
  needFree,
  needHero,
  needHeroes,
  takeHeroes,
} from '../card/index.ts';
import { type Returns, tellReturns, useRebirth } from '../cardMain/index.ts';
import { goodsOf } from '../cardMain/levels.ts';
import {
  asItems,
  did,
  FAILED,
  type Feature,
  FunID,
  type Goods,
  give,
  need,
  needCount,
  needRoom,
  type Player,
  parameter,
  reward,
} from '../kit/index.ts';
import { tell } from '../levCrystal/lending.ts';
import { guestOf } from '../levCrystal/state.ts';
import { cappedAt, previewRollback, rollBack, shedBy } from './rollback.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    sacrificedHeroes: Plain;
  }
}

/** Of whom the veteran has enough for the altar. */
const PLENTIFUL = [2107, 2207];

/** What a transfer leaves of its origin. */
const UNRAISED = { lev: 1, insqua: 0 } as const;

/**
 * Turns what holds a hero into the code for a refused sacrifice. Team and nightmare share one
 * code, so the client can't tell them apart.
 */
const HELD = {
  [Hold.IN_TEAM]: SacrificeCode.IN_TEAM,
  [Hold.IN_NIGHTMARE]: SacrificeCode.IN_TEAM,
  [Hold.LOCKED]: SacrificeCode.LOCKED,
  [Hold.IN_CRYSTAL]: SacrificeCode.IN_CRYSTAL,
  [Hold.TRANSFORMING]: SacrificeCode.TRANSFORMING,
};

const starOf = ({ cardid }: HeldHero) => heroStars.row(cardid).star;

/**
 * What was spent on the heroes and the reward for their stars go into one pile, so a single room
 * check covers both. One unfit hero refuses the whole sacrifice, before anything is given.
 */
function sacrifice(player: Player, ids: readonly number[]): void {
  needCount(ids.length, NUM_BACK, SacrificeCode.NO_SUCH_HERO);
  const heroes = needHeroes(player, ids, SacrificeCode.NO_SUCH_HERO);
  for (const hero of heroes) {
    need(heroStars.row(hero.cardid).canBack, SacrificeCode.NOT_ALLOWED);
    needFree(player, hero, HELD);
  }
  const goods = goodsOf([...heroes.flatMap(spentOn), ...rewardsOfSacrifice(heroes.map(starOf))]);
  needRoom(player, goods, SacrificeCode.BAG_FULL);
  const returns: Returns = { items: give(player, goods), fates: [], badges: [] };
  // Each deed gets the same `returns`, which is sent after the loop, so what a listener adds to it
  // still reaches the client. The heroes are taken afterwards, so listeners meet them while the
  // player still has them.
  for (const hero of heroes) did(player, 'heroReborn', { hero, returns });
  takeHeroes(player, heroes);
  did(player, 'sacrificedHeroes', { count: heroes.length });
  tellReturns(player, CardCmd.REQ_BACK, returns, SacrificeCode.DONE);
}

function previewTransfer(player: Player, origincard: number): void {
  const origin = needHero(player, origincard, MovePreviewCode.NO_SUCH_HERO);
  need(!isInCrystal(player, origin), MovePreviewCode.IN_CRYSTAL);
  // Compares the origin with itself at level 1 and grade 0 to find what would fall off. Nothing is
  // changed here.
  const { items, fates: fate, badges } = shedBy(origin, UNRAISED, player.zone);
  const item = asItems([goodsOf(spentOn(origin)), items]);
  player.send(TempleCmd.MOVE_PREVIEW, { ret: MovePreviewCode.DONE, origincard, item, fate, badges });
}

/**
 * The target takes over the origin's level and grade. What it had of its own, and what it can't hold, is paid back. One that
 * sits in the crystal keeps them for when it leaves.
 */
function transfer(player: Player, origincard: number, pointcard: number): void {
  const origin = needHero(player, origincard, MoveCode.NO_SUCH_HERO);
  const target = needHero(player, pointcard, MoveCode.NO_SUCH_HERO);
  need(origin !== target, MoveCode.SAME_HERO);
  need(!isInCrystal(player, origin), MoveCode.IN_CRYSTAL);
  need(starOf(target) >= starOf(origin), MoveCode.STAR_TOO_LOW);
  // Comes after the checks on both heroes, so an unfit pair is refused before a rebirth is used.
  useRebirth(player, MoveCode.NONE_LEFT);
  const cap = starCapOf(toHero(target));
  // With a cap of 100, an origin at level 120 passes on level 100, and the cost of the 20 levels
  // above comes back as `refund`. At or below the cap, level and grade pass unchanged.
  const { lev, insqua, refund } = origin.lev > cap ? cappedAt(origin, cap) : { ...origin, refund: [] };
  const guest = guestOf(player, pointcard);
  // Must run before the target is changed, as it pays back the target's old level. For a guest of
  // the crystal that is the level in `own`, which is laid over the one the hero shows.
  reward(player, [goodsOf(spentOn({ ...target, ...guest?.own })), refund]);
  if (guest) Object.assign(guest.own, { lev, insqua });
  else changeHero(player, target, { lev, insqua });
  changeHero(player, origin, UNRAISED);
  // The target may have stood higher than the origin, so it counts as weakened too. A guest
  // doesn't, since only its `own` values were replaced.
  for (const hero of guest ? [origin] : [origin, target]) did(player, 'heroWeakened', { hero });
  if (guest) tell(player);
  player.send(TempleCmd.MOVE, { ret: MoveCode.DONE, origincard, pointcard });
}

/** The cards of the heroes that the altar leads to, and all that sacrifices bring: for the ways to get things. */
export const madeAtAltar = (): Goods =>
  heroStars.all.filter(({ way }) => way === BY_ALTAR).map(({ actID }): Goods => [actID, 1]);
/**
 * The refund of what was spent on the heroes, which a real sacrifice also pays, is not part of
 * this.
 */
export const yieldOfSacrifice = (): Goods =>
  goodsOf(rewardsOfSacrifice(heroStars.all.filter(({ canBack }) => canBack).map(({ star }) => star)));

/** Where heroes are sacrificed, rolled back and transferred. Its altar is served by `star`. */
export const temple: Feature = {
  after: ['card'],
  funcId: FunID.ENTRY_PALACE,
  requests: {
    [CardCmd.REQ_BACK]: (player, { cardonlyid }) => sacrifice(player, cardonlyid),
    [CardCmd.REQ_CARD_RECOVERY]: (player, { cardonlyid, rollbacktype }) => rollBack(player, cardonlyid, rollbacktype),
    [CardCmd.REQ_CARD_BACK]: (player, { cardonlyid }) => previewRollback(player, cardonlyid),
    [TempleCmd.MOVE]: (player, { origincard, pointcard }) => transfer(player, origincard, pointcard),
    [TempleCmd.MOVE_PREVIEW]: (player, { origincard }) => previewTransfer(player, origincard),
  },
  // The two transfer commands are answered in their own message with the code in `ret`. FAILED is
  // the exception and goes out as a plain result, like the refusals of the other commands.
  refused(player, code, cmd) {
    if ((cmd === TempleCmd.MOVE || cmd === TempleCmd.MOVE_PREVIEW) && code !== FAILED) player.send(cmd, { ret: code });
    else player.result(cmd, code);
  },

  veteran(player) {
    give(player, [parameter(GP_ROLLBACK_ITEM), 10]);
    for (const sign of PLENTIFUL.flatMap((one) => [one, one, one])) giveHero(player, cardIdOf(sign, 4));
  },
};
