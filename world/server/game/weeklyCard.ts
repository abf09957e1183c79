import { details } from './activity/calendar.ts';
import { progressOf, runOf } from './activity/index.ts';
import { type Feature, FunID, kept, type Player } from './kit/index.ts';
import { sendMail } from './mail/index.ts';

const EVENT = FunID.WeeklyCard;

/** The days of bought cards that weren't claimed yet, by their `subID`, and the first day of their run. */
const owedOf = kept('weeklyCard', () => ({ start: 0, days: [] as number[] }));

/** What was paid for isn't lost with the week. */
function mailLeftovers(player: Player): void {
  const owed = owedOf(player);
  if (!owed.days.length || owed.start === runOf(player.zone, EVENT)?.start) return;
  const goods = details
    .rows(EVENT)
    .filter(({ subID }) => owed.days.includes(subID))
    .map(({ rwd }) => rwd);
  owed.days = [];
  sendMail(player, { title: '周卡奖励补发', text: '本期周卡已经到期，还没有领取的奖励随信奉上。', goods });
}

/** Weekly cards pay for each day of their run, also for those before they were bought. */
export const weeklyCard: Feature = {
  enter: mailLeftovers,
  newDay: mailLeftovers,
  events: {
    [EVENT]: {
      isGoal: ({ rwd }) => rwd.length > 0,
      progress: (_player, _row, { nDay }) => nDay + 1,
      mayClaim: (player, { rmbGift }, run) => Boolean(progressOf(player, run).bought[rmbGift[0]!]),
      bought(player, tier, { start, rows }) {
        mailLeftovers(player);
        const owed = owedOf(player);
        owed.start = start;
        owed.days.push(
          ...rows.filter(({ rmbGift, rwd }) => rmbGift[0] === tier && rwd.length).map(({ subID }) => subID),
        );
      },
      operate(player, _request, run, claim) {
        claim();
        const owed = owedOf(player);
        owed.days = owed.days.filter((day) => !progressOf(player, run).claimed.includes(day));
      },
    },
  },
};
