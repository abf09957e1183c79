/*
 * Plays the realm of the elements, where floors are fought or swept and the day of the week
 * decides which elements are open. The tests enter on a Wednesday and tap their way to a floor,
 * then compare texts, rewards and diamonds. Free attempts are used up before bought ones, and all
 * elements draw on the same ones, so the order of the sweeps within a test matters.
 */
import { expect, test } from 'vitest';
import { eleIns } from '../../world/server/game/eleIns.ts';
import { Coin } from '../../world/server/game/kit/index.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

/** The ink for inscriptions. */
const OF_THE_FIRE = 300009;

/** It is Wednesday: wind and darkness are open. */
async function inTheRealm() {
  const game = await enterAsVeteran();
  await game.tap('btnTrain');
  await game.row('listSys', '六系轮流').tap();
  await game.sees('守关的都是风系');
  return game;
}

test('a floor is fought with the line-up of its element, on its days only', async () => {
  const game = await inTheRealm();
  await game.row('listTab', 0).tap();
  await game.sees('守关的都是风系');
  const { GetWayTip } = await import('#features/tips/GetWayTip');
  GetWayTip.getMe().openID(OF_THE_FIRE);
  await game.settle();
  expect(game.row('listGetWay', '元素秘境').texts).toContain('周二/五/日开放');
  await game.press('Escape');
  await game.row('listIns', '第7层').tap('btnChlg');
  await game.tap('btnSave');
  const field = game.managers.eleInsField;
  // The fight must have begun before checkFinishChlg can bring it to its end.
  await game.until(() => field.curRound > 0, 'the first round');
  field.checkFinishChlg();
  await game.sees('统 计');
  await game.press('Escape');
  // The floor that was won has used up no sweep: both are still there.
  await game.sees('今日剩余扫荡次数：2/2');
  expect(game.row('listIns', '第8层').texts).toContain('挑 战');
  // Escape leads where the arrow does
  await game.press('Escape');
  await game.row('listSys', '六系轮流').tap();
  await game.row('listIns', '第8层').tap('btnChlg');
  await game.tap('box1');
  // Read after a hero was moved but before anything is saved. When the day changes, the editor
  // must keep this unsaved count.
  const moved = game.read('labFmtCnt');
  await game.nextDay();
  expect([game.read('labFmtCnt'), game.read('btnSave')]).toEqual([moved, '保存阵容']);
  await game.press('Escape');
  await game.seesNo('今日剩余');
});

test('all elements share the attempts, which are free and then bought', async () => {
  const game = await inTheRealm();
  const diamonds = game.wealth(Coin.YB);
  await game.tap('btnWipe');
  await game.tap('btnConfirm');
  expect(await game.obtained()).toContain('檐风祭品×90');
  await game.row('listTab', 5).tap();
  await game.sees('今日剩余购买次数：2/2');
  // The amount on offer is read before the sweep, to be compared with what he obtains.
  const [offered] = game.row('listIns', '第9层').within('listRwd').texts;
  await game.row('listIns', '第9层').tap('btnChlg');
  await game.tap('btnConfirm');
  expect((await game.obtained())[0]).toContain(`×${offered}`);
  await game.tap('btnWipe');
  await game.sees('共花费50钻石');
  await game.tap('btnConfirm');
  await game.obtained();
  // One attempt was bought at floor 9 and the last one through btnWipe. At 50 each that makes 100.
  expect(game.wealth(Coin.YB)).toBe(diamonds - 100);
  await game.row('listIns', '第9层').tap('btnChlg');
  await game.floats('今日次数已用完');
});

test('who comes for the offering of an element finds that element, if it is open today', async () => {
  const game = await enterAsVeteran();
  const { GameAction } = await import('#features/Others/GameAction');
  const [REALM, OF_DARKNESS, OF_WATER] = [49, 300030, 300025];
  await game.does(() => GameAction.doAction(REALM, { itemId: OF_DARKNESS }));
  await game.sees('守关的都是暗系');
  await game.press('Escape');
  // Water is closed on a Wednesday, so the page comes up with darkness again.
  await game.does(() => GameAction.doAction(REALM, { itemId: OF_WATER }));
  await game.sees('守关的都是暗系');
});

test('who has cleared all floors finds the best of them before him, and a newcomer the first', async () => {
  const game = await enterAsVeteran();
  // Grants 20 floors on the server, which spares the test from fighting them.
  eleIns.wishes!['副本/元素秘境层数']!.grant(game.player!, 20);
  await game.open(game.managers.eleInsManager);
  await game.sees('第20层');
  const newcomer = await enterGame({ level: 84 });
  await newcomer.open(newcomer.managers.eleInsManager);
  await newcomer.sees('第1层');
});

test('who sweeps all that is left while his last free attempt is being used pays for nothing unasked', async () => {
  const game = await inTheRealm();
  // Uses up the first of the two free attempts; the second is the one that will be under way.
  await game.row('listIns', 0).tap('btnChlg');
  await game.obtained();
  const diamonds = game.wealth(Coin.YB);
  game.world.game.faults.delay = 1500;
  // Not awaited: with answers 1500 ms late, btnWipe is tapped 400 ms on, while the client has not
  // yet heard that the last free attempt is gone.
  game.row('listIns', 0).tap('btnChlg');
  await game.pass(400);
  await game.tap('btnWipe');
  // Both outcomes are allowed here, a question or none. If there is one, he agrees to it, and the
  // diamonds must still be untouched.
  if (game.texts.includes('取 消')) await game.tap('btnConfirm');
  await game.pass(4000);
  expect(game.wealth(Coin.YB)).toBe(diamonds);
});
