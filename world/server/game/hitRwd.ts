/*
 * Makes timed offers of packs when a player's standing reaches what an encounter asks for. Deeds
 * lead to `meet`, which stores an offer for each new step and tells the client; the seller then
 * checks purchases against the running offers and marks them there. An offer that has run out
 * stays stored, because its step keeps the same offer from being made again.
 */
import { HitRwdCmd } from '#features/activity/hitRwd/HitRwdCmd';
import { HitRwdTpl } from '#features/activity/hitRwd/HitRwdTpl';
import type { Standing } from '#features/funcOpen/conditions';
import { BuyCode } from '#features/recharge/RechargeCmd';
import { type Feature, FunID, HOUR, isOpen, kept, need, type Player, reward, standingOf, table } from './kit/index.ts';
import { packs } from './recharge/selling.ts';

const encounters = table(HitRwdTpl, { looksAt: '触发类型|s' });

const LASTS = 12 * HOUR;

interface Offer {
  /** Which time it is made, from 0. */
  step: number;
  end: number;
  bought: number[];
}

/** The last one of each encounter. */
const offersOf = kept('hitRwd', (): Record<number, Offer> => ({}));

/**
 * An offer is over at the very moment of its `end`. The keys come back as strings, hence the
 * `Number(id)` wherever a row is looked up.
 */
const holding = (player: Player) => Object.entries(offersOf(player)).filter(([, { end }]) => end > player.now);

function tell(player: Player): void {
  const infos = holding(player).map(([id, { end, bought }]) => ({
    id: Number(id),
    endtime: end,
    infos: encounters.row(Number(id)).rechargeID.map((tier) => ({ id: tier, isbuy: bought.includes(tier) })),
  }));
  player.send(HitRwdCmd.MSG_INFO, { infos });
}

/**
 * Replaces the last offer of the encounter, so its packs can be bought afresh.
 */
function offer(player: Player, id: number, step = 0): void {
  offersOf(player)[id] = { step, end: Math.floor(player.now) + LASTS, bought: [] };
}

/** Makes the offers that the player has come to. */
function meet(player: Player): void {
  if (!isOpen(player, FunID.HIT_RWD)) return;
  // The filter also makes the offers, so it must run once for each deed. With `cond1` 10, `val` 5
  // and a standing of 22, the step is floor(12 / 5) = 2; it is offered if the stored step is
  // lower, and steps jumped over are not made up for. A `val` of 0 leaves the step at 0, so that
  // offer comes once.
  const met = encounters.all.filter(({ id, looksAt, cond1, cond2, val }) => {
    const reached = standingOf(player, looksAt as Standing);
    const step = val && Math.floor((reached - cond1) / val);
    if (reached < cond1 || reached > cond2 || step <= (offersOf(player)[id]?.step ?? -1)) return false;
    offer(player, id, step);
    return true;
  });
  if (met.length) tell(player);
}

function offerOf(player: Player, tier: number): Offer | undefined {
  return holding(player).find(([id]) => encounters.row(Number(id)).rechargeID.includes(tier))?.[1];
}

/** Packs that are offered for some hours, when a player reaches a level, a stage or a star. */
export const hitRwd: Feature = {
  enter: tell,
  deeds: { reachedLevel: meet, clearedStage: meet, starredHero: meet },
  seller: {
    // Says only that the tier belongs here; whether this player may buy it now is for `check`.
    sells: (tier) => encounters.all.some(({ rechargeID }) => rechargeID.includes(tier)),
    check(player, tier, count) {
      const { bought } = need(offerOf(player, tier), BuyCode.NOT_ON_SALE);
      need(count === 1 && !bought.includes(tier), BuyCode.LIMIT_REACHED);
    },
    deliver(player, tier) {
      offerOf(player, tier)!.bought.push(tier);
      reward(player, packs.row(tier).rwd);
      tell(player);
    },
  },
  wishes: {
    '活动/奇遇礼包': {
      hint: '礼包序号，可填多个，例如 1 3',
      grant(player, ...ids) {
        // This sets the step back to 0, so a player who stands at a later step gets that offer at
        // his next deed.
        for (const id of ids) offer(player, need(encounters.get(id)).id);
        tell(player);
      },
    },
  },
};
