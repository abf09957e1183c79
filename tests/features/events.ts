import { openEvent } from '../../world/server/game/activity/index.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran } from '../harness/index.ts';

// What the tests of events that are fought have in common.

export const Item = { HAMMER: 320017, WRIT: 320150, CRYSTAL: 701058 };

/** Some events begin as he comes in, and he has a little for each. */
export const veteranDuring = (...events: number[]) =>
  enterAsVeteran({
    items: { [Item.WRIT]: 12, [Item.HAMMER]: 25, [Item.CRYSTAL]: 0 },
    before(player) {
      for (const id of events) openEvent(player.zone, id);
    },
  });

/** Saves the line-up, skips the battle that follows, and leaves its result. */
export async function fight(game: Game, field: { combating: boolean; checkFinishChlg(): void }): Promise<void> {
  await game.tap('btnSave');
  await game.until(() => field.combating, 'the battle');
  field.checkFinishChlg();
  await game.pass(2000);
  await game.press('Escape');
  await game.settle();
}
