import { CardCmd } from '#features/card/CardCmd';
import { Coin, type Feature, give } from '../kit/index.ts';
import { awaken, awakeningsOf, tellAwakenings } from './awakening.ts';
import { advance, levelUp } from './levels.ts';
import { dismantle, rebirth, renewRebirths } from './returns.ts';

export { type Returns, tellReturns, useRebirth } from './returns.ts';

const ADVANCE_STONE = 300001;
const AWAKENING_CRYSTAL = 300004;

/** Raising one hero: its level and grade, the awakening of its kind, and getting back what it has cost. */
export const cardMain: Feature = {
  after: ['role', 'card'],
  // enough for a new player's first levels
  begin: (player) => void give(player, [Coin.CARD_EXP, 5000]),
  enter(player) {
    renewRebirths(player);
    tellAwakenings(player);
  },
  newDay: renewRebirths,

  requests: {
    [CardCmd.REQ_UPGRADE]: (player, { heroOnlyId, bQua }) => (bQua ? advance : levelUp)(player, heroOnlyId),
    [CardCmd.REQ_CARD_AWAKE]: (player, { belongType }) => awaken(player, belongType),
    [CardCmd.REQ_CARD_REBORN]: (player, { cardonlyid }) => rebirth(player, cardonlyid),
    [CardCmd.REQ_CARD_RESOLVE]: (player, { cardonlyid }) => dismantle(player, cardonlyid),
  },
  owns: (person) => ({ cardAwake: awakeningsOf(person) }),

  veteran(player) {
    give(player, [
      [ADVANCE_STONE, 12_000],
      [AWAKENING_CRYSTAL, 1500],
    ]);
  },
};
