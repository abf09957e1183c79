import { ActivityCmd } from '#features/activity/ActivityCmd';
import { ActCode, ActOperate, ActStatus } from '#features/activity/activityRules';
import type { ActivityDetailTpl } from '#features/activity/tpl/ActivityDetailTpl';
import { BuyCode } from '#features/recharge/RechargeCmd';
import type { activeQuery, Partly, singleActiveDetail } from '#game/kyr/netconnection/command';
import { hasSkinAmong } from '../fashion/owned.ts';
import {
  DAILY,
  did,
  FAILED,
  type Feature,
  type Goods,
  lotsOf,
  need,
  type Player,
  reward,
  times,
  type Zone,
} from '../kit/index.ts';
import { needWithinLimit, packs } from '../recharge/selling.ts';
import { levelOf } from '../role.ts';
import { beginToday, controls, details, meetingIn, type Run, runOf } from './calendar.ts';
import { payPlaces, rankRules, rewardPlace } from './places.ts';
import { count, countersOf, featuresOf, progressOf, reachedOf, rulesOf } from './progress.ts';
import { mailUnclaimed } from './unclaimed.ts';

export { during, meetingIn, type Run, runOf } from './calendar.ts';
export { type Counted, countedOf, type EventRules, progressOf } from './progress.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    /** So many goals of the event `of`. */
    claimedGoals: Plain;
  }
}

/** The events that there are: those that have rows, or rules of their own. */
function idsOf({ game }: Zone): number[] {
  const ruled = Object.keys(featuresOf(game).rules).map(Number);
  return [...new Set([...details.all.map(({ actID }) => actID), ...ruled])];
}

/** Every deed asks for today's runs, so they are worked out once a day. At midnight all players look back at yesterday's. */
const known = new WeakMap<Zone, Map<number, readonly Run[]>>();

function runsOf(zone: Zone): readonly Run[] {
  const days = known.get(zone) ?? new Map();
  known.set(zone, days);
  if (!days.has(zone.day)) {
    if (days.size > 1) days.clear();
    days.set(
      zone.day,
      idsOf(zone).flatMap((id) => runOf(zone, id) ?? []),
    );
  }
  return days.get(zone.day)!;
}

const seesEvent = (player: Player, id: number) => levelOf(player) >= controls.row(id).level;

/** The run of an event that a player can see, also if only its rewards are left. */
export function shownRun(player: Player, id: number): Run | undefined {
  const run = runsOf(player.zone).find((one) => one.id === id);
  return run && seesEvent(player, id) ? run : undefined;
}

/** The run of an event in which a player can take part now: `need(runningFor(player, 322), ActCode.NOT_OPEN)`. */
export function runningFor(player: Player, id: number): Run | undefined {
  const run = shownRun(player, id);
  return run?.status === ActStatus.OPEN ? run : undefined;
}

/** Some numbers as the bits of one. Those that a record has no bit for are left out. */
export const bitsOf = (numbers: readonly number[]): number =>
  numbers.reduce((bits, number) => (number < 31 ? bits | (1 << number) : bits), 0);

const countsSomething = ({ actionID, rwd, rankType }: ActivityDetailTpl) =>
  actionID !== '' && actionID !== '0' && rwd.length > 0 && !rankType;

const isGoalOf = (player: Player, { id }: Run) => rulesOf(player, id)?.isGoal ?? countsSomething;

/** The goals that can be claimed by now. */
function dueIn(player: Player, run: Run, reached = run.rows.map((row) => reachedOf(player, run, row))) {
  const isGoal = isGoalOf(player, run);
  const { claimed } = progressOf(player, run);
  const { mayClaim } = rulesOf(player, run.id) ?? {};
  return run.rows.filter(
    (row, i) =>
      isGoal(row) && reached[i]! >= row.key1 && !claimed.includes(row.subID) && (mayClaim?.(player, row, run) ?? true),
  );
}

