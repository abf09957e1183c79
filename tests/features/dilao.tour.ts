/*
 * Lists the taps that lead to two windows of the dungeon.
 */
import type { Hint } from '../../tools/tour/hints.ts';

const DUNGEON = ['btnAutoHuting', 'btnDilao'];

export default {
  ways: {
    dilao3: [...DUNGEON, 'listPet#4', 'btnCha'],
    dilao4: [...DUNGEON, 'btnRevolt'],
  },
} satisfies Hint;
