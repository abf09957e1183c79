import type { Game } from '../harness/Game.ts';

// The steps that the endless trial and the camp trial have in common.

export async function toTheTrials(game: Game): Promise<void> {
  await game.tap('btnTrain');
  await game.row('listSys', 2).tap();
  // the frame is loaded first, and then its page
  await game.settle();
}

export async function chooseBuff(game: Game, slot = 0): Promise<void> {
  await game.sees('秒后自动选择');
  await game.row('listBuff', slot).tap('btnChoose');
}

export const fieldOf = (game: Game) => game.managers.combatChlgManager.curField;

export async function battleRuns(game: Game): Promise<void> {
  await game.until(() => (fieldOf(game)?.curRound ?? 0) > 0, 'a battle');
}

export async function skipWaves(game: Game, count: number): Promise<void> {
  for (let i = 0; i < count; i++) {
    await game.until(() => fieldOf(game)?.combating === true, 'a wave');
    fieldOf(game)!.checkFinishChlg();
    await game.settle();
  }
}

export async function giveUp(game: Game): Promise<void> {
  await battleRuns(game);
  await game.tap('btnExit');
  await game.tap('确 定');
}
