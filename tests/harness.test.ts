/*
 * Puts the harness itself to the test: errors on either side, texts out of sight, stale answers,
 * rows, time and chance. `openMenu` brings a client to a panel with twenty dishes and a button,
 * whose texts and effects are known. Many checks expect a failure and match its message, because a
 * harness that fails without saying why would be of little help.
 */
import { expect, test, vi } from 'vitest';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import { ItemNotice } from '#gamePlay/proxys/logicImpl/ItemNotice';
import { Coin, DAY, HOUR } from '../world/server/game/kit/index.ts';
import { enterGame, type Game, type Player } from './harness/index.ts';

// A harness that overlooks something lets every other test pass.

const GOLD_BAG = 330004;

/**
 * Opening waits for the panel and settles, so a test starts with nothing under way.
 */
async function openMenu(player?: Player) {
  const game = await enterGame(player);
  const menu = (await import('./panels/menu.ts')).Menu.getMe();
  await game.open(menu);
  return { game, menu };
}

test('what a cell throws ends the test, with its place in the sources', async () => {
  const { game, menu } = await openMenu();
  menu.dishes[0] = null;
  // The cell throws while frames pass, not here, so the error surfaces in `settle`.
  menu.view.listDishes.refresh();
  await expect(game.settle()).rejects.toThrow(/in the client: the cell 0 .*panels\/menu\.ts:\d+/s);
});

test('so does what a handler of the server throws, unless it is expected', async () => {
  const { game } = await openMenu();
  vi.spyOn(game.player!, 'draft').mockImplementation(() => {
    throw new Error('灶塌了');
  });
  // A tap gives only an object with `then`; `Promise.resolve` makes a real promise of it for
  // `rejects`.
  await expect(Promise.resolve(game.tap('btnPay'))).rejects.toThrow(/in the server: .*灶塌了/);
  game.world.mishaps.allow('灶塌了', 'id:2.21');
  await game.pass(20_000);
  await game.tap('btnPay');
  // Requests are noted as the client sends them, so the one whose handler threw counts as well.
  expect(game.sentOf(ItemNotice.REQ_ITEM_USE)).toHaveLength(2);
});

test('nobody sees what is under a window, scrolled away or faded out, and a failure says what there is', async () => {
  const { game, menu } = await openMenu();
  // `drawn` also holds what a window covers, which is why `sees` has to look more closely.
  expect(game.drawn).toContain('召唤大厅');
  await expect(game.sees('召唤大厅')).rejects.toThrow(
    /"召唤大厅" never came.*第0道菜 \| 第1道菜 \| 第2道菜 \| 结账单/s,
  );
  await expect(game.seesNo('第0道菜')).rejects.toThrow("shouldn't be there");
  expect(() => game.hasDot('召唤大厅')).toThrow('covered');
  // Scrolling takes the first dish out of the list's view, and an alpha of 0 hides the button
  // though it keeps its place.
  menu.view.listDishes.scrollBar.value = 70;
  menu.view.btnPay.alpha = 0;
  await game.seesNo('第0道菜');
  await game.seesNo('结账单');
  await game.press('Escape');
  await game.sees('召唤大厅');
});

// Each case meets another rule: waiting for a text uses it up, a new deed empties `floated`, and
// after a minute the text is still noted there but no longer on the screen.
test.each<[what: string, meanwhile: (game: Game) => PromiseLike<unknown>]>([
  ['was waited for already', (game) => game.floats('点了第1道菜')],
  ['answered an earlier tap', (game) => game.tap('第2道菜')],
  ['has gone', (game) => game.pass(60_000)],
])('a floating text that %s is no answer', async (_, meanwhile) => {
  const { game } = await openMenu();
  await game.tap('第1道菜');
  await meanwhile(game);
  await expect(game.sees('点了第1道菜')).rejects.toThrow('never came');
});

test('rows are found by number or by text, wherever they are', async () => {
  const { game } = await openMenu();
  expect(game.rows('listDishes').flat()).toHaveLength(20);
  // A dot belongs to its row, even one scrolled out of view, and doesn't count for the list around
  // it.
  expect([game.hasDot('listDishes'), game.row('listDishes', 19).hasDot()]).toEqual([false, true]);
  await game.row('listDishes', '第7道').tap();
  expect(game.floated).toEqual(['点了第7道菜']);
  expect(() => game.row('listDishes', '红烧肉')).toThrow(/it has 20:\n {2}第0道菜/);
});

test('a tap that is awaited has had its answer', async () => {
  const { game } = await openMenu({ level: 30, items: { [GOLD_BAG]: 2, [Coin.GOLD]: 0 } });
  // Reads the client's data, not the server's, so the change proves that the answer has arrived:
  // one bag less, 5000 gold more.
  const has = () => [game.client.MyLogicData.getLevel(), game.bag[GOLD_BAG], game.wealth(Coin.GOLD)];
  expect(has()).toEqual([30, 2, 0]);
  await game.tap('btnPay');
  expect(has()).toEqual([30, 1, 5000]);
  expect(game.sent.map(({ cmd }) => cmd)).toEqual([ItemNotice.REQ_ITEM_USE]);
});

test('time passes alike for the server and all of its clients, and nobody loses his line over it', async () => {
  const anna = await enterGame();
  const bert = await enterGame({ world: anna.world, username: 'bert' });
  const { clock } = anna.world.game;
  const { today, seconds } = clock;
  const lines = [anna.player, bert.player];
  await anna.pass(90_000);
  await anna.skip(HOUR * 1000);
  // A precision of -0.5 allows about 1.6 s either way (10^0.5 / 2), room for the frames in which
  // `skip` settles.
  expect(clock.seconds - seconds).toBeCloseTo(HOUR + 90, -0.5);
  await bert.nextDay();
  // Midnight has passed, yet less than a whole day: `nextDay` goes to the next date, not 24 hours
  // on.
  expect([clock.today, clock.seconds - seconds < DAY]).toEqual([today + 1, true]);
  for (const [index, game] of [anna, bert].entries()) {
    expect(Math.abs(game.client.MyLogicData.data!.srvSysSec - clock.seconds)).toBeLessThan(1);
    expect(game.notices).toContain(LogicCmd.NEW_DAY);
    // `player` is undefined once the line is shut, so the same object means that he is still
    // connected.
    expect(game.player === lines[index]).toBe(true);
  }
});

test('the same steps give the same game, and another seed another one', async () => {
  const play = async (seed: number) => {
    const { game } = await openMenu({ seed });
    await game.tap('btnPay');
    await game.loseLine();
    // Losing the line first draws the reconnection into the comparison, along with names, time,
    // notices and screen.
    return [game.player!.name, game.world.time.now(), game.notices, game.world.faults.asked, game.drawn];
  };
  const first = await play(1);
  // Both runs share one process, so this also fails if the first leaves something behind that
  // changes the second.
  expect(await play(1)).toEqual(first);
  expect((await play(2))[0]).not.toBe(first[0]);
});