/** How far each row is. What can be claimed by now comes by mail should the run end. */
function reachedIn(player: Player, run: Run): number[] {
  const reached = run.rows.map((row) => reachedOf(player, run, row));
  const { settles, owes } = rulesOf(player, run.id) ?? {};
  if (run.daily || settles || !seesEvent(player, run.id)) return reached;
  const due = dueIn(player, run, reached).map(({ rwd }) => rwd);
  progressOf(player, run).due = lotsOf([due, owes?.(player, run) ?? []]);
  return reached;
}

/** Claims the goals that are gone with the day. */
function claimDayGoals(player: Player): Goods {
  return runsOf(player.zone).flatMap((run) => {
    const { endsWithDay = () => run.daily } = rulesOf(player, run.id) ?? {};
    if (!run.rows.some(endsWithDay) || !seesEvent(player, run.id)) return [];
    const due = dueIn(player, run).filter(endsWithDay);
    progressOf(player, run).claimed.push(...due.map(({ subID }) => subID));
    if (due.length) did(player, 'claimedGoals', { of: run.id, count: due.length });
    reachedIn(player, run);
    return due.map(({ rwd }) => rwd);
  });
}

const tiersOf = ({ rows }: Run) => [...new Set(rows.flatMap(({ rmbGift }) => rmbGift))];

function recordOf(player: Player, run: Run): Partly<singleActiveDetail> {
  const { zone } = player;
  const { claimed, bought, recharged } = progressOf(player, run);
  const reached = reachedIn(player, run);
  return {
    activeID: run.id,
    version: zone.startOf(run.start),
    endTime: zone.startOf(run.end),
    closeTime: zone.startOf(run.close),
    seqId: run.round,
    status: run.status,
    nDay: run.nDay,
    awardedBit: bitsOf(claimed),
    gameacts: countersOf(player, run),
    // one for each row, since some modules go by position
    taskinfo: run.rows.map(({ subID }, i) => ({
      val1: subID,
      val2: reached[i],
      val3: Number(claimed.includes(subID)),
    })),
    buyGift: tiersOf(run).map((key) => ({ key, val: bought[key] ?? 0 })),
    totalrecharge: recharged,
    ...rulesOf(player, run.id)?.record?.(player, run),
  };
}

/** Something of an event has changed. */
export function tellEvent(player: Player, run: Run): void {
  player.send(ActivityCmd.RECORD, recordOf(player, run));
}

/** How often a pack was bought. One with a skin that the player has counts as bought up. */
function boughtOf(player: Player, run: Run, tier: number): number {
  const { rwd, limitCnt } = packs.row(tier);
  return hasSkinAmong(player, rwd) ? limitCnt : (progressOf(player, run).bought[tier] ?? 0);
}

function tellPacks(player: Player, runs: readonly Run[]): void {
  const info = runs.flatMap((run) =>
    tiersOf(run).map((tier) => ({ giftPackIndex: tier, giftPackCount: boughtOf(player, run, tier) })),
  );
  player.send(ActivityCmd.PACKS_BOUGHT, { info });
}

function tellAll(player: Player): void {
  const runs = runsOf(player.zone);
  const singleDetail = idsOf(player.zone).map((id) => {
    rewardPlace(player, id);
    mailUnclaimed(player, id);
    const run = runs.find((one) => one.id === id);
    return run ? recordOf(player, run) : { activeID: id, status: ActStatus.CLOSE };
  });
  tellPacks(player, runs);
  player.send(ActivityCmd.RECORDS, { singleDetail });
}

/** Lets an event run in a zone from today on, unless it does. */
export function openEvent(zone: Zone, id: number): void {
  need(controls.get(id)?.schedule && idsOf(zone).includes(id));
  if (runOf(zone, id)?.status === ActStatus.OPEN) return;
  beginToday(zone, id);
  for (const one of meetingIn(zone, id)) {
    known.delete(one);
    one.present.forEach(tellAll);
  }
}

