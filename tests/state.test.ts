import { expect, test } from 'vitest';
import { enterGame } from './harness/index.ts';

test('first', async () => {
  const game = await enterGame();
  const { MyLogicData } = await import('#gamePlay/proxys/renderImpl/MyLogicData');
  await game.pass(500);
  const data = MyLogicData.data!;
  console.log(data.wealth, data.bag.items.size, data.vipTpl?.level, data.mainRole.level, game.complaints);
  expect(1).toBe(1);
});
