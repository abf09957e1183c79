/*
 * Runs a board on which a player pays for throws, his pawn moves on, and the event of its square
 * waits until he deals with it or throws again. A crazy throw is a series at once: it hands out
 * goods straight away and stores events of the `STORED` types, which must be activated before they
 * can be dealt with. Both kinds share one kept board, where `steps` decides the square, and `here`
 * and `taken` keep the event underfoot apart from the activated one. Changes are made first and
 * then told by `tellEvent`.
 */
import {
  AdventureCmd,
  AdventureRows,
  NoticeCode as Code,
  DiceOpt,
  isBlank,
  Square,
  STORED,
  ThrowCode,
} from '#features/activity/adventure/AdventureCmd';
import { AdventureTpl } from '#features/activity/adventure/AdventureTpl';
import { AdventureFieldTpl } from '#features/activity/tpl/AdventureFieldTpl';
import { ShopTpl } from '#features/shop/tpl/ShopTpl';
import type { pbDiceNotice, stDiceEvent, stRsGoods } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { controls } from './activity/calendar.ts';
import { withDayTasks } from './activity/dayTasks.ts';
import { during, runningFor, shownRun, tellEvent } from './activity/index.ts';
import { Mode, monsterSide, teamSide } from './combat/index.ts';
import type { Feature } from './Feature.ts';
import { FmtType, powerOf, teamOf } from './format/index.ts';
import type { Goods } from './kit/index.ts';
import { did, FAILED, FunID, give, kept, need, pay, reward, table } from './kit/index.ts';
import type { Player } from './Player.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    threwDice: Plain;
    walkedLap: Plain;
    wonOnBoard: Plain;
  }
}

const squares = table(AdventureTpl);
const battles = table(AdventureFieldTpl);
const wares = table(ShopTpl);

const ID = FunID.ADVENTURE_ACT;
/** The goods that pedlars carry, and how many of them. */
const PEDLAR = { shop: 323, places: 4 };

/** A battle or a shop: the one under the pawn, or the stored one that was taken up. */
interface Encounter {
  /**
   * Doubles as the key of a row in `battles`. It is fixed when the event is met, so a team that
   * grows stronger afterwards still faces the same foes.
   */
  ce: number;
  goods: stRsGoods[];
}

const boardOf = kept(
  'adventure',
  () => ({
    /** All squares that he has walked. */
    steps: 0,
    /** The square's event has not been dealt with yet. */
    isPending: false,
    wasCrazy: false,
    here: { ce: 0, goods: [] } as Encounter,
    taken: { ce: 0, goods: [] } as Encounter,
    stored: STORED.map((type): stDiceEvent => ({ type, count: 0, isalive: false })),
  }),
  during(ID),
);

const squareOf = (player: Player) => squares.all[boardOf(player).steps % squares.all.length]!;
const storedOf = (player: Player, type: number) => boardOf(player).stored.find((one) => one.type === type);

function record(player: Player) {
  const { steps, isPending, wasCrazy, here, taken, stored } = boardOf(player);
  const { length } = squares.all;
  // With 40 squares, 43 steps are round 2, dot 3. `here.ce` is 0 until the first arrival, so the
  // foes are worked out on the spot until then.
  const diceinfo = {
    round: Math.floor(steps / length) + 1,
    dot: steps % length,
    iscarzy: wasCrazy,
    eventtype: wasCrazy ? Square.NONE : squareOf(player).eventType,
    status: Number(!isPending),
    events: stored,
    commongoods: here.goods,
    crazygoods: taken.goods,
    commonce: here.ce || foesFor(player),
    crazyce: taken.ce,
  };
  return { diceinfo };
}

/** Foes are as strong as the player's team allows. */
function foesFor(player: Player): number {
  const power = powerOf(player, FmtType.ADVENTURE_ACT);
  // Relies on rows in rising order of `ce`. With rows of 1000, 2000 and 3000, a power of 2500
  // meets 2000; a power of 500 is below them all and gets the first.
  return (battles.all.findLast(({ ce }) => ce <= power) ?? battles.all[0]!).ce;
}

/**
 * Fills only the field that the type needs, so an activated shop and an activated battle can lie
 * in `taken` side by side.
 */
function meet(player: Player, type: number, encounter: Encounter): void {
  if (type === Square.SHOP) {
    const carried = wares.all.filter(({ typeID }) => typeID === PEDLAR.shop);
    encounter.goods = player.chance
      .some(carried, PEDLAR.places)
      .map(({ id }) => ({ nIndex: id, i64Id: id, bBuy: false }));
  } else encounter.ce = foesFor(player);
}

