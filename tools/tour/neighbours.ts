import type { GameServer } from '../../world/server/game/index.ts';

/** As long as the game lets anybody be called, in letters and in signs: the number of his neighbour follows. */
const LONG_NAMES = ['WinterMoonlightDragonKnight', '提着半盏灯守夜的人'];
/** One of so many neighbours has such a name. */
const LONG_NAMED = 6;

/** Windows have to hold every name, and the world makes only short ones. The veteran sees the most of them. */
export function renameNeighbours(game: GameServer): void {
  for (const [i, one] of game.zone(1).residents.entries()) {
    if (i % LONG_NAMED === 1) Object.assign(one, { name: LONG_NAMES[Math.floor(i / LONG_NAMED) % 2]! + i });
  }
}
