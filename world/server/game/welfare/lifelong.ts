import { Coin, countOf, type Feature, FunID } from '../kit/index.ts';

/** Its goals count all that a player has ever paid. */
export const lifelong: Feature = {
  events: { [FunID.LIFELONG_RECHARGE]: { progress: (player) => countOf(player, Coin.RECHARGED_YB) } },
};
