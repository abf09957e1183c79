// The rules of the guild war that the client and the world share. Times are the server's seconds.
import { dayOf, startOf } from '#game/kyr/render/sysTools/calendar';
import { DAY, HOUR } from '#game/kyr/render/sysTools/durations';
import { WarGp } from './cmd/ClanBattleCmd.ts';
import { type CBCityTpl, CityType } from './tpl/CBCityTpl.ts';

export const Stage = { TRUCE: 1, DECLARE: 2, PREPARE: 3, COMBAT: 4 } as const;
export type Stage = (typeof Stage)[keyof typeof Stage];

/** Gives a global parameter. */
type Parameter = (id: number) => number;

/** The stages of a day, each with the hour at which it ends. */
const SCHEDULE = [
  [Stage.TRUCE, WarGp.DECLARE_HOUR],
  [Stage.DECLARE, WarGp.PREPARE_HOUR],
  [Stage.PREPARE, WarGp.COMBAT_HOUR],
  [Stage.COMBAT, WarGp.TRUCE_HOUR],
] as const;

/** When an hour begins on the day of a moment. */
export const hourOn = (time: number, hour: number): number => startOf(dayOf(time), hour * HOUR);

export function stageAt(time: number, parameter: Parameter): { stage: Stage; end: number } {
  for (const [stage, lastHour] of SCHEDULE) {
    const end = hourOn(time, parameter(lastHour));
    if (time < end) return { stage, end };
  }
  return { stage: Stage.TRUCE, end: hourOn(time, 24 + parameter(WarGp.DECLARE_HOUR)) };
}

/** Whether convoys may set out, and whether they may still be raided. */
export function convoyAt(time: number, parameter: Parameter): { isTransport: boolean; isRaid: boolean } {
  const passed = time - hourOn(time, parameter(WarGp.CONVOY_HOUR));
  const isWithin = (length: number) => passed >= 0 && passed <= parameter(length);
  return { isTransport: isWithin(WarGp.CONVOY_SECONDS), isRaid: isWithin(WarGp.RAID_SECONDS) };
}

/** Only who has been in his guild for a day takes part, and only a guild that is as old. */
export const mayTakePart = (joined: number, founded: number, now: number): boolean =>
  now - Math.max(joined, founded) >= DAY;

/** The cities that a guild can reach from those that it holds, which may be among them. */
export function adjoining(held: readonly CBCityTpl[], all: readonly CBCityTpl[]): Set<number> {
  if (held.length) return new Set(held.flatMap(({ adjoinCity }) => adjoinCity));
  return new Set(all.filter(({ type }) => type === CityType.ENTRY).map(({ id }) => id));
}

/** What the next bid costs, after the standing one if there is any. */
export function bidPrice({ declareWarStart, biddingCost, declareWarTotal }: CBCityTpl, standing?: number): number {
  return standing === undefined ? declareWarStart[1]! : Math.min(declareWarTotal[1]!, standing + biddingCost[1]!);
}

export const mayCarryCountry = ({ type }: CBCityTpl, anotherCountryExists: boolean): boolean =>
  type === CityType.CAPITAL || (type === CityType.GREAT && anotherCountryExists);
