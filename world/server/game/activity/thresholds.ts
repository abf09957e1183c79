import { ActCode } from '#features/activity/activityRules';
import type { Threshold } from '#features/activity/newSer/thresholds';
import { isWaiting } from '#features/activity/newSer/thresholds';
import type { Player } from '../kit/index.ts';
import { need, reward } from '../kit/index.ts';

/** Gives the rewards along a line up to a place, and notes their places in `claimed`. */
export function claimThresholds(player: Player, all: readonly Threshold[], upTo: number, claimed: number[]): void {
  const meant = all.slice(0, Math.max(0, upTo));
  need(meant.length, ActCode.NO_SUCH_REWARD);
  need(meant.some(isWaiting), meant.at(-1)!.hasGet ? ActCode.CLAIMED : ActCode.NOT_REACHED);
  claimed.push(...meant.flatMap((one, i) => (isWaiting(one) ? i + 1 : [])));
  reward(
    player,
    meant.filter(isWaiting).map(({ tpl }) => tpl.rwd),
  );
}