/** Gives what was reached: of one entry, or of all of a kind. */
function claim(player: Player, run: Run, { operate, operateParm }: activeQuery): void {
  const isGoal = isGoalOf(player, run);
  const { mayClaim } = rulesOf(player, run.id) ?? {};
  const { claimed } = progressOf(player, run);
  need(operate === ActOperate.PRIZE || operate === ActOperate.AUTO, ActCode.NO_SUCH_REWARD);
  const meant = run.rows.filter(
    (row) => isGoal(row) && operateParm === (operate === ActOperate.AUTO ? row.subType : row.subID),
  );
  need(meant.length, ActCode.NO_SUCH_REWARD);
  const left = meant.filter(({ subID }) => !claimed.includes(subID));
  need(left.length, ActCode.CLAIMED);
  const reached = left.filter((row) => reachedOf(player, run, row) >= row.key1);
  need(reached.length, ActCode.NOT_REACHED);
  const due = reached.filter((row) => mayClaim?.(player, row, run) ?? true);
  need(due.length, ActCode.LOCKED);
  claimed.push(...due.map(({ subID }) => subID));
  reward(
    player,
    due.map(({ rwd }) => rwd),
  );
  did(player, 'claimedGoals', { of: run.id, count: due.length });
}

/** The run that sells a pack to a player today. What pays for days that are past is still sold when nothing counts any more. */
function runSelling(player: Player, tier: number): Run | undefined {
  return runsOf(player.zone).find(
    (run) =>
      run.rows.some(
        (row) => row.rmbGift.includes(tier) && (rulesOf(player, run.id)?.offers?.(player, row, run) ?? true),
      ) && shownRun(player, run.id),
  );
}

/** All events: when they run, what they count, what they give and sell. The client's README of the events tells how to add one. */
export const activity: Feature = {
  // some of its goals count the tasks that were claimed, also at midnight
  after: ['dailyTask'],
  enter: tellAll,
  newDay: tellAll,
  closeDay: (zone, midnight) => payPlaces(zone, midnight),
  unclaimed: [{ name: '活动任务', period: DAILY, goods: claimDayGoals }],
  get ranks() {
    return rankRules();
  },
  anyDeed(player, deed) {
    for (const run of runsOf(player.zone)) {
      if (!count(player, run, deed)) continue;
      if (deed.name === 'recharged' || rulesOf(player, run.id)?.record) tellEvent(player, run);
      else {
        const reached = reachedIn(player, run);
        const keyval = run.rows.map(({ subID }, i) => ({ key: subID, val: reached[i] }));
        player.send(ActivityCmd.PROGRESS, { activeID: run.id, keyval, gameacts: countersOf(player, run) });
      }
    }
  },
  requests: {
    [ActivityCmd.OPERATE](player, request) {
      const run = need(shownRun(player, request.activeID), ActCode.NOT_OPEN);
      const usual = () => claim(player, run, request);
      const own = rulesOf(player, run.id)?.operate;
      if (own) own(player, request, run, usual);
      else usual();
      tellEvent(player, run);
      player.send(ActivityCmd.OPERATE, { ...request, retCode: ActCode.DONE });
    },
  },
  refused: (player, retCode) =>
    retCode === FAILED ? player.result(ActivityCmd.OPERATE, retCode) : player.send(ActivityCmd.OPERATE, { retCode }),
  seller: {
    sells: (tier) => details.all.some(({ rmbGift }) => rmbGift.includes(tier)),
    check(player, tier, count) {
      const run = need(runSelling(player, tier), BuyCode.NOT_ON_SALE);
      needWithinLimit(tier, boughtOf(player, run, tier) + count);
    },
    deliver(player, tier, count) {
      const run = runSelling(player, tier)!;
      const { bought } = progressOf(player, run);
      bought[tier] = (bought[tier] ?? 0) + count;
      reward(player, times(packs.row(tier).rwd, count));
      rulesOf(player, run.id)?.bought?.(player, tier, run);
      tellPacks(player, [run]);
      tellEvent(player, run);
    },
  },
  wishes: {
    '活动/开启': {
      hint: '活动编号，可填多个，例如 334 335',
      grant(player, ...ids) {
        for (const id of ids) openEvent(player.zone, id);
      },
    },
  },
};
