/*
 * Gives a tour the same book of heroes from client and server, keyed by hero id; a missing grade
 * counts as 0, so that both sides compare equal.
 */
import type { HeroRecord } from '#features/card/strength/Hero';
import type { Hint } from '../../tools/tour/hints.ts';
import { heroesOf } from '../../world/server/game/card/index.ts';

const entriesOf = (heroes: readonly HeroRecord[]) =>
  Object.fromEntries(heroes.map(({ cardonlyid, cardid, lev, insqua = 0 }) => [cardonlyid, { cardid, lev, insqua }]));

export default {
  books: {
    heroes: {
      client: ({ managers }) => entriesOf(managers.cardBagManager.Cards.map(({ Data }) => Data)),
      server: (player) => entriesOf(heroesOf(player)),
    },
  },
} satisfies Hint;
