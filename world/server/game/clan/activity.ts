// A member's activity: his tasks and his level, and what the whole guild has done today.

import { ClanActUpTpl } from '#features/clan/task/activityRules';
import { Counter, DAILY, facet, kept, table } from '../kit/index.ts';
import type { Guild } from './guilds.ts';
import { countVisits, giftOf } from './visits.ts';

export const activityLevels = table(ClanActUpTpl);

/** With the levels whose prizes wait to be claimed. */
export const standingInClan = kept('clan.activity', () => ({ level: 1, points: 0, due: [] as number[] }));
/** The points of each guild's real players, by its id. */
export const pointsToday = new Counter('clan.points', DAILY);

/** How many points the keenest resident makes of a day's tasks. */
const POINTS_A_DAY = 80;

function levelAfter(points: number): number {
  let [level, left] = [1, points];
  while (left >= (activityLevels.get(level + 1)?.cost ?? Number.POSITIVE_INFINITY)) {
    left -= activityLevels.row(++level).cost;
  }
  return level;
}

export const activityLevelOf = facet('clan.activity', {
  player: (player) => standingInClan(player).level,
  resident: ({ day, zeal }) => levelAfter(POINTS_A_DAY * zeal * day),
});

export function activityOf({ zone, id, residents }: Guild): number {
  const midnight = zone.startOf(zone.day);
  return residents.reduce((sum, one) => sum + countVisits(one, midnight) * giftOf(one), pointsToday.of(zone, id));
}