const findOn = (player: Player, { rwd, roundRwd }: AdventureTpl): Goods =>
  roundRwd.length ? player.chance.pick(roundRwd) : rwd;

// ---- throws ----

/** So many throws whose squares are dealt with at once, or kept for later. */
function throwCrazily(player: Player, throws: number): Goods[] {
  const found: Goods[] = [];
  // A dice square gives its throw back, as `left++` cancels the loop's `left--`: 10 throws that
  // hit two such squares move the pawn 12 times.
  for (let left = throws; left > 0; left--) {
    boardOf(player).steps += player.chance.between(1, 6);
    const square = squareOf(player);
    const stored = storedOf(player, square.eventType);
    if (stored) stored.count++;
    else if (square.eventType === Square.DICE) left++;
    else found.push(findOn(player, square));
  }
  return found;
}

/** The pawn stands on another square. */
function arrive(player: Player, wasCrazy: boolean): void {
  const board = boardOf(player);
  const { eventType } = squareOf(player);
  board.wasCrazy = wasCrazy;
  // A crazy throw has already given or stored what its last square holds, so leaving that pending
  // would bring it twice. An event left undone on the previous square is dropped here.
  board.isPending = !wasCrazy && !isBlank(eventType);
  board.here.goods = [];
  meet(player, Square.BATTLE, board.here);
  if (board.isPending && eventType === Square.SHOP) meet(player, eventType, board.here);
}

function throwDice(player: Player, iscraze: boolean): void {
  const run = need(runningFor(player, ID), ThrowCode.NOT_OPEN);
  const { key1, key3 } = run.rows.find(({ subType }) => subType === AdventureRows.GIFT)!;
  const board = boardOf(player);
  // Has to be worked out before the pawn moves. A pending dice square pays for the next plain
  // throw, while a crazy one costs its full price even there.
  const isFree = !iscraze && board.isPending && squareOf(player).eventType === Square.DICE;
  if (!isFree) pay(player, [Number(controls.row(ID).orther), iscraze ? key3 : key1], ThrowCode.NO_DICE);

  const from = board.steps;
  const throws = iscraze ? Math.floor(key3 / key1) : 1;
  const found = iscraze ? throwCrazily(player, throws) : [];
  if (!iscraze) board.steps += player.chance.between(1, 6);
  arrive(player, iscraze);

  const prizes = give(player, found);
  player.send(AdventureCmd.RET_DO_DICE, { iscraze, dot: board.steps - from, code: ThrowCode.DONE, prizes });
  // Compares whole laps before and after, since a crazy throw can pass the start more than once.
  // With 40 squares, going from 38 to 43 gives 1 - 0 = 1.
  const laps = Math.floor(board.steps / squares.all.length) - Math.floor(from / squares.all.length);
  if (laps) did(player, 'walkedLap', { count: laps });
  did(player, 'threwDice', { count: throws });
  tellEvent(player, run);
}

// ---- events ----

function end(player: Player, type: number, iscraze: boolean): void {
  // Uses up one event. A stored one must be activated anew for the next, and one that isn't active
  // is left alone, so its count can't fall below zero.
  const stored = storedOf(player, type);
  if (!iscraze) boardOf(player).isPending = false;
  else if (stored?.isalive) Object.assign(stored, { count: stored.count - 1, isalive: false });
}

const fighting = new Mode<{ ce: number; iscraze: boolean; steps: number }>('adventure', {
  busy: Code.FIGHTING,
  settle(player, { win, ticket: { ce, iscraze, steps } }) {
    if (!win) return;
    // `throwDice` doesn't wait for a fight to end, so the ticket remembers `steps`: if the pawn
    // has moved on, the win must not close the event of its new square. The prize comes all the
    // same. After a defeat the event stays open.
    if (iscraze || steps === boardOf(player).steps) end(player, Square.BATTLE, iscraze);
    did(player, 'wonOnBoard');
    const run = shownRun(player, ID);
    if (run) tellEvent(player, run);
    return { prize: battles.row(ce).rwd };
  },
});

function fight(player: Player, { ce }: Encounter, iscraze: boolean): void {
  const left = teamSide(teamOf(player, FmtType.ADVENTURE_ACT));
  need(left.fighters.length, Code.NO_TEAM);
  const ins = battles.row(ce).insId;
  fighting.fight(player, { ins, left, right: monsterSide(ins) }, { ce, iscraze, steps: boardOf(player).steps });
}

