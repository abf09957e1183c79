// The war's days and seasons. Nothing runs by itself: whoever asks for the war has it live through what has come due.

import { WarGp } from '#features/clan/battle/cmd/ClanBattleCmd';
import { onClock } from '#game/kyr/render/sysTools/calendar';
import { DAY, HOUR, lotsOf, MINUTE, type Zone } from '../../kit/index.ts';
import { KEEP_DAYS } from '../../mail/index.ts';
import { decide, declare, dropRecords, fight, postGuards, startCounter } from './contest.ts';
import { ambush, arrive } from './convoy/raids.ts';
import { paySeason } from './prizes.ts';
import { isRunByResidents, letResidentsBid, letResidentsFound } from './residents.ts';
import { type Appointment, cityRows, ROBOTS, SEASON, seasonEndAt, soldierOf, War } from './War.ts';

/** A guild's writs of a day: these, and one for every two points that its cities bring. */
const DAILY_WRITS = 20;
const COUNTER_CHANCE = 0.5;
/** So long after the combat a counter-attack can be started. */
const TIME_TO_STRIKE_BACK = HOUR;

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
  war.appoint(war.time + TIME_TO_STRIKE_BACK, 'giveUp');
}

function payDay(war: War, guild: number): void {
  const cities = war.citiesOf(guild);
  const camp = war.campOf(guild);
  const points = cities.reduce((sum, { id }) => sum + cityRows.row(id).cityDailyPoint, 0);
  camp.points += points;
  camp.writs += DAILY_WRITS + Math.floor(points / 2);
  const goods = lotsOf(
    cities.map(({ id, country }) => [cityRows.row(id).cityDailyRwd, country ? cityRows.row(id).counDailyRwd : []]),
  );
  if (!goods.length) return;
  for (const player of war.soldiersOf(guild)) {
    war.post(player, '城池每日奖励', `公会昨日守着${cities.length}座城池，这是各城送来的一份。`, goods);
  }
}

function endDay(war: War): void {
  for (const { id } of war.guilds) payDay(war, id);
  for (const { warDayEnds } of war.zone.game.features.having('warDayEnds')) warDayEnds(war);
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
  giveUp(war) {
    for (const city of war.cities) if (city.contest?.begins === 0) delete city.contest;
  },
  decide: (war, city) => decide(war, war.city(city)!),
  ambush,
  arrive,
  midnight: endDay,
};

/** A season that went by unseen is fought only if it still pays somebody: who took part in an earlier one, and has his mails. */
function beginSeason(war: War, now: number): void {
  const isAwaited = war.zone.players.some((player) => soldierOf(player).since);
  const from = isAwaited ? Math.max(war.state.end, now - KEEP_DAYS * DAY) : now;
  dropRecords(war, Number.POSITIVE_INFINITY);
  war.time = Math.max(war.zone.opened, onClock(seasonEndAt(war.zone, from), -SEASON));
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
