import { WealLeapTpl } from '#features/welfare/leap/WealLeapTpl';
import { LeapCode, WelfareCmd } from '#features/welfare/WelfareCmd';
import { type Feature, kept, need, type Player, reward, table, tally } from '../kit/index.ts';

const gifts = table(WealLeapTpl).all;
const giftsOf = (round: number) => gifts.filter((gift) => gift.round === round);

/** `countedOn` is the last day of the zone that has counted. */
const daysOf = kept('leap', () => ({ round: 1, paid: 0, claimed: 0, countedOn: 0 }));

function tell(player: Player): void {
  const { round, paid, claimed } = daysOf(player);
  player.send(WelfareCmd.LEAP_INFO, { round, rechargedaycount: paid, getprizedaycount: claimed });
}

/** Gifts for days on which enough was paid. After the last of a round the next begins, with the days that are left over. */
export const leap: Feature = {
  enter: tell,
  deeds: {
    recharged(player) {
      const days = daysOf(player);
      if (days.countedOn === player.zone.day || tally(player, 'recharged', 'today') < giftsOf(days.round)[0]!.yb)
        return;
      days.countedOn = player.zone.day;
      days.paid++;
      tell(player);
    },
  },
  requests: {
    // the record can only say up to where they are claimed, so those before come along
    [WelfareCmd.LEAP_CLAIM](player, { count }) {
      const days = daysOf(player);
      const all = giftsOf(days.round);
      need(
        all.some((gift) => gift.days === count),
        LeapCode.NO_SUCH_REWARD,
      );
      need(count > days.claimed, LeapCode.TAKEN);
      need(count <= days.paid, LeapCode.NOT_REACHED);
      reward(
        player,
        all.filter((gift) => gift.days > days.claimed && gift.days <= count).map(({ rwd }) => rwd),
      );
      days.claimed = count;
      if (count === all.at(-1)!.days) {
        const round = giftsOf(days.round + 1).length ? days.round + 1 : 1;
        Object.assign(days, { round, paid: days.paid - count, claimed: 0 });
      }
      tell(player);
    },
  },
  veteran: (player) => void Object.assign(daysOf(player), { paid: 4, claimed: 2 }),
};
