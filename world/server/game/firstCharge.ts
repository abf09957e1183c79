/*
 * Gives out gifts for payments: one kind by the total that a player has ever recharged, taken day
 * by day, the other by what he recharges today. tiersOf keeps a record for each tier that the
 * total has reached and counts the days on it, while statOf derives a daily tier's state from
 * today's tally and claims. Entering, a new day and a payment all lead to tell, which counts the
 * day and sends both lists. A claim is noted before its reward is given, and then everything is
 * told again.
 */
import { DailyChargeTpl } from '#features/activity/firstCharge/DailyChargeTpl';
import { FirstChargeCmd } from '#features/activity/firstCharge/FirstChargeCmd';
import { FirstChargeTpl } from '#features/activity/firstCharge/FirstChargeTpl';
import {
  DailyChargeCode,
  DailyStat,
  dayOf,
  FirstChargeCode,
  type PaidTier,
} from '#features/activity/firstCharge/firstChargeRules';
import { Coin, countOf, DAILY, type Feature, kept, need, type Player, reward, table, tally } from './kit/index.ts';

const days = table(FirstChargeTpl);
const dailyTiers = table(DailyChargeTpl);

/** By what they ask for. `day` is the last that was counted. */
const paidOf = kept('firstCharge', (): Record<number, PaidTier & { day: number }> => ({}));
/**
 * Kept with the period DAILY, so the claims of one day don't block those of the next.
 */
const todayOf = kept('firstCharge.today', () => ({ claimed: [] as number[] }), DAILY);

/** Counts today for each tier that is paid for. */
function tiersOf(player: Player) {
  const paid = paidOf(player);
  for (const { rmb } of days.all) {
    if (countOf(player, Coin.RECHARGED_YB) < rmb) continue;
    const { login = 0, isreward = 0, day = 0 } = paid[rmb] ?? {};
    // The day is stored with the count, so repeated calls on one day add nothing. A tier reached
    // today gets login 1, and his next day here makes it 2; days on which he stays away are not
    // counted.
    if (day !== player.zone.day) paid[rmb] = { login: login + 1, isreward, day: player.zone.day };
  }
  return paid;
}

function statOf(player: Player, { index, reqMoney }: DailyChargeTpl): number {
  if (todayOf(player).claimed.includes(index)) return DailyStat.GOT;
  // The tally is in hundredths of reqMoney's unit: 600 recharged today meets a reqMoney of 6.
  return tally(player, 'recharged', 'today') / 100 >= reqMoney ? DailyStat.CAN : DailyStat.NONE;
}

function tell(player: Player): void {
  // tiersOf makes records just for tiers that are paid for, which is why isenough is 1 throughout.
  const infos = Object.entries(tiersOf(player)).map(([id, { login, isreward }]) => ({
    id: Number(id),
    login,
    isreward,
    isenough: 1,
  }));
  player.send(FirstChargeCmd.INFO, { infos });
  const datas = dailyTiers.all.map((row) => ({ index: row.index, stat: statOf(player, row) }));
  player.send(FirstChargeCmd.DAILY_INFO, { chargevalue: tally(player, 'recharged', 'today'), datas });
}

/** The gifts for a player's first payments, and for those of each day. */
export const firstCharge: Feature = {
  enter: tell,
  newDay: tell,
  unclaimed: [
    {
      name: '每日首充',
      period: DAILY,
      goods: (player) => dailyTiers.all.map((row) => (statOf(player, row) === DailyStat.CAN ? row.rwd : [])),
    },
  ],
  deeds: { recharged: tell },
  requests: {
    // Claims all days of one tier that are due at once. The checks narrow down step by step, so
    // that each refusal has its own code: no such tier, not paid, nothing left, nothing due yet.
    [FirstChargeCmd.CLAIM](player, { gear }) {
      const rows = days.all.filter(({ rmb }) => rmb === gear);
      need(rows.length, FirstChargeCode.ER_GIFT);
      const tier = need(tiersOf(player)[gear], FirstChargeCode.ER_RECHARGE);
      const left = rows.map((row) => dayOf(row, tier)).filter(({ claimed }) => !claimed);
      need(left.length, FirstChargeCode.ER_REPEATE);
      const due = left.filter(({ claimable }) => claimable).map(({ tpl }) => tpl);
      need(due.length, FirstChargeCode.ER_LOGIN);
      // One bit for each day: claiming days 1 and 2 sets 2 and 4, which makes isreward 6. The tier
      // is the kept record itself, so the change stays.
      for (const { day } of due) tier.isreward |= 1 << day;
      reward(
        player,
        due.map(({ rwd }) => rwd),
      );
      tell(player);
      player.result(FirstChargeCmd.CLAIM, FirstChargeCode.ER_SUCC);
    },
    [FirstChargeCmd.CLAIM_DAILY](player, { index }) {
      const row = need(dailyTiers.get(index), DailyChargeCode.EC_NODATA);
      // This relies on DailyStat.NONE being falsy, so that an unpaid tier gets EC_YB and a tier
      // already taken falls through to EC_GET.
      const stat = need(statOf(player, row), DailyChargeCode.EC_YB);
      need(stat === DailyStat.CAN, DailyChargeCode.EC_GET);
      todayOf(player).claimed.push(index);
      reward(player, row.rwd);
      tell(player);
      player.result(FirstChargeCmd.CLAIM_DAILY, DailyChargeCode.EC_SUCC);
    },
  },
};
