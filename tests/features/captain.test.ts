import { expect, test } from 'vitest';
import { type DeedName, did } from '../../world/server/game/kit/index.ts';
import { veteranDuring } from './events.ts';

test('the captain joins when all tasks are claimed, and his event is gone then', async () => {
  const game = await veteranDuring(316);
  const captain = game.managers.captainManager!;
  await game.open(captain);
  const deeds: DeedName[] = ['summoned', 'foughtQuickly', 'finishedOrder', 'foughtInArena', 'finishedTask'];
  for (const deed of deeds) did(game.player!, deed as 'summoned', { count: 30 });
  await game.nextDay();
  await game.nextDay();
  await game.open(captain);
  await game.tap('btnRwd');
  expect(game.read('labCount')).toBe('0');
  await game.row('listTask', 0).tap('getRwd');
  await game.obtained();
  expect(game.read('labCount')).toBe('6');
  await game.tap('btnRwd');
  expect([captain.open, captain.isOpen]).toEqual([false, false]);
  await game.loseLine();
  expect(captain.open).toBe(false);
});
