import { BadgeCmd } from '#features/card/badge/BadgeCmd';
import {
  badgeLadder,
  copiesOfBadge,
  creatNewBadge,
  hasNextLevel,
  nextStarOf,
  rowOfBadge,
  wearableRows,
  wornOf,
  worthOfBadge,
} from '#features/card/badge/badgeRules';
import { toHero } from '#features/card/strength/Hero';
import { isSlotOpen, SlotSystem, slotRows } from '#features/fate/heroSlots';
import type { stBadge, stThreeVal } from '#game/kyr/netconnection/command';
import { ItemType } from '#game/resource/pattern/ItemKind';
import { bestHeroesOf, changeHero, type HeldHero, heroesOf, needHero } from './card/index.ts';
import { Hoard, HoardCode } from './Hoard.ts';
import { did, type Feature, FunID, give, need, needOpen, type Player } from './kit/index.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    fedBadge: Plain;
    awakenedBadge: Plain;
  }
}

const SOCKET_LOCKED = 4;
const Suit = { PLAIN: 1, RARE: 2 } as const;
/** From these levels on residents wear the plain suit, and the rare one. */
const RESIDENTS_WEAR = { PLAIN: 98, RARE: 130 } as const;
const VETERANS_GOODS = '170001_2|170002_2|170003_2|170004_2|170005_3|170006_2|170008_1|170009_30';

const hoard = new Hoard<stBadge>('badge', {
  bag: '纹章背包',
  type: ItemType.BADGE,
  make: creatNewBadge,
  tellChanged: (player, infos) => player.send(BadgeCmd.MSG_BADGE_INFOS, { infos }),
  tellGone: (player, onlyIds) => player.send(BadgeCmd.RET_DADGE_BAG_DELETE, { onlyIds }),
});

const sockets = () => slotRows(SlotSystem.BADGE);
const empty = () => creatNewBadge(0, 0);

const asReturned = ({ baseId, expVal, starVal }: stBadge): stThreeVal => ({
  val1: baseId,
  val2: expVal,
  val3: starVal,
});

/** The badges whose sockets would close if a hero were set back so, for the lists of what comes back. */
export function badgesShed(hero: HeldHero, after: Partial<HeldHero>): stThreeVal[] {
  const wearer = toHero({ ...hero, ...after });
  return wornOf(hero.badges.filter((_, socket) => !isSlotOpen(sockets()[socket], wearer))).map(asReturned);
}

/** The badge that a request names, on a hero or in the bag, and how to tell that it has changed. */
function needBadge(player: Player, { onlyId, cardOnlyId }: { onlyId: number; cardOnlyId: number }) {
  const hero = cardOnlyId ? needHero(player, cardOnlyId, HoardCode.NOT_FOUND) : undefined;
  const badge = hoard.need(onlyId, hero?.badges ?? hoard.of(player));
  return { badge, tell: () => (hero ? changeHero(player, hero) : hoard.tell(player, badge)) };
}

/** Puts the badges of these sockets back into the bag, and gives them. The hero's owner isn't told of it. */
function strip(player: Player, hero: HeldHero, leaves: (socket: number) => boolean = () => true): stBadge[] {
  const off = wornOf(hero.badges.filter((_, socket) => leaves(socket)));
  hero.badges = hero.badges.map((worn) => (off.includes(worn) ? empty() : worn));
  hoard.put(player, off);
  return off;
}

function wear(player: Player, hero: HeldHero, badge: stBadge): void {
  needOpen(player, FunID.BADGE, SOCKET_LOCKED);
  const socket = sockets().findIndex(({ pos }) => pos === rowOfBadge(badge)?.type);
  need(isSlotOpen(sockets()[socket], toHero(hero)), SOCKET_LOCKED);
  hoard.take(player, [badge]);
  strip(player, hero, (one) => one === socket);
  hero.badges = sockets().map((_, one) => (one === socket ? badge : (hero.badges[one] ?? empty())));
}

/** A badge of a suit for each socket that a hero has open. */
function suitFor(hero: HeldHero, suit: number, make: (baseId: number) => stBadge): stBadge[] {
  const wearer = toHero(hero);
  return sockets().map((socket) => {
    const row = wearableRows().find(({ suitId, type }) => suitId === suit && type === socket.pos);
    return row && isSlotOpen(socket, wearer) ? make(row.id) : empty();
  });
}

