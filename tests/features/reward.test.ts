/*
 * Follows the reward tracks from earned points to rewards that are claimed, bought or mailed, by
 * taps in the client and by the server's functions for points, tiers and seasons. Points are put
 * in directly, and the tests then compare the rewards shown, the requests sent and the purse.
 * Where a season's end matters, time is moved to its last day and then over midnight. obstacleTo
 * gives 0 for a tier that can be bought and another value for one that can't.
 */
import { expect, test } from 'vitest';
import { RewardCmd } from '#features/reward/RewardCmd';
import { RewardType } from '#features/reward/RewardType';
import { openEvent } from '../../world/server/game/activity/index.ts';
import { Coin, countOf, DAY, did, FunID, type Player } from '../../world/server/game/kit/index.ts';
import { obstacleTo } from '../../world/server/game/recharge/index.ts';
import { earnPoints } from '../../world/server/game/reward/index.ts';
import { seasonOf } from '../../world/server/game/reward/seasons.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

const DAILY_TIER = 14701;
const paying = { recharge: 'true' };
/**
 * Returns a function, since the before option wants one that takes the player, who doesn't exist
 * yet when the options are written.
 */
const withPoints = (points: number) => (player: Player) => earnPoints(player, RewardType.DAILY_REWARD, points);

test('who buys a track late gets what he had earned, once', async () => {
  const game = await enterGame({ level: 12, items: { [Coin.YB]: 0 }, args: paying, before: withPoints(190) });
  did(game.player!, 'finishedTask', { of: 1 });
  await game.settle();
  expect(game.hasDot('btnReward')).toBe(true);
  await game.tap('btnReward');
  // Two taps at once, and one request: both levels that he has earned are asked for together, as
  // order [0, 1].
  game.row('listTask', 0).within('free').tap('ctn');
  await game.row('listTask', 0).within('free').tap('ctn');
  expect(game.sentOf(RewardCmd.REQ_ALL)).toEqual([{ type: 1, order: [0, 1] }]);
  expect(await game.obtained()).toEqual(['钻石×30', '进阶石×15']);

  await game.tap('30元');
  await game.tap('30元');
  expect(await game.obtained()).toEqual(['金边宝箱', '钻石×300']);
  await game.sees('月卡激活');
  await game.press('Escape');
  expect(countOf(game.player!, Coin.RECHARGED_YB)).toBe(3000);
  expect(game.read('btnBuy')).toBe('已购买');
  expect(obstacleTo(game.player!, DAILY_TIER)).not.toBe(0);
  await game.press('Escape');

  // Now the paid side of both levels is claimed in one go, though he reached them before he bought
  // the track.
  await game.row('listTask', 0).row('rwd', 0).tap('进阶石');
  expect(await game.obtained()).toEqual(['进阶石×60', '钻石×100', '一坛子历练×2']);
  // What has been claimed sends nothing more: it stays at two requests, one before the purchase
  // and one after.
  await game.row('listTask', 0).row('rwd', 0).tap('ctn');
  expect(game.sentOf(RewardCmd.REQ_ALL)).toHaveLength(2);
  // 30 free, 300 with the purchase and 100 from the paid side, on top of a purse of 0.
  expect(game.wealth(Coin.YB)).toBe(430);
});

test('points are sold in the last days only, and a reset mails what was left', async () => {
  const game = await enterGame({ level: 12, items: { [Coin.YB]: 250 }, before: withPoints(50) });
  const { zone } = game.player!;
  await game.tap('btnReward');
  await game.seesNo('购买积分');
  // Moves to the day before end, the last one of the season: with end 30 on day 3 it skips 26
  // days. DAY counts seconds, and skip takes milliseconds.
  await game.skip((seasonOf(zone, RewardType.DAILY_REWARD)!.end - zone.day - 1) * DAY * 1000);
  await game.tap('btnReward');
  await game.tap('购买积分');
  await game.sees('是否花费200钻石购买100日课积分');
  await game.tap('确 定');
  await game.obtained();
  // 10 are those of the task that he had done on the first day, and not claimed
  expect(game.read('labScore')).toBe('160');
  await game.tap('购买积分');
  await game.floats('钻石不足');
  earnPoints(game.player!, RewardType.DAILY_REWARD, 5000);
  await game.settle();
  // The 50 diamonds left wouldn't pay either, yet the answer is about the level: that is checked
  // before the price.
  await game.tap('购买积分');
  await game.floats('已达最高等级');

  // With this midnight the day reaches end, so the score is wiped and the unclaimed rewards go out
  // by mail.
  await game.nextDay();
  expect(game.wealth(Coin.DAILY_SCORE)).toBe(0);
  await game.tap('btnMail');
  await game.sees('日课战令奖励补发');
});

