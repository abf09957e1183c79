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
    '3.32': (player, { heroOnlyId, bQua }) => (bQua ? advance : levelUp)(player, heroOnlyId),
    '3.25': (player, { belongType }) => awaken(player, belongType),
    '3.129': (player, { cardonlyid }) => rebirth(player, cardonlyid),
    '3.187': (player, { cardonlyid }) => dismantle(player, cardonlyid),
  },
  owns: (person) => ({ cardAwake: awakeningsOf(person) }),

  veteran(player) {
    give(player, [
      [ADVANCE_STONE, 12_000],
      [AWAKENING_CRYSTAL, 1500],
    ]);
  },
};
