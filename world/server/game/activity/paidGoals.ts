import type { ActivityDetailTpl } from '#features/activity/tpl/ActivityDetailTpl';
import type { Player } from '../kit/index.ts';
import { details, type Run } from './calendar.ts';
import { leftovers } from './leftovers.ts';
import { type EventRules, progressOf } from './progress.ts';

interface Offer {
  event: number;
  /** Under which it is saved. */
  key: string;
  /** As its mail calls it. */
  name: string;
  /** Whether a goal that was paid for is the player's, though he hasn't claimed it. */
  isEarned(player: Player, row: ActivityDetailTpl, run: Run): boolean;
}

/**
 * For an event whose goals are claimed only after their pack was bought. What was paid for and earned isn't lost with the run:
 * it comes by mail. The feature calls `settle` at the entry and each day.
 */
export function paidGoals({ event, key, name, isEarned }: Offer) {
  const isPaid = (player: Player, { rmbGift }: ActivityDetailTpl, run: Run) =>
    Boolean(progressOf(player, run).bought[rmbGift[0]!]);

  const settle = leftovers({
    event,
    key,
    name,
    owedIn(player, run) {
      const { claimed } = progressOf(player, run);
      return run.rows
        .filter((row) => !claimed.includes(row.subID) && isPaid(player, row, run) && isEarned(player, row, run))
        .map(({ subID }) => subID);
    },
    goodsOf: (ids) => details.rows(event).flatMap(({ subID, rwd }) => (ids.includes(subID) ? [rwd] : [])),
  });

  const rules: EventRules = {
    settles: true,
    mayClaim: isPaid,
    bought: settle,
    operate(player, _request, _run, claim) {
      claim();
      settle(player);
    },
  };
  return { rules, settle };
}
