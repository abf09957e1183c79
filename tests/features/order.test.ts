/*
 * Plays the order board from both ends: through the client's buttons, with double taps, slow lines
 * and a change of day, and by bare requests to the server. Most tests start from the same board,
 * with a dozen recruited heroes and known amounts of energy, diamonds and tickets, so that costs
 * can be checked as exact differences. Sending ties heroes to an order until its reward is
 * claimed, and a refresh replaces only the orders that are not under way. The recurring question
 * is whether a tap that comes too early or twice costs anything.
 */
import { expect, test } from 'vitest';
import { OrderCmd, Refresh } from '#features/order/OrderCmd';
import { OrderTpl } from '#features/order/OrderTpl';
import { pickSquad } from '#features/order/orderRules';
import { reach } from '../../world/server/game/campaign.ts';
import { giveHero, heroesOf } from '../../world/server/game/card/index.ts';
import { Coin, countOf, give, type Player, pay, table } from '../../world/server/game/kit/index.ts';
import { runner } from '../../world/server/game/order.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { BarePlayer, bareServer } from '../harness/bare.ts';
import type { Game } from '../harness/Game.ts';
import { enterGame } from '../harness/index.ts';
import { middleOf, tapByHeart } from './byHeart.ts';

const TICKET = 320013;
/**
 * In milliseconds, as the game's skip takes it; the world's own clock in the last test counts
 * seconds, hence the division there to 28800.
 */
const HOURS_8 = 8 * 3_600_000;
const kinds = table(OrderTpl);

function recruit(player: Player): void {
  reach(player, 30);
  // Each camp comes up twice. Camp 1 gives (2001 + 100) * 100 + 5 = 210105, camp 6 gives 260105.
  for (const camp of [1, 2, 3, 4, 5, 6, 1, 2, 3, 4, 5, 6]) giveHero(player, (2001 + camp * 100) * 100 + 5);
}

/** A player with two heroes of five stars in each camp, in front of the board. */
async function atTheBoard(items: Record<number, number> = {}): Promise<Game> {
  // The caller's items are spread last and so replace the defaults: passing 0 energy overrides the
  // 1500.
  const game = await enterGame({
    level: 40,
    items: { [Coin.ENERGY]: 1500, [Coin.YB]: 1000, [TICKET]: 0, ...items },
    before: recruit,
  });
  await game.tap('btnAutoHuting');
  await game.tap('btnOrder');
  await game.sees('悬赏令');
  return game;
}

/** The least of the orders, which stands last. */
async function sendOnLast(game: Game): Promise<void> {
  // Rows count from 0, so this is the sixth order.
  await game.row('listOrder', 5).tap('btnGet');
  await game.tap('btnSendAuto');
  // Deliberately not awaited: the second tap falls while the first is still being dealt with, and
  // must not send the squad again.
  game.tap('btnSend');
  await game.tap('btnSend');
}

test('heroes go on an order, are out until it is over, and bring its reward', async () => {
  const game = await atTheBoard();
  expect(game.find('btnGetAll')).toMatchObject({ gray: true });
  // A gray button still takes taps; it answers with the reason instead of a request.
  await game.tap('btnGetAll');
  await game.floats('没有可领取的悬赏奖励');
  await sendOnLast(game);
  await game.floats('派遣成功');
  expect(game.sentOf(OrderCmd.REQ_SEND)).toHaveLength(1);
  expect(game.wealth(Coin.ENERGY)).toBeLessThan(1500);

  await game.row('listOrder', 0).tap('btnGet');
  // Heroes who are out stand at the end of the list, so the last row is sure to be one of them.
  const last = game.rows('listPals').length - 1;
  await game.row('listPals', last).tap();
  await game.floats('该英雄正在执行悬赏');
  // The refused hero was not added, so the squad is still empty and can't be sent either.
  await game.tap('btnSend');
  await game.floats('派遣英雄数量不足');
  await game.press('Escape');
  await game.press('Escape');

  expect(game.hasDot('boxOrder')).toBe(false);
  await game.skip(HOURS_8);
  await game.settle();
  expect(game.hasDot('boxOrder')).toBe(true);
  await game.tap('btnOrder');
  // Not awaited, so that claiming the one order and claiming all overlap. The reward must come
  // once, and the claim that finds nothing left must not complain.
  game.row('listOrder', 0).tap('btnFinish');
  await game.tap('btnGetAll');
  expect(game.floated).toEqual([]);
  expect(await game.obtained()).toHaveLength(1);
  // Six orders less the finished one; claiming doesn't fill the gap.
  expect(game.rows('listOrder')).toHaveLength(5);
  // The heroes are free only if the client has also cleared its own record of who is out.
  expect(game.managers.orderManager.OnWayFellow.size).toBe(0);
});

