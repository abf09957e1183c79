/*
 * Keeps a player's board of orders, on which heroes are sent out for a time and bring back
 * rewards. An order is posted open, gets its end and its heroes in `dispatch`, counts as over once
 * that end has passed, and leaves the board in `collect`. The board outlasts the day, while the
 * free refreshes and the kept promises start afresh. Handlers change the board first and finish
 * with `done`, which sends the whole board and then the code; `tell` also deals the day's orders
 * when they haven't been dealt.
 */
import { OrderCmd, OrderCode, OrderParam, OrderType, Refresh } from '#features/order/OrderCmd';
import { OrderTpl } from '#features/order/OrderTpl';
import { energyFor, hurryPrice, isFit, pickSquad } from '#features/order/orderRules';
import { runningFor } from './activity/index.ts';
import { type HeldHero, heroesOf, heroKinds, heroStars, needHeroes } from './card/index.ts';
import {
  Coin,
  canPay,
  DAILY,
  did,
  type Feature,
  FunID,
  give,
  isOpen,
  kept,
  need,
  type Player,
  parameter,
  pay,
  reward,
  table,
} from './kit/index.ts';
import { privilegeOf, SPType, VipPrivilegeType, vipRowOf } from './vip/index.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    /** Both by the quality, `of`. */
    sentOnOrder: Plain;
    finishedOrder: Plain;
  }
}

/** An order on the board. It is open until it has an end. */
interface Posted {
  /**
   * Counts up over all the orders ever dealt to the player, so two orders of the same kind can be
   * told apart.
   */
  index: number;
  kind: number;
  /**
   * 0 while it is open, then the second at which the heroes are back.
   */
  end: number;
  heroes: number[];
}

const DEALT = 6;
/** The privileges that promise an order of a quality each day. */
const PROMISES = [
  [SPType.ORDER_ORANGE, OrderType.ORANGE],
  [SPType.ORDER_RED, OrderType.RED],
] as const;

const kinds = table(OrderTpl, { weight: ['#权重|s', Number] });
type Kind = (typeof kinds.all)[number];

const boardOf = kept('order', () => ({ orders: [] as Posted[], dealt: 0, wanted: [] as number[] }));
/**
 * `promisesKept` holds qualities, and `refreshed` counts the free refreshes.
 */
const todayOf = kept('order.today', () => ({ isDealt: false, refreshed: 0, promisesKept: [] as number[] }), DAILY);

const isOver = (player: Player, { end }: Posted) => end > 0 && end <= player.now;
const priceOf = (player: Player, kind: OrderTpl) =>
  [Coin.ENERGY, energyFor(kind, Boolean(runningFor(player, FunID.OFFERACT)), parameter)] as const;

/** What an order asks of a hero. */
export function runner({ cardonlyid, cardid }: HeldHero) {
  const { sign, star } = heroStars.row(cardid);
  return { id: cardonlyid, Star: star, Camp: heroKinds.row(sign).camp };
}

/**
 * Worked out from the board each time, with no list of its own to keep in step. Orders that are
 * over but not collected still hold their heroes.
 */
const outOf = (player: Player) => new Set(boardOf(player).orders.flatMap(({ heroes }) => heroes));

function needOrder(player: Player, index: number): Posted {
  const order = boardOf(player).orders.find((order) => order.index === index);
  return need(order, OrderCode.NO_SUCH_ORDER);
}

function post(player: Player, among: readonly Kind[]): void {
  const board = boardOf(player);
  const { id: kind } = player.chance.pick(among, ({ weight }) => weight);
  // The number is raised first, so the first order gets 1. No order has 0, which a request for
  // rewards uses to mean all of them.
  board.orders.push({ index: ++board.dealt, kind, end: 0, heroes: [] });
}

/** Posts what his privileges promise him and the day hasn't brought yet, and says how many orders that were. */
function keepPromises(player: Player): number {
  const { promisesKept } = todayOf(player);
  const owed = PROMISES.filter(([type, quality]) => privilegeOf(player, type) && !promisesKept.includes(quality));
  for (const [, promised] of owed) {
    // Noted at once, so a second deal on the same day doesn't post the promised order again.
    promisesKept.push(promised);
    post(
      player,
      kinds.all.filter(({ quality }) => quality === promised),
    );
  }
  return owed.length;
}

/** New orders take the place of those that nobody has gone on. */
function deal(player: Player): void {
  const board = boardOf(player);
  board.orders = board.orders.filter(({ end }) => end);
  // Promised orders count towards the six: with two of them, four more are drawn. Orders already
  // sent come on top, so a board with three of those ends up with nine.
  for (let dealt = keepPromises(player); dealt < DEALT; dealt++) post(player, kinds.all);
}

