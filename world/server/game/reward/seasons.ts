import { RewardType } from '#features/reward/RewardType';
import { runOf } from '../activity/calendar.ts';
import { seasonOf as mineSeasonOf } from '../dragonVein/season.ts';
import { FunID, type Zone } from '../kit/index.ts';

/** The stretch of time in which one grade of a track is climbed. */
interface Season {
  /** The days of the zone on which it began, and on which it is over. */
  start: number;
  end: number;
  /** How many came before it: the grades take turns by this. */
  turn: number;
  /** Where the points aren't a currency. */
  points?: number;
}

/** The season of today, if there is one. */
type Calendar = (zone: Zone) => Season | undefined;

const rounds =
  (days: number): Calendar =>
  ({ day }) => {
    const turn = Math.floor((day - 1) / days);
    return { start: turn * days + 1, end: (turn + 1) * days + 1, turn };
  };

/** The runs of an event. With `byDays` the day of the run, from 1, is the points. */
const runsOf =
  (id: number, { byDays = false } = {}): Calendar =>
  (zone) => {
    const run = runOf(zone, id);
    return run && { start: run.start, end: run.close, turn: run.round - 1, points: byDays ? run.nDay + 1 : undefined };
  };

const mineSeasons: Calendar = (zone) => {
  const { firstDay, end } = mineSeasonOf(zone);
  return { start: firstDay, end: zone.dayOf(end), turn: 0 };
};

const FOUR_WEEKS = rounds(28);

export const LEAGUE_DAYS = 28;

/** The leagues go across the servers, so their seasons follow the calendar of the oldest. */
export function leagueSeason(zone: Zone): Season {
  const oldest = zone.host;
  const { start, end, turn } = rounds(LEAGUE_DAYS)(oldest)!;
  const ahead = oldest.day - zone.day;
  return { start: start - ahead, end: end - ahead, turn };
}

/** The tracks that don't begin anew every four weeks of their own zone. */
const CALENDARS: Readonly<Record<number, Calendar>> = {
  // a stage of the abyss earns its points once a month, and it takes most of them to fill the track
  [RewardType.ABYSM]: ({ month }) => month,
  [RewardType.DRAGON_VEIN]: mineSeasons,
  [RewardType.SUMMIT_REWARD]: leagueSeason,
  [RewardType.DUAN_COMPETITION]: leagueSeason,
  [RewardType.SELF_SELECT]: runsOf(FunID.OPTIONAL_WARORDER),
  [RewardType.OPTIONAL]: runsOf(FunID.OPTIONAL_REWARD, { byDays: true }),
  [RewardType.TA_QING]: runsOf(FunID.TAQING_REWARD, { byDays: true }),
  [RewardType.GRAIN_RAIN]: runsOf(FunID.GRAIN_RAIN_REWARD, { byDays: true }),
  [RewardType.LABOUR]: runsOf(FunID.FESTIVAL_REWARD, { byDays: true }),
  [RewardType.QUEEN]: runsOf(FunID.NEW_CARD_REWARD, { byDays: true }),
  [RewardType.APOLLO]: runsOf(FunID.APOLLO_REWARD, { byDays: true }),
  [RewardType.LANTERN_FESTIVAL]: runsOf(FunID.LANTERN_FESTIVAL_REWARD, { byDays: true }),
};

export const seasonOf = (zone: Zone, type: number): Season | undefined => (CALENDARS[type] ?? FOUR_WEEKS)(zone);
