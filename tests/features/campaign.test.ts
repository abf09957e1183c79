import { expect, test } from 'vitest';
import type { Game } from '../harness/Game.ts';
import { enterGame } from '../harness/index.ts';

async function hunt(game: Game): Promise<Game> {
  const hud = game.managers.combatInfoManager!;
  game.managers.actEntranceManager!.hideByCmder(game.managers.funEntranceManager!, true);
  hud.openMe();
  hud.autoHunting = true;
  (await import('#gamePlay/proxys/renderImpl/sysImple/Managers/map/MapSwitchTool')).MapSwitchTool.handleMapChange();
  await game.sees('挂机宝箱');
  return game;
}

async function challenge(game: Game): Promise<void> {
  await game.tap('btnChlg');
  await game.tap('btnSave');
  await game.until(() => game.managers.stageField!.curRound > 0, 'the first round');
}

test('a new player beats the first boss, and hunts one stage further', async () => {
  const game = await hunt(await enterGame());
  await game.sees('1-1 出城第一步');
  await challenge(game);
  await game.until(() => game.sentOf('7.12').length > 0, 'the end of the battle');
  await game.settle();
  expect(game.managers.combatInfoManager!.stageID).toBe(2);
});
