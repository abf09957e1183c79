// A resident looks into his guild once a day, always at his own hour. All that he does for it, he does then.
import { facet, HOUR, type Resident } from '../kit/index.ts';
import { seatOf } from './rolls.ts';

interface Visit {
  resident: Resident;
  time: number;
}

const hourOf = facet('clan.hour', { player: () => 0, resident: (_, chance) => chance.between(HOUR, 22 * HOUR) });

const visitOn = (resident: Resident, day: number) => resident.zone.startOf(day, hourOf(resident));

/** The day of his last one until a moment. */
function lastDayOf(resident: Resident, until: number): number {
  const day = resident.zone.dayOf(until);
  return visitOn(resident, day) <= until ? day : day - 1;
}

export const lastVisitOf = (resident: Resident, until: number): number => visitOn(resident, lastDayOf(resident, until));

/** How often he has come after a moment, and since he is a member. */
export function countVisits(resident: Resident, since = 0): number {
  const first = Math.max(since, seatOf(resident)?.joined ?? 0);
  return Math.max(0, lastDayOf(resident, resident.zone.game.clock.seconds) - lastDayOf(resident, first));
}

/** All from one moment until now, in their order. */
export function visitsSince(residents: readonly Resident[], since: number): Visit[] {
  return residents
    .flatMap((resident) => {
      const last = lastDayOf(resident, resident.zone.game.clock.seconds);
      const days = Array.from({ length: countVisits(resident, since) }, (_, back) => last - back);
      return days.map((day) => ({ resident, time: visitOn(resident, day) }));
    })
    .sort((a, b) => a.time - b.time);
}

/** What he gives at each: funds for the guild, and as many points of activity. */
export const giftOf = facet('clan.gift', {
  player: () => 0,
  resident: ({ zeal }, chance) => 5 * chance.between(Math.ceil(2 + zeal * 4), Math.ceil(6 + zeal * 12)),
});

/** What a visit earns him: about as much as a player's donations do for the same funds. */
export const contributionOf = (resident: Resident): number => 4 * giftOf(resident);
