/*
 * Gives a prize for each day of a gift that was bought during the event. Purchases are read from
 * the event's progress, while the claimed days are kept here for as long as the event's period. A
 * claim compares the two with the current day, and settle passes the unclaimed days of bought
 * gifts to the leftovers. It runs on entering, on a new day, after a purchase and after a claim,
 * so that this list keeps up.
 */
import { HalfMonthCmd, HalfMonthCode } from '#features/activity/halfMonth/HalfMonthCmd';
import { HalfMonthTpl } from '#features/activity/halfMonth/HalfMonthTpl';
import { bitsOf, during, progressOf, type Run, shownRun, tellEvent } from './activity/index.ts';
import { leftovers } from './activity/leftovers.ts';
import { FAILED, type Feature, FunID, kept, need, type Player, reward, table } from './kit/index.ts';

const days = table(HalfMonthTpl);
const CHOICE = 1;

/** The days that were claimed, by the type of the gift. */
const claimedOf = kept('halfMonth', (): Record<number, number[]> => ({ 1: [], 2: [] }), during(FunID.HALF_MONTH));

/** A gift's row has its type as its `subType`. */
const isBought = (player: Player, run: Run, type: number) =>
  run.rows.some(({ subType, rmbGift: [tier] }) => subType === type && progressOf(player, run).bought[tier!]);

/** Of a day of choice it is the first thing. */
const mailedOf = ({ rwd, rwdType }: HalfMonthTpl) => (rwdType === CHOICE ? rwd.slice(0, 1) : rwd);
/**
 * Puts type and day into one number: day 5 of type 2 becomes 205. The ids stay distinct as long as
 * a day's index is below 100.
 */
const idOf = ({ giftType, index }: HalfMonthTpl) => giftType * 100 + index;

const settle = leftovers({
  event: FunID.HALF_MONTH,
  key: 'halfMonth.left',
  name: '半月礼包',
  // Counts every unclaimed day of a bought gift, also those that are still to come.
  owedIn: (player, run) =>
    days.all
      .filter(({ giftType, index }) => isBought(player, run, giftType) && !claimedOf(player)[giftType]!.includes(index))
      .map(idOf),
  goodsOf: (ids) => days.all.filter((day) => ids.includes(idOf(day))).map(mailedOf),
});

/** Two gifts that are bought as the packs of an event, and then give something for each of its days. */
export const halfMonth: Feature = {
  enter: settle,
  newDay: settle,
  events: {
    [FunID.HALF_MONTH]: {
      bought: settle,
      // The client gets the claimed days of each gift packed into bits.
      record: (player, run) => ({
        halfmonths: run.rows.map(({ subType: gifttype }) => ({
          gifttype,
          balive: isBought(player, run, gifttype),
          rewardbit: bitsOf(claimedOf(player)[gifttype]!),
        })),
      }),
    },
  },
  requests: {
    [HalfMonthCmd.REQ_GET_PRIZE](player, { gifttype, day, itemid }) {
      const run = need(shownRun(player, FunID.HALF_MONTH), HalfMonthCode.NO_SUCH_REWARD);
      const { rwd, rwdType } = need(
        days.rows(gifttype).find(({ index }) => index === day),
        HalfMonthCode.NO_SUCH_REWARD,
      );
      const claimed = claimedOf(player)[gifttype]!;
      need(isBought(player, run, gifttype), HalfMonthCode.NOT_BOUGHT);
      // The first day has an nDay of 0: at 3, days 1 to 4 can be claimed. Missed days stay open.
      need(day <= run.nDay + 1, HalfMonthCode.TOO_EARLY);
      need(!claimed.includes(day), HalfMonthCode.CLAIMED);
      // On a day of choice the client names the item. One that isn't in the row leaves the list
      // empty and is refused below.
      const prize = rwdType === CHOICE ? rwd.filter(({ dwBaseId }) => dwBaseId === itemid) : rwd;
      need(prize.length, HalfMonthCode.NO_SUCH_REWARD);
      // The day must be noted before settling, or it would still be counted as owed.
      claimed.push(day);
      settle(player);
      reward(player, prize);
      tellEvent(player, run);
      player.send(HalfMonthCmd.RET_GET_PRIZE, { gifttype, day, code: HalfMonthCode.DONE });
    },
  },
  // A general failure goes out as a plain result, while the codes of this feature travel in the
  // reply to the claim.
  refused: (player, code) =>
    code === FAILED
      ? player.result(HalfMonthCmd.RET_GET_PRIZE, code)
      : player.send(HalfMonthCmd.RET_GET_PRIZE, { code }),
};
