// What a player asks of the war's cities, and what he orders there.

import { CBOptType, ClanBattleCmd, WarCode, WarGp } from '#features/clan/battle/cmd/ClanBattleCmd';
import { mayTakePart, Stage } from '#features/clan/battle/warRules';
import { Post } from '#features/clan/ClanCmd';
import type { pbClanWarGuardForamtion, pbClanWarQuery, RequestId } from '#game/kyr/netconnection/command';
import { did, MINUTE, need, type Player, parameter } from '../../kit/index.ts';
import { type Guild, guildOf, needGuild, postOf } from '../guilds.ts';
import { seatOf } from '../rolls.ts';
import { claimsOf, fight, placeBid, priceOfBid, priceOfDeclaration, recordOf, startCounter } from './contest.ts';
import { warOf } from './days.ts';
import { isWatching, knowsBid, tellHeroes, tellMap } from './news.ts';
import { asCityDetail, asRecord, asTeams, asTroop } from './records.ts';
import { needWarTeam } from './troops.ts';
import { type City, cityRows, ROBOTS, soldierOf, type War } from './War.ts';

/** Somebody who takes part in the war, with his guild. */
export interface Soldier {
  player: Player;
  guild: Guild;
  /**
   * Already caught up by `needSoldier`. An order works on this one object throughout instead of
   * asking `warOf` again.
   */
  war: War;
}

/** What answers `ClanBattleCmd.REQ_CLAN_WAN_OPT`, by its `etype`. */
export type WarQueries = Readonly<Record<number, (soldier: Soldier, query: pbClanWarQuery) => void>>;

declare module '../../Feature.ts' {
  // Lets any feature add orders of its own; index.ts looks through them all. An `etype` should
  // have one handler, since a second would not be reached.
  interface Feature {
    warQueries?: WarQueries;
  }
}

declare module '../../kit/deeds.ts' {
  interface Deeds {
    /** `of` is 1 for a guard, 0 for an attack. */
    sentWarTeam: Plain;
    declaredWar: Plain;
  }
}

/**
 * The highest mark. Marks go from 1 to this, and 0 removes the guild's mark.
 */
const MARKS = 6;

/** Refuses whoever has no part in the war. */
export function needSoldier(player: Player): Soldier {
  const guild = needGuild(player, WarCode.NO_CLAN);
  // Depends on the line before it: whoever has passed `needGuild` has a seat, which the `!` relies
  // on.
  need(mayTakePart(seatOf(player)!.joined, guild.papers.created, player.now), WarCode.TIME);
  const war = warOf(player.zone);
  // Set after `warOf` on purpose. `beginSeason` takes `since` as the sign that somebody awaits a
  // past season, and a newcomer's first look must not count as that. `||=` keeps the time of the
  // first request.
  soldierOf(player).since ||= player.now;
  return { player, guild, war };
}

/**
 * Posts are compared by number, so this lets in the deputy and every post numbered above his.
 */
export const needOfficer = ({ player }: Soldier): void => void need(postOf(player) >= Post.SUBMASTER, WarCode.POWER);

export const needCity = ({ war }: Soldier, id: number): City => need(war.city(id), WarCode.NO_CITY);

/** An order has been carried out: tells him what it has changed, and then says so. Others hear of it in a moment. */
export function done({ player, guild, war }: Soldier, cmd: RequestId = ClanBattleCmd.REQ_CLAN_WAN_OPT): void {
  tellMap(war, player, guild.id);
  tellHeroes(war, player);
  player.result(cmd, WarCode.DONE);
}

/**
 * Serves both ways to claim a city. A direct declaration has its own price, may follow the guild's
 * own bid, and doesn't ask whether he knows the current bid.
 */
