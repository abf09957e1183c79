import { ActCode } from '#features/activity/activityRules';
import { countedOf, type EventRules } from './activity/index.ts';
import { type Feature, FunID, need } from './kit/index.ts';

const POINTS_A_TASK = 10;
/** The `subType` of the targets among the rows of the points. */
const TARGETS = 2;

/** The row asks for yuan, and hundredths are counted. */
const hasPaid: NonNullable<EventRules['mayClaim']> = (player, row, run) =>
  countedOf(player, run, row) >= row.key1 * 100;

/** What the events of a merge have beside their rows. */
export const merge: Feature = {
  events: {
    // a day's pack is sold from that day on
    [FunID.MERGE_ACTIVITY_SIGN]: { offers: (player, row, run) => countedOf(player, run, row) >= row.key1 },
    [FunID.MERGE_ACTIVITY_POINT]: {
      isGoal: ({ subType }) => subType === TARGETS,
      progress: (player, row, run) => countedOf(player, run, row) * POINTS_A_TASK,
    },
    [FunID.MERGE_ACTIVITY_RECHARGE]: {
      mayClaim: hasPaid,
      operate(player, _, run, claim) {
        need(
          run.rows.every((row) => hasPaid(player, row, run)),
          ActCode.RECHARGE_LOW,
        );
        claim();
      },
    },
  },
};
