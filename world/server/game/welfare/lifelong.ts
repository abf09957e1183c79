import { LIFELONG_EVENT } from '#features/welfare/WelfareCmd';
import { Coin, countOf, type Feature } from '../kit/index.ts';

/** Its goals count all that a player has ever paid. */
export const lifelong: Feature = {
  events: { [LIFELONG_EVENT]: { progress: (player) => countOf(player, Coin.RECHARGED_YB) } },
};
