import { expect, test } from 'vitest';
import { FunID } from '#features/funcOpen/FunID';
import { genType } from '#features/redDot/RDType';
import { enterGame, openPage, openWorld } from './harness/index.ts';

test('what a login says over many frames is noticed as if it came at once', async () => {
  const world = await openWorld();
  (await enterGame({ world, level: 20 })).close();
  const game = await openPage(world, { offers: true, args: { skipIS: 'true', hideNotice: 'true' } });
  await game.sees('开始游戏');
  let now = 0;
  // a frame has time for one notice
  game.engine.setDevice({ stopwatch: () => (now += 10), date: () => world.time.now() });
  game.tap('开始游戏');
  await game.sees('前往充值');
  expect(game.client.RDBinder.tipType(genType(FunID.VIDEO, 0))).toBe(true);
});
