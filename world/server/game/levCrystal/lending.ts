import { isDeepStrictEqual } from 'node:util';
import { TOP_HEROES } from '#features/equip/resonance';
import type { Offer } from '#features/equipCrystal/planRules';
import { LevCrystalCmd } from '#features/levCrystal/LevCrystalCmd';
import { changeHero, type HeldHero, heroesOf, heroLevels } from '../card/index.ts';
import { FunID, isOpen, type Player } from '../kit/index.ts';
import { fitted, joined, lentSince, offerOf } from './outfits.ts';
import { crystalLevOf, crystalOf, guestOf, guestsOf, plansOf, topHeroesOf } from './state.ts';

/** Others see the stones on each hero that they reach, and so does the rule of strength. */
type Member = HeldHero & { gongming?: number };

/** Those whose heroes have changed since their crystal was last worked out. */
const stale = new WeakSet<Player>();

export function markStale(player: Player): void {
  stale.add(player);
}

/** What nobody lent when a plan was applied joins it, and comes to its wearers, once it is lent. */
function fillPlans(player: Player, offer: Offer): void {
  for (const [page, plan] of Object.entries(plansOf(player).pages)) {
    const more = lentSince(plan.wish, offer);
    const wearers = guestsOf(player).filter(({ planId }) => planId === Number(page));
    for (const one of [plan, ...wearers]) one.wish = joined(one.wish, more);
  }
}

/** Gives each hero what the crystal lends it now, and takes that from those who have left it. */
export function lend(player: Player): void {
  const crystal = crystalOf(player);
  const top = topHeroesOf(player);
  const level = crystalLevOf(player, top);
  const offer = offerOf(top);
  crystal.maxLev = Math.max(crystal.maxLev, level);
  fillPlans(player, offer);
  for (const hero of heroesOf(player) as readonly Member[]) {
    const guest = guestOf(player, hero.cardonlyid);
    const isMember = guest !== undefined || top.includes(hero);
    if (!isMember && !hero.gongming && !hero.limitoverlv) continue;
    const lent: Partial<Member> = {
      limitoverlv: isMember ? crystal.beyond : 0,
      gongming: isMember && top.length === TOP_HEROES ? crystal.stones : 0,
    };
    if (guest) {
      const lev = Math.max(level, guest.own.lev);
      Object.assign(lent, fitted(guest.wish, offer), {
        lev,
        insqua: Math.max(guest.own.insqua, heroLevels.row(lev).insqua),
      });
    }
    const now = { gongming: 0, ...hero };
    if (!isDeepStrictEqual(now, { ...now, ...lent })) changeHero(player, hero, lent);
  }
}

export function tell(player: Player): void {
  if (!isOpen(player, FunID.LEV_CRYSTAL)) return;
  lend(player);
  stale.delete(player);
  const { slots, maxLev, breach, stones, beyond } = crystalOf(player);
  const heros = topHeroesOf(player);
  player.send(LevCrystalCmd.UPDATE_CRYSTAL_INFO, {
    lev: crystalLevOf(player, heros),
    maxLev,
    breach,
    heros,
    gongming: stones,
    limitoverlv: beyond,
    slotVal: slots.length,
    slotInfo: slots.map(({ guest, freeAt }, i) => ({
      index: i + 1,
      cdVal: Math.max(0, Math.ceil(freeAt - player.now)),
      cardInfo: guest && heroesOf(player).find(({ cardonlyid }) => cardonlyid === guest.id),
      nOldLev: guest?.own.lev,
      planId: guest?.planId,
    })),
  });
}

export function tellIfStale(player: Player): void {
  if (stale.has(player)) tell(player);
}
