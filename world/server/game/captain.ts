import { CaptainRows } from '#features/activity/captain/captainRules';
import { countedOf } from './activity/index.ts';
import type { EventRules } from './activity/progress.ts';
import { progressOf } from './activity/progress.ts';
import type { Feature } from './Feature.ts';
import { FunID } from './kit/index.ts';

const { NORMAL_TASK, BIG_PRIZE } = CaptainRows;

const rules: EventRules = {
  isGoal: () => true,
  // tasks count once they are claimed: the big prize ends the event, and would take their prizes with it
  progress(player, row, run) {
    if (row.subType !== BIG_PRIZE) return countedOf(player, run, row);
    const { claimed } = progressOf(player, run);
    return run.rows.filter(({ subType, subID }) => subType === NORMAL_TASK && claimed.includes(subID)).length;
  },
};

/** The two events in which tasks lead to a hero. */
export const captain: Feature = { events: { [FunID.CAPTAIN]: rules, [FunID.DEVILCHILD]: rules } };
