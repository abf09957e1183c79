import { CaptainRows } from '#features/activity/captain/captainRules';
import type { ActivityDetailTpl } from '#features/activity/tpl/ActivityDetailTpl';
import type { Run } from './activity/calendar.ts';
import { broughtBy, countedOf, type EventRules, progressOf } from './activity/progress.ts';
import type { Feature } from './Feature.ts';
import { FunID, type Player } from './kit/index.ts';

const { NORMAL_TASK, BIG_PRIZE } = CaptainRows;

const rowsOf = ({ rows }: Run, kind: number) => rows.filter(({ subType }) => subType === kind);

const claimedOf = (player: Player, run: Run): number =>
  rowsOf(run, NORMAL_TASK).filter(({ subID }) => progressOf(player, run).claimed.includes(subID)).length;

const rules: EventRules = {
  isGoal: () => true,
  // tasks count once they are claimed: the big prize ends the event, and would take their prizes with it
  progress: (player, row, run) => (row.subType === BIG_PRIZE ? claimedOf(player, run) : countedOf(player, run, row)),
  owes(player, run) {
    const { claimed } = progressOf(player, run);
    const isDue = (row: ActivityDetailTpl) => !claimed.includes(row.subID) && countedOf(player, run, row) >= row.key1;
    return broughtBy(rowsOf(run, BIG_PRIZE), claimedOf(player, run), rowsOf(run, NORMAL_TASK).filter(isDue).length);
  },
};

/** The two events in which tasks lead to a hero. */
export const captain: Feature = { events: { [FunID.CAPTAIN]: rules, [FunID.DEVILCHILD]: rules } };
