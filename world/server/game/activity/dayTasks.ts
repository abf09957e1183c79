import { ActStatus, isSetOn } from '#features/activity/activityRules';
import type { DeedName } from '../kit/index.ts';
import { tally } from '../kit/index.ts';
import type { EventRules } from './progress.ts';
import { countedOf } from './progress.ts';

/** For an event that goes on from day to day, while some of its tasks are set on one day and count only what is done on it. */
export const withDayTasks: EventRules = {
  endsWithDay: ({ key3 }) => key3 > 0,
  progress(player, row, run) {
    if (row.key3 <= 0) return countedOf(player, run, row);
    const counts = run.status === ActStatus.OPEN && isSetOn(row, run.nDay);
    return counts ? tally(player, row.actionID as DeedName, 'today', row.actionSub || undefined) : 0;
  },
};
