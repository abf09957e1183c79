// What the logs and the records of the war make of what they are told.
import type {
  pbFightBriefingPlayer,
  stClanWarClanEvents,
  stClanWarRecordBriefing,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { hourOn } from '../warRules.ts';

/** An event, or the heading of a day. */
export type LogRow = stClanWarClanEvents | { time: number };

/** The newest day first, each with its events as they came. */
export function byDay(events: readonly stClanWarClanEvents[]): LogRow[] {
  const days = new Map<number, stClanWarClanEvents[]>();
  for (const event of events) {
    const day = hourOn(event.doTime, 0);
    days.set(day, [...(days.get(day) ?? []), event]);
  }
  return [...days].sort(([a], [b]) => b - a).flatMap(([, ofDay]) => [{ time: ofDay[0]!.doTime }, ...ofDay]);
}

type Fight = stClanWarRecordBriefing;

export const newestFirst = (fights: readonly Fight[]): Fight[] =>
  fights.toSorted((a, b) => (b.briefing?.timetick ?? 0) - (a.briefing?.timetick ?? 0));

/** The first of those with the most rounds, if any had one. */
export function longestOf(fights: readonly Fight[]): Fight[] {
  const most = Math.max(1, ...fights.map(({ briefing }) => briefing?.rounds ?? 0));
  return fights.filter(({ briefing }) => briefing?.rounds === most).slice(0, 1);
}

export const foughtBy = (fights: readonly Fight[], id: Id): Fight[] =>
  fights.filter(({ briefing }) => briefing?.leftPlayer?.onlyid === id || briefing?.rightPlayer?.onlyid === id);

/** Who has defeated the most teams. Among equals it is the lowest of the small ids, else who fought first. */
export function mvpOf(fights: readonly Fight[]): { player: pbFightBriefingPlayer; kills: number } | undefined {
  const totals: Record<Id, { player: pbFightBriefingPlayer; kills: number }> = {};
  const add = (player: pbFightBriefingPlayer | null | undefined, kills: number) => {
    if (!player) return;
    totals[player.onlyid] ??= { player, kills: 0 };
    totals[player.onlyid]!.kills += kills;
  };
  for (const { briefing, leftVal, rightVal } of fights) {
    add(briefing?.leftPlayer, leftVal);
    add(briefing?.rightPlayer, rightVal);
  }
  return Object.values(totals)
    .filter(({ kills }) => kills > 0)
    .sort((a, b) => b.kills - a.kills)[0];
}
