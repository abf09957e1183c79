import { ActStatus, actionKey, isSetOn, MONEY } from '#features/activity/activityRules';
import type { ActivityDetailTpl } from '#features/activity/tpl/ActivityDetailTpl';
import type { activeQuery, Partly, singleActiveDetail, stGameAct } from '#game/kyr/netconnection/command';

import { type Deed, type Goods, type Player, type Reached, standingOf } from '../kit/index.ts';
import type { Run } from './calendar.ts';
import { rewardPlace } from './places.ts';
import { allOf, type Progress } from './saved.ts';
import { mailUnclaimed } from './unclaimed.ts';

/** A deed, perhaps of one kind, or something that is looked at. */
export type Counted = Pick<ActivityDetailTpl, 'actionID' | 'actionSub'>;

/** Where an event differs from what its rows say. */
export interface EventRules {
  /** What it counts beside that which its rows name. */
  counts?(run: Run): readonly Counted[];
  /** Whether a row is a goal that can be claimed. Usually those are that count something and have a reward that is no place's. */
  isGoal?(row: ActivityDetailTpl): boolean;
  /** How far a goal is, where that isn't the count of what its row names. */
  progress?(player: Player, row: ActivityDetailTpl, run: Run): number;
  /** Whether a goal is gone with the day on which it was set. Those of a daily event all are. */
  endsWithDay?(row: ActivityDetailTpl): boolean;
  /** Whether a goal that is reached may be claimed yet. */
  mayClaim?(player: Player, row: ActivityDetailTpl, run: Run): boolean;
  /** What can be claimed by now beside its goals: that too comes by mail when it ends. */
  owes?(player: Player, run: Run): Goods[];
  /** It mails by itself what is left when it ends. */
  settles?: boolean;
  /** Whether the packs of a row are on sale today. */
  offers?(player: Player, row: ActivityDetailTpl, run: Run): boolean;
  /** The limits of its packs hold for the run, though its rows have 关键字2 for a note that says so. */
  packsLast?: boolean;
  /** A pack was delivered. */
  bought?(player: Player, tier: number, run: Run): void;
  /** Does what is asked of it in the place of the usual claim, which it may call. It refuses, or the record and the success follow. */
  operate?(player: Player, request: activeQuery, run: Run, claim: () => void): void;
  /** Its own fields of the record. */
  record?(player: Player, run: Run): Partly<singleActiveDetail>;
}

/** What the features have said. Each deed asks for it once for every event that runs, so it is gathered once. */
const gathered = new WeakMap<Player['game'], { rules: Record<number, EventRules>; standings: Set<string> }>();

export function featuresOf(game: Player['game']) {
  if (!gathered.has(game)) {
    const { features } = game;
    gathered.set(game, {
      rules: features.having('events').reduce(
        (rules, { events }) => {
          // several features may each say something of one event
          for (const [id, own] of Object.entries(events)) rules[Number(id)] = { ...rules[Number(id)], ...own };
          return rules;
        },
        {} as Record<number, EventRules>,
      ),
      standings: new Set(features.having('standing').flatMap(({ standing }) => Object.keys(standing))),
    });
  }
  return gathered.get(game)!;
}

export const rulesOf = ({ game }: Player, id: number): EventRules | undefined => featuresOf(game).rules[id];

/** The days on which the player was there. An event that begins while he is counts that day too. */
const DAYS = 'cameIn';

export function progressOf(player: Player, run: Run): Progress {
  const all = allOf(player);
  // a look back at yesterday finds what has begun since
  if ((all[run.id]?.start ?? 0) < run.start) {
    rewardPlace(player, run.id);
    mailUnclaimed(player, run.id);
    all[run.id] = { start: run.start, day: 0, counts: {}, claimed: [], bought: {}, recharged: 0 };
  }
  const progress = all[run.id]!;
  if (progress.day >= player.zone.day) return progress;
  progress.day = player.zone.day;
  if (run.daily && run.status === ActStatus.OPEN) Object.assign(progress, { counts: {}, claimed: [] });
  if (run.status === ActStatus.OPEN) add(progress, actionKey(DAYS, 0), 1);
  const renewed = rulesOf(player, run.id)?.packsLast ? [] : run.rows.filter(({ key2 }) => key2);
  for (const { rmbGift } of renewed) for (const tier of rmbGift) delete progress.bought[tier];
  noteStandings(player, run, progress);
  return progress;
}

function add({ counts }: Progress, key: string, count: number): void {
  counts[key] = (counts[key] ?? 0) + count;
}

const isStanding = ({ game }: Player, name: string): name is Reached => featuresOf(game).standings.has(name);

/** Each deed asks what a run counts, so that is gathered once. */
const countedIn = new WeakMap<Run, Map<string, Set<number>>>();

/** The kinds that a run counts, by the name of the deed. */
function countedBy(player: Player, run: Run): Map<string, Set<number>> {
  if (!countedIn.has(run)) {
    const kinds = new Map<string, Set<number>>();
    for (const { actionID, actionSub } of [...run.rows, ...(rulesOf(player, run.id)?.counts?.(run) ?? [])]) {
      kinds.set(actionID, (kinds.get(actionID) ?? new Set<number>()).add(actionSub));
    }
    countedIn.set(run, kinds);
  }
  return countedIn.get(run)!;
}

/** Goals such as a level aren't counted, but looked at. Tells whether one has changed. */
function noteStandings(player: Player, run: Run, { counts }: Progress): boolean {
  let changed = false;
  for (const name of countedBy(player, run).keys()) {
    if (run.status !== ActStatus.OPEN || !isStanding(player, name)) continue;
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
  const kinds = [...(countedBy(player, run).get(name) ?? [])].filter((kind) => !kind || kind === deed.of);
  for (const kind of kinds) add(progress, actionKey(name, kind), deed.count);
  if (name === MONEY) progress.recharged += deed.count;
  return noteStandings(player, run, progress) || kinds.length > 0 || name === MONEY;
}

/** What has been counted of that which a row names. */
export const countedOf = (player: Player, run: Run, { actionID, actionSub }: Counted): number =>
  progressOf(player, run).counts[actionKey(actionID, actionSub)] ?? 0;

/** How far a goal is. */
export function reachedOf(player: Player, run: Run, row: ActivityDetailTpl): number {
  if (run.daily && !isSetOn(row, run.nDay)) return 0;
  return rulesOf(player, run.id)?.progress?.(player, row, run) ?? countedOf(player, run, row);
}

/** What the goals would bring that count how many others were claimed, if `more` of those were: it goes with them by mail. */
export const broughtBy = (goals: readonly ActivityDetailTpl[], claimed: number, more: number): Goods[] =>
  goals.filter(({ key1 }) => claimed < key1 && claimed + more >= key1).map(({ rwd }) => rwd);

export function countersOf(player: Player, run: Run): Partly<stGameAct>[] {
  return Object.entries(progressOf(player, run).counts).map(([key, count]) => {
    const cut = key.lastIndexOf('_');
    const subid = Number(key.slice(cut + 1));
    return { name: key.slice(0, cut), count, subid, issub: subid !== 0 };
  });
}
