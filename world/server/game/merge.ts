import { ActCode } from '#features/activity/activityRules';
import { countedOf } from './activity/index.ts';
import { type Feature, FunID, need } from './kit/index.ts';

const POINTS_A_TASK = 10;
/** The `subType` of the targets among the rows of the points. */
const TARGETS = 2;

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
      // its row asks for yuan, and hundredths are counted
      operate(player, _, run, claim) {
        need(
          run.rows.every((row) => countedOf(player, run, row) >= row.key1 * 100),
          ActCode.RECHARGE_LOW,
        );
        claim();
      },
    },
  },
};
