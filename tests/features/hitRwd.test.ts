/*
 * Plays pack offers against a player whose level and diamonds are set, so that each price can be
 * told from the balance. Offers are raised by a change of level or by granting one on the server;
 * the tests then buy through the window and check the popup, the texts on screen and the requests
 * sent. Delays and raw presses cover the moments when the screen changes under the player's
 * finger.
 */
import { expect, test } from 'vitest';
import { RechargeCmd } from '#features/recharge/RechargeCmd';
import { hitRwd } from '../../world/server/game/hitRwd.ts';
import { Coin, type Player } from '../../world/server/game/kit/index.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { enterGame } from '../harness/index.ts';

const HOUR = 3_600_000;

test('an encounter pops up once, sells each grade once, and goes with its button when its time is up', async () => {
  const game = await enterGame({ level: 39, offers: true, items: { [Coin.COLOR_DIAMOND]: 300 } });
  const { hitRwdManager: offers, firstCharge, actEntranceManager: city } = game.managers;
  // The first-charge window comes by itself and is closed before the level rises, as it would
  // stand in the offer's way.
  await game.until(() => firstCharge.isOpen, 'the first charge');
  firstCharge.closeMe();
  setLevel(game.player!, 40);
  await game.sees('功能预告');
  await game.tap('imgClose');
  await game.until(() => offers.isOpen, 'the offer');
  await game.tap('大包');
  // Read before buying, since the popup's texts, cut at the ×, are compared with these counts.
  const counts = game.rows('rwds').flat();
  await game.tap('btnGet');
  await game.tap('确 定');
  expect((await game.obtained()).map((text) => text.split('×')[1])).toEqual(counts);
  expect([game.read('btnGet'), game.wealth(Coin.COLOR_DIAMOND)]).toEqual(['已售罄', 0]);

  await game.loseLine();
  await game.pass(500);
  expect([offers.isOpen, city.getBtnFuncVis(10)]).toEqual([false, true]);
  await game.tap('btnHitRwd');
  await game.tap('btnGet');
  await game.sees('彩钻不足');
  // Half a day later both the window and its button have to be gone, while losing the line took
  // only the window.
  await game.skip(12 * HOUR);
  await game.seesNo('彩钻不足');
  expect([offers.isOpen, city.getBtnFuncVis(10)]).toEqual([false, false]);
});

test('of several that have popped up, the one that he buys from stays until another one comes, which he has to read first', async () => {
  const game = await enterGame({ level: 23, offers: true, items: { [Coin.COLOR_DIAMOND]: 120 } });
  for (const level of [24, 40]) setLevel(game.player!, level);
  const { hitRwdManager: offers } = game.managers;
  // Each Escape clears one window that may come first; the limit of 20 makes a missing offer fail
  // below instead of looping for ever.
  for (let windows = 0; !offers.isOpen && windows < 20; windows++) {
    await game.press('Escape');
    await game.pass(2000);
  }
  await game.sees('独当一面');
  await game.tap('btnLast');
  await game.tap('btnGet');
  await game.tap('checkTips');
  await game.tap('确 定');
  await game.obtained();
  expect([game.read('labName'), game.read('btnGet')]).toEqual(['小有名气', '已售罄']);
  await game.tap('btnNext');
  await game.pass(1000);
  // The point is fixed before the new offer comes, so the press lands where the player was aiming.
  const { x, y } = game.find('btnGet').toGlobal({ x: 9, y: 9 });
  hitRwd.wishes!['活动/奇遇礼包']!.grant(game.player!, 4);
  await game.pass(100);
  game.engine.pointer.press(x, y);
  game.engine.pointer.release(x, y);
  await game.settle();
  expect(game.drawn).toContain('过关斩将');
  // The one request is the earlier purchase; the blind press sent none.
  expect(game.sentOf(RechargeCmd.BUY_PACK)).toHaveLength(1);
});

// what `ReChargeUtils` holds its button for
test('however often a pack is tapped while its top-up is on the way, nobody is asked once more to pay', async () => {
  const meet = (player: Player) => hitRwd.wishes!['活动/奇遇礼包']!.grant(player, 2);
  const game = await enterGame({ level: 40, items: { [Coin.COLOR_DIAMOND]: 0 }, before: meet });
  await game.tap('btnHitRwd');
  await game.tap('btnGet');
  // Slow answers leave time for several taps, 200 ms apart, before the top-up is through.
  game.world.game.faults.delay = 1000;
  game.tap('6元');
  await game.pass(200);
  while (!game.texts.includes('确 定')) {
    game.tap('btnGet');
    await game.pass(200);
    expect(game.texts.filter((text) => text.includes('彩钻'))).toEqual([]);
  }
  await game.obtained();
  expect(await game.obtained()).toEqual(['钻石×60', '召唤券×2', '升星灯芯×10']);
});
