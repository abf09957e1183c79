/*
 * Checks when the window for a new level appears, what it lists, and what makes it wait. Levels
 * are given on the server, by experience or by setLevel, and the client has to tell of them at a
 * fitting moment. A battle, its outcome or a lost line puts the window off, and the window itself
 * puts off the banner of power. One test turns to the list of functions that run for a time, which
 * also depends on the level.
 */
import { expect, test } from 'vitest';
import { reach } from '../../world/server/game/campaign.ts';
import { Coin, FunID, give } from '../../world/server/game/kit/index.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

test('several levels at once are celebrated once, with all that they gave and what the last one opens', async () => {
  const game = await enterGame({ level: 7, items: { [Coin.GOLD]: 0, [Coin.YB]: 0 } });
  // The three steps from 7 to 10 at once, 12588 in all, so the window must add up what each of
  // them pays.
  give(game.player!, [Coin.EXP, 3227 + 4159 + 5202]);
  await game.sees('功能预告');
  await game.pass(1000);
  expect(game.read('labCurLev')).toBe('10');
  expect(game.rows('listRwd').flat()).toEqual(['35', '27000']);
  // He began with neither, so what he owns now is exactly what the window promised him.
  expect([game.wealth(Coin.YB), game.wealth(Coin.GOLD)]).toEqual([35, 27_000]);
  expect(game.rows('listFunc').map(([name]) => name)).toEqual(['好友', '聊天', '阵法']);

  await game.tap('imgClose');
  give(game.player!, [Coin.EXP, 6355]);
  await game.seesNo('功能预告');
});

test('the next level is celebrated in place of the one that still stands there', async () => {
  const game = await enterGame({ level: 12 });
  setLevel(game.player!, 13);
  await game.sees('功能预告');
  setLevel(game.player!, 14);
  await game.sees('合成');
  await game.pass(1000);
  // this one opens nothing
  setLevel(game.player!, 17);
  await game.pass(1000);
  expect(game.rows('listFunc').map(([name]) => name)).toEqual(['合成']);
  // He is at 17 by now, but the window still tells of 14, the last level that opened something.
  expect(game.read('labCurLev')).toBe('14');
});

test('a level that comes while the line is gone is celebrated when it is back', async () => {
  const game = await enterGame({ level: 12 });
  setLevel(game.player!, 13);
  // The line is lost right after the level is given, so the window has to come from what he learns
  // on his return.
  await game.loseLine();
  await game.sees('功能预告');
});

test('a level is celebrated before the banner of the power that it brings', async () => {
  const game = await enterAsVeteran();
  setLevel(game.player!, 69);
  // Lets what level 69 sets off run its course, so that a banner seen later belongs to level 70.
  await game.pass(4000);
  setLevel(game.player!, 70);
  await game.sees('功能预告');
  await game.pass(1000);
  await game.seesNo('战力提升');
  await game.tap('imgClose');
  await game.sees('战力提升');
});

test('functions that run for a time are listed in the city while they are open, and count down', async () => {
  const game = await enterGame({ level: 19 });
  const { LimitFunPanel } = await import('#features/funEntrance/LimitFunPanel');
  // The objects only tell the two senders apart: an entry is put up and taken down with the same
  // one.
  const [auction, championship] = [{}, {}];
  // Announced while he is at level 19 and shown once he reaches 41, with no second announcement.
  // The last argument makes it count down to the opening, not to the end.
  LimitFunPanel.getMe().setVis(true, championship, FunID.CHAPIONSHIP, 30 * 3600 + 30, false);
  await game.seesNo('限时玩法');
  setLevel(game.player!, 41);
  await game.sees('限时玩法');
  LimitFunPanel.getMe().setVis(true, auction, FunID.MARKET_CLAN, 2);
  await game.tap('btnLimit');
  // The seconds are left open because the clock runs on: 30 hours and 30 seconds is already a
  // little less when it is read.
  expect(game.rows('listFun').map((texts) => texts.join(''))).toEqual([
    expect.stringMatching(/^【冠军赛】 30:00:\d\d后开启$/),
    expect.stringMatching(/^【公会拍卖】 00:00:0\d后结束$/),
  ]);
  await game.sees('进行中');
  await game.tap('btnLimit');
  await game.seesNo('进行中');
  for (const sender of [auction, championship]) LimitFunPanel.getMe().setVis(false, sender, 0);
  await game.seesNo('限时玩法');
});

test.each([
  { outcome: 'a victory', cleared: 0, tells: '战利品', leave: 'btnClose' },
  { outcome: 'a defeat', cleared: 9, tells: '怎样变强', leave: 'btnConfirm' },
])('levels that come in the middle of a battle are celebrated when $outcome has been read', async (battle) => {
  const game = await enterGame({ level: 15 });
  const { levChange, stageField } = game.managers;
  // With nothing cleared he meets the first boss and wins; with nine behind him the next is too
  // strong for him.
  if (battle.cleared) reach(game.player!, battle.cleared);
  await game.tap('btnAutoHuting');
  await game.tap('btnChlg');
  await game.tap('btnSave');
  await game.until(() => stageField.curRound > 0, 'the first round');
  setLevel(game.player!, 16);
  await game.pass(1000);
  expect(levChange.isDue).toBe(true);
  // Ends the battle early, which must not bring the window out yet: it stays due while the outcome
  // is being read.
  stageField.checkFinishChlg();
  await game.sees(battle.tells);
  expect(levChange.isDue).toBe(true);
  // this one opens nothing by itself
  setLevel(game.player!, 17);
  await game.tap(battle.leave);
  await game.sees('功能预告');
  // Level 17 adds nothing, so both functions come from level 16 and must not be lost when the
  // later level arrives.
  expect(game.rows('listFunc')).toHaveLength(2);
});

test('who goes on from his victory to the next boss hears of his new level after that battle', async () => {
  const game = await enterGame({ level: 15 });
  const { levChange, stageField } = game.managers;
  await game.tap('btnAutoHuting');
  await game.tap('btnChlg');
  await game.tap('btnSave');
  await game.until(() => stageField.curRound > 0, 'the first round');
  setLevel(game.player!, 16);
  stageField.checkFinishChlg();
  await game.sees('战利品');
  // Leaves a short gap between the two battles, in which the window could wrongly slip in.
  game.world.game.faults.delay = 100;
  await game.tap('挑战下一关');
  await game.until(() => stageField.curRound > 0, 'the next boss');
  expect(levChange.isOpen).toBe(false);
  stageField.checkFinishChlg();
  await game.sees('统 计');
  await game.pass(1500);
  await game.press('Escape');
  await game.sees('功能预告');
});
