import { CardCmd, RebornCode } from '#features/card/CardCmd';
import { CARD_STAR, piecesOf, REBIRTHS_A_DAY, spentOn } from '#features/card/cardMain/refundRules';
import { Hold } from '#features/card/Hold';
import type { stThreeVal } from '#game/kyr/netconnection/command';
import {
  changeHero,
  type HeldHero,
  heroStars,
  isInCrystal,
  needFree,
  needHero,
  needHeroes,
  takeHeroes,
} from '../card/index.ts';
import {
  Coin,
  countOf,
  DAILY,
  did,
  give,
  kept,
  type Lot,
  need,
  needRoom,
  type Player,
  parameter,
  pay,
  reward,
} from '../kit/index.ts';
import { goodsOf } from './levels.ts';

/** What a player has got back of a hero, for his client to show. */
export interface Returns {
  items: Lot[];
  /** With their stars for counts. */
  fates: Lot[];
  /** Id, experience and star. */
  badges: stThreeVal[];
}

declare module '../kit/deeds.ts' {
  interface Deeds {
    /** Each feature takes what is its own off the hero, gives it back, and enters it in `returns`. */
    heroReborn: { hero: HeldHero; returns: Returns };
    dismantledHeroes: Plain;
  }
}

const Dismantle = { DONE: 0, NO_SUCH_HERO: 2, BAG_FULL: 7, WRONG_STAR: 10 } as const;
const HELD = {
  [Hold.IN_TEAM]: 4,
  [Hold.IN_NIGHTMARE]: 4,
  [Hold.LOCKED]: 8,
  [Hold.IN_CRYSTAL]: 9,
  [Hold.IN_VALHALLA]: 14,
  [Hold.TRANSFORMING]: 11,
};

const todayOf = kept('cardReborn', () => ({ renewed: false }), DAILY);

/** The client knows the day's rebirths as a currency. */
export function renewRebirths(player: Player): void {
  const today = todayOf(player);
  if (!today.renewed) pay(player, [Coin.REBORN_TIMES, countOf(player, Coin.REBORN_TIMES)]);
  today.renewed = true;
}

/** Uses one of the day's rebirths, which transfers share, or refuses. It is the last of a request's checks. */
export function useRebirth(player: Player, code: number): void {
  need(countOf(player, Coin.REBORN_TIMES) < parameter(REBIRTHS_A_DAY), code);
  give(player, [Coin.REBORN_TIMES, 1]);
}

/** The success of a request, with what it has given back. */
export function tellReturns(
  player: Player,
  cmd: string,
  { items, fates, badges }: Returns,
  code: number = RebornCode.DONE,
  more: Parameters<Player['result']>[2] = {},
): void {
  player.result(cmd, code, {
    ...more,
    deleteitems: items.map(({ itemid }) => itemid),
    erritems: items.map(({ itemcount }) => itemcount),
    items2: fates,
    item3: badges,
  });
}

export function rebirth(player: Player, id: number): void {
  const hero = needHero(player, id, RebornCode.NO_SUCH_HERO);
  need(hero.lev > 1 && !isInCrystal(player, hero), RebornCode.FAILED);
  useRebirth(player, RebornCode.NONE_LEFT);
  const returns: Returns = { items: give(player, goodsOf(spentOn(hero))), fates: [], badges: [] };
  did(player, 'heroReborn', { hero, returns });
  changeHero(player, hero, { lev: 1, insqua: 0 });
  tellReturns(player, CardCmd.REQ_CARD_REBORN, returns);
}

export function dismantle(player: Player, ids: readonly number[]): void {
  need(ids.length, Dismantle.NO_SUCH_HERO);
  const heroes = needHeroes(player, ids, Dismantle.NO_SUCH_HERO);
  for (const hero of heroes) {
    const { star, resolveItem } = heroStars.row(hero.cardid);
    need(star === CARD_STAR && resolveItem !== '0', Dismantle.WRONG_STAR);
    needFree(player, hero, HELD);
  }
  const pieces = goodsOf(piecesOf(heroes));
  needRoom(player, pieces, Dismantle.BAG_FULL);
  takeHeroes(player, heroes);
  reward(player, pieces);
  did(player, 'dismantledHeroes', { count: heroes.length });
  player.result(CardCmd.REQ_CARD_RESOLVE, Dismantle.DONE);
}
