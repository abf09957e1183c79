/*
 * Gives a present on each day from Saturday to Monday, to be claimed on that day only. Days are
 * numbered from the last Saturday, and the same Saturday marks the period of the record, so claims
 * start empty each week.
 */
import { WeekendCode, WeekendDay, WeekWelfareCmd } from '#features/activity/wonderful/WeekWelfareCmd';
import { WeekWelfareTpl } from '#features/activity/wonderful/WeekWelfareTpl';
import { bitsOf } from '../activity/index.ts';
import { type Feature, kept, need, type Player, reward, table, type Zone } from '../kit/index.ts';

const SATURDAY = 6;
const presents = table(WeekWelfareTpl);

/** The day of the zone that was the last Saturday, or is. */
const saturdayOf = ({ day, weekday }: Zone) => day - ((weekday - SATURDAY + 7) % 7);
const weekendOf = kept('weekend', () => ({ claimed: [] as number[] }), saturdayOf);

function todayIn(zone: Zone): number {
  // Saturday is 1, Sunday 2 and Monday 3. If Saturday was day 18, day 20 gives 3, and from Tuesday
  // on the result is NONE.
  const day = zone.day - saturdayOf(zone) + 1;
  return day <= WeekendDay.MAX ? day : WeekendDay.NONE;
}

function tell(player: Player): void {
  const { zone } = player;
  const status = todayIn(zone);
  // The end is the start of the day after the last present.
  const endtime = status && zone.startOf(saturdayOf(zone) + WeekendDay.MAX);
  player.send(WeekWelfareCmd.RET_WEEKWELFARE_INFO, { status, endtime, rewards: bitsOf(weekendOf(player).claimed) });
}

/** A present on Saturday, on Sunday and on Monday, for who comes on that day. */
export const weekend: Feature = {
  enter: tell,
  newDay: tell,
  requests: {
    [WeekWelfareCmd.REQ_GET_REWARDS](player, { rewardType: day }) {
      const { claimed } = weekendOf(player);
      const { rwd } = need(presents.all[day - 1], WeekendCode.NO_SUCH_DAY);
      // The inner check refuses days without a present, the outer one a present of another day.
      need(need(todayIn(player.zone), WeekendCode.NOT_OPEN) === day, WeekendCode.NOT_TODAY);
      need(!claimed.includes(day), WeekendCode.CLAIMED);
      claimed.push(day);
      reward(player, rwd);
      tell(player);
      player.result(WeekWelfareCmd.REQ_GET_REWARDS, WeekendCode.DONE);
    },
  },
};
