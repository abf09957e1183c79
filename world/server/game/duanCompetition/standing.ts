// Where a player stands in the division matches: his season, his group and his team.

import { Camp } from '#features/card/Camp';
import { toHero } from '#features/card/strength/Hero';
import { DuanCompetitionCmd as Cmd, DuanGp, MAX_CNT } from '#features/duanCompetition/DuanCompetitionCmd';
import { DuanCompetitionGroupTpl } from '#features/duanCompetition/tpl/DuanCompetitionGroupTpl';
import type {
  Partly,
  stDuanCompetitionPlayerInfo,
  stDuanCompetitionSingleBriefing,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { heroesOf } from '../card/index.ts';
import { asTeamInfo, FmtType, type LineUp, lineUpOf, type Team, teamFrom } from '../format/index.ts';
import { usableTactic } from '../format/tactical.ts';
import { emptyLineUp, lineUpFrom } from '../format/teams.ts';
import {
  DAILY,
  FunID,
  type Goods,
  kept,
  nameplateOf,
  type Person,
  type Player,
  parameter,
  Resident,
  table,
  type Zone,
} from '../kit/index.ts';
import { sendMail } from '../mail/index.ts';
import { levelOf } from '../role.ts';
import { League, SEASONS_KEPT, seasonOf, timesOf } from '../summit/League.ts';
import { divisions, type Footing, footingIn } from './climbing.ts';

export const PURCHASES_A_DAY = 5;
export const TOP_SCORE = 1800;

export const groups = table(DuanCompetitionGroupTpl);
/**
 * Groups have to stand in the table by rising groupLev, since the last one whose level is reached
 * wins. If they began at 10, 20 and 30, level 25 would get the second. A level below the first
 * group finds none and throws here.
 */
const groupAt = (level: number) => groups.all.findLast(({ groupLev }) => groupLev <= level)!.groupId;
export const league = new League('duanCompetition', FunID.DUAN_COMPETITION, TOP_SCORE, groupAt);

export type Report = Omit<stDuanCompetitionSingleBriefing, 'briefing'> & { fight: number };

/**
 * A new record holds season 0 and group 0. Both get their real values in turn, once it finds
 * another season running.
 */
export const standingOf = kept('duanCompetition', () => ({
  season: 0,
  round: 1,
  group: 0,
  footing: footingIn(1),
  highest: 1,
  /** The highest division whose reward he has. */
  claimed: 0,
  /** Matches that he has bought and not used. */
  bought: 0,
  lineUp: emptyLineUp(),
  /** Whom the search has found: that one stays until he has been fought. */
  rival: { robot: 0, id: 0 as Id, score: 0 },
  reports: [] as Report[],
}));
/**
 * Only counts that start again each day belong here. Bought matches are held in standingOf, so
 * that they outlast the night.
 */
export const todayOf = kept('duanCompetition.today', () => ({ matches: 0, purchases: 0 }), DAILY);

/**
 * The second half begins with the very second of middletime.
 */
const roundOf = (zone: Zone) => (zone.game.clock.seconds < timesOf(zone).middletime ? 1 : 2);
export const freeLeft = (player: Player) => parameter(DuanGp.MATCHES) - todayOf(player).matches;

/**
 * The draw is named by season and group and its result is stored nowhere. tell, teamIn and
 * usualLineUp each ask again, so the same season and group have to give the same camps.
 */
export const bannedIn = (zone: Zone, group: number): number[] =>
  zone.host.chance('duanCompetition', 'bans', seasonOf(zone), group).some(Camp.campArr, groups.row(group).campNum);

/**
 * highest only ever rises here, so a fall to a lower division does not take the record away. The
 * score is entered under the group in standing, which turn must have brought up to date before.
 */
export function setFooting(player: Player, footing: Footing): void {
  const standing = standingOf(player);
  standing.footing = footing;
  standing.highest = Math.max(standing.highest, footing.division);
  league.enter(player, footing.divisionScore, standing.group);
}

// ---- seasons ----

/** Pays for the halves that have ended since he was last here, and begins the season of today. */
export function turn(player: Player): void {
  const { zone } = player;
  const standing = standingOf(player);
  const [season, round] = [seasonOf(zone), roundOf(zone)];
  // Makes repeated calls harmless: within the same half of the same season nothing is paid or
  // reset.
  if (standing.season === season && standing.round === round) return;
  // Read before the footing is replaced further down, because both rewards go by the division in
  // which he ended.
  const { name, firstHalfRwd, seasonRwd, inheritDuan } = divisions.row(standing.footing.division);
  const payFor = (stretch: string, goods: Goods, part = '') => {
    const text = `第${standing.season}赛季${part}已经结束，你守住了${name}。奖励随信奉上。`;
    // Whoever has no entry in the league for that season gets no letter. The season is still the
    // old one here, as payFor runs before the record is overwritten.
    if (league.has(player, standing.season)) sendMail(player, { title: `跨服段位赛${stretch}奖励`, text, goods });
  };
  // A stored round of 1 means that the first half is over, whether the second has begun or a whole
  // new season. Who left in the first half of season 3 and returns in season 5 gets both letters
  // for season 3 and none for season 4.
  if (standing.round === 1) payFor('上半赛季', firstHalfRwd, '的上半程');
  standing.round = round;
  // In the middle of a season only the half changes; group, footing and rival stay.
  if (standing.season === season) return;
  payFor('赛季', seasonRwd);
  // The group is fixed by his level at this moment and is not moved by later levels until the next
  // season. It must be set before teamIn is asked below, which looks up the bans by group.
  // highest, claimed and bought carry over.
  Object.assign(standing, { season, group: groupAt(levelOf(player)), footing: footingIn(inheritDuan) });
  forgetRival(player);
  // whose team would have gaps now is asked for a new one, instead of losing with the rest of it
  if (teamIn(player, standing.group).members.length < standing.lineUp.places.length) standing.lineUp = emptyLineUp();
}

export function forgetRival(player: Player): void {
  standingOf(player).rival = { robot: 0, id: 0, score: 0 };
}

/** The best of each past season in which anybody fought in the group, the latest first. */
export function honours(zone: Zone, group: number) {
  // In season 5 the list starts with 4 and goes back at most SEASONS_KEPT seasons. In season 1 it
  // is empty.
  const latest = seasonOf(zone) - 1;
  return Array.from({ length: Math.min(latest, SEASONS_KEPT) }, (_, i) => ({
    seasonid: latest - i,
    player: league
      .ranking(zone, group, latest - i)
      .slice(0, MAX_CNT)
      .map(({ person }) => {
        const { onlyId, lev, viplev, myname, headId, titleid, bodyId, zoneid, platid } = nameplateOf(person);
        return { onlyId, lev, viplev, myname, headId, titleid, bodyId, zoneid, platid };
      }),
  })).filter(({ player }) => player.length);
}

// ---- teams ----

/** The best of the heroes of somebody's campaign that a group lets in. */
export function usualLineUp(person: Person, group: number): LineUp {
  const banned = bannedIn(person.zone, group);
  // The same hero may stand in several of these line-ups. Filtering the heroes he holds, instead
  // of joining the places, gives each of them once.
  const lineUps = FmtType.HUNT_NORMAL.map((type) => lineUpOf(person, type));
  const ids = lineUps.flatMap(({ places }) => places.map(({ id }) => id));
  const heroes = heroesOf(person).filter(
    (held) => ids.includes(held.cardonlyid) && !banned.includes(toHero(held).camp),
  );
  const { tactic, relics } = lineUps[0]!;
  const seated = lineUpFrom(
    person,
    heroes,
    usableTactic(person, tactic)!,
    person.zone.chance(person.id, 'division team'),
  );
  // The relics are copied, so that a change to the new line-up cannot reach the list of the
  // campaign.
  return { ...seated, relics: [...relics] };
}

/** Without those whom a new season has banned. */
export function teamIn(person: Person, group: number): Team {
  // A resident has no standing of his own, so his team is worked out from his campaign at each
  // call.
  if (person instanceof Resident) return teamFrom(person, usualLineUp(person, group));
  const { lineUp } = standingOf(person);
  const banned = bannedIn(person.zone, group);
  // The stored line-up is left as it is; only the returned team lacks the banned heroes and those
  // he no longer holds. turn compares the two lengths to notice such gaps.
  const admitted = heroesOf(person).filter(
    (held) => lineUp.places.some(({ id }) => id === held.cardonlyid) && !banned.includes(toHero(held).camp),
  );
  return teamFrom(person, {
    ...lineUp,
    places: lineUp.places.filter(({ id }) => admitted.some(({ cardonlyid }) => cardonlyid === id)),
  });
}

export const infoOf = (team: Team, footing: Footing, groupid: number): Partly<stDuanCompetitionPlayerInfo> => {
  const { id, zone } = team.person;
  return {
    ...footing,
    groupid,
    playerid: id,
    platid: zone.game.platform,
    zoneid: zone.id,
    seasonid: seasonOf(zone),
    round: roundOf(zone),
    teaminfo: team.members.length ? asTeamInfo(team) : undefined,
  };
};

export function ownInfo(player: Player) {
  const { footing, group } = standingOf(player);
  return infoOf(teamIn(player, group), footing, group);
}

export function tell(player: Player): void {
  const { zone } = player;
  // Must come before the standing is read, or the message would carry the season, round and group
  // of his last visit.
  turn(player);
  const { season, round, bought, highest, claimed } = standingOf(player);
  const groupinfo = groups.all.map(({ groupId }) => ({ groupid: groupId, limitcamp: bannedIn(zone, groupId) }));
  player.send(Cmd.RET_DUAN_COMPETITION_INFO, {
    isopen: true,
    competitioninfo: { ...timesOf(zone), seasonid: season, round, groupinfo },
    playerinfo: ownInfo(player),
    dailycanmatch: freeLeft(player),
    buymatch: bought,
    dailycanbuy: PURCHASES_A_DAY - todayOf(player).purchases,
    historymaxdivision: highest,
    rewarddivision: claimed,
  });
}
