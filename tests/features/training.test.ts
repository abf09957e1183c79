/*
 * Checks on a slowed network that the hub of modes gives way only to the mode wished for last, and
 * to none once the player has gone home.
 */
import { expect, test } from 'vitest';
import { enterAsVeteran } from '../harness/index.ts';

test('on a slow line the hub stays until the mode can be shown, and the last wish counts', async () => {
  const game = await enterAsVeteran();
  const { trainingManager: hub, gemInsManager, eleInsManager } = game.managers;
  await game.open(hub);
  // Each load takes 700 ms, so after 300 ms the first mode can't be there yet and the second wish
  // overtakes it.
  game.world.network.asked = () => 700;
  game.row('listSys', 4).tap();
  await game.pass(300);
  expect(hub.isOpen).toBe(true);
  game.row('listSys', 5).tap();
  await game.until(() => !hub.isOpen, 'the way out of the hub');
  await game.pass(200);
  expect([eleInsManager!.isOpen, gemInsManager!.isOpen]).toEqual([true, false]);

  await game.press('Escape');
  await game.until(() => hub.isOpen, 'the hub');
  game.row('listSys', 7).tap();
  game.tap('btnHome');
  await game.pass(3000);
  expect(game.client.UIStage.getInstance().nonFixedOpened()).toBe(false);
});
