/*
 * Goes through the events that follow a merge of servers: signing in, daily offers, tasks with
 * points, and the reward for topping up. The events are opened in the zone before the player
 * enters, and visit then leads to the tab of one of them. Progress is reported on the server with
 * did or deliverPaid, and the client has to show it.
 */
import { expect, test } from 'vitest';
import { ActivityCmd } from '#features/activity/ActivityCmd';
import { openEvent } from '../../world/server/game/activity/index.ts';
import { Coin, did, type Player } from '../../world/server/game/kit/index.ts';
import { deliverPaid } from '../../world/server/game/recharge/index.ts';
import { enterGame, type Game } from '../harness/index.ts';

const merged = ({ zone }: Player) => {
  for (const id of [387, 388, 389, 390, 391, 392]) openEvent(zone, id);
};

async function visit(game: Game, event: string): Promise<void> {
  // A tap on the entrance is needed only while the window is closed; inside it, changing the tab
  // is enough.
  if (!game.managers.mergeActivityActMan.isOpen) await game.tap('btnMergeActivity');
  await game.row('listTab', event).tap();
}

test("the calendar gives today's reward, and sells the packs of the days that have come", async () => {
  const game = await enterGame({ level: 20, items: { [Coin.YB]: 100 }, before: merged });
  await visit(game, '合服大奖');
  await game.tap('btnBuy');
  await game.floats('条件');
  await visit(game, '合服签到');
  await game.tap('btnBuy');
  await game.obtained();
  expect(game.read('btnBuy')).toContain('已领取');

  await game.tap('每日特惠');
  // This pack belongs to a day that has not come yet, so it is refused; item0 is on sale today.
  await game.tap('item1');
  await game.tap('btnBuy');
  await game.floats('尚未达成可购买条件');
  await game.tap('item0');
  await game.tap('btnBuy');
  await game.tap('btnSure');
  expect(await game.obtained()).toContain('召唤券×3');
  expect([game.read('btnBuy'), game.wealth(Coin.YB)]).toEqual(['已购买', 100]);
});

test('tasks of the day bring points, and points their rewards', async () => {
  const game = await enterGame({ level: 24, before: merged });
  did(game.player!, 'foughtQuickly', { count: 2 });
  did(game.player!, 'summoned', { count: 5 });
  did(game.player!, 'exchangedGold', { count: 3 }); // a task of the third day
  await visit(game, '合服任务');
  await game.row('listRwd', 0).tap('btnGet');
  await game.obtained();
  await visit(game, '合服积分');
  await game.sees('30/30');
  await game.tap('btnRwd');
  await game.tap('领取奖励');
  await game.obtained();
  await game.seesNo('领取奖励');
  await game.press('Escape');
  // Points are not spent by a claim: the 30 stay, and the goal moves on from 30 to 80.
  await game.sees('30/80');
});

test('the reward for topping up asks for yuan, not for their hundredths', async () => {
  const game = await enterGame({ level: 20, before: merged });
  deliverPaid(game.player!, 1);
  await game.obtained();
  await visit(game, '合服累充');
  expect([game.read('labYB'), game.read('btnBuy')]).toEqual(['6', '前往充值']);
  // Asks past the button, which would only lead to the shop, to see that the server refuses by
  // itself.
  game.managers.activityManager.request(ActivityCmd.OPERATE, { activeID: 392, operate: 2, operateParm: 1 });
  await game.floats('充值金额不足');
  // The count is in hundredths of a yuan: 9200 are 92 yuan, which with the 6 from before make 98.
  did(game.player!, 'recharged', { count: 9200 });
  await game.sees('月卡激活');
  await game.press('Escape');
  await game.press('Escape');
  await game.tap('领取奖励');
  expect(await game.obtained()).toContain('钻石×980');
});
