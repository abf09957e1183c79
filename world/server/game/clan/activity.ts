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

/** By their levels, since a war makes up their teams as of an earlier one: in the first days nobody can be past the first. */
const Residents = { FIRST_UP_TO: 30, EVERY: 7 } as const;

export const activityLevelOf = facet('clan.activity', {
  player: (player) => standingInClan(player).level,
  resident({ level }) {
    const risen = Math.ceil((level - Residents.FIRST_UP_TO) / Residents.EVERY);
    return Math.max(1, Math.min(risen, activityLevels.all.length));
  },
});

export function activityOf({ zone, id, residents }: Guild): number {
  const midnight = zone.startOf(zone.day);
  return residents.reduce((sum, one) => sum + countVisits(one, midnight) * giftOf(one), pointsToday.of(zone, id));
}