test('hurrying costs what the cell shows, which falls as time passes', async () => {
  const game = await atTheBoard();
  await sendOnLast(game);
  const price = () => Number(game.row('listOrder', 5).read('cost'));
  const atFirst = price();
  // A little over twenty minutes, enough for the price to drop by at least one step.
  await game.skip(1_210_000);
  await game.pass(1000);
  const shown = price();
  expect(shown).toBeLessThan(atFirst);
  await game.row('listOrder', 5).tap('btnOnWay');
  // The cell, the question and the payment must agree on one price. If the cell were not refreshed
  // with time, it would still show the higher one.
  await game.sees(`花费${shown}钻石`);
  await game.tap('btnConfirm');
  await game.obtained();
  expect(game.wealth(Coin.YB)).toBe(1000 - shown);
});

test('without energy the squad stays at home, and its window open until the order is gone', async () => {
  const game = await atTheBoard({ [Coin.ENERGY]: 0 });
  await sendOnLast(game);
  await game.floats('寻访精力不足');
  // The refusal has neither closed the window nor emptied the squad: filling it again reports that
  // the conditions are already met.
  await game.tap('btnSendAuto');
  await game.floats('已满足派遣条件');
  await game.nextDay();
  expect(game.floated).toContain('悬赏已刷新');
  await game.seesNo('派遣英雄');
});

test('refreshes are free, then take tickets, then diamonds; they spare what is on its way', async () => {
  const game = await atTheBoard({ [TICKET]: 1 });
  await sendOnLast(game);
  // The button changes its name with the means of payment: three free refreshes, then the one
  // ticket, then diamonds.
  for (const button of ['btnRefresh', 'btnRefresh', 'btnRefresh', 'btnRefreshItem', 'btnRefreshYB']) {
    await game.tap(button);
    // The warning appears only when a good order would be lost, which depends on the orders drawn,
    // so it is answered only if it is there.
    if (game.texts.some((text) => text.includes('高品质'))) await game.tap('btnSure');
  }
  await game.sees('是否花费50钻石购买1次悬赏刷新？');
  await game.tap('btnSure');
  // The ticket is gone and 1000 - 50 = 950 diamonds are left. Seven rows are six fresh orders and
  // the one under way, which no refresh touched.
  expect([game.bag[TICKET] ?? 0, game.wealth(Coin.YB), game.rows('listOrder').length]).toEqual([0, 950, 7]);
  await game.nextDay();
  await game.sees('免费刷新');
});

test('a second tap on a refresh takes no ticket for orders that have only just come', async () => {
  const game = await atTheBoard({ [TICKET]: 3 });
  const board = game.managers.orderManager;
  Object.assign(board, { autoselct: true });
  // Uses up the free refreshes, after which the button that takes tickets appears.
  for (let free = 0; free < 3; free++) await game.tap('btnRefresh');
  const button = game.find('btnRefreshItem');
  // Taps again 100 ms after the new orders arrive, too soon for anyone to have read them. Of 3
  // tickets, one is spent and 2 must remain.
  board.listen(OrderCmd.MSG_ORDER_INFO, () => {
    game.engine.clock.once(100, button, () => game.engine.tap(button, { isImpatient: true }));
  });
  await game.tap('btnRefreshItem');
  await game.pass(1000);
  expect(game.bag[TICKET]).toBe(2);

  // nor does one that would accept orders, while those are on their way that he has yet to see
  game.world.game.faults.delay = 500;
  game.tap('btnRefreshItem');
  await game.pass(200);
  // Set directly, because a tap on the box would open the choice of rewards. The next tap then
  // asks for a different kind of refresh than the one still on its way, and must be held back all
  // the same.
  Object.assign(game.find('checkAuto'), { selected: true });
  await game.tap('btnRefreshItem');
  await game.pass(2000);
  expect(game.bag[TICKET]).toBe(1);
});

