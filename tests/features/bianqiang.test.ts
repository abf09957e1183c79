/*
 * Checks the guide of topics by tapping through it like a player. A topic is unfolded by its row's
 * button and then shows ways, answers or a tip. The first test takes a way that is refused at
 * level 3; the second goes round the tabs and follows a way that is open.
 */
import { expect, test, vi } from 'vitest';
import { enterGame } from '../harness/index.ts';

test('a way that is still closed leaves the topic unfolded', async () => {
  const game = await enterGame({ level: 3 });
  await game.open(game.managers.bianqiang);
  await game.row('listBeStrong', '战术').tap('btnStatus');
  await game.tap('btnGo');
  await game.floats('74级开启');
  await game.sees('解锁、升级战术');
});

test('topics unfold to their ways and answers, and are folded again after another tab', async () => {
  const game = await enterGame();
  const { GameAction } = await import('#features/Others/GameAction');
  // Replaced so that the tap only records its arguments.
  const went = vi.spyOn(GameAction, 'doAction').mockReturnValue(true);
  const guide = game.managers.bianqiang;
  await game.open(guide);
  await game.row('listBeStrong', '金币').tap('btnStatus');
  await game.sees('点金');

  await game.tap('常见问题');
  await game.row('listBeStrong', '关于战斗').tap('btnStatus');
  await game.sees('水克火');
  await game.tap('成长心得');
  await game.row('listBeStrong', '卡关了怎么办').tap('btnGoTip');
  await game.sees('睡一觉');
  await game.press('Escape');

  await game.tap('获取资源');
  // Back on the first tab, the topic unfolded earlier no longer shows its way.
  await game.seesNo('点金');
  // the last one brings its ways into sight
  await game.row('listBeStrong', '公会贡献').tap('btnStatus');
  await game.sees('公会首领');
  await game.tap('btnGo');
  expect([went.mock.calls, guide.isOpen]).toEqual([[[18, { itemId: 701005 }]], false]);
});
