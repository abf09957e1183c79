// The draws in rounds.

import { BattleGiftCmd, BattleGiftCode, commandOf } from '#features/battleGift/BattleGiftCmd';
import { BattleGiftTpl } from '#features/battleGift/BattleGiftTpl';
import {
  BattleGiftRow,
  bandAt,
  bandsOf,
  CHOSEN,
  isSameItem,
  PrizeType,
  priceOf,
  type Ware,
} from '#features/battleGift/battleGiftRules';
import type { Partly, pbTaoFaZengLiOperate, stTaoFaZengLiPrizeType } from '#game/kyr/netconnection/command';
import { during, type EventRules, runningFor, tellEvent } from './activity/index.ts';
import {
  countOf,
  FAILED,
  type Feature,
  FunID,
  give,
  kept,
  need,
  type Player,
  pay,
  refuse,
  table,
} from './kit/index.ts';

const rows = table(BattleGiftTpl);

/** A chosen prize is so many times as likely as the grand one. */
const ODDS = 3;
/** What the veteran has of each draw's currency. */
const POCKET_MONEY = 3000;

/**
 * `won` holds indexes into `chosen`, not items, so `chosen` must be neither reordered nor replaced
 * while `won` has entries.
 */
interface Board {
  round: number;
  chosen: Ware[];
  /** Of the chosen prizes, in the order in which they were won. */
  won: number[];
}

/**
 * Both events run through the same code, but each keeps its own board under its own key, so a
 * round in one doesn't move the other.
 */
const draws = [FunID.BATTLE_GIFT, FunID.LANTERN_FESTIVAL_BATTLE].map((event) => ({
  event,
  boardOf: kept(`battleGift.${event}`, (): Board => ({ round: 1, chosen: [], won: [] }), during(event)),
}));

/**
 * The round has to lie in one of the event's bands: the result is used without a check for
 * undefined.
 */
const bandOf = (event: number, { round }: Board) => bandAt(bandsOf(event), round)!;

const prizeAt = (index: number, { dwBaseId, dwCount }: Ware, isget: boolean) => ({
  index,
  isget,
  prize: { itemid: dwBaseId, itemcount: dwCount },
});

const rulesOf = ({ event, boardOf }: (typeof draws)[number]): EventRules => ({
  isGoal: ({ subType }) => subType === BattleGiftRow.RWD,
  // A round ends only with its grand prize, so this is how many of those he has won: 0 in round 1,
  // 3 in round 4.
  progress: (player) => boardOf(player).round - 1,
  record(player) {
    const board = boardOf(player);
    const { round, chosen, won } = board;
    const prizeinfo = [
      { type: PrizeType.FIX, prize: [prizeAt(0, bandOf(event, board).grand[0]!, false)] },
      { type: PrizeType.OPTIONAL, prize: chosen.map((item, index) => prizeAt(index, item, won.includes(index))) },
    ];
    // `itemcount` carries the index of the latest win here, not a number of items. Index 0 is a
    // real prize, so a round without wins sends an empty object instead.
    const lastDraw = won.length ? { itemid: PrizeType.OPTIONAL, itemcount: won.at(-1) } : {};
    return { taofadraw: { round, drawCount: won.length, canDraw: chosen.length === CHOSEN, prizeinfo, lastDraw } };
  },
});

function choose(event: number, board: Board, [choice]: stTaoFaZengLiPrizeType[]): void {
  const { pool } = bandOf(event, board);
  const asked = (choice?.prize ?? []).map(({ prize }) => ({
    dwBaseId: prize?.itemid ?? 0,
    dwCount: prize?.itemcount ?? 0,
  }));
  // Counts the pool's entries that were asked for, not the asked ones found in the pool. Where the
  // pool lists each prize once, asking for the same one twice matches a single entry, and the
  // count falls short of CHOSEN.
  const isRight =
    asked.length === CHOSEN && pool.filter((item) => asked.some((one) => isSameItem(one, item))).length === CHOSEN;
  need(isRight && !board.won.length, BattleGiftCode.ER_ErrorChoose);
  board.chosen = asked;
}

/** The grand prize begins the next round at once. The choice stays while the pool does. */
function draw(player: Player, event: number, board: Board): Partly<stTaoFaZengLiPrizeType> {
  const band = bandOf(event, board);
  // The price depends on how many chosen prizes this round has already given, so it is read before
  // `won` grows.
  const { type, value } = priceOf(band, board.won.length);
  need(board.chosen.length === CHOSEN, BattleGiftCode.ER_Unchoose);
  pay(player, [type, value], BattleGiftCode.ER_NoItem);
  const left = [...board.chosen.keys()].filter((index) => !board.won.includes(index));
  // With two prizes left the numbers run from 0 to 6: 0 to 2 give the first, 3 to 5 the second,
  // and 6 points past the end, which means the grand prize. With none left only 0 remains, and the
  // grand prize is certain.
  const index = left[Math.floor(player.chance.between(0, left.length * ODDS) / ODDS)];
  const item = index === undefined ? band.grand[0]! : board.chosen[index]!;
  give(player, [item]);
  if (index !== undefined) board.won.push(index);
  else {
    board.round++;
    board.won = [];
    // `band` is still that of the round just ended. A new band has another pool, in which the old
    // choice may not exist.
    if (bandOf(event, board).first !== band.first) board.chosen = [];
  }
  return { type: index === undefined ? PrizeType.FIX : PrizeType.OPTIONAL, prize: [prizeAt(index ?? 0, item, true)] };
}

const answer =
  ({ event, boardOf }: (typeof draws)[number]) =>
  (player: Player, { operate, selectPrize }: pbTaoFaZengLiOperate): void => {
    const run = need(runningFor(player, event), BattleGiftCode.ER_NOBase);
    const drawprize = [];
    if (operate === BattleGiftCmd.E_OPERATE_DRAW) drawprize.push(draw(player, event, boardOf(player)));
    else if (operate === BattleGiftCmd.E_OPERATE_SELECTPRIZE) choose(event, boardOf(player), selectPrize);
    else refuse(BattleGiftCode.ER_NoBigPrize);
    tellEvent(player, run);
    player.send(commandOf(event), { operate, ret: BattleGiftCode.ER_SUCC, drawprize });
  };

export const battleGift: Feature = {
  events: Object.fromEntries(draws.map((one) => [one.event, rulesOf(one)])),
  requests: Object.fromEntries(draws.map((one) => [commandOf(one.event), answer(one)])),
  refused(player, ret, cmd, body) {
    if (ret === FAILED) player.result(cmd, ret);
    else player.send(cmd as ReturnType<typeof commandOf>, { operate: (body as pbTaoFaZengLiOperate).operate, ret });
  },
  veteran(player) {
    // Tops up instead of adding: who has 800 of a currency gets 2200, who has more than 3000 gets
    // nothing.
    for (const coin of new Set(rows.all.flatMap(({ cost }) => cost.map(({ type }) => type)))) {
      give(player, [coin, Math.max(0, POCKET_MONEY - countOf(player, coin))]);
    }
  },
};
