import type { ActivityDetailTpl } from '#features/activity/tpl/ActivityDetailTpl';
import { paidGoals } from './activity/paidGoals.ts';
import { type Feature, FunID } from './kit/index.ts';

/** The other row is that of the pack. */
const isDay = ({ rwd }: ActivityDetailTpl) => rwd.length > 0;

const { rules, settle } = paidGoals({
  event: FunID.WeeklyCard,
  key: 'weeklyCard',
  name: '周卡',
  isEarned: (_player, row) => isDay(row),
});

/** Weekly cards pay for each day of their run, also for those before they were bought. */
export const weeklyCard: Feature = {
  enter: settle,
  newDay: settle,
  events: {
    [FunID.WeeklyCard]: { ...rules, isGoal: isDay, progress: (_player, _row, { nDay }) => nDay + 1 },
  },
};
