import { BuyCode } from '#features/recharge/RechargeCmd';
import {
  CardCode,
  ForeverCmd,
  LIFETIME_CARD,
  OneYuanCode,
  stageOf,
  WEEK_OFFER,
  WeekCode,
} from '#features/welfareForever/ForeverCmd';
import { HappyWeekTpl } from '#features/welfareForever/HappyWeekTpl';
import { OneYuanTpl } from '#features/welfareForever/OneYuanTpl';
import { runningFor } from './activity/index.ts';
import {
  DAILY,
  type Feature,
  FunID,
  type Goods,
  kept,
  need,
  needOpen,
  type Player,
  parameter,
  parameterText,
  reward,
  table,
  WEEKLY,
} from './kit/index.ts';
import { packs } from './recharge/index.ts';

// ---- the lifetime card ----

const cardOf = kept('lifetimeCard', () => ({ isbuy: 0, daycount: 0, takenOn: 0 }));

function tellCard(player: Player): void {
  const { takenOn, ...card } = cardOf(player);
  player.send(ForeverCmd.CARD_INFO, { ...card, isdayget: Number(takenOn === player.zone.day) });
}

function takeDay(player: Player): Goods {
  const card = cardOf(player);
  card.takenOn = player.zone.day;
  card.daycount++;
  return parameterText(LIFETIME_CARD);
}

/** It is bought once, and pays on every day on which he is there. */
export const lifetimeCard: Feature = {
  enter: tellCard,
  newDay: tellCard,
  unclaimed: [
    {
      name: '终身卡',
      period: DAILY,
      goods(player) {
        const { isbuy, takenOn } = cardOf(player);
        return isbuy && takenOn !== player.zone.day ? takeDay(player) : [];
      },
    },
  ],
  requests: {
    [ForeverCmd.CARD_CLAIM](player) {
      const card = cardOf(player);
      need(card.isbuy, CardCode.NOT_BOUGHT);
      need(card.takenOn !== player.zone.day, CardCode.TAKEN);
      reward(player, takeDay(player));
      tellCard(player);
    },
  },
  seller: {
    sells: (tier) => tier === parameter(LIFETIME_CARD),
    check(player, _, count) {
      needOpen(player, FunID.FOREVERCARD, BuyCode.NOT_ON_SALE);
      need(!cardOf(player).isbuy && count === 1, BuyCode.LIMIT_REACHED);
    },
    deliver(player, tier) {
      cardOf(player).isbuy = 1;
      reward(player, packs.row(tier).rwd);
      tellCard(player);
    },
  },
  veteran: (player) => void Object.assign(cardOf(player), { isbuy: 1, daycount: 63 }),
};

// ---- the happy week ----

const stages = table(HappyWeekTpl).rows(WEEK_OFFER);
/** `from` is the stage in which it was bought: those before it are gone. */
const weekOf = kept('happyWeek', () => ({ isbuy: 0, gotindex: [] as number[], from: 0 }), WEEKLY);

function tellWeek(player: Player): void {
  const { zone } = player;
  const { from: _, ...week } = weekOf(player);
  player.send(ForeverCmd.WEEK_INFO, {
    weekbegintime: zone.startOf(zone.day - zone.weekday + 1),
    getinfo: [{ index: WEEK_OFFER, ...week }],
    weekday: zone.weekday,
  });
}

