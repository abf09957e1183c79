// The war's days and seasons. Nothing runs by itself: whoever asks for the war has it live through what has come due.

import { FLAGS } from '#gamePlay/proxys/renderImpl/sysImple/Managers/clan/battle/clan/countryRules';
import { WarGp } from '#gamePlay/proxys/renderImpl/sysImple/Managers/clan/battle/cmd/ClanBattleCmd';
import { CityType } from '#gamePlay/proxys/renderImpl/sysImple/Managers/clan/battle/tpl/CBCityTpl';
import { Post } from '#gamePlay/proxys/renderImpl/sysImple/Managers/clan/ClanCmd';
import { lotsOf, MINUTE, parameter, Resident, type Zone } from '../../kit/index.ts';
import { postOf } from '../guilds.ts';
import { serialOf } from '../rolls.ts';
import {
  claimsOf,
  decide,
  declare,
  dropRecords,
  fight,
  placeBid,
  postGuards,
  priceOfBid,
  startCounter,
} from './contest.ts';
import { ambush, arrive } from './convoy/raids.ts';
import { paySeason } from './prizes.ts';
import { type Appointment, type City, cityRows, ROBOTS, SEASON, seasonEndAt, War } from './War.ts';

/** A guild's writs of a day: these, and one for each point that its cities bring. */
const DAILY_WRITS = 100;
const COUNTRIES = ['面汤国', '夜话国', '瓦片国', '准点国', '灯火国', '微辣国', '渡口国', '杂货国', '饭堂国', '早睡国'];
const COUNTER_CHANCE = 0.5;

/** Residents want what brings points, and the roads that lead to it; they would rather not meet a stronger guild. */
function lureOf(guild: number, { id, owner }: City): number {
  const { cityDailyPoint, adjoinCity } = cityRows.row(id);
  const beyond = Math.max(...adjoinCity.map((near) => cityRows.row(near).cityDailyPoint));
  const daring = owner === ROBOTS ? 1 : serialOf(owner) > serialOf(guild) ? 0.5 : 0.05;
  return daring * (2 * cityDailyPoint + beyond) ** 3;
}

/** Residents who lead a guild bid on one city a day. The other declaration is left to the players among its officers. */
function letResidentsBid(war: War, guild: number): void {
  if (!(war.guild(guild).leader instanceof Resident) || claimsOf(war, guild).length >= parameter(WarGp.BIDS_A_DAY))
    return;
  const { writs } = war.campOf(guild);
  const open = war
    .reachOf(guild)
    .filter((city) => !city.contest && city.bid?.guild !== guild && priceOfBid(city) <= writs);
  if (!open.length) return;
  const city = war.chance('bid', guild).pick(open, (one) => lureOf(guild, one));
  placeBid(war, city, guild, priceOfBid(city));
}

/** Where a player is an officer, he is the one to found a country and to strike back. */
const isRunByResidents = (war: War, guild: number): boolean =>
  war.guild(guild).members.every((one) => one instanceof Resident || postOf(one) === Post.MASS);

function beginDay(war: War): void {
  const [opens, closes] = [war.hour(WarGp.DECLARE_HOUR), war.hour(WarGp.PREPARE_HOUR)];
  war.state.spent = {};
  for (const city of war.cities) {
    delete city.contest;
    postGuards(war, city);
  }
  for (const { id } of war.guilds) war.appoint(war.chance('hour', id).between(opens, closes - MINUTE), 'declare', id);
  war.appoint(closes, 'closeBids');
  war.appoint(war.hour(WarGp.TRUCE_HOUR), 'truce');
  war.appoint(war.zone.startOf(war.day + 1), 'midnight');
}

function beginTruce(war: War): void {
  for (const city of war.cities) decide(war, city);
  for (const city of war.cities) {
    const loser = city.contest?.attacker;
    if (!loser) continue;
    if (!war.reachOf(loser).includes(city)) delete city.contest;
    else if (isRunByResidents(war, loser) && war.chance('strikesBack', city.id).happens(COUNTER_CHANCE)) {
      war.appoint(war.time + 10 * MINUTE, 'counter', city.id);
    }
  }
}

function payDay(war: War, guild: number): void {
  const cities = war.citiesOf(guild);
  const camp = war.campOf(guild);
  const points = cities.reduce((sum, { id }) => sum + cityRows.row(id).cityDailyPoint, 0);
  camp.points += points;
  camp.writs += DAILY_WRITS + points;
  const goods = lotsOf(
    cities.map(({ id, country }) => [cityRows.row(id).cityDailyRwd, country ? cityRows.row(id).counDailyRwd : []]),
  );
  if (!goods.length) return;
  for (const player of war.soldiersOf(guild)) {
    war.post(player, '城池每日奖励', `公会昨日守着${cities.length}座城池，这是各城送来的一份。`, goods);
  }
}

function letResidentsFound(war: War, guild: number): void {
  const capital = war.citiesOf(guild).find(({ id }) => cityRows.row(id).type === CityType.CAPITAL);
  const name = COUNTRIES[serialOf(guild) - 1];
  if (capital && name && !war.capitalOf(guild) && isRunByResidents(war, guild)) {
    war.found(capital, serialOf(guild) % FLAGS, name);
  }
}

function endDay(war: War): void {
  for (const { id } of war.guilds) payDay(war, id);
  for (const { warDayEnds } of war.zone.game.features.all) warDayEnds?.(war);
  for (const { id } of war.guilds) letResidentsFound(war, id);
  dropRecords(war);
  if (war.time < war.state.end) beginDay(war);
  else paySeason(war);
}

const DOINGS: Record<Appointment['what'], (war: War, of: number) => void> = {
  declare: (war, guild) => war.guilds.some(({ id }) => id === guild) && letResidentsBid(war, guild),
  closeBids(war) {
    for (const city of war.cities) if (city.bid) declare(war, city);
  },
  fight: (war, city) => fight(war, war.city(city)!),
  truce: beginTruce,
  counter: (war, city) => war.city(city)!.contest?.begins === 0 && startCounter(war, war.city(city)!),
  decide: (war, city) => decide(war, war.city(city)!),
  ambush,
  arrive,
  midnight: endDay,
};

/** Seasons in which nobody looked in leave nothing behind, and aren't fought. */
function beginSeason(war: War, now: number): void {
  dropRecords(war, Number.POSITIVE_INFINITY);
  war.time = Math.max(war.zone.opened, seasonEndAt(war.zone, now) - SEASON);
  war.reset();
  beginDay(war);
}

/** What a guild held goes back to the garrisons when it disbands. */
function forgetDisbanded(war: War): void {
  const standing = new Set([ROBOTS, ...war.guilds.map(({ id }) => id)]);
  for (const city of war.cities) {
    if (city.bid && !standing.has(city.bid.guild)) delete city.bid;
    if (city.contest && !standing.has(city.contest.attacker)) delete city.contest;
    if (standing.has(city.owner)) continue;
    city.owner = ROBOTS;
    delete city.country;
    postGuards(war, city);
  }
}

/** The war of a zone as it stands now. The first look of a season takes time: not for logins. */
export function warOf(zone: Zone): War {
  const war = new War(zone);
  const { state, time: now } = war;
  forgetDisbanded(war);
  while ((state.agenda[0]?.time ?? now) <= now) {
    const next = state.agenda.shift();
    if (next) {
      war.time = next.time;
      DOINGS[next.what](war, next.of);
    } else beginSeason(war, now);
  }
  war.time = now;
  return war;
}
