import { ActStatus } from '#features/activity/activityRules';
import { ActivityControlTpl } from '#features/activity/tpl/ActivityControlTpl';
import { ActivityDetailTpl } from '#features/activity/tpl/ActivityDetailTpl';
import { kept, type Period, table, type Zone } from '../kit/index.ts';

/** When an event runs, in days of a zone's life. */
interface Schedule {
  first: number;
  /** How many days it lasts. */
  length: number;
  /** After how many days it begins again; 0 for never. */
  every: number;
  /** For how many more days its rewards can be claimed. */
  grace: number;
  /** Its goals begin anew each day. */
  daily: boolean;
  /** The zones of a neighbourhood meet in it, so it goes by the calendar of the newest: nobody is too young for it. */
  across: boolean;
}

/** What has no end lasts ten years, so that its end is still a time. */
const ENDLESS = 3650;

/** Reads "days:8-14 every:28 grace:1 across daily", or "always". */
function readSchedule(note: string): Schedule | undefined {
  if (!note) return undefined;
  if (note === 'always') return { first: 1, length: ENDLESS, every: 0, grace: 0, daily: false, across: false };
  const found = /^days:(\d+)-(\d+)(?: every:(\d+))?(?: grace:(\d+))?( across)?( daily)?$/.exec(note);
  if (!found) throw new Error(`"${note}" is no schedule`);
  const [first = 0, last = 0, every = 0, grace = 0] = found.slice(1, 5).map((part) => Number(part ?? 0));
  const [across, daily] = found.slice(5).map(Boolean) as [boolean, boolean];
  return { first, length: last - first + 1, every, grace, daily, across };
}

export const controls = table(ActivityControlTpl, { schedule: ['#日程|s', readSchedule] });
export const details = table(ActivityDetailTpl, { best: ['#榜首|s', Number] });

/** One time that an event takes place. */
export interface Run {
  id: number;
  /** The days of the zone on which it began, on which nothing counts any more, and on which it is gone. */
  start: number;
  end: number;
  close: number;
  /** Which of its days today is, from 0. */
  nDay: number;
  status: number;
  daily: boolean;
  /** Its period. Those of the rows take turns. */
  round: number;
  rows: typeof details.all;
}

/** The days on which developers have begun events out of turn. */
const begunOf = kept('activity.begun', (): Record<number, number> => ({}));

/** The zones whose players share a run of an event. The last is the one by whose calendar it goes. */
export const meetingIn = (zone: Zone, id: number): readonly Zone[] =>
  controls.get(id)?.schedule?.across ? zone.neighbourhood : [zone];

/** Lets an event begin today, for as long as it usually lasts. */
export function beginToday(zone: Zone, id: number): void {
  const host = meetingIn(zone, id).at(-1)!;
  begunOf(host)[id] = host.day;
}

/** The run of an event that is shown on a day, if there is one. */
export function runOf(zone: Zone, id: number, day = zone.day): Run | undefined {
  const schedule = controls.get(id)?.schedule;
  if (!schedule) return undefined;
  const host = meetingIn(zone, id).at(-1)!;
  if (host !== zone) {
    const ahead = host.day - zone.day;
    const run = runOf(host, id, day + ahead);
    return run && { ...run, start: run.start - ahead, end: run.end - ahead, close: run.close - ahead };
  }
  const { first, length, every, grace, daily } = schedule;
  const turn = every ? Math.max(0, Math.floor((day - first) / every)) : 0;
  const start = [begunOf(zone)[id], first + turn * every].find(
    (one) => one !== undefined && one <= day && day < one + length + grace,
  );
  if (start === undefined) return undefined;
  const all = details.rows(id);
  const rounds = [...new Set(all.map(({ round }) => round))];
  // what a zone sees only once takes turns from zone to zone
  const isOnce = !every && length < ENDLESS;
  const round = rounds[(isOnce ? zone.id : turn) % rounds.length] ?? 1;
  const end = start + length;
  const status = day < end ? ActStatus.OPEN : ActStatus.FUND_CLOSE;
  return {
    id,
    start,
    end,
    close: end + grace,
    nDay: day - start,
    status,
    daily,
    round,
    rows: all.filter((row) => row.round === round),
  };
}

/** For what an event keeps by itself: `kept('dice', () => ({ place: 0 }), during(322))` begins anew with each run. */
export const during =
  (id: number): Period =>
  (zone) =>
    runOf(zone, id)?.start ?? 0;
