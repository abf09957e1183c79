import { isCampWish } from '#features/summon/SummonType';
import type { Feature } from './Feature.ts';
import { did } from './kit/index.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    /** At the bronze crow, for any camp. */
    wished: Plain;
  }
}

/** The contests are rows of events. One of them counts several kinds of draws as one. */
export const fateRace: Feature = {
  deeds: {
    summoned(player, { of = 0, count }) {
      if (isCampWish(of)) did(player, 'wished', { count });
    },
  },
};
