/*
 * Answers the requests of the weekly team arena and sends its screens. One command carries all
 * operations: eqtype picks a handler from OPERATIONS, which gets the first number, the text and
 * the whole list of numbers. The handlers let crews.ts change teams and invitations and matches.ts
 * run the matches, and the new state goes to those whom it concerns. Points, fights and the last
 * chest taken live in the player's entry in standings, whose turn runs on entering and on a new
 * day.
 */
import { ArenaBoxType } from '#features/arena/ArenaCmd';
import { chestsAt, isDue } from '#features/arena/arenaRules';
import { RankID } from '#features/rank/RankID';
import { TeamArenaCmd as Cmd, TeamArenaCode as Code, TeamArenaOptType as Opt } from '#features/teamArena/TeamArenaCmd';
import { MAX_MEMBER, Stage } from '#features/teamArena/teamArenaRules';
import type { Id } from '#game/kyr/netconnection/Id';
import { onClock } from '#game/kyr/render/sysTools/calendar';
import { chestsOf } from '../arena/prizes.ts';
import { FmtType } from '../format/index.ts';
import { DAY, type Feature, FunID, need, type Person, type Player, reward } from '../kit/index.ts';
import { listedBy } from '../ladder/series.ts';
import { VETERAN_LEVEL } from '../veteran.ts';
import {
  accept,
  asMembers,
  crewOf,
  dismiss,
  freeResidents,
  invite,
  invitersOf,
  leave,
  playersIn,
  recommendedTo,
  search,
  stageOf,
  standings,
} from './crews.ts';
import { challengesOf, confirm, fight, match, rematch, reorder, tellRecords, tellTeams } from './matches.ts';

const SEASON = 7 * DAY;
/** He has the points of this resident of his zone. */
const VETERAN = { beside: 40, fights: 7 };

/**
 * The ids must be known to the game: one without a person would slip through as undefined.
 */
const peopleOf = ({ game }: Player, ids: readonly Id[]): Person[] => ids.map((id) => game.personOf(id)!);

function chestsFor(player: Player) {
  const { fights, chest } = standings.join(player);
  return chestsAt(chestsOf(ArenaBoxType.TEAM_ARENA), fights, chest);
}

function tell(player: Player): void {
  const { zone } = player;
  const { points, fights } = standings.join(player);
  const { count, nextIn } = challengesOf(player);
  const end = standings.endOf(zone);
  // invitersOf is more than a read: its first call in the week's team season adds the invitations
  // of residents, so opening the main screen can bring them.
  player.send(Cmd.RET_MAINUI, {
    myRank: standings.placeOf(player),
    totalcrets: standings.placed(zone).length,
    myPointVal: points,
    myPlaytimes: count,
    myPlaytimesPickupsec: nextIn,
    seasonBeginsec: onClock(end, -SEASON),
    seasonEndsec: end,
    members: asMembers(zone, peopleOf(player, crewOf(player).members)),
    racetimes: fights,
    raceprizegot: chestsFor(player).map(({ hasGet }) => Number(hasGet)),
    hadInvites: invitersOf(player).length > 0,
  });
}

/** His team, and some others whom a change concerns, as far as they are there. */
function tellAround(player: Player, others: readonly Id[] = []): void {
  // A resident who has just been invited is both a member and among the others; the set keeps each
  // id single, and playersIn then drops residents.
  const ids = new Set([...crewOf(player).members, ...others]);
  for (const one of playersIn(player.zone, [...ids])) if (one.entered) tell(one);
}

function tellHall(player: Player, people: readonly Person[]): void {
  player.send(Cmd.RET_RECOMMEND_HALL, { members: asMembers(player.zone, people) });
}

function tellInvites(player: Player): void {
  player.send(Cmd.RET_INVITES, { members: asMembers(player.zone, peopleOf(player, invitersOf(player))) });
}

function claim(player: Player, id: Id): void {
  // Chests are taken in turn: only the first one due can be claimed, and the id must name it.
  const { tpl } = need(chestsFor(player).find(isDue), Code.NO_CHEST);
  need(tpl.id === id, Code.NO_CHEST);
  // chestsFor reads this on its next call, so it is stored before the screen is sent again.
  standings.join(player).chest = tpl.id;
  reward(player, tpl.rwd);
  tell(player);
}