test('who sends one squad after the other by heart, on a slow line, keeps the orders that are left', async () => {
  const game = await atTheBoard();
  // The places are measured once, before the taps begin. Later taps go to these points whatever is
  // there by then, as a finger would that no longer looks.
  const first = middleOf(game.row('listOrder', 0).find('btnGet'));
  await game.row('listOrder', 0).tap('btnGet');
  const rhythm = [first, ...['btnSendAuto', 'btnSend'].map((button) => middleOf(game.find(button)))];
  await game.press('Escape');
  await tapByHeart(game, rhythm, 3, 350, 360);
  // More than one squad must get away, or the check that no tap strayed onto the refresh would
  // prove little.
  expect(game.sentOf(OrderCmd.REQ_SEND).length).toBeGreaterThan(1);
  expect(game.sentOf(OrderCmd.REQ_REFRESH_INFO)).toEqual([]);
});

test('orders of chosen rewards are accepted by the refresh, as long as there is energy', async () => {
  const game = await atTheBoard();
  await game.tap('checkAuto');
  // Leaving the choice by cancel must not leave the box ticked.
  await game.tap('btnCancel');
  expect(game.find('checkAuto')).toMatchObject({ selected: false });
  await game.tap('checkAuto');
  for (const row of game.rows('listBest').keys()) await game.row('listBest', row).tap();
  await game.tap('btnSure');
  await game.floats('设置成功');
  const refresh = async () => {
    await game.tap('btnRefresh');
    if (game.texts.some((text) => text.includes('高品质'))) await game.tap('btnSure');
  };
  await refresh();
  expect(game.managers.orderManager.OnWayFellow.size).toBeGreaterThan(2);
  // Takes exactly what is left, so the next refresh can't afford to accept even one order.
  pay(game.player!, [Coin.ENERGY, countOf(game.player!, Coin.ENERGY)]);
  await refresh();
  await game.floats('寻访精力不足');
});

test('nobody is on two orders at once, whether he was sent by hand or by a refresh', () => {
  // Speaks to the server without a client, whose own checks would keep such requests from being
  // sent.
  const anna = new BarePlayer(bareServer());
  const { player } = anna;
  setLevel(player, 40);
  recruit(player);
  give(player, [Coin.ENERGY, 5000]);
  // Reads the latest board each time, since every refresh sends a new one.
  const board = () => anna.last(OrderCmd.MSG_ORDER_INFO)!;
  anna.ask(OrderCmd.REQ_REFRESH_INFO, { rType: Refresh.FREE });
  const [first, second] = board().infos.toSorted((a, b) => a.nID - b.nID);
  // The squad is picked to suit the second order; the first then borrows one hero from it to
  // create the clash.
  const squad = pickSquad(kinds.row(second!.nID), heroesOf(player).map(runner)).map(({ id }) => id);
  const send = (order: typeof first, cardOnlyId: number[]) =>
    anna.ask(OrderCmd.REQ_SEND, { nID: order!.nIndex, cardOnlyId }).at(-1);
  // The first order takes the hero, and the second is refused because its squad includes him. The
  // same request gets the first order's answer below, once he is back.
  expect([send(first, squad.slice(0, 1)), send(second, squad)]).toEqual(['9.15:10', '9.15:6']);
  player.game.clock.skip(HOURS_8 / 1000);
  // The reward is claimed before the squad is sent again, which is what brings the hero home.
  anna.ask(OrderCmd.REQ_GET_PRIZE, { nID: first!.nIndex });
  expect(send(second, squad)).toBe('9.15:10');

  // With every kind chosen, the refresh below accepts whatever it can while the second squad is
  // still out, so it has to pass over those heroes as well.
  anna.ask(OrderCmd.REQ_AUTO_IDS, { id: kinds.all.map(({ id }) => id) });
  anna.ask(OrderCmd.REQ_REFRESH_INFO, { rType: Refresh.FREE, bauto: 1 });
  const out = board().ings.map(({ itemid }) => itemid);
  expect(out.length).toBeGreaterThan(4);
  // A set drops repeats, so a hero on two orders would make it smaller than the list.
  expect(new Set(out).size).toBe(out.length);
});
