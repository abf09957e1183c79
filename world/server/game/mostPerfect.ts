// The pack whose contents the player chooses. Each row of a period is a slot; one with a single candidate is fixed.
import { MostPerfectCmd, MostPerfectCode } from '#features/activity/mostPerfect/MostPerfectCmd';
import { during, progressOf, type Run, runningFor, tellEvent } from './activity/index.ts';
import { FAILED, type Feature, FunID, kept, need, type Player, reward } from './kit/index.ts';
import { packs } from './recharge/selling.ts';

const EVENT = FunID.MOST_PERFECT;

/** By slot: the place of the candidate. */
const choicesOf = kept('mostPerfect', (): Record<number, number> => ({}), during(EVENT));

/**
 * Gives one entry for each slot, in the order of the rows. A slot with a single candidate needs no
 * choice; in another without one the place falls back to -1, which yields undefined. With three
 * candidates and a choice of 2, the third is taken.
 */
const contentsOf = (player: Player, { rows }: Run) =>
  rows.map(({ rwd }, slot) => (rwd.length === 1 ? rwd[0] : rwd[choicesOf(player)[slot] ?? -1]));

export const mostPerfect: Feature = {
  events: {
    [EVENT]: {
      // The pack is on sale once no slot is empty.
      offers: (player, _row, run) => contentsOf(player, run).every(Boolean),
      bought: (player, _tier, run) =>
        reward(
          player,
          contentsOf(player, run).flatMap((item) => item ?? []),
        ),
      record(player, run) {
        // The first row's tier stands for the whole pack, so a run needs at least one row, and
        // that row a tier. With a limit of 3 and 1 bought, `dailybuy` is 2.
        const tier = run.rows[0]!.rmbGift[0]!;
        const prize = contentsOf(player, run).map((item, index) => ({
          index,
          itemid: item?.dwBaseId,
          count: item?.dwCount,
          islock: run.rows[index]!.rwd.length === 1,
        }));
        return {
          customize: { prize, dailybuy: packs.row(tier).limitCnt - (progressOf(player, run).bought[tier] ?? 0) },
        };
      },
    },
  },
  requests: {
    [MostPerfectCmd.REQ_CUSTOM_PRIZE](player, { prize }) {
      const run = need(runningFor(player, EVENT), MostPerfectCode.ER_NoData);
      need(prize.length, MostPerfectCode.ER_NoData);
      for (const { index, itemid, count } of prize) {
        const { rwd } = need(run.rows[index], MostPerfectCode.ER_NoData);
        // Both item and count must match, as candidates may differ in the count alone. What is
        // kept is the place in the row, not the item.
        const place = rwd.findIndex(({ dwBaseId, dwCount }) => dwBaseId === itemid && dwCount === count);
        need(place >= 0, MostPerfectCode.ER_InvalidPrize);
        choicesOf(player)[index] = place;
      }
      tellEvent(player, run);
      player.send(MostPerfectCmd.RET_CUSTOM_PRIZE, { ret: MostPerfectCode.ER_SUCC });
    },
  },
  refused: (player, ret, cmd) =>
    ret === FAILED ? player.result(cmd, ret) : player.send(MostPerfectCmd.RET_CUSTOM_PRIZE, { ret }),
};
