// Who is in a team with whom this week, and who has been asked.

import { ArenaBoxType } from '#features/arena/ArenaCmd';
import { RankID } from '#features/rank/RankID';
import { getRankRwdByRankType, rangeOf } from '#features/rank/rankRewards';
import { TeamArenaCode as Code } from '#features/teamArena/TeamArenaCmd';
import { MAX_MEMBER, percentOf, Stage, stageOn } from '#features/teamArena/teamArenaRules';
import type { Partly, pbTeamraceMember } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { leftInChests } from '../arena/prizes.ts';
import { FIRST_POINTS, Standings } from '../arena/Standings.ts';
import { FmtType, powerOf } from '../format/index.ts';
import { hasBlocked } from '../friend/relations.ts';
import { FunID, isOpen, kept, need, type Person, type Player, Resident, WEEKLY, type Zone } from '../kit/index.ts';
import { faceOf } from '../ladder/series.ts';
import { levelOf } from '../role.ts';

/** So many residents of each zone are ranked, so many are recommended in the hall, and so many invite a player. */
const Residents = { RANKED: 100, RECOMMENDED: 8, INVITING: 2 };
/** A match moves few points: who plays thirty each weekend and wins every other one is to stand amid them, not behind them all. */
const LEAD = 400;
/** More than that aren't found by a part of a name. */
const HITS = 20;

export const standings = new Standings('teamArena', {
  title: '组队竞技',
  funcId: FunID.TEAM_ARENA,
  acrossZones: true,
  isRestDay: (weekday) => stageOn(weekday) !== Stage.FIGHT_SEASON,
  fightersOnly: true,
  residents: Residents.RANKED,
  lead: LEAD,
  nameOf: (place, all) => `前${percentOf(place, all)}%`,
  season: (place, all) => rangeOf(getRankRwdByRankType(RankID.TEAM_ARENA), percentOf(place, all))?.rwd,
  unopened: leftInChests(ArenaBoxType.TEAM_ARENA),
});

/** The opponents that have been found for a team, until `until`. */
export interface Match {
  by: Id;
  rivals: Id[];
  /** From 1. */
  hidden: number;
  until: number;
  rematches: number;
  confirmed: boolean;
  /** The places of the members, from 1, in the order in which they fight, if that was changed. */
  order?: number[];
}

interface Crew {
  members: Id[];
  match?: Match;
}

const crewsIn = kept('teamArena.crews', (): Crew[] => [], WEEKLY);
export const crewsOf = (zone: Zone): Crew[] => crewsIn(zone.host);

/** `wooed` says that residents have sent theirs. */
const invitesIn = kept('teamArena.invites', () => ({ from: [] as Id[], wooed: false }), WEEKLY);

export const stageOf = (zone: Zone): number => stageOn(zone.weekday);

const crewWith = ({ zone, id }: Person) => crewsOf(zone).find(({ members }) => members.includes(id));

/** Who has joined none is a team by himself. */
export function crewOf(player: Player): Crew {
  if (!crewWith(player)) crewsOf(player.zone).push({ members: [player.id] });
  return crewWith(player)!;
}

export const playersIn = (zone: Zone, ids: readonly Id[]): Player[] =>
  ids.flatMap((id) => zone.game.playerOf(id) ?? []);

export function asMembers(zone: Zone, people: readonly Person[]): Partly<pbTeamraceMember>[] {
  const ranking = standings.ranking(zone);
  return people.map((person) => {
    const { onlyId, szName, headId, headFrameId } = faceOf(person);
    const point = ranking.find(({ id }) => id === onlyId)?.points ?? FIRST_POINTS;
    return {
      onlyId,
      szName,
      headId,
      headframeId: headFrameId,
      point,
      scoreVal: powerOf(person, FmtType.FCDFT_TEAMRACE),
    };
  });
}

/** Residents of the neighbourhood who are in no team, those nearest to a level first. */
export function freeResidents(zone: Zone, level: number): Resident[] {
  const taken = new Set(crewsOf(zone).flatMap(({ members }) => members));
  return zone.neighbourhood
    .flatMap(({ residents }) => residents.filter(({ id }) => !taken.has(id)))
    .sort((a, b) => Math.abs(a.level - level) - Math.abs(b.level - level));
}

