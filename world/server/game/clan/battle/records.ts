// The war as messages have it.
import type {
  Partly,
  pbClanWarSyancHeroBags,
  pbReturnClanWarMainUI,
  pbReturnClanWarRecordDetail,
  pbReturnClanWarTheCityDetail,
  pbSyancCityBattleTeams,
  stClanWarCity,
  stClanWarClanEvents,
  stClanWarCountry,
  stClanWarSingleTeamDetail,
} from '#game/kyr/netconnection/command';
import { heroesOf } from '../../card/index.ts';
import { asFullData } from '../../format/index.ts';
import type { Player } from '../../kit/index.ts';
import { briefingsOf } from '../../video/records.ts';
import { recordOf } from './contest.ts';
import { dutiesIn, teamOfTroop } from './troops.ts';
import { type City, heroKey, ROBOTS, type Troop, type War, type WarEvent, type WarRecord } from './War.ts';

/**
 * A city without a country gives undefined, not an empty message.
 */
export const asCountry = ({ id, owner, country }: City): stClanWarCountry | undefined =>
  country && { cityId: id, cityFlag: country.flag, clanId: owner, cityName: country.name };

/** As a guild sees it: the marks of others stay theirs. */
export function asCity(war: War, city: City, guild: number): Partly<stClanWarCity> {
  const { id, owner, guards, marks, bid, contest } = city;
  // Without a contest, or before it has a record, both wins are undefined, and the default in side
  // turns them into 0.
  const { leftWins, rightWins } = recordOf(war, contest?.record) ?? {};
  // Each side carries its own wins as the number of teams it has defeated: leftWins 2 and
  // rightWins 1 give the attacker 2 and the owner 1.
  const side = (clanId: number, troops: readonly Troop[], defeatTeamNum = 0) => ({
    clanId,
    clanName: war.nameOf(clanId, city),
    teamNum: troops.length,
    defeatTeamNum,
  });
  // One pair serves two fields. A timed attack shows it until it begins, and at the very second of
  // begins the list is already empty. A counter-attack shows it for as long as the contest stands.
  const when = contest ? [{ key: contest.attacker, val: contest.begins }] : [];
  return {
    nId: id,
    country: asCountry(city),
    nMarkId: marks[guild] ? [{ key: guild, val: marks[guild] }] : [],
    nAttacksec: contest?.isTimed && war.time < contest.begins ? when : [],
    nRattacksec: contest?.isCounter ? when : [],
    biddinglog: bid && { key: bid.guild, val: bid.writs },
    biddingclanName: bid && war.nameOf(bid.guild, city),
    left: contest && side(contest.attacker, contest.troops, leftWins),
    right: side(owner, guards, rightWins),
  };
}

/** All of the map's message but its cities. */
export function asStanding(war: War, player: Player, guild: number): Partly<pbReturnClanWarMainUI> {
  // The figures are those of the guild, except for the kills, which are the player's own and 0 if
  // he has none.
  const { writs, points, activity } = war.campOf(guild);
  return {
    nTheseasonsec: war.state.end,
    nOccpuyCities: war.citiesOf(guild).length,
    buffs: war.buffsOf(guild),
    myKillNum: war.state.kills[player.id] ?? 0,
    myClanBidRes: writs,
    myClanRes: points,
    myClanTaskVal: activity,
  };
}

export function asTroop(war: War, troop: Troop): Partly<stClanWarSingleTeamDetail> {
  // This has to come first: the owner of a garrison's troop is a robot's row and not a person, and
  // teamOfTroop takes for granted that the person is found.
  if (troop.guild === ROBOTS) return { onlyId: troop.owner, robot: true };
  // The team is built anew from the troop's line-up, or from the person's own team if it has none.
  // A resident is taken at his level on the war's day.
  const team = teamOfTroop(war, troop);
  return { team: asFullData(team), szName: team.person.name, onlyId: troop.owner };
}

export function asTeams(war: War, city: City): Partly<pbSyancCityBattleTeams> {
  const { id, owner, guards, contest } = city;
  // Without a contest the left side's fields are undefined, while the right side is always there,
  // with an empty list if nobody guards the city.
  return {
    cityId: id,
    lefts: contest?.troops.map((troop) => asTroop(war, troop)),
    rights: guards.map((troop) => asTroop(war, troop)),
    leftClanId: contest?.attacker,
    rightClanId: owner,
    leftClanName: contest && war.nameOf(contest.attacker, city),
    rightClanName: war.nameOf(owner, city),
  };
}

/** The latest first. */
export const asEvents = (war: War, concerns: (event: WarEvent) => boolean): stClanWarClanEvents[] =>
  war.state.events
    .filter(concerns)
    .map(({ time, city, text, record }) => ({
      doTime: time,
      cityId: city,
      tmpId: recordOf(war, record)?.id ?? 0,
      eventDetial: text,
    }))
    .reverse();

export function asCityDetail(war: War, { id }: City): Partly<pbReturnClanWarTheCityDetail> {
  // The records stay in the order in which the war keeps them, whereas asEvents turns its list
  // round. An event points to its record by the same tmpId, or has 0 if there is none.
  const records = war.state.records
    .filter(({ city }) => city === id)
    .map(({ id: tmpId, time, leftName, rightName, isTaken }) => ({
      doTime: time,
      cityId: id,
      tmpId,
      leftClanName: leftName,
      rightClanName: rightName,
      defenseSucc: !isTaken,
    }));
  return { cityid: id, records, events: asEvents(war, ({ city }) => city === id) };
}

/**
 * A fight's winside tells whether the right side won. False gives 1 to the left and 0 to the
 * right, true the reverse, so one side has the point in each fight.
 */
export const asRecord = ({ zone }: War, record: WarRecord): Partly<pbReturnClanWarRecordDetail> => ({
  leftClanName: record.leftName,
  rightClanName: record.rightName,
  leftWin: record.leftWins,
  rightWin: record.rightWins,
  records: briefingsOf(zone, record.fights).map((briefing) => ({
    briefing,
    leftVal: Number(!briefing.winside),
    rightVal: Number(briefing.winside),
  })),
});

export function asHeroes(war: War, player: Player): Partly<pbClanWarSyancHeroBags> {
  // This gathers the locked heroes of all troops once, so it stays outside the map and isn't done
  // again for each hero. The key needs the player's id, as heroes of different owners may share
  // theirs.
  const dutyOf = dutiesIn(war);
  return { cards: heroesOf(player).map((info) => ({ info, ...dutyOf(heroKey(player.id, info.cardonlyid)) })) };
}