test('a track whose mode is closed is neither opened nor sold', async () => {
  const game = await enterGame({ level: 12 });
  expect(game.managers.rewardManager.openMeByType(RewardType.LADDER_REWARD)).toBe(false);
  // Asked of the server as well, so that the tier can't be bought past the window that the client
  // refuses to open.
  expect(obstacleTo(game.player!, 14703)).not.toBe(0);
  await game.tap('btnReward');
  await game.sees('日课积分');
  await game.seesNo('天梯');
});

test('a single track is bought for its currency', async () => {
  const game = await enterAsVeteran();
  const before = game.wealth(Coin.COLOR_DIAMOND);
  await game.open(game.managers.abysmReward);
  await game.tap('btnAct');
  await game.tap('btnBuy');
  await game.tap('确 定');
  await game.obtained();
  expect(before - game.wealth(Coin.COLOR_DIAMOND)).toBe(680);
  // True once the track is bought, so it doesn't mean that the track is still closed to him.
  expect(game.managers.rewardManager.isLock(RewardType.ABYSM)).toBe(true);
});

test('the dot of the summons’ track isn’t that of the optional one', async () => {
  const game = await enterGame({ level: 25, before: ({ zone }) => openEvent(zone, FunID.OPTIONAL_REWARD) });
  // First makes sure that the optional track has something to claim; otherwise the missing dot
  // would prove nothing.
  expect(game.managers.rewardManager.levelsOf(RewardType.OPTIONAL, 1)[0]).toMatchObject({ canGet: true });
  expect(game.hasDot('btnReward')).toBe(false);
});

test('who has climbed the optional track without choosing gets its free rewards at the end', async () => {
  const game = await enterGame({ level: 12, before: (player) => earnPoints(player, RewardType.SELF_SELECT, 150) });
  const { zone } = game.player!;
  await game.skip((seasonOf(zone, RewardType.SELF_SELECT)!.end - zone.day - 1) * DAY * 1000);
  await game.nextDay();
  await game.tap('btnMail');
  await game.row('listMail', '自选战令').tap();
  await game.tap('领取奖励');
  expect(await game.obtained()).toEqual(['钻石×30']);
});

test('the optional track is previewed, locked in for good, and climbed by its tasks', async () => {
  const game = await enterGame({ level: 12, before: (player) => earnPoints(player, RewardType.SELF_SELECT, 90) });
  // Lets the task below be claimed: its 10 points and the 90 make 100, enough for the first free
  // reward.
  did(game.player!, 'foughtQuickly');
  await game.tap('btnReward');
  expect(game.hasDot('自选')).toBe(true);
  await game.tap('自选');
  await game.tap('每日任务');
  await game.row('listTask1', '快速作战1次').tap('btnGet');
  expect(await game.obtained()).toEqual(['自选积分×10']);
  await game.tap('奖励');
  await game.tap('锁定奖励');
  // With nothing chosen the button opens the choice instead of sending a lock.
  expect(game.sentOf(RewardCmd.Lock_Gift)).toEqual([]);
  await game.sees('当前选择');
  await game.press('Escape');

  await game.row('listTask', 0).tap('add');
  await game.row('listRwd', '神器自选匣').tap();
  await game.tap('确 定');
  await game.row('listTask', 0).within('free').tap('ctn');
  await game.floats('请先锁定自选奖励');
  await game.tap('锁定奖励');
  await game.sees('锁定「神器自选匣」后');
  expect(game.sentOf(RewardCmd.Lock_Gift)).toEqual([]);
  await game.tap('确 定');
  expect(game.sentOf(RewardCmd.Lock_Gift)).toEqual([{ group: 2, type: 17 }]);
  // With group 2 locked in, 14710 can be bought and 14709 can't.
  expect([14709, 14710].map((tier) => obstacleTo(game.player!, tier) === 0)).toEqual([false, true]);
  await game.row('listTask', 0).within('free').tap('ctn');
  expect(await game.obtained()).toEqual(['钻石×30']);
  await game.seesNo('更 换');
  expect(game.hasDot('自选')).toBe(false);
});
