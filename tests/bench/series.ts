/*
 * Opens the arena's panel first, so that only the tap on the first listed player and what follows
 * it count.
 */
import type { BenchRow } from './row.ts';
import { heroesWorkedOut } from './rowOfHeroes.ts';

export const rows: BenchRow[] = [
  heroesWorkedOut('for the six teams before a series', async (game) => {
    await game.open(game.managers.csArenaManager);
    return async () => {
      await game.row('listPlayer', 0).tap('btnCha');
      await game.sees('挑战准备');
    };
  }),
];
