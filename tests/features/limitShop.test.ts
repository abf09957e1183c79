/*
 * Plays through the limited shop as a buyer would: the packs of the day, the ten-day pack that
 * covers them, the weekly packs and the way there from an item's tip. Each test enters a fresh
 * game at level 20 and opens one tab by its type. What the client shows is held against the
 * server's own verdict from obstacleTo, so a button that is disabled without a refusal behind it
 * fails the test.
 */
import { expect, test } from 'vitest';
import { BuyCode } from '#features/recharge/RechargeCmd';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { give } from '../../world/server/game/kit/index.ts';
import { obstacleTo } from '../../world/server/game/recharge/index.ts';
import { enterGame } from '../harness/index.ts';

const Tier = { ONE_YUAN: 202, BUNDLE: 205, TEN_DAYS: 206 };
const SUMMON_TICKET = 320001;
const { CHOICE_SEAL, COLOR_DIAMOND } = Coin;

async function enterLimitShop(type: number, diamonds = 0) {
  const game = await enterGame({ level: 20, items: { [COLOR_DIAMOND]: diamonds } });
  game.managers.limitShopManager.openByType(type);
  await game.sees('剩余时间');
  return game;
}

test('ten days are paid for once and claimed one a day, and each shuts out the packs that it holds', async () => {
  const game = await enterLimitShop(1);
  await game.tap('68元');
  await game.sees('月卡激活');
  await game.press('Escape');
  await game.sees('可领取');
  expect(game.find('btnOnekey')).toMatchObject({ disabled: true });
  expect(obstacleTo(game.player!, Tier.TEN_DAYS)).toBe(BuyCode.LIMIT_REACHED);
  // The first tap is not awaited, so the second follows at once, as from an impatient finger; one
  // claim has to come of both.
  game.tap('btnTen');
  await game.tap('btnTen');
  await game.obtained();
  await game.sees('已领取');
  expect(game.row('listItem', '1元礼包').find('buy')).toMatchObject({ disabled: true });
  expect(obstacleTo(game.player!, Tier.ONE_YUAN)).toBe(BuyCode.LIMIT_REACHED);

  await game.nextDay();
  await game.open(game.managers.limitShopManager);
  expect(game.hasDot('btnTen')).toBe(true);
  await game.tap('可领取');
  await game.obtained();
  expect(game.hasDot('btnTen')).toBe(false);
  // Two claims on two days have brought 20 seals in all, and the label must agree with the purse.
  expect([game.read('labCost'), game.wealth(CHOICE_SEAL)]).toEqual(['20', 20]);
});

test('one of its packs shuts out the bundle for the day', async () => {
  const game = await enterLimitShop(1);
  await game.row('listItem', '1元礼包').tap('buy');
  await game.obtained();
  await game.sees('已售罄');
  for (const button of ['btnOnekey', 'btnTen']) expect(game.find(button)).toMatchObject({ disabled: true });
  // The loop takes in the tier just bought as well as the two that contain it: all three must be
  // refused for the rest of the day.
  for (const tier of Object.values(Tier)) expect(obstacleTo(game.player!, tier)).toBe(BuyCode.LIMIT_REACHED);
});

test("a week's pack outlasts midnight, and a higher VIP level shows one that it may not buy yet", async () => {
  const game = await enterLimitShop(2, 2000);
  // With 4 days and 14 hours left, the next midnight still lies within the week. That is why only
  // the daily dot comes back below.
  expect(game.read('labTime')).toBe('4天14小时');
  expect(game.hasDot('每周')).toBe(true);
  await game.row('listItem', '免费礼包').tap('buy');
  await game.obtained();
  await game.nextDay();
  await game.open(game.managers.limitShopManager);
  expect([game.hasDot('每日'), game.hasDot('每周')]).toEqual([true, false]);
  await game.tap('每日');
  await game.row('listItem', '免费礼包').tap('buy');
  await game.obtained();
  expect(game.hasDot('每日')).toBe(false);
  await game.tap('每周');

  expect(game.rows('listItem').flat()).not.toContain('贵客周礼');
  give(game.player!, [Coin.VIP_EXP, 400]);
  await game.settle();
  // The pack is grey here and not disabled: a tap must still get through, as it brings the message
  // that names the level needed.
  expect(game.row('listItem', '贵客周礼').find('buy')).toMatchObject({ gray: true });
  await game.row('listItem', '贵客周礼').tap('buy');
  await game.floats('VIP等级4开启');
});

test('who has bought today’s pack with an item is led to the week’s, which has it, too', async () => {
  const game = await enterLimitShop(1);
  const { GetWayTip } = await import('#features/tips/GetWayTip');
  // Takes the same way from the item's tip each time. What differs is where the shop leads: to the
  // day's pack at first, and to the week's once that is bought.
  const seek = async () => {
    GetWayTip.getMe().openID(SUMMON_TICKET);
    await game.sees('获取途径');
    await game.row('listGetWay', '充值与礼包').tap();
  };
  await seek();
  await game.row('listItem', '6元礼包').tap('buy');
  await game.obtained();
  await seek();
  await game.sees('点灯周礼');
});
