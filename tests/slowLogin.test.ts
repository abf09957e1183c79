/*
 * Logs returning players in while the engine's stopwatch jumps ahead at every reading, so work
 * that is meted out by frame time spreads over many frames. Both tests go through enterSlowly,
 * which returns right after the tap that starts the game, and then check what that tap brings
 * about.
 */
import { expect, test } from 'vitest';
import { FunID } from '#features/funcOpen/FunID';
import { genType } from '#features/redDot/RDType';
import { enterGame, openPage, openWorld } from './harness/index.ts';

/** Somebody who has been there before comes in, and a frame has time for one notice. */
async function enterSlowly(username: string, offers: boolean) {
  const world = await openWorld();
  (await enterGame({ world, username, level: 20 })).close();
  const game = await openPage(world, { username, offers, args: { skipIS: 'true', hideNotice: 'true' } });
  await game.sees('开始游戏');
  let now = 0;
  // The stopwatch gives 10, 20, 30 and so on, whatever time has really passed. It is set once the
  // start button shows, so the loading before that is not slowed.
  game.engine.setDevice({ stopwatch: () => (now += 10), date: () => world.time.now() });
  game.tap('开始游戏');
  return game;
}

test('what a login says over many frames is noticed as if it came at once', async () => {
  const game = await enterSlowly('anna', true);
  await game.sees('前往充值');
  expect(game.client.RDBinder.tipType(genType(FunID.VIDEO, 0))).toBe(true);
});

test('the publisher hears of a role when all of it is known, however long that takes', async () => {
  const game = await enterSlowly('veteran', false);
  await game.until(() => game.node.getChild('main')?.visible, 'the city');
  // of all that the city needs, the city itself has come first
  const { asked } = game.world.faults;
  const placeOf = (part: string) => asked.findIndex((path) => path.includes(part));
  expect(placeOf('/city-main.png')).toBeLessThan(placeOf('/BG_zhucheng.mp3'));
  expect(placeOf('/city-main.png')).toBeGreaterThan(0);
  game.managers.gmManager.closeMe();
  await game.sees('VIP客服');
});
