// The calendars of festivals.
import { during, type EventRules } from './activity/index.ts';
import { type Feature, FunID, kept } from './kit/index.ts';

/** Each day counts only for who is there on it, and sells its own pack. */
function signIn(event: number): EventRules {
  /** A bit for each day, from 1. */
  const signedOf = kept(`goddess.${event}`, () => ({ days: 0 }), during(event));
  return {
    // whoever is told how it stands is there
    progress(player, _row, { nDay }) {
      const signed = signedOf(player);
      signed.days |= 1 << (nDay + 1);
      return signed.days;
    },
    mayClaim: (player, { key1 }) => Boolean(signedOf(player).days & (1 << key1)),
    offers: (_player, { key1 }, { nDay }) => key1 === nDay + 1,
  };
}

const SIGN_INS = [FunID.SPRING_OUT, FunID.SIGN_1, FunID.FESTIVAL_SIGN, FunID.LANTERN_FESTIVAL_SIGN];

export const goddess: Feature = {
  events: {
    [FunID.GODDESS]: { offers: (_player, { key1 }, { nDay }) => key1 <= nDay + 1 },
    ...Object.fromEntries(SIGN_INS.map((event) => [event, signIn(event)])),
  },
};
