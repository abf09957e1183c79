/*
 * Keeps the tasks of three events: what each asks for, how far a player has come, and which were
 * claimed or bought. Claimed ids go into a list for the day, the week or the run of the event, and
 * the length of the run's list is the score that opens chests. Requests all end in finish, which
 * checks, pays, marks and rewards in that order. Tasks of a day or week that were reached but not
 * claimed are settled by claimAll when their period ends.
 */
import { MONEY } from '#features/activity/activityRules';
import { PanshengjihuaTpl } from '#features/activity/plan/PanshengjihuaTpl';
import { cmdsOf, PlanCmd } from '#features/activity/plan/PlanCmd';
import { PlanCode, PlanTaskType, planRowsOf } from '#features/activity/plan/planRules';
import { type Counted, countedOf, during, type EventRules, type Run, shownRun, tellEvent } from './activity/index.ts';
import { broughtBy } from './activity/progress.ts';
import {
  Coin,
  DAILY,
  type DeedName,
  did,
  type Feature,
  FunID,
  type Goods,
  give,
  kept,
  need,
  type Player,
  pay,
  reward,
  table,
  tally,
  WEEKLY,
} from './kit/index.ts';
import { vipOf } from './role.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    /** Its reward was claimed. `of` is its event. */
    finishedPlanTask: Plain;
  }
}

const tasks = table(PanshengjihuaTpl);

/** The events that have tasks. The chests of the first two go by how many of them were finished. */
const { PAN_SHENG_JI_HUA: CLIMB, SMALL_TARGET, OPTIONAL_WARORDER: TRACK } = FunID;

const none = () => ({ ids: [] as number[] });
const doneToday = kept('plan.today', none, DAILY);
const doneThisWeek = kept('plan.week', none, WEEKLY);
/**
 * One list for each event, so that the score of one never mixes with that of another. Looking up
 * an event outside these three gives undefined, which the callers rule out by assertion.
 */
const doneInRun = new Map(
  [CLIMB, SMALL_TARGET, TRACK].map((id) => [id as number, kept(`plan.${id}`, none, during(id))]),
);

/** The claimed tasks among which one would stand. */
function doneBeside(player: Player, { type, actID }: PanshengjihuaTpl): number[] {
  // The kept list itself is returned, not a copy, because finish and claimAll push new ids into
  // it.
  if (type === PlanTaskType.DAILY) return doneToday(player).ids;
  return (type === PlanTaskType.WEEKLY ? doneThisWeek : doneInRun.get(actID)!)(player).ids;
}

function countedFor({ reqType }: PanshengjihuaTpl): Counted {
  // A reqType of "x_3" becomes action "x" with sub 3. Without an underscore the sub is 0.
  const [actionID = '', kind = 0] = reqType.split('_');
  return { actionID, actionSub: Number(kind) };
}

function reachedOf(player: Player, run: Run, task: PanshengjihuaTpl): number {
  const counted = countedFor(task);
  // A task that is bought has nothing to count: it is at 1 once bought and at 0 before.
  if (task.giftID) return Number(doneBeside(player, task).includes(task.id));
  // Types below DAILY count over the event's run. The others read the player's general tally,
  // where money goes by the deed "recharged".
  if (task.type < PlanTaskType.DAILY) return countedOf(player, run, counted);
  const deed = counted.actionID === MONEY ? 'recharged' : (counted.actionID as DeedName);
  return tally(player, deed, task.type === PlanTaskType.DAILY ? 'today' : 'thisWeek', counted.actionSub);
}

/** For an event whose record has more than its tasks. */
export const cpinfosOf = (player: Player, run: Run) =>
  planRowsOf(run.id).map((task) => ({
    id: task.id,
    count: reachedOf(player, run, task),
    status: Number(doneBeside(player, task).includes(task.id)),
  }));

/** Has an event count what its tasks ask for. */
export const countsOfTasks: EventRules['counts'] = (run) => planRowsOf(run.id).map(countedFor);

const pointsOf = (player: Player, run: Run) => doneInRun.get(run.id)!(player).ids.length;

