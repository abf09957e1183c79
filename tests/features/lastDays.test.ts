import { expect, test } from 'vitest';
import { Coin } from '../../world/server/game/kit/index.ts';
import { enterGame } from '../harness/index.ts';

test('when an event only pays out, the world still gives all that its page offers, and mails what is left', async () => {
  const game = await enterGame({ level: 60, items: { [Coin.COLOR_DIAMOND]: 1000 } });
  const { activityManager } = game.managers;
  const openOn = async (day: number, event: number) => {
    while (game.player!.zone.day < day) await game.nextDay();
    await game.open(activityManager!.modulesOf(event)[0]!);
  };

  await openOn(8, 301);
  await game.seesNo('前往');
  await openOn(8, 305);
  await game.tap('特惠');
  await game.row('listTask', '今日赠礼').tap('btnBuy');
  expect(await game.obtained()).not.toEqual([]);
  await openOn(13, 311);
  await game.tap('btnBuy');
  await game.sees('月卡激活');
  await game.press('Escape');
  await game.obtained();
  expect(game.read('btnBuy')).toBe('已购买');
  await openOn(16, 362);
  await game.tap('btnBuy');
  await game.tap('btnBuy');
  await game.tap('确 定');
  await game.obtained();
  await game.tap('第2天');
  await game.obtained();

  while (game.player!.zone.day < 18) await game.nextDay();
  await game.tap('btnMail');
  await game.row('listMail', '半月礼包奖励补发').tap();
});