const expAt = (baseId: number, level: number) => badgeLadder(baseId)[level - 1]!.upExp;

/**
 * Four sockets a hero, for badges that devour each other and come in suits. The first ones are found long before heroes can
 * wear them, and may be raised in the bag until then.
 */
export const badge: Feature = {
  after: ['card'],
  enter: (player) => player.send(BadgeCmd.MSG_BADGE_BAG, { infos: hoard.of(player) }),
  keeper: hoard.keeper,

  requests: {
    [BadgeCmd.REQ_DADGE_UPLEVEL](player, request) {
      const { badge, tell } = needBadge(player, request);
      need(hasNextLevel(badge), HoardCode.AT_THE_TOP);
      const others = hoard.of(player).filter((one) => one !== badge);
      const fodder = hoard.needFodder(request.parms, others);
      const exp = fodder.reduce((sum, one) => sum + worthOfBadge(one), Number(badge.expVal));
      badge.expVal = Math.min(exp, badgeLadder(badge.baseId).at(-1)!.upExp);
      hoard.take(player, fodder);
      tell();
      did(player, 'fedBadge');
      player.result(BadgeCmd.REQ_DADGE_UPLEVEL, HoardCode.DONE);
    },

    [BadgeCmd.REQ_DADGE_UPSTAR](player, request) {
      const { badge, tell } = needBadge(player, request);
      const next = need(nextStarOf(badge), HoardCode.AT_THE_TOP);
      const copies = hoard.needFodder(request.parms, copiesOfBadge(badge, hoard.of(player)));
      need(copies.length === next.awkCost, HoardCode.NO_FODDER);
      badge.starVal = next.star;
      hoard.take(player, copies);
      tell();
      did(player, 'awakenedBadge');
      player.result(BadgeCmd.REQ_DADGE_UPSTAR, HoardCode.DONE);
    },

    [BadgeCmd.REQ_DADGE_WEAR](player, { oldOnlyId, newOnlyId, cardOnlyId }) {
      const hero = needHero(player, cardOnlyId, HoardCode.NOT_FOUND);
      if (newOnlyId) wear(player, hero, hoard.need(newOnlyId, hoard.of(player)));
      else {
        const socket = hero.badges.indexOf(hoard.need(oldOnlyId, hero.badges));
        strip(player, hero, (one) => one === socket);
      }
      changeHero(player, hero);
      player.result(BadgeCmd.REQ_DADGE_WEAR, HoardCode.DONE);
    },
  },

  deeds: {
    heroReborn(player, { hero, returns }) {
      returns.badges.push(...strip(player, hero).map(asReturned));
    },
    // a rollback, a transfer or leaving the crystal may have closed a socket
    strengthChanged(player) {
      for (const hero of heroesOf(player).filter(({ badges }) => wornOf(badges).length)) {
        const wearer = toHero(hero);
        if (strip(player, hero, (socket) => !isSlotOpen(sockets()[socket], wearer)).length) changeHero(player, hero);
      }
    },
    lostHeroes(player, { heroes }) {
      for (const hero of heroes) strip(player, hero);
    },
  },

  outfit(hero, { level }, chance) {
    if (level < RESIDENTS_WEAR.PLAIN) return;
    const suit = level < RESIDENTS_WEAR.RARE ? Suit.PLAIN : Suit.RARE;
    hero.badges = suitFor(hero, suit, (id) => ({ ...creatNewBadge(id, id), expVal: expAt(id, chance.between(1, 6)) }));
  },

  /** His best hero lacks one badge of the rare suit, which lies in the bag. */
  veteran(player) {
    const [best, second] = bestHeroesOf(player, 2) as [HeldHero, HeldHero];
    const make = (id: number) => ({ ...hoard.make(player, id), expVal: expAt(id, 3) });
    changeHero(player, best, { badges: [...suitFor(best, Suit.RARE, make).slice(0, -1), empty()] });
    changeHero(player, second, { badges: suitFor(second, Suit.PLAIN, make) });
    give(player, VETERANS_GOODS);
  },
};
