import type { ActivityDetailTpl } from '#features/activity/tpl/ActivityDetailTpl';
import { kept, type Player } from '../kit/index.ts';
import { sendMail } from '../mail/index.ts';
import { details, type Run, runOf } from './calendar.ts';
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
  /** The first day of the run, and the `subID` of its goals that are owed. */
  const owedOf = kept(key, () => ({ start: 0, days: [] as number[] }));

  const isPaid = (player: Player, { rmbGift }: ActivityDetailTpl, run: Run) =>
    Boolean(progressOf(player, run).bought[rmbGift[0]!]);

  function settle(player: Player): void {
    const owed = owedOf(player);
    const run = runOf(player.zone, event);
    if (owed.days.length && owed.start !== run?.start) {
      const goods = details.rows(event).flatMap(({ subID, rwd }) => (owed.days.includes(subID) ? [rwd] : []));
      sendMail(player, { title: `${name}奖励补发`, text: `本期${name}已经到期，还没有领取的奖励随信奉上。`, goods });
    }
    owed.start = run?.start ?? 0;
    owed.days = run ? owedIn(player, run) : [];
  }

  function owedIn(player: Player, run: Run): number[] {
    const { claimed } = progressOf(player, run);
    return run.rows
      .filter((row) => !claimed.includes(row.subID) && isPaid(player, row, run) && isEarned(player, row, run))
      .map(({ subID }) => subID);
  }

  const rules: EventRules = {
    mayClaim: isPaid,
    bought: settle,
    operate(player, _request, _run, claim) {
      claim();
      settle(player);
    },
  };
  return { rules, settle };
}
