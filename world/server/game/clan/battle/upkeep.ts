// Cities eat supplies each midnight. How well a guild is stocked tells in its fights.
import { milestonesAbove, UpkeepKind, upkeepOf, upkeepStates } from '#features/clan/battle/clan/upkeepRules';
import { cityRows, type War } from './War.ts';

export const dueOf = (war: War, guild: number): number =>
  upkeepOf(war.citiesOf(guild).map(({ id }) => cityRows.row(id))).total;

/** The state that its stock would leave it in tonight, and what it has beyond that. Nothing without a city. */
export function upkeepBuffs(war: War, guild: number): number[] {
  const due = dueOf(war, guild);
  const { supplies } = war.campOf(guild);
  if (!due) return [];
  const state = upkeepStates()
    .filter(({ rate }) => supplies * 10_000 >= due * rate)
    .slice(0, 1);
  const earned = milestonesAbove(due).filter(
    ({ buffType, totalGoods }) => buffType === UpkeepKind.MILESTONE && supplies >= totalGoods,
  );
  return [...state, ...earned].map(({ buffId }) => buffId);
}

export function payUpkeep(war: War, guild: number): void {
  const camp = war.campOf(guild);
  camp.supplies = Math.max(0, camp.supplies - dueOf(war, guild));
}
