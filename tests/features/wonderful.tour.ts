import type { Hint } from '../../tools/tour/hints.ts';
import { openEvent } from '../../world/server/game/activity/index.ts';

export default {
  prepare({ zone }) {
    for (const id of [308, 312, 319, 321, 323, 325, 328, 333, 364]) openEvent(zone, id);
  },
} satisfies Hint;