function dispatch(player: Player, order: Posted, heroes: number[]): void {
  const kind = kinds.row(order.kind);
  // Paid before the order is touched, so that it stays open when the energy doesn't suffice.
  pay(player, priceOf(player, kind), OrderCode.NO_ENERGY);
  order.end = player.now + kind.time;
  order.heroes = heroes;
  did(player, 'sentOnOrder', { of: kind.quality });
}

/** Sends heroes on the orders that the player wants, the best first. Gives whether any went, or why none did. */
function acceptWanted(player: Player): number {
  const before = outOf(player).size;
  let obstacle: number = OrderCode.DONE;
  const { orders, wanted } = boardOf(player);
  const open = orders.filter(({ end, kind }) => !end && wanted.includes(kind));
  // `open` is a new array, so sorting it leaves the board in its order.
  for (const order of open.sort((a, b) => kinds.row(b.kind).quality - kinds.row(a.kind).quality)) {
    const kind = kinds.row(order.kind);
    // Looked up anew for each order, because the one before may have taken some of the heroes.
    const out = outOf(player);
    const free = heroesOf(player).filter(({ cardonlyid }) => !out.has(cardonlyid));
    const squad = pickSquad(kind, free.map(runner));
    const heroes = squad.map(({ id }) => id);
    // An unfit squad doesn't replace an obstacle noted before, whereas a lack of energy below
    // does. Neither ends the loop, since a later order may still be fit and affordable.
    if (!isFit(kind, squad)) obstacle ||= OrderCode.SQUAD_UNFIT;
    else if (canPay(player, priceOf(player, kind))) dispatch(player, order, heroes);
    else obstacle = OrderCode.NO_ENERGY;
  }
  return outOf(player).size > before ? OrderCode.SENT : obstacle;
}

function payRefresh(player: Player, way: number): void {
  // Whatever is neither diamonds nor the item counts as a free refresh. The old count is compared:
  // with 2 free ones, 0 and 1 pass and the third try is refused.
  if (way === Refresh.DIAMONDS) pay(player, [Coin.YB, parameter(OrderParam.REFRESH_PRICE)], OrderCode.NO_DIAMONDS);
  else if (way === Refresh.ITEM) pay(player, [parameter(OrderParam.REFRESH_ITEM), 1], OrderCode.NO_ITEM);
  else need(todayOf(player).refreshed++ < parameter(OrderParam.FREE_REFRESHES), OrderCode.NO_FREE_REFRESH);
}

function collect(player: Player, finished: readonly Posted[]): void {
  const board = boardOf(player);
  const rows = finished.map(({ kind }) => kinds.row(kind));
  const prizes = rows.map(({ rwds }) => rwds);
  // Taking the orders off the board is what frees their heroes.
  board.orders = board.orders.filter((order) => !finished.includes(order));
  reward(player, prizes);
  for (const { quality } of rows) did(player, 'finishedOrder', { of: quality });
}

function tell(player: Player): void {
  const today = todayOf(player);
  if (!today.isDealt) deal(player);
  today.isDealt = true;
  const { orders, wanted } = boardOf(player);
  // In `ings` the `itemid` is a hero and the `itemcount` the number of the order that he is on.
  // `nState` is 1 from the moment of sending, also when the order is over.
  player.send(OrderCmd.MSG_ORDER_INFO, {
    dailyVal: today.refreshed,
    maxVal: vipRowOf(player).maxEnergy,
    ids: wanted,
    infos: orders.map(({ index, kind, end }) => ({ nID: kind, nIndex: index, nSec: end, nState: Number(end > 0) })),
    ings: orders.flatMap(({ index, heroes }) => heroes.map((itemid) => ({ itemid, itemcount: index }))),
  });
}

function done(player: Player, code: number = OrderCode.DONE): void {
  tell(player);
  player.result(OrderCmd.RET_ERROR, code);
}

const mayAccept = (player: Player) =>
  isOpen(player, FunID.AUTO_ORDER) || privilegeOf(player, VipPrivilegeType.AUTO_ORDER) > 0;

function want(player: Player, ids: readonly number[]): void {
  need(mayAccept(player), OrderCode.NOT_OPEN);
  boardOf(player).wanted = [...new Set(ids)];
}

