import type { Partly, Requests, singleActiveDetail, stGameAct } from '#game/kyr/netconnection/command';
import { ActStatus, actionKey, MONEY } from '#gamePlay/proxys/renderImpl/sysImple/Managers/activity/activityRules';
import type { ActivityDetailTpl } from '#gamePlay/proxys/renderImpl/sysImple/Managers/activity/tpl/ActivityDetailTpl';
import type { Standing } from '#gamePlay/proxys/renderImpl/sysImple/Managers/funcOpen/conditions';
import { type Deed, kept, type Player, standingOf } from '../kit/index.ts';
import type { Run } from './calendar.ts';

/** Where an event differs from what its rows say. */
export interface EventRules {
  /** Whether a row is a goal that can be claimed. Usually those are that count something and have a reward. */
  isGoal?(row: ActivityDetailTpl): boolean;
  /** How far a goal is, where that isn't the count of what its row names. */
  progress?(player: Player, row: ActivityDetailTpl, run: Run): number;
  /** Whether a goal that is reached may be claimed yet. */
  mayClaim?(player: Player, row: ActivityDetailTpl, run: Run): boolean;
  /** Whether the packs of a row are on sale today. */
  offers?(player: Player, row: ActivityDetailTpl, run: Run): boolean;
  /** A pack was delivered. */
  bought?(player: Player, tier: number, run: Run): void;
  /** Answers "28.201" in the place of the usual claim, which it may call. It refuses, or the record and the success follow. */
  operate?(player: Player, request: Requests['28.201'], run: Run, claim: () => void): void;
  /** Its own fields of the record. */
  record?(player: Player, run: Run): Partly<singleActiveDetail>;
}

export const rulesOf = ({ game }: Player, id: number): EventRules | undefined =>
  game.features.all.find(({ events }) => events?.[id])?.events?.[id];

/** What a player has done in one run. */
interface Progress {
  start: number;
  /** The last day on which he was there. */
  day: number;
  /** By `actionKey`. */
  counts: Record<string, number>;
  /** By `subID`. */
  claimed: number[];
  bought: Record<number, number>;
  /** In hundredths of a yuan. */
  recharged: number;
}

const allOf = kept('activity', (): Record<number, Progress> => ({}));

/** The days on which the player was there. An event that begins while he is counts that day too. */
const DAYS = 'cameIn';

export function progressOf(player: Player, run: Run): Progress {
  const all = allOf(player);
  if (all[run.id]?.start !== run.start) {
    all[run.id] = { start: run.start, day: 0, counts: {}, claimed: [], bought: {}, recharged: 0 };
  }
  const progress = all[run.id]!;
  if (progress.day === player.zone.day) return progress;
  progress.day = player.zone.day;
  if (run.status === ActStatus.OPEN) add(progress, actionKey(DAYS, 0), 1);
  for (const { rmbGift, key2 } of run.rows) if (key2) for (const tier of rmbGift) delete progress.bought[tier];
  noteStandings(player, run, progress);
  return progress;
}

function add({ counts }: Progress, key: string, count: number): void {
  counts[key] = (counts[key] ?? 0) + count;
}

const isStanding = ({ game }: Player, name: string): name is Standing =>
  game.features.all.some(({ standing }) => standing && name in standing);

/** Goals such as a level aren't counted, but looked at. Tells whether one has changed. */
function noteStandings(player: Player, { rows, status }: Run, { counts }: Progress): boolean {
  let changed = false;
  for (const name of new Set(rows.map(({ actionID }) => actionID))) {
    if (status !== ActStatus.OPEN || !isStanding(player, name)) continue;
    const reached = standingOf(player, name);
    changed ||= counts[actionKey(name, 0)] !== reached;
    counts[actionKey(name, 0)] = reached;
  }
  return changed;
}

/** Counts a deed for a run, and tells whether anything has changed by it. */
export function count(player: Player, run: Run, deed: Deed): boolean {
  if (run.status !== ActStatus.OPEN || deed.name === DAYS) return false;
  const progress = progressOf(player, run);
  const name = deed.name === 'recharged' ? MONEY : deed.name;
  const rows = run.rows.filter(({ actionID, actionSub }) => actionID === name && (!actionSub || actionSub === deed.of));
  for (const key of new Set(rows.map(({ actionSub }) => actionKey(name, actionSub)))) add(progress, key, deed.count);
  if (name === MONEY) progress.recharged += deed.count;
  return noteStandings(player, run, progress) || rows.length > 0 || name === MONEY;
}

/** What has been counted of that which a row names. */
export const countedOf = (player: Player, run: Run, { actionID, actionSub }: ActivityDetailTpl): number =>
  progressOf(player, run).counts[actionKey(actionID, actionSub)] ?? 0;

/** How far a goal is. */
export const reachedOf = (player: Player, run: Run, row: ActivityDetailTpl): number =>
  rulesOf(player, run.id)?.progress?.(player, row, run) ?? countedOf(player, run, row);

export function countersOf(player: Player, run: Run): Partly<stGameAct>[] {
  return Object.entries(progressOf(player, run).counts).map(([key, count]) => {
    const [name, sub] = key.split('_');
    return { name, count, subid: Number(sub), issub: sub !== '0' };
  });
}
