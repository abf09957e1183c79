// What residents decide for the guilds that they lead.

import { FLAGS } from '#features/clan/battle/clan/countryRules';
import { WarGp } from '#features/clan/battle/cmd/ClanBattleCmd';
import { CityType } from '#features/clan/battle/tpl/CBCityTpl';
import { Post } from '#features/clan/ClanCmd';
import { parameter, Resident } from '../../kit/index.ts';
import { postOf } from '../guilds.ts';
import { serialOf } from '../rolls.ts';
import { claimsOf, placeBid, priceOfBid } from './contest.ts';
import { type City, cityRows, ROBOTS, type War } from './War.ts';

/** Those of the old guilds, in their order. */
const COUNTRIES = '面汤国 夜话国 瓦片国 准点国 灯火国 微辣国 渡口国 杂货国 饭堂国 早睡国'.split(' ');
/** How much more a city is wanted that is one road nearer to the guild's aim. */
const PULL = 200;

/** How many roads lie between a city and each of the others. */
function distancesFrom(city: number): Map<number, number> {
  const distances = new Map([[city, 0]]);
  for (const [id, distance] of distances) {
    for (const next of cityRows.row(id).adjoinCity) if (!distances.has(next)) distances.set(next, distance + 1);
  }
  return distances;
}

/**
 * Each of the keenest guilds marches on a capital of its own. From then on, like the others, it wants what brings points.
 * All would rather not meet a keener guild.
 */
function lureFor(war: War, guild: number): (city: City) => number {
  const aim = cityRows.all.filter(({ type }) => type === CityType.CAPITAL)[serialOf(guild) - 1]?.id;
  const distances = aim && war.city(aim)!.owner !== guild ? distancesFrom(aim) : undefined;
  return ({ id, owner }) => {
    const { cityDailyPoint, type } = cityRows.row(id);
    if (distances) return PULL ** -distances.get(id)!;
    const daring = owner === ROBOTS ? 1 : serialOf(owner) > serialOf(guild) ? 0.5 : 0.05;
    return daring * (type === CityType.CAPITAL ? 1 : cityDailyPoint ** 2);
  };
}

/** They bid on one city a day. The other declaration is left to the players among the guild's officers. */
export function letResidentsBid(war: War, guild: number): void {
  const hasBidLeft = claimsOf(war, guild).length < parameter(WarGp.BIDS_A_DAY);
  if (!hasBidLeft || !(war.guild(guild).leader instanceof Resident)) return;
  const { writs } = war.campOf(guild);
  const open = war
    .reachOf(guild)
    .filter((city) => !city.contest && city.bid?.guild !== guild && priceOfBid(city) <= writs);
  if (!open.length) return;
  const city = war.chance('bid', guild).pick(open, lureFor(war, guild));
  placeBid(war, city, guild, priceOfBid(city));
}

/** Where a player is an officer, he is the one to found a country and to strike back. */
export const isRunByResidents = (war: War, guild: number): boolean =>
  war.guild(guild).members.every((one) => one instanceof Resident || postOf(one) === Post.MASS);

export function letResidentsFound(war: War, guild: number): void {
  const capital = war.citiesOf(guild).find(({ id }) => cityRows.row(id).type === CityType.CAPITAL);
  const name = COUNTRIES[serialOf(guild) - 1];
  if (capital && name && !war.capitalOf(guild) && isRunByResidents(war, guild)) {
    war.found(capital, serialOf(guild) % FLAGS, name);
  }
}
