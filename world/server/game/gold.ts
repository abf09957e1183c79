/*
 * Exchanges offers for gold. The offers are worked out anew on each call from the player's hunted
 * stage, VIP row, running event, privileges and uses so far; of these, the uses are kept here, in
 * one counter that the offers, the exchange and the client's list share. An exchange is checked,
 * paid for, counted and rewarded, and then the new counts are sent.
 */
import { GoldCmd, GoldCode, REFRESH_PARAMETERS } from '#features/gold/GoldCmd';
import { GoldTpl } from '#features/gold/GoldTpl';
import { nextRefresh, offersOf } from '#features/gold/goldRules';
import { AdvType } from '#features/Others/AdvCmd';
import { runningFor } from './activity/index.ts';
import { huntedStage } from './campaign.ts';
import {
  Coin,
  Counter,
  did,
  type Feature,
  FunID,
  need,
  type Player,
  parameter,
  pay,
  reward,
  table,
} from './kit/index.ts';
import { privilegeOf, vipRowOf } from './vip/index.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    /** By the offer `of`. */
    exchangedGold: Plain;
  }
}

const rows = table(GoldTpl);
const spent = new Counter('gold', (zone) =>
  nextRefresh(zone.game.clock.seconds, zone.startOf(zone.day + 1), REFRESH_PARAMETERS.map(parameter)),
);

const offersFor = (player: Player) =>
  offersOf(rows.all, {
    rate: huntedStage(player).goldEff,
    bonus: vipRowOf(player).gold,
    isEventOn: Boolean(runningFor(player, FunID.ACTGOLD)),
    privilege: (type) => privilegeOf(player, type),
    spent: (type) => spent.of(player, type),
  });

function tell(player: Player): void {
  player.send(GoldCmd.USES, { data: rows.all.map(({ type }) => ({ type, times: spent.of(player, type) })) });
}

/** The gold exchange. A video brings as much as the free offer. */
export const gold: Feature = {
  funcId: FunID.GOLD,
  enter: tell,
  requests: {
    [GoldCmd.EXCHANGE](player, { index }) {
      const { gold, left, price } = need(offersFor(player).find(({ tpl }) => tpl.type === index));
      need(left, GoldCode.NO_USES);
      // An offer without a price skips this. Payment comes before the use is counted, so too
      // little money costs no use.
      if (price) pay(player, [price.type, price.value], GoldCode.NOT_ENOUGH);
      spent.add(player, 1, index);
      reward(player, [Coin.GOLD, gold]);
      did(player, 'exchangedGold', { of: index });
      tell(player);
      player.result(GoldCmd.EXCHANGE, GoldCode.DONE);
    },
  },
  deeds: {
    watchedVideo(player, { of }) {
      // The amount is that of the first offer, so their order matters. Its remaining uses are
      // neither checked nor spent.
      if (of === AdvType.GOLD) reward(player, [Coin.GOLD, offersFor(player)[0]!.gold]);
    },
  },
};
