/*
 * Plays the gem dungeon from the training menu on: battles for stars, chapter rewards, the daily
 * sweep and the two difficulties. The tests enter as a veteran, or as a beginner for the limits,
 * and inTheDungeon brings them to the chapter screen, to which win returns after a battle. Most
 * steps are taps; a few go directly to a manager or the world, where a window would be too slow or
 * wouldn't offer the step.
 */
import { expect, test } from 'vitest';
import { GemInsCmd } from '#features/gemIns/GemInsCmd';
import { gemIns } from '../../world/server/game/gemIns.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

async function inTheDungeon(game: Game): Promise<Game> {
  await game.tap('btnTrain');
  await game.row('listSys', '宝石不会自己跳进口袋').tap();
  await game.sees('扫 荡');
  return game;
}

async function win(game: Game): Promise<void> {
  await game.tap('开始战斗');
  const field = game.managers.gemInsField;
  // The next call ends the battle early, so a running round is waited for first.
  await game.until(() => field.curRound > 0, 'the first round');
  field.checkFinishChlg();
  await game.sees('统 计');
  await game.press('Escape');
  await game.sees('扫 荡');
}

test('the first victory pays gems; the missing star is won later by the automatic line-up, and pays nothing again', async () => {
  const game = await inTheDungeon(await enterAsVeteran());
  const gems = () => game.managers.gemManager.getGemCount(140102);
  const before = gems();
  await game.tap('box5');
  await game.floats('请通关前置关卡');
  await game.tap('box4');
  await game.sees('上阵至多1名战士英雄');
  await game.tap('btnCha');
  await win(game);
  expect([game.read('labStar'), gems()]).toEqual(['13/30', before + 3]);

  await game.tap('box4');
  await game.tap('btnCha');
  await game.sees('一键上阵');
  // Looked up anew at both readings: gray means that the line-up doesn't meet the star's
  // condition, and the automatic one turns it bright.
  const colour = () => game.find('上阵至多1名战士英雄');
  expect(colour()).toMatchObject({ color: '#bebebe' });
  await game.tap('一键上阵');
  expect(colour()).toMatchObject({ color: '#f4f4f4' });
  await win(game);
  // The star is added, 13 to 14, while the gems stay at the three of the first victory.
  expect([game.read('labStar'), gems()]).toEqual(['14/30', before + 3]);
  await game.tap('box4');
  await game.sees('完美通关');
  await game.press('Escape');
  await game.tap('btnClose');
  await game.sees('宝石不会自己跳进口袋');
});

test('a reward is claimed once; the sweep pays both difficulties once a day; each difficulty has its own chapters', async () => {
  const game = await inTheDungeon(await enterAsVeteran());
  expect(game.hasDot('imgStage')).toBe(true);
  await game.tap('imgStage');
  await game.row('listChapter', '第3章').tap('查 看');
  await game.row('listStar', 0).tap();
  game.row('listRwd', 0).tap('btn');
  // Comes before the first tap, which isn't awaited, has its answer; a single request may go out.
  await game.row('listRwd', 0).tap('btn');
  expect(await game.obtained()).toHaveLength(2);
  expect(game.sentOf(GemInsCmd.REQ_OPER)).toHaveLength(1);
  await game.row('listRwd', 1).tap('前 往');
  expect(game.hasDot('imgStage')).toBe(false);

  await game.tap('btnNext');
  await game.floats('上一章总星级达到20星开启下一章');
  await game.tap('btnPrev');
  await game.pass(600);
  await game.tap('btnSweep');
  await game.sees('今日剩余次数');
  await game.within('guanfuxuanshang2').tap('btnSweep');
  expect(await game.obtained()).toContain('宝石粉×34');
  expect([game.read('labStage'), game.hasDot('btnSweep')]).toEqual(['滴水长廊', false]);
  await game.tap('btnSweep');
  await game.nextDay();
  // The window stayed open over the change of day and has to show the new sweep by itself.
  expect(game.read('labCnt')).toBe('1');
  await game.press('Escape');
  expect(game.hasDot('btnSweep')).toBe(true);

  expect(game.hasDot('btnChange')).toBe(false);
  await game.tap('btnChange');
  expect([game.read('labStage'), game.read('labStar')]).toEqual(['洞口的风', '9/30']);

  // a chapter that isn't cleared yet leads there only for what can be claimed
  await game.tap('btnChange');
  await game.sees('萤石坡');
  // Kept as an object, because the test watches it turn visible with no window opened again.
  const toHard = game.managers.gemInsManager.view.btnChange;
  expect(toHard.visible).toBe(false);
  gemIns.wishes!['水晶矿洞/通关数']!.grant(game.player!, 24, 4);
  await game.until(() => toHard.visible, 'the way to the hard chapters');
  expect(game.hasDot('btnChange')).toBe(true);
});

test('a sweep that ends while the window for it opens for the first time counts there', async () => {
  const game = await inTheDungeon(await enterAsVeteran());
  // Not awaited, so the sweep is still under way when the window opens; a count taken before its
  // end and not renewed would stay at 1.
  game.managers.gemInsManager.sweep();
  await game.tap('btnSweep');
  await game.obtained();
  expect(game.read('labCnt')).toBe('0');
});

test('a beginner has the first stage only, and the world holds him to it', async () => {
  const game = await inTheDungeon(await enterGame({ level: 48 }));
  // Gray ways still take a tap, and two of them are tapped below for their reasons.
  for (const way of ['btnSweep', 'btnNext', 'btnGemSummon']) expect(game.find(way), way).toMatchObject({ gray: true });
  await game.tap('btnSweep');
  await game.floats('没有完美通关关卡');
  await game.tap('btnNext');
  await game.floats('等级达到52级开启下一章');
  // Sent past the window, so the refusal has to come from the world itself.
  for (const [param1, param2] of [
    [1, 2],
    [1, 101],
  ]) {
    game.managers.gemInsManager.sendRpcNotice(GemInsCmd.REQ_OPER, { opttype: 0, param1, param2 });
    await game.floats('请先通关');
  }
  await game.tap('box0');
  await game.sees('首通奖励');
});
