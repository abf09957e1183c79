// The draws that belong to an event: they are made while it runs, often towards a prize that the player has chosen.

import { isOffered } from '#features/activity/optionSummon/optionRules';
import { OptionSummonTpl } from '#features/activity/tpl/OptionSummonTpl';
import { getCardItem } from '#features/card/heroTables';
import { SummonCode } from '#features/summon/SummonCmd';
import { drawsToGuarantee } from '#features/summon/summonState';
import { runOf } from '../activity/calendar.ts';
import { runningFor } from '../activity/index.ts';
import { heroStars } from '../card/index.ts';
import { need, type Player, table, type Zone } from '../kit/index.ts';
import type { Summon, Target } from './pools.ts';

const options = table(OptionSummonTpl);

/** The days of the zone between which the draws of a kind count together; none while its event doesn't run. */
export function turnOf(zone: Zone, { event, turnDays }: Summon): { start: number; end: number } | undefined {
  const run = runOf(zone, event);
  if (!run || !turnDays) return run;
  const start = zone.day - (run.nDay % turnDays);
  return { start, end: Math.min(run.end, start + turnDays) };
}

/** A hero comes as its card; of an item its row says how many. */
function prizeOf(id: number, count: number): Target['prize'] {
  const hero = heroStars.get(id);
  return hero ? { itemID: getCardItem(id), count: 1, star: hero.star } : { itemID: id, count, star: Infinity };
}

/** Refuses a draw that its event doesn't offer now. Gives the prize that it is made towards, if there is one. */
export function needOffered(player: Player, summon: Summon, chosen = 0): Target | undefined {
  const run = need(runningFor(player, summon.event), SummonCode.CLOSED);
  if (summon.cardId) {
    const types = run.rows.flatMap(({ orther }) => orther.split('|').map(Number));
    need(types.includes(summon.type), SummonCode.NO_SUCH_KIND);
    return { prize: prizeOf(summon.cardId, 1), drawsLeft: (pity) => drawsToGuarantee(summon, pity) };
  }
  const rows = options.rows(summon.event);
  if (!rows.length) return undefined;
  const { cardId, preview, inevtime } = need(
    rows.find((row) => row.cardId === chosen && isOffered(row, run.round, player.zone.day)),
    SummonCode.FAILED,
  );
  return { prize: prizeOf(cardId, preview), drawsLeft: (pity) => inevtime - pity.inevtime };
}