const OPERATIONS: Readonly<Record<number, (player: Player, id: Id, words: string, ids: readonly Id[]) => unknown>> = {
  [Opt.EQT_MAINUI]: tell,
  [Opt.EQT_RECOMMONDS]: (player) => tellHall(player, recommendedTo(player)),
  [Opt.EQT_INVITE]: tellInvites,
  [Opt.EQT_SEARCH]: (player, _, words) => tellHall(player, search(player, words)),
  [Opt.EQT_SEND_INVITE](player, id) {
    invite(player, id);
    tellAround(player, [id]);
    // invite puts a resident into the team at once but only asks a player, so membership tells
    // which of the two has happened.
    player.result(Cmd.RET_TEAMARENA, crewOf(player).members.includes(id) ? Code.JOINED : Code.INVITED);
  },
  [Opt.EQT_REFUSE](player, id) {
    dismiss(player, id);
    tell(player);
    tellInvites(player);
  },
  [Opt.EQT_AGREE](player, id) {
    // Whoever moves to another team was alone in his own, so telling the team he is in now leaves
    // out no former mate.
    accept(player, id);
    tellAround(player);
  },
  [Opt.EQT_OUTTEAM](player) {
    need(stageOf(player.zone) !== Stage.OFF_SEASON, Code.WRONG_STAGE);
    // The argument is worked out first, so he has already left when tellAround runs: crewOf then
    // gives him a new team of one, and his former mates come in as the others.
    tellAround(player, leave(player));
  },
  [Opt.EQT_MATCH]: match,
  [Opt.EQT_REMATCH]: rematch,
  [Opt.EQT_FIGHT_PREPARE]: confirm,
  // Here the whole list of numbers is the order, not just its first entry.
  [Opt.EQT_FIGHT_RANK]: (player, _id, _words, order) => reorder(player, order),
  [Opt.EQT_FIGHT_SURE](player) {
    // his own screen asks when the battles have been shown
    for (const other of fight(player)) if (other !== player && other.entered) tell(other);
  },
  [Opt.EQT_RECORD]: tellRecords,
  [Opt.EQT_PRIZE]: claim,
};

const turn = ({ zone }: Player) => standings.turn(zone);

/** Teams of three players, which form on Friday and fight at the weekend. */
export const teamArena: Feature = {
  funcId: FunID.TEAM_ARENA,
  enter: turn,
  newDay: turn,
  requests: {
    // An eqtype without a handler is refused, and a missing first number counts as 0.
    [Cmd.REQ_TEAMARENA]: (player, { eqtype, parm1, parm2 }) =>
      void need(OPERATIONS[eqtype])(player, parm1[0] ?? 0, parm2, parm1),
  },
  deeds: {
    savedLineUp(player, { type }) {
      if (type !== FmtType.FCDFT_TEAMRACE) return;
      tellAround(player);
      const { match: pending } = crewOf(player);
      // The view of both teams shows line-ups too, so it is sent again while a match that he
      // started is confirmed and still running.
      if (pending?.confirmed && pending.by === player.id && pending.until > player.now) tellTeams(player, pending);
    },
  },
  ranks: { [RankID.TEAM_ARENA]: listedBy(standings) },

  wishes: {
    '组队竞技/比赛场次': {
      hint: '场次',
      grant(player, fights = 0) {
        need(fights >= 0);
        standings.join(player).fights = fights;
        tell(player);
      },
    },
  },
  veteran(player) {
    turn(player);
    const { zone } = player;
    const own = standings.join(player);
    // in a zone's first days nobody else may have come yet
    const { points } = standings.find(zone, zone.residents[VETERAN.beside]!.id) ?? own;
    Object.assign(own, { points, fights: VETERAN.fights });
    if (stageOf(zone) !== Stage.FIGHT_SEASON) return;
    // With three to a team this leaves two places, which go to the free residents nearest to the
    // veteran's level.
    const mates = freeResidents(zone, VETERAN_LEVEL).slice(0, MAX_MEMBER - 1);
    crewOf(player).members.push(...mates.map(({ id }) => id));
  },
};
