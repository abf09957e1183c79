// Who meets whom in the idle fight, and when each thing happens.
import type { SkillBaseTpl } from '#game/resource/pattern/SkillBaseTpl';

export const PLACES = Array.from({ length: 9 }, (_, place) => place);
const LANES = 3;
/** How long a hero takes to his monster, and again to come back, in ms. */
export const DASH = 300;

export const anyOf = <T>(list: readonly T[]): T | undefined => list[Math.floor(Math.random() * list.length)];

export function shuffled<T>(list: readonly T[]): T[] {
  const left = [...list];
  return list.map(() => left.splice(Math.floor(Math.random() * left.length), 1)[0]!);
}

/** Monsters only come down the lanes in which a hero walks. */
export const attackPlaces = (heroPlaces: readonly number[]): number[] =>
  PLACES.filter((place) => heroPlaces.some((hero) => hero % LANES === place % LANES));

type StrikeLook = Pick<
  SkillBaseTpl,
  | 'isRange'
  | 'flyEff'
  | 'flyEffDelay'
  | 'flyT'
  | 'explodeEff'
  | 'explodeDelay'
  | 'retDelay'
  | 'dmgDelay'
  | 'infectionHit'
  | 'finishOffT'
>;

/** The moments of a strike, in ms from its beginning. What it doesn't have is left out. */
interface StrikePlan {
  dash?: number;
  cast: number;
  back?: number;
  fly?: number;
  explode?: number;
  hit: number;
  end: number;
}

const isSet = (effects: string) => effects !== '' && effects !== '0';

/** `casting` and `dying` are how long those motions take. */
export function planStrike(look: StrikeLook, casting: number, dying: number): StrikePlan {
  const falling = dying + (look.dmgDelay.at(-1) ?? 0);
  if (!look.isRange) {
    const back = DASH + casting;
    const hit = back + look.retDelay;
    return { dash: 0, cast: DASH, back, hit, end: Math.max(hit + falling, back + DASH) + look.finishOffT };
  }
  const flies = isSet(look.flyEff);
  const explodes = isSet(look.explodeEff);
  const loosed = casting + (flies ? look.flyEffDelay : 0);
  const flight = flies ? look.flyT : 0;
  const span = (explodes ? look.explodeDelay : flight) + falling;
  return {
    cast: 0,
    fly: flies ? loosed : undefined,
    explode: explodes ? loosed + look.explodeDelay : undefined,
    hit: loosed + look.retDelay,
    end: loosed + span * (look.infectionHit ? 2 : 1) + look.finishOffT,
  };
}