const withChests: EventRules = {
  counts: countsOfTasks,
  // Every row of the run is a goal, and all share one progress: the number of tasks claimed in
  // this run.
  isGoal: () => true,
  progress: (player, _, run) => pointsOf(player, run),
  owes(player, run) {
    // Purchases are left out, since nobody is owed what he has not paid for. nDay counts from 0,
    // so on nDay 2 the tasks of days 1 to 3 are open.
    const due = planRowsOf(run.id)
      .filter((task) => !task.giftID && task.type < PlanTaskType.DAILY && task.day <= run.nDay + 1)
      .filter((task) => !doneBeside(player, task).includes(task.id) && reachedOf(player, run, task) >= task.reqNum);
    // The due tasks are not in the claimed list yet, so their number is passed beside the score
    // for the chests.
    return [...due.map(({ rwd }) => rwd), ...broughtBy(run.rows, pointsOf(player, run), due.length)];
  },
  record: (player, run) => ({ value: pointsOf(player, run), cpinfos: cpinfosOf(player, run) }),
};

function finish(player: Player, cmd: (typeof PlanCmd)[keyof typeof PlanCmd], id: number): void {
  const task = need(tasks.get(id), PlanCode.NO_SUCH_TASK);
  const isPurchase = task.giftID > 0;
  // An event has one command for claiming and another for buying. Each task answers only to its
  // own, so a task with a price cannot be had through the claim command.
  need(cmdsOf(task.actID)?.[isPurchase ? 'buy' : 'claim'] === cmd, PlanCode.NO_SUCH_TASK);
  const run = need(shownRun(player, task.actID), PlanCode.NO_SUCH_TASK);
  const done = doneBeside(player, task);
  need(!done.includes(id), PlanCode.CLAIMED);
  need(task.day <= run.nDay + 1, PlanCode.TOO_EARLY);
  if (isPurchase) {
    need(vipOf(player) >= task.reqVIP, PlanCode.VIP_LOW);
    pay(player, [Coin.YB, task.reqYB], PlanCode.LACKING);
  } else need(reachedOf(player, run, task) >= task.reqNum, PlanCode.LACKING);
  // Marked only after every check and the payment have passed, so a refusal leaves the task open.
  // tellEvent comes later because it has to show the new mark.
  done.push(id);
  reward(player, task.rwd);
  did(player, 'finishedPlanTask', { of: task.actID });
  tellEvent(player, run);
  player.result(cmd, PlanCode.DONE);
}

/** What is finished of a day's or a week's tasks counts before the track that they bring forward can end. */
function claimAll(player: Player, type: number): Goods {
  const run = shownRun(player, TRACK);
  const left = (run ? planRowsOf(TRACK) : []).filter(
    (task) => task.type === type && !doneBeside(player, task).includes(task.id),
  );
  // The tasks that were reached are picked before the first is marked, so the deeds told inside
  // the loop do not change the choice.
  for (const task of left.filter((one) => reachedOf(player, run!, one) >= one.reqNum)) {
    doneBeside(player, task).push(task.id);
    give(player, task.rwd);
    did(player, 'finishedPlanTask', { of: TRACK });
  }
  // The rewards were already given one by one above, so no goods are left to hand back.
  return [];
}

/** The tasks of events: those that unlock day by day, and those of a day or a week. */
export const plan: Feature = {
  unclaimed: [
    { name: '战令任务', period: DAILY, goods: (player) => claimAll(player, PlanTaskType.DAILY) },
    { name: '战令任务', period: WEEKLY, goods: (player) => claimAll(player, PlanTaskType.WEEKLY) },
  ],
  events: { [CLIMB]: withChests, [SMALL_TARGET]: withChests },
  requests: {
    [PlanCmd.REQ_CLAIM]: (player, { id }) => finish(player, PlanCmd.REQ_CLAIM, id),
    [PlanCmd.REQ_BUY]: (player, { id }) => finish(player, PlanCmd.REQ_BUY, id),
    [PlanCmd.REQ_CLAIM_TARGET]: (player, { id }) => finish(player, PlanCmd.REQ_CLAIM_TARGET, id),
    [PlanCmd.REQ_BUY_TARGET]: (player, { id }) => finish(player, PlanCmd.REQ_BUY_TARGET, id),
    [PlanCmd.REQ_CLAIM_WARORDER]: (player, { id }) => finish(player, PlanCmd.REQ_CLAIM_WARORDER, id),
  },
};
