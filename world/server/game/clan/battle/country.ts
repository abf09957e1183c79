// A guild's country, and its titles.

import { COUNTRY_NAME_LENGTH, FLAGS } from '#features/clan/battle/clan/countryRules';
import { freeSeats, huntBonusOf, isGranted, seatOf, titlesOf } from '#features/clan/battle/clan/titleRules';
import { CBOptType, ClanBattleCmd, WarCode } from '#features/clan/battle/cmd/ClanBattleCmd';
import { mayCarryCountry, Stage } from '#features/clan/battle/warRules';
import type { stTwoVal } from '#game/kyr/netconnection/command';
import { isBanned } from '../../../banned.ts';
import { need, type Player, Resident } from '../../kit/index.ts';
import { type Guild, guildOf, tellNews } from '../guilds.ts';
import { warOf } from './days.ts';
import { done, needCity, needOfficer, type Soldier, type WarQueries } from './orders.ts';
import { cityRows, soldierOf, type War } from './War.ts';

/**
 * Refusals that concern the name alone; the other checks of ET_BUILD answer with a `WarCode`.
 */
const NameCode = { UNFIT: 20, TAKEN: 21 };
/** It goes into logs, so it has no sign that could be markup. */
const NAME = new RegExp(`^[\\p{L}\\p{N}]{1,${COUNTRY_NAME_LENGTH}}$`, 'u');

/** Each member with his title; nobody without a country. A resident who leads seats his deputies first, and then by zeal. */
export function titlesIn(war: War, guild: Guild): stTwoVal[] {
  const capital = war.capitalOf(guild.id);
  if (!capital) return [];
  const all = titlesOf(cityRows.row(capital.id).type);
  // The leader holds the title that has one seat, and a member without a seat the one that has
  // none. So the titles of a capital's city type must include one of each, or the `!` here fails
  // at run time.
  const withSeats = (count: number) => all.find(({ titleNum }) => titleNum === count)!.titleType;
  const { leader, members, viceLeaders, residents } = guild;
  // Maps a member's id to his title type. These are the seats that a player as leader has granted;
  // for a resident as leader the map is built anew at each call and the stored one is ignored.
  let seated = capital.country!.titles ?? {};
  if (leader instanceof Resident) {
    // One entry for each seat, in the order of the titles: two seats of title A and three of title
    // B become A, A, B, B, B.
    const seats = all.filter(isGranted).flatMap(({ titleType, titleNum }) => Array<number>(titleNum).fill(titleType));
    // The set keeps the first place of an id, so a deputy who is also listed among the residents
    // gets a single seat, and gets it as a deputy.
    const favourites = new Set([...viceLeaders, ...residents].map(({ id }) => id).filter((id) => id !== leader.id));
    seated = Object.fromEntries([...favourites].slice(0, seats.length).map((id, i) => [id, seats[i]!]));
  }
  // whoever got his seat first keeps the first
  const order = Object.keys(seated);
  // Members without a seat have index -1 and come before all who are seated. The sort is stable,
  // so among themselves they stay in the guild's order, and `toSorted` leaves `guild.members`
  // untouched.
  return members
    .toSorted((a, b) => order.indexOf(String(a.id)) - order.indexOf(String(b.id)))
    .map(({ id }) => ({ key: id, val: id === leader.id ? withSeats(1) : (seated[id] ?? withSeats(0)) }));
}

/** Those of the player's guild, once he takes part in the war. */
function titlesFor(player: Player): { clanId: number; members: stTwoVal[] }[] {
  // The check of `since` comes before `warOf`, so that somebody who has not taken part doesn't set
  // the war catching up. The result has one entry or none.
  const guild = soldierOf(player).since ? guildOf(player) : undefined;
  return guild ? [{ clanId: guild.id, members: titlesIn(warOf(player.zone), guild) }] : [];
}

/** What his title in the country adds to the idle hunt. */
export const countryHuntBonus = (player: Player, kind: number): number =>
  titlesFor(player).reduce((sum, { members }) => sum + huntBonusOf(members, player.id, kind), 0);

export const tellTitles = (player: Player): void =>
  tellNews(player, ClanBattleCmd.RET_ALL_COUNTRY_TITLES, { fenghao: titlesFor(player) });

/**
 * He gets his answer first. Then everybody present gets the whole list, because a new country
 * gives each member a title and not just the officer who founded it.
 */
function announceTitles(soldier: Soldier): void {
  done(soldier);
  for (const member of soldier.guild.present) tellTitles(member);
}

/**
 * The checks of both orders come before the first change, so a refusal leaves the war as it was.
 */
export const countryQueries: WarQueries = {
  [CBOptType.ET_BUILD](soldier, { countryinfo }) {
    const { war, guild } = soldier;
    const { cityId, cityFlag, cityName } = need(countryinfo, WarCode.ERR_DATA);
    const city = needCity(soldier, cityId);
    // The trimmed name is the one that is checked, compared and stored, so spaces around it can't
    // make a taken name look new.
    const name = cityName.trim();
    // Holds the names of all countries in this war. It serves twice: against duplicates, and to
    // tell `mayCarryCountry` whether there is a country already.
    const others = war.cities.flatMap(({ country }) => country?.name ?? []);
    needOfficer(soldier);
    need(war.stage !== Stage.COMBAT, WarCode.ERR_SEC);
    need(!war.capitalOf(guild.id), WarCode.REPEAT_QUERY);
    need(city.owner === guild.id && mayCarryCountry(cityRows.row(cityId), others.length > 0), WarCode.TAR_CITY_ERR);
    need(cityFlag >= 0 && cityFlag < FLAGS, WarCode.ERR_DATA);
    // The pattern covers the whole name, so a space inside it is refused too, and so is an empty
    // name. With the `u` flag the length counts code points, not UTF-16 units.
    need(NAME.test(name) && !isBanned(name), NameCode.UNFIT);
    need(!others.includes(name), NameCode.TAKEN);
    war.found(city, cityFlag, name);
    announceTitles(soldier);
  },

  [CBOptType.ET_FENGHAO](soldier, { parm1: type, parm2: member }) {
    const { war, guild, player } = soldier;
    need(guild.leader.id === player.id, WarCode.POWER);
    const capital = need(war.capitalOf(guild.id), WarCode.NO_CITY);
    const offered = titlesOf(cityRows.row(capital.id).type).filter(isGranted);
    const title = need(
      offered.find(({ titleType }) => titleType === type),
      WarCode.ERR_DATA,
    );
    // Lists present members alone, with the title that each holds now, so an id from outside the
    // guild isn't found in it.
    const held = titlesIn(war, guild);
    need(
      held.some(({ key }) => key === member),
      WarCode.TAR_NOT_MEMBER,
    );
    need(!seatOf(held, member), WarCode.REPEAT_QUERY);
    need(freeSeats(held, title), WarCode.QUERY_MAX);
    // who has left the guild has given up his seat
    const seats = held.filter(({ val }) => offered.some(({ titleType }) => titleType === val));
    // Written anew from the seats still held and the new one. If types 2 and 3 are offered and 0
    // is not, 7 holding 2 and 9 holding 0, a grant of 3 to 9 stores 7 with 2 and 9 with 3.
    capital.country!.titles = Object.fromEntries([...seats.map(({ key, val }) => [key, val]), [member, type]]);
    announceTitles(soldier);
  },
};
