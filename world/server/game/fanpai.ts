// The card flip. What lies under a card is drawn when it is turned, from what the round has left.
import {
  CARD_COUNT,
  foundCard,
  isEnterNextRound,
  roundRow,
  winsLeft,
  wonOf,
} from '#features/activity/fanpai/flipRules';
import {
  ChooseCode,
  FlipCode,
  FlipRow,
  NextRoundCode,
  OptionFanPaiCmd,
} from '#features/activity/fanpai/OptionFanPaiCmd';
import { OptionFanPaiTpl } from '#features/activity/fanpai/OptionFanPaiTpl';
import { countedOf, during, runningFor, tellEvent } from './activity/index.ts';
import { type Feature, FunID, give, kept, need, pay, table } from './kit/index.ts';

const EVENT = FunID.OPTION_FANPAI;
const { REQ_TURNCARD_CHOOSE, REQ_TURNCARD_LOTTERY, REQ_TURNCARD_NEXTROUND } = OptionFanPaiCmd;
/** In the place of a normal prize's number. */
const BIG = -1;

const rounds = table(OptionFanPaiTpl);

/**
 * A function and not a constant, so that each call makes new arrays. A shared one would carry
 * turned cards from one board to the next.
 */
const newRound = () => ({
  prizeround: 0,
  prizeid: 0,
  prizecount: 0,
  prizes: [] as { order: number; id: number; count: number }[],
  /** Which of the round's normal prizes are still hidden. */
  hidden: [BIG, ...Array.from({ length: CARD_COUNT - 1 }, (_, i) => i)],
});

/**
 * The fields of newRound are spread into the board and overwritten at each new round. Those
 * written out here, round and grandprizes, outlive it.
 */
const boardOf = kept(
  'fanpai',
  () => ({
    round: 1,
    grandprizes: [] as { round: number; id: number; count: number; getcount: number }[],
    ...newRound(),
  }),
  during(EVENT),
);

export const fanpai: Feature = {
  events: {
    [EVENT]: {
      record(player, run) {
        // The rest pattern drops hidden, so the client gets the turned cards but not what is still
        // left to draw.
        const { hidden, ...board } = boardOf(player);
        const tasks = run.rows
          .filter(({ subType }) => subType === FlipRow.TASK)
          .map((row) => ({ subid: row.subID, count: countedOf(player, run, row) }));
        return { turncardinfo: { ...board, tasks } };
      },
    },
  },

  requests: {
    [REQ_TURNCARD_CHOOSE](player, { round, id, count }) {
      const run = need(runningFor(player, EVENT), ChooseCode.ER_UNKNOW);
      const board = boardOf(player);
      // The prize may come from the current round or an earlier one, never from a later one.
      const row = rounds.all.find(({ loop }) => loop === round && loop <= board.round);
      const option = need(
        row?.bigRwds.find(({ dwBaseId, dwCount }) => dwBaseId === id && dwCount === count),
        ChooseCode.ER_GIFT,
      );
      // A choice can be replaced by another until the big card is found. After that the prize of
      // the round is settled.
      need(!foundCard(board) && winsLeft(board, round, option) > 0, ChooseCode.ER_SELECT);
      Object.assign(board, { prizeround: round, prizeid: id, prizecount: count });
      tellEvent(player, run);
      player.result(REQ_TURNCARD_CHOOSE, ChooseCode.ER_SUCC);
    },

    [REQ_TURNCARD_LOTTERY](player, { id: order }) {
      const run = need(runningFor(player, EVENT), FlipCode.ER_UNKNOW);
      const board = boardOf(player);
      const { normalRwds, costItem } = roundRow(rounds.all, board.round);
      // It is 0 until something is chosen, and need refuses that. Without a choice the big card
      // would have no prize to give.
      need(board.prizeid, FlipCode.ER_GIFT);
      need(order >= 0 && order < CARD_COUNT, FlipCode.ER_ID);
      need(!board.prizes.some((card) => card.order === order), FlipCode.ER_GET);
      // Comes after the checks, so that a refused turn costs nothing.
      pay(player, costItem, FlipCode.ER_COST);

      // The position plays no part in the draw; order is only recorded with the result.
      const drawn = player.chance.pick(board.hidden);
      // A normal draw is an index into normalRwds. BIG is -1, where an array holds nothing, so the
      // chosen prize steps in.
      const { dwBaseId: id, dwCount: count } = normalRwds[drawn] ?? {
        dwBaseId: board.prizeid,
        dwCount: board.prizecount,
      };
      // Each entry can be drawn once per round, so it leaves the kept array here.
      board.hidden.splice(board.hidden.indexOf(drawn), 1);
      board.prizes.push({ order, id, count });
      if (drawn === BIG) {
        // Counted under the round the prize was chosen from, which may be earlier than the board's
        // own.
        const won = wonOf(board, board.prizeround, id, count);
        if (won) Object.assign(won, { getcount: won.getcount + 1 });
        else board.grandprizes.push({ round: board.prizeround, id, count, getcount: 1 });
      }
      give(player, [id, count]);
      tellEvent(player, run);
      const code = drawn === BIG ? FlipCode.ER_SUCC_GRAND : FlipCode.ER_SUCC_NORMAL;
      player.result(REQ_TURNCARD_LOTTERY, code, { parm1: id, parm2: count, parm3: order });
    },

    [REQ_TURNCARD_NEXTROUND](player) {
      const run = need(runningFor(player, EVENT), NextRoundCode.ER_UNKNOW);
      const board = boardOf(player);
      need(foundCard(board), NextRoundCode.ER_PRIZE);
      need(isEnterNextRound(rounds.all, board), NextRoundCode.ER_UNKNOW);
      // The new round number is worked out before anything is assigned. With prizeid back at 0, a
      // prize must be chosen again before the first card.
      Object.assign(board, newRound(), { round: board.round + 1 });
      tellEvent(player, run);
      player.result(REQ_TURNCARD_NEXTROUND, NextRoundCode.ER_SUCC);
    },
  },

  veteran: (player) => give(player, [rounds.all[0]!.costItem.dwBaseId, 2 * CARD_COUNT]),
};