const mayPlay = (person: Person) => person instanceof Resident || isOpen(person, FunID.TEAM_ARENA);
const isFull = (crew?: Crew) => (crew?.members.length ?? 0) >= MAX_MEMBER;

/** Real players first. */
export function recommendedTo(player: Player): Person[] {
  const { zone, chance } = player;
  const { members } = crewOf(player);
  const real = zone.neighbourhood
    .flatMap(({ known }) => known)
    .filter((other) => !members.includes(other.id) && mayPlay(other) && !isFull(crewWith(other)));
  const near = freeResidents(zone, levelOf(player)).slice(0, 5 * Residents.RECOMMENDED);
  return [...chance.some(real, Residents.RECOMMENDED), ...chance.some(near, Residents.RECOMMENDED)];
}

/** By a name or a part of it, with or without the mark of its server. The whole name comes first. */
export function search({ id, zone }: Player, words: string): Person[] {
  const name = words.trim().replace(/^\[.*?\]/, '');
  if (!name) return [];
  const hits = zone.neighbourhood.flatMap((one) => one.named((other) => other.includes(name)));
  const others = hits.filter((one) => one.id !== id && mayPlay(one));
  return others.sort((a, b) => a.name.length - b.name.length).slice(0, HITS);
}

/** Those who wait for a player's answer. */
export function invitersOf(player: Player): Id[] {
  if (stageOf(player.zone) !== Stage.TEAM_SEASON) return [];
  const invites = invitesIn(player);
  if (!invites.wooed) {
    invites.wooed = true;
    invites.from.push(
      ...freeResidents(player.zone, levelOf(player))
        .slice(0, Residents.INVITING)
        .map(({ id }) => id),
    );
  }
  // a mate waits for nothing any more, and a resident may have gone with others whom he had asked too
  const isSettled = (person?: Person) => {
    const crew = person && crewWith(person);
    return crew && (person instanceof Resident || crew.members.includes(player.id));
  };
  invites.from = invites.from.filter((id) => !isSettled(player.game.personOf(id)) && !hasBlocked(player, id));
  return invites.from;
}

/** Gives those whom he has left behind. */
export function leave(player: Player): Id[] {
  const crew = crewOf(player);
  const crews = crewsOf(player.zone);
  crew.members = crew.members.filter((id) => id !== player.id);
  crew.match = undefined;
  if (!playersIn(player.zone, crew.members).length) crews.splice(crews.indexOf(crew), 1);
  return crew.members;
}

/** A resident who is free joins at once; a player is asked. */
export function invite(player: Player, id: Id): void {
  const { zone } = player;
  need(stageOf(zone) === Stage.TEAM_SEASON, Code.NOT_FORMING);
  const crew = crewOf(player);
  need(!isFull(crew), Code.OWN_FULL);
  const other = need(zone.game.personOf(id), Code.NOT_THERE);
  need(zone.neighbourhood.includes(other.zone) && mayPlay(other) && !crew.members.includes(id), Code.NOT_THERE);
  need(!isFull(crewWith(other)), Code.THEIRS_FULL);
  if (other instanceof Resident) {
    need(!crewWith(other), Code.NOT_THERE);
    crew.members.push(id);
  } else if (!invitersOf(other).includes(player.id)) invitersOf(other).push(player.id);
}

function needInvited(player: Player, id: Id): void {
  need(stageOf(player.zone) === Stage.TEAM_SEASON, Code.NOT_FORMING);
  need(invitersOf(player).includes(id), Code.NO_INVITATION);
}

export function dismiss(player: Player, id: Id): void {
  needInvited(player, id);
  const inviters = invitersOf(player);
  inviters.splice(inviters.indexOf(id), 1);
}

/** He goes to a player's team, unless that would cost him his mates; a resident comes to his. An invitation that fails stands. */
export function accept(player: Player, id: Id): void {
  needInvited(player, id);
  const inviter = player.game.playerOf(id);
  const own = crewOf(player);
  need(!isFull(own), Code.OWN_FULL);
  if (inviter) {
    const { members } = crewOf(inviter);
    need(members.length < MAX_MEMBER, Code.THEIRS_FULL);
    need(own.members.length === 1, Code.HAS_MATES);
    leave(player);
    members.push(player.id);
  } else invite(player, id);
}