function bid(soldier: Soldier, id: number, isDirect: boolean): void {
  const { war, guild, player } = soldier;
  const city = needCity(soldier, id);
  needOfficer(soldier);
  need(war.stage === Stage.DECLARE, WarCode.ERR_SEC);
  need(city.owner !== guild.id, WarCode.ERR_CLAN);
  need(war.reachOf(guild.id).includes(city) && !city.contest, WarCode.TAR_CITY_ERR);
  // What his guild has in the standing bid for this city, or 0 if the bid is another's or there is
  // none.
  const staked = city.bid?.guild === guild.id ? city.bid.writs : 0;
  // A guild can't outbid itself, but it can go from its bid to a direct declaration.
  need(isDirect || !staked, WarCode.REPEAT_QUERY);
  // A city on which the guild already leads is among its claims, so declaring there takes up no
  // further one and passes even at the limit.
  need(staked || claimsOf(war, guild.id).length < parameter(WarGp.BIDS_A_DAY), WarCode.QUERY_MAX);
  // `tellMap` also notes the bids that he has now been told, so the same order sent again passes
  // this check unless somebody has bid in between.
  if (!isDirect && !knowsBid(player, city)) {
    // with the refusal comes what he has to pay by now
    tellMap(war, player, guild.id);
    player.result(ClanBattleCmd.REQ_CLAN_WAN_OPT, WarCode.OUTBID);
    return;
  }
  const price = isDirect ? priceOfDeclaration(city) : priceOfBid(city);
  // The guild's own stake counts towards the new price: with 10 writs left and 15 staked, a price
  // of 25 can just be paid.
  need(war.campOf(guild.id).writs + staked >= price, WarCode.CLAN_RES);
  placeBid(war, city, guild.id, price);
  did(player, 'declaredWar');
  done(soldier);
  // who looks at the price is told the next one before he pays it
  for (const other of player.zone.present) {
    // Leaves out the bidder, whom `done` has told already, and anybody who isn't looking at the
    // map or has no guild.
    const rivals = other !== player && isWatching(other) && guildOf(other);
    if (rivals) tellMap(war, other, rivals.id);
  }
}

/**
 * Returns the contest so that callers needn't check for it again. A city without a contest and one
 * that another guild attacks get the same refusal.
 */
function needOwnContest(soldier: Soldier, { contest }: City) {
  return need(contest?.attacker === soldier.guild.id && contest, WarCode.TAR_CITY_ERR);
}

/**
 * Both sides' requests get the same answer.
 */
const tellTeams: WarQueries[number] = (soldier, { parm1 }) =>
  soldier.player.send(ClanBattleCmd.RET_BATTLE_TEAMS, asTeams(soldier.war, needCity(soldier, parm1)));