function buy(player: Player, { goods }: Encounter, id: Id, iscraze: boolean): void {
  const offer = need(
    goods.find(({ i64Id }) => i64Id === id),
    Code.NO_SUCH_GOODS,
  );
  need(!offer.bBuy, Code.BOUGHT);
  const { moneyType, price, itemID, itemNum } = wares.row(offer.nIndex);
  // Paid before the offer is marked, so a refusal for want of money leaves it open. `offer` is the
  // board's own object, so the mark stays on the board.
  pay(player, [moneyType, price], Code.TOO_POOR);
  offer.bBuy = true;
  reward(player, [itemID, itemNum]);
  if (goods.every(({ bBuy }) => bBuy)) end(player, Square.SHOP, iscraze);
}

function activate(player: Player, type: number): void {
  const stored = need(storedOf(player, type), Code.OTHER_EVENT);
  need(stored.count, Code.NONE_STORED);
  need(!stored.isalive, Code.ACTIVATED);
  stored.isalive = true;
  meet(player, type, boardOf(player).taken);
}

function dealWith(player: Player, { eventtype, iscraze, opt, i64id }: pbDiceNotice): void {
  const board = boardOf(player);
  if (iscraze) {
    need(storedOf(player, eventtype)?.isalive, opt === DiceOpt.BUY ? Code.SHOP_NOT_ACTIVATED : Code.NOT_ACTIVATED);
  } else {
    need(squareOf(player).eventType === eventtype, Code.OTHER_EVENT);
    need(board.isPending, Code.OVER);
  }
  const encounter = iscraze ? board.taken : board.here;
  if (opt === DiceOpt.FIGHT && eventtype === Square.BATTLE) fight(player, encounter, iscraze);
  else if (opt === DiceOpt.BUY && eventtype === Square.SHOP) buy(player, encounter, i64id, iscraze);
  else {
    // An event of a `STORED` type is given up for nothing; other squares hand over their goods. A
    // dice square can't be ended, as the free throw uses it up.
    need(opt === DiceOpt.END && eventtype !== Square.DICE, Code.OTHER_EVENT);
    end(player, eventtype, iscraze);
    if (!STORED.includes(eventtype)) reward(player, findOn(player, squareOf(player)));
  }
}

/** What lies on his square, and he hasn't picked up yet. */
function lyingBefore(player: Player): Goods[] {
  const { eventType, rwd, roundRwd } = squareOf(player);
  const lies = boardOf(player).isPending && eventType !== Square.DICE && !STORED.includes(eventType);
  // Takes the first of `roundRwd` where `findOn` draws one, so that asking again gives the same
  // answer.
  return lies ? [roundRwd[0] ?? rwd] : [];
}

/** The board of dice. */
export const adventure: Feature = {
  events: { [ID]: { ...withDayTasks, owes: lyingBefore, record } },
  requests: {
    [AdventureCmd.REQ_DO_DICE]: (player, { iscraze }) => throwDice(player, iscraze),
    [AdventureCmd.REQ_DICE_NOTICE](player, request) {
      const run = need(shownRun(player, ID), Code.NOT_OPEN);
      fighting.needIdle(player);
      if (request.opt === DiceOpt.ACTIVATE) activate(player, request.eventtype);
      else dealWith(player, request);
      // first the record, out of which the answer opens a window
      tellEvent(player, run);
      player.send(AdventureCmd.RET_DICE_NOTICE, { ...request, code: Code.DONE });
    },
  },
  refused(player, code, cmd) {
    if (code === FAILED) player.result(cmd, code);
    else
      player.send(cmd === AdventureCmd.REQ_DO_DICE ? AdventureCmd.RET_DO_DICE : AdventureCmd.RET_DICE_NOTICE, { code });
  },
  wishes: {
    '活动/奇妙冒险': {
      hint: '棋子所在格 存着的商店 存着的战斗，例如 8 1 1',
      grant(player, dot = 0, ...counts) {
        const run = need(runningFor(player, ID));
        need(squares.all[dot]);
        fighting.needIdle(player);
        const board = boardOf(player);
        // Keeps the lap and changes only the place on it: 43 steps on 40 squares and a `dot` of 8
        // give 43 + 8 - 3 = 48. `arrive` reads `steps`, so it has to follow.
        board.steps += dot - (board.steps % squares.all.length);
        board.stored = STORED.map((type, i) => ({ type, count: counts[i] ?? 0, isalive: false }));
        arrive(player, false);
        tellEvent(player, run);
      },
    },
  },
  veteran: (player) => void give(player, '320018_45|701057_600'),
};
