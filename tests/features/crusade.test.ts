import { expect, test } from 'vitest';
import { fight, veteranDuring } from './events.ts';

const Coin = { WRIT: 59, FESTIVAL_WRIT: 60 };

test('with both crusades open, a battle costs, counts and ends in the one that it was fought in', async () => {
  const game = await veteranDuring(336, 357);
  const [other] = game.managers.activityManager!.modulesOf(336);
  const [crusade] = game.managers.activityManager!.modulesOf(357);
  const before = [game.wealth(Coin.WRIT), game.wealth(Coin.FESTIVAL_WRIT)] as const;
  await game.skip(14 * 3_600_000 - 60_000);
  await game.open(crusade!);
  await game.tap('结伙首领');
  await game.tap('checkCrazy');
  await game.tap('btnBattle');
  await fight(game, game.managers.crusadeField!);
  expect(game.sentOf('7.12')).toEqual([]);
  expect([game.wealth(Coin.WRIT), game.wealth(Coin.FESTIVAL_WRIT)]).toEqual([before[0], before[1] - 10]);
  expect([crusade!.isOpen, other!.isOpen, other!.info.value2]).toEqual([true, false, 0]);

  await game.tap('btnTask');
  await game.row('listTask', '今日讨伐3次').tap('btnGet');
  expect(await game.obtained()).toContain('钻石×30');
  await game.press('Escape');
  await game.tap('boxRwd');
  await game.tap('btnDropAll');
  await game.obtained();
  expect([crusade!.info.oneVal[0], other!.info.oneVal[0]]).toEqual([1, 0]);
  await game.press('Escape');
  await game.tap('btnReport');
  await game.sees('终结1级夜羽之母');
});