export const cityQueries: WarQueries = {
  // Sends the map even if nothing has changed. It also makes him a watcher, to whom later changes
  // are sent.
  [CBOptType.ET_UI]: ({ war, player, guild }) => tellMap(war, player, guild.id, true),
  // Until he has asked once, `tellHeroes` sends him nothing by itself; from here on it reports
  // changes.
  [CBOptType.ET_BAG]: ({ war, player }) => tellHeroes(war, player, true),
  [CBOptType.ET_ATTACK]: tellTeams,
  [CBOptType.ET_EMENY]: tellTeams,
  [CBOptType.ET_CHECK](soldier, { parm1 }) {
    soldier.player.send(ClanBattleCmd.RET_CITY_DETAIL, asCityDetail(soldier.war, needCity(soldier, parm1)));
  },
  [CBOptType.ET_GUARD](soldier, { parm1 }) {
    const { id, owner, guards } = needCity(soldier, parm1);
    const teams = guards.map((troop) => asTroop(soldier.war, troop));
    // a beaten garrison has nobody left to show
    const isempty = owner === ROBOTS && guards.length > 0;
    soldier.player.send(ClanBattleCmd.RET_CITY_GUARD_DETAIL, { cityId: id, teams, isempty });
  },
  [CBOptType.ET_CITY_RECORD]({ war, player }, { parm2 }) {
    player.send(ClanBattleCmd.RET_RECORD_DETAIL, asRecord(war, need(recordOf(war, Number(parm2)), WarCode.ERR_DATA)));
  },
  [CBOptType.ET_BID](soldier, { parm1 }) {
    const { war, player, guild } = soldier;
    const { id: cityId, bid } = needCity(soldier, parm1);
    const myClanRes = war.campOf(guild.id).writs;
    // he may bid on what he reads here, so the map has to say the same
    tellMap(war, player, guild.id);
    // Without a bid, `clanId` and `nVal` are undefined.
    player.send(ClanBattleCmd.RET_BIDDING_INFO, { clanId: bid?.guild, nVal: bid?.writs, cityId, myClanRes });
  },

  [CBOptType.ET_BIDDING]: (soldier, { parm1 }) => bid(soldier, parm1, false),
  [CBOptType.ET_CONTRACT]: (soldier, { parm1 }) => bid(soldier, parm1, true),
  [CBOptType.ET_MARK](soldier, { parm1, parm2 }) {
    const { marks } = needCity(soldier, parm1);
    const mark = Number(parm2);
    needOfficer(soldier);
    // A `parm2` that isn't a number becomes NaN, which fails both comparisons and is refused here.
    need(mark >= 0 && mark <= MARKS, WarCode.ERR_DATA);
    if (mark) marks[soldier.guild.id] = mark;
    else delete marks[soldier.guild.id];
    done(soldier);
  },
  [CBOptType.ET_ATTACK_TIME](soldier, { parm1, parm2, parm4 }) {
    const { war } = soldier;
    // The attacker names the hour of his own contest; the city's owner has no say in it.
    const contest = needOwnContest(soldier, needCity(soldier, parm1));
    const minute = Number(parm4);
    needOfficer(soldier);
    need(war.stage === Stage.DECLARE || war.stage === Stage.PREPARE, WarCode.ERR_SEC);
    // The time can be chosen once. A second choice would leave two appointments for the same fight
    // on the agenda.
    need(!contest.isTimed, WarCode.REPEAT_QUERY);
    // The hour is fixed and just the minute is free. If combat began at 20, minute 30 would set
    // the fight for 20:30.
    need(parm2 === parameter(WarGp.COMBAT_HOUR) && minute >= 0 && minute < 60, WarCode.ERR_DATA);
    Object.assign(contest, { isTimed: true, begins: war.hour(WarGp.COMBAT_HOUR) + minute * MINUTE });
    // `begins` by itself starts nothing. It is this appointment that makes `warOf` hold the fight
    // once its time has come.
    war.appoint(contest.begins, 'fight', parm1);
    done(soldier);
  },
  [CBOptType.ET_RATTACK](soldier, { parm1 }) {
    const { war } = soldier;
    const city = needCity(soldier, parm1);
    const contest = needOwnContest(soldier, city);
    needOfficer(soldier);
    need(contest.isCounter, WarCode.TAR_CITY_ERR);
    // `begins` is 0 until the counter-attack starts. There is no check of the stage, because
    // `giveUp` in days.ts deletes contests that haven't begun an hour after the truce.
    need(!contest.begins, WarCode.REPEAT_QUERY);
    startCounter(war, city);
    done(soldier);
  },
};

/** Residents let players go first. A team that arrives after the fighting has begun fights at once. */
export function sendTeam(player: Player, { cityId, isEmeny: isGuard, emenyTeams }: pbClanWarGuardForamtion): void {
  const soldier = needSoldier(player);
  const { war, guild } = soldier;
  const city = needCity(soldier, cityId);
  // Guards can be sent by members of the owning guild, attackers by the guild whose contest has a
  // time already. Neither needs an officer.
  if (isGuard) need(city.owner === guild.id, WarCode.TAR_CITY_ERR);
  else need(needOwnContest(soldier, city).begins, WarCode.ERR_SEC);
  const lineUp = needWarTeam(war, player, emenyTeams, cityRows.row(cityId).heroNum);
  // The `!` holds because an attack has passed `needOwnContest`; for guards there may be no
  // contest at all.
  const queue = isGuard ? city.guards : city.contest!.troops;
  // Right behind the last team that has a `lineUp`, and ahead of those without one: with two of
  // each the new team gets index 2. If none has one, -1 + 1 puts it at the head.
  const place = queue.findLastIndex((troop) => troop.lineUp) + 1;
  queue.splice(place, 0, { owner: player.id, guild: guild.id, lineUp, hp: {} });
  // Called for every team sent, guards included, and before the answers below, so that these
  // already show how the fight went.
  fight(war, city);
  did(player, 'sentWarTeam', { of: Number(isGuard) });
  done(soldier, ClanBattleCmd.REQ_GUARD_FORAMTION);
  player.send(ClanBattleCmd.RET_BATTLE_TEAMS, asTeams(war, city));
}
