import { expect, test } from 'vitest';
import { did } from '../../world/server/game/kit/index.ts';
import { veteranDuring } from './events.ts';

test('a contest ranks what is done during it, shows the prize of that place, and mails it at its end', async () => {
  const game = await veteranDuring(375);
  const [contest] = game.managers.activityManager!.modulesOf(375);
  did(game.player!, 'summoned', { of: 4, count: 500 });
  did(game.player!, 'summoned', { of: 2, count: 70 });
  await game.open(contest!);
  expect(game.read('labVal')).toBe('500');
  await game.tap('排名奖励');
  expect([game.rows('listMyItem1').length, game.rows('listMyItem2').length]).toEqual([2, 0]);
  await game.skip(7 * 86_400_000);
  await game.nextDay();
  await game.open(game.managers.mailManager!);
  await game.sees('铜鸦召唤排行奖励');
});
