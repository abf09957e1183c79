/*
 * Takes a player through the half-month gift, from buying it late to collecting its days, and ends
 * with requests that the server must refuse. A delay set on the world's faults keeps an answer on
 * its way while the player taps on, and the dots show whether something is left to collect.
 */
import { expect, test } from 'vitest';
import type { Button } from '#engine';
import { HalfMonthCmd } from '#features/activity/halfMonth/HalfMonthCmd';
import { Coin } from '../../world/server/game/kit/index.ts';
import { enterGame } from '../harness/index.ts';

test('bought on the fifth day, the gift gives the days that are past, and one thing of a day of choice', async () => {
  const game = await enterGame({ level: 20, items: { [Coin.COLOR_DIAMOND]: 300 } });
  // Four midnights lead from the first day to the fifth.
  for (let day = 1; day < 5; day++) await game.nextDay();
  await game.tap('btnHalfMonth');
  await game.tap('第5天');
  expect(game.find<Button>('btnConfirm').disabled).toBe(true);
  await game.press('Escape');
  expect(game.hasDot('半月小礼')).toBe(false);
  await game.tap('btnBuy');
  await game.tap('btnBuy');
  game.world.game.faults.delay = 400;
  // Not awaited, because the following tap has to fall within the 400 before the answer.
  game.tap('确 定');
  await game.pass(200);
  // what is on its way isn't offered again
  game.tap('btnBuy');
  await game.obtained();
  game.world.game.faults.delay = 0;
  expect([game.hasDot('半月小礼'), game.hasDot('半月豪礼')]).toEqual([true, false]);

  await game.tap('第2天');
  expect(await game.obtained()).toEqual(['召唤券×2']);
  await game.tap('第5天');
  await game.tap('btnConfirm');
  await game.floats('请选择想要的奖励');
  await game.tap('觉醒晶');
  await game.tap('共鸣石');
  await game.tap('btnConfirm');
  expect(await game.obtained()).toEqual(['共鸣石×15']);
  await game.tap('第6天');
  // One request for day 2 and one for day 5. Confirming without a choice sent nothing.
  expect(game.sentOf(HalfMonthCmd.REQ_GET_PRIZE)).toHaveLength(2);
  // that day only shows what it will bring
  await game.press('Escape');
  expect(game.hasDot('半月豪礼')).toBe(false);

  // Gift, day and answer; these are sent past the window, which wouldn't offer them.
  const refusals = [
    [1, 2, '奖励已领取'],
    [1, 6, '活动天数不足'],
    [2, 1, '尚未购买礼包'],
  ] as const;
  for (const [gifttype, day, why] of refusals) {
    game.managers.halfMonthMan.request(HalfMonthCmd.REQ_GET_PRIZE, { gifttype, day });
    await game.floats(why);
  }
});
