import type { stTwoVal } from '#game/kyr/netconnection/command';

export const ESCORT_SIZE = 6;
export const STATIONS = 3;
/** The health of an unhurt hero in an escort. */
export const FULL_HEALTH = 10_000;

/** Whose raids a list of records holds. */
export const RaidSide = { MINE: 0, ON_ME: 1 } as const;

export const sumOf = (prizes: readonly Pick<stTwoVal, 'val'>[]): number =>
  prizes.reduce((sum, { val }) => sum + val, 0);

/** What a raid takes of the supplies on a convoy. */
export const lootOf = (supplies: number): number => Math.floor(supplies / 2);