/** Each of its three stages is claimed on its own days, or else comes by mail when the week is over. */
export const happyWeek: Feature = {
  enter: tellWeek,
  newDay: tellWeek,
  unclaimed: [
    {
      name: '欢乐周',
      period: WEEKLY,
      goods(player) {
        const { isbuy, gotindex, from } = weekOf(player);
        const left = stages.filter(({ id }) => isbuy && id >= from && !gotindex.includes(id));
        return left.map(({ stageRwd }) => stageRwd);
      },
    },
  ],
  requests: {
    [ForeverCmd.WEEK_CLAIM](player, { index }) {
      const week = weekOf(player);
      const stage = need(
        index === WEEK_OFFER && stages.find(({ id }) => id === stageOf(player.zone.weekday)),
        WeekCode.NO_DATA,
      );
      need(week.isbuy, WeekCode.NOT_BOUGHT);
      need(!week.gotindex.includes(stage.id), WeekCode.TAKEN);
      week.gotindex.push(stage.id);
      reward(player, stage.stageRwd);
      tellWeek(player);
    },
  },
  seller: {
    sells: (tier) => tier === stages[0]?.rechargeId,
    check(player) {
      needOpen(player, FunID.HAPPY_WEEK, BuyCode.NOT_ON_SALE);
      need(!weekOf(player).isbuy, BuyCode.LIMIT_REACHED);
    },
    deliver(player) {
      Object.assign(weekOf(player), { isbuy: 1, from: stageOf(player.zone.weekday) });
      reward(player, stages[0]!.activeRwd);
      tellWeek(player);
    },
  },
};

// ---- the gifts of one yuan ----

const oneYuanRows = table(OneYuanTpl).all;
const gifts = oneYuanRows.slice(0, -1);
/**
 * Of the gifts that were bought: how many of their days were taken, and on which day of the zone the last.
 * It is below 0 while days of an earlier purchase are left.
 */
const giftsOf = kept('oneYuan', (): Record<number, { taken: number; takenOn: number }> => ({}));

/** A gift that was bought lasts until the end of the day on which its last item is taken. */
function heldOf(player: Player, { id, rwdAll }: OneYuanTpl) {
  const held = giftsOf(player)[id];
  return held && (held.taken < rwdAll.length || held.takenOn === player.zone.day) ? held : undefined;
}

/** Which of its items a gift pays after so many days. */
const slotOf = ({ rwdAll: { length } }: OneYuanTpl, taken: number) => ((taken % length) + length) % length;

function tellGifts(player: Player): void {
  const giftpacks = gifts.map((gift) => {
    const held = heldOf(player, gift);
    if (!held) return { index: gift.id };
    const got = Number(held.takenOn === player.zone.day);
    return {
      index: gift.id,
      open: 1,
      got,
      nowDayIndex: slotOf(gift, held.taken - got),
      topped: Number(held.taken === gift.rwdAll.length),
    };
  });
  player.send(ForeverCmd.ONE_YUAN_INFO, { giftpacks });
}

/** They are sold as a bundle once one of them has paid its last day. The others get their new days on top. */
export const oneYuan: Feature = {
  enter: tellGifts,
  newDay: tellGifts,
  events: { [FunID.ONEYUAN_GIFT]: {} },
  requests: {
    [ForeverCmd.ONE_YUAN_CLAIM](player, { index }) {
      const gift = need(
        gifts.find(({ id }) => id === index),
        OneYuanCode.NOT_BOUGHT,
      );
      const held = need(heldOf(player, gift), OneYuanCode.NOT_BOUGHT);
      need(held.takenOn !== player.zone.day, OneYuanCode.TAKEN);
      held.takenOn = player.zone.day;
      reward(player, gift.rwdAll[slotOf(gift, held.taken++)]!);
      tellGifts(player);
    },
  },
  seller: {
    sells: (tier) => tier === oneYuanRows.at(-1)?.paynum,
    check(player) {
      need(runningFor(player, FunID.ONEYUAN_GIFT), BuyCode.NOT_ON_SALE);
      need(!gifts.every((gift) => heldOf(player, gift)), BuyCode.LIMIT_REACHED);
    },
    deliver(player) {
      const held = giftsOf(player);
      for (const { id, rwdAll } of gifts) {
        const { taken, takenOn } = held[id] ?? { taken: rwdAll.length, takenOn: 0 };
        held[id] = { taken: taken - rwdAll.length, takenOn };
      }
      tellGifts(player);
    },
  },
  veteran(player) {
    for (const { id } of gifts) giftsOf(player)[id] = { taken: 2, takenOn: 0 };
  },
};
