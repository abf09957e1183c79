/*
 * Follows the offers around a player's charges: when the first-charge window shows itself, what a
 * paid tier hands out day by day, and how the daily charge comes back. Payments are delivered on
 * the server side, after which rewards are claimed by taps. The window's timing depends on level,
 * battles, open windows and the calendar day, so the tests move these one at a time and check both
 * its presence and its absence.
 */
import { expect, test } from 'vitest';
import { CombatCmd } from '#features/combat/CombatCmd';
import { deliverPaid } from '../../world/server/game/recharge/index.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { enterGame, openWorld } from '../harness/index.ts';

const [SIX_YUAN, THIRTY_YUAN] = [1, 2];

test('the first charge shows itself once a day, from its level on', async () => {
  const young = await enterGame({ level: 7, offers: true });
  expect(young.managers.firstCharge.isOpen).toBe(false);
  const { UIStage } = await import('#game/kyr/render/UIStage');
  const stage = UIStage.getInstance();
  // Stands in for a battle, so that level 8 is reached at a moment when the window must hold back.
  stage.checkForceCombat = () => true;
  setLevel(young.player!, 8);
  await young.pass(500);
  expect(young.managers.firstCharge.isOpen, 'in a battle').toBe(false);
  stage.checkForceCombat = () => false;
  // With the battle over, coming in anew is what gives the window its next chance.
  await young.loseLine();
  await young.sees('前往充值');

  const game = await enterGame({ level: 8, offers: true });
  await game.sees('前往充值');
  await game.press('Escape');
  // He has seen it today, so a reconnect must not bring it again; after the next day it does.
  await game.loseLine();
  await game.pass(3000);
  await game.seesNo('前往充值');
  await game.nextDay();
  await game.loseLine();
  await game.sees('前往充值');
});

test('on a slow line it comes to the city, and not over the loading screen, which would make way for it', async () => {
  const arrivals: number[] = [];
  for (const offers of [false, true]) {
    const world = await openWorld();
    // Slows the answers down enough for the window to come too early if it didn't wait for the
    // city.
    world.network.asked = () => 1500;
    await enterGame({ world, level: 8, offers, ahead: true });
    arrivals.push(world.time.now());
  }
  // Entering takes the same time with and without offers, so the window has held nothing up.
  expect(arrivals[1]).toBe(arrivals[0]);
});

test('nothing is offered to who goes from one window to the next', async () => {
  const game = await enterGame({ level: 8, offers: true });
  // Three visits with one second between them: the pauses in the city are too short for the offer
  // to step in.
  for (let visits = 0; visits < 3; visits++) {
    await game.tap('btnMail');
    await game.pass(2000);
    await game.press('Escape');
    await game.pass(1000);
  }
  expect(game.managers.firstCharge.isOpen).toBe(false);
  await game.sees('前往充值');
});

test('a tier gives a day for each on which the player has come in since he paid', async () => {
  const game = await enterGame({ level: 10 });
  deliverPaid(game.player!, SIX_YUAN);
  await game.obtained();
  await game.tap('btnFirstCharge');
  await game.sees('一键领取');
  await game.tap('一键领取');
  expect(await game.obtained()).toContain('召唤券×5');
  await game.tap('btnClose');
  // Two days pass but he comes in on them, so rewards for later days have become ready and one tap
  // takes them together.
  await game.nextDay();
  await game.nextDay();
  await game.tap('btnFirstCharge');
  await game.sees('一键领取');
  await game.tap('一键领取');
  expect(await game.obtained()).toEqual(expect.arrayContaining(['钻石×200', '限定召唤券×2']));
  await game.tap('一键领取');
  await game.floats('暂无更多奖励可领');
  await game.tap('高级赠礼');
  // The 6 he paid count towards the higher tier: 30 less 6 leaves 24.
  expect([game.read('labCharge'), game.read('labRmb')]).toEqual(['6/30', '24']);
});

test("the button of the day's first charge goes when both tiers are claimed, and is back the next day", async () => {
  const game = await enterGame({ level: 10, before: (player) => deliverPaid(player, THIRTY_YUAN) });
  const isThere = () => game.managers.actEntranceManager.getBtnFuncVis(4);
  await game.tap('btnDailyCharge');
  for (const tier of ['btn0', 'btn1']) {
    await game.tap(tier);
    await game.tap('领取奖励');
    await game.obtained();
  }
  expect(isThere()).toBe(false);
  await game.nextDay();
  expect([isThere(), game.read('labCount'), game.read('btnGet')]).toEqual([true, '30元', '前 往']);

  // This charge is left unclaimed on purpose, so that the change of day has to send its rewards by
  // mail.
  deliverPaid(game.player!, THIRTY_YUAN);
  await game.obtained();
  await game.nextDay();
  await game.open(game.managers.mailManager);
  // the notice of a task lies over the second mail
  await game.pass(3000);
  await game.row('listMail', '未领奖励补发').tap();
  await game.sees('每日首充');
});

test('the preview makes way for its battle, and comes back after it', async () => {
  const game = await enterGame({ level: 10 });
  const { firstCharge, previewInsField } = game.managers;
  await game.tap('btnFirstCharge');
  await game.sees('前往充值');
  await game.tap('豪华赠礼');
  await game.tap('btnLook');
  await game.sees('第1/');
  // The request names the preview battle, and the window has already closed to make way for it.
  expect([game.sentOf(CombatCmd.REQ_PREVIEWINS), firstCharge.isOpen]).toMatchObject([[{ indexval: 2501 }], false]);
  game.engine.battleClock.scale = 5;
  await game.until(() => !previewInsField!.combating, 'the end');
  await game.sees('前往充值');
});
