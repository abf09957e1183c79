/*
 * Runs a client and a world side by side and checks that both see the same game: the same closed
 * functions and the same item rows. `closed` reads both views from one running game and returns
 * them as a pair, client first, so a test can compare them directly.
 */
import { expect, test } from 'vitest';
import { reach } from '../world/server/game/campaign.ts';
import { isOpen, items } from '../world/server/game/kit/index.ts';
import { functions } from '../world/server/game/kit/opening.ts';
import { setLevel, setVip } from '../world/server/game/role.ts';
import { enterAsVeteran, enterGame, type Game } from './harness/index.ts';

/** The functions that are closed, as the client and as the world see it. */
function closed({ managers, player }: Game): number[][] {
  const ids = functions.all.map(({ funcID }) => funcID);
  return [ids.filter((id) => !managers.funcopenManager.sysAvailable(id)), ids.filter((id) => !isOpen(player!, id))];
}

test('the veteran stands in the city of an old zone with everything open, and keeps what he has', async () => {
  const game = await enterAsVeteran();
  await game.sees('老灯·不熄');
  expect(closed(game)).toEqual([[], []]);
  expect(game.client.MyLogicData.data!.openSrvDay).toBeGreaterThan(100);
  const { bag, world } = game;
  // The bag is taken before closing, so the second entry is compared with what the first game
  // really had.
  game.close();
  expect((await enterAsVeteran({ world })).bag).toEqual(bag);
});

test('client and world agree on what is open, all the way', async () => {
  const game = await enterGame();
  const counts = [];
  for (const [level, vip, stage] of [
    [1, 0, 0],
    [8, 0, 3],
    [50, 4, 40],
    [60, 5, 80],
  ] as const) {
    setLevel(game.player!, level);
    setVip(game.player!, vip);
    reach(game.player!, stage);
    await game.settle();
    const [client, world] = closed(game);
    expect(world, `at level ${level}`).toEqual(client);
    counts.push(world!.length);
  }
  // All four counts must differ. Otherwise two sides that never open anything would agree at each
  // level and pass.
  expect(new Set(counts).size).toBe(counts.length);
});

test('the world has the very rows that the client has', async () => {
  await enterGame();
  const { ItemTpl } = await import('#game/resource/pattern/ItemTpl');
  // The JSON round trip reduces the client's rows to plain data, without methods or undefined
  // fields.
  expect(items.all).toMatchObject(JSON.parse(JSON.stringify(ItemTpl.all)));
});
