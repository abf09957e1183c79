/*
 * Checks entering, fighting and sweeping the daily dungeons, along with what they cost. Apart from
 * the first, each test starts from `atTheDungeons` with a veteran. Costs are read as differences
 * in `Coin.YB` before and after, so the tests need no fixed starting wealth. Day changes and
 * delayed answers are used to show that a price is paid only after he has agreed to it.
 */
import { expect, test } from 'vitest';
import { DailyInsCmd } from '#features/dailyIns/DailyInsCmd';
import { Coin, pay } from '../../world/server/game/kit/index.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

async function atTheDungeons(game: Game): Promise<Game> {
  await game.tap('btnTrain');
  await game.row('listSys', 0).tap();
  // Waits for the list before handing the game back, so that callers can address its rows at once.
  await game.sees('今日剩余');
  return game;
}

test('the hub shows what is locked, and a dungeon above his level stays shut; the way back is the hub', async () => {
  const game = await enterGame({ level: 16 });
  await game.tap('btnTrain');
  await game.row('listSys', 2).tap();
  // A locked entry only tells its level; the hub stays open, as the next tap still finds its first
  // row.
  await game.sees('38级');
  await game.row('listSys', 0).tap();
  await game.row('listTab', 4).tap();
  await game.floats('35级开启');
  await game.sees('战力达到5000开启');
  await game.tap('btnClose');
  await game.sees('每天去取一趟');
});

test('the next difficulty is fought, takes no entry, and leads back to its tab', async () => {
  const game = await atTheDungeons(await enterAsVeteran());
  await game.row('listTab', 4).tap();
  await game.row('listIns', 2).tap('btnChlg');
  const field = game.managers.dailyInsField;
  // The fight is ended only once a round has begun, so there is something to finish.
  await game.until(() => field.curRound > 0, 'the first round');
  field.checkFinishChlg();
  await game.sees('统 计');
  await game.press('Escape');
  // Still two free entries: a won fight takes none. Row 2 can now be swept, and row 3 has become
  // the next one to fight.
  await game.sees('今日剩余免费次数：2');
  expect(game.row('listIns', 2).texts).toContain('扫 荡');
  expect(game.row('listIns', 3).texts).toContain('挑 战');
});

test('sweeps are free, then cost what was asked, and begin anew each day', async () => {
  const game = await atTheDungeons(await enterAsVeteran());
  const diamonds = game.wealth(Coin.YB);
  // A double tap, the first unawaited. It must yield one gain and one request, which spends both
  // free entries at once (`num: 2`).
  game.tap('btnFree');
  await game.tap('btnFree');
  expect(await game.obtained()).toHaveLength(1);
  expect(game.sentOf(DailyInsCmd.REQ_CHLG)).toEqual([expect.objectContaining({ nType: 1, nLevel: 6, num: 2 })]);

  await game.row('listIns', 5).tap('btnChlg');
  await game.sees('45钻石');
  await game.tap('btnConfirm');
  await game.obtained();
  expect(game.wealth(Coin.YB)).toBe(diamonds - 45);

  await game.tap('checkAuto');
  await game.tap('btnAuto');
  const price = Number(/\d+/.exec(game.read('labTip'))![0]);
  // Pays away everything but the price. With 1000 diamonds and a price of 300, 655 go after the
  // 45, and 300 stay.
  pay(game.player!, [Coin.YB, diamonds - 45 - price]); // just enough is left
  // Lets the client learn of the smaller purse before he confirms.
  await game.settle();
  await game.tap('btnConfirm');
  expect((await game.obtained()).length).toBeGreaterThan(5);
  expect(game.wealth(Coin.YB)).toBe(0);
  expect(game.row('listIns', 5).find('btnChlg')).toMatchObject({ gray: true });
  await game.row('listIns', 5).tap('btnChlg');
  await game.floats('提升VIP可获得更多次数');
  await game.nextDay();
  await game.sees('今日剩余免费次数：2');
});

test('a question about a price ends with its day, and what is free again is not paid for', async () => {
  const game = await atTheDungeons(await enterAsVeteran());
  await game.tap('btnFree');
  await game.obtained();
  const diamonds = game.wealth(Coin.YB);
  await game.tap('btnAuto');
  await game.sees('钻石');
  // Midnight passes while the price is still being asked. The question must vanish, as the same
  // sweep is free again, and confirming it anew leaves the diamonds untouched.
  await game.nextDay();
  await game.seesNo('取 消');
  await game.tap('btnAuto');
  await game.tap('btnConfirm');
  await game.obtained();
  expect(game.wealth(Coin.YB)).toBe(diamonds);
  await game.sees('今日剩余次数：4');
});

test('who sweeps once more while his last free entry is being used pays for nothing unasked', async () => {
  const game = await atTheDungeons(await enterAsVeteran());
  await game.row('listIns', 5).tap('btnChlg');
  await game.obtained();
  const diamonds = game.wealth(Coin.YB);
  // The second free entry is now in use for 1500, and the next sweep is tapped after only 400. The
  // client may not yet know that nothing free is left, yet the diamonds must not change. Only a
  // later tap asks for the price.
  game.world.game.faults.delay = 1500;
  game.row('listIns', 5).tap('btnChlg');
  await game.pass(400);
  await game.row('listIns', 4).tap('btnChlg');
  await game.obtained();
  expect(game.wealth(Coin.YB)).toBe(diamonds);
  await game.row('listIns', 4).tap('btnChlg');
  await game.sees('钻石扫荡一次');
});
