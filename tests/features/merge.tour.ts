import type { Hint } from '../../tools/tour/hints.ts';
import { openEvent } from '../../world/server/game/activity/index.ts';

export default {
  prepare({ zone }) {
    for (const id of [387, 388, 389, 390, 391, 392]) openEvent(zone, id);
  },
} satisfies Hint;
