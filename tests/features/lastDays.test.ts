/*
 * Checks what an event still gives when it only pays out, and what is mailed when it is over. The
 * first test walks one player through several events in the order of their days, buying and
 * claiming from each page. The second buys a track on the server and then lets twelve days go by
 * without a claim.
 */
import { expect, test } from 'vitest';
import { RewardType } from '#features/reward/RewardType';
import { openEvent } from '../../world/server/game/activity/index.ts';
import { Coin, FunID } from '../../world/server/game/kit/index.ts';
import { rewardTracks } from '../../world/server/game/reward/index.ts';
import { enterGame } from '../harness/index.ts';

test('when an event only pays out, the world still gives all that its page offers, and mails what is left', async () => {
  const game = await enterGame({ level: 60, items: { [Coin.COLOR_DIAMOND]: 1000 } });
  const { activityManager } = game.managers;
  // The day only moves forward, so calls must come in the order of their days; for a day already
  // reached it opens the page at once.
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
  await game.obtained();
  await game.sees('月卡激活');
  await game.press('Escape');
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

test("who has bought an event's track and stays away until it is over gets all of its levels", async () => {
  // The event is opened before he enters, so he finds it running on his first day.
  const game = await enterGame({ level: 20, before: ({ zone }) => openEvent(zone, FunID.FESTIVAL_REWARD) });
  const { RewardTpl } = await import('#features/reward/RewardTpl');
  const [first] = RewardTpl.where({ type: RewardType.LABOUR });
  // Delivers the track as bought without going through a payment.
  rewardTracks.seller!.deliver(game.player!, first!.rechargeid, 1);
  await game.obtained();
  await game.skip(12 * 86_400_000);
  await game.tap('btnMail');
  await game.row('listMail', '赏月战令奖励补发').tap();
  await game.tap('领取奖励');
  // those of seven days, though he was there only on the first
  expect(await game.obtained()).toContain('云心月饼×940');
});