/** Bounty orders. Each morning deals a new board; heroes stay out until their reward is claimed. */
export const order: Feature = {
  funcId: FunID.ORDER,
  closed: OrderCode.NOT_OPEN,
  after: ['card', 'spMall'],
  enter: tell,
  newDay: tell,
  deeds: {
    reachedVip: tell,
    gotPrivileges(player) {
      // If the day hasn't been dealt yet, nothing is posted here, as the deal will keep the
      // promises itself. Otherwise the board is sent again if an order was added.
      if (todayOf(player).isDealt && keepPromises(player)) tell(player);
    },
  },
  refused: (player, code) => player.result(OrderCmd.RET_ERROR, code),
  requests: {
    [OrderCmd.REQ_REFRESH_INFO](player, { rType, bauto }) {
      payRefresh(player, rType);
      deal(player);
      // `acceptWanted` runs before `done` is entered, so the board that is sent already shows who
      // has gone.
      done(player, bauto && mayAccept(player) ? acceptWanted(player) : OrderCode.DONE);
    },
    [OrderCmd.REQ_SEND](player, { nID, cardOnlyId }) {
      // Here `nID` is the number of the order, while in the board that is sent it is the kind.
      const order = needOrder(player, nID);
      const kind = kinds.row(order.kind);
      const out = outOf(player);
      need(!order.end, OrderCode.ALREADY_SENT);
      need(cardOnlyId.length, OrderCode.TOO_FEW_HEROES);
      const squad = needHeroes(player, cardOnlyId, OrderCode.SQUAD_UNFIT).map(runner);
      const areFree = squad.every(({ id }) => !out.has(id));
      need(areFree && squad.length <= kind.maxNum && isFit(kind, squad), OrderCode.SQUAD_UNFIT);
      dispatch(player, order, [...cardOnlyId]);
      done(player, OrderCode.SENT);
    },
    [OrderCmd.REQ_GET_PRIZE](player, { nID }) {
      const asked = nID ? [needOrder(player, nID)] : boardOf(player).orders;
      const finished = asked.filter((order) => isOver(player, order));
      // One order that was asked for and never sent gets its own code. One still under way, or a
      // request for all with none over, gets the other.
      need(finished.length, nID && !asked[0]!.end ? OrderCode.NOT_SENT : OrderCode.NOT_FINISHED);
      collect(player, finished);
      done(player);
    },
    [OrderCmd.REQ_FINISH](player, { nID }) {
      const order = needOrder(player, nID);
      need(order.end, OrderCode.NOT_SENT);
      // This leaves at least one second to go, so the price is reckoned from a time above 0.
      need(!isOver(player, order), OrderCode.ALREADY_FINISHED);
      pay(player, [Coin.YB, hurryPrice(order.end - player.now, parameter)], OrderCode.NO_DIAMONDS);
      collect(player, [order]);
      done(player);
    },
    [OrderCmd.REQ_AUTO_IDS](player, { id }) {
      // The whole list is checked first, so an unknown kind leaves the old wishes as they were.
      for (const kind of id) need(kinds.get(kind), OrderCode.NO_SUCH_KIND);
      want(player, id);
      player.result(OrderCmd.RET_ERROR, OrderCode.REWARDS_SET, { deleteitems: boardOf(player).wanted });
    },
    [OrderCmd.REQ_AUTO](player, { nIndex }) {
      for (const quality of nIndex)
        need(quality >= OrderType.WHITE && quality <= OrderType.RED, OrderCode.NO_SUCH_QUALITY);
      // Qualities are turned into kinds at once, and `wanted` holds kinds whichever request filled
      // it.
      const ids = kinds.all.filter(({ quality }) => nIndex.includes(quality)).map(({ id }) => id);
      want(player, ids);
      done(player, OrderCode.QUALITIES_SET);
    },
  },
  /** One order is finished, and one on its way. */
  veteran(player) {
    give(player, [
      [Coin.ENERGY, 2400],
      [parameter(OrderParam.REFRESH_ITEM), 12],
    ]);
    deal(player);
    for (const [i, order] of boardOf(player).orders.slice(0, 2).entries()) {
      order.heroes = [heroesOf(player).at(-1 - i)!.cardonlyid];
      // The first ends now and so is over; the second has its full time ahead. Two heroes are
      // needed, taken from the end of the list.
      order.end = player.now + i * kinds.row(order.kind).time;
    }
  },
  wishes: {
    '悬赏/完成派遣': {
      hint: '派遣中的悬赏立即完成',
      grant(player) {
        // An open order keeps its 0 and stays open, one under way ends now, and one that was over
        // keeps its earlier end.
        for (const order of boardOf(player).orders) order.end = Math.min(order.end, player.now);
        tell(player);
      },
    },
  },
};
