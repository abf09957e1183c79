import { expect, test } from 'vitest';
import { openGame } from './harness/index.ts';

test('a new player comes from the first page into the game without being asked anything', {
  timeout: 20_000,
}, async () => {
  const game = await openGame({ args: { skipIS: 'true', autoCreate: 'true' } });
  const { players } = game.world.game;
  await game.until(() => [...players.values()].some(({ entered }) => entered), 'the player');
  const [anna] = players.values();
  expect(anna?.role).toMatchObject({ account: 'anna', name: expect.stringMatching(/^[\u4e00-\u9fa5]{2,6}$/) });
});
